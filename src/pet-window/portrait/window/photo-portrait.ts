import { boundsWhere } from "../../../rig/cutout/pixels/patch";
import type { RigDocument } from "../../../rig/document/rig-document";
import { bonesById, findBindPoint } from "../../../rig/skeleton/definition";
import type { Rect } from "../../../shell/geometry";
import { loadPicture } from "../../../shell/window/load-image";
import { type Context2D, createSurface, type Picture } from "../../../shell/window/surface";
import { STANDING_SHARE } from "./paint-portrait";

/** The size at which a photo's outline is measured. */
const MEASURED_WIDTH = 128;
const VISIBLE_ALPHA = 40;

/** How much of a person a portrait shows, in heights of the head. */
const BUST_HEIGHT = 1.9;
/** The free space above the head, in heights of the head. */
const AIR_ABOVE_HEAD = 0.2;

function visiblePart(picture: Picture): Rect {
  const scale = MEASURED_WIDTH / picture.width;
  const copy = createSurface(MEASURED_WIDTH, picture.height * scale, { willReadFrequently: true });
  const area = { x: 0, y: 0, width: copy.canvas.width, height: copy.canvas.height };
  copy.drawImage(picture, 0, 0, area.width, area.height);
  const { data } = copy.getImageData(0, 0, area.width, area.height);
  const { x, y, width, height } = boundsWhere(area, (index) => data[index * 4 + 3]! > VISIBLE_ALPHA) ?? area;
  return { x: x / scale, y: y / scale, width: width / scale, height: height / scale };
}

/** A person's head and shoulders; null for anybody whose head can't be told from the rest. */
function bustOf(picture: Picture, rig: RigDocument | null, { y: top }: Rect): Rect | null {
  if (rig?.rig.species !== "human") return null;
  const neck = findBindPoint(bonesById(rig.rig.skeleton), "neck");
  const headHeight = neck ? neck.y * picture.height - top : 0;
  if (!neck || headHeight <= 0) return null;
  const side = BUST_HEIGHT * headHeight;
  return { x: neck.x * picture.width - side / 2, y: top - AIR_ABOVE_HEAD * headHeight, width: side, height: side };
}

/** Returns what paints a photo character over a whole canvas: people down to the chest, animals on their feet. */
export async function preparePhotoPortrait(
  address: string,
  rig: RigDocument | null,
): Promise<(context: Context2D) => void> {
  const picture = await loadPicture(address);
  const whole = visiblePart(picture);
  const bust = bustOf(picture, rig, whole);
  const shown = bust ?? whole;
  return (context) => {
    const { width, height } = context.canvas;
    const scale = (bust ? 1 : STANDING_SHARE) * Math.min(width / shown.width, height / shown.height);
    context.reset();
    context.imageSmoothingQuality = "high";
    context.translate(width / 2, height / 2);
    context.scale(scale, scale);
    context.drawImage(picture, -shown.x - shown.width / 2, -shown.y - shown.height / 2);
  };
}
