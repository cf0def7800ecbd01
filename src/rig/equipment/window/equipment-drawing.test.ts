/*
 * Draws weapons, shields and combat impacts on a real canvas, then judges them by the painted
 * pixels. Nearly every test goes through `painted`, which yields the extent of the drawing
 * relative to the grip, a blank flag and the raw bytes. Sizes and directions are checked on the
 * extent, and sameness on the bytes.
 */
import "../../../../tools/node-canvas";
import { describe, expect, it } from "vitest";
import { at } from "../../../felt/window/notions";
import { type Context2D, createSurface } from "../../../shell/window/surface";
import type { HitResolution } from "../../combat/hit-resolution";
import { drawCombatImpact } from "../../combat/window/draw-impact";
import { type AffineMatrix, rotationTranslationAffine } from "../../skeleton/affine";
import { ATTACK_DIRECTIONS } from "../attack-directions";
import { getShield, SHIELD_CATALOG } from "../shield-catalog";
import { getWeapon, WEAPON_CATALOG } from "../weapon-catalog";
import { drawShield, drawShieldImpactRing, type ShieldDrawOptions } from "./draw-shield";
import { drawWeapon } from "./draw-weapon";
import { PATTERN_BOUNDS, PATTERNS } from "./patterns/families";
import { drawWeaponEffects } from "./weapon-effects";

const SIDE = 480;
/**
 * An unturned, unscaled hand in the middle of the canvas, so measured columns and rows run from
 * -240 to 239.
 */
const GRIP: AffineMatrix = [1, 0, 0, 1, SIDE / 2, SIDE / 2];
const [UP, , RIGHT] = ATTACK_DIRECTIONS;

/** What was painted, and the box around it as seen from the grip. Also fails when the context isn't left as found. */
function painted(draw: (context: Context2D) => void) {
  const context = createSurface(SIDE, SIDE);
  const stateOf = () => [
    context.getTransform().toString(),
    context.globalAlpha,
    context.lineWidth,
    context.getLineDash(),
  ];
  const before = stateOf();
  draw(context);
  expect(stateOf()).toEqual(before);

  const { data } = context.getImageData(0, 0, SIDE, SIDE);
  // Starts inside out, so the first visible pixel replaces each side. A pixel can't put `left`
  // above 239, which is why a `left` still at 480 means blank.
  const box = { left: SIDE, right: -SIDE, top: SIDE };
  for (let pixel = 0; pixel < SIDE * SIDE; pixel++) {
    // Skips pixels that are almost transparent, so that faint soft edges don't widen the box.
    if (data[pixel * 4 + 3]! < 8) continue;
    box.left = Math.min(box.left, (pixel % SIDE) - SIDE / 2);
    box.right = Math.max(box.right, (pixel % SIDE) - SIDE / 2);
    box.top = Math.min(box.top, Math.floor(pixel / SIDE) - SIDE / 2);
  }
  return { ...box, isBlank: box.left === SIDE, pixels: Buffer.from(data) };
}

