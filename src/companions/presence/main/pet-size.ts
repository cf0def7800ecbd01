import { screen } from "electron";
import { logFor } from "../../../shell/log";
import type { Shell } from "../../../shell/main/shell";
import { petWindowSize } from "../../../shell/window-geometry";
import { presenceChannels } from "../../channels";
import type { CompanionSettings } from "../../main/companion-settings";
import { resizedAboutCenter } from "../placement";

const log = logFor("companions");

const SURFACE_TIMEOUT_MS = 1500;

const isSameScale = (a: number, b: number) => Math.abs(a - b) <= 0.001;

/** Resizes the pet. Its window is hidden until the page has drawn at the new size, so no stretched frame is ever seen. */
export class PetSize {
  readonly #shell: Shell;
  readonly #settings: CompanionSettings;
  readonly #showPetWindow: () => void;
  #pendingScaleRestore: { restoreVisibility: boolean; timeout: NodeJS.Timeout } | null = null;

  constructor(shell: Shell, settings: CompanionSettings, showPetWindow: () => void) {
    this.#shell = shell;
    this.#settings = settings;
    this.#showPetWindow = showPetWindow;
  }

  get petScale(): number {
    return this.#shell.petWindow.scale;
  }

  /** During a game the scale is only remembered; the pet comes back from the board in its new size. */
  applyPetScale(scale: number): void {
    const { petWindow, windows } = this.#shell;
    const isNew = !isSameScale(scale, petWindow.scale);
    petWindow.scale = scale;
    if (isNew) void this.#settings.rememberPetScale(scale);
    if (isNew && !petWindow.isGameBoard) this.#resizeWindow();
    windows.pushTo("controlPanel", presenceChannels.onPetScaleChanged, scale);
  }

  /** Call when the page has drawn at a scale. A late report of an earlier scale is ignored. */
  onRenderSurfaceReady(scale: number): void {
    if (!isSameScale(scale, this.petScale)) return;
    const restoreVisibility = this.#pendingScaleRestore?.restoreVisibility;
    this.dropPendingRestore();
    if (restoreVisibility) this.#showPetWindow();
  }

  /** Call when somebody else takes care of showing the window. */
  dropPendingRestore(): void {
    clearTimeout(this.#pendingScaleRestore?.timeout);
    this.#pendingScaleRestore = null;
  }

  #resizeWindow(): void {
    const { petWindow } = this.#shell;
    const { window, scale } = petWindow;
    if (!window) return;
    // While a slider is dragged, the window is still hidden from the step before.
    const restoreVisibility = window.isVisible() || this.#pendingScaleRestore?.restoreVisibility === true;
    this.dropPendingRestore();
    const timeout = setTimeout(() => {
      log.warn("Timed out waiting for the pet render surface; restoring window");
      this.onRenderSurfaceReady(this.petScale);
    }, SURFACE_TIMEOUT_MS);
    this.#pendingScaleRestore = { restoreVisibility, timeout };

    window.hide();
    const bounds = window.getBounds();
    petWindow.settle(resizedAboutCenter(bounds, petWindowSize(scale), screen.getDisplayMatching(bounds).workArea));
    this.#shell.windows.pushTo("pet", presenceChannels.onPetScaleChanged, scale);
  }
}
