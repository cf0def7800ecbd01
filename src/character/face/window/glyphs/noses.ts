/*
 * Draws the nose of a face as a beak, a stuffed pad or a mere stitch, depending on the profile.
 * drawNose looks up the glyph, moves to the nose's seat and picks one of the three, so a single
 * option can look quite different on a bird, an animal and a human. beakReach passes the width of
 * the chosen beak on to the mouth, whose lower beak has to fit under it.
 */
import { heartShape, motif } from "../../../../felt/window/motifs";
import { bow, cushion, inShadow, type Knot, oval, paint, smooth, thread } from "../../../../felt/window/needlework";
import { withAlpha } from "../../../../shell/color";
import type { Context2D } from "../../../../shell/window/surface";
import { drawnOptionId, type OptionIdOf } from "../../face-options";
import { type Sewing, withFeatureTransform } from "../sewing";

type NoseId = OptionIdOf<"nose">;

/**
 * A rounded triangle with its tip down. The origin lies 42% of the way down, so wedge(10, 12) runs
 * from y -5.04 to about 7. Shoulder and flank are control points, which the curve doesn't reach:
 * it bulges to about 0.9 of halfWidth. For the left side a minus is put before the finished
 * strings, which negates their x alone, so halfWidth has to be positive.
 */
const wedge = (halfWidth: number, height: number) => {
  const [top, tip] = [-height * 0.42, height * 0.58];
  const shoulder = `${halfWidth * 1.25} ${top}`;
  const flank = `${halfWidth * 1.1} ${height * 0.05}`;
  return motif(
    `M0 ${top}C${shoulder} ${flank} ${halfWidth * 0.25} ${tip - 2}Q0 ${tip + 1} ${-halfWidth * 0.25} ${tip - 2}C-${flank} -${shoulder} 0 ${top}Z`,
  );
};

interface NoseGlyph {
  /** The stuffed nose, at the size that it has on a human face. */
  pad: () => Path2D;
  /** What a human face shows instead of it. */
  stitch?: Knot[];
  freckled?: boolean;
  /** A stitch runs down from it. */
  stem?: boolean;
}

/**
 * The beak options need a pad too, because it is what they show on a face that isn't avian.
 */
const NOSE_GLYPHS: Record<NoseId, NoseGlyph> = {
  "nose-button": { pad: () => oval(0, 0, 9, 7) },
  "nose-dot": { pad: () => oval(0, 0, 5) },
  "nose-soft": { pad: () => oval(0, 0, 11, 7), stitch: bow(5.5, 1.5) },
  "nose-upturned": { pad: () => wedge(10, 12), stitch: bow(9, -7, 3) },
  "nose-straight": {
    pad: () => wedge(9, 18),
    stitch: [
      [0, -1],
      [0, 2],
    ],
  },
  "nose-round": { pad: () => oval(0, 0, 12, 11) },
  "nose-triangle": { pad: () => motif("M-11-8H11Q15-8 12-4L3 9Q0 12-3 9L-12-4Q-15-8-11-8Z") },
  "nose-heart": { pad: () => heartShape(13) },
  "nose-wide": { pad: () => wedge(20, 16), stitch: smooth([-17, -2], [-11, 3], [0, 6], [11, 3], [17, -2]) },
  "nose-narrow": { pad: () => oval(0, 0, 6, 10), stitch: smooth([-5, -4], [0, 5], [5, -4]) },
  "nose-flat": { pad: () => oval(0, 0, 16, 6.5), stitch: bow(12, 1) },
  "nose-bridge": { pad: () => wedge(10, 22), stitch: smooth([2, -26], [0, -10], [-7, 2], [3, 6]) },
  "nose-freckle": { pad: () => oval(0, 0, 8, 6), stitch: bow(7, 3), freckled: true },
  "nose-pet": { pad: () => wedge(16, 20), stem: true },
  "nose-bear": { pad: () => oval(0, 0, 18, 13), stem: true },
  "nose-cat": { pad: () => wedge(11, 14), stem: true },
  "nose-beak-soft": { pad: () => wedge(17, 22) },
  "nose-beak-pointed": { pad: () => wedge(14, 30) },
  "nose-beak-duck": { pad: () => oval(0, 0, 28, 11) },
  "nose-beak-chick": { pad: () => wedge(13, 18) },
};

