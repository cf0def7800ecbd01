import { isExpressionState } from "../../actions/expressions";
import type { Clock } from "../../shell/frame-clock";
import { clamp01, smoothstep } from "../../shell/numbers";
import {
  type AnimationState,
  type ClipTiming,
  createSkeletalKeyframe,
  type SkeletalClip,
  type SkeletalKeyframe,
} from "../clips/clip";
import type { ClipLibrary } from "../clips/library";
import { SkeletalSampler } from "../clips/skeletal-sampler";
import { isRigClipState } from "../clips/stored-clips";
import { createKeyframeTransform, type TransformClip, type TransformKeyframe } from "../clips/transform-clip";
import { sampleTransform } from "../clips/transform-sampling";
import type { RigClip } from "../document/rig-clip";
import type { RigSpecies } from "../species";
import { ClipRegistry, type EquipmentClipBuilder, SHORTEST_DURATION_MS } from "./clip-registry";
import { CrossFade } from "./cross-fade";
import { type Performer, resolveState } from "./state-resolution";

const CROSS_FADE_MS = 160;
/** More for each pixel by which an animal lies down, sits or gets up: it would drop like a stone otherwise. */
const LOWERING_MS = 9;
const EXPRESSION_MS = 3000;
const NEUTRAL_TRANSFORM = createKeyframeTransform();

export type AnimationRenderMode = "transform" | "skeletal";

/** The looping clips of injury, poison and the like, one set for each kind of skeleton. */
export interface ConditionClips {
  clips: readonly SkeletalClip[];
  /** The clip that a rig of this species plays for the state; null when the state is no condition. */
  clipName(state: AnimationState, species: RigSpecies): AnimationState | null;
}

export interface AnimationEngineOptions {
  clock: Clock;
  clips: ClipLibrary;
  /** Without them, condition states are ignored. */
  conditions?: ConditionClips;
  /** Without it, weapon and shield keys are ignored. */
  buildEquipmentClip?: EquipmentClipBuilder;
}

export interface PlaybackProgress {
  /** 0..1. */
  progress: number;
  complete: boolean;
}

interface SkeletalPlayback {
  mode: "skeletal";
  clip: SkeletalClip;
  sampler: SkeletalSampler;
  fade: CrossFade | null;
  fadeStart: number;
  fadeDuration: number;
}

type Playback = SkeletalPlayback | { mode: "transform"; clip: TransformClip };

/**
 * The companion's animation state machine: it is told which state to play and asked for the frame to draw.
 * The frames that it returns are its own and are overwritten by the next sample: copy one to keep or change it.
 */
