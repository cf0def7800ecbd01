// Shows a resting video companion where its window has to be cut down to it, and reports how that is done.
import { createRoot } from "react-dom/client";
import { useWindowShape } from "../src/pet-window/canvas/window/use-window-shape";
import { visibleBounds } from "../src/pet-window/figure/window/visible-bounds";
import type { Rect } from "../src/shell/geometry";
import { DesktopI18nProvider } from "../src/shell/window/desktop-i18n";
import { UltraVideoPetOverlay } from "../src/video-actions/playback/window/ultra-video-pet-overlay";
import { countTurns } from "../tools/count-turns";

function Companion({ videoUrl }: { videoUrl: string }) {
  useWindowShape(null, 1);
  const trim = { startSeconds: 0.1, endSeconds: 2 };
  const action = { actionId: "idle", displayName: "Idle", runtimeAsset: { videoUrl }, trim, loop: true };
  return (
    <div style={{ position: "fixed", inset: 0 }}>
      <UltraVideoPetOverlay action={action} desktopInteraction showStopButton={false} />
    </div>
  );
}

const shapes: (Rect | null)[] = [];

export async function run(videoUrl: string) {
  const setPetShape = async (part: Rect | null) => shapes.push(part) > 0;
  Object.assign(window, { DesktopBridge: { setDesktopLocale: async () => "en", setPetShape } });
  createRoot(document.body.appendChild(document.createElement("div"))).render(
    <DesktopI18nProvider>
      <Companion videoUrl={videoUrl} />
    </DesktopI18nProvider>,
  );

  const figures: Rect[] = [];
  const turn = countTurns(10_000, "a shape");
  for (; !shapes.at(-1); turn()) {
    await new Promise(requestAnimationFrame);
    const canvas = document.querySelector("canvas");
    const figure = canvas && visibleBounds(canvas, { width: innerWidth, height: innerHeight });
    if (figure) figures.push(figure);
  }
  const shape = shapes.at(-1)!;
  const isWithin = ({ x, width }: Rect) => x >= shape.x && x + width <= shape.x + shape.width;
  // As when an action is asked for, which can be stopped.
  const stop = document.body.appendChild(document.createElement("button"));
  await new Promise(requestAnimationFrame);
  const shapeInAction = shapes.at(-1);
  stop.remove();
  return { width: shape.width, hasWholeFigure: figures.every(isWithin), shapeInAction };
}

/** Stops the video at a picture that fills the window, as the one before it may have left. */
export async function fillPicture() {
  document.querySelector("video")!.pause();
  await new Promise((resolve) => setTimeout(resolve, 100));
  const canvas = document.querySelector("canvas")!;
  canvas.getContext("2d")!.fillRect(0, 0, canvas.width, canvas.height);
}

/** Returns the shape after so many more rounds of the video, which pass quickly. */
export async function shapeAfter(rounds: number) {
  const video = document.querySelector("video")!;
  video.playbackRate = 8;
  await video.play();
  for (let round = 0; round < rounds; round++) {
    await new Promise((resolve) => video.addEventListener("seeked", resolve, { once: true }));
  }
  return shapes.at(-1);
}
