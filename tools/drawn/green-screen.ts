import { fileURLToPath } from "node:url";
import { createCanvas, loadImage } from "@napi-rs/canvas";

export const GREEN_SCREEN_SIZE = { width: 720, height: 960 };

/** A PNG of a plush doll before a green screen. Its furry outline shows any fringe that keying leaves. */
export async function dollOnGreen(): Promise<Buffer> {
  const { width, height } = GREEN_SCREEN_SIZE;
  const doll = await loadImage(
    fileURLToPath(new URL("../../public/assets/games/v1/characters/combat-warm-doll-v1.webp", import.meta.url)),
  );
  const scale = Math.min(width / doll.width, height / doll.height);
  const pen = createCanvas(width, height).getContext("2d");
  pen.fillStyle = "#00ff00";
  pen.fillRect(0, 0, width, height);
  pen.setTransform(scale, 0, 0, scale, width / 2, height);
  pen.drawImage(doll, -doll.width / 2, -doll.height);
  return pen.canvas.toBuffer("image/png");
}
