/*
 * Checks the packets that two lockstep sessions exchange, and hashes a state so that the sides can
 * compare theirs. Undrawn events are left out of the hash. It is padded to the eight digits that a
 * hash packet must have: 1a2b goes out as 00001a2b.
 */
import { z } from "zod";
import type { FishingDuelState } from "../../fishing/fishing-state";
import { hashText } from "../../kit/text-hash";

const LOCKSTEP_MAX_INDEX = 6000;

const index = z.int().min(0).max(LOCKSTEP_MAX_INDEX);
const direction = z.literal([-1, 0, 1]);

const lockstepInput = z.strictObject({
  moveX: direction,
  moveY: direction,
  primaryHeld: z.boolean(),
  secondaryHeld: z.boolean(),
  abilityHeld: z.boolean(),
  primaryPressed: z.boolean(),
  secondaryPressed: z.boolean(),
  abilityPressed: z.boolean(),
});

/**
 * The strict objects refuse unknown fields, so even a ping with something added gives undefined.
 */
const lockstepPacket = z.discriminatedUnion("kind", [
  z.strictObject({ kind: z.literal("input"), index, input: lockstepInput }),
  z.strictObject({ kind: z.literal("hash"), index, hash: z.string().regex(/^[0-9a-f]{8}$/) }),
  z.strictObject({ kind: z.literal("ping") }),
  z.strictObject({ kind: z.literal("pause"), paused: z.boolean() }),
]);
export type LockstepPacket = z.infer<typeof lockstepPacket>;
export const parseLockstepPacket = (value: unknown) => lockstepPacket.safeParse(value).data;

/** Hashes the record's JSON text, so the order in which the rules create its fields counts. */
export const hashLockstepState = (state: FishingDuelState) =>
  hashText(JSON.stringify({ ...state, events: [] }))
    .toString(16)
    .padStart(8, "0");
