// The four human templates as packaged. `npm run sheet -- dolls [joints | actions] [template id]`
import "../tools/node-canvas";
import { readFile } from "node:fs/promises";
import { templateDefaultSewnFace } from "../src/character/face/template-face-render";
import { drawSewnFace } from "../src/character/face/window/sewn-face";
import { faceMoodForState } from "../src/character/overlays/state-moods";
import { validateSpritePack } from "../src/character/sprites/sprite-pack";
import { TEMPLATE_ORDER } from "../src/character/templates/template-catalog";
import type { TemplateDefinition } from "../src/character/templates/template-definition";
import { type Context2D, createSurface } from "../src/shell/window/surface";
import { readPicture } from "../tools/node-canvas";
import { type Ground, type SheetRow, writeContactSheet } from "./kit/contact-sheet";
import { loadCutoutActor } from "./kit/cutout-actor";
import { stateNamed } from "./kit/state-named";

/**
 * Draws the human templates that have a sprite pack on three kinds of sheets: a line-up at several
 * sizes, far-bent joints, and the frames of every packaged action. The first two animate a cut-out
 * actor; the third reads the pack's manifest and pictures from disk and puts body, face and mask
 * together itself. Without a page argument all three are made, and the optional id narrows the
 * list of dolls they share.
 */
const [page, onlyId] = process.argv.slice(2);
/**
 * The id must match in full and is the second argument, so it can only be given after a page.
 */
const dolls = TEMPLATE_ORDER.filter(({ id, spritePackAssetPath }) => spritePackAssetPath && (!onlyId || id === onlyId));

async function drawLineUp(): Promise<void> {
  const actors = await Promise.all(dolls.map(loadCutoutActor));
  // Zoom scales the figure and the height of the cell, but not its width. At 2 the cell is 540
  // high with the actor's origin at 530; at 0.4 it is 108 high with the origin at 106.
  const standing = (zoom: number, ground: Ground): SheetRow => ({
    ground,
    cellSize: { width: 420, height: 270 * zoom },
    cells: actors.map((actor) => ({
      draw(context) {
        context.transform(zoom, 0, 0, zoom, 210, 265 * zoom);
        actor(context, "skeletalIdle", 0);
      },
    })),
  });
  await writeContactSheet("dolls", [
    standing(2, "slate"),
    standing(1.15, "light"),
    standing(1.15, "colorful"),
    standing(0.4, "dark"),
  ]);
}

/** Clips that turn the limbs far, each at a telling moment. */
const BENDS = {
  greet: 0.4,
  cheer: 0.45,
  stretch: 0.5,
  dance: 0.35,
  think: 0.5,
  kick: 0.45,
  skeletalWalk: 0.25,
  sit: 0.6,
};

/**
 * One row per doll and one cell per bend. The actors load side by side, yet the rows keep the
 * order of the dolls, because Promise.all returns results in the order of its input.
 */
async function drawJoints(): Promise<void> {
  const rows = dolls.map(async (template): Promise<SheetRow> => {
    const actor = await loadCutoutActor(template);
    const cells = Object.entries(BENDS).map(([state, progress]) => ({
      label: state,
      draw(context: Context2D) {
        context.transform(1.5, 0, 0, 1.5, 150, 430);
        actor(context, stateNamed(state), progress);
      },
    }));
    return { cellSize: { width: 300, height: 440 }, cells };
  });
  await writeContactSheet("dolls-joints", await Promise.all(rows));
}

/**
 * Side of a drawn frame. Cells are 30 narrower and frames start at -15, so 15 pixels are cropped
 * on the left and on the right.
 */
const FRAME_SIZE = 190;

async function drawActions(template: TemplateDefinition): Promise<void> {
  const manifestPath = `public/${template.spritePackAssetPath}`;
  const { actions, frameSize } = validateSpritePack(JSON.parse(await readFile(manifestPath, "utf8")));
  // Picture names in the manifest are relative to its folder, so they take the place of its file
  // name in the path.
  const pictureOf = (name: string) => readPicture(manifestPath.replace("manifest.json", name));
  const sewnFace = templateDefaultSewnFace(template);
  const { width, height } = frameSize;
  const rows: SheetRow[] = [];

  for (const [id, { frames, stateAliases }] of Object.entries(actions)) {
    // Pictures are loaded once per action, from its first frame. The other frames are cut out of
    // the same two by their source rectangles, so all frames of an action have to share them.
    const [body, faceMask] = await Promise.all([pictureOf(frames[0]!.body), pictureOf(frames[0]!.faceMask)]);
    const cells = frames.map(({ index, face, sourceRect }) => ({
      label: index === 1 ? id : undefined,
      draw(context: Context2D) {
        const cell = [sourceRect!.x, sourceRect!.y, width, height] as const;
        context.drawImage(body, ...cell, -15, 0, FRAME_SIZE, FRAME_SIZE);
        // Only an explicit false leaves the face out; the frame then shows the body alone.
        if (face.visible === false) return;
        // The face is built on a layer of its own at the frame's full resolution. Masking it
        // directly on the sheet would erase the body as well.
        const layer = createSurface(width, height);
        // The face's position and size are fractions of the frame: a center of 0.5 in a frame 512
        // wide lies at 256. Moving before rotating turns the face about its own center.
        layer.translate(face.centerX * width, face.centerY * height);
        layer.rotate(face.rotation);
        const box = { width: face.width * width, height: face.height * height };
        // The mood comes from the action's first alias, so all its frames wear the same expression
        // and at least one alias is needed.
        drawSewnFace(layer, sewnFace, box, faceMoodForState(stateNamed(stateAliases[0]!)));
        // The mask covers the whole frame, so it must be drawn without the face's shift and
        // rotation.
        layer.resetTransform();
        // Keeps the face only where the mask is opaque, so that hair or a hand painted over it in
        // the body picture stays visible.
        layer.globalCompositeOperation = "destination-in";
        layer.drawImage(faceMask, ...cell, 0, 0, width, height);
        // Placed exactly like the body above; any difference would slide the face off the head.
        context.drawImage(layer.canvas, -15, 0, FRAME_SIZE, FRAME_SIZE);
      },
    }));
    rows.push({ cellSize: { width: FRAME_SIZE - 30, height: FRAME_SIZE }, cells });
  }
  await writeContactSheet(`dolls-actions-${template.id}`, rows);
}

// The line-up belongs only to a run without a page, and a page name that is not known writes
// nothing.
if (!page) await drawLineUp();
if (!page || page === "joints") await drawJoints();
if (!page || page === "actions") for (const template of dolls) await drawActions(template);
