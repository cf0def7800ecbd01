import type { ImageRegion } from "../../../character/photo/image-prices";
import type { UltraVideoSubjectKind } from "../../../photo/cloud/full-body-reference";
import type { LocaleRow } from "../../../shell/texts";
import type { UltraVideoAction } from "../../records/video-action";
import type { StoredCharacter } from "../../records/video-requests";
import { isActiveVideoTask, QUALITY_FAILED, type UltraVideoTask } from "../../records/video-task";
import type { CutoutIssue } from "../../review/cutout-review";
import type { CharacterCutout, CharacterPhoto } from "./character-pictures";
import type { UltraVideoFileInfo } from "./read-clip";

export type StudioPage = "auto" | "character" | "actions";

/** The character page has one phase. On the actions page, the default action is the one that puts it on the desktop. */
export type StudioPhase = "loading" | "repair" | "create-character" | "create-default-action" | "add-action";

/** What the screen itself is working on; the cloud's videos are `tasks`. */
export interface StudioWork {
  kind: "photo" | "cutout" | "full-body" | "saving" | "clip" | "generation" | "upload" | "return";
  /** 0..100. */
  progress: number;
  /** Epoch milliseconds. */
  startedAt: number;
}

export interface StudioCharacter extends CharacterCutout {
  subjectKind: UltraVideoSubjectKind;
  /** The photo that it was made from. */
  sourceDataUrl: string;
  origin: "original" | "cloud" | "saved";
  /** The order of the cloud's picture, until the character is saved. */
  orderId?: string;
  /** The cloud drew its picture for money. */
  isPaid?: boolean;
  /** Its cutout as it was saved, which stands beside its videos. An earlier version may have given that another frame. */
  savedCutoutDataUrl?: string;
  /** By which a task names the character that it is for. A character gets it when it is saved. */
  cutoutSha256?: string;
}

export interface PaidPictureAnswers {
  keep?(): Promise<void>;
  discard(): Promise<void>;
}

/** What the user types and ticks. */
export interface StudioForm {
  source: "stored" | "generate" | "upload";
  name: string;
  description: string;
  durationSeconds: number;
  loop: boolean;
  /** As typed. */
  trimStart: string;
  trimEnd: string;
  /** To send the photo or the character to the cloud. Each request uses it up. */
  consent: boolean;
  videoRights: boolean;
}

export interface StudioState extends StudioForm {
  phase: StudioPhase;
  /** Where the cloud would complete a photo; null without a key. */
  pictureRegion: ImageRegion | null;
  canGenerate: boolean;
  /** What is wrong with a setting, which keeps the cloud from both. */
  settingFault: LocaleRow | null;
  work: StudioWork | null;
  error: LocaleRow | null;
  notice: LocaleRow | null;
  photo: CharacterPhoto | null;
  subjectKind: UltraVideoSubjectKind | null;
  /** Why the photo can't be used without the cloud; empty when its subject couldn't even be cut out. */
  photoIssues: CutoutIssue[] | null;
  /** The cloud would draw the same green clothes, which vanish with the screen. */
  isPhotoGreen: boolean;
  character: StudioCharacter | null;
  /** The user is being asked whether a picture that is paid for may go. */
  paidPicture: PaidPictureAnswers | null;
  clip: UltraVideoFileInfo | null;
  /** What can return to the desktop. */
  stored: StoredCharacter[];
  chosenVideoId: string | null;
  /** The chosen video has just passed, and the desktop shows newer work of the user. */
  asksForDesktop: boolean;
  /** The latest change first. */
  tasks: UltraVideoTask[];
  /** The action that has just been saved. */
  result: UltraVideoAction | null;
}

/** These fields outlast a visit to the other page. */
export const EMPTY_DRAFT = {
  name: "",
  description: "",
  durationSeconds: 5,
  loop: false,
  clip: null,
  trimStart: "0",
  trimEnd: "",
} satisfies Partial<StudioState>;

export const NO_PHOTO = {
  photo: null,
  subjectKind: null,
  photoIssues: null,
  isPhotoGreen: false,
  character: null,
  paidPicture: null,
  consent: false,
} satisfies Partial<StudioState>;

export const UNLOADED = {
  ...NO_PHOTO,
  phase: "loading",
  source: "generate",
  videoRights: false,
  pictureRegion: null,
  canGenerate: false,
  settingFault: null,
  work: null,
  error: null,
  notice: null,
  stored: [],
  chosenVideoId: null,
  asksForDesktop: false,
  tasks: [],
  result: null,
} satisfies Partial<StudioState>;

export const activeTaskOf = ({ tasks }: StudioState) => tasks.find(isActiveVideoTask);

export const hasVideo = (task: UltraVideoTask) => task.resultActionId === task.actionId;

export const isGivenUp = ({ status }: UltraVideoTask) => status === "failed" || status === "cancelled";

/** Its video was refused, but is stored: another look at it costs nothing. */
export const canBeRechecked = (task: UltraVideoTask) =>
  isGivenUp(task) && task.issueCode === QUALITY_FAILED && hasVideo(task);

/** Whether it makes a video of the confirmed character, and not of one that this took the place of. */
export const isOfCharacter = ({ referenceImageSha256 }: UltraVideoTask, { character }: StudioState) =>
  !referenceImageSha256 || referenceImageSha256 === character?.cutoutSha256;

/** The latest try at this character's default action, unless the user has cancelled it. */
function firstVideoTaskOf(state: StudioState): UltraVideoTask | undefined {
  if (state.phase !== "create-default-action") return undefined;
  return state.tasks.find((task) => task.firstCreation && isOfCharacter(task, state) && task.status !== "cancelled");
}

/** An earlier try at the default action that can be taken up instead of starting afresh. */
export function earlierAttemptOf(state: StudioState): UltraVideoTask | undefined {
  const task = firstVideoTaskOf(state);
  return task?.status === "ready" ? undefined : task;
}

/** The cloud has made the default action, so another is not for sale. */
export const hasFirstVideo = (state: StudioState) => firstVideoTaskOf(state)?.status === "ready";

/** The confirmed character has been on the desktop before, and its videos are still there. */
export const canReturn = ({ phase, stored }: StudioState) =>
  phase === "create-default-action" && stored.some(({ isConfirmed }) => isConfirmed);
