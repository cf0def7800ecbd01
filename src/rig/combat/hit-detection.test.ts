/*
 * Checks the geometry of contacts with hand-computed numbers: single tests, layer filters, swept
 * tests, the placing of hitboxes and the guard arc. The shapes below are shared by the cases,
 * which vary them by spreading into new objects. They sit at or near the origin so that the
 * expected values can be worked out by eye.
 */
import { describe, expect, it } from "vitest";
import { radians } from "../../shell/numbers";
import { detectHits, detectSweptHits, isWithinGuardArc } from "./hit-detection";
import { COMBAT_COLLISION_LAYERS, type Hurtbox, transformHitbox, type WorldHitbox } from "./hitbox";

const IDS = { id: "blow", boneId: "weaponGrip" };
const ORIGIN = { x: 0, y: 0 };
const CAPSULE = { ...IDS, kind: "capsule", from: ORIGIN, to: { x: 100, y: 0 }, radius: 10 } as const;
const ARC = {
  ...IDS,
  kind: "arc",
  center: ORIGIN,
  aimAngle: 0,
  halfAngle: Math.PI / 2,
  innerRadius: 30,
  outerRadius: 80,
} as const;
/**
 * The matrix doubles lengths and makes a quarter turn, so the box covers x from 90 to 110 and y
 * from 0 to 40.
 */
const BOX = transformHitbox({ ...IDS, x: 0, y: -5, width: 20, height: 10 }, [0, 2, -2, 0, 100, 0]);

const body = (x: number, y: number, more: Partial<Hurtbox> = {}): Hurtbox => ({
  id: "torso",
  entityId: "rival",
  center: { x, y },
  radius: 20,
  ...more,
});

// Normals point from the hitbox to the hurtbox. Beside the capsule the centre is 25 away and the
// radii add up to 30, which leaves a penetration of 5. A penetration of 0 still counts as contact.
// Behind the arc, the nearest point is taken on the edge at the centre's own distance of 50, hence
// (0, 50) and 20 - 14.14 = 5.86.
describe("detectHits", () => {
  // The last list is the contact's point, normal and penetration.
  it.each<[string, WorldHitbox, Hurtbox, number[] | null]>([
    ["beside a capsule", CAPSULE, body(50, 25), [50, 10, 0, 1, 5]],
    ["just touching its end", CAPSULE, body(130, 0), [110, 0, 1, 0, 0]],
    ["beyond its end", CAPSULE, body(130.1, 0), null],
    ["on a capsule without length", { ...CAPSULE, to: ORIGIN }, body(0, 0), [10, 0, 1, 0, 30]],
    ["inside an arc", ARC, body(30, 40), [30, 40, 0.6, 0.8, 20]],
    ["that is a point inside an arc", ARC, body(48, 14, { radius: 0 }), [48, 14, 0.96, 0.28, 0]],
    ["behind an arc but near its edge", ARC, body(-14, 48), [0, 50, -0.99, -0.14, 5.86]],
    ["in an arc's hole", ARC, body(0, 0), null],
    ["in an arc across the half turn", { ...ARC, aimAngle: Math.PI }, body(-30, -40), [-30, -40, -0.6, -0.8, 20]],
    ["beside a turned and scaled box", BOX, body(125, 20), [110, 20, 1, 0, 5]],
    ["inside it", BOX, body(100, 35, { radius: 1 }), [100, 35, 0, -1, 1]],
    ["past it", BOX, body(100, 61), null],
  ])("tests a hurtbox %s", (_, hitbox, hurtbox, expected) => {
    const [contact] = detectHits([hitbox], [hurtbox]);
    const found = contact && [
      contact.point.x,
      contact.point.y,
      contact.normal.x,
      contact.normal.y,
      contact.penetration,
    ];
    // `closeTo` compares to two decimals here, so the rounded normals in the table are enough.
    expect(found ?? null).toEqual(expected?.map((value) => expect.closeTo(value)) ?? null);
  });

  // The attack is on layer 1 and can hit layer 2. "own" fails the attack's mask, "immune" fails
  // through its own mask, and "head" passes both ways. Its missing poise multiplier comes out as
  // 1.
  it("leaves out hurtboxes that are switched off or on the wrong side", () => {
    const { player, rival } = COMBAT_COLLISION_LAYERS;
    const hurtboxes = [
      body(50, 0, { id: "off", enabled: false }),
      body(50, 0, { id: "own", collisionLayer: player }),
      body(50, 0, { id: "immune", collisionLayer: rival, collisionMask: rival }),
      body(50, 0, { id: "head", collisionLayer: rival, collisionMask: player, damageMultiplier: 1.3 }),
    ];
    expect(detectHits([CAPSULE], hurtboxes, { attackLayer: player, attackMask: rival })).toMatchObject([
      { hurtboxId: "head", entityId: "rival", damageMultiplier: 1.3, poiseMultiplier: 1 },
    ]);
  });
});

// Contact needs |y| of at most 30, and both ends of the way are at 40. With a stride of 8 the 80
// pixels take 10 steps: y = -32 misses and y = -24 touches, so the time is 0.2, that of the first
// sample to overlap. Under another `entityId` there is no earlier position, and only the current
// one is tested.
it("detectSweptHits catches a hurtbox that passed through within one step, where it first touched", () => {
  const [before, after] = [body(50, -40), body(50, 40)];
  expect(detectHits([CAPSULE], [before, after])).toEqual([]);
  expect(detectSweptHits([CAPSULE], [before], [after])).toMatchObject([{ timeOfImpact: 0.2, normal: { x: 0, y: -1 } }]);
  expect(detectSweptHits([CAPSULE], [{ ...before, entityId: "somebody else" }], [after])).toEqual([]);
});

it("transformHitbox mirrors an arc's aim and scales its radii", () => {
  expect(transformHitbox({ ...ARC, aimAngle: Math.PI / 4 }, [-2, 0, 0, 2, 7, 9])).toMatchObject({
    center: { x: 7, y: 9 },
    aimAngle: expect.closeTo((3 * Math.PI) / 4),
    halfAngle: ARC.halfAngle,
    innerRadius: 60,
    outerRadius: 160,
  });
});

// An arc of 150° reaches 75° to each side. The third case needs the wrapped difference: -170° and
// 180° are only 10° apart.
it.each([
  [70, 0, 150, true],
  [80, 0, 150, false],
  [-170, Math.PI, 150, true],
  [180, 0, 360, true],
])("an attacker at %d° to a defender facing %d rad with an arc of %d°: guarded %s", (degrees, facing, arc, guarded) => {
  const angle = radians(degrees);
  expect(isWithinGuardArc({ x: Math.cos(angle), y: Math.sin(angle) }, ORIGIN, facing, arc)).toBe(guarded);
});
