import { pushRecentEntry } from "../../companions/actions/recent-actions";
import type { Companions } from "../../companions/main/companions";
import { videoPlaybackChannels } from "../channels";
import { hasPassed, type UltraVideoAction } from "../records/video-action";
import type { VideoPackStore } from "./video-pack-store";

/** Plays a video on the pet while the character is made of videos, and remembers the last few. */
export class VideoActionPlayer {
  readonly #companions: Companions;
  readonly #pack: VideoPackStore;
  #recentVideoActionIds: readonly string[] = [];

  constructor(companions: Companions, pack: VideoPackStore) {
    this.#companions = companions;
    this.#pack = pack;
  }

  get recentVideoActionIds(): readonly string[] {
    return this.#recentVideoActionIds;
  }

  /** The actions that passed their review, in pack order. */
  async playableVideoActions(): Promise<UltraVideoAction[]> {
    return (await this.#pack.loadVideoActionPack()).actions.filter(hasPassed);
  }

  /** Returns whether the action was played. */
  async playVideoAction(actionId: unknown): Promise<boolean> {
    if (!this.#isVideoCharacter) return false;
    const action = (await this.playableVideoActions()).find((playable) => playable.actionId === actionId);
    if (!action) return false;
    this.#recentVideoActionIds = pushRecentEntry(this.#recentVideoActionIds, action.actionId);
    this.#play(action);
    return true;
  }

  returnToDefaultVideo(): void {
    if (this.#isVideoCharacter) this.#play(null);
  }

  get #isVideoCharacter(): boolean {
    return this.#companions.files.currentCharacterMode === "ultra-video";
  }

  #play(action: UltraVideoAction | null): void {
    this.#companions.shell.windows.push(videoPlaybackChannels.onPlayUltraVideoAction, action);
  }
}
