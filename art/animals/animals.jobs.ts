/*
 * Turns the animals' body plans into jobs for the art pipeline: one for each animal and one for
 * the faces of them all. The figures are built once, when the module loads, and both kinds of job
 * read that list, so the pictures and the face measurements come from the same numbers. An
 * animal's job takes its figure apart, writes the pictures, then measures the geometry from the
 * figure and those same parts.
 */
import type { ArtJob } from "../pipeline/job";
import { birdFigure } from "./bird/bird";
import { CHICK, DUCKLING, SONGBIRD } from "./bird/birds";
import type { Figure } from "./figure";
import { measureFace, measureGeometry, segmentsOf } from "./measurements";
import { quadrupedFigure } from "./quadruped/quadruped";
import { HEDGEHOG, KITTEN, PONY, PUPPY } from "./quadruped/quadrupeds";
import { takeApart } from "./take-apart";

const FIGURES = Object.entries({
  pony: quadrupedFigure(PONY),
  kitten: quadrupedFigure(KITTEN),
  puppy: quadrupedFigure(PUPPY),
  hedgehog: quadrupedFigure(HEDGEHOG),
  songbird: birdFigure(SONGBIRD),
  chick: birdFigure(CHICK),
  duckling: birdFigure(DUCKLING),
});

const EYES_PATH = "src/character/face/animal-eyes.generated.json";

const templateId = (animal: string) => `pet-${animal}-v1`;

function templateJob([animal, figure]: [string, Figure]): ArtJob {
  const folder = `public/templates/${templateId(animal)}`;
  const bodyPath = `${folder}/body.png`;
  const corePath = `${folder}/parts/base/body-core.png`;
  const partPath = (bone: string) => `${folder}/parts/cutout/${bone}.png`;
  const geometryPath = `src/character/templates/geometry/${templateId(animal)}.generated.json`;
  // The part paths in `outputs` come from the chains of the figure, but `draw` loops over the
  // bones that takeApart returns. Both have to name the same bones.
  return {
    name: `animals/${animal}`,
    outputs: [bodyPath, corePath, ...segmentsOf(figure).map(({ bone }) => partPath(bone)), geometryPath],
    async draw(write) {
      const parts = await takeApart(figure);
      write.png(bodyPath, parts.whole);
      write.png(corePath, parts.core.picture);
      for (const [bone, { picture }] of parts.byBone) write.png(partPath(bone), picture);
      write.json(geometryPath, measureGeometry(figure, parts));
    },
  };
}

const eyesJob: ArtJob = {
  name: "animals/eyes",
  outputs: [EYES_PATH],
  sample: true,
  draw(write) {
    const faces = FIGURES.map(([animal, figure]) => [templateId(animal), measureFace(figure)]);
    write.json(EYES_PATH, Object.fromEntries(faces));
  },
};

export const jobs: ArtJob[] = [...FIGURES.map(templateJob), eyesJob];