const SOFT_BEAK = "M0-24C22-24 40-8 42 4C34 20 14 32 0 33C-14 32-34 20-42 4C-40-8-22-24 0-24Z";

/**
 * Options without an entry, nose-beak-soft among them, get SOFT_BEAK.
 */
const BEAKS: Partial<Record<NoseId, string>> = {
  "nose-beak-pointed": "M0-26C16-26 30-14 33-2C24 16 10 36 3 44Q0 47-3 44C-10 36-24 16-33-2C-30-14-16-26 0-26Z",
  "nose-beak-duck": "M0-27C20-27 26-10 52-6C76-2 68 20 44 27Q0 39-44 27C-68 20-76-2-52-6C-26-10-20-27 0-27Z",
  "nose-beak-chick": "M-5-22Q0-26 5-22L29 0Q33 4 29 8L5 29Q0 33-5 29L-29 8Q-33 4-29 0Z",
};

/** Half the width of the lower beak, which follows the upper one. */
export function beakReach(noseTypeId: string): number {
  // The duck has to be tested first, since it is in BEAKS as well and would get 22.
  return noseTypeId === "nose-beak-duck" ? 50 : noseTypeId in BEAKS ? 22 : 29;
}

function drawBeak(context: Context2D, option: NoseId, color: string): void {
  cushion(context, motif(BEAKS[option] ?? SOFT_BEAK), color, 16);
  for (const side of [-1, 1]) paint(context, oval(side * 9, -7, 2.4, 3.6, side * -0.4), inShadow(color, 0.55));
}

function drawStuffedNose(context: Context2D, { pad, stem }: NoseGlyph, color: string): void {
  // Sewn before the pad, which hides its upper end: under nose-bear, 13 high, the stitch shows
  // from y 13 to 18.
  if (stem)
    thread(
      context,
      [
        [0, 4],
        [0, 18],
      ],
      { color: inShadow(color, 0.25), width: 3.6 },
    );
  cushion(context, pad(), color, 5, () => paint(context, oval(-3.5, -3, 3.6, 1.8, -0.25), "rgba(255, 255, 255, 0.55)"));
}

export function drawNose(sewing: Sewing): void {
  const { context, settings, seat } = sewing;
  if (!seat.nose) return;
  const { nose } = settings.features;
  const option = drawnOptionId("nose", nose.typeId);
  const glyph = NOSE_GLYPHS[option];
  withFeatureTransform(sewing, nose, seat.nose, () => {
    // Beak paths are drawn at full size already, so this leaves before the scaling and the
    // freckles.
    if (settings.profile === "avian") return drawBeak(context, option, nose.color);
    // The size applies to pad, stitch and freckles alike. The bear's pad of 18 by 13 becomes 27 by
    // 19.5 on a mammal.
    const size = settings.profile === "mammal" ? 1.5 : settings.profile === "human" ? 1.2 : 1;
    context.scale(size, size);
    if (settings.profile === "human" && glyph.stitch) {
      // Barely more than a dimple: a strong nose would age a doll's face.
      context.globalAlpha *= 0.62;
      thread(context, glyph.stitch, { color: nose.color, width: 6.4 });
    } else drawStuffedNose(context, glyph, nose.color);
    if (!glyph.freckled) return;
    // The outer freckles sit lower: y is -2 at 20 and 3.5 at 31.
    for (const x of [-31, -20, 20, 31])
      paint(context, oval(x, Math.abs(x) * 0.5 - 12, 2.8), withAlpha(inShadow(nose.color, 0.3), 0.9));
  });
}