describe("a weapon", () => {
  it("is drawn as long as its reach, whichever it is", () => {
    for (const weapon of WEAPON_CATALOG) {
      const { right } = painted((context) => drawWeapon(context, weapon, GRIP, { direction: RIGHT, progress: 0 }));
      // Dart patterns are centered on the origin and extend about 74 design units, where the other
      // tips lie near 200: 74 / 200 = 0.37.
      const length = weapon.family === "dart" ? 0.37 : 1;
      expect(Math.abs(right / weapon.reach - length), weapon.id).toBeLessThan(0.1);
    }
  });

  it("loses no tassel or tip to the edge of its picture", () => {
    // Paints each bare pattern in design units, then erases its declared bounds. Whatever remains
    // would be cut off in the sewn picture. Collecting ids makes a failure name the weapons.
    const cut = WEAPON_CATALOG.filter((weapon) => {
      const { x, y, width, height } = PATTERN_BOUNDS[weapon.family];
      const outside = painted((context) => {
        at(context, [SIDE / 2, SIDE / 2], 0, 1, () => PATTERNS[weapon.family][weapon.variant](context, weapon));
        context.clearRect(SIDE / 2 + x, SIDE / 2 + y, width, height);
      });
      return !outside.isBlank;
    });
    expect(cut.map(({ id }) => id)).toEqual([]);
  });

  it("points the way of the attack however the hand is turned", () => {
    const spear = getWeapon("cloud-spear")!;
    const turned = rotationTranslationAffine(SIDE / 2, SIDE / 2, 2);
    const { top, right } = painted((context) => drawWeapon(context, spear, turned, { direction: UP, progress: 0 }));
    // A spear aimed upward is tall and narrow; one that followed the hand's turn would miss these
    // limits.
    expect(top).toBeLessThan(-110);
    expect(right).toBeLessThan(35);
  });

  it("leaves the hand when it is thrown", () => {
    const arrow = getWeapon("scarlet-feather-arrow")!;
    const { left, right } = painted((context) => drawWeapon(context, arrow, GRIP, { direction: RIGHT, progress: 1 }));
    // Even the rear end is farther out than a whole reach. The tip is near 1 reach at rest and
    // 2.55 here, so the flight covers about 1.55 reaches.
    expect(left).toBeGreaterThan(arrow.reach);
    expect(right / arrow.reach).toBeCloseTo(2.55, 1);
  });

  // Strength alone isn't enough: a full impact at 0.38 still shows just the charge, and at
  // progress 0 or 1 nothing shows.
  it.each([
    [0, 1, "nothing"],
    [0.38, 1, "the charge"],
    [0.52, 0, "the charge"],
    [0.52, 1, "the blow"],
    [1, 1, "nothing"],
  ])("at %d of a slash with an impact strength of %d lights up %s", (progress, impactStrength, expected) => {
    const blade = getWeapon("vermilion-war-blade")!;
    const { isBlank, right } = painted((context) =>
      drawWeaponEffects(context, blade, GRIP, { direction: RIGHT, progress, impactStrength }),
    );
    // Light beyond the blade's tip counts as the blow. A blank canvas has `right` at -480 and
    // would pass for the charge, so blankness is asked first.
    const lit = right > blade.reach ? "the blow" : "the charge";
    expect(isBlank ? "nothing" : lit).toBe(expected);
  });
});

describe("a shield", () => {
  const kite = getShield("royal-kite-shield")!;
  const held = (options: Partial<ShieldDrawOptions>, grip = GRIP, shield = kite, draw = drawShield) =>
    painted((context) => draw(context, shield, grip, { action: "block", progress: 0, ...options }));

  it("is drawn at its size, before the grip and a little above it", () => {
    for (const shield of SHIELD_CATALOG) {
      const { right, top } = held({}, GRIP, shield);
      // `placeShield` puts the center at (10, -6), and at progress 0 a block adds no push. A
      // shield 80 wide would thus end near 10 + 40 = 50.
      expect(Math.abs(right - 10 - shield.width / 2), shield.id).toBeLessThan(5);
      expect(Math.abs(top + 6 + shield.height / 2), shield.id).toBeLessThan(5);
    }
  });

  it("stays upright in a turned hand, and is mirrored with its holder", () => {
    expect(held({}, [0, 1, -1, 0, SIDE / 2, SIDE / 2]).pixels.equals(held({}).pixels)).toBe(true);
    // Column c mirrors to column -c - 1, so the two edges may sum to -1.
    expect(Math.abs(held({ facing: -1 }).left + held({}).right)).toBeLessThanOrEqual(1);
  });

  it("has its surface pattern at every quality", () => {
    expect(held({ quality: "balanced" }).pixels.equals(held({ quality: "low" }).pixels)).toBe(true);
  });

  it("rings at the height of a block, and whenever it is told of a blow", () => {
    const rings = (options: Partial<ShieldDrawOptions>) => !held(options, GRIP, kite, drawShieldImpactRing).isBlank;
    // A block peaks at 0.52 and its ring fades out 0.13 away. Progress 0.3 is 0.22 away, hence
    // dark; the last case is at progress 0, where the given strength alone lights the ring.
    expect([{ progress: 0.3 }, { progress: 0.52 }, { impactStrength: 0.5 }].map(rings)).toEqual([false, true, true]);
  });
});

it("an impact shows for its outcome's time, smaller under reduced motion, and never for a miss", () => {
  const contact = { point: { x: SIDE / 2, y: SIDE / 2 }, normal: { x: 1, y: 0 } };
  const shown = (outcome: HitResolution["outcome"], ageMs: number, motion?: "reduced") =>
    painted((context) =>
      drawCombatImpact(context, { contact, resolution: { outcome, impactFeedback: null }, ageMs, motion }),
    );
  // At 360 ms a hit is already over while a parry still shows.
  expect([shown("miss", 0), shown("hit", 360), shown("parried", 360)].map(({ isBlank }) => isBlank)).toEqual([
    true,
    true,
    false,
  ]);
  expect(shown("hit", 150, "reduced").right).toBeLessThan(0.6 * shown("hit", 150).right);
});
