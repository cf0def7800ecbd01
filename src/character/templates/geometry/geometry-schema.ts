import { z } from "zod";
import { between } from "../../../shell/value-schemas";

/** A fraction of the body image's width or height, y downward. */
const fraction = between(0, 1);
const point = z.strictObject({ x: fraction, y: fraction });

/** Whole pixels of the body image. */
const pixelRect = z.strictObject({
  x: z.int().min(0),
  y: z.int().min(0),
  width: z.int().min(1),
  height: z.int().min(1),
});

const boneRow = z.strictObject({
  /** The joint's rest position: absolute, not relative to the parent. */
  bindX: fraction,
  bindY: fraction,
  /** Radians relative to the parent, clockwise on screen. */
  bindRotation: z.number(),
  length: z.number().min(0),
});

const partGeometry = z.strictObject({
  /** The part's axis from its joint to its tip. */
  path: z.tuple([point, point]),
  /** Capsule radius at the joint, as a fraction of the body image's smaller side. */
  radius: z.number().positive(),
  /** What the part's pre-cut image covers. */
  sourceBounds: pixelRect,
});

/**
 * What the art generators measure on a template's pictures and write to "<template id>.generated.json" in this folder.
 * Names, parents, sides and depths are not measured: they stand in the catalog.
 */
export const templateGeometrySchema = z.strictObject({
  /** A row for every bone of the template's hierarchy. Item grips have none: they follow the hands. */
  bones: z.record(z.string(), boneRow),
  /** Replaces the catalog's face box and skin tone. On a human template its center is the "head" joint. */
  faceSlot: z
    .strictObject({
      centerX: fraction,
      centerY: fraction,
      width: fraction,
      height: fraction,
      skinTone: z
        .string()
        .regex(/^#[0-9a-f]{6}$/)
        .optional(),
    })
    .optional(),
  /** Replaces the catalog's place of an item held in both hands; `span` is the distance between the hands. */
  twoHandGrip: z.strictObject({ center: point, span: fraction }).optional(),
  /** Replaces the catalog's layout of the hair atlas: face centers in fractions of a cell, cell size in face boxes. */
  hairAtlas: z
    .strictObject({
      sourceAnchors: z.array(point).length(10),
      scaleX: between(0.1, 4).optional(),
      scaleY: between(0.1, 4).optional(),
    })
    .optional(),
  /** Animals only: the body core's rectangle and every part by its bone id. */
  cutout: z.strictObject({ baseSourceBounds: pixelRect, parts: z.record(z.string(), partGeometry) }).optional(),
});

export type TemplateGeometry = z.infer<typeof templateGeometrySchema>;
