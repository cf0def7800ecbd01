import type { Rect } from "../../../shell/geometry";
import type { RigCutout } from "../cutout";
import type { CutoutRigOptions } from "../cutout-rig";

/** All that building a rig needs. `Source` is what holds a picture: on the way to the worker that may be its file. */
export interface CutoutOrder<Source> {
  picture: Source;
  cutout: RigCutout;
  sources?: ReadonlyMap<string, { source: Source; sourceBounds?: Rect }>;
  options?: CutoutRigOptions;
}

export async function convertOrder<From, To>(
  order: CutoutOrder<From>,
  convert: (source: From) => Promise<To>,
): Promise<CutoutOrder<To>> {
  const parts = Array.from(order.sources ?? [], async ([id, { source, sourceBounds }]) => {
    return [id, { source: await convert(source), sourceBounds }] as const;
  });
  const [picture, sources] = await Promise.all([convert(order.picture), Promise.all(parts)]);
  return { ...order, picture, sources: order.sources && new Map(sources) };
}
