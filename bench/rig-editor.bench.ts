// What a frame costs the rig editor's page while something is dragged over a photo of full size.
import type { FrameLocator } from "playwright-core";
import { startDesktop } from "../e2e/desktop";
import { onMat, openRigEditor, photoUser } from "../e2e/rig-editor-probes";
import type { Figure } from "./figure";

/**
 * An even number, so the median taken below is the upper of the two middle values, at index 45.
 */
const FRAMES = 90;

/** Runs in the editor's page: moves the pressed pointer once a frame, and times that with the drawing that follows. */
async function timeFrames(canvas: HTMLElement, { x, y, frames }: { x: number; y: number; frames: number }) {
  // Playwright sends this function to the page as text, so it can use only its arguments and what
  // the page itself offers. That is why the number of frames is handed in.
  const box = canvas.getBoundingClientRect();
  const times: number[] = [];
  for (let frame = 0; frame < frames; frame++) {
    // A new task lets the browser finish the previous frame before the next measurement starts.
    await new Promise((resolve) => setTimeout(resolve));
    // Asked for before the pointer moves, so this callback runs ahead of those that the editor
    // requests in answer to the move.
    const frameBegins = new Promise(requestAnimationFrame).then(() => performance.now());
    const start = performance.now();
    // Swings up to 30 pixels to either side and sinks half a pixel a frame, so every move leads to
    // a new place.
    const place = { clientX: box.x + x + 30 * Math.sin(frame / 6), clientY: box.y + y + frame / 2 };
    canvas.dispatchEvent(new PointerEvent("pointermove", { ...place, bubbles: true }));
    // React renders the change of a store in a microtask.
    await Promise.resolve();
    const handling = performance.now() - start;
    // Requested after the editor's own callbacks, so it resolves once they have run.
    await new Promise(requestAnimationFrame);
    // Adds the handling of the event to the work inside the frame and leaves out the idle wait
    // between them. With 2 ms of handling and a frame that begins at 110 and is done at 115, the
    // result is 7 ms.
    times.push(handling + performance.now() - (await frameBegins));
  }
  return times.sort((a, b) => a - b)[frames >> 1]!;
}

async function timeDrag(editor: FrameLocator, what: string, from = { x: 0.5, y: 0.5 }): Promise<Figure> {
  const { mouse } = editor.owner().page();
  // Matches only once the editor no longer marks itself as busy, so the drag doesn't start while
  // it is still loading.
  const canvas = editor.locator('[aria-busy="false"] canvas');
  const [box, start] = [(await canvas.boundingBox())!, await onMat(editor, from)];
  await mouse.move(start.x, start.y);
  await mouse.down();
  // Playwright's box counts from the top page, but `timeFrames` adds the canvas's place within the
  // editor's frame. Only the distance from the canvas's corner holds in both.
  const value = await editor
    .locator("canvas")
    .evaluate(timeFrames, { x: start.x - box.x, y: start.y - box.y, frames: FRAMES });
  // Ends the drag, so the next tool starts with the button up.
  await mouse.up();
  return { name: `Rig editor: script time of a frame, ${what}`, value, unit: "ms", goal: 12 };
}

/**
 * All drags share one editor and run in this order, so each works on what the earlier ones have
 * left behind.
 */
export async function measure(): Promise<Figure[]> {
  const desktop = await startDesktop({ files: photoUser(), random: 0.5 });
  try {
    const editor = await openRigEditor(desktop);
    const press = (name: string) => editor.getByRole("button", { name, exact: true }).click();
    const figures: Figure[] = [];
    await press("Bones");
    figures.push(await timeDrag(editor, "dragging a bone"));
    await press("Weights");
    figures.push(await timeDrag(editor, "painting weights"));
    await press("Layers");
    await press("+ New layer");
    figures.push(await timeDrag(editor, "painting a layer"));
    await press("Parts");
    await editor.getByRole("radio", { name: "Add pixels" }).check();
    figures.push(await timeDrag(editor, "painting a part"));
    await press("Limits / IK");
    await editor.getByRole("combobox").selectOption("handL");
    await press("+ Two-bone IK");
    figures.push(await timeDrag(editor, "dragging an IK target", { x: 0.26, y: 0.46 }));
    return figures;
  } finally {
    await desktop.close();
  }
}
