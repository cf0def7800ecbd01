// Animals seen from the side, head to the left, with daylight between all four legs. Each stands on its origin.
import { TINTS } from "../../felt/materials";
import { blush, stitch } from "../../felt/needlework";
import { bead } from "../../felt/notions";
import { cord, outline, points, sweep } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { fillPolygon } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { ellipse, pillow } from "../../felt/shapes";
import { brass, enamel, felt, fleece, INK, patch, wool, yarn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";

/**
 * Fleece with a warm shade tint, shared by both animals; the optional brush paints markings onto
 * that one piece.
 */
const fur = (color: string, puff: number, paint?: Brush) => fleece(color, puff, { shadeTint: TINTS.warm, paint });

/**
 * Draws a paw centred on x, with length as its half width. The toe lines are measured from the
 * left end, where the animal faces: at x 110 with length 19 they fall on 98 and 105. A longer paw
 * therefore keeps its toes at the tip.
 */
function paw(stage: Diorama, x: number, y: number, color: string, length = 19): void {
  stage.piece(pillow(x, y, length, 11, 2.3), fur(color, 9));
  for (const toe of [7, 14])
    yarn(stage, points(`${x - length + toe},${y + 1} ${x - length + toe},${y + 9}`), "#c99a72", 1.3);
}

/** 330 wide and 260 high. */
export const sideDog = prop((stage) => {
  // Pieces are laid from back to front. The far legs come first in a darker coat, then the tail
  // and the near foreleg, then the body over their tops. The near hind leg follows the body, so
  // that its thigh lies on the flank.
  const [coat, far, dark, pale] = ["#eaa964", "#cf8c50", "#96582f", "#fff0d8"];
  stage.piece(cord("-30,-100,17 -20,-58,14 -12,-24,13"), fur(far, 12));
  paw(stage, -18, -17, "#ecd8bc");
  stage.piece(cord("66,-104,22 56,-60,14 50,-24,13"), fur(far, 12));
  paw(stage, 44, -17, "#ecd8bc");
  stage.piece(
    cord("96,-140,11 130,-162,13 142,-196,11"),
    fur(coat, 11, (context) => softPatch(context, pale, 143, -202, 24, 26)),
  );
  stage.piece(cord("-62,-104,20 -72,-56,15 -78,-18,14"), fur(coat, 14));
  paw(stage, -85, -10, pale);
  // These markings are handed to the body piece as its paint, so the pale chest and the dark
  // saddle belong to the body's own felt instead of being separate pieces with edges.
  const markings: Brush = (context) => {
    softPatch(context, pale, -84, -112, 34, 44);
    fillPolygon(context, outline("-8,-175 62,-175 60,-138 30,-124 0,-136"), dark);
  };
  stage.piece(outline("-90,-130 -66,-170 0,-160 70,-162 110,-134 98,-92 30,-84 -56,-82"), fur(coat, 36, markings));
  // The seam runs round the lower edge of the dark saddle, so the two shapes have to be moved
  // together.
  stitch(stage, sweep("-15,-156 -5,-131 30,-117 65,-133 71,-156"), { color: INK.thread });
  stage.piece(cord("86,-112,27 104,-66,17 116,-18,14"), fur(coat, 18));
  paw(stage, 110, -10, pale);
  // The collar goes on before the head, which then covers its upper part. The head ends at y -149,
  // so the brass tag at y -128 still hangs free below it.
  stage.piece(cord("-98,-142 -70,-143 -46,-166", 8), felt(INK.red, 7));
  stage.piece(ellipse(-86, -128, 9), brass());
  stage.piece(pillow(-90, -200, 56, 51, 2.2), fur(coat, 36));
  // The tongue is drawn before the muzzle. It spans roughly y -171 to -145 and the muzzle ends at
  // -160, so only the lower part shows.
  stage.piece(ellipse(-132, -158, 9, 13, 16), felt(INK.pink, 6));
  stage.piece(pillow(-134, -183, 33, 23, 2.3), fur(pale, 18));
  stage.piece(ellipse(-162, -194, 11, 9), enamel("#43292a", 8));
  yarn(stage, points("-156,-174 -138,-169 -120,-178"), INK.dark, 2.2);
  blush(stage, -92, -180, 13, 9);
  bead(stage, -108, -210, 8, 9.5);
  // The near ear comes last because it hangs over the side of the head.
  stage.piece(outline("-78,-246 -50,-244 -28,-208 -32,-174 -56,-174 -70,-208"), fur(dark, 16));
});

/** 260 wide and 290 high. */
export const sideRabbit = prop((stage) => {
  const [coat, far] = ["#fdf3e6", "#e6d3c2"];
  stage.piece(cord("-20,-70,14 -8,-22,11"), fur(far, 10));
  paw(stage, -13, -15, far, 17);
  // The far ear is placed before the head and the near ear, in the darker colour, so that it reads
  // as the one behind.
  stage.piece(cord("-74,-190,9 -76,-240,17 -66,-274,10"), fur(far, 13));
  // The tail reaches from x 84 to 132 and the body ends near 98, so the body drawn later covers
  // its root and leaves a round tuft.
  stage.piece(ellipse(108, -96, 24), wool(INK.white, 20));
  stage.piece(cord("-50,-76,17 -64,-18,12"), fur(coat, 12));
  paw(stage, -69, -10, coat, 18);
  stage.piece(outline("-76,-100 -44,-136 30,-148 88,-122 98,-70 50,-46 -44,-52"), fur(coat, 38));
  stage.piece(ellipse(66, -58, 36, 42, -16), fur(coat, 26));
  // The hind foot uses a half width of 32 in place of the default 19, which puts its toe lines at
  // x 41 and 48.
  paw(stage, 66, -11, coat, 32);
  stage.piece(cord("-52,-186,10 -34,-234,19 -14,-266,11"), fur(coat, 14));
  // The pink lining follows the ear's curve with smaller widths, 4, 10 and 5 inside 10, 19 and 11,
  // which leaves a rim of fur. The head drawn next hides the roots of both.
  stage.piece(cord("-46,-202,4 -34,-234,10 -19,-259,5"), patch(INK.pink));
  stage.piece(outline("-124,-140 -104,-184 -64,-198 -28,-172 -30,-126 -76,-108 -110,-116"), fur(coat, 34));
  stage.piece(ellipse(-122, -146, 7, 6), felt("#e8787c", 5));
  yarn(stage, points("-120,-138 -113,-130 -103,-133"), INK.dark, 2);
  blush(stage, -70, -134, 14, 10);
  bead(stage, -86, -158, 8, 9.5);
});
