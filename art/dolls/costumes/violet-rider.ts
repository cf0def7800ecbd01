// The fashion girl's own clothes: a cream coat dress with a fleece collar, riding boots, a satchel and a beret.
import { mixHex } from "../../../src/shell/color";
import { knitted } from "../../felt/knitting";
import { shadowed } from "../../felt/materials";
import { stitch } from "../../felt/needlework";
import { bow, button, star } from "../../felt/notions";
import { bothSides, type Vec } from "../../felt/points";
import { seam } from "../../felt/relief";
import { ellipse, pillow, roundedRect } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import type { Costume, Trunk } from "../figure/doll";
import { Lathe } from "../figure/lathe";
import { along } from "../figure/limb";
import { isFromBehind } from "../figure/view";
import { LADY_BODICE, LADY_SKIRT } from "../garments/blocks";
import { limbBand, limbTube, sleevedArm } from "../garments/limb-wear";
import { drawShoe, HEELED_LAST } from "../garments/shoes";
import { FINE_STITCH, FLEECE_TRIM, GOLD, HEM_STITCH, PALE_CLOTH, patch, pleat } from "../garments/trimmings";
import { beret } from "../hats/beret";

/**
 * Draws a coat dress as two lathes on the same trunk, a skirt and a bodice, which overlap at the
 * waist under a sash. Parts that belong to the front are left out or replaced when the doll is
 * turned away, and the order of shoe and boot shaft depends on the view of the leg. The satchel is
 * drawn around its own origin and then sewn to the skirt. The skirt has to come before the bodice,
 * whose sash covers the joint.
 */
const VIOLET = "#8b55bd";
const DEEP_VIOLET = "#5c3488";
const VIOLET_THREAD = "#a06fd0";
const LILAC_THREAD = "#d9b6f5";
const CREAM = { color: "#f6e6d0", ...PALE_CLOTH };
const BOOT = { color: "#6f429e", material: "leather" } as const;
const HEM = 44;

// biome-ignore format: one shape a line
const SHAPES = {
  jumper: [[-19, -114], [19, -114], [25, -98], [17, -80], [0, -58], [-17, -80], [-25, -98]],
  lapel: [[18, -110], [31, -102], [33, -88], [25, -66], [6, -41], [-2, -43], [3, -60], [11, -80], [13, -96]],
} satisfies Record<string, Vec[]>;

/**
 * The origin is the point where the skirt sews it on. The flap reaches down to 6.5, so the clasp
 * at 6 sits on its lower edge and must come after it.
 */
function drawSatchel(stage: Stage): void {
  const leather = { color: VIOLET, material: "leather" } as const;
  stage.piece(pillow(0, 4, 17, 14, 3), { ...leather, puff: 11, ...shadowed(0.5, 4, 3, 1) });
  patch(stage, pillow(0, -2, 16, 8.5, 2.6), { ...leather, color: mixHex(VIOLET, "#ffffff", 0.12) }, "#e6ccfa");
  stage.piece(ellipse(0, 6, 3.6), GOLD);
}

function drawSkirt(stage: Stage, trunk: Trunk): void {
  const skirt = new Lathe(trunk, LADY_SKIRT);
  // Used twice, for the groove in the relief and for the visible thread, so that the stitches lie
  // in their groove. It runs at y = 36.
  const hemLine = skirt.ring(HEM - 8, -1.5);
  stage.piece(skirt.outline(-34, HEM), {
    ...CREAM,
    puff: 30,
    height: 0.9,
    bumpDepth: 4.4,
    bump(context) {
      // The pleats go all the way round, up to 178, so the skirt has folds in a back view too.
      const angles = [-46, -21, 25, 48, -84, 84, -118, 118, -150, 150, 178];
      // Ending 3 below the hem lets the folds run out over the edge instead of fading before it.
      pleat(context, skirt, { angles, hemY: HEM + 3, topY: -28, width: 15 });
      // The front closing is drawn only while that part of the skirt faces the viewer clearly
      // enough. The stitched line further down has the same test at its own place, 12, so the two
      // can vanish at different angles.
      if (skirt.facing(5, 0) > 0.2) seam(context, skirt.meridian(5, -34, HEM), { width: 1.8, pucker: 0 });
      seam(context, hemLine, { width: 1.2, depth: 0.4, pucker: 0 });
    },
  });
  stitch(stage, hemLine, { ...HEM_STITCH, color: VIOLET_THREAD });
  if (skirt.facing(12, 0) > 0.2)
    stitch(stage, skirt.meridian(12, -18, HEM - 12), { ...HEM_STITCH, color: VIOLET_THREAD });
  for (const y of [-4, 18]) skirt.sew(stage, -3, y, () => button(stage, 0, 0, 5.2, VIOLET, "#f6e6ff"));
  const flap = { ...CREAM, color: mixHex(CREAM.color, "#d9b8e8", 0.25) };
  skirt.sew(stage, 46, 2, () => patch(stage, roundedRect(-11, -5, 22, 11, 4), flap, VIOLET_THREAD), -14);
  skirt.sew(stage, -50, 6, () => drawSatchel(stage), 10);
}

