/*
 * Describes the layers a rig's triangles are sorted into, and supplies the starting state: one
 * opaque layer that holds the whole grid.
 */
import { z } from "zod";
import { fractionSchema, idSchema } from "../schema-parts";

export const rigLayerSchema = z.object({
  id: idSchema,
  name: z.string().min(1),
  visible: z.boolean(),
  opacity: fractionSchema,
});

/** Triangles that are drawn together; later layers cover earlier ones. */
export type RigLayer = z.infer<typeof rigLayerSchema>;

export const DEFAULT_RIG_LAYER_ID = "base";

export const createDefaultRigLayers = (): RigLayer[] => [
  { id: DEFAULT_RIG_LAYER_ID, name: "主体", visible: true, opacity: 1 },
];

export const cloneRigLayers = (layers: readonly RigLayer[]): RigLayer[] => layers.map((layer) => ({ ...layer }));

/**
 * Each cell has two triangles, so index i names the layer of triangle i in `gridTriangles`.
 */
export const allTrianglesOnBaseLayer = (columns: number, rows: number): string[] =>
  new Array(columns * rows * 2).fill(DEFAULT_RIG_LAYER_ID);
