import type { PetWindowHost } from "../../../shell/main/pet-window-host";
import type { CompanionSettings } from "../../main/companion-settings";

/** How long the companion stands still before its place is written down. A shutdown may end the process without a word. */
const SETTLED_MS = 1000;

/** Lets the companion stand where it was left, also after a restart. */
export class PetPlace {
  readonly #petWindow: PetWindowHost;
  readonly #settings: CompanionSettings;
  #settling: NodeJS.Timeout | null = null;

  constructor(petWindow: PetWindowHost, settings: CompanionSettings) {
    this.#petWindow = petWindow;
    this.#settings = settings;
  }

  /** Call once the settings are read, before the pet window is created. */
  start(): void {
    this.#petWindow.place = this.#settings.petPlace;
    this.#petWindow.on("moved", () => {
      if (this.#settling) this.#settling.refresh();
      else this.#settling = setTimeout(() => this.save(), SETTLED_MS);
    });
  }

  /** Writes down a move that has not been saved yet. */
  save(): void {
    if (!this.#settling) return;
    clearTimeout(this.#settling);
    this.#settling = null;
    if (this.#petWindow.place) void this.#settings.rememberPetPlace(this.#petWindow.place);
  }
}
