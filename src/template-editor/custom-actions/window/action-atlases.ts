import { ATLAS_COLUMNS, atlasCell, ATLAS_CELL_SIZE as CELL } from "../../../companions/files/action-override";
import { cushion, inShadow, oval, runningStitch } from "../../../felt/window/needlework";
import { at } from "../../../felt/window/notions";
import { pngDataUrl } from "../../../photo/window/data-url";
import type { Rect } from "../../../shell/geometry";
import { type Context2D, createSurface } from "../../../shell/window/surface";
import type { FacePlace } from "../face-places";
import type { Subject } from "./action-frames";

/** In hundredths of the face's radius: a person's chin reaches further down than a doll's. */
const PATCH_DROP = 20;

/** `place` is in the cell's pixels. */
export function drawCell({ picture, box }: Subject, place: Rect): OffscreenCanvas {
  const cell = createSurface(CELL, CELL);
  cell.imageSmoothingQuality = "high";
  cell.drawImage(picture, box.x, box.y, box.width, box.height, place.x, place.y, place.width, place.height);
  return cell.canvas;
}

/** Calls `draw` in a frame in which the face is the circle of radius 100 about the origin. */
function onFace(cell: Context2D, { centerX, centerY, width, height, rotation }: FacePlace, draw: () => void): void {
  at(cell, [centerX * CELL, centerY * CELL], rotation, CELL / 100, () => {
    cell.scale(0.5 * width, 0.52 * height);
    draw();
  });
}

/** Covers a person's own face with felt, on which the character's features then lie as they do on the doll. */
export function sewFacePatch(cell: OffscreenCanvas, face: FacePlace, skinTone: string): void {
  const context = cell.getContext("2d")!;
  onFace(context, face, () => {
    cushion(context, oval(0, PATCH_DROP, 100), skinTone, 16);
    runningStitch(context, oval(0, PATCH_DROP, 90), inShadow(skinTone, 0.25), 4);
  });
}

function drawFaceMask(atlas: Context2D, face: FacePlace): void {
  onFace(atlas, face, () => {
    const fading = atlas.createRadialGradient(0, 0, 72, 0, 0, 100);
    fading.addColorStop(0, "rgba(255,255,255,1)");
    fading.addColorStop(0.84, "rgba(255,255,255,0.98)");
    fading.addColorStop(1, "rgba(255,255,255,0)");
    atlas.fillStyle = fading;
    atlas.fill(oval(0, 0, 100));
  });
}

/** The three atlases as PNG data URLs. Without `faces` the mask lets no face show. */
export async function compileAtlases(cells: readonly OffscreenCanvas[], faces: readonly FacePlace[]) {
  const atlasOf = <Item>(items: readonly Item[], draw: (atlas: Context2D, item: Item) => void) => {
    const atlas = createSurface(ATLAS_COLUMNS * CELL, Math.ceil(cells.length / ATLAS_COLUMNS) * CELL);
    for (const [index, item] of items.entries()) {
      const { x, y } = atlasCell(index);
      at(atlas, [x, y], 0, 1, () => draw(atlas, item));
    }
    return pngDataUrl(atlas.canvas);
  };
  return {
    bodyAtlasDataUrl: await atlasOf(cells, (atlas, cell) => atlas.drawImage(cell, 0, 0)),
    foregroundAtlasDataUrl: await atlasOf([], () => {}),
    faceMaskAtlasDataUrl: await atlasOf(faces, drawFaceMask),
  };
}
