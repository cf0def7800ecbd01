// What the dolls change into where nobody goes in coat, hat and boots. All of it is cut for a child and for a lady.

import { strand } from "../../felt/hair";
import { shadowed } from "../../felt/materials";
import { IDENTITY } from "../../felt/matrix";
import { bow, button } from "../../felt/notions";
import { cord, outline, steps, symmetric } from "../../felt/outlines";
import { bands, dots } from "../../felt/patterns";
import type { Piece } from "../../felt/piece";
import type { Stage } from "../../felt/stage";
import type { Costume } from "../figure/doll";
import type { Leg } from "../figure/limb";
import { LADY_FIT, onFoot } from "../garments/footwear";
import { BARE_SKIN, limbBand } from "../garments/limb-wear";
import {
  bareChildArm,
  childArm,
  childLeg,
  childSeat,
  childTop,
  flounce,
  ladyArm,
  ladyBodice,
  ladyLeg,
  ladySeat,
  trouserLeg,
  waistband,
} from "../garments/separates";
import { draped, LOOSE, onBothSides, paler, RIBBED, topstitch, WHITE_CLOTH } from "../garments/tailoring";
import { GOLD } from "../garments/trimmings";
import { locks } from "../hair/hairdo";

/**
 * Makes indoor costumes: towels, swimsuits and pajamas, each as a function that takes a cloth and
 * returns a whole costume, in one cut for a child and one for a lady. Towels and swimsuits spread
 * a shared set of bare limbs and then add or replace callbacks, while pajamas define their own.
 * The trunks build up from skin or seat to the garment and its trimmings. A finished costume can
 * be passed on to have its hat replaced by loose hairs.
 */
const FOOT = outline("-10,-12 0,-15 10,-12 13,0 19,9 18,19 2,22 -14,20 -17,10 -12,0");

/** A foot without a shoe, bare or in a soft sock. */
function foot(stage: Stage, leg: Leg, fit: typeof LADY_FIT, cloth: Piece): void {
  // The cloth is spread last, so it may replace the default puff and shadow; a sock or bare skin
  // needs to give only what differs.
  onFoot(stage, leg, fit, () => stage.piece(FOOT, { puff: 13, ...shadowed(0.3, 2, 1), ...cloth }));
}

/**
 * Only the two limb callbacks, so that a costume can spread them and still has to bring its own
 * trunk.
 */
type Bareness = Pick<Costume, "leg" | "arm">;

const BARE_CHILD: Bareness = {
  leg(stage, leg) {
    // The foot comes before the leg, which then overlaps it at the ankle. The child's foot is used
    // as drawn, hence the identity matrix; the lady's needs her own fit.
    foot(stage, leg, IDENTITY, BARE_SKIN);
    childLeg(stage, leg, BARE_SKIN);
  },
  arm: bareChildArm,
};

const BARE_LADY: Bareness = {
  leg(stage, leg) {
    foot(stage, leg, LADY_FIT, BARE_SKIN);
    ladyLeg(stage, leg, BARE_SKIN);
  },
  arm: (stage, arm) => ladyArm(stage, arm, BARE_SKIN),
};

/** Without her hat, a few hairs stand up on her crown. */
export const tousled = (color: string, costume: Costume): Costume => ({
  ...costume,
  // Written after the spread, this replaces whatever hat the costume had; everything else in it is
  // kept.
  hat(stage) {
    // Each text is one tuft, as points of x, y and width. The first starts 8 wide at the crown and
    // thins to 2.6 at its tip.
    for (const tuft of locks("6,-104,8 20,-124,9 38,-131,2.6", "0,-104,9 -8,-130,10 4,-148,7 24,-148,2.6")) {
      strand(stage, tuft, color, { shadow: false });
    }
  },
});

/**
 * Here the cloth is spread first, so fleece, looseness and a puff of 26 win over anything the
 * cloth says. Only its other properties, such as the color, come through.
 */
const terry = (cloth: Piece): Piece => ({ ...cloth, material: "fleece", ...LOOSE, puff: 26 });

