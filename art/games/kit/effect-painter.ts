// Effects are cut from felt: nothing fades, scraps grow, fly and shrink. Each uses a color with a pale and a deep tone
// of it, so one of the three stands out on any ground. They are drawn on 512 by 512 units.
import type { GameSheet } from "../../../src/games/kit/art/game-art";
import { hexToRgb, mixHex, rgbToHex } from "../../../src/shell/color";
import { clamp01 } from "../../../src/shell/numbers";
import type { MaterialName } from "../../felt/materials";
import type { Shape } from "../../felt/points";
import { type Random, seededRandom } from "../../felt/random";
import type { Stage } from "../../felt/stage";
import type { ArtJob } from "../../pipeline/job";
import { sheetJob } from "./picture-jobs";

export interface EffectBrush {
  /** Sews a scrap that is about `size` thick; one that has shrunk to nothing is left out. */
  put(shape: Shape, color: string, size: number, material?: MaterialName): void;
  /** 0..1 */
  age: number;
  tones: readonly [color: string, pale: string, deep: string];
  strength: number;
  /** Returns the same numbers in every frame. */
  random: Random;
}

export type Effect = (brush: EffectBrush) => void;

export interface EffectOptions {
  color?: string;
  /** From about 0.6 for a tap to 1.5 for a triumph. */
  strength?: number;
  seed?: number;
}

export const easeOut = (age: number) => 1 - (1 - clamp01(age)) ** 3;

/** A scrap's size through its life: it pops up, stays, and shrinks at the end. */
export const life = (age: number) => (age <= 0 || age >= 1 ? 0 : Math.min(1, 0.25 + age * 5) * (1 - age ** 3));

/** Repeats `draw`; the count is rounded, so that it may be a multiple of the strength. */
export function many(count: number, draw: (index: number, count: number) => void): void {
  const whole = Math.round(count);
  for (let index = 0; index < whole; index++) draw(index, whole);
}

export function tonesOf(color: string): EffectBrush["tones"] {
  const deepen = (level: number) => 255 * (level / 255) ** 2.1;
  const [red, green, blue] = hexToRgb(color);
  const deep = mixHex(rgbToHex([deepen(red), deepen(green), deepen(blue)]), "#5a1440", 0.14);
  return [color, mixHex(color, "#fffaf0", 0.7), deep];
}

export function paintEffect(
  stage: Stage,
  effect: Effect,
  age: number,
  { color = "#ffcb3d", strength = 1, seed = 5 }: EffectOptions = {},
): void {
  effect({
    put(shape, dye, size, material) {
      const shadow = { alpha: 0.42, blur: 6, dx: 1, dy: 4 };
      if (size > 1.2) stage.piece(shape, { color: dye, material, puff: Math.max(4, size * 0.9), fuzz: 2, shadow });
    },
    age,
    tones: tonesOf(color),
    strength,
    random: seededRandom(seed),
  });
}

/** A strip that shows one effect from its start to its end. */
export function effectJob(game: string, strip: GameSheet, effect: Effect, options?: EffectOptions): ArtJob {
  return sheetJob(game, strip, (stage, { age }) => paintEffect(stage, effect, age, options), {
    supersample: 2,
    quality: 76,
  });
}
