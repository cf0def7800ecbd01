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

export interface CutoutComparison {
  /** Whether the photo shows the pose that can be rigged. */
  showsPose: boolean;
  /** Whether the cut-out lacks an arm or a leg, or some of it. */
  hasLostLimb: boolean;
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
  /** Looks at the photo itself, whose cut-out was refused. */
  compareCutout?(photo: OpenedPhoto, cutout: OffscreenCanvas, signal: AbortSignal): Promise<CutoutComparison>;
  commit(rig: FinishedRig): Promise<unknown>;
}
