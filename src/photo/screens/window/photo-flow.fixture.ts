/*
 * Sets up a photo flow for tests, with mocked steps, a mocked cloud and a clock moved by hand. The
 * opener builds these tools, opens the flow and selects a photo unless opening has already brought
 * one. It returns the mocks beside the flow, so a test can replace a single call and then look at
 * what was handed over. Results are short texts such as "normalized cutout", which show the path a
 * picture took.
 */
import { vi } from "vitest";
import { computeStandardPoseCapability } from "../../../character/photo/standard-pose-capability";
import type { RigDocument } from "../../../rig/document/rig-document";
import { ManualClock } from "../../../shell/manual-clock.fixture";
import type { LocaleRow } from "../../../shell/texts";
import {
  STANDARD_POSE_PROMPT_VERSION,
  type StandardPoseRequest,
  type StandardPoseResult,
} from "../../cloud/standard-pose";
import { nextStep, type RigVerdict } from "../flow-state";
import type { PhotoSubject } from "../photo-subjects";
import { PhotoFlow } from "./photo-flow";
import type { PhotoSteps } from "./photo-steps";
import type { FlowTools } from "./rigging-run";

/**
 * Only the rig's id is filled in, enough for a flow whose steps are mocked. The cast hides the
 * absent fields.
 */
export const PASSED: RigVerdict = { document: { rigId: "rig" } as RigDocument, skeleton: null, isAssisted: false };
/**
 * A null document is what marks a pose as one that can't be rigged.
 */
export const REJECTED: RigVerdict = { ...PASSED, document: null };

/**
 * The content is no real image. Name and type are what the tests vary.
 */
export const photoFile = (name = "me.png", type = "image/png") => new File(["pixels"], name, { type });

/**
 * Echoes the request's id, species and facing, so an answer belongs to its question. It passes the
 * background check unless a test overrides that.
 */
export function poseFor({ requestId, species, facing }: StandardPoseRequest): StandardPoseResult {
  const terms = { provider: "qwen", model: "wan2.6-image", region: "beijing", estimatedUsd: 0.03 } as const;
  const picture = { dataUrl: "generated", width: 1024, height: 1536, backgroundCompliant: true };
  return {
    schemaVersion: 2,
    promptVersion: STANDARD_POSE_PROMPT_VERSION,
    requestId,
    species,
    facing,
    ...terms,
    ...picture,
  };
}

/** What the main process remembers of a request that was paid for. */
export const PAID: StandardPoseRequest = {
  requestId: "paid-request",
  sourceDataUrl: "data:image/png;base64,cGl4ZWxz",
  species: "human",
  facing: "front",
};

/** An open screen with a chosen photo, whose steps all succeed at once. Pictures are words that tell where they came from. */
export async function openFlow(
  subject: PhotoSubject,
  { hasCloud = false, paid = null as StandardPoseRequest | null, obstacle = null as LocaleRow | null } = {},
) {
  // One empty object stands for each canvas. The normalize step compares by identity with it to
  // tell a cut-out from a cloud picture.
  const canvas = {} as OffscreenCanvas;
  const steps = {
    open: vi.fn<PhotoSteps["open"]>(async (file) => ({
      file,
      dataUrl: file.name,
      picture: canvas,
      isCutOut: false,
      wouldLoseClothes: false,
    })),
    findCloudObstacle: vi.fn<NonNullable<PhotoSteps["findCloudObstacle"]>>(async () => obstacle),
    recognize: vi.fn<PhotoSteps["recognize"]>(async () => subject.kind),
    prepareUpload: vi.fn<PhotoSteps["prepareUpload"]>(async ({ dataUrl }) => `small ${dataUrl}`),
    cutOut: vi.fn<PhotoSteps["cutOut"]>(async () => canvas),
    normalize: vi.fn<PhotoSteps["normalize"]>(async (source) => ({
      dataUrl: `normalized ${source === canvas ? "cutout" : source}`,
      picture: {} as ImageBitmap,
    })),
    rig: vi.fn<PhotoSteps["rig"]>(async (_, { onStage }) => {
      // Reports the stage as a real rigging would, so the flow's progress and diagnostics move on.
      onStage();
      return PASSED;
    }),
    compareCutout: vi.fn<NonNullable<PhotoSteps["compareCutout"]>>(async () => ({
      showsPose: false,
      hasLostLimb: false,
    })),
    commit: vi.fn<PhotoSteps["commit"]>(async () => {}),
  };
  // By default each call succeeds and getPaidStandardPose finds nothing.
  const cloud = {
    // The real capability function is used, so the flow sees the shape the app gives it.
    getStandardPoseCapability: async () => computeStandardPoseCapability(hasCloud ? { region: "beijing" } : null),
    generateStandardPose: vi.fn(async (request: StandardPoseRequest) => poseFor(request)),
    getPaidStandardPose: vi.fn<FlowTools["cloud"]["getPaidStandardPose"]>(async () => paid),
    fetchStandardPose: vi.fn(async (requestId: string) => poseFor({ ...PAID, requestId })),
    settleStandardPose: vi.fn(async (_requestId: string) => {}),
    cancelStandardPose: vi.fn(async (_requestId: string) => true),
    recordStandardPoseDiagnostic: vi.fn<FlowTools["cloud"]["recordStandardPoseDiagnostic"]>(async () => {}),
  };
  const clock = new ManualClock();
  // Ids count up from request-1 for each opened flow, which lets tests name them exactly.
  let requests = 0;
  const flow = new PhotoFlow({ subject, steps, cloud, clock, newRequestId: () => `request-${++requests}` });
  await flow.open();
  if (!flow.store.state.photo) await flow.select(photoFile());
  return { flow, steps, cloud, clock, state: () => flow.store.state, next: () => nextStep(flow.store.state) };
}
