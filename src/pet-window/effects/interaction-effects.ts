/*
 * Describes the picture sheets of the interactions and works out which frame to show and where.
 * `TRAITS` holds what is particular to each state, and `buildEffect` joins it with the sheet's
 * address and frame times into the table `INTERACTION_EFFECTS`, built once when the module loads.
 * A caller looks up an effect with `getInteractionEffect` and passes it to the functions below,
 * which only read it.
 */
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../../character/templates/template-ids";
import type { AnimationState } from "../../rig/clips/clip";
import {
  INTERACTION_FRAME_DURATIONS_MS,
  INTERACTION_STATES,
  type InteractionState,
  interactionEffectDurationMs,
  isInteractionState,
} from "../../rig/clips/interaction-states";
import { clamp01 } from "../../shell/numbers";

export interface InteractionEffect {
  state: InteractionState;
  /** Relative to the page: one row of `frameCount` squares of `frameSize` pixels. */
  assetUrl: string;
  /**
   * Equals the length of `frameDurationsMs`, from which it is taken.
   */
  frameCount: number;
  frameSize: number;
  frameDurationsMs: readonly number[];
  /** The state that a sprite character plays meanwhile. The cue of that state is drawn at its head. */
  characterReactionState: AnimationState;
  /** Reactions of single sprite packs, by their character id. */
  templateReactionStates?: Readonly<Record<string, AnimationState>>;
  label: string;
  kind: "playful-impact" | "affection";
  /** In front of the character when absent. */
  renderLayer?: "backdrop";
  /**
   * A factor on the usual size of the square, 1 when absent.
   */
  displayScale?: number;
  /** Fractions of the canvas. */
  displayOffsetX?: number;
  /**
   * Added to the usual distance from the top, which is 0.04 of the height.
   */
  displayOffsetY?: number;
}

/**
 * Leaves out what `buildEffect` derives from the state, so that the table below can't contradict
 * it.
 */
type EffectTraits = Omit<InteractionEffect, "state" | "assetUrl" | "frameCount" | "frameSize" | "frameDurationsMs">;

const impact = (characterReactionState: AnimationState, label: string): EffectTraits => ({
  kind: "playful-impact",
  characterReactionState,
  label,
});

const affection = (characterReactionState: AnimationState, label: string): EffectTraits => ({
  kind: "affection",
  characterReactionState,
  label,
});

/**
 * Spread after `impact` or `affection` to add a size and a shift. With the scale alone, the square
 * stays at its usual place.
 */
const placed = (displayScale: number, displayOffsetX = 0, displayOffsetY = 0) => ({
  displayScale,
  displayOffsetX,
  displayOffsetY,
});

/**
 * The `Record` type makes a state without an entry a compile error. Entries without `placed` are
 * drawn at full size.
 */
const TRAITS: Record<InteractionState, EffectTraits> = {
  remoteWhip: impact("getHit", "被玩具鞭抽中"),
  remoteSlap: impact("getHit", "被软绵绵巴掌拍中"),
  remotePistolShot: impact("getHit", "被玩具手枪命中"),
  remoteRocketBlast: impact("knockAway", "被玩具火箭轰飞"),
  remoteGrenadeBlast: impact("fallDown", "被玩具手雷吓倒"),
  remoteKiss: affection("cheer", "收到了一个吻"),
  remoteHeadPat: affection("headPat", "被温柔摸摸头"),
  remoteFingerPress: impact("crouch", "被手指轻轻按扁"),
  remoteLift: impact("jump", "被轻轻提起来"),
  remoteFrisbeeCatch: { ...affection("cheer", "接住了飞盘"), ...placed(0.58, 0.17, 0.02) },
  remoteWaterSplash: { ...impact("getHit", "被泼了一身水"), ...placed(0.82) },
  remoteRoseGift: { ...affection("cheer", "接住了玫瑰"), ...placed(0.5, 0.14, 0.28) },
  remoteGiftBox: { ...affection("cheer", "接住了礼盒"), ...placed(0.5, 0.14, 0.28) },
  remoteLipstickGift: { ...affection("cheer", "接住了口红"), ...placed(0.46, 0.14, 0.28) },
  remoteConsoleGift: { ...affection("cheer", "接住了游戏机"), ...placed(0.5, 0.14, 0.28) },
  remoteCakeGift: { ...affection("cheer", "接住了蛋糕"), ...placed(0.5, 0.14, 0.28) },
  remoteSpringChair: { ...affection("sit", "坐上了弹簧椅"), ...placed(0.85, 0, 0.3), renderLayer: "backdrop" },
  remoteEarTug: { ...impact("crouch", "耳朵被轻轻拉住"), ...placed(0.9) },
  remoteLoveHeart: { ...affection("cheer", "收到了一颗小爱心"), ...placed(0.52, 0.1, 0.16) },
  remotePlushCar: { ...affection("sit", "坐上了玩具小汽车"), ...placed(0.85, 0.08, 0.3), renderLayer: "backdrop" },
  remoteBalloonFly: affection("jump", "拴上气球飞走啦"),
  remoteMassage: { ...affection("headPat", "享受双手按摩"), ...placed(0.82, 0, 0.18) },
  remoteHandsHug: { ...affection("hug", "被一双手抱住"), ...placed(0.84, 0, 0.2) },
  remoteHandsCradle: { ...affection("jump", "被一双手捧起来"), ...placed(0.84, 0, 0.3), renderLayer: "backdrop" },
  remoteBurgerCola: {
    ...affection("cheer", "吃掉了汉堡和可乐"),
    ...placed(0.44, 0.14, 0.35),
    templateReactionStates: { [RED_SCARF_TEMPLATE_ID]: "hug", [FASHION_GIRL_TEMPLATE_ID]: "drinkCola" },
  },
};

