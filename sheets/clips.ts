// Contact sheets of the clips: one row a clip, ten moments, each cell the pet canvas with the floor marked.
//   npm run clips                      every figure, to out/sheets/clips/
//   npm run clips -- doll walk greet   one figure, and only these states

import { BIRD_CLIPS } from "../src/rig/clips/animal/bird-clips";
import { QUADRUPED_CLIPS } from "../src/rig/clips/animal/quadruped-clips";
import type { ClipTiming } from "../src/rig/clips/clip";
import { BUILT_IN_CLIPS } from "../src/rig/clips/library";
import { INTERACTION_CLIPS } from "../src/rig/clips/whole-image/interaction-clips";
import { TRANSFORM_CLIPS } from "../src/rig/clips/whole-image/transform-clips";
import { AnimationEngine } from "../src/rig/engine/animation-engine";
import { FloorContact } from "../src/rig/engine/floor-contact";
import { applyRigConstraints } from "../src/rig/skeleton/apply-constraints";
import { Skeleton } from "../src/rig/skeleton/skeleton";
import type { RigSpecies } from "../src/rig/species";
import { ManualClock } from "../src/shell/manual-clock.fixture";
import { type Context2D, createSurface } from "../src/shell/window/surface";
import { writePng } from "../tools/node-canvas";
import { FIGURES, type Figure } from "./kit/figures";
import { Puppet } from "./kit/puppet";

/**
 * Samples animation clips at ten moments and paints them as strips, one PNG for every eight clips
 * of a figure. The arguments choose figures and states; writeSheets picks the clips of the
 * figure's species and splits them into sheets, and drawRow paints one clip. Within a row the
 * engine is the shared state: previewAt must set the moment before drawFrame and the opacity are
 * read from it. Drawing is done in pet canvas units, which SCALE shrinks to the cell.
 */
const PET_CANVAS = { width: 300, height: 350, centerX: 150, centerY: 205 };
const SCALE = 0.6;
/**
 * A cell is 180 by 210 pixels, so a full sheet of ten moments and eight rows measures 1800 by
 * 1680.
 */
const CELL_WIDTH = PET_CANVAS.width * SCALE;
const CELL_HEIGHT = PET_CANVAS.height * SCALE;
const MOMENTS = 10;
const ROWS_PER_SHEET = 8;

const CLIPS_BY_SPECIES: Record<RigSpecies, readonly ClipTiming[]> = {
  human: BUILT_IN_CLIPS.humanoid,
  quadruped: QUADRUPED_CLIPS,
  rabbit: QUADRUPED_CLIPS,
  bird: BIRD_CLIPS,
  fish: TRANSFORM_CLIPS,
  snake: [...TRANSFORM_CLIPS, ...INTERACTION_CLIPS],
};

function drawStage(context: Context2D, figure: Figure, shade: string): void {
  // The figure's floor is a fraction of its height, counted from the top, and the figure is
  // centered on centerY. A floor of 0.9 on a figure 260 high lies at 205 + 0.4 * 260 = 309.
  const floorY = PET_CANVAS.centerY + (figure.floor - 0.5) * figure.height;
  context.fillStyle = shade;
  context.fillRect(0, 0, PET_CANVAS.width, PET_CANVAS.height);
  context.fillStyle = "#dccbb2";
  context.fillRect(0, floorY, PET_CANVAS.width, PET_CANVAS.height - floorY);
  // Marks on the floor show a foot that slides.
  context.fillStyle = "#b9a184";
  for (let x = 0; x < PET_CANVAS.width; x += 25) context.fillRect(x - 1, floorY, 2, 8);
}

/** Places the figure on the pet canvas, without the furniture and scenes that some states get there. */
function drawFrame(context: Context2D, figure: Figure, engine: AnimationEngine): void {
  const { width, height } = figure;
  // Centered on the origin, which is later moved to the canvas center, so rotation and scaling
  // turn about the middle of the figure.
  const layout = { x: -width / 2, y: -height / 2, width, height };
  const skeleton = new Skeleton(figure.skeleton);
  // A clip that moves the picture as a whole may have no skeletal frame. The pose is then built
  // from no bones at all, and the offsets come from the whole-image frame.
  const skeletal = engine.getSkeletalFrame(0);
  const whole = engine.getCurrentFrame(0);
  const pose = applyRigConstraints(skeletal?.poses ?? {}, figure.skeleton, figure.constraints, layout);
  // The drop is limited for the pose after its constraints, since that is the one drawn. Without a
  // skeletal frame this stays empty, and the next fallback applies.
  const drop = skeletal && new FloorContact(skeleton).limitDrop(pose, layout, skeletal.globalOffsetY);
  context.translate(PET_CANVAS.centerX, PET_CANVAS.centerY);
  // A skeletal offset of 0 is kept, because only null and undefined fall through to the
  // whole-image offset.
  context.translate(skeletal?.globalOffsetX ?? whole.offsetX, drop ?? whole.offsetY);
  // Canvas transforms act on the figure in reverse: it is skewed first, then scaled, rotated and
  // moved. Another order would change the shape of any frame that combines them.
  context.rotate(whole.rotation);
  context.scale(whole.scaleX, whole.scaleY);
  context.transform(1, whole.skewY, whole.skewX, 1, 0, 0);
  figure.draw(new Puppet(context, skeleton, pose, layout));
}

