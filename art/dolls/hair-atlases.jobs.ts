import { templateById } from "../../src/character/templates/template-catalog";
import { FASHION_GIRL, RED_DETECTIVE } from "./cast";
import { hairAtlasJob } from "./exports/hair-atlas";
import { catalogHairstyle } from "./hair/catalog-hairstyles";

export const jobs = [RED_DETECTIVE, FASHION_GIRL].map((sitter) => {
  const { hairstyles = [] } = templateById(sitter.templateId);
  const cells = hairstyles.map(({ id, material }) => [material.index, catalogHairstyle(id)]);
  return hairAtlasJob(sitter, Object.fromEntries(cells));
});
