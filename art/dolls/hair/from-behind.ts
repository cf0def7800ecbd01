// A hairdo seen from behind: its own outline, tails and buns, with locks combed down to the nape in place of a face.
import { lerp } from "../../../src/shell/numbers";
import { scaling } from "../../felt/matrix";
import type { Spine } from "../../felt/points";
import type { Hairstyle } from "../figure/doll";
import { type Dye, hairdo } from "./hairdo";

/** Head units. */
export interface Nape {
  /** Where the hair ends in the middle, and half its width there. */
  hem: number;
  spread: number;
  /** The half width of a lock's end: small for wisps, large for a blunt cut. */
  tip: number;
  /** As in the hairdo's plan. */
  tipsBetween?: readonly [top: number, bottom: number];
}

/** Across the head, from its sides to its middle, which lies on top. */
const PLACES = [-1, 1, -0.68, 0.68, -0.35, 0.35, 0];

function lockAt(place: number, index: number, { hem, spread, tip }: Nape): Spine {
  const ragged = tip < 6 ? 9 * (index % 3) : 0;
  const end = hem - 14 * place ** 2 - ragged;
  return [
    [6 * place, -104, 9],
    [46 * place, -76, 20],
    [72 * place, -24, 21],
    [lerp(78, spread, 0.35) * place, lerp(-24, end, 0.55), 19],
    [spread * place, end, tip],
  ];
}

export function fromBehind(style: Hairstyle, dye: Dye, nape: Nape): Hairstyle {
  const { hem, spread, tipsBetween } = nape;
  const combed = hairdo({
    mass: `0,-100 56,-88 84,-44 88,6 ${spread},${hem - 34} 0,${hem - 20}`,
    back: [],
    front: PLACES.map((place, index) => lockAt(place, index, nape)),
    tipsBetween,
  })(dye);
  return {
    behind(stage, head) {
      stage.at(scaling(-1, 1), () => {
        style.behind(stage, head);
        style.front(stage, head);
      });
    },
    front(stage, head) {
      combed.behind(stage, head);
      combed.front(stage, head);
    },
  };
}
