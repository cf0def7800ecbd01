/*
 * Checks untrusted live-share messages against Zod schemas and returns a typed signal, or null for
 * whatever does not fit. For each network mode there is one set of schemas for what desktops send
 * each other and a smaller one for what the renderer hands over, both built from the same offer,
 * answer and candidate fields. Admission of a signal from a peer adds two checks after parsing:
 * the session id and the sender's role.
 */
import { z } from "zod";
import { uuidSchema } from "../identifiers";
import type { CompanionRole, NetworkMode } from "../link-status";
import { isIceCandidate } from "./ice-candidates";
import { sanitizeSessionDescription, type VideoDirection } from "./session-description";

export const LIVE_SIGNAL_VERSION = 1;
/**
 * The highest number is itself allowed. `SignalLine` counts from 0 in each direction, so after
 * sequence 1,000,000 its next signal fails to parse and `emit` returns false until another session
 * is bound.
 */
const MAX_SEQUENCE = 1_000_000;

const rejectReason = z.enum(["declined", "busy", "expired", "unavailable"]);
const stopReason = z.enum([
  "viewer-switched-light",
  "sharer-ended",
  "session-ended",
  "security-ended",
  "transport-failed",
]);
export type LiveStopReason = z.infer<typeof stopReason>;

/**
 * The sanitizer returns null for text it refuses, and the second string check turns that null into
 * a parse failure. An accepted signal carries the rewritten text, not the input.
 */
const description = (direction: VideoDirection) =>
  z
    .string()
    .transform((text) => sanitizeSessionDescription(text, direction))
    .pipe(z.string());

/**
 * Null passes, but an empty string and a missing key do not.
 */
const optionalToken = (maxLength: number) =>
  z
    .string()
    .max(maxLength)
    .regex(/^[^\r\n\0]+$/)
    .nullable();

/**
 * Strict objects refuse unknown keys, so a "request" that also carries a `liveId` fails as a
 * whole.
 */
const signal = <Type extends string, Shape extends z.ZodRawShape>(type: Type, shape: Shape) =>
  z.strictObject({ type: z.literal(type), ...shape });

function schemasFor(mode: NetworkMode) {
  const header = {
    version: z.literal(LIVE_SIGNAL_VERSION),
    sessionId: uuidSchema,
    sequence: z.int().min(0).max(MAX_SEQUENCE),
  };
  const ofRequest = { ...header, requestId: uuidSchema };
  // Only "accept" carries these ids together with a `requestId`, which ties the new share to the
  // request it answers.
  const ofShare = { ...header, liveId: uuidSchema, epoch: uuidSchema };
  const offer = { sdp: description("sendonly") };
  const answer = { sdp: description("recvonly") };
  // The mode matters for the candidate line alone. Index 0 is the only one because a sanitized
  // description has exactly one media section.
  const candidate = {
    candidate: z.string().refine((line) => isIceCandidate(mode, line)),
    sdpMid: optionalToken(64),
    sdpMLineIndex: z.literal(0).nullable(),
    usernameFragment: optionalToken(256),
  };
  return {
    wire: z.discriminatedUnion("type", [
      signal("request", ofRequest),
      signal("cancel-request", ofRequest),
      signal("accept", { ...ofRequest, ...ofShare }),
      signal("reject", { ...ofRequest, reason: rejectReason }),
      signal("offer", { ...ofShare, ...offer }),
      signal("answer", { ...ofShare, ...answer }),
      signal("candidate", { ...ofShare, ...candidate }),
      signal("end-of-candidates", ofShare),
      signal("stop", { ...ofShare, reason: stopReason }),
      signal("stopped", { ...ofShare, reason: stopReason }),
    ]),
    renderer: z.discriminatedUnion("type", [
      signal("offer", offer),
      signal("answer", answer),
      signal("candidate", candidate),
      signal("end-of-candidates", {}),
    ]),
  };
}

/**
 * Built once at load. Both modes have the same shape, so the types below can be inferred from
 * either.
 */
const SCHEMAS = { loopback: schemasFor("loopback"), remote: schemasFor("remote") };

/** What two desktops tell each other to set up and to end a live share. */
export type LiveSignal = z.infer<typeof SCHEMAS.remote.wire>;
export type LiveSignalType = LiveSignal["type"];

/** What the page's video peer hands to the main process, which adds the header and the share's ids. */
export type RendererLiveSignal = z.infer<typeof SCHEMAS.remote.renderer>;

export const parseLiveSignal = (mode: NetworkMode, raw: unknown): LiveSignal | null =>
  SCHEMAS[mode].wire.safeParse(raw).data ?? null;

export const parseRendererSignal = (mode: NetworkMode, raw: unknown): RendererLiveSignal | null =>
  SCHEMAS[mode].renderer.safeParse(raw).data ?? null;

/**
 * The controller is the viewer: it asks and answers, while the receiver accepts and offers. Either
 * side may send "stop", but only the receiver sends "stopped".
 */
const SENT_BY: Readonly<Record<CompanionRole, readonly LiveSignalType[]>> = {
  controller: ["request", "cancel-request", "answer", "candidate", "end-of-candidates", "stop"],
  receiver: ["accept", "reject", "offer", "stopped", "candidate", "end-of-candidates", "stop"],
};

export const canRoleSendLiveSignal = (role: CompanionRole | null, { type }: Pick<LiveSignal, "type">) =>
  role !== null && SENT_BY[role].includes(type);

/** The signal, if it is well formed, names the session and is one that its sender's role may send. */
export function admitLiveSignal(
  mode: NetworkMode,
  raw: unknown,
  from: { role: CompanionRole | null; sessionId: string | null },
): LiveSignal | null {
  // A parsed signal has a UUID as its session id, so with a null `sessionId` nothing is admitted.
  const parsed = parseLiveSignal(mode, raw);
  return parsed && parsed.sessionId === from.sessionId && canRoleSendLiveSignal(from.role, parsed) ? parsed : null;
}
