import type { SpriteAction } from "../../character/sprites/sprite-pack";
import type { Circle } from "../../shell/geometry";

/** Where in the atlas of an action there can be skin, in pixels; undefined where its frames don't tell. */
export function skinPlaces({ frames }: SpriteAction): Circle[] | undefined {
  const places = frames.map(
    ({ bareSkin, sourceRect: cell }) =>
      cell &&
      bareSkin?.map(({ x, y, radius }) => ({
        x: cell.x + x * cell.width,
        y: cell.y + y * cell.height,
        radius: radius * cell.width,
      })),
  );
  return places.every((inFrame) => inFrame !== undefined) ? places.flat() : undefined;
}
