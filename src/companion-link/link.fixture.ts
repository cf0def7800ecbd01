/*
 * Supplies small, repeatable link data for tests: ids, an ICE candidate, a session description, a
 * request signal and callbacks that record what they are told. The functions build a new value at
 * each call, so tests don't share objects through them.
 */
import type { CompanionCommand } from "./commands/companion-command";
import type { CompanionTransportOptions } from "./companion-transport";
import type { LocalDevCompanionStatus } from "./link-status";
import type { LiveSignal } from "./live/live-signal";
import type { VideoDirection } from "./live/session-description";

/**
 * uuid(7) ends in 000000000007. The fixed 4 and 8 are there because uuidSchema checks those two
 * places.
 */
export const uuid = (number: number) => `00000000-0000-4000-8000-${String(number).padStart(12, "0")}`;

export const HOST_CANDIDATE = "candidate:1 1 udp 2122260223 127.0.0.1 56567 typ host generation 0";

export const candidateSignal = (candidate = HOST_CANDIDATE) =>
  ({ type: "candidate", candidate, sdpMid: "0", sdpMLineIndex: 0, usernameFragment: null }) as const;

/**
 * SDP lines end in CRLF; the empty last item gives the final line its ending too. Extra lines come
 * after the direction.
 */
export const description = (direction: VideoDirection | "sendrecv", ...more: string[]) =>
  [
    "v=0",
    "m=video 9 UDP/TLS/RTP/SAVPF 96",
    "c=IN IP4 0.0.0.0",
    "a=rtcp:9 IN IP4 0.0.0.0",
    "a=ice-ufrag:abcd",
    "a=ice-pwd:efgh",
    "a=fingerprint:sha-256 00",
    "a=rtcp-mux",
    `a=${direction}`,
    ...more,
    "",
  ].join("\r\n");

export const requestSignal = (sessionId: string | null) =>
  ({ version: 1, type: "request", sessionId, requestId: uuid(7), sequence: 0 }) as const;

/** A transport's callbacks, and all that they have been told. */
export function listeningDesktop() {
  const heard = {
    commands: [] as CompanionCommand[],
    statuses: [] as LocalDevCompanionStatus[],
    signals: [] as LiveSignal[],
  };
  const callbacks: CompanionTransportOptions = {
    canPlay: () => true,
    onCommand: (command) => void heard.commands.push(command),
    onStatus: (status) => heard.statuses.push(status),
    onLiveSignal: (signal) => heard.signals.push(signal),
  };
  // The callbacks write into the same arrays that are returned as heard, so a test can read them
  // after any call.
  return { heard, callbacks };
}
