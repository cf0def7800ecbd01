// A piece's cell is a little cushion. Each kind has a cloth and a trim of its own, so color alone need not tell them apart.
import type { TetrominoType } from "../../../src/games/blocks/pieces";
import { button, star } from "../../felt/notions";
import { HEART, points, symmetric } from "../../felt/outlines";
import { dots, gingham, stripes } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { felt, INK, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { daisy } from "../../world/kit/plants";
import { tuft } from "../kit/plush";

interface Cloth {
  color: string;
  paint?: Brush;
  trim?(stage: Diorama): void;
}

const CLOTHS: Record<TetrominoType, Cloth> = {
  I: { color: "#56cfd8", paint: stripes("#c4f4f0", 12, 4) },
  J: { color: "#6a8cf0", trim: (stage) => star(stage, 0, 0.5, 10, INK.white) },
  L: { color: "#ff9a48", paint: dots("#fff0d8", 14, 2.6) },
  O: { color: "#ffd84e", trim: (stage) => button(stage, 0, 0, 7.5, "#d9803a", INK.thread) },
  S: { color: "#7fd078", trim: (stage) => daisy(stage, [0, 0, 0.85], INK.white) },
  T: {
    color: "#bc86ee",
    paint: gingham("#d9b8fa", 8),
    trim(stage) {
      for (const line of ["-5,-5 5,5", "5,-5 -5,5"]) yarn(stage, points(line), INK.white, 3);
    },
  },
  Z: { color: "#f7686c", trim: (stage) => stage.put([0, 0, 0.42], () => stage.piece(HEART, felt("#ffe4dc", 12))) },
};

/** Stuffed until its sides draw in and its corners stick out. */
const CUSHION = symmetric("0,-20.4 13,-21 20.6,-21.2 21.4,-13 20.6,0 21.4,13 20.6,21.2 13,21 0,20.4");

/** 44 units wide, around its middle. */
export const cushion = prop((stage, type: TetrominoType) => {
  const { color, paint, trim } = CLOTHS[type];
  const bump: Brush = (context) => tuft(context, 0, 0, trim ? 20 : 1, 4, 45, 0.25);
  stage.piece(CUSHION, felt(color, 15, { paint, bump, bumpDepth: 2.4, fuzz: 0.8, gain: 1.06 }));
  trim?.(stage);
});
