import { EventEmitter } from "node:events";
import { Failure } from "../../../shell/failure";
import type { Shell } from "../../../shell/main/shell";
import { profileChannels } from "../../channels";
import type { CharacterFiles } from "../../files/main/character-files";
import type { PetProfileSnapshot } from "../pet-profile";
import { profileRefusals } from "../profile-texts";
import type { PetProfileStore } from "./pet-profile-store";

/** The windows that work on one companion. */
const COMPANION_WINDOWS = ["conversation", "rigEditor", "import", "controlPanel"] as const;

type SwitchRefusal = "game-running" | "look-generating";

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
  readonly #refusals: { applies(): boolean; reason: SwitchRefusal }[] = [];
  #changesUnderWay = 0;

  constructor(shell: Shell, profiles: PetProfileStore, files: Pick<CharacterFiles, "loadCharacterMode">) {
    super();
    this.#shell = shell;
    this.#profiles = profiles;
    this.#files = files;
  }

  /** For work that belongs to the active companion. */
  refuseWhile(check: () => boolean, reason: SwitchRefusal): void {
    this.#refusals.push({ applies: check, reason });
  }

  /** A change such as an import takes long, and the refusals were asked only before it. */
  get isUnderWay(): boolean {
    return this.#changesUnderWay > 0;
  }

  assertPetSwitchAllowed(): void {
    const refusal = this.#refusals.find(({ applies }) => applies());
    if (!refusal) return;
    const message = this.#shell.locale.localize(profileRefusals[refusal.reason]);
    throw new Failure(refusal.reason, { message, fault: "user" });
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
