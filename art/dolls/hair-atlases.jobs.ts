/*
 * Lists the atlas jobs: a front and a back one for each of two sitters, four in a flat list.
 */
import { templateById } from "../../src/character/templates/template-catalog";
import { FASHION_GIRL, RED_DETECTIVE } from "./cast";
import { hairAtlasJob } from "./exports/hair-atlas";
import { catalogHairstyle } from "./hair/catalog-hairstyles";

export const jobs = [RED_DETECTIVE, FASHION_GIRL].flatMap((sitter) => {
  const { hairstyles = [] } = templateById(sitter.templateId);
  // Keys each drawing by its material's index. An id without a drawing throws here, while the
  // module loads.
  const cellsFrom = (side: "front" | "back") =>
    Object.fromEntries(hairstyles.map(({ id, material }) => [material.index, catalogHairstyle(id, side)]));
  return [
    hairAtlasJob(sitter, "hair-atlas", cellsFrom("front")),
    hairAtlasJob(sitter, "hair-atlas-back", cellsFrom("back")),
  ];
});
