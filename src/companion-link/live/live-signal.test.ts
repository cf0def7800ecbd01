/*
 * Lays the fields of each table row over one shared header, runs the result through the wire
 * parser in both network modes and compares the modes that accept it with the expected ones. The
 * last test goes through the renderer's parser instead and looks at the text that comes out, since
 * parsing a description also rewrites it.
 */
import { expect, it } from "vitest";
import { candidateSignal, description, HOST_CANDIDATE, uuid } from "../link.fixture";
import { parseLiveSignal, parseRendererSignal } from "./live-signal";

/**
 * A row that sets one of these keys replaces it, so `sequence: 1_000_001` wins over 0. For a
 * "request" the `liveId` and `epoch` given here are themselves the extra keys that make it fail.
 */
const header = { version: 1, sessionId: uuid(1), sequence: 0, liveId: uuid(2), epoch: uuid(3) };
const offer = (sdp: string) => ({ type: "offer", sdp });
/**
 * Only the first match is replaced, and text that the fixture does not contain leaves the
 * candidate unchanged, so a new row must name text that really occurs in it.
 */
const candidate = (old: string, changed: string) => candidateSignal(HOST_CANDIDATE.replace(old, changed));

it.each<[string, object, "both" | "remote" | "neither"]>([
  ["a candidate on 127.0.0.1", candidateSignal(), "both"],
  ["a candidate on ::1", candidate("127.0.0.1", "::1"), "both"],
  ["a candidate on the network", candidate("127.0.0.1", "192.168.1.4"), "remote"],
  ["a TCP candidate", candidate("udp", "TCP"), "remote"],
  ["a reflexive candidate", candidate("host", "srflx"), "remote"],
  ["a candidate that names a second address", candidate("generation 0", "raddr 10.0.0.1 rport 9"), "remote"],
  ["a second component", candidate(" 1 udp", " 2 udp"), "neither"],
  ["port 0", candidate("56567", "0"), "neither"],
  ["a candidate with a second line", candidate("generation", "\na=x"), "neither"],
  ["an endless candidate", candidate("generation", "x".repeat(1000)), "neither"],
  ["a second media line", { ...candidateSignal(), sdpMLineIndex: 1 }, "neither"],
  ["an offer", offer(description("sendonly")), "both"],
  ["an answer", { type: "answer", sdp: description("recvonly") }, "both"],
  ["an offer to receive", offer(description("recvonly")), "neither"],
  ["an answer that also sends", { type: "answer", sdp: description("sendrecv") }, "neither"],
  ["an offer with two directions", offer(description("sendonly", "a=recvonly")), "neither"],
  ["an offer with sound", offer(description("sendonly", "m=audio 9 UDP/TLS/RTP/SAVPF 111")), "neither"],
  ["an offer with an address", offer(description("sendonly", "c=IN IP4 192.168.1.4")), "neither"],
  ["an offer with an RTCP address", offer(description("sendonly", "a=rtcp:9 IN IP4 10.0.0.1")), "neither"],
  ["an offer that hides a line", offer(description("sendonly", `a=x\ra=${HOST_CANDIDATE}`)), "neither"],
  ["an offer without encryption", offer(description("sendonly").replace("a=fingerprint", "a=x")), "neither"],
  ["too long an offer", offer(description("sendonly", `a=${"x".repeat(12_288)}`)), "neither"],
  ["the last sequence", { type: "end-of-candidates", sequence: 1_000_000 }, "both"],
  ["a sequence beyond it", { type: "end-of-candidates", sequence: 1_000_001 }, "neither"],
  ["a request with a share's ids", { type: "request", requestId: uuid(4) }, "neither"],
  ["an id that is no UUID", { type: "end-of-candidates", epoch: "1" }, "neither"],
  ["an unknown reason", { type: "stop", reason: "bored" }, "neither"],
])("judges %s", (_name, fields, passes) => {
  // A refused signal is null, so the filter leaves the accepting modes in the order loopback,
  // remote, as the expected lists have them.
  const modes = (["loopback", "remote"] as const).filter((mode) => parseLiveSignal(mode, { ...header, ...fields }));
  expect(modes).toEqual({ both: ["loopback", "remote"], remote: ["remote"], neither: [] }[passes]);
});

// The input has bare line feeds and the result has CRLF again, so the comparison covers the line
// endings as well as the two removed lines.
it("takes the candidates out of a description", () => {
  const sdp = description("sendonly", `a=${HOST_CANDIDATE}`, "a=end-of-candidates").replaceAll("\r", "");
  expect(parseRendererSignal("remote", offer(sdp))).toEqual(offer(description("sendonly")));
});
