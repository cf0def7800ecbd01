// The hairstyles that the catalog offers, by their ids. Each dye keeps the hue of the catalog's base color, which
// the application's tint looks for, and is a little lighter and purer than it, because the felt's shading darkens it again.
// The tint spares whatever could be skin: honey stays too pure for that, and chestnut too dark.
import type { Hairstyle } from "../figure/doll";
import { fromBehind, type Nape } from "./from-behind";
import type { Dye, Hairdo } from "./hairdo";
import {
  BLUNT_BANGS,
  CYBER_BOB,
  HIGH_PONYTAIL,
  HIME_CUT,
  LONG_WAVES,
  LONG_WOLF_CUT,
  SIDE_BRAID,
  SLEEK_BOB,
  SPACE_BUNS,
  TWIN_TAILS,
} from "./long-hairdos";
import { BOB, CROP, CURTAIN, PIXIE, SIDE_SWEEP, WOLF_CUT } from "./short-hairdos";

const SHORT: Nape = { hem: 104, spread: 50, tip: 3 };
const TIED_UP: Nape = { hem: 100, spread: 44, tip: 9 };

// biome-ignore format: a hairstyle a line
const HAIRSTYLES: Readonly<Record<string, readonly [Hairdo, Dye, Nape]>> = {
  "obsidian-crop": [CROP, { base: "#302421", light: "#78625a" }, SHORT],
  "chestnut-sweep": [SIDE_SWEEP, { base: "#66301f", light: "#a24e32" }, SHORT],
  "honey-curtain": [CURTAIN, { base: "#d2820e", light: "#ffc250" }, { hem: 112, spread: 76, tip: 3 }],
  "silver-bob": [BOB, { base: "#8494b0", light: "#d0dcf0" }, { hem: 90, spread: 66, tip: 13 }],
  "navy-pixie": [PIXIE, { base: "#28446a", light: "#5f92c8" }, SHORT],
  "teal-wolf-cut": [WOLF_CUT, { base: "#25645f", light: "#62c0b2", tips: "#4fb0a2" }, { hem: 138, spread: 58, tip: 3, tipsBetween: [30, 140] }],

  "violet-sleek-bob": [SLEEK_BOB, { base: "#572c86", light: "#b27ae4" }, { hem: 106, spread: 60, tip: 12, tipsBetween: [20, 110] }],
  "smoky-lilac-bangs": [BLUNT_BANGS, { base: "#7f659a", light: "#d4b8e8", tips: "#ab90c4" }, { hem: 138, spread: 78, tip: 12, tipsBetween: [40, 140] }],
  "deep-plum-high-pony": [HIGH_PONYTAIL, { base: "#451c60", light: "#9a5cc0", tips: "#84389c" }, TIED_UP],
  "mist-lavender-twin-tails": [TWIN_TAILS, { base: "#8864ae", light: "#d4b4ec", tips: "#bc98e0" }, TIED_UP],
  "grape-space-buns": [SPACE_BUNS, { base: "#54246e", light: "#a064c0", tips: "#74389a" }, TIED_UP],
  "amethyst-side-braid": [SIDE_BRAID, { base: "#52307a", light: "#a276c1", tips: "#7c50a8" }, TIED_UP],
  "indigo-wolf-cut": [LONG_WOLF_CUT, { base: "#302a60", light: "#7c72c4", tips: "#6660bc" }, { hem: 178, spread: 70, tip: 3, tipsBetween: [40, 170] }],
  "orchid-long-waves": [LONG_WAVES, { base: "#8656a2", light: "#d8aae8", tips: "#bc84d0" }, { hem: 226, spread: 88, tip: 3, tipsBetween: [60, 220] }],
  "black-violet-hime": [HIME_CUT, { base: "#261e3a", light: "#78629a", tips: "#45346a" }, { hem: 204, spread: 84, tip: 15, tipsBetween: [90, 230] }],
  "neon-asym-cyber-bob": [CYBER_BOB, { base: "#47207a", light: "#cc62ff", tips: "#b84cff" }, { hem: 108, spread: 62, tip: 3, tipsBetween: [20, 140] }],
};

export function catalogHairstyle(id: string, side: "front" | "back" = "front"): Hairstyle {
  const hairstyle = HAIRSTYLES[id];
  if (!hairstyle) throw new Error(`The hairstyle ${id} has no drawing`);
  const [hairdo, dye, nape] = hairstyle;
  return side === "front" ? hairdo(dye) : fromBehind(hairdo(dye), dye, nape);
}
