/*
 * Loads the pictures of a template face, one main photo and one for each material's view, and
 * hands them to the layers that draw them. All loads run side by side, and each one logs its own
 * failure and yields null, so a broken picture doesn't stop the others.
 */
import { FACE_FACINGS, type FaceFacing } from "../../../character/face/face-settings";
import type { TemplateFaceRender } from "../../../character/face/template-face-render";
import { printOnFelt } from "../../../character/face/window/photo-print";
import { TemplateFaceLayers } from "../../../character/face/window/template-face-layers";
import { logFor } from "../../../shell/log";
import { loadImage } from "../../../shell/window/load-image";
import type { Picture } from "../../../shell/window/surface";
import { AsyncLruCache } from "../../recolor/async-lru-cache";

const log = logFor("pet");

/** Holds all views of one face, so that they are not printed again while the user adjusts its fit. */
const prints = new AsyncLruCache<Picture>(FACE_FACINGS.length);

function loadPhoto({ printed, slot: { skinTone } }: TemplateFaceRender, address: string): Promise<Picture> {
  if (!printed) return loadImage(address);
  // The skin tone is part of the key because the print depends on it: another tone needs another
  // print of the same address.
  return prints.getOrCreate(skinTone + address, async () => printOnFelt(await loadImage(address), skinTone));
}

/**
 * Turns a rejection into null, since a single rejected promise would make the whole `Promise.all`
 * below reject.
 */
function loadOrLog(face: TemplateFaceRender, address: string, failure: string): Promise<Picture | null> {
  return loadPhoto(face, address).catch((error) => {
    log.error(failure, error);
    return null;
  });
}

/** A photo that can't be loaded is left out. */
export async function loadFaceLayers(face: TemplateFaceRender): Promise<TemplateFaceLayers> {
  const photosByView = new Map<FaceFacing, Picture>();
  // Only the main photo is taken from the results. The materials put themselves into the map,
  // which is complete only once everything has been awaited.
  const [photo] = await Promise.all([
    face.imageSrc ? loadOrLog(face, face.imageSrc, "无法加载模板脸部图层") : null,
    ...face.materials.map(async ({ id, view, imageSrc }) => {
      const material = await loadOrLog(face, imageSrc, `无法加载脸部材质 ${id}`);
      if (material) photosByView.set(view, material);
    }),
  ]);
  return new TemplateFaceLayers(face, photo, photosByView);
}
