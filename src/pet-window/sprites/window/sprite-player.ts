import { DRAWN_GESTURES_ID } from "../../../character/sprites/drawn-gestures";
import type { SpriteFacing } from "../../../character/sprites/sprite-frames";
import type { SpriteAction } from "../../../character/sprites/sprite-pack";
import {
  type AllowedSpriteStates,
  expandAllowedSpriteStates,
  isCustomAction,
  isSpriteStateAllowed,
  isSpriteUsableInRenderMode,
  nextStateOf,
} from "../../../character/sprites/sprite-states";
import type { AnimationState } from "../../../rig/clips/clip";
import { isInteractionState } from "../../../rig/clips/interaction-states";
import { parseState } from "../../../rig/clips/parse-state";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import type { Size } from "../../../shell/geometry";
import type { CharacterLook } from "../../canvas/window/character-look";
import type { DrawingOptions, DrawingWay } from "../../figure/drawing-way";
import { furnitureForState } from "../../furniture/action-furniture";
import { spritePreloadList } from "../action-cache";
import { type FaceViews, type SpriteSelection, selectSpriteAction } from "../sprite-selection";
import type { LoadedSpriteAction, SpriteRuntime } from "./sprite-runtime";

/** The states that a click, a stroll and the arrow keys play. */
const LIKELY_STATES: readonly AnimationState[] = ["idle", "skeletalWave", "run", "walk"];

/** Without her sprites, an arrow key would move a standing doll, and a click leave her waiting. */
const PROMPT_STATES: readonly AnimationState[] = ["run", "skeletalWave"];

/** One moment of a decoded action. */
export interface SpriteSample {
  actionId: string;
  mirrored: boolean;
  loaded: LoadedSpriteAction;
  /** 0..1. */
  progress: number;
  /** Pixels. */
  frameSize: Size;
  /** The idle action stands in for one that is loading. */
  isSubstitute?: boolean;
}

/** Keeps an engine's state and a pack's actions in step, for one look of the character. */
export class SpritePlayer {
  readonly #allowed: AllowedSpriteStates;

  constructor(
    private readonly engine: AnimationEngine,
    readonly runtime: SpriteRuntime,
    private readonly look: CharacterLook,
    private readonly face: FaceViews | null,
  ) {
    this.#allowed = expandAllowedSpriteStates(look.spriteActionStateIds, runtime.manifest);
    for (const [state, { action }] of runtime.stateIndex) {
      const playable = parseState(state);
      if (playable) engine.registerExternalAnimation(playable, action.durationMs, action.loop);
    }
  }

