// Jobs for the games' pictures, sized and named after their rows in the art tables. The tables are no source of a
// picture: after changing a size there, delete the picture to have it drawn again.
import { frameRect, type GameArtAsset, type GameSheet } from "../../../src/games/kit/art/game-art";
import { blank, reclaimMemory, release } from "../../felt/pictures";
import type { ArtJob } from "../../pipeline/job";
import { Diorama, type DioramaOptions } from "../../world/kit/diorama";

export interface PictureOptions extends Omit<DioramaOptions, "unit"> {
  /** The width of the picture, or of one frame, in the units that it is drawn in. */
  designWidth?: number;
  /** 0..100 */
  quality?: number;
}

export interface SheetFrame {
  index: number;
  count: number;
  /** The middle of the frame's share of the sheet, between 0 and 1: the age of an effect. */
  age: number;
}

const outputOf = ({ src }: GameArtAsset) => src.replace(/^\./, "public");

function jobFor(game: string, asset: GameArtAsset, draw: ArtJob["draw"]): ArtJob {
  return { name: `games/${game}/${asset.id}`, outputs: [outputOf(asset)], draw };
}

/** Small pictures are drawn four times as large, or their pile clots. */
function stageFor(width: number, height: number, { designWidth = 512, ...options }: PictureOptions): Diorama {
  return new Diorama(width, height, { unit: width / designWidth, supersample: width <= 256 ? 4 : 2, ...options });
}

/** A backdrop without gaps, one unit a pixel unless told otherwise. With an `hour` it gets that light and its lamps'. */
export function stageJob(
  game: string,
  asset: GameArtAsset,
  draw: (stage: Diorama) => void,
  options: PictureOptions = {},
): ArtJob {
  return jobFor(game, asset, (write) => {
    const stage = stageFor(asset.width, asset.height, { designWidth: asset.width, supersample: 1, ...options });
    draw(stage);
    write.webp(outputOf(asset), options.hour ? stage.finishLit() : stage.finish(), options.quality ?? 82);
  });
}

/** One thing on a clear ground, 512 units wide unless told otherwise. */
export function stillJob(
  game: string,
  asset: GameArtAsset,
  draw: (stage: Diorama) => void,
  options: PictureOptions = {},
): ArtJob {
  return jobFor(game, asset, (write) => {
    const stage = stageFor(asset.width, asset.height, options);
    draw(stage);
    write.webp(outputOf(asset), stage.finish(), options.quality);
  });
}

/** A strip or an atlas. Each frame has a stage of its own, 512 units wide unless told otherwise. */
export function sheetJob(
  game: string,
  sheet: GameSheet,
  draw: (stage: Diorama, frame: SheetFrame) => void,
  options: PictureOptions = {},
): ArtJob {
  return jobFor(game, sheet, async (write) => {
    const whole = blank(sheet.width, sheet.height);
    const count = sheet.frameCount;
    for (let index = 0; index < count; index++) {
      const { x, y, width, height } = frameRect(sheet, index);
      const stage = stageFor(width, height, options);
      draw(stage, { index, count, age: (index + 0.5) / count });
      const picture = stage.finish();
      whole.drawImage(picture, x, y);
      release(picture);
      await reclaimMemory();
    }
    write.webp(outputOf(sheet), whole.canvas, options.quality ?? 82);
  });
}
