/*
 * Decides which ICE candidates are acceptable in each network mode. A candidate line is first
 * checked for form and length, then its parsed type, protocol and address go through the same rule
 * that judges a single end.
 */
import type { NetworkMode } from "../link-status";

export const ICE_CANDIDATE_MAX_LENGTH = 1024;
const ICE_CANDIDATE_MIN_LENGTH = 24;

/** How many candidates each side may send for one share. */
export const MAX_CANDIDATES_PER_SHARE = 24;

/**
 * Compares exact text, so other spellings of a loopback address don't count.
 */
export const isLoopbackAddress = (address: unknown) => address === "127.0.0.1" || address === "::1";

export interface CandidateEnd {
  type: unknown;
  protocol: unknown;
  address: unknown;
}

/** Where video may flow: anywhere with a relay, and without one only within this computer. */
export function isAllowedEnd(mode: NetworkMode, end: CandidateEnd): boolean {
  const protocol = String(end.protocol).toLowerCase();
  if (mode === "loopback") return end.type === "host" && protocol === "udp" && isLoopbackAddress(end.address);
  return ["host", "srflx", "prflx", "relay"].includes(String(end.type)) && ["udp", "tcp"].includes(protocol);
}

/**
 * Takes only component 1, and captures protocol, address, port and type in that order.
 */
const CANDIDATE_LINE = /^candidate:\S*\s+1\s+(\S+)\s+\d+\s+(\S{1,255})\s+(\d{1,5})\s+typ\s+(\S+)/;

export function isIceCandidate(mode: NetworkMode, line: unknown): line is string {
  if (typeof line !== "string" || /[\r\n\0]/.test(line)) return false;
  if (line.length < ICE_CANDIDATE_MIN_LENGTH || line.length > ICE_CANDIDATE_MAX_LENGTH) return false;
  // Without a match all four are undefined, and the port check below fails because
  // Number(undefined) is NaN.
  const [, protocol, address, port, type] = CANDIDATE_LINE.exec(line.trim()) ?? [];
  const namesAnotherAddress = line.split(/\s+/).some((field) => field === "raddr" || field === "rport");
  if (mode === "loopback" && namesAnotherAddress) return false;
  return Number(port) >= 1 && Number(port) <= 65_535 && isAllowedEnd(mode, { type, protocol, address });
}
