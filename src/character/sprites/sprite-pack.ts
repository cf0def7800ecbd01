/*
 * Decides whether an unknown value is a usable sprite pack manifest and types it accordingly. The
 * check goes from the outside in: the header, then each action's form and counts, then the
 * direction table, whose ids can only be looked up once the actions are known to be an object.
 * Schemas judge the form, while `must` covers rules that span several fields or actions. Each
 * check throws at once, so the order of the calls decides which fault is reported.
 */
import { z } from "zod";
import { between, fraction, NOT_AN_OBJECT, record, rule, text, textList, whole } from "./manifest-fields";
import {
  findMissingLayer,
  frameCount,
  frameSide,
  ONE_FOR_EACH_FRAME,
  type SpriteAction,
  spriteActionSchema,
} from "./sprite-action";

export type { SpriteAction, SpriteActionGameplay, SpriteFaceBox, SpriteFrame } from "./sprite-action";

const productionLineSchema = record({ id: text, name: text, version: whole(between(1, 999)) });

/**
 * The actions stay `unknown` here because `checkActions` matches them one by one, with the
 * action's id in the path of the message.
 */
const headerSchema = record({
  schemaVersion: z.literal(1, "必须为 1"),
  characterId: text,
  characterName: text,
  productionLine: productionLineSchema.optional(),
  /** Pixels of one frame. */
  frameSize: record({ width: frameSide, height: frameSide }),
  frameCountPerAction: frameCount,
  /** Descriptive, like `faceComposite`: drawing follows each frame's own layers. */
  renderOrder: textList.check(rule(findMissingLayer)),
  faceComposite: record({ skinTone: text, blendStrength: fraction, coordinates: text, rotationUnit: text }),
  actions: z.record(z.string(), z.unknown(), NOT_AN_OBJECT).refine((all) => Object.keys(all).length > 0, "不能为空"),
});

/** An action id for each direction. The left-hand directions mirror the right-hand ones. */
const gaitSchema = record({ front: text, frontRight: text, right: text, backRight: text, back: text });
const directionsSchema = record({
  mirrorAxis: z.literal("vertical", "必须为 vertical"),
  walk: gaitSchema,
  run: gaitSchema,
});

interface LocomotionVariant {
  actionId: string;
  sourceFacing: "left" | "right";
  mirrorForOppositeFacing: boolean;
}

export type ProductionLine = z.infer<typeof productionLineSchema>;
export type SpriteDirection = keyof z.infer<typeof gaitSchema>;

/** The "manifest.json" of a set of pre-drawn animation frames. */
export interface SpritePackManifest extends z.infer<typeof headerSchema> {
  /**
   * Narrows the header's `unknown` values; this holds only after `checkActions` has passed.
   */
  actions: Record<string, SpriteAction>;
  locomotionDirections?: z.infer<typeof directionsSchema>;
  /** Not validated: an entry that names no action is passed over. */
  locomotionVariants?: { walk?: LocomotionVariant; run?: LocomotionVariant };
}

function must(holds: boolean, message: string): void {
  if (!holds) throw new Error(message);
}

/**
 * Uses the schema only as a test and drops the parsed result, so a default or transform added to a
 * schema would never reach the caller.
 */
function mustMatch(schema: z.ZodType, value: unknown, path: string): void {
  const issue = schema.safeParse(value).error?.issues[0];
  if (!issue) return;
  // Below "spritePack.actions.walk", the steps "frames", 1, "index" become
  // "spritePack.actions.walk.frames[1].index". A fault of the value itself has no steps and leaves
  // the path bare. `String` is there because a key may be a symbol, which a template cannot join.
  const steps = issue.path.map((key) => (typeof key === "number" ? `[${key}]` : `.${String(key)}`));
  throw new Error(`${path}${steps.join("")} ${issue.message}`);
}

