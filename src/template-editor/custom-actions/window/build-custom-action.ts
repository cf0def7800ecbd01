/*
 * Builds a complete custom action from the chosen media: frames are read and cut out, laid on
 * cells, given a place for the face and compiled into atlases. Face places come from the person in
 * the pictures if one is found, and otherwise from the proportions of the template's doll. The
 * order matters, because the cells are searched, then changed, and only then copied into the
 * atlases.
 */
import type { TemplateDefinition } from "../../../character/templates/template-definition";
import { templateBodyImageUrl } from "../../../character/templates/window/template-urls";
import { ATLAS_CELL_SIZE as CELL, type TemplateActionOverride } from "../../../companions/files/action-override";
import { vision } from "../../../photo/vision/window/vision";
import { readPixels } from "../../../rig/window/read-pixels";
import type { Rect } from "../../../shell/geometry";
import { logFor } from "../../../shell/log";
import { loadImage } from "../../../shell/window/load-image";
import type { ActionMedia } from "../action-media";
import { type CustomActionOptions, describeCustomAction } from "../action-record";
import { contentBox, placeOnCells } from "../cell-layout";
import { type FacePlace, faceOnDoll, facesOnPerson, isPoseOfPerson } from "../face-places";
import { compileAtlases, drawCell, sewFacePatch } from "./action-atlases";
import { cutOutSubject, readActionFrames, type Subject } from "./action-frames";

const log = logFor("editor");

export interface CustomActionBuildOptions extends CustomActionOptions {
  signal: AbortSignal;
  /** Called with the number of frames that are cut out. */
  onProgress(completed: number): void;
}

/**
 * Divides by the cell's side, so a box that starts in the middle of a cell gets an `x` of 0.5,
 * whatever the cell's size in pixels.
 */
const inCellFractions = ({ x, y, width, height }: Rect) => ({
  x: x / CELL,
  y: y / CELL,
  width: width / CELL,
  height: height / CELL,
});

/**
 * Collects one entry for each cell, null where no pose of a person is found, so that positions in
 * the list still match the cells. A null result sends the caller to the doll's places.
 */
async function findPersonFaces(cells: readonly OffscreenCanvas[], signal: AbortSignal): Promise<FacePlace[] | null> {
  const poses = [];
  for (const cell of cells) {
    signal.throwIfAborted();
    // A failure of the model is logged and treated like a cell without a person, so it does not
    // end the build.
    const person = await vision.findPerson(cell).catch((error) => log.warn("The pose model is not available:", error));
    poses.push(person && isPoseOfPerson(person.landmarks, readPixels(cell, cell)) ? person.landmarks : null);
  }
  return facesOnPerson(poses);
}

/**
 * `subjects` are in fractions of a cell, while `doll` is measured in the pixels of the template's
 * body image.
 */
async function dollFaces(template: TemplateDefinition, subjects: readonly Rect[]): Promise<FacePlace[]> {
  const body = await loadImage(templateBodyImageUrl(template));
  const doll = contentBox(readPixels(body, body))!;
  return subjects.map((subject) => faceOnDoll(template, body, doll, subject));
}

/** Makes an action that can be saved. Fails with a `MediaRefusal`, or with the signal's reason. */
export async function buildCustomActionPack(
  media: ActionMedia<File>,
  options: CustomActionBuildOptions,
): Promise<TemplateActionOverride> {
  const { template, faceView, signal, onProgress } = options;
  const subjects: Subject[] = [];
  // The length of `subjects` serves as the counter: for the third frame it is 2, which gives
  // number 3, and after the push 3 is reported as completed.
  for (const frame of await readActionFrames(media, signal)) {
    subjects.push(await cutOutSubject(frame, subjects.length + 1, signal));
    onProgress(subjects.length);
  }

  // Takes the boxes of all subjects in one call, which is why no cell is drawn until the last
  // frame is cut out.
  const places = placeOnCells(subjects.map(({ box }) => box));
  const cells = subjects.map((subject, index) => drawCell(subject, places[index]!));
  const bounds = places.map(inCellFractions);
  const showsFace = faceView !== "hidden";
  const personFaces = showsFace ? await findPersonFaces(cells, signal) : null;
  // The patches go on after every cell has been searched, since they cover the faces in the
  // pictures, and before the cells are copied into the atlas.
  for (const [index, face] of personFaces?.entries() ?? [])
    sewFacePatch(cells[index]!, face, template.faceSlot.skinTone);
  // Also filled for a hidden face, because each frame's record below needs a place. Only the mask
  // atlas is then given an empty list.
  const faces = personFaces ?? (await dollFaces(template, bounds));
  const atlases = await compileAtlases(cells, showsFace ? faces : []);
  signal.throwIfAborted();

  const frames = bounds.map((contentBounds, index) => ({ contentBounds, face: faces[index]! }));
  const source = { kind: media.kind, sourceCount: media.files.length, generatedAt: new Date().toISOString() };
  return { ...describeCustomAction(options, frames, source), ...atlases };
}
