/*
 * Describes what the two friends may tell each other about a round, and parses what arrives. Each
 * parser returns undefined for bad data instead of throwing. Only form, range and order are
 * checked here; whether a claw could have made the drops is for the replay to say, and whether a
 * secret fits its commitment for the verdicts.
 */
import { z } from "zod";
import { CLAW_MAX_X, CLAW_MIN_X, CLAW_PHASE_MS } from "../../claw/claw-state";
import type { GameProtocol } from "../game-inputs";

/**
 * `protocol` is also hashed into every commitment, so changing it makes older commitments fail to
 * open.
 */
export const CLAW_HIDE: GameProtocol = { gameId: "claw", protocol: "claw-hide-v1" };
export const HIDE_TIME_LIMITS_MS = [30_000, 45_000, 60_000] as const;
export type HideTimeLimit = (typeof HIDE_TIME_LIMITS_MS)[number];

/** The longest list that a game input may hold. A round has time for 21 drops. */
const MAX_DROPS = 32;

/**
 * Lower case only: commitments are compared as plain strings, where case would count.
 */
const hex64 = z.string().regex(/^[0-9a-f]{64}$/);

const hideRound = z.object({
  roundId: hex64,
  seed: z.int().min(1).max(0xffff_ffff),
  timeLimitMs: z.literal(HIDE_TIME_LIMITS_MS),
  commitment: hex64,
});
export type HideRound = z.infer<typeof hideRound>;
export const parseHideOffer = (message: unknown) => hideRound.safeParse(message).data;

const clawDrop = z.object({
  x: z.number().min(CLAW_MIN_X).max(CLAW_MAX_X),
  /** The game time at the end of the step in which the claw was dropped. */
  atMs: z
    .number()
    .min(CLAW_PHASE_MS.ready)
    .max(Math.max(...HIDE_TIME_LIMITS_MS)),
});
export type ClawDrop = z.infer<typeof clawDrop>;

/**
 * Times must rise strictly, so 9000 followed by 9000 fails. The first drop has no predecessor and
 * is compared with 0.
 */
const clawDrops = z
  .array(clawDrop)
  .max(MAX_DROPS)
  .refine((drops) => drops.every(({ atMs }, index) => atMs > (drops[index - 1]?.atMs ?? 0)));
export const parseClawDrops = (value: unknown) => clawDrops.safeParse(value).data;

/**
 * Drops must match exactly and in place. An empty `earlier` always passes; a shorter `later` fails
 * at its first gap.
 */
export const clawDropsExtend = (earlier: readonly ClawDrop[], later: readonly ClawDrop[]) =>
  earlier.every(({ x, atMs }, index) => later[index]?.x === x && later[index].atMs === atMs);

/** The seeker's game up to some moment. */
export type Search = { elapsedMs: number; drops: ClawDrop[] };
export const NO_SEARCH: Search = { elapsedMs: 0, drops: [] };

/** A time that is no number is left for the replay to find impossible. */
export function parseSearch({ elapsedMs, drops }: Record<string, unknown>): Search | undefined {
  const parsed = parseClawDrops(drops);
  // NaN slips past the check for outdated progress, as every comparison with it is false, and then
  // fails the replay's range check.
  return parsed && { elapsedMs: typeof elapsedMs === "number" ? elapsedMs : Number.NaN, drops: parsed };
}

const hideSecret = z.object({ targetToyId: z.string(), salt: hex64 });
export type ClawHideSecret = z.infer<typeof hideSecret>;
export const parseHideSecret = (value: unknown) => hideSecret.safeParse(value).data;

export type ClawHideMessage = { roundId: string } & (
  | ({ kind: "offer" } & HideRound)
  | { kind: "cancel" | "start" | "restart-request" }
  | ({ kind: "progress"; paused: boolean } & Search)
  | { kind: "ack"; elapsedMs: number }
  | { kind: "pause-request"; paused: boolean }
  | ({ kind: "reveal" } & ClawHideSecret & Search)
);

export type HideRole = "hider" | "seeker";

/**
 * Being a full `Record`, it won't compile if a new kind of message has no sender.
 */
const SENDERS: Record<ClawHideMessage["kind"], HideRole> = {
  offer: "hider",
  cancel: "hider",
  ack: "hider",
  "pause-request": "hider",
  reveal: "hider",
  start: "seeker",
  progress: "seeker",
  "restart-request": "seeker",
};

export const maySend = (role: HideRole, kind: unknown): kind is ClawHideMessage["kind"] =>
  Object.entries(SENDERS).some(([known, sender]) => known === kind && sender === role);
