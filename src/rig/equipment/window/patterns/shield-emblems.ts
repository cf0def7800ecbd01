// Each emblem is sewn around the origin at radius 50, with the shield's boss as its button.

import { starShape } from "../../../../felt/window/motifs";
import { CREAM, cushion, inLight, inShadow, oval, paint } from "../../../../felt/window/needlework";
import { at, bead, beads, cord, felt, pair, stitches } from "../../../../felt/window/notions";
import { mixHex } from "../../../../shell/color";
import type { Context2D } from "../../../../shell/window/surface";
import type { ShieldDefinition, ShieldEmblem } from "../../shield-catalog";
import { CRESCENT, drawGem, embroider, LEAF, stuffed } from "../prop-felt";
import { applique } from "../weapon-parts";

const RUBY = "#e2505a";

/**
 * Keyed by `ShieldEmblem`, so a new emblem does not compile until it is drawn here. An entry
 * paints from back to front, and the shapes inside `pair` are given for +x alone.
 */
const EMBLEMS: Readonly<Record<ShieldEmblem, (context: Context2D, shield: ShieldDefinition) => void>> = {
  sun(context, { rim, accent, glow }) {
    cushion(context, starShape(62, 8, 0.66), rim, 9);
    stuffed(context, oval(0, 0, 31), glow, { backing: "#ee9a45", puff: 12 });
    pair(context, () => {
      bead(context, [12, -3], 4.6, accent);
      paint(context, oval(19, 8, 6, 4), "rgba(240, 112, 106, 0.6)");
    });
    embroider(context, "M-7 8Q0 16 7 8", accent, 3.2);
  },
  oak(context, { glow, primary }) {
    pair(context, () => applique(context, LEAF, [30, -30], 28, "#7db35a", -0.6));
    // The stem starts at y -20, a little below the top of the cap at about -24, so the cap has to
    // be sewn after it.
    cord(context, "M0-20Q0-36 6-44", primary, 8);
    stuffed(context, "M-26 0H26C30 30 12 46 0 52C-12 46-30 30-26 0Z", glow, { backing: "#d99a55", puff: 12 });
    // The cap's lower edge sags to y 9 in the middle and so hides the flat top of the nut at y 0.
    felt(context, "M-33 4C-38-34 38-34 33 4Q0 14-33 4Z", inLight(primary, 0.08), 10);
    stitches(context, "M-24-3Q0 5 24-3", CREAM, 2.6);
  },
  crown(context, { accent }) {
    const gold = mixHex(accent, "#f2b93e", 0.6);
    stuffed(context, "M-40 30L-48-26L-22-2L0-40L22-2L48-26L40 30Q0 38-40 30Z", gold, { backing: "#d99a35", puff: 10 });
    // Each bead sits 4 above a point of the crown: the middle point is at y -40, its bead at -44.
    beads(
      context,
      [
        [-48, -30],
        [0, -44],
        [48, -30],
      ],
      8,
      CREAM,
    );
    drawGem(context, 0, 12, 14, RUBY);
  },
  fortress(context, { accent, primary }) {
    // The pole's foot at y -30 vanishes behind the middle battlement, which rises to -42. Sewn
    // after the tower, it would stand in front of the wall.
    cord(context, "M0-30V-76", CREAM, 4);
    felt(context, "M2-78L34-67L2-55Z", RUBY, 5);
    const tower = "M-44-42H-24V-28H-10V-42H10V-28H24V-42H44V-14L34-6L40 58H-40L-34-6L-44-14Z";
    stuffed(context, tower, inLight(accent, 0.2), { backing: inShadow(accent, 0.2), thread: CREAM, puff: 11 });
    felt(context, "M-14 58V34C-14 14 14 14 14 34V58Z", primary, 5);
    bead(context, [0, -4], 7, primary);
  },
  moon(context, { rim }) {
    applique(context, CRESCENT, [0, 0], 29, "#ffe08a", 0);
    for (const y of [-57, 57]) at(context, [-22, y], 0.2, 1, () => cushion(context, starShape(13), rim, 4));
  },
  // A dragon's face.
  dragon(context, { accent, primary, rim }) {
    // Horns and ears reach inside the outline of the head, which is sewn over their roots. The
    // eyes, nostrils and teeth need a second `pair` because they go on top of it.
    pair(context, () => {
      felt(context, "M14-28Q22-52 40-60Q44-60 42-54Q36-38 34-20Z", CREAM, 6);
      felt(context, "M30-20L58-22Q52-8 56 2L32 8Z", rim, 6);
    });
    const head = "M0-36C30-36 42-16 38 4Q36 14 30 20C38 52-38 52-30 20Q-36 14-38 4C-42-16-30-36 0-36Z";
    felt(context, "M-12-30L-3-54Q0-58 3-54L12-30Z", accent, 6);
    // The greens are fixed, whatever the shield's own colors; those go to the ears, the crest, the
    // eyes and the nostrils.
    stuffed(context, head, "#6cc08a", { backing: "#3f9468", puff: 12 });
    felt(context, "M-27 18C-20 4 20 4 27 18C32 46-32 46-27 18Z", "#b9e6a8", 7);
    pair(context, () => {
      bead(context, [17, -9], 7.5, primary);
      paint(context, oval(10, 21, 2.8, 3.6), primary);
      felt(context, "M9 41L20 38L16 52Z", CREAM, 3);
    });
  },
  star(context, { accent, rim }) {
    stuffed(context, starShape(52), accent, { backing: rim, thread: "#ffffff", puff: 12 });
    bead(context, [0, 0], 11, CREAM);
  },
  wing(context, { accent }) {
    pair(context, () => {
      const wing = "M6 24C2-18 30-40 66-46Q72-28 54-20Q62-4 42 2Q46 18 26 18Q22 30 6 24Z";
      stuffed(context, wing, CREAM, { backing: accent, puff: 8 });
    });
    // The gem covers the inner ends of the wings, so it comes after both.
    drawGem(context, 0, 14, 30, accent);
  },
};

/** `width` is the shield's, in the units of the context. */
export function drawShieldEmblem(context: Context2D, shield: ShieldDefinition, width: number): void {
  // The crescent's body lies right of the origin: at mid-height its outline runs from 6 to 98 in
  // the box of ±100, whose middle, 52, is 0.26 of the width. Other shapes only lift the emblem by
  // a fiftieth of the width.
  const place = shield.shape === "crescent" ? ([0.265 * width, 0] as const) : ([0, -0.02 * width] as const);
  // A width of 180 shows the emblem at its own size, so a radius of 50 takes up about 28% of the
  // width to either side. The height plays no part.
  at(context, place, 0, width / 180, () => EMBLEMS[shield.emblem](context, shield));
}
