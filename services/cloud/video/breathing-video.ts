import { createCanvas, loadImage } from "@napi-rs/canvas";
import { BLOCK, keyFrame, movedFrame, parameterSets } from "./h264";
import { writeMp4 } from "./mp4";

const FRAME_RATE = 24;
const LONGEST_SIDE = 1280;
const BREATH_SECONDS = 2.5;
/** How far the top of the picture rises with a breath, out of its height. The bottom stays. */
const BREATH_DEPTH = 0.012;

/** An MP4 that begins with the picture, in which the figure breathes, and which loops without a seam. */
export async function breathingVideo(picture: Buffer, seconds: number): Promise<Buffer> {
  const image = await loadImage(picture);
  const scale = Math.min(1, LONGEST_SIDE / Math.max(image.width, image.height));
  const inBlocks = (side: number) => BLOCK * Math.max(2, Math.round((side * scale) / BLOCK));
  const size = { width: inBlocks(image.width), height: inBlocks(image.height) };
  const context = createCanvas(size.width, size.height).getContext("2d");
  context.drawImage(image, 0, 0, size.width, size.height);

  const frameCount = Math.round(seconds * FRAME_RATE);
  const breaths = Math.max(1, Math.round(seconds / BREATH_SECONDS));
  const frames = [keyFrame(context.getImageData(0, 0, size.width, size.height).data, size)];
  for (let index = 1; index < frameCount; index++) {
    const fullness = Math.sin((Math.PI * breaths * index) / frameCount) ** 2;
    frames.push(movedFrame(index, size, (y) => BREATH_DEPTH * fullness * (size.height - y)));
  }
  return writeMp4(size, FRAME_RATE, parameterSets(size), frames);
}
