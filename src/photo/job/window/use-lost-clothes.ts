import { useEffect, useState } from "react";
import { readPixels, scaledSize } from "../../../rig/window/read-pixels";
import { logFor } from "../../../shell/log";
import { loadImage } from "../../../shell/window/load-image";
import { wouldLoseClothes } from "../../background/lost-clothes";

const log = logFor("photo");

const SAMPLE_SCALE = 0.25;

/** Whether the cloud's poses of this companion would lack clothes that have the color of their screen. */
export function useLostClothes(picture: string): boolean {
  const [losesClothes, setLosesClothes] = useState(false);
  useEffect(() => {
    loadImage(picture).then(
      (image) => setLosesClothes(wouldLoseClothes(readPixels(image, scaledSize(image, SAMPLE_SCALE)), "actionPose")),
      (error) => log.warn("The colors of the clothes are unknown:", error),
    );
  }, [picture]);
  return losesClothes;
}
