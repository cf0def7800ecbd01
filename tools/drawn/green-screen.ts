import { fileURLToPath } from "node:url";
import { createCanvas, loadImage } from "@napi-rs/canvas";

export const GREEN_SCREEN_SIZE = { width: 720, height: 960 };

/** A PNG of a plush kitten before a green screen. Its furry outline shows any fringe that keying leaves. */
export async function kittenOnGreen(): Promise<Buffer> {
  const { width, height } = GREEN_SCREEN_SIZE;
  const kitten = await loadImage(
    fileURLToPath(new URL("../../public/templates/pet-kitten-v1/body.png", import.meta.url)),
  );
  const scale = Math.min(width / kitten.width, height / kitten.height);
  const pen = createCanvas(width, height).getContext("2d");
  pen.fillStyle = "#00ff00";
  pen.fillRect(0, 0, width, height);
  pen.setTransform(scale, 0, 0, scale, width / 2, height);
  pen.drawImage(kitten, -kitten.width / 2, -kitten.height);
  return pen.canvas.toBuffer("image/png");
}
