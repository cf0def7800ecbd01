// The pieces of the board: plush buttons, drawn around the origin on 256 units.
import { MATCH3_COLORS, type Match3Color, type Match3Special } from "../../../src/games/match3/board/match3-board";
import { MATCH3_PIECE_COLORS } from "../../../src/games/match3/presentation/sheets";
import { mixHex } from "../../../src/shell/color";
import { shadowed } from "../../felt/materials";
import { rotation, scaling, transform } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import { button, star } from "../../felt/notions";
import { cord, outline } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import type { Brush } from "../../felt/piece";
import { bothSides, hem, type Vec } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import type { Diorama } from "../../world/kit/diorama";
import { tuft } from "../kit/plush";
import { GEM_SHAPES } from "./gem-shapes";

const CREAM = "#fffaf0";

/** Where each button sits, and the number and first angle of the folds that it pulls. */
const TUFTS: Record<Match3Color, { at: Vec; folds: number; angle: number }> = {
  coral: { at: [0, -10], folds: 6, angle: -30 },
  aqua: { at: [0, 28], folds: 5, angle: -90 },
  sun: { at: [0, 0], folds: 8, angle: 22.5 },
  leaf: { at: [0, 0], folds: 4, angle: -45 },
  berry: { at: [0, 12], folds: 3, angle: 90 },
  pearl: { at: [0, 0], folds: 10, angle: 0 },
};

/**
 * Two faint tints, pink at the lower left and blue at the upper right, over the pearl's plain
 * color.
 */
const motherOfPearl: Brush = (context) => {
  softPatch(context, "#f9d4dc", -58, 52, 110, 90, 0, 0);
  softPatch(context, "#cfe4f4", 72, -38, 100, 90, 0, 0);
};

/** On cream, the pearl needs pink where the others have cream. */
const trimOf = (color: Match3Color) => (color === "pearl" ? "#e2849c" : CREAM);

/**
 * The plain plush button, which the line pieces reuse with their own paint. A paint that is passed
 * in replaces the pearl's shimmer, since the default applies only when none is given.
 */
function gem(stage: Diorama, kind: Match3Color, paint = kind === "pearl" ? motherOfPearl : undefined): void {
  const { at, folds, angle } = TUFTS[kind];
  const [shape, color, thread] = [GEM_SHAPES[kind], MATCH3_PIECE_COLORS[kind], trimOf(kind)];
  // The dent and its folds share their center with the button sewn on below, so the cloth seems to
  // be pulled in by it.
  const bump: Brush = (context) => tuft(context, ...at, 108, folds, angle, 0.4);
  stage.piece(shape, { color, paint, puff: 52, height: 0.75, bumpDepth: 10, bump, ...shadowed(0.5, 8, 4) });
  stitch(stage, hem(shape, 16), { closed: true, length: 14, gap: 11, width: 5.4, color: thread });
  button(stage, ...at, 32, mixHex(color, "#3a1030", kind === "pearl" ? 0.1 : 0.18), thread);
}

/** The gem itself, striped along the line that it clears, between two arrowheads. */
function lineGem(stage: Diorama, color: Match3Color, angle: number): void {
  // Half an arrow is drawn and mirrored, then turned as a whole. The gem laid over it reaches
  // about 120 * 0.82 = 98 units, so the arrowheads, with their tips at 126, stick out on both
  // sides.
  stage.at(rotation(angle), () => {
    const arrow = outline("126,0! 74,58! 76,26! 0,26! 0,-26! 76,-26! 74,-58!");
    bothSides((side) => stage.piece(transform(scaling(side, 1), arrow), { color: "#fff0b8", puff: 14 }));
  });
  stage.put([0, 0, 0.82], () =>
    gem(stage, color, (context) => {
      // Only the paint is turned here. The stripes follow the arrows, while the gem's outline and
      // its button stay upright and easy to recognize.
      context.transform(...rotation(angle));
      context.fillStyle = trimOf(color);
      for (const offset of [-46, 46]) context.fillRect(-130, offset - 11, 260, 22);
    }),
  );
}

/** A ball of the gem's color that wears the gem's outline. */
function bomb(stage: Diorama, kind: Match3Color): void {
  const color = MATCH3_PIECE_COLORS[kind];
  // The fuse goes down before the ball and the cap, which then cover its lower end.
  stage.piece(cord("22,-62,9 38,-90,9 64,-90,8"), { color: "#e9c79a", material: "hair", puff: 8, fibreAngle: 45 });
  stage.piece(ellipse(-10, 18, 100), { color, puff: 80, height: 0.9, ...shadowed(0.4, 8, 4) });
  // The cap is drawn straight above the ball and swung 28 degrees around the ball's center, (-10,
  // 18). It sits 96 units from there, just inside the ball's edge at 100, and ends up over the
  // foot of the fuse.
  stage.at(rotation(28, -10, 18), () =>
    stage.piece(pillow(-10, -78, 36, 18, 3.4), {
      color: "#efb544",
      material: "brass",
      puff: 13,
      ...shadowed(0.5, 7, 4),
    }),
  );
  stage.piece(ellipse(-12, 22, 66), { color: "#3f3560", puff: 12, ...shadowed(0.35, 5, 2) });
  // At 0.46 the outline reaches about 55 units, so it fits on the dark disc of 66.
  stage.put([-12, 22, 0.46], () => stage.piece(GEM_SHAPES[kind], { color, puff: 40, ...shadowed(0.4, 4, 3) }));
  star(stage, 78, -80, 46, "#ff7a3c", { points: 8, notch: 0.62 });
  star(stage, 78, -80, 26, "#ffe27a", { points: 8, notch: 0.66 });
}

/** One petal in every color. */
function nova(stage: Diorama): void {
  const petal = outline("0,0 -40,-46 -30,-88 0,-124! 30,-88 40,-46");
  // Steps of 60 degrees close the circle with exactly six colors; another number would leave a gap
  // or overlap. The star and button afterwards cover the point where the petals meet.
  MATCH3_COLORS.forEach((color, index) => {
    const cloth = { color: MATCH3_PIECE_COLORS[color], puff: 30, ...shadowed(0.4, 7, 3) };
    stage.at(rotation(index * 60), () => stage.piece(petal, cloth));
  });
  star(stage, 0, 2, 58, CREAM, { notch: 0.56, puff: 30 });
  button(stage, 0, 2, 22, "#efb544", "#7a4a18");
}

/**
 * One painter per kind of piece, all called the same way. `nova` takes no color because it shows
 * them all, and the line pieces differ only in their angle.
 */
export const PIECES: Record<Match3Special, (stage: Diorama, color: Match3Color) => void> = {
  none: (stage, color) => gem(stage, color),
  row: (stage, color) => lineGem(stage, color, 0),
  column: (stage, color) => lineGem(stage, color, 90),
  bomb,
  nova,
};
