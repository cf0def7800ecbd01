import type { ExpressionState } from "../../../actions/expressions";
import type { ActionCue } from "../../../actions/faces/cues";
import { clamp01 } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { computeFaceEffectLayout } from "../effect-layout";
import type { ExpressionAnchor } from "../expression-anchor";
import { expressionIntensity } from "../expression-envelope";
import { type ExpressionPaletteInput, expressionPalette } from "../expression-palette";
import { CUE_DRAWINGS } from "./cue-drawings";
import { CueScene, feltColors } from "./cue-scene";

interface ExpressionEffect {
  type: ExpressionState;
  /** Milliseconds on the display clock. */
  startTime: number;
  duration: number;
  intensity: number;
}

export function applyExpressionAnchor(
  context: Context2D,
  { centerX, centerY, basis, rotation }: ExpressionAnchor,
): void {
  context.translate(centerX, centerY);
  if (basis) context.transform(...basis, 0, 0);
  else context.rotate(rotation);
}

function drawCue(
  context: Context2D,
  cue: ActionCue,
  anchor: ExpressionAnchor,
  colors: ExpressionPaletteInput,
  time: number,
  intensity: number,
): void {
  const layout = computeFaceEffectLayout(anchor);
  const palette = expressionPalette(colors);
  const [a, b, c, d] = anchor.basis ?? [1, 0, 0, 1];
  const growth = 0.94 + 0.06 * intensity;
  context.save();
  context.globalAlpha *= intensity * clamp01(anchor.opacity ?? 1);
  applyExpressionAnchor(context, anchor);
  context.transform(growth, 0, 0, growth, 0, (1 - intensity) * layout.unit * 0.018);
  CUE_DRAWINGS[cue](new CueScene(context, layout, feltColors(palette), time, a * d < b * c));
  context.restore();
}

/** Draws expressions, which fade in and out, and action cues, which last as long as they are asked for. */
export class ExpressionEffectRenderer {
  #current: ExpressionEffect | null = null;

  /** `clock` is the display clock in milliseconds: the one whose times `update` gets. */
  constructor(private readonly clock: () => number = () => performance.now()) {}

  /** Starts an expression in place of any other. Nothing shows before the next `update`. */
  trigger(type: ExpressionState, duration = 2000): void {
    this.#current = { type, startTime: this.clock(), duration, intensity: 0 };
  }

  clear(): void {
    this.#current = null;
  }

  /** Call once a frame, before `render`. */
  update(now: number): void {
    if (!this.#current) return;
    const progress = (now - this.#current.startTime) / this.#current.duration;
    if (progress >= 1) this.clear();
    else this.#current.intensity = expressionIntensity(Math.max(0, progress));
  }

  isActive(): boolean {
    return this.#current !== null;
  }

  getCurrentType(): ExpressionState | null {
    return this.#current?.type ?? null;
  }

  getCurrentIntensity(): number {
    return this.#current?.intensity ?? 0;
  }

  render(context: Context2D, anchor: ExpressionAnchor, palette: ExpressionPaletteInput = {}): void {
    if (!this.#current || this.#current.intensity < 0.01) return;
    const { type, startTime, intensity } = this.#current;
    drawCue(context, type, anchor, palette, this.clock() - startTime, intensity);
  }

  /** Draws a cue, whatever expression is under way. */
  renderAction(
    context: Context2D,
    cue: ActionCue,
    anchor: ExpressionAnchor,
    timestamp: number,
    palette: ExpressionPaletteInput = {},
    strength = 1,
  ): void {
    drawCue(context, cue, anchor, palette, timestamp, strength);
  }
}
