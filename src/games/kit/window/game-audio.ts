import { Timer } from "../../../shell/frame-clock";
import { logFor } from "../../../shell/log";
import { StateStore } from "../../../shell/state-store";
import { displayClock } from "../../../shell/window/display-clock";
import { cueTones, type TabletopCue } from "../sound/cues";
import type { Tone } from "../sound/tones";
import { type LiveTone, scheduleTone } from "./schedule-tone";

const ENABLED_KEY = "hobnest.tabletop-sound-enabled.v1";
/** The time after which fading tones have ended, even on a device that renders far ahead. */
const FADED_OUT_MS = 50;

/** Equal sounds that begin within this time are played once: a chain of blasts together would startle. */
const AT_ONCE_SECONDS = 0.03;

const log = logFor("game sound");

export interface AudioStatus {
  enabled: boolean;
  /** "idle" until the first sound opens the audio device. */
  state: "idle" | "ready" | "unavailable";
  /** The name of the last sound, or "none". */
  lastEvent: string;
  eventCount: number;
}

function readEnabled(): boolean {
  try {
    return localStorage.getItem(ENABLED_KEY) !== "false";
  } catch {
    return true;
  }
}

/**
 * Varies the pitch, because the same hit fifty times over would tire. A tone that holds its pitch belongs to a tune.
 */
function varied(tones: readonly Tone[]): Tone[] {
  const pitch = 0.96 + 0.08 * Math.random();
  return tones.map((tone) =>
    tone.fromHz === tone.toHz ? tone : { ...tone, fromHz: tone.fromHz * pitch, toHz: tone.toHz * pitch },
  );
}

/** The sound of one game screen. Its actions are bound, so they may be handed on alone. */
export class GameAudio extends StateStore<AudioStatus> {
  /** Plays the shorter variants of the cues that accompany a movement. */
  brief = false;
  #context: AudioContext | null = null;
  readonly #live = new Set<LiveTone>();
  /** When each sound last began, by the device's clock. */
  readonly #begunAt = new Map<string, number>();
  /** Suspends the device once the last tones have faded out. */
  readonly #resting = new Timer(displayClock);

  constructor() {
    super({ enabled: readEnabled(), state: "idle", lastEvent: "none", eventCount: 0 });
  }

  readonly play = (cue: TabletopCue): void => this.#start(cue, cueTones(cue, this.brief));

  /** Plays a sound of the game's own. */
  readonly playTones = (name: string, tones: readonly Tone[]): void => this.#start(name, varied(tones));

  readonly setPaused = (paused: boolean): void => {
    if (paused) this.#silence();
    else if (this.state.enabled) this.#resume();
  };

  readonly stopAll = (): void => {
    for (const tone of this.#live) tone.fadeOut();
    this.#live.clear();
  };

  /** Turns the sound of all games on or off. */
  readonly toggle = (): void => {
    const enabled = !this.state.enabled;
    this.set({ enabled });
    try {
      localStorage.setItem(ENABLED_KEY, String(enabled));
    } catch {
      // Without storage, the choice holds for this screen only.
    }
    if (enabled) this.play("ui-confirm");
    else this.#silence();
  };

  /** Frees the audio device. A later sound would open it again. */
  close(): void {
    const context = this.#context;
    this.#context = null;
    this.#resting.stop();
    this.stopAll();
    if (context)
      displayClock.after(FADED_OUT_MS, () => context.close().catch((error) => log.warn("Closing failed", error)));
  }

  #start(name: string, tones: readonly Tone[]): void {
    if (!this.state.enabled) return;
    try {
      const context = this.#open();
      this.#resume();
      const base = context.currentTime + 0.008;
      if (base - (this.#begunAt.get(name) ?? Number.NEGATIVE_INFINITY) < AT_ONCE_SECONDS) return;
      this.#begunAt.set(name, base);
      for (const tone of tones) scheduleTone(context, this.#live, tone, base);
      this.set({ lastEvent: name, eventCount: this.state.eventCount + 1 });
    } catch (error) {
      this.#fail(error);
    }
  }

  #open(): AudioContext {
    if (!this.#context) {
      this.#context = new AudioContext();
      this.#begunAt.clear();
      this.set({ state: "ready" });
    }
    return this.#context;
  }

  #resume(): void {
    this.#resting.stop();
    if (this.#context?.state === "suspended") this.#context.resume().catch((error) => this.#fail(error));
  }

  #silence(): void {
    const context = this.#context;
    this.stopAll();
    if (context?.state === "running")
      this.#resting.start(FADED_OUT_MS, () => context.suspend().catch((error) => log.warn("Pausing failed", error)));
  }

  #fail(error: unknown): void {
    if (this.state.state !== "unavailable") log.warn("The game plays without sound", error);
    this.set({ state: "unavailable" });
  }
}
