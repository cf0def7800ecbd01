import { untouchedTemplateProject } from "../../character/project/project-creators";
import { DEFAULT_TEMPLATE } from "../../character/templates/template-catalog";
import { logFor } from "../../shell/log";
import { windowOpeners } from "../menus/main/open-windows";
import type { Features } from "./features";

const log = logFor("app");

/**
 * Opens the character creator unasked, but only once the welcome window and the guide are out of the way. Whoever
 * closes it without a choice keeps the companion that is on show, and is not asked again at every start.
 */
export class CreatorInvitation {
  readonly #features: Features;
  #isDue = false;

  constructor(features: Features) {
    this.#features = features;
    const { windows } = features.shell;
    const { signIn, profiles } = features.companions;
    signIn.on("changed", () => this.#openIfDue());
    windows.onOpened("onboarding", (guide) => guide.on("closed", () => this.#openIfDue()));
    windows.onOpened("import", (creator) => {
      // Whoever has found the way there from the guide needs no invitation after it.
      this.#isDue = false;
      const petId = profiles.activePetId;
      creator.on("closed", () => {
        this.#keepStandIn(petId).catch((error) => log.warn("The companion on show could not be kept:", error));
      });
    });
  }

  /** Call when the active companion turns out to have no character. One that has lost its look says so instead. */
  async extend(): Promise<void> {
    const { files, losses } = this.#features.companions;
    if (await files.hasUnreadableCharacter()) {
      losses.tell("look");
      return;
    }
    this.#isDue = true;
    this.#openIfDue();
  }

  #openIfDue(): void {
    const { shell, companions } = this.#features;
    const isInTheWay = shell.appQuitting || !companions.signIn.isLoggedInOrLocal || shell.windows.get("onboarding");
    if (!this.#isDue || isInTheWay) return;
    this.#isDue = false;
    const open = windowOpeners(this.#features);
    (companions.files.currentCharacterMode === "ultra-video" ? open.videoCreator : open.characterCreator)();
  }

  async #keepStandIn(petId: string): Promise<void> {
    const { shell, companions } = this.#features;
    const { project, hasPicture } = await companions.files.readCharacter();
    // The creator also closes because another companion takes the desktop.
    if (project || hasPicture || shell.appQuitting || petId !== companions.profiles.activePetId) return;
    await companions.files.writeFirstCharacterProject(untouchedTemplateProject(DEFAULT_TEMPLATE, new Date()));
  }
}
