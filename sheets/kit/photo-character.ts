/*
 * Makes a photo character out of a template's own pictures, with no photo file involved. The body
 * and the default face are painted onto one surface, which serves both as the encoded image of the
 * project and as the picture that the first rig is laid on. The rig takes the template's skeleton,
 * so its joints match the painted body.
 */
import "../../tools/node-page";
import type { Canvas } from "@napi-rs/canvas";
import { templateDefaultSewnFace } from "../../src/character/face/template-face-render";
import { drawSewnFace } from "../../src/character/face/window/sewn-face";
import { createPhotoCharacterProject } from "../../src/character/project/project-creators";
import { templateById } from "../../src/character/templates/template-catalog";
import { FASHION_GIRL_TEMPLATE_ID } from "../../src/character/templates/template-ids";
import { templateBodyImageUrl } from "../../src/character/templates/window/template-urls";
import { bareProjectLoad, type PetProjectLoad } from "../../src/pet-window/project/window/load-pet-project";
import { firstPhotoRig } from "../../src/pet-window/project/window/photo-rig";
import { loadImage } from "../../src/shell/window/load-image";
import { createSurface } from "../../src/shell/window/surface";

/** A template with its face as one flat picture, which stands in for a user's photo. */
export async function photoOfTemplate(templateId: string = FASHION_GIRL_TEMPLATE_ID) {
  const template = templateById(templateId);
  // The face slot is given in fractions of the source picture: a center of 0.5 on a width of 1000
  // lies at pixel 500.
  const { faceSlot, sourceWidth: width, sourceHeight: height } = template;
  const surface = createSurface(width, height);
  surface.drawImage(await loadImage(templateBodyImageUrl(template)), 0, 0);
  // The face is drawn with a size but no position, so the origin has to move to the center of the
  // slot first.
  surface.translate(faceSlot.centerX * width, faceSlot.centerY * height);
  drawSewnFace(surface, templateDefaultSewnFace(template), {
    width: faceSlot.width * width,
    height: faceSlot.height * height,
  });
  // The surface is typed as the browser's canvas, while `encode` belongs to the Node canvas behind
  // it, hence the cast.
  return { picture: surface.canvas, png: await (surface.canvas as unknown as Canvas).encode("png") };
}

/** With a rig whose joints lie where they should, as the rig editor would leave it. */
export async function photoCharacter(templateId: string = FASHION_GIRL_TEMPLATE_ID): Promise<PetProjectLoad> {
  // A template that names no species counts as human.
  const { skeleton, species = "human" } = templateById(templateId);
  const { picture, png } = await photoOfTemplate(templateId);
  return {
    ...bareProjectLoad(createPhotoCharacterProject(new Date(0))),
    image: `data:image/png;base64,${png.toString("base64")}`,
    rig: firstPhotoRig(picture, null, { skeleton, species }),
  };
}
