import type { ActionPlayer } from "../../companions/actions/main/action-player";
import { pushRecentEntry } from "../../companions/actions/recent-actions";
import type { UltraVideoAction } from "../records/video-action";

export interface VideoActionSource {
  /** The active companion's actions, in pack order. */
  loadActions(): Promise<readonly UltraVideoAction[]>;
  /** Takes one of those actions, or null for the default video. */
  play(action: UltraVideoAction | null): void;
}

/** This version stores no videos, so a video character from a backup has no actions. */
export const NO_VIDEOS: VideoActionSource = { loadActions: async () => [], play() {} };

/** Plays a video on the pet while the character is made of videos, and remembers the last few. */
export class VideoActionPlayer {
  readonly #characters: Pick<ActionPlayer, "currentCharacter">;
  readonly #videos: VideoActionSource;
  #recentVideoActionIds: readonly string[] = [];

  constructor(characters: Pick<ActionPlayer, "currentCharacter">, videos: VideoActionSource) {
    this.#characters = characters;
    this.#videos = videos;
  }

  get recentVideoActionIds(): readonly string[] {
    return this.#recentVideoActionIds;
  }

  /** The actions that passed their review. */
  async playableVideoActions(): Promise<UltraVideoAction[]> {
    return (await this.#videos.loadActions()).filter(({ quality }) => quality.status === "passed");
  }

  /** Returns whether the action was played. */
  async playVideoAction(actionId: unknown): Promise<boolean> {
    if (!(await this.#isVideoCharacter())) return false;
    const action = (await this.playableVideoActions()).find((playable) => playable.actionId === actionId);
    if (!action) return false;
    this.#recentVideoActionIds = pushRecentEntry(this.#recentVideoActionIds, action.actionId);
    this.#videos.play(action);
    return true;
  }

  async returnToDefaultVideo(): Promise<void> {
    if (await this.#isVideoCharacter()) this.#videos.play(null);
  }

  async #isVideoCharacter(): Promise<boolean> {
    return (await this.#characters.currentCharacter()).mode === "ultra-video";
  }
}