export class AnimationEngine {
  readonly #clock: Clock;
  readonly #clips: ClipRegistry;
  readonly #conditions: ConditionClips | undefined;
  readonly #performer: Performer = {
    species: "human",
    preferredIdle: null,
    photoFallbacks: false,
    actsOutPlaceholders: false,
  };
  readonly #playWatchers = new Set<() => void>();
  readonly #transformFrame = createKeyframeTransform();

  /** What the body plays, under the name that was asked for. An expression shows on top of it. */
  #bodyState: AnimationState = "idle";
  #expression: { state: AnimationState; cancelTimer: () => void } | null = null;
  #playback: Playback | null = null;
  /** When the clip, or the current cycle of a loop, began. */
  #startTime = 0;
  /** What is on screen, which the next skeletal clip fades in from. */
  #lastSkeletalFrame: SkeletalKeyframe | null = null;
  #previewProgress: number | null = null;
  #cycleDuration: number | null = null;
  #onStateChange: ((state: AnimationState) => void) | undefined;

  constructor({ clock, clips, conditions, buildEquipmentClip }: AnimationEngineOptions) {
    this.#clock = clock;
    this.#clips = new ClipRegistry(clips, buildEquipmentClip);
    this.#conditions = conditions;
    for (const clip of conditions?.clips ?? []) this.#clips.registerSkeletal(clip);
    this.play("idle");
  }

  /** Makes a state playable that is drawn elsewhere, such as a sprite pack's action. A known name stays as it is. */
  registerExternalAnimation(name: AnimationState, duration: number, loop: boolean): void {
    this.#clips.registerExternalAnimation(name, duration, loop);
  }

  /** Replaces the rig's own clips. One that is playing keeps its old keyframes until it is played again. */
  setRigClips(clips: readonly RigClip[]): void {
    this.#clips.setRigClips(clips);
    if (isRigClipState(this.#bodyState) && !this.#clips.isRigClip(this.#bodyState)) this.play("idle");
  }

  /** Changes the species, and the clip too where the one that is playing does not suit it. */
  setRigSpecies(species: RigSpecies): void {
    if (species === this.#performer.species) return;
    this.#performer.species = species;
    const state = this.#stateAfterSpeciesChange();
    if (state) this.play(state);
  }

  /** While `prefer` is set, "idle" plays the named skeletal clip. */
  setPreferSkeletalIdle(prefer: boolean, clipName: AnimationState = "skeletalIdle"): void {
    const preferredIdle = prefer ? clipName : null;
    if (preferredIdle === this.#performer.preferredIdle) return;
    this.#performer.preferredIdle = preferredIdle;
    if (this.#bodyState === "idle") this.play("idle");
  }

  /** Set for a character made from a photo, which acts out with its skeleton what others have sprites for. */
  setPreferPhotoSkeletalFallbacks(prefer: boolean): void {
    if (prefer === this.#performer.photoFallbacks) return;
    this.#performer.photoFallbacks = prefer;
    if (this.getRenderMode() === "transform") this.play(this.#bodyState);
  }

  /** Set for a doll, who lacks sprites in a costume or for some states, and would only stand there while they last. */
  setActOutPlaceholders(acts: boolean): void {
    if (acts === this.#performer.actsOutPlaceholders) return;
    this.#performer.actsOutPlaceholders = acts;
    if (this.getRenderMode() === "transform" && this.#clips.isPlaceholder(this.#bodyState)) this.play(this.#bodyState);
  }

  /** Makes one pass of whatever plays take this long, so that a gait keeps up with the ground. Null: its own time. */
  setCycleDuration(durationMs: number | null): void {
    this.#cycleDuration = durationMs;
  }

  /** The callback hears of every state that is accepted, also from inside a frame function when a clip hands over. */
  setStateChangeCallback(callback?: (state: AnimationState) => void): void {
    this.#onStateChange = callback;
  }

  /** For whoever draws, and rests between frames: hears that something else plays, until the result is called. */
  watchPlays(watcher: () => void): () => void {
    this.#playWatchers.add(watcher);
    return () => this.#playWatchers.delete(watcher);
  }

  /** Starts the state from its beginning, even when it is playing. A state without a clip only ends a preview. */
  play(state: AnimationState): void {
    this.#previewProgress = null;
    if (isExpressionState(state)) this.#showExpression(state);
    else if (!this.#startClip(state)) return;
    for (const watcher of this.#playWatchers) watcher();
    this.#onStateChange?.(state);
  }

  /** Plays the state and holds it still at a progress 0..1 until the next `play`. */
  previewAt(state: AnimationState, progress: number): void {
    this.play(state);
    if (this.#expression || this.#bodyState !== state) return;
    this.#previewProgress = clamp01(progress);
    if (this.#playback?.mode === "skeletal") this.#playback.fade = null;
  }

  /** Takes what plays back to its beginning, unannounced. Called for every frame, it keeps a state waiting there. */
  rewind(now: number): void {
    this.#startTime = now;
  }

  /** The same, for a state that can't begin yet: what was on screen before it stays there. */
  hold(now: number): void {
    this.rewind(now);
    if (this.#playback?.mode === "skeletal") this.#playback.fadeStart = now;
  }

  /** Call for every frame that shows the state some other way: the next skeletal clip then begins at rest. */
  forgetPose(): void {
    this.#lastSkeletalFrame = null;
  }

  /** The state as it was asked for: "run" while the clip "skeletalWalk" plays for it. */
  getState(): AnimationState {
    return this.#expression?.state ?? this.#bodyState;
  }

  /** Like `getState`, but during an expression the name of the clip that the body plays. */
  getRenderableState(): AnimationState {
    return this.#expression ? (this.#playback?.clip.name ?? "idle") : this.#bodyState;
  }

  /** The state that the body plays, as it was asked for, whether or not an expression shows on top of it. */
  getBodyState(): AnimationState {
    return this.#bodyState;
  }

  /** The clip that the body plays for its state. */
  getClip(): ClipTiming | null {
    return this.#playback?.clip ?? null;
  }

  getRigSpecies(): RigSpecies {
    return this.#performer.species;
  }

  getRenderMode(): AnimationRenderMode {
    return this.#playback?.mode ?? "transform";
  }

  isPreviewFrozen(): boolean {
    return this.#previewProgress !== null;
  }

  /** The progress of an animation that is drawn elsewhere and began with the current clip. */
  getPlaybackProgress(now: number, duration: number, loop: boolean): PlaybackProgress {
    if (this.#previewProgress !== null) return { progress: this.#previewProgress, complete: false };
    const length = Math.max(SHORTEST_DURATION_MS, this.#cycleDuration ?? duration);
    const elapsed = Math.max(0, now - this.#startTime);
    if (loop) return { progress: (elapsed % length) / length, complete: false };
    return { progress: Math.min(1, elapsed / length), complete: elapsed >= length };
  }

  /** Whether the clip has been played to its end, which a loop has not. */
  hasClipEnded(now: number): boolean {
    const clip = this.getClip();
    return clip !== null && this.getPlaybackProgress(now, clip.duration, clip.loop).complete;
  }

  /**
   * Restarts a loop, or plays the next state, when the clip has run out. The frame functions do so themselves; call it
   * before `getRenderMode`, so that no frame goes undrawn when the next state has a clip of the other kind.
   */
  advance(now: number): void {
    const clip = this.#playback?.clip;
    if (!clip || this.isPreviewFrozen() || now - this.#startTime < (this.#cycleDuration ?? clip.duration)) return;
    if (clip.loop) this.#startTime = now;
    else if (clip.next && clip.next !== this.#bodyState) this.play(clip.next);
  }

  /** The pose of the whole picture; neutral while a skeletal clip plays. */
  getCurrentFrame(now: number): TransformKeyframe {
    if (this.#playback?.mode === "transform") this.advance(now);
    const playback = this.#playback;
    if (playback?.mode !== "transform") return Object.assign(this.#transformFrame, NEUTRAL_TRANSFORM);
    return sampleTransform(playback.clip.keyframes, this.#samplingTime(playback, now), this.#transformFrame);
  }

  /** The pose of the rig; null while a transform clip plays. */
  getSkeletalFrame(now: number): SkeletalKeyframe | null {
    if (this.#playback?.mode === "skeletal") this.advance(now);
    const playback = this.#playback;
    if (playback?.mode !== "skeletal") return null;
    const frame = playback.sampler.sample(this.#samplingTime(playback, now));
    const fadeElapsed = now - playback.fadeStart;
    if (fadeElapsed >= playback.fadeDuration) playback.fade = null;
    this.#lastSkeletalFrame = playback.fade?.blend(smoothstep(0, playback.fadeDuration, fadeElapsed)) ?? frame;
    return this.#lastSkeletalFrame;
  }

  #samplingTime({ clip }: Playback, now: number): number {
    const duration = this.#cycleDuration ?? clip.duration;
    return clip.easing(this.#previewProgress ?? clamp01((now - this.#startTime) / duration));
  }

  /** False, with nothing changed, when the state has no clip for this rig. */
  #startClip(state: AnimationState): boolean {
    const resolved = resolveState(this.#conditionClipName(state) ?? state, this.#performer, this.#clips);
    if (!resolved) return false;
    this.#endExpression();
    this.#bodyState = state;
    this.#startTime = this.#clock.now();
    if (resolved.mode === "skeletal") {
      this.#playback = this.#fadeInto(resolved.clip);
    } else {
      this.#playback = resolved;
      this.#lastSkeletalFrame = null;
    }
    return true;
  }

  #fadeInto(clip: SkeletalClip): SkeletalPlayback {
    const sampler = new SkeletalSampler(clip.keyframes);
    const isHuman = this.#performer.species === "human";
    const liesDown = isHuman && ["sleep", "lieSleep"].includes(this.#bodyState);
    const from = this.#lastSkeletalFrame ?? createSkeletalKeyframe(0);
    const fade = this.#playback && new CrossFade(from, sampler.frame, liesDown ? "root-only" : "all-bones");
    const heightOf = ({ poses }: SkeletalKeyframe) => poses.root?.offsetY ?? 0;
    const lowering = isHuman ? 0 : Math.abs(heightOf(sampler.sample(0)) - heightOf(from));
    const fadeDuration = CROSS_FADE_MS + LOWERING_MS * lowering;
    return { mode: "skeletal", clip, sampler, fade, fadeStart: this.#startTime, fadeDuration };
  }

  #showExpression(state: AnimationState): void {
    this.#endExpression();
    const cancelTimer = this.#clock.after(EXPRESSION_MS, () => {
      this.#expression = null;
      this.#onStateChange?.(this.#bodyState);
    });
    this.#expression = { state, cancelTimer };
  }

  #endExpression(): void {
    this.#expression?.cancelTimer();
    this.#expression = null;
  }

  #conditionClipName(state: AnimationState): AnimationState | null {
    return this.#conditions?.clipName(state, this.#performer.species) ?? null;
  }

  /** The state to play for a new species; null when what is playing may go on. */
  #stateAfterSpeciesChange(): AnimationState | null {
    const state = this.#bodyState;
    const { species, photoFallbacks } = this.#performer;
    if (this.#conditionClipName(state) || (photoFallbacks && state === "idle")) return state;
    if (this.#playback?.mode !== "skeletal") return species === "human" && this.#clips.isHumanoid(state) ? state : null;
    const { name } = this.#playback.clip;
    if (species === "human" || !this.#clips.isForHumansOnly(name)) return null;
    return this.#clips.getTransformAnimation(name) ? name : "idle";
  }
}
