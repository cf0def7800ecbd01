// Contact sheets of the seven animals, put together from their parts as the application does it.
//   npm run sheet -- animals                             all of them, in out/sheets/
//   npm run sheet -- animals kitten animalQuadWalk:0.5   one at full size, in these states at these moments
import { ANIMAL_TEMPLATES } from "../src/character/templates/animal-templates";
import type { TemplateDefinition } from "../src/character/templates/template-definition";
import type { AnimationState } from "../src/rig/clips/clip";
import { type Ground, type SheetCell, type SheetRow, writeContactSheet } from "./kit/contact-sheet";
import { ACTOR_SIZE, type CutoutActor, loadCutoutActor } from "./kit/cutout-actor";
import { stateNamed } from "./kit/state-named";

/**
 * Poses the cut-out animals at chosen moments of their clips and lays them out on contact sheets.
 * Without arguments all animals are loaded and compared side by side, each column being one
 * animal; with a name, one animal is drawn at the height of its source picture. Both ways go
 * through load, which pairs a template with its actor and its list of moments, and then through
 * row, which turns pairs of animal and moment into cells.
 */
type Moment = readonly [state: AnimationState, progress: number];

/** Where each clip bends its joints the most: standing, moving twice, greeting, sleeping, and the hardest tests. */
const MOMENTS: Record<"quadruped" | "bird", Moment[]> = {
  quadruped: [
    ["animalQuadIdle", 0],
    ["animalQuadWalk", 0],
    ["animalQuadWalk", 0.5],
    ["animalQuadHop", 0.2],
    ["animalQuadPawWave", 0.45],
    ["sleep", 0.3],
    ["animalQuadPlayBow", 0.5],
    ["animalQuadHeadTilt", 0.52],
    ["animalQuadShake", 0.5],
    ["dead", 0],
  ],
  bird: [
    ["animalBirdIdle", 0],
    ["animalBirdIdle", 0.35],
    ["animalBirdHop", 0.32],
    ["animalBirdHop", 0.48],
    ["animalBirdFlap", 0.42],
    ["sleep", 0.3],
    ["animalBirdFlap", 0.51],
    ["injured", 0],
    ["dying", 0],
    ["dead", 0],
  ],
};

/**
 * Sets the width of a cell in proportion to the figure: a figure of ACTOR_SIZE would get a cell
 * exactly this wide.
 */
const PET_CANVAS_WIDTH = 300;

interface Animal {
  template: TemplateDefinition;
  act: CutoutActor;
  moments: Moment[];
}

/** Cells for figures `size` pixels high. */
function row(size: number, poses: (readonly [Animal, Moment])[], ground?: Ground): SheetRow {
  // The height leaves 14 % more than the figure: 342 for a size of 300, 114 for 100.
  const cellSize = { width: Math.round((size * PET_CANVAS_WIDTH) / ACTOR_SIZE), height: Math.round(size * 1.14) };
  const cells = poses.map(
    ([{ act }, [state, progress]]): SheetCell => ({
      label: size > 100 && !ground ? state : undefined,
      draw(context) {
        // Moves the actor's origin to the middle of the cell, 7 % above its lower edge. This comes
        // before the scaling, so the offsets count in pixels of the cell and not of the actor.
        context.translate(cellSize.width / 2, cellSize.height * 0.93);
        context.scale(size / ACTOR_SIZE, size / ACTOR_SIZE);
        act(context, state, progress);
      },
    }),
  );
  return { cellSize, cells, ground };
}

async function load(template: TemplateDefinition): Promise<Animal> {
  // Every species but the bird takes the quadruped list, whatever its build.
  const moments = MOMENTS[template.species === "bird" ? "bird" : "quadruped"];
  return { template, act: await loadCutoutActor(template), moments };
}

async function writeOverviews(): Promise<void> {
  const animals = await Promise.all(ANIMAL_TEMPLATES.map(load));
  // Takes the same index from each animal's own list, so one row can mix clips: index 4 is a paw
  // wave for a quadruped and a flap for a bird. Both lists need an entry for every index used
  // below, 0 to 9.
  const everyoneAt = (moment: number) => animals.map((animal) => [animal, animal.moments[moment]!] as const);
  const rowsOf = (moments: number[]) => moments.map((moment) => row(300, everyoneAt(moment)));
  await writeContactSheet("animals", rowsOf([0, 1, 2, 3, 4]));
  await writeContactSheet("animals-bent", rowsOf([5, 6, 7, 8, 9]));
  // The position of a ground also picks the moment of its large row: light shows moment 0, dark 1
  // and colorful 2. The small rows show moments 0, 4 and 5 of all animals on each ground.
  const grounds: Ground[] = ["light", "dark", "colorful"];
  await writeContactSheet("animals-grounds", [
    ...grounds.map((ground, moment) => row(300, everyoneAt(moment), ground)),
    ...grounds.map((ground) => row(100, [0, 4, 5].flatMap(everyoneAt), ground)),
  ]);
}

async function writeCloseUp(name: string, wanted: string[]): Promise<void> {
  // Part of an id is enough, and the first template that contains it is taken.
  const template = ANIMAL_TEMPLATES.find(({ id }) => id.includes(name));
  if (!template) throw new Error(`No animal is called ${name}`);
  const animal = await load(template);
  // "animalQuadWalk:0.5" becomes that state at 0.5. A word without a colon, such as "sleep",
  // starts at 0.
  const asked = wanted.map((word): Moment => [stateNamed(word.split(":")[0]!), Number(word.split(":")[1] ?? 0)]);
  // With no states asked for, the animal is shown idle and in the fifth moment of its list.
  const moments = asked.length > 0 ? asked : [animal.moments[0]!, animal.moments[4]!];
  const poses = moments.map((moment) => [animal, moment] as const);
  await writeContactSheet(`animals-${name}`, [row(template.sourceHeight, poses)]);
}

const [name, ...wanted] = process.argv.slice(2);
await (name ? writeCloseUp(name, wanted) : writeOverviews());
