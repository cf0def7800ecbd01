import type { Features } from "../../main/features";
import { windowOpeners } from "./open-windows";

/** Opens the character creator unasked, but only once the welcome window and the guide are out of the way. */
export class CreatorInvitation {
  readonly #features: Features;
  #isDue = false;

  constructor(features: Features) {
    this.#features = features;
    const { windows } = features.shell;
    features.companions.signIn.on("changed", () => this.#openIfDue());
    windows.onOpened("onboarding", (guide) => guide.on("closed", () => this.#openIfDue()));
    // Whoever has found the way there from the guide needs no invitation after it.
    windows.onOpened("import", () => (this.#isDue = false));
  }

  /** Call when the active companion turns out to have no character. */
  extend(): void {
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
}
