// Ways to open the rig editor on a drawn person and to work on its mat.
import type { FrameLocator } from "playwright-core";
import { createPhotoCharacterProject } from "../src/character/project/project-creators";
import { layoutOf, onCanvas } from "../src/photo/rig-editor/canvas-scene";
import { draftOfDocument, INITIAL_TOOLS } from "../src/photo/rig-editor/editor-state";
import { rigDocument } from "../src/rig/document/rig-document.fixture";
import type { Point } from "../src/shell/geometry";
import { drawPerson } from "../tools/drawn/person";
import { type Desktop, RETURNING_USER } from "./desktop";

const UNFITTED_RIG = rigDocument(undefined, { imageWidth: 1024, imageHeight: 1536 });

/** The files of somebody whose companion is a photo, with bones that have not been fitted to it yet. */
export const photoUser = (picture = drawPerson(0, { background: "none", scale: 1 })) => ({
  ...RETURNING_USER,
  "pet-image.png": picture,
  "pet-project.json": createPhotoCharacterProject(new Date(0)),
  "pet-rig.json": UNFITTED_RIG,
});

export async function openRigEditor(desktop: Desktop): Promise<FrameLocator> {
  await desktop.callBridge("pet", "openRigEditor");
  const editor = desktop.window("rig-editor");
  await editor.locator("canvas").waitFor();
  return editor;
}

/** Where a point of the picture lies on the desk, at a zoom of 1. */
export async function onMat(editor: FrameLocator, point: Point): Promise<Point> {
  const box = (await editor.locator("canvas").boundingBox())!;
  const { x, y } = onCanvas(point, layoutOf(draftOfDocument(UNFITTED_RIG, { ...INITIAL_TOOLS, canvasSize: box })));
  return { x: box.x + x, y: box.y + y };
}

/** Drags between two points of the picture. */
export async function dragOnMat(editor: FrameLocator, from: Point, to: Point, steps = 4): Promise<void> {
  const { mouse } = editor.owner().page();
  const [start, end] = [await onMat(editor, from), await onMat(editor, to)];
  // Unlike the bare mouse, this waits until the canvas is at rest and nothing covers it.
  await editor.locator("canvas").hover();
  await mouse.move(start.x, start.y);
  await mouse.down();
  await mouse.move(end.x, end.y, { steps });
  await mouse.up();
}