/** A towel that is wound round the body under the arms, with its end tucked in. */
export const childTowel = (cloth: Piece): Costume => ({
  ...BARE_CHILD,
  hasSkirt: true,
  trunk(stage) {
    // Bare skin for the shoulders, down to -30. The towel starts at about -72 and hides that lower
    // edge.
    childTop(stage, -30, 42, BARE_SKIN);
    const folds = draped(9, "38,32 34,2 26,-26");
    stage.piece(symmetric("0,-72 28,-74 46,-78! 50,-46 52,-4 55,30! 0,36"), { ...terry(cloth), ...folds });
    // The rolled upper edge lies 5 units below the top of the towel, both in the middle (-67
    // against -72) and at the sides (-73 against -78).
    stage.piece(cord("-46,-73,5 0,-67,5.5 46,-73,5"), { ...paler(cloth, 0.25), material: "fleece", puff: 7 });
    waistband(stage, 16, 54, 6, WHITE_CLOTH);
    // The tucked end comes last because it hangs over the rolled edge.
    stage.piece(outline("14,-76! 30,-76! 27,-46 15,-44!"), { ...paler(cloth, 0.25), ...LOOSE, material: "fleece" });
  },
});

/**
 * The same layers as the child's towel on a narrower and longer cut: it is 37 instead of 46 wide
 * to each side at the top, and its hem hangs to 53 instead of 36 in the middle.
 */
export const ladyTowel = (cloth: Piece): Costume => ({
  ...BARE_LADY,
  hasSkirt: true,
  trunk(stage) {
    ladyBodice(stage, BARE_SKIN);
    const folds = draped(8, "28,44 26,6 18,-26");
    stage.piece(symmetric("0,-76 22,-78 37,-82! 34,-52 33,-28 42,8 47,46! 0,53"), { ...terry(cloth), ...folds });
    stage.piece(cord("-36,-78,4 0,-72,4.5 36,-78,4"), { ...paler(cloth, 0.25), material: "fleece", puff: 6 });
    waistband(stage, 32, 46, 5, WHITE_CLOTH);
    stage.piece(outline("8,-78! 22,-78! 20,-50 9,-48!"), { ...paler(cloth, 0.25), ...LOOSE, material: "fleece" });
  },
});

/**
 * The 8.5 is half the step of 17, so white stripes and the cloth between them are equally high.
 * The pattern holds only the white, which lets one constant serve any cloth.
 */
const SAILOR_STRIPES = bands(WHITE_CLOTH.color, steps(-120, 120, 17), 8.5);

/** A striped suit with short legs, as people wore it at the seaside long ago. */
export const childSwimsuit = (cloth: Piece): Costume => ({
  ...BARE_CHILD,
  leg(stage, leg) {
    // This method replaces the leg that came with the spread, so it calls the bare one by name to
    // get foot and skin under the short trouser leg.
    BARE_CHILD.leg(stage, leg);
    trouserLeg(stage, leg, 0.62, [20, 20.5, 20.5], cloth);
    limbBand(stage, leg, 0.62, { halfWidth: 20.5, halfLength: 3, ...WHITE_CLOTH });
  },
  trunk(stage) {
    childSeat(stage, cloth);
    childTop(stage, -60, 42, BARE_SKIN);
    // The stripes come after the cloth and so replace any pattern it brings. Seat, legs and
    // waistband take the cloth itself and stay without stripes.
    stage.piece(symmetric("0,-78 12,-84 18,-104! 31,-100! 34,-78 46,-60! 48,-20 46,2! 0,6"), {
      ...LOOSE,
      puff: 26,
      ...cloth,
      paint: SAILOR_STRIPES,
    });
    waistband(stage, -2, 47, 7, cloth);
    for (const y of [-58, -34]) button(stage, 0, y, 4.6, GOLD.color, "#8a5a1c");
  },
});

/** A dotted suit with a flounce and a bow. */
export const ladySwimsuit = (cloth: Piece): Costume => ({
  ...BARE_LADY,
  trunk(stage) {
    ladyBodice(stage, BARE_SKIN);
    // Made once, so that the dots on seat and suit match.
    const dotted = { ...cloth, paint: dots(WHITE_CLOTH.color, 11, 2) };
    ladySeat(stage, 35, dotted);
    stage.piece(symmetric("0,-70 14,-76 20,-106! 28,-102! 33,-78 33,-66 29,-48 25,-30 30,-8! 0,-4"), {
      ...LOOSE,
      puff: 26,
      ...dotted,
    });
    flounce(stage, { waist: [28, -14], hem: [44, 16] }, 7, paler(cloth, 0.35));
    // The flounce starts at -14 with a half-width of 28. The white band at -16, one unit wider,
    // follows it and covers that gathered edge.
    waistband(stage, -16, 29, 6, WHITE_CLOTH);
    bow(stage, 0, -66, 11, WHITE_CLOTH.color);
  },
});

