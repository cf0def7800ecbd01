import type { RigDocument } from "../../rig/document/rig-document";
import { invoke, type } from "../../shell/channel-table";
import type { AnimalSpecies } from "../animal/keypoints";
import type { StandardPoseProvenance } from "../cloud/provenance";
import type { StandardPoseSpecies } from "../cloud/standard-pose";

export interface StandardPhotoRigCommit {
  /** The photo as the user chose it. */
  originalDataUrl: string;
  /** A PNG of the subject on the standard canvas. */
  cutoutDataUrl: string;
  document: RigDocument;
  species: StandardPoseSpecies;
  provenance: StandardPoseProvenance;
  /** The request by which the cut-out was paid for. With the companion made, its picture need not be kept any longer. */
  paidRequestId: string | null;
}

/** Each makes a photo the companion's body, returns the stored document, and closes the import window. */
export const photoCommitChannels = {
  commitStandardPhotoRig: invoke("commit-standard-photo-rig", {
    from: ["import"],
    takes: type<[commit: StandardPhotoRigCommit]>(),
    answers: type<RigDocument>(),
  }),
  commitAnimalPhotoRig: invoke("commit-animal-photo-rig", {
    from: ["import"],
    shape: (cutoutDataUrl: string, document: RigDocument, species: AnimalSpecies, paidRequestId: string | null) => ({
      cutoutDataUrl,
      document,
      species,
      paidRequestId,
    }),
    answers: type<RigDocument>(),
  }),
};
