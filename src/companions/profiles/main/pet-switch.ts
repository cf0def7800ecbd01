import { profileChannels } from "../../channels";
import type { Companions } from "../../main/companions";
import type { PetProfileSnapshot } from "../pet-profile";

/** The windows that work on one companion. */
const COMPANION_WINDOWS = ["conversation", "rigEditor", "import", "controlPanel"] as const;

/** Puts another companion on the desktop. */
export class PetSwitch {
  readonly #companions: Companions;
  readonly #generationChecks: (() => boolean)[] = [];

  constructor(companions: Companions) {
    this.#companions = companions;
  }

  /** For whoever generates a look for the active companion: no switch happens while `isGenerating` says so. */
  refuseWhile(isGenerating: () => boolean): void {
    this.#generationChecks.push(isGenerating);
  }

  assertPetSwitchAllowed(): void {
    if (this.#companions.games.activeDesktopGame) throw new Error("请先结束当前游戏，再切换桌宠。");
    if (this.#generationChecks.some((isGenerating) => isGenerating())) {
      throw new Error("当前造型正在生成，请完成或取消后再切换桌宠。");
    }
  }

  /** Runs a change of the profiles that leaves another companion active. When it fails, nothing has changed. */
  async switchBy(change: () => Promise<PetProfileSnapshot>): Promise<PetProfileSnapshot> {
    this.assertPetSwitchAllowed();
    await change();
    return this.#afterPetSwitch();
  }

  activatePetAndReload(petId: string): Promise<PetProfileSnapshot> {
    return this.switchBy(() => this.#companions.profiles.activatePet(petId));
  }

  /** Tells every window the present snapshot, and answers it. */
  broadcastPetProfiles(): PetProfileSnapshot {
    const snapshot = this.#companions.profiles.snapshot();
    this.#companions.shell.windows.push(profileChannels.onPetProfilesChanged, snapshot);
    return snapshot;
  }

  async #afterPetSwitch(): Promise<PetProfileSnapshot> {
    const { shell, games, files, tray } = this.#companions;
    // The old pages go first: whatever they saved from now on would land in the new companion's folder.
    for (const role of COMPANION_WINDOWS) shell.windows.get(role)?.close();
    games.abandon();
    shell.petWindow.setMousePassThrough(true);
    shell.petWindow.window?.webContents.reload();

    await files.loadCharacterMode();
    tray.refreshTrayMenu();
    return this.broadcastPetProfiles();
  }
}
