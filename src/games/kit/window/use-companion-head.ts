import { useEffect, useState } from "react";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../../../pet-window/canvas/stage";
import { logFor } from "../../../shell/log";
import { loadPicture } from "../../../shell/window/load-image";
import { createSurface } from "../../../shell/window/surface";
import { findHead } from "../head-in-picture";
import { LiveCompanion, NO_SPRITES } from "./live-companion";

const log = logFor("companion");

/** Pixels for a unit of its stage: enough for the small head of a person. */
const SHARPNESS = 3;

/** The size of the whole head, with hair or ears, for a face of size 1. In a photo, the face's box is wide already. */
const HEAD_PER_FACE = { person: 0.66, other: 1.6 };

/** The share of the picture that is left free above the head. */
const ROOM_ABOVE = 0.12;

/** How many rows of the square are empty above the figure. */
function emptyRows(context: CanvasRenderingContext2D, side: number): number {
  const { data } = context.getImageData(0, 0, side, side);
  const firstSeen = data.findIndex((value, index) => index % 4 === 3 && value > 128);
  return firstSeen < 0 ? 0 : Math.floor(firstSeen / 4 / side);
}

function photographHead(companion: LiveCompanion): string | null {
  const size = { width: STAGE_WIDTH * SHARPNESS, height: STAGE_HEIGHT * SHARPNESS };
  const figure = companion.paint(size, { state: "idle" }, 0);
  const { face } = companion;
  if (!figure || !face) return null;
  const share = HEAD_PER_FACE[companion.isPerson ? "person" : "other"];
  const side = Math.round(share * SHARPNESS * Math.max(face.width, face.height));
  const context = Object.assign(document.createElement("canvas"), { width: side, height: side }).getContext("2d");
  if (!context) return null;
  const photograph = () =>
    context.drawImage(figure, side / 2 - SHARPNESS * face.centerX, side / 2 - SHARPNESS * face.centerY);
  photograph();
  // The head of a long animal may lie low in the square, so it is enlarged to fill the empty rows.
  const spare = emptyRows(context, side) - ROOM_ABOVE * side;
  if (spare > 0) {
    const zoom = side / (side - spare);
    context.clearRect(0, 0, side, side);
    context.setTransform(zoom, 0, 0, zoom, (side * (1 - zoom)) / 2, side * (1 - zoom));
    photograph();
  }
  return context.canvas.toDataURL();
}

/** The head in a picture of a companion that is only a video. */
async function cutHead(portrait: string): Promise<string | null> {
  const picture = await loadPicture(portrait);
  const { width, height } = picture;
  const whole = createSurface(width, height, { willReadFrequently: true });
  whole.drawImage(picture, 0, 0);
  const head = findHead(whole.getImageData(0, 0, width, height));
  if (!head) return null;
  const size = { width: head.width, height: head.height };
  const context = Object.assign(document.createElement("canvas"), size).getContext("2d");
  context?.drawImage(picture, -head.x, -head.y);
  return context?.canvas.toDataURL() ?? null;
}

/** The companion's head as a square picture, or the whole `portrait` where no head is found; null while it loads. */
export function useCompanionHead(portrait: string): string | null {
  const [head, setHead] = useState<string | null>(null);
  const [isMissing, setMissing] = useState(false);
  useEffect(() => {
    const companion = new LiveCompanion("left");
    let isOutdated = false;
    companion
      .load(NO_SPRITES)
      .then(async () => {
        const photographed = companion.isReady ? photographHead(companion) : await cutHead(portrait);
        // The portrait may come late, and then another search is on its way.
        if (isOutdated) return;
        setHead(photographed);
        setMissing(!photographed);
      })
      .catch((error) => {
        if (isOutdated) return;
        log.warn("The companion's head is missing", error);
        setMissing(true);
      })
      .finally(() => companion.release());
    return () => {
      isOutdated = true;
      companion.release();
    };
  }, [portrait]);
  return isMissing ? portrait : head;
}