  async preload(states: readonly AnimationState[] = [this.engine.getBodyState(), ...LIKELY_STATES]): Promise<void> {
    const actionIds = states.map((state) =>
      isSpriteStateAllowed(state, this.#allowed)
        ? this.#actionFor(state, state === "run" ? "right" : "front")?.actionId
        : undefined,
    );
    await Promise.all(spritePreloadList(actionIds).map((actionId) => this.runtime.loadSpriteAction(actionId)));
  }

  /** Loads the sprites of what can't wait for them later. Call now and then, so that the cache keeps them. */
  keepReady(): void {
    for (const state of PROMPT_STATES) {
      const selection = this.select(state, "right");
      if (selection) void this.runtime.loadSpriteAction(selection.actionId);
    }
  }

  /** Null when the state is to be drawn some other way. */
  select(state: AnimationState, facing: SpriteFacing): SpriteSelection | null {
    const { templateFace, rigDocument } = this.look;
    // A photo can't be laid on a face that is turned to the ground.
    if (state === "fallDown" && templateFace?.source === "uploaded") return null;
    if (!isSpriteUsableInRenderMode(state, this.#allowed, this.engine.getRenderMode(), !!rigDocument)) return null;
    const selection = this.#actionFor(state, facing);
    return selection && !this.runtime.hasFailed(selection.actionId) ? selection : null;
  }

  /** The state that follows a one-shot action which has been shown to its end; null while it plays. */
  stateAfter({ actionId, action }: SpriteSelection, now: number): AnimationState | null {
    const { complete } = this.engine.getPlaybackProgress(now, action.durationMs, action.loop);
    return complete && this.runtime.loadedAction(actionId) ? (nextStateOf(action) ?? "idle") : null;
  }

  /** Tells what there is to draw the action with, and starts loading what is missing. */
  prepare({ actionId, action }: SpriteSelection, now: number): NonNullable<DrawingOptions["sprite"]> {
    if (this.runtime.loadedAction(actionId)) {
      // The next action has to be loaded in time, or a figure that has fallen would be seen standing in between.
      const next = nextStateOf(action);
      const following = next && this.select(next, "right");
      if (following) void this.runtime.loadSpriteAction(following.actionId);
      return { isLoaded: true, hasStandIn: false, canBeActedOut: false };
    }
    void this.runtime.loadSpriteAction(actionId);
    // An action waits at its beginning until it is loaded. A loop has no beginning that could be missed, but the clip in
    // its place may have an end, and begins again: else the state would be over before the sprites are there.
    if (!this.#isUnderWay && (!action.loop || this.engine.hasClipEnded(now))) this.engine.rewind(now);
    // The idle action is asked for in any case, so that the cache doesn't drop it.
    const idle = this.#idleSample;
    if (!idle && this.#idleId) void this.runtime.loadSpriteAction(this.#idleId);
    return { isLoaded: false, hasStandIn: idle !== null, canBeActedOut: this.#prefersSkeleton(action) };
  }

  /** Returns the sprite for `way`; null unless `prepare` has reported it as loaded. */
  sample({ actionId, action, mirrored = false }: SpriteSelection, way: DrawingWay, now: number): SpriteSample | null {
    if (way === "stand-in") return this.#idleSample;
    const loaded = way === "sprite" && this.runtime.loadedAction(actionId);
    if (!loaded) return null;
    const { progress } = this.engine.getPlaybackProgress(now, action.durationMs, action.loop);
    return { actionId, mirrored, loaded, progress, frameSize: this.runtime.manifest.frameSize };
  }

  get #idleId(): string | undefined {
    return isSpriteStateAllowed("idle", this.#allowed) ? this.runtime.stateIndex.get("idle")?.actionId : undefined;
  }

  get #idleSample(): SpriteSample | null {
    const actionId = this.#idleId;
    const loaded = actionId && this.runtime.loadedAction(actionId);
    if (!loaded) return null;
    const { frameSize } = this.runtime.manifest;
    return { actionId, mirrored: false, loaded, progress: 0, frameSize, isSubstitute: true };
  }

  /** Whether the action is decoded. Starts loading it if not. */
  isReady({ actionId }: SpriteSelection): boolean {
    if (this.runtime.loadedAction(actionId)) return true;
    void this.runtime.loadSpriteAction(actionId);
    return false;
  }

  /** Whether the sample shows the packaged idle action, which has drawn gestures to go with it. */
  hasDrawnGestures({ actionId }: SpriteSample): boolean {
    const idle = this.runtime.stateIndex.get("idle");
    return idle?.actionId === actionId && !isCustomAction(idle) && DRAWN_GESTURES_ID in this.runtime.manifest.actions;
  }

  /** One moment of the drawn gestures; null until they have been loaded. */
  sampleGesture(progress: number): SpriteSample | null {
    const loaded = this.runtime.loadedAction(DRAWN_GESTURES_ID);
    if (!loaded) void this.runtime.loadSpriteAction(DRAWN_GESTURES_ID);
    const { frameSize } = this.runtime.manifest;
    return loaded ? { actionId: DRAWN_GESTURES_ID, mirrored: false, loaded, progress, frameSize } : null;
  }

  /**
   * Whether the figure stands and waits until the action's sprites are loaded. Loops and characters on furniture don't
   * wait.
   */
  keepsWaiting({ actionId, action }: SpriteSelection): boolean {
    return !action.loop && !this.#isUnderWay && !this.#hasFurniture && !this.runtime.loadedAction(actionId);
  }

  /** Whether an interaction is playing, whose effect doesn't wait for the body. */
  get #isUnderWay(): boolean {
    return isInteractionState(this.engine.getBodyState());
  }

  get #hasFurniture(): boolean {
    return furnitureForState(this.engine.getBodyState(), this.engine.getRigSpecies()) !== null;
  }

  /**
   * Whether the skeleton acts until the sprites are loaded. It does so for loops, which don't wait, and on furniture,
   * where a standing sprite would look wrong.
   */
  #prefersSkeleton({ loop }: SpriteAction): boolean {
    return (loop && this.engine.getRenderMode() === "skeletal") || this.#hasFurniture;
  }

  #actionFor(state: AnimationState, facing: SpriteFacing): SpriteSelection | null {
    return selectSpriteAction(this.runtime, state, facing, this.face);
  }
}
