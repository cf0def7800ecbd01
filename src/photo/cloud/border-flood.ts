import { forEachNeighbour } from "../../rig/cutout/pixels/flood";
import type { Size } from "../../shell/geometry";

/** The indices of a picture's outermost pixels, each once. */
export function borderPixels({ width, height }: Size): number[] {
  const border = new Set<number>();
  for (let column = 0; column < width; column++) border.add(column).add((height - 1) * width + column);
  for (let row = 1; row < height - 1; row++) border.add(row * width).add(row * width + width - 1);
  return [...border];
}

/** The indices of the pixels that belong and are joined to the border by others that do. */
export function floodFromBorder(size: Size, belongs: (pixel: number) => boolean): Int32Array {
  const seen = new Uint8Array(size.width * size.height);
  const queue = new Int32Array(seen.length);
  let end = 0;
  const enter = (pixel: number) => {
    if (seen[pixel]) return;
    seen[pixel] = 1;
    if (belongs(pixel)) queue[end++] = pixel;
  };
  for (const pixel of borderPixels(size)) enter(pixel);
  for (let next = 0; next < end; next++) forEachNeighbour(size, queue[next]!, enter);
  return queue.subarray(0, end);
}
