/*
 * Lists the jigsaw's artwork: three puzzle scenes that share one size of 1280 by 960, and a
 * backdrop and a medal with sizes of their own.
 */
import { gamePicture } from "../kit/art/game-art";

export const JIGSAW_PICTURE_SIZE = { width: 1280, height: 960 };

const scene = (name: string) => gamePicture(`jigsaw/${name}-v1`, JIGSAW_PICTURE_SIZE.width, JIGSAW_PICTURE_SIZE.height);

export const JIGSAW_ART = {
  lakeside: scene("lakeside-cat-village"),
  picnic: scene("starlight-picnic"),
  market: scene("seaside-market"),
  workshop: gamePicture("jigsaw/jigsaw-workshop-backdrop-v2", 1536, 960),
  medal: gamePicture("jigsaw/jigsaw-coop-medal-v1", 384),
};
