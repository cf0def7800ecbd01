// The hairstyles that the catalog offers, by their ids. Each dye keeps the hue of the catalog's base colour, which
// the application's tint looks for, and is a little lighter and purer than it, because the felt's shading darkens it again.
// The tint spares whatever could be skin: honey stays too pure for that, and chestnut too dark.
import type { Hairstyle } from "../figure/doll";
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

const HAIRSTYLES: Readonly<Record<string, Hairstyle>> = {
  "obsidian-crop": CROP({ base: "#302421", light: "#78625a" }),
  "chestnut-sweep": SIDE_SWEEP({ base: "#66301f", light: "#a24e32" }),
  "honey-curtain": CURTAIN({ base: "#d2820e", light: "#ffc250" }),
  "silver-bob": BOB({ base: "#8494b0", light: "#d0dcf0" }),
  "navy-pixie": PIXIE({ base: "#28446a", light: "#5f92c8" }),
  "teal-wolf-cut": WOLF_CUT({ base: "#25645f", light: "#62c0b2", tips: "#4fb0a2" }),

  "violet-sleek-bob": SLEEK_BOB({ base: "#572c86", light: "#b27ae4" }),
  "smoky-lilac-bangs": BLUNT_BANGS({ base: "#7f659a", light: "#d4b8e8", tips: "#ab90c4" }),
  "deep-plum-high-pony": HIGH_PONYTAIL({ base: "#451c60", light: "#9a5cc0", tips: "#84389c" }),
  "mist-lavender-twin-tails": TWIN_TAILS({ base: "#8864ae", light: "#d4b4ec", tips: "#bc98e0" }),
  "grape-space-buns": SPACE_BUNS({ base: "#54246e", light: "#a064c0", tips: "#74389a" }),
  "amethyst-side-braid": SIDE_BRAID({ base: "#52307a", light: "#a276c1", tips: "#7c50a8" }),
  "indigo-wolf-cut": LONG_WOLF_CUT({ base: "#302a60", light: "#7c72c4", tips: "#6660bc" }),
  "orchid-long-waves": LONG_WAVES({ base: "#8656a2", light: "#d8aae8", tips: "#bc84d0" }),
  "black-violet-hime": HIME_CUT({ base: "#261e3a", light: "#78629a", tips: "#45346a" }),
  "neon-asym-cyber-bob": CYBER_BOB({ base: "#47207a", light: "#cc62ff", tips: "#b84cff" }),
};

export function catalogHairstyle(id: string): Hairstyle {
  const hairstyle = HAIRSTYLES[id];
  if (!hairstyle) throw new Error(`The hairstyle ${id} has no drawing`);
  return hairstyle;
}
