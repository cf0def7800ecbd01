// Where a photo stands on its way to a companion, and what the user can do there.
import {
  computeStandardPoseCapability,
  type StandardPoseCapability,
} from "../../character/photo/standard-pose-capability";
import type { RigDocument } from "../../rig/document/rig-document";
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import type { Size } from "../../shell/geometry";
import type { LocaleRow, TextValues } from "../../shell/texts";
import type { StandardPoseProvenance } from "../cloud/provenance";
import type { StandardPoseResult, StandardPoseSpecies } from "../cloud/standard-pose";
import type { ModelAbsence } from "../models/fetched-models";
import type { PhotoSubject, SubjectKind, SubjectTextKey } from "./photo-subjects";
import type { photoStatusTexts } from "./texts/status-texts";

export type CandidateMethod = StandardPoseProvenance["mode"];
export type StatusKey = keyof typeof photoStatusTexts | SubjectTextKey;

/** In "ready" the flow waits for the user: for consent, for another photo, or for an answer to the dialog. */
export type FlowPhase =
  | "idle"
  | "awaiting-confirmation"
  | "preparing"
  | "generating"
  | "rigging"
  | "ready"
  | "preview"
  | "committing"
  | "failed";

/** An absence: nobody is seen, and it may well be an animal, since the model that would tell isn't there. */
export type RecognizedKind = SubjectKind | "unknown" | ModelAbsence;

export interface RigVerdict {
  /** Null for a rig that did not pass. */
  document: RigDocument | null;
  /** What was found, whether it passed or not. Null when the model saw no body at all. */
  skeleton: SkeletonDefinition | null;
  /** Joints that were hard to see have been filled in. */
  isAssisted: boolean;
  /** The pose is right, but the cut-out is torn, or its limbs run together. */
  isCutoutAtFault?: boolean;
}

/** All that belongs to one chosen photo. */
export interface PhotoState {
  phase: FlowPhase;
  /** 0..100, and never falling within one run. */
  progress: number;
  status: { key: StatusKey; values?: TextValues } | null;
  error: LocaleRow | null;
  /** Data URLs: the chosen photo, and the picture that is rigged and committed. */
  photo: string | null;
  candidate: string | null;
  /** The candidate's pixels. */
  canvas: Size | null;
  /** Told before the cloud is paid: clothes of this photo would go with the green screen of its picture. */
  wouldLoseClothes: boolean;
  /** One tick pays for one request. */
  consent: boolean;
  /** Set when the photo's only request is sent, whatever comes of it. */
  isAttemptUsed: boolean;
  /** The id of the paid request whose picture is kept, or can still be fetched. */
  order: string | null;
  generated: StandardPoseResult | null;
  verdict: RigVerdict | null;
  /** What the photo shows instead of this screen's subject. */
  mismatch: RecognizedKind | null;
}

export interface FlowState extends PhotoState {
  capability: StandardPoseCapability;
  method: CandidateMethod;
  species: StandardPoseSpecies;
  /** Why this device could do nothing with a picture from the cloud. None is offered then. */
  cloudObstacle: LocaleRow | null;
  /** Where an animal that the cloud draws is to look. */
  facing: "left" | "right";
}

export const NO_PHOTO: PhotoState = {
  phase: "idle",
  progress: 0,
  status: null,
  error: null,
  photo: null,
  candidate: null,
  canvas: null,
  wouldLoseClothes: false,
  consent: false,
  isAttemptUsed: false,
  order: null,
  generated: null,
  verdict: null,
  mismatch: null,
};

export function initialFlowState({ species }: PhotoSubject): FlowState {
  const capability = computeStandardPoseCapability(null);
  return {
    ...NO_PHOTO,
    capability,
    cloudObstacle: null,
    method: "local-direct",
    species: species[0],
    facing: "left",
  };
}

/** The percentage at which the joints have been looked for and the rig is being built. */
export const RIGGING_PROGRESS = 72;

export const usesCloud = ({ method }: FlowState) => method === "qwen-standard-pose";
export const isWorking = ({ phase }: FlowState) =>
  phase === "preparing" || phase === "generating" || phase === "rigging";
export const isBusy = (state: FlowState) => isWorking(state) || state.phase === "committing";

/** The user has confirmed the photo, so a changed choice is worked out at once. */
export const hasStarted = ({ phase, photo }: FlowState) => photo !== null && phase !== "awaiting-confirmation";

/** A picture is paid for that has not arrived. Fetching it costs nothing. */
export const canFetchPicture = ({ order, generated }: FlowState) => order !== null && !generated;

/** The cloud has nothing more to give for this photo. */
export const isCloudSpent = (state: FlowState) =>
  state.isAttemptUsed && !state.generated?.backgroundCompliant && !canFetchPicture(state);

/** A paid picture is on its way, or is there and may still become a companion. */
export const isPaidPictureAtStake = (state: FlowState) =>
  state.phase === "generating" ||
  canFetchPicture(state) ||
  (state.generated?.backgroundCompliant === true && state.verdict?.document !== null);

/** Whether a finished photo is only here. One that the cloud has drawn is kept, and made ready again. */
export const isUnsavedPhoto = (state: FlowState) => state.phase === "preview" && !usesCloud(state);

export function canChooseMethod(state: FlowState, method: CandidateMethod): boolean {
  if (isBusy(state)) return false;
  // A picture that has been paid for is not thrown away by a click.
  if (method === "local-direct") return !state.generated?.backgroundCompliant;
  return state.capability.configured && !isCloudSpent(state);
}

/** The animal's type and its facing are part of the request. */
export const canDescribeAnimal = (state: FlowState) => !isBusy(state) && !state.isAttemptUsed;

/** Whether the steps that cost nothing can be run again after they have failed or been cancelled. */
export function canRetry(state: FlowState): boolean {
  if (!hasStarted(state) || (state.phase !== "failed" && state.phase !== "ready")) return false;
  if (usesCloud(state) && state.isAttemptUsed) return !isCloudSpent(state);
  return state.phase === "failed" && !state.verdict;
}

export type NextStep = "choose" | "start" | "cancel" | "generate" | "retry" | "change" | "commit" | "saving";

/** The one thing that the screen's big button does. */
export function nextStep(state: FlowState): NextStep {
  if (state.phase === "committing") return "saving";
  if (isWorking(state)) return "cancel";
  if (!state.photo) return "choose";
  if (state.phase === "awaiting-confirmation") return "start";
  if (state.phase === "preview") return "commit";
  if (state.capability.configured && !state.isAttemptUsed && !state.mismatch && !state.verdict?.isCutoutAtFault)
    return "generate";
  return (state.generated || canFetchPicture(state)) && !state.verdict && canRetry(state) ? "retry" : "change";
}

/** Which of the four steps is marked: photo, pose, rig, confirmation. */
export function stepIndex(state: FlowState): number {
  if (state.phase === "preview" || state.phase === "committing") return 3;
  if (!hasStarted(state)) return 0;
  return state.progress >= RIGGING_PROGRESS ? 2 : 1;
}
