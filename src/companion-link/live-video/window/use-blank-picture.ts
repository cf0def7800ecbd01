import { type RefObject, useEffect, useState } from "react";
import { Timer } from "../../../shell/frame-clock";
import { displayClock } from "../../../shell/window/display-clock";
import { createSurface } from "../../../shell/window/surface";
import { GROUND_COLOR } from "../pet-circle-crop";

const CHECK_MS = 400;
/** The picture is shrunk to so many pixels a side. */
const SAMPLES = 8;
/** What a video's compression makes of one color. */
const TOLERANCE = 12;

const GROUND = [1, 3, 5].map((at) => Number.parseInt(GROUND_COLOR.slice(at, at + 2), 16));

function isBlank(video: HTMLVideoElement, sample: OffscreenCanvasRenderingContext2D): boolean {
  sample.drawImage(video, 0, 0, SAMPLES, SAMPLES);
  const { data } = sample.getImageData(0, 0, SAMPLES, SAMPLES);
  return data.every((value, at) => at % 4 === 3 || Math.abs(value - GROUND[at % 4]!) <= TOLERANCE);
}

/** Whether the pet's circle has been blank for longer than a busy sharer may leave it so. */
export function useBlankPicture(player: RefObject<HTMLVideoElement | null>, stream: MediaStream | null): boolean {
  const [wasBlank, setWasBlank] = useState(false);
  useEffect(() => {
    if (!stream) return;
    const sample = createSurface(SAMPLES, SAMPLES, { willReadFrequently: true });
    const timer = new Timer(displayClock);
    let blankChecks = 0;
    const check = () => {
      timer.start(CHECK_MS, check);
      const video = player.current;
      if (!video || video.readyState < video.HAVE_CURRENT_DATA) return;
      blankChecks = isBlank(video, sample) ? blankChecks + 1 : 0;
      setWasBlank(blankChecks > 1);
    };
    check();
    return () => {
      timer.stop();
      setWasBlank(false);
    };
  }, [player, stream]);
  return wasBlank;
}
