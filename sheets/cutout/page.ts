/*
 * Cuts templates into parts, poses them and returns the pictures as base64, keyed by sheet name.
 * For each subject, run loads a figure, collects made-up strained poses and poses sampled from
 * real clips, and hands both to drawGrid. Poses are computed as plain data before anything is
 * drawn, so the strained ones can be painted twice, at normal size and enlarged. The drawing needs
 * a browser document for its canvas.
 */
import { templateById } from "../../src/character/templates/template-catalog";
import { type AnimationState, createBonePose, type SkeletalPose } from "../../src/rig/clips/clip";
import { BUILT_IN_CLIPS } from "../../src/rig/clips/library";
import { AnimationEngine } from "../../src/rig/engine/animation-engine";
import { applyRigConstraints } from "../../src/rig/skeleton/apply-constraints";
import { radians } from "../../src/shell/numbers";
import { displayClock } from "../../src/shell/window/display-clock";
import { CutFigure } from "../kit/cut-figure";

/** The pet canvas is 300 pixels wide; cells are a little wider, for limbs that are turned further than any clip does. */
const CELL = 320;
/**
 * Leaves 30 pixels on each side of a cell for limbs that reach out.
 */
const FIGURE_SIDE = 260;
/**
 * Six moments, as many as there are strained poses: drawGrid takes the width of the sheet from its
 * first row, so a longer row would be cut off.
 */
const MOMENTS = [0.15, 0.3, 0.45, 0.6, 0.75, 0.9];
/**
 * Rows alternate between the two, and each row's labels use the color of the other.
 */
const BACKDROPS = ["#39465c", "#f6efe3"];

/**
 * Looked up by the rig's species, so every species that run is given needs an entry. The states
 * must be skeletal clips, or clipPoses throws.
 */
const ACTIONS: Record<string, AnimationState[]> = {
  human: ["skeletalWave", "skeletalWalk", "sit"],
  quadruped: ["animalQuadPawWave", "animalQuadWalk", "animalQuadSit"],
  bird: ["animalBirdFlap", "animalBirdHop", "animalBirdIdle"],
};

interface Cell {
  label: string;
  pose: SkeletalPose;
}

/** Every joint of the cut turned by 60 degrees: all one way, and in a zigzag; then the trunk and head alone. */
function strainedPoses({ rig }: CutFigure): Cell[] {
  // Counts the cut parts from this bone up through its parents, stopping at the first bone that
  // has no part. A part hanging on another part that hangs on an uncut bone has depth 2.
  const depthOf = (boneId: string): number => {
    const part = rig.parts.find(({ definition }) => definition.boneId === boneId);
    return part ? 1 + depthOf(part.mesh.parentBoneId) : 0;
  };
  const turned = (label: string, senseAt: (depth: number) => number): Cell => {
    const bones = rig.parts.map(({ definition: { boneId, side } }) => {
      // Left parts turn by +60 degrees and all others, those without a side included, by -60,
      // before the sense is applied. In a zigzag, depth 1 keeps that direction and depth 2
      // reverses it, so each joint bends against its parent.
      const outwards = side === "L" ? 1 : -1;
      return [boneId, createBonePose(radians(60) * outwards * senseAt(depthOf(boneId)))];
    });
    return { label, pose: Object.fromEntries(bones) };
  };
  // The angle is in radians. A lean of 0.25 gives the spine and the neck 0.125 each and the head
  // 0.25.
  const bent = (label: string, angle: number): Cell => ({
    label,
    pose: { spineMid: createBonePose(angle / 2), neck: createBonePose(angle / 2), head: createBonePose(angle) },
  });
  // The order counts: the enlarged sheet puts the first three in its upper row and the last three
  // in its lower one.
  return [
    { label: "rest", pose: {} },
    turned("out", () => 1),
    turned("zigzag", (depth) => (depth % 2 ? 1 : -1)),
    turned("zagzig", (depth) => (depth % 2 ? -1 : 1)),
    bent("lean left", -0.25),
    bent("lean right", 0.25),
  ];
}

/** Under the rig's constraints, but without the much narrower limits that the pet window puts on a flat picture. */
function clipPoses({ document }: CutFigure, state: AnimationState): Cell[] {
  const engine = new AnimationEngine({ clock: displayClock, clips: BUILT_IN_CLIPS });
  engine.setRigSpecies(document.rig.species);
  return MOMENTS.map((progress) => {
    // Must come before the frame is read, since it sets the state and progress that the engine
    // reports.
    engine.previewAt(state, progress);
    const frame = engine.getSkeletalFrame(0);
    if (!frame) throw new Error(`${state} is no skeletal clip`);
    const size = { width: FIGURE_SIDE, height: FIGURE_SIDE };
    return { label: state, pose: applyRigConstraints(frame.poses, document.rig.skeleton, document.constraints, size) };
  });
}

/** As base64 of a PNG. */
function drawGrid(figure: CutFigure, rows: Cell[][], zoom: number): string {
  const canvas = document.createElement("canvas");
  canvas.width = rows[0]!.length * CELL * zoom;
  canvas.height = rows.length * CELL * zoom;
  const context = canvas.getContext("2d")!;
  // Changing the canvas size resets its context, so the scale and the font can only be set after
  // it. At zoom 3, two rows of three cells make a canvas of 2880 by 1920.
  context.scale(zoom, zoom);
  // Divided by the zoom, so that labels come out 14 pixels high on either sheet.
  context.font = `${14 / zoom}px sans-serif`;
  for (const [row, cells] of rows.entries()) {
    context.fillStyle = BACKDROPS[row % 2]!;
    context.fillRect(0, row * CELL, cells.length * CELL, CELL);
    context.fillStyle = BACKDROPS[1 - (row % 2)]!;
    for (const [column, { label, pose }] of cells.entries()) {
      context.fillText(label, column * CELL + 6, row * CELL + 16);
      figure.draw(context, pose, figure.layoutAround((column + 0.5) * CELL, (row + 0.5) * CELL, FIGURE_SIDE));
    }
  }
  // A data URL has its type before the comma and the base64 after it; only the latter is returned.
  return canvas.toDataURL().split(",")[1]!;
}

export async function run(subjects: { templateId: string; flat: boolean }[]): Promise<Record<string, string>> {
  const sheets: Record<string, string> = {};
  for (const { templateId, flat } of subjects) {
    const figure = await CutFigure.load(templateById(templateId), flat);
    const strained = strainedPoses(figure);
    const actions = ACTIONS[figure.document.rig.species]!.map((state) => clipPoses(figure, state));
    // The same template can come twice, layered and flat. Without the suffix the second would
    // replace the first in the result.
    const name = flat ? `${templateId}-flat` : templateId;
    sheets[name] = drawGrid(figure, [strained, ...actions], 1);
    sheets[`${name}-300`] = drawGrid(figure, [strained.slice(0, 3), strained.slice(3)], 3);
  }
  return sheets;
}
