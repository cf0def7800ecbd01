// The red-scarf detective's own clothes: a camel coat with a shoulder cape, shorts, boots and a deerstalker.
import { mixHex } from "../../../src/shell/color";
import { shadowed } from "../../felt/materials";
import { chain, rotation, translation } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import { button } from "../../felt/notions";
import { seam } from "../../felt/relief";
import { pillow, roundedRect } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import type { Costume } from "../figure/doll";
import { Lathe } from "../figure/lathe";
import { CHILD_COAT } from "../garments/blocks";
import { shoulderCape } from "../garments/cape";
import { limbTube, sleevedArm } from "../garments/limb-wear";
import { drawMagnifier } from "../garments/magnifier";
import { RED_SCARF } from "../garments/scarf";
import { drawShoe, ROUND_LAST } from "../garments/shoes";
import { CREAM_THREAD, FLEECE_TRIM, HEM_STITCH, PALE_CLOTH, patch, pleat } from "../garments/trimmings";
import { deerstalker } from "../hats/deerstalker";

const CAMEL = "#e0a664";
const NAVY = "#3d4f7c";
const HEM = 18;
/**
 * The cape, the belt at the back and the pockets are the same camel in lighter shades; a larger
 * amount is lighter.
 */
const paler = (amount: number) => ({ color: mixHex(CAMEL, "#ffe6b8", amount) });
const cape = shoulderCape(paler(0.12), CREAM_THREAD);

function drawCoat(stage: Stage, coat: Lathe): void {
  // Used twice, for the puckered groove in the relief and for the thread on top. Both need the
  // same line, or the stitches would lie beside their groove.
  const hemLine = coat.ring(HEM - 8, -1.5);
  stage.piece(coat.outline(-104, HEM), {
    color: CAMEL,
    puff: 30,
    height: 0.95,
    bumpDepth: 3.2,
    bump(context) {
      // The front opening at -7 and the seam of the back at 180 are pressed in only where they
      // face the viewer.
      for (const angle of [-7, 180].filter((angle) => coat.facing(angle, 0) > 0.1)) {
        seam(context, coat.meridian(angle, -100, HEM + 1), { width: 2.2, pucker: 0, depth: 1 });
      }
      // These go all around the trunk, so a doll seen from the side or the back has pleats too.
      const angles = [-52, -27, 24, 50, 92, -92, 128, -128, 155, -155];
      pleat(context, coat, { angles, hemY: HEM - 1, topY: -30, width: 13 });
      seam(context, hemLine, { width: 1.4, depth: 0.5, pucker: 4, step: 8.4 });
    },
  });
  stitch(stage, hemLine.slice(1, -1), { ...HEM_STITCH, color: CREAM_THREAD });
  // The thread beside the opening needs to face the viewer more clearly than the seam does, 0.2
  // against 0.1, so it goes first as she turns away.
  if (coat.facing(-14, 0) > 0.2) stitch(stage, coat.meridian(-14, -48, 5), { ...HEM_STITCH, color: CREAM_THREAD });
}

function drawPocketsAndButtons(stage: Stage, coat: Lathe): void {
  const pocket = () => patch(stage, roundedRect(-13, -7, 26, 19, 7), paler(0.16), CREAM_THREAD);
  // The magnifier is drawn before the pocket, whose cloth then hides its lower end.
  const pocketWithMagnifier = () => {
    stage.at(chain(translation(0, -26), rotation(-8)), drawMagnifier);
    pocket();
  };
  coat.sew(stage, -38, -15, pocketWithMagnifier, 5);
  coat.sew(stage, 38, -15, pocket, -5);
  for (const y of [-41, -19]) coat.sew(stage, 1, y, () => button(stage, 0, 0, 6.2));
  // A short belt across the back, with a button near each end.
  coat.sew(stage, 180, -30, () => {
    patch(stage, roundedRect(-34, -7.5, 68, 15, 6), paler(0.12), CREAM_THREAD);
    for (const x of [-26, 26]) button(stage, x, 0, 5);
  });
}

export const DETECTIVE_COAT: Costume = {
  leg(stage, leg) {
    limbTube(stage, leg, { radii: [18, 16.5, 15], color: "#f7ead6", ...PALE_CLOTH, startCap: 0.6, endCap: 0.5 });
    // The shorts go over the stockings, so their radii are larger all the way down: 20 against 18
    // at the top.
    limbTube(stage, leg, { from: -0.2, to: 0.96, radii: [20, 20, 19.5], color: NAVY, startCap: 0.6, endCap: 0.22 });
    drawShoe(stage, leg, {
      last: ROUND_LAST,
      upper: { color: "#84492f" },
      soleColor: "#4a2a24",
      trim: () => stage.piece(pillow(0, -15, 18, 6, 3.4), { ...FLEECE_TRIM, puff: 6, ...shadowed(0.35, 2, 2.6, 1) }),
    });
  },

  trunk(stage, trunk) {
    // One lathe serves the coat, its pockets and its buttons, so all follow the same surface. The
    // yoke comes last and lies over the coat's upper edge.
    const coat = new Lathe(trunk, CHILD_COAT);
    drawCoat(stage, coat);
    drawPocketsAndButtons(stage, coat);
    cape.yoke(stage, trunk);
  },

  hat: deerstalker({ cloth: CAMEL, check: { dark: "#9a5f2c", light: "#fbe0ac" }, ribbon: NAVY, thread: CREAM_THREAD }),

  // The cuff is wider than the sleeve's end, 17.5 against 15.5, and a darker camel sets it off.
  arm: (stage, arm) =>
    sleevedArm(stage, arm, {
      tube: { radii: [14, 14.5, 15.5], color: CAMEL },
      cuff: { halfWidth: 17.5, halfLength: 6.8, color: mixHex(CAMEL, "#7a4520", 0.28), thread: CREAM_THREAD },
      handSize: 1.16,
    }),

  shoulder: cape.cap,
  neckwear: RED_SCARF,
};
