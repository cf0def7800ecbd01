import type { FullBodyReferenceResult } from "../photo/cloud/full-body-reference";
import { invoke, push, type } from "../shell/channel-table";
import type { UltraVideoAction } from "./records/video-action";
import type { UltraVideoActionPack } from "./records/video-pack";
import type {
  FullBodyOrder,
  StoredCharacter,
  UltraVideoCharacterMother,
  UltraVideoCharacterMotherRequest,
  UltraVideoFinalizeRequest,
  UltraVideoFullBodyRequest,
  UltraVideoGenerationRequest,
  UltraVideoTaskFailure,
  UltraVideoUploadRequest,
} from "./records/video-requests";
import type { UltraVideoTask, VideoCancelResult } from "./records/video-task";

const SCREEN = ["import"] as const;
const VIEWERS = ["pet", "import", "controlPanel"] as const;

export interface VideoCapability {
  configured: boolean;
  model: string;
  resolution: string;
  region: "beijing" | "singapore" | null;
}

export const videoPlaybackChannels = {
  getPlayableVideoActions: invoke("get-playable-video-actions", {
    from: ["controlPanel"],
    answers: type<UltraVideoAction[]>(),
  }),
  /** Returns whether the action was played. */
  triggerUltraVideoAction: invoke("trigger-ultra-video-action", {
    from: ["controlPanel"],
    takes: type<[actionId: string]>(),
    answers: type<boolean>(),
  }),
  /** Null: back to the default video. */
  onPlayUltraVideoAction: push("play-ultra-video-action", {
    to: ["pet"],
    carries: type<[action: UltraVideoAction | null]>(),
  }),
};

/** The active companion's actions. A rejection's message is an error code, here and in the tables below. */
export const videoPackChannels = {
  getUltraVideoActionPack: invoke("get-ultra-video-action-pack", {
    from: VIEWERS,
    answers: type<UltraVideoActionPack>(),
  }),
  /** Whether the next action will be the first of the confirmed character, and bring it on the desktop. */
  isFirstUltraVideoAction: invoke("is-first-ultra-video-action", { from: SCREEN, answers: type<boolean>() }),
  /** The action stays pending until it is finalized or deleted. */
  saveUploadedUltraVideoAction: invoke("save-uploaded-ultra-video-action", {
    from: SCREEN,
    takes: type<[upload: UltraVideoUploadRequest]>(),
    answers: type<UltraVideoAction>(),
  }),
  /** Puts an action that has passed its review on the desktop. */
  finalizeUltraVideoAction: invoke("finalize-ultra-video-action", {
    from: SCREEN,
    takes: type<[verdict: UltraVideoFinalizeRequest]>(),
    answers: type<UltraVideoAction>(),
  }),
  getStoredVideoCharacters: invoke("get-stored-video-characters", { from: SCREEN, answers: type<StoredCharacter[]>() }),
  /** Brings a character back with one of its videos, which costs nothing. */
  returnUltraVideoActionToDesktop: invoke("return-ultra-video-action-to-desktop", {
    from: SCREEN,
    takes: type<[actionId: string]>(),
    answers: type<void>(),
  }),
  /** Returns whether there was such an action. */
  deleteUltraVideoAction: invoke("delete-ultra-video-action", {
    from: SCREEN,
    takes: type<[actionId: string]>(),
    answers: type<boolean>(),
  }),
  /** Gives up the actions whose files are damaged, so that the pack can be used again. */
  repairUltraVideoActionPack: invoke("repair-ultra-video-action-pack", { from: SCREEN, answers: type<void>() }),
  onUltraVideoActionPackUpdated: push("ultra-video-action-pack-updated", { to: VIEWERS }),
};

