import type { SpriteAction } from "../../character/sprites/sprite-pack";
import { placeInSheet } from "../../character/sprites/sprite-sheets";
import type { Circle, Size } from "../../shell/geometry";

/** Where in the sheet of an action's bodies there can be skin, in pixels; undefined where its frames don't tell. */
export function skinPlaces(action: SpriteAction, frameSize: Size): Circle[] | undefined {
  const places = action.frames.map(({ bareSkin }, index) => {
    const frame = placeInSheet(action, index, "body", frameSize)?.frame;
    return (
      frame &&
      bareSkin?.map(({ x, y, radius }) => ({
        x: frame.x + x * frame.width,
        y: frame.y + y * frame.height,
        radius: radius * frame.width,
      }))
    );
  });
  return places.every((inFrame) => inFrame !== undefined) ? places.flat() : undefined;
}
