/*
 * Makes the pictures of the cove and the tackle, each from a name and its measures.
 */
import { gamePicture } from "../kit/art/game-art";

export const FISHING_COVE = gamePicture("fishing-toy-cove-v2", 1710, 1170);

export const FISHING_TACKLE = {
  hook: gamePicture("fishing/fishing-hook-v1", 128),
  arrow: gamePicture("fishing/fishing-arrow-v1", 96),
  net: gamePicture("fishing/fishing-net-v1", 400),
};