function drawRow(sheet: Context2D, top: number, figure: Figure, clip: ClipTiming): void {
  // A fresh engine for each row keeps one clip's state out of the next. The clock is never
  // advanced here; the moment comes from previewAt alone.
  const engine = new AnimationEngine({ clock: new ManualClock(), clips: BUILT_IN_CLIPS });
  engine.setRigSpecies(figure.species);
  // A loop is sampled at 0, 0.1 and so on to 0.9, a one-shot at 1/11, 2/11 and so on to 10/11.
  for (let moment = 0; moment < MOMENTS; moment++) {
    // A loop's last moment would repeat its first; a one-shot's two ends are nearly always the rest pose.
    engine.previewAt(clip.name, clip.loop ? moment / MOMENTS : (moment + 1) / (MOMENTS + 1));
    // The figure gets a surface of its own so that its opacity can be applied once to the finished
    // picture. Fading part by part would let overlapping limbs show through each other.
    const puppet = createSurface(CELL_WIDTH, CELL_HEIGHT);
    puppet.scale(SCALE, SCALE);
    drawFrame(puppet, figure, engine);

    sheet.save();
    sheet.translate(moment * CELL_WIDTH, top);
    sheet.scale(SCALE, SCALE);
    drawStage(sheet, figure, moment % 2 ? "#f6efe3" : "#fcf8f0");
    // Set after the stage is painted, so that only the figure fades and not the floor. The restore
    // below brings back full opacity for the next cell.
    sheet.globalAlpha = engine.getSkeletalFrame(0)?.globalOpacity ?? engine.getCurrentFrame(0).opacity;
    sheet.drawImage(puppet.canvas, 0, 0, PET_CANVAS.width, PET_CANVAS.height);
    sheet.restore();
  }
  // Written after the cells, whose backgrounds would otherwise cover it.
  sheet.fillStyle = "#5b4636";
  sheet.font = "bold 15px sans-serif";
  sheet.fillText(`${clip.name} · ${clip.duration} ms${clip.loop ? " · loop" : ""}`, 6, top + 18);
}

async function writeSheets(name: string, figure: Figure, only: string[]): Promise<void> {
  // No chosen states means all clips. If none of the chosen states belongs to this species, the
  // loop below does not run and no sheet is written for the figure.
  const clips = CLIPS_BY_SPECIES[figure.species].filter((clip) => only.length === 0 || only.includes(clip.name));
  // Nineteen clips give sheets of 8, 8 and 3 rows, numbered 1 to 3; the last is only as high as
  // its rows need.
  for (let first = 0; first < clips.length; first += ROWS_PER_SHEET) {
    const rows = clips.slice(first, first + ROWS_PER_SHEET);
    const sheet = createSurface(MOMENTS * CELL_WIDTH, rows.length * CELL_HEIGHT);
    for (const [row, clip] of rows.entries()) drawRow(sheet, row * CELL_HEIGHT, figure, clip);
    // The suffix keeps a run with chosen states from overwriting the figure's complete sheets.
    const path = `out/sheets/clips/${name}${only.length > 0 ? "-chosen" : ""}-${first / ROWS_PER_SHEET + 1}.png`;
    await writePng(path, sheet);
    console.log(path);
  }
}

const [chosenFigure, ...chosenStates] = process.argv.slice(2);
const figures = Object.entries(FIGURES).filter(([name]) => !chosenFigure || name === chosenFigure);
for (const [name, figure] of figures) await writeSheets(name, figure, chosenStates);
// Reached with a name that matches no figure: the loop above did nothing, so the valid names are
// listed and the process ends with a failure code.
if (figures.length === 0) {
  console.log(`Name a figure: ${Object.keys(FIGURES).join(", ")}`);
  process.exitCode = 1;
}
