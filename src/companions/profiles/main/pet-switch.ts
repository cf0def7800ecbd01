import { EventEmitter } from "node:events";
import type { Shell } from "../../../shell/main/shell";
import type { LocaleRow } from "../../../shell/texts";
import { profileChannels } from "../../channels";
import type { CharacterFiles } from "../../files/main/character-files";
import type { PetProfileSnapshot } from "../pet-profile";
import type { PetProfileStore } from "./pet-profile-store";

/** The windows that work on one companion. */
const COMPANION_WINDOWS = ["conversation", "rigEditor", "import", "controlPanel"] as const;

interface PetSwitchEvents {
  /** Another companion is active, and the pages of the old one are about to go. */
  leaving: [];
  /** The new companion's character mode is known. */
  switched: [];
}

/** Puts another companion on the desktop. */
export class PetSwitch extends EventEmitter<PetSwitchEvents> {
  readonly #shell: Shell;
  readonly #profiles: PetProfileStore;
  readonly #files: Pick<CharacterFiles, "loadCharacterMode">;
  readonly #refusals: { applies(): boolean; reason: LocaleRow }[] = [];
  #changesUnderWay = 0;

  constructor(shell: Shell, profiles: PetProfileStore, files: Pick<CharacterFiles, "loadCharacterMode">) {
    super();
    this.#shell = shell;
    this.#profiles = profiles;
    this.#files = files;
  }

  /** For work that belongs to the active companion. The manager shows the reason, which is a row of `switchRefusals`. */
  refuseWhile(check: () => boolean, reason: LocaleRow): void {
    this.#refusals.push({ applies: check, reason });
  }

  /** A change such as an import takes long, and the refusals were asked only before it. */
  get isUnderWay(): boolean {
    return this.#changesUnderWay > 0;
  }

  assertPetSwitchAllowed(): void {
    const refusal = this.#refusals.find(({ applies }) => applies());
    if (refusal) throw new Error(this.#shell.locale.localize(refusal.reason));
  }

  /**
   * Runs a change of the profiles that leaves another companion active. When it fails, nothing has changed; nor when
   * the user would rather keep what the creator has not applied yet, which resolves to null.
   */
  async switchBy(change: () => Promise<PetProfileSnapshot>): Promise<PetProfileSnapshot | null> {
    this.assertPetSwitchAllowed();
    this.#changesUnderWay += 1;
    try {
      if (!(await this.#shell.unsavedWork.mayBeLost())) return null;
      await change();
    } finally {
      this.#changesUnderWay -= 1;
    }
    return this.#afterPetSwitch();
  }

  /** The companion that is on the desktop already stays there as it is, with its windows. */
  async activatePetAndReload(petId: string): Promise<PetProfileSnapshot | null> {
    if (petId === this.#profiles.activePetId) return this.#profiles.snapshot();
    return this.switchBy(() => this.#profiles.activatePet(petId));
  }

  /** Tells every window the present snapshot, and returns it. */
  broadcastPetProfiles(): PetProfileSnapshot {
    const snapshot = this.#profiles.snapshot();
    this.#shell.windows.push(profileChannels.onPetProfilesChanged, snapshot);
    return snapshot;
  }

  async #afterPetSwitch(): Promise<PetProfileSnapshot> {
    const { petWindow, unsavedWork } = this.#shell;
    this.emit("leaving");
    for (const role of COMPANION_WINDOWS) unsavedWork.closeAnyway(role);
    petWindow.setMousePassThrough(true);
    petWindow.window?.webContents.reload();

    await this.#files.loadCharacterMode();
    this.emit("switched");
    return this.broadcastPetProfiles();
  }
}