/** The sheets of this many states, counted from the first, lie in the folder "v1". */
const FIRST_SET_SIZE = 9;

/**
 * `index` is the place in `INTERACTION_STATES`, so the order of that list decides the folder: a
 * state inserted among the first nine pushes the ninth into "v2", and its sheet has to be there.
 */
function buildEffect(state: InteractionState, index: number): InteractionEffect {
  const set = index < FIRST_SET_SIZE ? "v1" : "v2";
  // Turns "remoteHeadPat" into "remote-head-pat", which with the set gives
  // "remote-head-pat-v1.webp".
  const name = state.replace(/[A-Z]/g, (capital) => `-${capital.toLowerCase()}`);
  const frameDurationsMs = INTERACTION_FRAME_DURATIONS_MS[state];
  return {
    state,
    assetUrl: `./assets/companion-interactions/${set}/${name}-${set}.webp`,
    frameCount: frameDurationsMs.length,
    frameSize: 256,
    frameDurationsMs,
    ...TRAITS[state],
  };
}

/**
 * `Object.fromEntries` loses the key type, hence the cast. It holds as long as
 * `INTERACTION_STATES` lists every `InteractionState`.
 */
export const INTERACTION_EFFECTS = Object.fromEntries(
  INTERACTION_STATES.map((state, index) => [state, buildEffect(state, index)]),
) as Readonly<Record<InteractionState, InteractionEffect>>;

/**
 * Takes any value, so unchecked input can be passed in. What isn't an interaction state gives
 * null.
 */
export function getInteractionEffect(value: unknown): InteractionEffect | null {
  return isInteractionState(value) ? INTERACTION_EFFECTS[value] : null;
}

/**
 * A reaction listed for this very character wins over the general one. An absent or null id
 * matches none.
 */
export function interactionReactionState(effect: InteractionEffect, characterId?: string | null): AnimationState {
  const own = Object.entries(effect.templateReactionStates ?? {}).find(([id]) => id === characterId);
  return own?.[1] ?? effect.characterReactionState;
}

/**
 * Walks through the frames and takes off their durations until the time left falls within one.
 * With frames of 100, 200 and 100 ms, a total of 400 and a progress of 0.5, 200 ms are left: the
 * first frame takes 100, and the rest lies within the second, so the index is 1.
 */
export function interactionFrameIndex(effect: InteractionEffect, progress: number): number {
  let remainingMs = clamp01(progress) * interactionEffectDurationMs(effect.state);
  for (const [index, durationMs] of effect.frameDurationsMs.entries()) {
    // Strictly less, so a frame's end already belongs to the next frame.
    if (remainingMs < durationMs) return index;
    remainingMs -= durationMs;
  }
  // At a progress of 1 the whole time is used up in the loop, and the last frame stays.
  return effect.frameCount - 1;
}

/** The frame that shows best, without motion, what the effect is. */
export const reducedMotionInteractionFrame = () => 4;

/** Where a frame is drawn on a canvas of that size. It stays there, however the character moves. */
export function interactionSheetSquare(effect: InteractionEffect, width: number, height: number) {
  const { displayScale = 1, displayOffsetX = 0, displayOffsetY = 0 } = effect;
  // The tighter side limits the square. On a canvas of 300 by 200 that is min(270, 160) = 160, and
  // a `displayScale` of 0.5 makes it 80.
  const size = Math.min(width * 0.9, height * 0.8) * displayScale;
  // Centred across, then shifted by a share of the canvas. In the same example, offsets of 0.14
  // and 0.28 give x = 110 + 42 = 152 and y = 200 × 0.32 = 64.
  return { x: (width - size) / 2 + width * displayOffsetX, y: height * (0.04 + displayOffsetY), size };
}