/**
 * Replaces any pattern of the cloth with white dots and keeps the rest.
 */
const flannel = (cloth: Piece): Piece => ({ ...cloth, paint: dots(WHITE_CLOTH.color, 13, 2.2) });

/**
 * To be called after the jacket is laid. `bottom` is where the stitching stops and should stay
 * just above the hem: the child's jacket gets 4 for a hem at 6, the lady's 8 for a hem at 11.
 */
function jacketTrimmings(stage: Stage, bottom: number): void {
  topstitch(stage, `3,-84 3,${bottom}`, WHITE_CLOTH.color);
  for (const y of [-66, -44, -22]) button(stage, -3, y, 4.4, WHITE_CLOTH.color, "#c98a5c");
}

/** Dotted flannel with a round collar, and bed socks. */
export const childPajamas = (cloth: Piece): Costume => ({
  leg(stage, leg) {
    foot(stage, leg, IDENTITY, { ...WHITE_CLOTH, material: "fleece" });
    // The trouser leg covers the top of the sock, and the ribbed cuff sits on the same place,
    // 1.72, where the trousers end.
    trouserLeg(stage, leg, 1.72, [20, 19.5, 18.5], flannel(cloth));
    limbBand(stage, leg, 1.72, { halfWidth: 18.5, halfLength: 4, ...WHITE_CLOTH, ...RIBBED });
  },
  trunk(stage) {
    childSeat(stage, flannel(cloth));
    childTop(stage, 6, 50, flannel(cloth));
    jacketTrimmings(stage, 4);
    // One half of the collar is drawn and mirrored. It comes after jacket and trimmings so that it
    // lies on top of them.
    onBothSides(stage, () =>
      stage.piece(outline("0,-92! 14,-102 34,-102! 36,-88 22,-76 6,-80"), { ...WHITE_CLOTH, ...LOOSE }),
    );
  },
  arm: (stage, arm) =>
    childArm(stage, arm, flannel(cloth), {
      tube: { radii: [15, 16.5, 17], to: 1.94, ...flannel(cloth) },
      cuff: { halfWidth: 17, halfLength: 4.5, ...WHITE_CLOTH, ...RIBBED },
    }),
});

export const ladyPajamas = (cloth: Piece): Costume => ({
  leg(stage, leg) {
    foot(stage, leg, LADY_FIT, { ...WHITE_CLOTH, material: "fleece" });
    trouserLeg(stage, leg, 1.78, [18, 18, 17.5, 17, 16.5], flannel(cloth));
    limbBand(stage, leg, 1.78, { halfWidth: 16.5, halfLength: 4, ...WHITE_CLOTH, ...RIBBED });
  },
  trunk(stage) {
    ladySeat(stage, 36, flannel(cloth));
    // Skin goes between trousers and jacket: it covers the top of the seat and shows at the neck,
    // and the jacket laid next hides its lower part.
    ladyBodice(stage, BARE_SKIN);
    stage.piece(symmetric("0,-104 20,-104 37,-90 39,-64 36,-30 42,6! 0,11"), { ...LOOSE, puff: 26, ...flannel(cloth) });
    jacketTrimmings(stage, 8);
    onBothSides(stage, () =>
      stage.piece(outline("0,-94! 10,-108 25,-108! 29,-94 17,-82 4,-84"), { ...WHITE_CLOTH, ...LOOSE }),
    );
  },
  arm: (stage, arm) =>
    ladyArm(stage, arm, flannel(cloth), {
      tube: { radii: [12.5, 13.5, 14], to: 1.94, ...flannel(cloth) },
      cuff: { halfWidth: 13.5, halfLength: 4, ...WHITE_CLOTH, ...RIBBED },
    }),
});
