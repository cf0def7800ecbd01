import { useEffect, useState } from "react";
import type { Rect } from "../../../../shell/geometry";
import { logFor } from "../../../../shell/log";
import { loadPicture } from "../../../../shell/window/load-image";
import { type Context2D, type Picture, releasePicture } from "../../../../shell/window/surface";
import { frameRect, type GameSheet } from "../../art/game-art";

const log = logFor("game art");

/** The pictures of a screen by their address. One that is still loading or can't be read is not there. */
export type GamePictures = ReadonlyMap<string, Picture>;

/** Loads pictures for a canvas and frees them when the screen closes. The map stays the same and fills up. */
export function useGamePictures(sources: readonly (string | null | undefined)[]): GamePictures {
  const [pictures] = useState(() => new Map<string, Picture>());
  const wanted = [...new Set(sources)].filter(Boolean).join("\n");
  useEffect(() => {
    let closed = false;
    // The companion's portrait may come late, and the others stay on the canvas meanwhile.
    for (const source of wanted.split("\n").filter((each) => each && !pictures.has(each))) {
      loadPicture(source).then(
        (picture) => (closed ? releasePicture(picture) : pictures.set(source, picture)),
        (error) => log.warn(`Playing without ${source.slice(0, 80)}`, error),
      );
    }
    return () => {
      closed = true;
    };
  }, [pictures, wanted]);
  useEffect(
    () => () => {
      for (const picture of pictures.values()) releasePicture(picture);
      pictures.clear();
    },
    [pictures],
  );
  return pictures;
}

/** Draws one frame into a box; returns false when the sheet's picture is not there. */
export function drawSheetFrame(
  context: Context2D,
  pictures: GamePictures,
  sheet: GameSheet,
  index: number,
  box: Rect,
): boolean {
  const picture = pictures.get(sheet.src);
  if (!picture) return false;
  const { x, y, width, height } = frameRect(sheet, index);
  context.drawImage(picture, x, y, width, height, box.x, box.y, box.width, box.height);
  return true;
}

/** Draws a picture as large as fits a square, unstretched, standing on the middle of its lower edge at (x, footY). */
export function drawStanding(context: Context2D, picture: Picture, x: number, footY: number, size: number): void {
  const scale = size / Math.max(picture.width, picture.height);
  const [width, height] = [picture.width * scale, picture.height * scale];
  context.drawImage(picture, x - width / 2, footY - height, width, height);
}