function checkTiming(action: SpriteAction, count: number, path: string): void {
  must(action.frameCount === count, `${path}.frameCount 与全局帧数不一致`);
  // Absent weights count as fitting.
  must((action.frameWeights?.length ?? count) === count, `${path}.frameWeights ${ONE_FOR_EACH_FRAME}`);
  if (!action.motionSampling) return;

  const { sourceKeyframeCount, authoredFrameCount, heldKeyframeCount, loopSeamBridged } = action.motionSampling;
  const sampling = `${path}.motionSampling`;
  // Neither count can be negative, so the sum below would catch these two cases as well; checking
  // them first names the field that is too large.
  must(authoredFrameCount <= count, `${sampling}.authoredFrameCount 不能大于 ${count}`);
  must(heldKeyframeCount <= count, `${sampling}.heldKeyframeCount 不能大于 ${count}`);
  must(
    authoredFrameCount + heldKeyframeCount === count,
    `${sampling} 的 authoredFrameCount 与 heldKeyframeCount 必须覆盖全部帧`,
  );
  must(authoredFrameCount <= sourceKeyframeCount, `${sampling}.authoredFrameCount 不得超过 sourceKeyframeCount`);
  // Reads as an implication: a bridged seam requires a looping action.
  must(action.loop || !loopSeamBridged, `${sampling}.loopSeamBridged 仅可用于循环动作`);
}

function checkFrames({ frames, frameCount: count }: SpriteAction, path: string): void {
  must(frames.length === count, `${path}.frames ${ONE_FOR_EACH_FRAME}`);
  // Positions count from 0 and `index` from 1, so the frame at position 1 must say 2.
  for (const [at, frame] of frames.entries()) {
    must(frame.index === at + 1, `${path}.frames[${at}].index 必须连续且从 1 开始`);
  }
  // With two frames, 0 or 2 cells pass and 1 is refused.
  const cells = frames.filter((frame) => frame.sourceRect).length;
  must(cells === 0 || cells === count, `${path}.frames 必须全部使用图集裁切或全部使用独立帧`);
}

function checkActions({ actions, frameCountPerAction }: SpritePackManifest): void {
  // Lives across all actions, since a state claimed twice shows only when they are compared.
  const actionOfState = new Map<string, string>();
  for (const [actionId, action] of Object.entries(actions)) {
    const path = `spritePack.actions.${actionId}`;
    // Must come before the other checks, which read the action's fields without testing their
    // types.
    mustMatch(spriteActionSchema, action, path);
    checkTiming(action, frameCountPerAction, path);
    for (const state of action.stateAliases) {
      // A state without an owner falls to the current action, so an alias repeated within one
      // action passes, while one that an earlier action holds fails.
      const owner = actionOfState.get(state) ?? actionId;
      must(owner === actionId, `动作状态 ${state} 同时映射到 ${owner} 与 ${actionId}`);
      actionOfState.set(state, actionId);
    }
    checkFrames(action, path);
  }
}

function checkDirections({ actions, locomotionDirections }: SpritePackManifest): void {
  // Only an absent table is skipped; null goes on to the schema.
  if (locomotionDirections === undefined) return;
  const path = "spritePack.locomotionDirections";
  mustMatch(directionsSchema, locomotionDirections, path);
  for (const gait of ["walk", "run"] as const) {
    // Takes the directions from the schema, so one added there is checked here too.
    for (const direction of gaitSchema.keyof().options) {
      const actionId = locomotionDirections[gait][direction];
      must(Object.hasOwn(actions, actionId), `${path}.${gait}.${direction} 指向不存在的动作 ${actionId}`);
    }
  }
}

/** Gives back the very same value, unknown keys and all, or throws an error that names the first fault. */
export function validateSpritePack(value: unknown): SpritePackManifest {
  mustMatch(headerSchema, value, "spritePack");
  // A claim that the two calls below still have to prove.
  const manifest = value as SpritePackManifest;
  checkActions(manifest);
  checkDirections(manifest);
  return manifest;
}
