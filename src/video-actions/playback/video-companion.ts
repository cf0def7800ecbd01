import type { CharacterProject, UltraVideoCharacterRef } from "../../character/project/character-project";
import type { characterFileChannels, menuChannels } from "../../companions/channels";
import type { BridgeOf } from "../../shell/channel-table";
import { type Clock, Timer } from "../../shell/frame-clock";
import { logFor } from "../../shell/log";
import { StateStore } from "../../shell/state-store";
import type { videoPackChannels, videoPlaybackChannels } from "../channels";
import { hasPassed, type UltraVideoAction } from "../records/video-action";
import { lacksDefaultVideo, type UltraVideoActionPack } from "../records/video-pack";

const log = logFor("video");

const NOTICE_MS = 6000;

export type VideoCompanionBridge = Pick<
  BridgeOf<
    typeof characterFileChannels & typeof menuChannels & typeof videoPackChannels & typeof videoPlaybackChannels
  >,
  | "getUltraVideoActionPack"
  | "onUltraVideoActionPackUpdated"
  | "onPlayUltraVideoAction"
  | "onCharacterProjectUpdated"
  | "openImportWindow"
  | "reportMissingCharacter"
>;

export interface VideoCompanionState {
  /** Those that have passed their review and have not failed here, the default one first. */
  playable: readonly UltraVideoAction[];
  /** The pack has been read, or has turned out unreadable. */
  isLoaded: boolean;
  requested: UltraVideoAction | null;
  /** Counts the requests, so that an action that is asked for again starts again. */
  requestCount: number;
  notice: "restingFailed" | "requestedFailed" | null;
}

/** What is to be seen. The resting action loops while the companion is lively, and plays once while it is quiet. */
export function shownVideo({ playable: [resting], requested, requestCount }: VideoCompanionState, isLively: boolean) {
  const isPlayingAnyway = isLively && requested?.actionId === resting?.actionId;
  if (requested && !isPlayingAnyway) return { action: requested, take: requestCount, canStop: true };
  return { action: resting ? { ...resting, loop: isLively } : null, take: 0, canStop: false };
}

const belongsTo = (pack: UltraVideoActionPack, character: UltraVideoCharacterRef) =>
  pack.characterId === character.characterId && pack.packId === character.actionPackId;

/** Which video a video character plays. */
export class VideoCompanion extends StateStore<VideoCompanionState> {
  readonly #bridge: VideoCompanionBridge;
  #project: CharacterProject;
  readonly #failedIds = new Set<string>();
  /** A load that ends after a later one has begun is dropped. */
  #loadCount = 0;
  readonly #noticeTimer: Timer;

  constructor(bridge: VideoCompanionBridge, project: CharacterProject, clock: Clock) {
    super({ playable: [], isLoaded: false, requested: null, requestCount: 0, notice: null });
    this.#bridge = bridge;
    this.#project = project;
    this.#noticeTimer = new Timer(clock);
  }

  /** Returns the function that stops it. */
  start(): () => void {
    const subscriptions = [
      // Heard here and not through the window's own copy, which comes later than the request that follows it.
      this.#bridge.onCharacterProjectUpdated((project) => this.#takeProject(project)),
      this.#bridge.onUltraVideoActionPackUpdated(() => void this.#load("刷新 Ultra 视频动作失败:")),
      this.#bridge.onPlayUltraVideoAction((requested) =>
        this.set({ requested, requestCount: this.state.requestCount + 1 }),
      ),
    ];
    void this.#load("加载 Ultra 视频动作失败:").then((pack) => {
      if (pack && lacksDefaultVideo(this.#project, pack)) this.#bridge.reportMissingCharacter();
    });
    return () => {
      this.#loadCount++;
      this.#noticeTimer.stop();
      for (const unsubscribe of subscriptions) unsubscribe();
    };
  }

  readonly rest = (): void => this.set({ requested: null });

  /** The action is not rested in again until the character changes. Without its default one, the character needs repair. */
  readonly reportFailure = ({ actionId }: { actionId: string }, error: Error): void => {
    log.error(`The video action ${actionId} can't be played:`, error);
    const isDefault = actionId === this.#project.ultraVideo?.defaultActionId;
    this.#failedIds.add(actionId);
    this.set({
      playable: this.state.playable.filter((action) => action.actionId !== actionId),
      requested: null,
      notice: isDefault ? "restingFailed" : "requestedFailed",
    });
    this.#noticeTimer.start(NOTICE_MS, () => this.set({ notice: null }));
    if (isDefault) this.#bridge.openImportWindow();
  };

  #takeProject(project: CharacterProject): void {
    this.#project = project;
    this.#failedIds.clear();
    this.set({ requested: null, notice: null });
    void this.#load("加载 Ultra 视频动作失败:");
  }

  async #load(failure: string): Promise<UltraVideoActionPack | null> {
    const count = ++this.#loadCount;
    const character = this.#project.ultraVideo;
    if (!character) return null;
    try {
      const pack = await this.#bridge.getUltraVideoActionPack();
      if (count !== this.#loadCount) return null;
      if (!belongsTo(pack, character)) {
        throw new Error("Ultra video action pack does not belong to the active video character");
      }
      const rank = ({ actionId }: UltraVideoAction) => (actionId === character.defaultActionId ? 0 : 1);
      const playable = pack.actions.filter((action) => hasPassed(action) && !this.#failedIds.has(action.actionId));
      this.set({ playable: playable.sort((a, b) => rank(a) - rank(b)), isLoaded: true });
      return pack;
    } catch (error) {
      log.error(failure, error);
      if (count === this.#loadCount) this.set({ isLoaded: true });
      return null;
    }
  }
}
