import { z } from "zod";
import {
  atLeast,
  between,
  finite,
  firstRepeated,
  flag,
  fraction,
  imagePath,
  oneOf,
  record,
  rule,
  text,
  textList,
  whole,
} from "./manifest-fields";

export const frameCount = whole(between(1, 60));
export const frameSide = whole(between(1, 4096));

/** Names the first of the three layers that every frame is composed of and that `layerIds` lacks. */
export function findMissingLayer(layerIds: readonly string[]): string | undefined {
  const missing = ["body", "face", "foreground"].find((id) => !layerIds.includes(id));
  return missing && `缺少 ${missing} 层`;
}

const atlasOffset = whole(between(0, 16384));
/** Pixels of an atlas image. */
const atlasCell = record({ x: atlasOffset, y: atlasOffset, width: frameSide, height: frameSide });

/** A sheet without the space that stays empty in every frame of an action. */
const sheetSchema = record({
  /** What it has of each frame, in pixels of the frame. */
  part: atlasCell,
  /** Where the first frame lies in it. The others follow in rows, without gaps. */
  firstCell: atlasCell,
});

const sheetsSchema = record({
  columns: frameCount,
  body: sheetSchema,
  foreground: sheetSchema.optional(),
  faceMask: sheetSchema.optional(),
  /** In the image of the face masks. */
  seamExclusionMask: sheetSchema.optional(),
});

const fractionBox = { x: fraction, y: fraction, width: fraction, height: fraction };
const centeredBox = { centerX: fraction, centerY: fraction, width: fraction, height: fraction };

/** Where a template face goes, in fractions of the frame. */
const faceBoxSchema = record({
  ...centeredBox,
  /** Radians. */
  rotation: finite,
  maskScaleX: between(0.1, 3),
  maskScaleY: between(0.1, 3),
  /** False when the frame shows no face, as from behind. */
  visible: flag.optional(),
  materialView: oneOf(["front", "left", "right"], "必须是 front、left 或 right").optional(),
  fitScaleX: between(0.25, 3).optional(),
  fitScaleY: between(0.25, 3).optional(),
  fitOffsetX: between(-0.5, 0.5).optional(),
  fitOffsetY: between(-0.5, 0.5).optional(),
  /** On a turned head: where a hairstyle, which is always drawn from the front, goes with its face. */
  frontBox: record(centeredBox).optional(),
});

const layersSchema = z
  .array(record({ id: text, zIndex: finite }), "必须声明至少 body、face、foreground 三层")
  .min(3)
  .check(
    rule((layers) => {
      const ids = layers.map((layer) => layer.id);
      const repeated = firstRepeated(ids);
      return repeated ? `存在重复层 ${repeated}` : findMissingLayer(ids);
    }),
  );

export const spriteFrameSchema = record({
  /** Counted from 1. */
  index: whole(atLeast(1)),
  body: imagePath,
  foreground: imagePath,
  /** Opaque where the face may show. */
  faceMask: imagePath,
  /** The frame's cell in all three images, unless the action's `sheets` tell it. */
  sourceRect: atlasCell.optional(),
  /** The cell of the face mask image that covers the whole head. */
  seamExclusionSourceRect: atlasCell.optional(),
  /** The point that stands on the ground. */
  anchor: record({ x: fraction, y: fraction }),
  contentBounds: record(fractionBox),
  /** Circles that hold all skin of the picture, the radius in widths of the frame. Without them it may be anywhere. */
  bareSkin: z.array(record({ x: finite, y: finite, radius: finite }), "必须是数组").optional(),
  face: faceBoxSchema,
  /** Where a fist or a foot lands in this frame. */
  blow: record({ x: fraction, y: fraction }).optional(),
  layers: layersSchema,
});

const phaseSchema = record({ name: text, start: fraction, end: fraction }).refine(({ start, end }) => end > start, {
  path: ["end"],
  error: "必须晚于 start",
});

function findPhaseFault(phases: z.infer<typeof phaseSchema>[]): string | undefined {
  const repeated = firstRepeated(phases.map((phase) => phase.name));
  if (repeated) return `存在重复阶段 ${repeated}`;
  if (phases[0]?.start !== 0) return "必须从 0 开始";
  if (phases.some((phase, at) => phase.start < (phases[at - 1]?.end ?? 0))) return "不得重叠或逆序";
  return phases.at(-1)?.end === 1 ? undefined : "必须覆盖到 1";
}

function findEventFault(events: { name: string }[]): string | undefined {
  const repeated = firstRepeated(events.map((event) => event.name));
  return repeated && `存在重复事件 ${repeated}`;
}

const gameplaySchema = record({
  category: oneOf(
    ["offense", "defense", "reaction", "locomotion", "transition"],
    "必须是 offense、defense、reaction、locomotion 或 transition",
  ),
  skeletalFallback: text,
  mountId: text.optional(),
  /** What plays after a one-shot action; "idle" when absent. */
  nextState: text.optional(),
  phases: z.array(phaseSchema, "必须是非空阶段数组").min(1).check(rule(findPhaseFault)),
  events: z
    .array(record({ name: text, at: fraction }), "必须是数组")
    .check(rule(findEventFault))
    .optional(),
  hitbox: record({ boneId: text, ...fractionBox }).optional(),
  damageMultiplier: fraction.optional(),
  knockbackMultiplier: between(0, 2).optional(),
});

/** How the frames were made; it changes nothing about how they play. */
const motionSamplingSchema = record({
  sourceKeyframeCount: frameCount,
  authoredFrameCount: whole(atLeast(1)),
  heldKeyframeCount: whole(atLeast(0)),
  strategy: text,
  loopSeamBridged: flag,
});

export const ONE_FOR_EACH_FRAME = "数量必须等于 frameCount";

/** An action's form. Whether its counts agree with each other and with its pack is `validateSpritePack`'s question. */
export const spriteActionSchema = record({
  displayName: text,
  /** One pass through all frames. */
  durationMs: atLeast(16),
  loop: flag,
  frameCount,
  /** The relative time for which each frame is shown. */
  frameWeights: z.array(between(0.01, 100), ONE_FOR_EACH_FRAME).optional(),
  motionSampling: motionSamplingSchema.optional(),
  /** The animation states that the action draws. */
  stateAliases: textList,
  frameOrder: text,
  anchorMode: text,
  gameplay: gameplaySchema.optional(),
  sheets: sheetsSchema.optional(),
  frames: z.array(spriteFrameSchema, ONE_FOR_EACH_FRAME),
});

export type SpriteAction = z.infer<typeof spriteActionSchema>;
export type SpriteActionGameplay = z.infer<typeof gameplaySchema>;
export type SpriteSheets = z.infer<typeof sheetsSchema>;
export type SpriteFrame = z.infer<typeof spriteFrameSchema>;
export type SpriteFaceBox = z.infer<typeof faceBoxSchema>;
