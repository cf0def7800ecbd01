// The messages by which two desktops agree on a data channel. They travel through the hub, whose inputs are small.
import { z } from "zod";
import type { GameProtocol } from "../game-inputs";

export const FISHING_DUEL_PROTOCOL = "fishing-duel-v1";
export const FISHING_DUEL: GameProtocol = { gameId: "fishing", protocol: FISHING_DUEL_PROTOCOL };

const SIGNAL_CHUNK_CHARS = 480;
const MAX_DESCRIPTION_CHARS = 32_000;
const MAX_CANDIDATE_CHARS = 1750;
const MAX_ASSEMBLIES = 2;

const negotiationId = z.string().regex(/^[0-9a-f]{32}$/);
const chunk = z.string().max(SIGNAL_CHUNK_CHARS);
const inRound = { roundId: negotiationId, requestId: negotiationId };
const total = z
  .int()
  .min(1)
  .max(Math.ceil(MAX_DESCRIPTION_CHARS / SIGNAL_CHUNK_CHARS));

const fishingDuelSignal = z.discriminatedUnion("kind", [
  z.object({ kind: z.literal("hello"), requestId: negotiationId }),
  z.object({ kind: z.literal("reconnect"), requestId: negotiationId }),
  z
    .object({ kind: z.enum(["offer", "answer"]), ...inRound, index: z.int().min(0), total, chunk })
    .refine((part) => part.index < part.total),
  z.object({ kind: z.literal("ice"), ...inRound, candidateParts: z.array(chunk).min(1).max(4) }),
]);
export type FishingDuelSignal = z.infer<typeof fishingDuelSignal>;
export type DescriptionSignal = Extract<FishingDuelSignal, { chunk: string }>;
export const parseDuelSignal = (value: unknown) => fishingDuelSignal.safeParse(value).data;

/** The guest names the request, and the host each offer that it makes for it. */
export interface NegotiationRound {
  roundId: string;
  requestId: string;
}

function split(text: string, maxChars: number): string[] {
  if (!text || text.length > maxChars) throw new Error("Invalid fishing session description");
  const length = Math.ceil(text.length / SIGNAL_CHUNK_CHARS);
  return Array.from({ length }, (_, index) => text.slice(index * SIGNAL_CHUNK_CHARS, (index + 1) * SIGNAL_CHUNK_CHARS));
}

export const buildDescriptionSignals = (
  kind: "offer" | "answer",
  round: NegotiationRound,
  sdp: string,
): DescriptionSignal[] =>
  split(sdp, MAX_DESCRIPTION_CHARS).map((part, index, all) => ({
    kind,
    ...round,
    index,
    total: all.length,
    chunk: part,
  }));

export const buildIceSignal = (round: NegotiationRound, candidate: object): FishingDuelSignal => ({
  kind: "ice",
  ...round,
  candidateParts: split(JSON.stringify(candidate), MAX_CANDIDATE_CHARS),
});

const iceCandidate = z.object({
  candidate: z.string().startsWith("candidate:"),
  sdpMid: z.string().nullish(),
  sdpMLineIndex: z.int().nullish(),
  usernameFragment: z.string().nullish(),
});
export type DuelCandidate = z.infer<typeof iceCandidate>;

/** Undefined for a text that is too long or no JSON. */
export function parseJsonWithin(text: string, maxChars: number): unknown {
  try {
    return text.length <= maxChars ? JSON.parse(text) : undefined;
  } catch {
    return undefined;
  }
}

export const joinCandidate = (parts: readonly string[]) =>
  iceCandidate.safeParse(parseJsonWithin(parts.join(""), MAX_CANDIDATE_CHARS)).data;

/** A friend may open a data channel, and neither sound nor pictures. */
const isDataOnly = (sdp: string) =>
  sdp.startsWith("v=0\r\n") && sdp.includes("m=application ") && !/m=(audio|video) /.test(sdp);

/** Puts the chunks of one round's description together, in whatever order and however often they come. */
export class DescriptionAssembly {
  readonly #chunksByTotal = new Map<number, Map<number, string>>();

  /** Returns the description once it is whole and acceptable. */
  add(part: DescriptionSignal): string | null {
    const known = this.#chunksByTotal.get(part.total);
    if (!known && this.#chunksByTotal.size >= MAX_ASSEMBLIES) return null;
    const chunks = (known ?? new Map<number, string>()).set(part.index, part.chunk);
    this.#chunksByTotal.set(part.total, chunks);
    if (chunks.size < part.total) return null;
    const sdp = Array.from({ length: part.total }, (_, index) => chunks.get(index)).join("");
    return isDataOnly(sdp) ? sdp : null;
  }
}
