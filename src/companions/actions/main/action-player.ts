import { findCatalogAction } from "../../../character/actions/action-catalog";
import type { AnimationState } from "../../../rig/clips/clip";
import type { CharacterFiles } from "../../files/main/character-files";
import { canPlay, describeCharacter, type RigCharacter, type VideoCharacter } from "../menu-character";
import { pushRecentEntry } from "../recent-actions";

/** Plays an action on the pet if the character, as it is now, has that action; and remembers the last few. */
export class ActionPlayer {
  readonly #files: Pick<CharacterFiles, "readCharacter">;
  readonly #trigger: (state: AnimationState) => void;
  #recentActionStates: readonly AnimationState[] = [];

  constructor(files: Pick<CharacterFiles, "readCharacter">, trigger: (state: AnimationState) => void) {
    this.#files = files;
    this.#trigger = trigger;
  }

  get recentActionStates(): readonly AnimationState[] {
    return this.#recentActionStates;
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

  /** Plays an action that the catalog offers for the character, and returns whether there is one. */
  async playCatalogAction(state: unknown): Promise<boolean> {
    const character = await this.currentCharacter();
    if (character.mode === "ultra-video" || typeof state !== "string") return false;
    const action = findCatalogAction(character, state);
    if (action) this.#play(character, action.state);
    return action !== null;
  }

  /** Plays what a friend or a linked desktop sent, unless the character is a video. It is not remembered. */
  async playDispatched(state: AnimationState): Promise<void> {
    if ((await this.currentCharacter()).mode !== "ultra-video") this.#trigger(state);
  }

  #play(character: RigCharacter, state: AnimationState): void {
    // The recent menu shows only what the catalog has; anything else would just take one of its places.
    if (findCatalogAction(character, state))
      this.#recentActionStates = pushRecentEntry(this.#recentActionStates, state);
    this.#trigger(state);
  }
}
