import { z } from "zod";
import { spriteFrameSchema } from "../../character/sprites/sprite-action";
import { between, dateTextSchema } from "../../shell/value-schemas";
import { ATLAS_FILES, templateActionAssetUrl } from "./asset-url";
import { CUSTOM_ACTION_TEMPLATE_IDS, templateItemIdSchema } from "./template-items";

/** An atlas holds its frames in rows of five square cells, row by row. */
export const ATLAS_CELL_SIZE = 512;
export const ATLAS_COLUMNS = 5;
export const ACTION_FRAME_COUNT = 10;
export const ACTION_DURATION_MS = { min: 200, max: 30_000 };

/** Pixels; `place` counts from 0. */
export const atlasCell = (place: number) => ({
  x: (place % ATLAS_COLUMNS) * ATLAS_CELL_SIZE,
  y: Math.floor(place / ATLAS_COLUMNS) * ATLAS_CELL_SIZE,
  width: ATLAS_CELL_SIZE,
  height: ATLAS_CELL_SIZE,
});

/** Actions saved by earlier versions may be this short. */
export const STORED_ACTION_MIN_FRAMES = 2;

/** The members that `playableFrame` sets. */
const SET_MEMBERS = {
  index: true,
  body: true,
  foreground: true,
  faceMask: true,
  sourceRect: true,
  layers: true,
} as const;

/** The pet draws these frames as it does packaged ones, so they keep the same limits. Other members are stored unchanged. */
const frameSchema = spriteFrameSchema.omit(SET_MEMBERS).extend({ face: spriteFrameSchema.shape.face.loose() }).loose();

const actionSchema = z.object({
  schemaVersion: z.literal(1),
  templateId: z.enum(CUSTOM_ACTION_TEMPLATE_IDS),
  actionId: templateItemIdSchema,
  displayName: z.string().min(1).max(64),
  durationMs: between(ACTION_DURATION_MS.min, ACTION_DURATION_MS.max),
  loop: z.boolean(),
  /** The animation states that the action answers to. */
  stateAliases: z.array(z.string().min(1).max(128)).min(1).max(4),
  frameSize: z.object({ width: z.literal(ATLAS_CELL_SIZE), height: z.literal(ATLAS_CELL_SIZE) }),
  frames: z.array(z.unknown()).max(ACTION_FRAME_COUNT),
  source: z.object({
    kind: z.enum(["multi-photo", "short-video"]),
    sourceCount: z.int().min(1),
    generatedAt: dateTextSchema,
  }),
});

export type TemplateActionFrame = z.infer<typeof frameSchema>;

/** All of a custom action but its three atlases. */
export type TemplateActionMetadata = Omit<z.infer<typeof actionSchema>, "frames"> & { frames: TemplateActionFrame[] };

/** A custom action as a window saves it. */
export type TemplateActionOverride = TemplateActionMetadata & {
  bodyAtlasDataUrl: string;
  foregroundAtlasDataUrl: string;
  faceMaskAtlasDataUrl: string;
};

export function parseTemplateActionMetadata(value: unknown, minFrames = ACTION_FRAME_COUNT): TemplateActionMetadata {
  const action = actionSchema.safeParse(value).data;
  if (!action || action.frames.length < minFrames) throw new TypeError("Invalid template action payload");
  const frames = z.array(frameSchema).safeParse(action.frames).data;
  if (!frames) throw new TypeError("Invalid template action frame");
  return { ...action, frames };
}

function playableFrame({ templateId, actionId }: TemplateActionMetadata, frame: TemplateActionFrame, place: number) {
  const atlasUrl = (fileName: string) => templateActionAssetUrl(templateId, actionId, fileName);
  return {
    // The stored members come first: a file from somebody else must not choose the addresses that a window loads.
    ...frame,
    index: place + 1,
    body: atlasUrl(ATLAS_FILES.body),
    foreground: atlasUrl(ATLAS_FILES.foreground),
    faceMask: atlasUrl(ATLAS_FILES.faceMask),
    sourceRect: atlasCell(place),
    layers: [
      { id: "body" as const, zIndex: 10 },
      { id: "face" as const, zIndex: 20 },
      { id: "foreground" as const, zIndex: 30 },
    ],
  };
}

/** A stored action in the form that the windows play. */
export function toOverrideEntry(metadata: TemplateActionMetadata) {
  const { schemaVersion, templateId, actionId, source, displayName, durationMs, loop, stateAliases, frames } = metadata;
  return {
    schemaVersion,
    templateId,
    actionId,
    source,
    action: {
      displayName,
      durationMs,
      loop,
      frameCount: frames.length,
      motionSampling: {
        sourceKeyframeCount: source.kind === "multi-photo" ? source.sourceCount : frames.length,
        authoredFrameCount: frames.length,
        heldKeyframeCount: 0,
        strategy: source.kind,
        loopSeamBridged: loop,
      },
      stateAliases,
      frameOrder: "row-major-5xN" as const,
      anchorMode: "shared-bottom-center" as const,
      frames: frames.map((frame, place) => playableFrame(metadata, frame, place)),
    },
  };
}

export type TemplateActionOverrideEntry = ReturnType<typeof toOverrideEntry>;
