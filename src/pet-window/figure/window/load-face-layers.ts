import type { FaceFacing } from "../../../character/face/face-settings";
import type { TemplateFaceRender } from "../../../character/face/template-face-render";
import { TemplateFaceLayers } from "../../../character/face/window/template-face-layers";
import { logFor } from "../../../shell/log";
import { loadImage } from "../../../shell/window/load-image";
import type { Picture } from "../../../shell/window/surface";

const log = logFor("pet");

function loadOrLog(address: string, failure: string): Promise<Picture | null> {
  return loadImage(address).catch((error) => {
    log.error(failure, error);
    return null;
  });
}

/** A photo that can't be loaded is left out. */
export async function loadFaceLayers(face: TemplateFaceRender): Promise<TemplateFaceLayers> {
  const photosByView = new Map<FaceFacing, Picture>();
  const [photo] = await Promise.all([
    face.imageSrc ? loadOrLog(face.imageSrc, "无法加载模板脸部图层") : null,
    ...face.materials.map(async ({ id, view, imageSrc }) => {
      const material = await loadOrLog(imageSrc, `无法加载脸部材质 ${id}`);
      if (material) photosByView.set(view, material);
    }),
  ]);
  return new TemplateFaceLayers(face, photo, photosByView);
}