function drawBodice(stage: Stage, trunk: Trunk): void {
  const bodice = new Lathe(trunk, LADY_BODICE);
  // The bodice ends at -30 and the skirt starts at -34, an overlap of 4. The sash from -39 to -28
  // covers both edges.
  stage.piece(bodice.outline(-108, -30), { ...CREAM, puff: 26, height: 0.9 });
  stage.piece(bodice.outline(-39, -28, 2), { color: VIOLET, puff: 6, ...shadowed(0.5, 3.4, 2.4, 1) });
  stitch(stage, bodice.ring(-35.5), { ...FINE_STITCH, color: LILAC_THREAD });
  bodice.sew(stage, -18, -33, () => bow(stage, 0, 0, 19, VIOLET, { angle: -6 }));

  const fleece = { ...FLEECE_TRIM, puff: 11, ...shadowed(0.45, 4, 3, 1) };
  // From behind, a plain fleece band stands in for the collar, and the early return skips jumper
  // and lapels, which belong to the front.
  if (isFromBehind(trunk.view)) {
    stage.piece(bodice.outline(-108, -88, 3), fleece);
    return;
  }
  // The box leaves a margin around the jumper, whose points go from -25 to 25 across and from -114
  // to -58 down. A larger jumper needs a larger box.
  knitted(stage, bodice.panel(SHAPES.jumper, 3), VIOLET, { stitchWidth: 6.2, row: 4.8, box: [-40, -118, 40, -50] });
  bothSides((side) => {
    // One lapel is written and flipped by the sign. Its innermost point lies 2 beyond the middle,
    // so the two lapels overlap where they meet.
    const lapel = SHAPES.lapel.map(([x, y]): Vec => [-side * x, y]);
    stage.piece(bodice.panel(lapel, 3), fleece);
  });
}

export const VIOLET_RIDER: Costume = {
  hasSkirt: true,

  leg(stage, leg) {
    limbTube(stage, leg, { radii: [17, 15.5, 13, 12.5, 9.5], color: "#4b3458" });
    // Kept as a function because its turn varies: before the shaft in most views, but after
    // everything else when the leg is seen end on. The two tests exclude each other, so it is
    // drawn exactly once.
    const shoe = () => drawShoe(stage, leg, { last: HEELED_LAST, upper: BOOT, soleColor: "#3a2148" });
    if (!leg.endOn) shoe();
    limbTube(stage, leg, { from: 1.3, to: 1.96, radii: [14.6, 13.6, 11.6], ...BOOT, startCap: 0.15, endCap: 0.5 });
    // Two points at the side of the shaft, between the fleece at 1.3 and the strap at 1.92.
    const seamLine = [1.46, 1.8].map((place): Vec => [along(leg, place)[0] + leg.side * 6, along(leg, place)[1]]);
    stitch(stage, seamLine, { ...FINE_STITCH, color: "#c79af0" });
    limbBand(stage, leg, 1.92, { halfWidth: 12.8, halfLength: 3.4, color: DEEP_VIOLET, material: "leather" });
    const [strapX, strapY] = along(leg, 1.92);
    // The buckle moves with the turn of the leg: with a cosine of 1 it sits 7 to the side, and
    // with 0 it is on the middle line.
    stage.piece(ellipse(strapX + leg.side * 7 * leg.view.cos, strapY, 3.4), GOLD);
    // The fleece is wider than the shaft (17 against 14.6) and centered on its upper end, so it
    // hides that edge.
    limbBand(stage, leg, 1.3, { halfWidth: 17, halfLength: 7, ...FLEECE_TRIM });
    if (leg.endOn) shoe();
  },

  trunk(stage, trunk) {
    drawSkirt(stage, trunk);
    drawBodice(stage, trunk);
  },

  hat: beret({
    cloth: VIOLET,
    band: DEEP_VIOLET,
    thread: LILAC_THREAD,
    // Drawn around the origin; placing it is left to the beret.
    badge: (stage) => star(stage, 0, 0, 15, GOLD.color, { turn: 0.12 }),
  }),

  arm: (stage, arm) =>
    sleevedArm(stage, arm, {
      tube: { radii: [12.5, 11.5, 12.5], ...CREAM, puff: 14 },
      cuff: { halfWidth: 15, halfLength: 7, ...FLEECE_TRIM },
      handSize: 0.88,
    }),
};
