/*
 * Gives each of the two sitters three jobs: the outfit they come with, their geometry, and an
 * empty atlas for eyewear.
 */
import { blank } from "../felt/pictures";
import type { ArtJob } from "../pipeline/job";
import { FASHION_GIRL, RED_DETECTIVE } from "./cast";
import { geometryJob } from "./exports/geometry";
import { ownOutfitJob } from "./exports/outfit-job";
import { type Sitter, templateFolder } from "./exports/sitter";

/** The catalog names this atlas, but glasses are drawn by the application itself. */
function blankEyewearAtlasJob(sitter: Sitter): ArtJob {
  // One constant serves both the declared output and the write, so the two can't drift apart.
  const file = `${templateFolder(sitter)}/materials/v2/eyewear-atlas.png`;
  return {
    name: `dolls/${sitter.name}/eyewear-atlas`,
    outputs: [file],
    draw: (write) => write.png(file, blank(5, 2).canvas),
  };
}

export const jobs = [RED_DETECTIVE, FASHION_GIRL].flatMap((sitter) => [
  ownOutfitJob(sitter),
  geometryJob(sitter),
  blankEyewearAtlasJob(sitter),
]);
