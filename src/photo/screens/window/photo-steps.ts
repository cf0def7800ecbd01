import type { RigDocument } from "../../../rig/document/rig-document";
import type { LocaleRow } from "../../../shell/texts";
import type { StandardPoseProvenance } from "../../cloud/provenance";
import type { StandardPoseSpecies } from "../../cloud/standard-pose";
import type { RecognizedKind, RigVerdict } from "../flow-state";

export interface OpenedPhoto {
  file: File;
  /** The file as it is. */
  dataUrl: string;
  /** A working copy. */
  picture: OffscreenCanvas;
  /** It has no background. */
  isCutOut: boolean;
  /** Somebody in it wears the color of the screen on which the cloud draws. */
  wouldLoseClothes: boolean;
}

/** A cut-out on the standard canvas. */
export interface Candidate {
  dataUrl: string;
  picture: ImageBitmap;
}

export interface RigOrder {
  species: StandardPoseSpecies;
  /** Given for a picture that the cloud drew after the pose guide. */
  guideFacing?: "left" | "right";
  signal: AbortSignal;
  onStage(): void;
}

export interface FinishedRig {
  originalDataUrl: string;
  cutoutDataUrl: string;
  document: RigDocument;
  species: StandardPoseSpecies;
  provenance: StandardPoseProvenance;
  paidRequestId: string | null;
}

/** The work that one kind of subject needs on this device. A fault of the photo is a `MediaRefusal`. */
export interface PhotoSteps {
  open(file: File, signal: AbortSignal): Promise<OpenedPhoto>;
  /** Why a picture from the cloud could not be rigged here, so that nobody pays for one. */
  findCloudObstacle?(): Promise<LocaleRow | null>;
  recognize(photo: OpenedPhoto, signal: AbortSignal): Promise<RecognizedKind>;
  /** Returns the data URL that may be uploaded. */
  prepareUpload(photo: OpenedPhoto, signal: AbortSignal): Promise<string>;
  cutOut(photo: OpenedPhoto, signal: AbortSignal, onProgress: (percent: number) => void): Promise<OffscreenCanvas>;
  normalize(cutout: OffscreenCanvas | string, species: StandardPoseSpecies, signal: AbortSignal): Promise<Candidate>;
  rig(candidate: Candidate, order: RigOrder): Promise<RigVerdict>;
  /** Whether the photo itself shows the pose that its cut-out was refused for. */
  showsPose?(photo: OpenedPhoto, signal: AbortSignal): Promise<boolean>;
  commit(rig: FinishedRig): Promise<unknown>;
}