/** The pictures from which a character's videos are made. */
export const videoReferenceChannels = {
  getUltraVideoCharacterMother: invoke("get-ultra-video-character-mother", {
    from: SCREEN,
    answers: type<UltraVideoCharacterMother | null>(),
  }),
  /** A character that has given way to another one since its videos were made or ordered. */
  getFormerVideoCharacter: invoke("get-former-video-character", {
    from: SCREEN,
    takes: type<[cutoutSha256: string]>(),
    answers: type<UltraVideoCharacterMother | null>(),
  }),
  saveUltraVideoCharacterMother: invoke("save-ultra-video-character-mother", {
    from: SCREEN,
    takes: type<[pictures: UltraVideoCharacterMotherRequest]>(),
    answers: type<UltraVideoCharacterMother>(),
  }),
  /** The character's cutout, as a PNG data URL. */
  getUltraVideoReferenceImage: invoke("get-ultra-video-reference-image", {
    from: SCREEN,
    answers: type<string | null>(),
  }),
};

export const videoFullBodyChannels = {
  /** Pays for one picture, unless there is one of the same photo already. */
  generateUltraVideoFullBody: invoke("generate-ultra-video-full-body", {
    from: SCREEN,
    takes: type<[request: UltraVideoFullBodyRequest]>(),
    answers: type<FullBodyReferenceResult>(),
  }),
  /** Ends the waiting for a picture, which is kept when it arrives. Returns whether the request was still running. */
  cancelUltraVideoFullBodyGeneration: invoke("cancel-ultra-video-full-body-generation", {
    from: SCREEN,
    takes: type<[requestId: string]>(),
    answers: type<boolean>(),
  }),
  /** The latest first. */
  getUltraVideoFullBodyOrders: invoke("get-ultra-video-full-body-orders", {
    from: SCREEN,
    answers: type<FullBodyOrder[]>(),
  }),
  giveUpUltraVideoFullBody: invoke("give-up-ultra-video-full-body", {
    from: SCREEN,
    takes: type<[requestId: string]>(),
    answers: type<void>(),
  }),
  /** The picture of an order has come after the waiting for it had ended. */
  onUltraVideoFullBodyArrived: push("ultra-video-full-body-arrived", {
    to: SCREEN,
    carries: type<[requestId: string]>(),
  }),
};

/** Returns the task unchanged when its status does not allow the step. */
const stepOfTask = (channel: string) =>
  invoke(channel, { from: SCREEN, takes: type<[jobId: string]>(), answers: type<UltraVideoTask>() });

export const videoTaskChannels = {
  getUltraVideoCapability: invoke("get-ultra-video-capability", { from: SCREEN, answers: type<VideoCapability>() }),
  /** The latest change first. */
  listUltraVideoTasks: invoke("list-ultra-video-tasks", {
    from: ["import", "controlPanel"],
    answers: type<UltraVideoTask[]>(),
  }),
  /** Returns the task that will make the action, or is making it already. */
  generateUltraVideoAction: invoke("generate-ultra-video-action", {
    from: SCREEN,
    takes: type<[request: UltraVideoGenerationRequest]>(),
    answers: type<UltraVideoTask>(),
  }),
  cancelUltraVideoGeneration: invoke("cancel-ultra-video-generation", {
    from: SCREEN,
    takes: type<[requestId: string]>(),
    answers: type<VideoCancelResult>(),
  }),
  resumeUltraVideoTask: stepOfTask("resume-ultra-video-task"),
  recheckUltraVideoTask: stepOfTask("recheck-ultra-video-task"),
  /** Returns a new task, which is paid for anew. */
  retryUltraVideoTask: stepOfTask("retry-ultra-video-task"),
  failUltraVideoTask: invoke("fail-ultra-video-task", {
    from: SCREEN,
    takes: type<[failure: UltraVideoTaskFailure]>(),
    answers: type<UltraVideoTask>(),
  }),
  onUltraVideoTaskUpdated: push("ultra-video-task-updated", { to: VIEWERS, carries: type<[task: UltraVideoTask]>() }),
};
