import { expect, it } from "vitest";
import { PASSED, videoAction } from "./video.fixture";
import { parseUltraVideoAction } from "./video-action";
import { createUltraVideoActionPack, parseUltraVideoActionPack } from "./video-pack";
import {
  parseUltraVideoFinalizeRequest,
  parseUltraVideoGenerationRequest,
  parseUltraVideoUploadRequest,
} from "./video-requests";

const ACTION = videoAction("wave");
const PACK = { ...createUltraVideoActionPack("pack", "character", new Date(0)), actions: [ACTION] };
const GENERATION = {
  requestId: "r",
  displayName: "Wave",
  loop: false,
  sourceImageDataUrl: "data:image/png;base64,AAA=",
  prompt: "Wave",
  durationSeconds: 2,
  width: 720,
  height: 1280,
  cloudConsent: true,
  rightsConfirmed: true,
};
const UPLOAD = {
  displayName: "Wave",
  loop: false,
  fileName: "a.webm",
  mimeType: "video/webm",
  videoData: Uint8Array.of(0x1a, 0x45, 0xdf, 0xa3, ...Array(8).fill(0)),
  sourceDurationSeconds: 20,
  width: 720,
  height: 1280,
  frameRate: 30,
  trimStartSeconds: 0,
  trimEndSeconds: 15,
  rightsConfirmed: true,
};

const KINDS = {
  action: [parseUltraVideoAction, ACTION],
  pack: [parseUltraVideoActionPack, PACK],
  generation: [parseUltraVideoGenerationRequest, GENERATION],
  upload: [parseUltraVideoUploadRequest, UPLOAD],
  verdict: [parseUltraVideoFinalizeRequest, { actionId: "wave", quality: PASSED }],
} as const;

const withUrl = (videoUrl: string) => ({ runtimeAsset: { ...ACTION.runtimeAsset, videoUrl } });

it.each<[keyof typeof KINDS, object]>([
  ["action", { unheardOf: 1 }],
  ["action", { displayName: "Bell\u0007" }],
  ["action", { durationSeconds: 5.011 }],
  ["action", { trim: { startSeconds: 16, endSeconds: 21 } }],
  ["action", { quality: { ...PASSED, status: "pending" } }],
  ["action", { quality: { ...PASSED, status: "failed" } }],
  ["action", { quality: { ...PASSED, issueCodes: ["drift"] } }],
  ["action", { provenance: { ...ACTION.provenance, prompt: "Wave" } }],
  ["action", { provenance: { ...ACTION.provenance, originalFileName: "../a.mp4" } }],
  ["action", withUrl("file:///a.mp4")],
  ["action", withUrl("https://me:secret@files.test/a.mp4")],
  ["action", withUrl("no address")],
  ["pack", { actions: [ACTION, ACTION] }],
  ["pack", { updatedAt: "2026-01-01T00:00:00Z" }],
  ["pack", { createdAt: "2026-01-01T00:00:00.000Z" }],
  ["generation", { requestId: " r" }],
  ["generation", { durationSeconds: 2.5 }],
  ["generation", { cloudConsent: "true" }],
  ["generation", { prompt: "Like data:image/png;base64,AAAA" }],
  ["generation", { sourceImageDataUrl: "data:image/jpg;base64,AAAA" }],
  ["generation", { sourceImageDataUrl: "data:image/png;base64,AAA" }],
  ["upload", { mimeType: "video/mp4" }],
  ["upload", { videoData: "bytes" }],
  ["upload", { trimEndSeconds: 15.02 }],
  ["verdict", { quality: { ...PASSED, status: "warning", issueCodes: ["drift"] } }],
])("refuses as %s: %j", (kind, change) => {
  const [parse, valid] = KINDS[kind];
  expect(parse(valid)).toEqual(valid);
  expect(parse({ ...valid, ...change })).toBeNull();
});

it("tidies what it takes", () => {
  expect(parseUltraVideoAction({ ...ACTION, displayName: " Big\t\twave " })?.displayName).toBe("Big wave");
  expect(parseUltraVideoGenerationRequest({ ...GENERATION, negativePrompt: "  " })).toEqual(GENERATION);
  expect(parseUltraVideoUploadRequest({ ...UPLOAD, frameRate: "30", videoData: UPLOAD.videoData.buffer })).toEqual(
    UPLOAD,
  );
});

it("takes the largest picture, and no byte more", () => {
  const ofEnd = (end: string) => ({
    ...GENERATION,
    sourceImageDataUrl: `data:image/png;base64,${"AAAA".repeat(11_184_810)}${end}`,
  });
  expect(["AAA=", "AAAA"].map((end) => parseUltraVideoGenerationRequest(ofEnd(end)) !== null)).toEqual([true, false]);
});
