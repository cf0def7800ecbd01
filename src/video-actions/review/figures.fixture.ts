// Drawn figures for the reviews: a person and a pet, who can be posed and placed.
import { type Canvas, createCanvas, Path2D } from "@napi-rs/canvas";
import type { Pixels } from "../../rig/pixels";
import type { Size } from "../../shell/geometry";
import { lerp } from "../../shell/numbers";

export interface Figure {
  kind?: "human" | "pet";
  frame?: Size;
  /** Transparent without one. */
  backdrop?: string;
  /** The place between the feet, as fractions of the frame. */
  x?: number;
  y?: number;
  /** The figure's height, as a fraction of the frame's. */
  size?: number;
  /** Where another one like it stands. */
  twinX?: number;
  /** 1 for legs that stand apart, 0 for closed ones. */
  stance?: number;
  /** 0 for hanging arms, 1 for arms held out, from fingertip to fingertip as long as the figure is high. */
  arms?: number;
  shirt?: string;
  trousers?: string;
}

export const PORTRAIT = { width: 280, height: 420 };

export function drawFigure(figure: Figure = {}): Canvas {
  const { kind = "human", frame = PORTRAIT, backdrop, x = 0.5, y = 0.94, size = 0.82, twinX } = figure;
  const { stance = 1, arms = 0, shirt = "#d9534f", trousers = "#2f4a78" } = figure;
  const canvas = createCanvas(frame.width, frame.height);
  const pen = canvas.getContext("2d");
  const stroke = (strokeStyle: string, lineWidth: number, path: string) => {
    Object.assign(pen, { strokeStyle, lineWidth, lineCap: "round", lineJoin: "round" });
    pen.stroke(new Path2D(path));
  };
  if (backdrop) stroke(backdrop, 1e4, "M0,0h1");
  if (twinX) pen.drawImage(drawFigure({ ...figure, backdrop: undefined, twinX: undefined, x: twinX }), 0, 0);
  // From here on the figure is 100 high, with its feet at the origin.
  const scale = (size * frame.height) / 100;
  pen.setTransform(scale, 0, 0, scale, x * frame.width, y * frame.height);
  if (kind === "pet") {
    for (const leg of [-42, -22, 18, 36]) stroke("#b9803f", 12, `M${leg * stance},-45V-6`);
    stroke("#d9a05b", 38, "M-34,-52H28");
    stroke("#d9a05b", 9, "M-48,-60L-62,-84");
    stroke("#d9a05b", 40, "M44,-80h4");
    return canvas;
  }
  for (const side of [-1, 1]) {
    stroke(trousers, 9, `M${side * 4},-48L${side * lerp(4, 11, stance)},-4.5`);
    stroke("#e0ac8a", 6, `M${side * 9},-77L${side * lerp(17, 47, arms)},${lerp(-40, -77, arms)}`);
  }
  stroke(shirt, 20, "M0,-73V-54");
  stroke("#e0ac8a", 18, "M0,-91v1");
  return canvas;
}

export function pixelsOf(canvas: Canvas): Pixels {
  const { width, height } = canvas;
  return { width, height, data: new Uint8ClampedArray(canvas.getContext("2d").getImageData(0, 0, width, height).data) };
}
