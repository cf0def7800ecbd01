import { type RefObject, useEffect, useState } from "react";
import { hexToRgb } from "../../../shell/color";
import { readFrame } from "../../../shell/window/video-frame";
import { GROUND_COLOR } from "../pet-circle-crop";
import { FramePart } from "./frame-part";

const CHECK_MS = 400;
/** What a video's compression makes of one color. */
const TOLERANCE = 12;

const GROUND = hexToRgb(GROUND_COLOR);

/** The companion stands in the middle, so a line from top to bottom crosses it from head to foot. */
async function isBlank(frame: VideoFrame, line: FramePart): Promise<boolean> {
  const { displayWidth, displayHeight } = frame;
  await line.copy(frame, { x: displayWidth / 2, y: 0, width: 1, height: displayHeight });
  const { width, height } = line.surface.canvas;
  const { data } = line.surface.getImageData(0, 0, width, height);
  return data.every((value, at) => at % 4 === 3 || Math.abs(value - GROUND[at % 4]!) <= TOLERANCE);
}

/** Whether the pet's circle has been blank for longer than a busy sharer may leave it so. */
export function useBlankPicture(player: RefObject<HTMLVideoElement | null>, stream: MediaStream | null): boolean {
  const [blankStream, setBlankStream] = useState<MediaStream | null>(null);
  useEffect(() => {
    if (!stream) return;
    const line = new FramePart();
    let blankChecks = 0;
    const timer = setInterval(async () => {
      const isBlankNow = await readFrame(player.current!, (frame) => isBlank(frame, line)).catch(() => false);
      blankChecks = isBlankNow ? blankChecks + 1 : 0;
      setBlankStream(blankChecks > 1 ? stream : null);
    }, CHECK_MS);
    return () => clearInterval(timer);
  }, [player, stream]);
  return stream !== null && stream === blankStream;
}
