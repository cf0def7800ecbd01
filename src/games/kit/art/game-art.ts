// How the games' packaged pictures are described. A table of them is exported from a file named `*-art.ts`, where the
// test of all pictures finds it.
import type { Rect, Size } from "../../../shell/geometry";

/** Its size is that of the whole picture, in pixels. */
export interface GameArtAsset extends Size {
  /** The file's name without folder and ending; also its key in an engine scene. */
  id: string;
  src: string;
}

/** A picture cut into equal frames, numbered left to right, then top to bottom. */
export interface GameSheet extends GameArtAsset {
  frameWidth: number;
  frameHeight: number;
  frameCount: number;
}

/** A sheet of one row that is played. */
export interface GameStrip extends GameSheet {
  frameDurationsMs: readonly number[];
}

/** A square frame's side, or a frame's size. */
type FrameSize = number | Size;

/** `path` is the folder and the name, without the ending: "claw/claw-plush-arcade-v1". */
export function gamePicture(path: string, width: number, height = width): GameArtAsset {
  return { id: path.slice(path.lastIndexOf("/") + 1), src: `./assets/games/v1/${path}.webp`, width, height };
}

export function gameSheet(path: string, frame: FrameSize, frameCount: number, columns = frameCount): GameSheet {
  const { width, height } = typeof frame === "number" ? { width: frame, height: frame } : frame;
  const picture = gamePicture(path, width * columns, height * Math.ceil(frameCount / columns));
  return { ...picture, frameWidth: width, frameHeight: height, frameCount };
}

export function gameStrip(path: string, frameDurationsMs: readonly number[], frame: FrameSize = 256): GameStrip {
  return { ...gameSheet(path, frame, frameDurationsMs.length), frameDurationsMs };
}

export const isGameSheet = (asset: GameArtAsset): asset is GameSheet => "frameCount" in asset;
export const isGameStrip = (asset: GameArtAsset): asset is GameStrip => "frameDurationsMs" in asset;

export function frameRect({ width, frameWidth, frameHeight }: GameSheet, index: number): Rect {
  const columns = width / frameWidth;
  return {
    x: (index % columns) * frameWidth,
    y: Math.floor(index / columns) * frameHeight,
    width: frameWidth,
    height: frameHeight,
  };
}

export const stripDurationMs = (strip: GameStrip) => strip.frameDurationsMs.reduce((sum, ms) => sum + ms, 0);

/** The frame that shows so long after the strip began; null once it is over. */
export function stripFrameAt(strip: GameStrip, ageMs: number): number | null {
  let endMs = 0;
  for (const [index, durationMs] of strip.frameDurationsMs.entries()) {
    endMs += durationMs;
    if (ageMs < endMs) return index;
  }
  return null;
}
