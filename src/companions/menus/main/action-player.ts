import { findCatalogAction } from "../../../character/actions/action-catalog";
import type { AnimationState } from "../../../rig/clips/clip";
import type { CharacterFiles } from "../../files/main/character-files";
import { canPlay, describeCharacter, type RigCharacter, type VideoCharacter } from "../menu-character";
import type { VideoAction } from "../video-menu";

const RECENT_ENTRIES_KEPT = 5;

/** What the video subsystem offers the menus. */
export interface VideoActionSource {
  /** The active companion's actions, in pack order. */
  loadActions(): Promise<readonly VideoAction[]>;
  /** Takes one of those actions, or null for the default video. */
  play(action: VideoAction | null): void;
}

function pushRecentEntry(list: readonly string[], entry: string): string[] {
  return [entry, ...list.filter((other) => other !== entry)].slice(0, RECENT_ENTRIES_KEPT);
}

/** Plays an action on the pet if the character, as it is now, has that action; and remembers the last few. */
export class ActionPlayer {
  readonly #files: Pick<CharacterFiles, "readCharacter">;
  readonly #trigger: (state: AnimationState) => void;
  #videos: VideoActionSource | null = null;
  #recentActionStates: readonly AnimationState[] = [];
  #recentVideoActionIds: readonly string[] = [];

  constructor(files: Pick<CharacterFiles, "readCharacter">, trigger: (state: AnimationState) => void) {
    this.#files = files;
    this.#trigger = trigger;
  }

  /** Until this is called, a video character has no actions. */
  connectVideos(source: VideoActionSource): void {
    this.#videos = source;
  }

  get recentActionStates(): readonly AnimationState[] {
    return this.#recentActionStates;
  }

  get recentVideoActionIds(): readonly string[] {
    return this.#recentVideoActionIds;
  }

  async currentCharacter(): Promise<RigCharacter | VideoCharacter> {
    return describeCharacter(await this.#files.readCharacter());
  }

  /** A click in a menu that was built for `shown`. Nothing plays when the character has become another kind since. */
  async playMenuAction(shown: RigCharacter, state: AnimationState): Promise<void> {
    const character = await this.currentCharacter();
    if (character.mode !== shown.mode || character.species !== shown.species) return;
    if (canPlay(character, state)) this.#play(character, state);
  }

  /** Plays an action that the catalog offers for the character, and answers whether there is one. */
  async playCatalogAction(state: unknown): Promise<boolean> {
    const character = await this.currentCharacter();
    if (character.mode === "ultra-video" || typeof state !== "string") return false;
    if (!findCatalogAction(character, state)) return false;
    this.#play(character, state);
    return true;
  }

  /** Plays what a friend or a linked desktop sent, unless the character is a video. It is not remembered. */
  async playDispatched(state: AnimationState): Promise<void> {
    if (!(await this.#isVideoCharacter())) this.#trigger(state);
  }

  /** The actions that passed their review. */
  async playableVideoActions(): Promise<VideoAction[]> {
    const actions = (await this.#videos?.loadActions()) ?? [];
    return actions.filter(({ quality }) => quality.status === "passed");
  }

  /** Answers whether the action was played. */
  async playVideoAction(actionId: unknown): Promise<boolean> {
    if (!(await this.#isVideoCharacter())) return false;
    const action = (await this.playableVideoActions()).find((playable) => playable.actionId === actionId);
    if (!action) return false;
    this.#recentVideoActionIds = pushRecentEntry(this.#recentVideoActionIds, action.actionId);
    this.#videos?.play(action);
    return true;
  }

  async returnToDefaultVideo(): Promise<void> {
    if (await this.#isVideoCharacter()) this.#videos?.play(null);
  }

  async #isVideoCharacter(): Promise<boolean> {
    return (await this.currentCharacter()).mode === "ultra-video";
  }

  #play(character: RigCharacter, state: AnimationState): void {
    // The recent menu shows only what the catalog has; anything else would just take one of its places.
    if (findCatalogAction(character, state))
      this.#recentActionStates = pushRecentEntry(this.#recentActionStates, state);
    this.#trigger(state);
  }
}
