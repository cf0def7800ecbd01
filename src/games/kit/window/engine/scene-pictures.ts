import { logFor } from "../../../../shell/log";
import { loadPicture } from "../../../../shell/window/load-image";
import type { Picture } from "../../../../shell/window/surface";
import { type GameArtAsset, type GameSheet, isGameSheet } from "../../art/game-art";
import type { GameCharacterVisual } from "../../game-characters";

const log = logFor("game art");

/** WebGL takes the rows of a bitmap as they are, and wants the lowest first. */
const FOR_WEBGL: ImageBitmapOptions = { imageOrientation: "flipY", premultiplyAlpha: "premultiply" };

export interface ScenePicture {
  key: string;
  picture: Picture;
  /** How it is cut into frames. */
  sheet: GameSheet | null;
}

/**
 * Reads and decodes pictures side by side in the background; the engine's own loader decodes one after the other on the
 * page's thread. A missing file is left out.
 */
export async function loadScenePictures(
  art: readonly GameArtAsset[],
  characters: readonly GameCharacterVisual[],
  isWebGL: boolean,
): Promise<ScenePicture[]> {
  const wanted = [
    ...art.map((asset) => ({ key: asset.id, src: asset.src, sheet: isGameSheet(asset) ? asset : null })),
    ...characters.map(({ assetKey, imageSrc }) => ({ key: assetKey, src: imageSrc, sheet: null })),
  ];
  const loads = wanted.map(async ({ key, src, sheet }) => {
    if (!src) return [];
    try {
      return [{ key, sheet, picture: await loadPicture(src, isWebGL ? FOR_WEBGL : undefined) }];
    } catch (error) {
      log.warn(`Playing without ${src.slice(0, 80)}`, error);
      return [];
    }
  });
  return (await Promise.all(loads)).flat();
}
