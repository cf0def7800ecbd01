import { mixHex } from "../../../shell/color";
import { smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import type { AppliqueName } from "../../face/window/appliques";
import { HEART_EYE_COLOR, STAR_EYE_COLOR, TEAR_COLOR } from "../../face/window/glyphs/eyes";
import type { FaceEffectLayout } from "../effect-layout";
import type { ExpressionPalette } from "../expression-palette";
import { type StampStyle, stamp } from "./stamp";

/** The palette as dyed felt: purer, because a tear must stay blue and a star golden whatever the accent. */
export function feltColors(palette: ExpressionPalette) {
  return {
    accent: palette.accent,
    softAccent: palette.softAccent,
    ink: palette.ink,
    rose: mixHex(palette.blush, HEART_EYE_COLOR, 0.6),
    red: mixHex(palette.danger, "#e2303c", 0.6),
    gold: mixHex(palette.glow, STAR_EYE_COLOR, 0.8),
    water: mixHex(palette.water, TEAR_COLOR, 0.8),
  };
}

export type FeltColors = ReturnType<typeof feltColors>;

/** These must read the right way round even on a mirrored figure. */
const LETTERS = new Set<AppliqueName>(["question", "zed", "note"]);

/** One frame of one cue, in the frame of the face's box. */
export class CueScene {
  /** −1 for a head in profile that looks to the left: the cue is turned round, to lie before it and not on its neck. */
  readonly facing: -1 | 1;

  constructor(
    private readonly context: Context2D,
    readonly face: FaceEffectLayout,
    readonly felt: FeltColors,
    /** Milliseconds. */
    readonly time: number,
    private readonly isMirrored: boolean,
  ) {
    this.facing = face.eyeCenters.length === 1 && face.mouthX < 0 ? -1 : 1;
  }

  /** At a place in pixels, with a radius in pixels. */
  put(name: AppliqueName, color: string, x: number, y: number, radius: number, style: StampStyle = {}): void {
    stamp(this.context, name, color, x, y, radius, LETTERS.has(name) ? { ...style, mirrored: this.isMirrored } : style);
  }

  /**
   * The place `across` temple distances to the side and `down` face heights below the center. In profile it lies
   * higher and closer, clear of the muzzle and of the canvas's edge.
   */
  place(across: number, down: number): [x: number, y: number] {
    const [reach, lift] = this.face.eyeCenters.length === 1 ? [0.8, 0.38] : [1, 0];
    return [this.facing * reach * across * this.face.templeX, (down - lift) * this.face.height];
  }

  /** At a `place`, with a size in face units. */
  beside(name: AppliqueName, color: string, across: number, down: number, size: number, style: StampStyle = {}): void {
    const turned = { ...style, angle: -(style.angle ?? 0), mirrored: !style.mirrored };
    this.put(name, color, ...this.place(across, down), this.radius(size), this.facing < 0 ? turned : style);
  }

  radius(size: number): number {
    return size * this.face.unit * this.face.symbolScale;
  }

  /** −1..1, once round in 2π × `pace` milliseconds. */
  swing(pace: number, phase = 0): number {
    return Math.sin(this.time / pace + phase);
  }

  /** Runs `draw` for `count` things that follow each other from progress 0 to 1, fading in and out on the way. */
  stream(count: number, periodMs: number, draw: (progress: number, alpha: number, index: number) => void): void {
    for (let index = 0; index < count; index++) {
      const progress = (Math.abs(this.time) / periodMs + index / count) % 1;
      draw(progress, smoothstep(0, 0.12, progress) * (1 - smoothstep(0.72, 1, progress)), index);
    }
  }

  /** False for a head that is seen from behind, which has no eyes either. */
  get hasFace(): boolean {
    return this.face.eyeCenters.length > 0;
  }

  /** `side` is −1 for an eye left of the face's center, else 1. */
  eachEye(draw: (x: number, side: number) => void): void {
    for (const x of this.face.eyeCenters) draw(x, x < 0 ? -1 : 1);
  }
}
