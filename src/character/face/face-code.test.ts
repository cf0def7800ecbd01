/*
 * Pins the text format in which faces are shared, and what the decoder repairs or refuses. Valid
 * codes come from the encoder, while malformed ones are made by altering a valid code or by
 * wrapping a raw payload.
 */
import { describe, expect, it } from "vitest";
import { decodeFaceCode, encodeFaceCode, FACE_CODE_PREFIX } from "./face-code";
import { randomizeFaceBuilder } from "./face-randomiser";
import { createDefaultFaceBuilderSettings, FACE_BUILDER_PROFILES, perFeature } from "./face-settings";

/**
 * Skips the normalizer that `encodeFaceCode` runs, which would mend a faulty payload before the
 * decoder saw it.
 */
const codeOf = (payload: unknown) => FACE_CODE_PREFIX + btoa(JSON.stringify(payload)).replaceAll("=", "");
const plainCode = encodeFaceCode(createDefaultFaceBuilderSettings());
/**
 * Just enough to pass the decoder's schema; the unknown type ids are left for the normalizer to
 * replace.
 */
const barest = { profile: "avian", base: {}, features: perFeature(() => ({ typeId: "NOT AN ID" })) };

describe("face codes", () => {
  it("keeps the length that other copies of the application write", () => {
    expect(plainCode).toMatch(/^HNFACE1\.eyJwcm9maWxlIjoiaHVtYW4i[\w-]+$/);
    // Eight characters of prefix and 1402 of payload. An additional setting makes the payload
    // longer and fails here.
    expect(plainCode).toHaveLength(1410);
  });

  it.each(FACE_BUILDER_PROFILES)("carries a %s face there and back, also with white space around it", (profile) => {
    let draws = 0;
    // Multiples of the square root of 2 without their whole part: 0.414, 0.828, 0.243 and so on,
    // varied yet the same in each run.
    const face = randomizeFaceBuilder({ profile }, () => (++draws * Math.SQRT2) % 1, { intensity: 1 });
    expect(decodeFaceCode(` \n${encodeFaceCode(face)}\t`)).toEqual(face);
  });

  it("repairs whatever is recognizable as a face", () => {
    expect(decodeFaceCode(codeOf(barest))).toEqual(createDefaultFaceBuilderSettings("avian"));
  });

  // Each case stops at a particular check. The cut at 608 leaves 600 payload characters, a
  // multiple of four, so `atob` succeeds and `JSON.parse` fails; five characters already fail in
  // `atob`. The long note would pass the loose schema, but base64 turns its 12,000 characters into
  // 16,000, and the rest exceeds the limit.
  it.each([
    ["a lower-case prefix", plainCode.replace("HNFACE", "hnface")],
    ["padding", `${plainCode}==`],
    ["no payload", FACE_CODE_PREFIX],
    ["five characters", `${FACE_CODE_PREFIX}eyJhb`],
    ["a code cut short", plainCode.slice(0, 608)],
    ["too much", codeOf({ ...barest, note: "a".repeat(12_000) })],
    ["a list", codeOf([barest])],
    ["an unknown profile", codeOf({ ...barest, profile: "bird" })],
    ["a feature without a type", codeOf({ ...barest, features: { ...barest.features, nose: {} } })],
  ])("refuses %s", (_, code) => expect(decodeFaceCode(code)).toBeNull());
});
