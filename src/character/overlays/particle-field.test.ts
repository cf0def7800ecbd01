/*
 * Checks the particle field by its counts and positions. A constant stands in for the random
 * source, so every lifetime and offset can be worked out by hand.
 */
import { describe, expect, it } from "vitest";
import { ParticleField } from "./particle-field";

class OpenField extends ParticleField {
  get all() {
    return this.particles;
  }
}

describe("particles", () => {
  it("all die within seventy updates", () => {
    const field = new OpenField(() => 0.999);
    field.emitCelebration(0, 0);
    // Two rings of five stars and eight sparkles.
    expect(field.count).toBe(18);
    field.emitHearts(0, 0);
    field.emitLandingDust(0, 0);
    for (let update = 0; update < 45; update++) field.update();
    // With this draw a heart's `maxLife` is 35 + 15 × 0.999, just under 50 updates, while the
    // other bursts stay under 40.
    expect(field.all.map(({ type }) => type)).toEqual(["heart", "heart", "heart"]);
    for (let update = 45; update < 70; update++) field.update();
    expect(field.count).toBe(0);
  });

  it("celebrate around the face, and not on it", () => {
    const field = new OpenField(() => 0.5);
    field.emitCelebration(0, 0);
    // Sparkles are left out because their ring is flattened to half its height, and one starts
    // under 25 pixels away.
    const stars = field.all.filter(({ type }) => type === "star").map(({ x, y }) => Math.hypot(x, y));
    expect(Math.min(...stars)).toBeGreaterThan(45);
  });

  it("hold back the trail, and only the trail, in a crowded field", () => {
    const field = new ParticleField(() => 0.5);
    for (let frame = 0; frame < 300; frame++) field.emitTrail(0, 0, 8);
    // The trail stops above 190, so the mote that arrives at exactly 190 still gets in.
    expect(field.count).toBe(191);
    field.emitStars(0, 0);
    expect(field.count).toBe(196);
  });

  it.each([
    [0.029, 1],
    [0.03, 0],
  ])("with a draw of %d add %d motes", (draw, count) => {
    const field = new ParticleField(() => draw);
    field.emitAmbient(0, 0, 50);
    expect(field.count).toBe(count);
  });

  it("fly from a hit in its direction", () => {
    const field = new OpenField(() => 0.5);
    field.emitImpactBurst(100, 100, -1);
    field.update();
    expect(field.all.filter(({ x, vx }) => x < 100 && vx < 0)).toHaveLength(10);
  });
});
