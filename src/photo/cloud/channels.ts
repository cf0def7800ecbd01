import type { StandardPoseCapability } from "../../character/photo/standard-pose-capability";
import { invoke, type } from "../../shell/channel-table";
import type { StandardPoseDiagnostic } from "./diagnostic";
import type { StandardPoseRepairRequest } from "./repair-target";
import type { StandardPoseRequest, StandardPoseResult, StandardPoseSpecies } from "./standard-pose";

const from = ["import"] as const;

export const standardPoseChannels = {
  getStandardPoseCapability: invoke("get-standard-pose-capability", {
    from,
    takes: type<[species?: StandardPoseSpecies]>(),
    answers: type<StandardPoseCapability>(),
  }),
  /** One paid request. It fails with a `QwenImageProviderError`. */
  generateStandardPose: invoke("generate-standard-pose", {
    from,
    takes: type<[request: StandardPoseRequest]>(),
    answers: type<StandardPoseResult>(),
  }),
  /** A request that has been paid for, and whose picture has neither been used nor discarded. */
  getPaidStandardPose: invoke("get-paid-standard-pose", {
    from,
    takes: type<[species: readonly StandardPoseSpecies[]]>(),
    answers: type<StandardPoseRequest | null>(),
  }),
  /** Returns the picture of such a request. This never pays. */
  fetchStandardPose: invoke("fetch-standard-pose", {
    from,
    takes: type<[requestId: string]>(),
    answers: type<StandardPoseResult>(),
  }),
  /** The page is done with the picture: it has become a companion, or the user has discarded it or read that it is lost. */
  settleStandardPose: invoke("settle-standard-pose", { from, takes: type<[requestId: string]>() }),
  /** One paid request. */
  repairStandardPosePart: invoke("repair-standard-pose-part", {
    from,
    takes: type<[request: StandardPoseRepairRequest]>(),
    answers: type<StandardPoseResult>(),
  }),
  /** Ends the waiting for a picture, which is kept when it arrives. Returns whether such a request was running. */
  cancelStandardPose: invoke("cancel-standard-pose", {
    from,
    takes: type<[requestId: string]>(),
    answers: type<boolean>(),
  }),
  recordStandardPoseDiagnostic: invoke("record-standard-pose-diagnostic", {
    from,
    takes: type<[diagnostic: StandardPoseDiagnostic]>(),
  }),
};
