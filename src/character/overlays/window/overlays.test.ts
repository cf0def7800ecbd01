/*
 * Draws overlays onto real 200 by 200 surfaces and judges them by the pixels that come out.
 * Pictures mostly go through `drawn`, which also fails a drawing that leaves the context changed.
 * Fixed clocks, timestamps and random values make the frames repeatable, so a test can name exact
 * intensities and places.
 */
import { describe, expect, it } from "vitest";
import type { ActionCue } from "../../../actions/faces/cues";
import { type Context2D, createSurface } from "../../../shell/window/surface";
import { alphaAt, colorAt, fingerprint, isBlank } from "../../face/window/pixels.fixture";
import { CONDITION_STATES } from "../conditions";
import { expressionPalette } from "../expression-palette";
import { drawConditionOverlay } from "./condition-overlay";
import { CUE_DRAWINGS } from "./cue-drawings";
import { ExpressionEffectRenderer } from "./expression-effect-renderer";
import { PetParticleSystem } from "./pet-particle-system";

const anchor = { centerX: 100, centerY: 100, width: 90, height: 70, rotation: 0 };

/** Also checks that the drawing hands the context back as it got it. */
function drawn(draw: (context: Context2D) => void): OffscreenCanvas {
  const context = createSurface(200, 200);
  draw(context);
  const { a, e } = context.getTransform();
  expect([a, e, context.globalAlpha, context.globalCompositeOperation]).toEqual([1, 0, 1, "source-over"]);
  return context.canvas;
}

describe("an expression", () => {
  it.each([
    [-5, 0],
    [270, 0.875],
    [1500, 1],
    [2610, 0.5],
    [3000, 0],
  ])("after %d of 3000 ms has intensity %d", (elapsed, intensity) => {
    // The clock stands still at 1000, so only the time given to `update` moves the expression on.
    // At -5 ms progress is held at 0: the expression is active yet invisible. At 3000 ms progress
    // reaches 1 and it is cleared.
    const renderer = new ExpressionEffectRenderer(() => 1000);
    renderer.trigger("exprSweat", 3000);
    renderer.update(1000 + elapsed);
    expect(renderer.getCurrentIntensity()).toBeCloseTo(intensity);
    expect(renderer.isActive()).toBe(elapsed < 3000);
    expect(isBlank(drawn((context) => renderer.render(context, anchor)))).toBe(intensity === 0);
  });

  it("starts from nothing when it replaces another", () => {
    const renderer = new ExpressionEffectRenderer(() => 0);
    renderer.trigger("exprSweat");
    renderer.update(1000);
    renderer.trigger("exprWink");
    expect([renderer.getCurrentType(), renderer.getCurrentIntensity()]).toEqual(["exprWink", 0]);
  });

  it("falls back to its own colors for ones that it can't read", () => {
    // The accent lacks its `#` and is replaced; the skin tone is only trimmed and keeps its
    // capitals.
    expect(expressionPalette({ accentColor: "c93038", skinTone: " #AABBCC " })).toMatchObject({
      accent: "#8b62ad",
      skin: "#AABBCC",
    });
  });
});

describe("cues", () => {
  const renderer = new ExpressionEffectRenderer();

  it("each draw something of their own", () => {
    const cues = Object.keys(CUE_DRAWINGS) as ActionCue[];
    const pictures = cues.map((cue) => drawn((context) => renderer.renderAction(context, cue, anchor, 1250)));
    expect(pictures.some(isBlank)).toBe(false);
    // The set is as large as the list only if no two cues give the same picture.
    expect(new Set(pictures.map(fingerprint)).size).toBe(cues.length);
  });

  it("change sides on a mirrored figure", () => {
    // This basis has a negative determinant, which is how a mirrored figure is recognized. The
    // drop, normally right of the center, must land at the matching spot on the left.
    const mirrored = drawn((context) =>
      renderer.renderAction(context, "exprSweat", { ...anchor, basis: [-1, 0, 0, 1] }, 0),
    );
    expect([alphaAt(mirrored, 0.29, 0.44), alphaAt(mirrored, 0.71, 0.44)]).toEqual([255, 0]);
  });
});

describe("a condition", () => {
  it.each(CONDITION_STATES)(
    "%s tints the character, also where it has slumped out of its box, and not the desktop",
    (state) => {
      const picture = drawn((context) => {
        context.fillStyle = "#ffffff";
        // A white strip below the box, which ends at 150, stands in for a slumped body. It covers
        // only the left half: there the blue must drop, while the empty right half must stay fully
        // transparent.
        context.fillRect(0, 170, 100, 30);
        const box = { centerX: 100, centerY: 100, width: 100, height: 100 };
        drawConditionOverlay(context, state, {
          ...box,
          timestamp: 400,
          species: "human",
          headAnchor: null,
          bodyAnchor: null,
        });
      });
      expect(colorAt(picture, 0.1, 0.92)[2]).toBeLessThan(245);
      expect(alphaAt(picture, 0.9, 0.92)).toBe(0);
    },
  );
});

it("particles show until they have faded", () => {
  // A constant random source makes the burst the same in each run.
  const particles = new PetParticleSystem(() => 0.5);
  particles.emitCelebration(100, 100);
  expect(isBlank(drawn((context) => particles.render(context)))).toBe(false);
  // By the end of these updates each particle must be gone or too faint for `render` to draw.
  for (let frame = 0; frame < 32; frame++) particles.update();
  expect(isBlank(drawn((context) => particles.render(context)))).toBe(true);
});
