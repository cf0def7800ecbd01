/*
 * Keeps the user's settings in memory and mirrors each of them in a JSON file of its own. `load`
 * fills the fields from the files, the getters answer from the fields without waiting, and each
 * setter changes its field before it starts the write. Until `load` has finished, the getters give
 * the defaults: lively, scale 1, no place, no local mode, onboarding still due.
 */
import type { Point } from "../../shell/geometry";
import { SettingsFiles } from "../../shell/main/store/settings-files";
import { normalizePetScale } from "../../shell/window-geometry";
import type { PetBehaviorMode } from "../presence/behavior-mode";

export const BEHAVIOR_MODE_FILE = "companion-behavior.json";
const PET_SCALE_FILE = "companion-size.json";
const PET_PLACE_FILE = "companion-place.json";
export const LOCAL_MODE_FILE = "companion-local-mode.json";
export const ONBOARDING_STATE_FILE = "companion-red-scarf-onboarding.json";

export interface CompanionSettingsOptions {
  getUserDataRoot(): string;
  appVersion: string;
  onBehaviorModeChanged(mode: PetBehaviorMode): void;
}

/** The user's choices that hold for all companions. A change counts at once; writing it down never fails. */
export class CompanionSettings {
  readonly #options: CompanionSettingsOptions;
  readonly #files: SettingsFiles;
  #behaviorMode: PetBehaviorMode = "lively";
  #petScale = 1;
  #petPlace: Point | null = null;
  #hasLocalModeChoice = false;
  #shouldShowOnboarding = true;

  constructor(options: CompanionSettingsOptions) {
    this.#options = options;
    this.#files = new SettingsFiles(options.getUserDataRoot);
  }

  /** Call once at start-up. */
  async load(): Promise<void> {
    const behavior = await this.#files.readSettingsFile(BEHAVIOR_MODE_FILE);
    const size = await this.#files.readSettingsFile(PET_SCALE_FILE);
    const place = await this.#files.readSettingsFile(PET_PLACE_FILE);
    const localMode = await this.#files.readSettingsFile(LOCAL_MODE_FILE);
    const onboarding = await this.#files.readSettingsFile(ONBOARDING_STATE_FILE);
    this.#behaviorMode = behavior?.mode === "quiet" ? "quiet" : "lively";
    // The stored value is not taken as it is: where normalizing yields null or undefined, the
    // scale is 1.
    this.#petScale = normalizePetScale(size?.scale) ?? 1;
    // Both coordinates must be numbers. A file with just `{ x: 10 }` gives null and not half a
    // place.
    this.#petPlace = typeof place?.x === "number" && typeof place.y === "number" ? { x: place.x, y: place.y } : null;
    this.#hasLocalModeChoice = localMode?.enabled === true;
    // Either mark is enough to count as shown: `shown: true`, or a `shownAt` text without it. A
    // missing file has neither, so the onboarding is due.
    this.#shouldShowOnboarding = onboarding?.shown !== true && typeof onboarding?.shownAt !== "string";
  }

  get behaviorMode(): PetBehaviorMode {
    return this.#behaviorMode;
  }

  get petScale(): number {
    return this.#petScale;
  }

  /** The middle of where the companion was left. */
  get petPlace(): Point | null {
    return this.#petPlace;
  }

  get hasLocalModeChoice(): boolean {
    return this.#hasLocalModeChoice;
  }

  get shouldShowOnboarding(): boolean {
    return this.#shouldShowOnboarding;
  }

  setBehaviorMode(mode: PetBehaviorMode): Promise<void> {
    this.#behaviorMode = mode;
    // Called after the field is set and before the write starts, so the listener already reads the
    // new mode from the getter and does not wait for the disk.
    this.#options.onBehaviorModeChanged(mode);
    return this.#files.writeSettingsFile(BEHAVIOR_MODE_FILE, { mode });
  }

  /**
   * The scale is kept and written as it is passed; this class normalizes it only in `load`.
   */
  rememberPetScale(scale: number): Promise<void> {
    this.#petScale = scale;
    return this.#files.writeSettingsFile(PET_SCALE_FILE, { scale });
  }

  rememberPetPlace(place: Point): Promise<void> {
    this.#petPlace = place;
    return this.#files.writeSettingsFile(PET_PLACE_FILE, place);
  }

  markLocalModeChosen(): Promise<void> {
    this.#hasLocalModeChoice = true;
    return this.#files.writeSettingsFile(LOCAL_MODE_FILE, { enabled: true, chosenAt: new Date().toISOString() });
  }

  markOnboardingShown(): Promise<void> {
    this.#shouldShowOnboarding = false;
    return this.#files.writeSettingsFile(ONBOARDING_STATE_FILE, {
      shown: true,
      firstShownVersion: this.#options.appVersion,
      shownAt: new Date().toISOString(),
    });
  }
}
