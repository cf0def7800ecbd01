import type { SpriteFrame } from "../../../character/sprites/sprite-pack";
import type { Rect } from "../../../shell/geometry";
import { loadPicture } from "../../../shell/window/load-image";
import type { Picture } from "../../../shell/window/surface";

/** A cell of an atlas, or a whole picture. */
export interface SpriteImageSource {
  image: Picture;
  sourceRect?: Rect;
}

export const missingFrameText = (address: string) => `无法加载 sprite 帧：${address}`;

/** Whole and at full size, masks would take more memory than the pictures that they are for. */
const FACE_SCALE = 0.5;

type Cell = Rect | undefined;

function areaAround(cells: readonly Rect[]): Rect {
  const x = Math.min(...cells.map((cell) => cell.x));
  const y = Math.min(...cells.map((cell) => cell.y));
  const right = Math.max(...cells.map((cell) => cell.x + cell.width));
  const bottom = Math.max(...cells.map((cell) => cell.y + cell.height));
  return { x, y, width: right - x, height: bottom - y };
}

/** Loads no more of an atlas than its `cells`. Returns what finds one of them. Without cells, the picture comes whole. */
async function loadCells(address: string, cells: readonly Cell[], scale: number) {
  const needed = cells.filter((cell) => cell !== undefined);
  const area = needed.length > 0 ? areaAround(needed) : null;
  const image = await loadPicture(address, area ? { area, scale } : undefined).catch((cause) => {
    throw new Error(missingFrameText(address), { cause });
  });
  return (cell: Cell): SpriteImageSource => {
    if (!area || !cell) return { image };
    const [x, y] = [(cell.x - area.x) * scale, (cell.y - area.y) * scale];
    return { image, sourceRect: { x, y, width: cell.width * scale, height: cell.height * scale } };
  };
}

/** The masks of an action's frames: of the face, and of the whole head where a hairstyle may take its place. */
export async function loadSpriteMasks(
  frames: readonly SpriteFrame[],
  addressOf: (path: string) => string,
  hasHairstyle: boolean,
) {
  async function load(cellOf: (frame: SpriteFrame) => Cell, scale: number): Promise<SpriteImageSource[]> {
    const paths = [...new Set(frames.map(({ faceMask }) => faceMask))];
    const loads = paths.map(async (path) => {
      const cells = frames.filter(({ faceMask }) => faceMask === path).map(cellOf);
      return [path, await loadCells(addressOf(path), cells, scale)] as const;
    });
    const finders = new Map(await Promise.all(loads));
    return frames.map((frame) => finders.get(frame.faceMask)!(cellOf(frame)));
  }
  const [faceMasks, headMasks] = await Promise.all([
    load(({ sourceRect }) => sourceRect, FACE_SCALE),
    hasHairstyle ? load(({ seamExclusionSourceRect, sourceRect }) => seamExclusionSourceRect ?? sourceRect, 1) : null,
  ]);
  return { faceMasks, headMasks: headMasks ?? faceMasks };
}
