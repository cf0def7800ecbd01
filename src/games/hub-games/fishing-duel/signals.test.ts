/*
 * Checks that session descriptions and ICE candidates survive being cut into small signals and
 * joined again, and that malformed signals are dropped. The description test sends the built parts
 * through the parser and then a fresh assembly, so the cutting, the schema and the joining have to
 * agree on chunk size and limits.
 */
import { expect, it } from "vitest";
import {
  buildDescriptionSignals,
  buildIceSignal,
  DescriptionAssembly,
  joinCandidate,
  parseDuelSignal,
} from "./signals";

const round = { roundId: "a".repeat(32), requestId: "b".repeat(32) };
const sdpOf = (length: number, media = "application") =>
  `v=0\r\nm=application 9\r\nm=${media} 9\r\n`.padEnd(length, "0123456");

/**
 * Reversing makes the last chunk arrive first, and that chunk is also added twice. The result
 * lists each non-null return of the assembly, so a single entry proves that the description was
 * completed exactly once.
 */
function carried(sdp: string) {
  const assembly = new DescriptionAssembly();
  const parts = buildDescriptionSignals("offer", round, sdp).reverse();
  expect(parts.map(parseDuelSignal)).toEqual(parts);
  return [parts[0]!, ...parts].map((part) => assembly.add(part)).filter((whole) => whole !== null);
}

it("carries a description in chunks that come repeated and out of order, but none that is too long or has sound", () => {
  // 481 characters need two chunks, of 480 and 1. 32,000 need 67, the highest total the schema
  // allows.
  for (const length of [481, 32_000]) expect(carried(sdpOf(length))).toEqual([sdpOf(length)]);
  expect(carried(sdpOf(900, "audio"))).toEqual([]);
  expect(() => carried(sdpOf(32_001))).toThrow("Invalid fishing session description");
});

/**
 * A valid signal by itself, so the rows built on it fail for the one field they change.
 */
const offer = { kind: "offer", ...round, index: 0, total: 1, chunk: "v" };
it.each([
  { ...offer, total: 68 },
  { ...offer, index: 1 },
  { ...offer, chunk: "v".repeat(481) },
  { kind: "hello", requestId: "A".repeat(32) },
  { kind: "ice", ...round, candidateParts: Array(5).fill("") },
])("drops malformed signal %#", (signal) => {
  expect(parseDuelSignal(signal)).toBeUndefined();
});

it("carries a long candidate, and drops what is none", () => {
  const candidate = { candidate: "candidate:".padEnd(1000, "1"), sdpMid: "0" };
  // The JSON is a little over 1000 characters, so it travels in three parts.
  const signal = buildIceSignal(round, candidate);
  expect(signal.kind === "ice" && joinCandidate(signal.candidateParts)).toEqual(candidate);
  for (const text of ['{"candidate":"other"}', "{", "null"]) expect(joinCandidate([text])).toBeUndefined();
});
