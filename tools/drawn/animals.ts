// A drawn dog and rabbit of real proportions, with the dots that the stand-in keypoint network finds.
import { createCanvas, Path2D, type SKRSContext2D } from "@napi-rs/canvas";
import type { AnimalKeypoint } from "../../src/photo/animal/keypoints";
import { lerp, TAU } from "../../src/shell/numbers";
import { ANIMAL_FIGURES, type AnimalFigure, type DrawnAnimal } from "./animal-figures";
import { DOT_COLORS } from "./keypoint-network";

/**
 * Everything is drawn in this space; scale and mirroring come from the pen's transform alone.
 */
const [WIDTH, HEIGHT] = [1536, 1024];
const DOT_RADIUS = 16;

export interface AnimalOptions {
  facing?: "left" | "right";
  /** "none", or a color. */
  background?: string;
  /** 1 gives 1536 × 1024 pixels. */
  scale?: number;
  hasDots?: boolean;
}

type Joint = [x: number, y: number, radius: number];

/**
 * Trimming copes with lists that run over several lines. Outlines and keypoints give pairs, so
 * their radius is undefined despite the type.
 */
const jointsOf = (list: string) => list.split(",").map((joint) => joint.trim().split(" ").map(Number) as Joint);

/** The point of a Catmull-Rom curve at `place`, which counts joints. */
function curveAt(joints: Joint[], place: number, isClosed: boolean): Joint {
  const { length } = joints;
  const t = place % 1;
  const [a, b, c, d] = [-1, 0, 1, 2].map((step) => {
    const index = Math.floor(place) + step;
    // A closed curve wraps round to its other end. An open one repeats its end joint: at place 0,
    // index −1 becomes 0.
    return joints[isClosed ? (index + length) % length : Math.max(0, Math.min(length - 1, index))]!;
  }) as [Joint, Joint, Joint, Joint];
  // Maps whatever numbers a joint has, so a limb's radius is smoothed like its position and an
  // outline stays in pairs.
  return b.map((from, axis) => {
    const [before, to, after] = [a[axis]!, c[axis]!, d[axis]!];
    // The bend added to the straight line is 0 at t = 0 and t = 1, so the curve passes through
    // each joint. Evenly spaced joints such as 0, 10, 20, 30 get none.
    return lerp(from, to, t) + 0.5 * t * (1 - t) * lerp(2 * from - before - to, 2 * to - from - after, t);
  }) as Joint;
}

function curveThrough(list: string, isClosed: boolean): Joint[] {
  const joints = jointsOf(list);
  // Four joints have 3 spans when open, 4 when closed: 73 or 97 points, as the last joint, or the
  // first again, is included.
  const steps = 24 * (joints.length - (isClosed ? 0 : 1));
  return Array.from({ length: steps + 1 }, (_, step) => curveAt(joints, step / 24, isClosed));
}

/**
 * Close-set disks merge into a limb that tapers with its radii.
 */
function disks(joints: Joint[]): Path2D {
  const path = new Path2D();
  for (const [x, y, radius] of joints) {
    // Without the move, a line would join each circle to the one before.
    path.moveTo(x + radius, y);
    path.arc(x, y, radius, 0, TAU);
  }
  return path;
}

function drawFur(pen: SKRSContext2D): void {
  // Repeatable noise from 0 to 1, so that every run draws the same fur.
  const scatter = (hair: number, salt: number) => Math.abs(Math.sin(hair * salt) * 43758.5453) % 1;
  // Paints only where the figure already has pixels, so the hairs stop at its edge.
  pen.globalCompositeOperation = "source-atop";
  pen.lineWidth = 3;
  for (let hair = 0; hair < 9000; hair++) {
    const [x, y] = [WIDTH * scatter(hair, 12.9898), HEIGHT * scatter(hair, 78.233)];
    // In radians: 0 to 0.5 at the top and 1 to 1.5 at the bottom, so hairs hang more steeply
    // further down.
    const slant = y / HEIGHT + 0.5 * scatter(hair, 3.7);
    pen.strokeStyle = hair % 2 ? "rgba(255, 244, 220, 0.16)" : "rgba(60, 35, 15, 0.13)";
    pen.stroke(new Path2D(`M${x},${y}l${30 * Math.cos(slant)},${30 * Math.sin(slant)}`));
  }
  pen.globalCompositeOperation = "source-over";
}

function drawFigure(pen: SKRSContext2D, figure: AnimalFigure): void {
  const { coat, eye, nose } = figure;
  const fill = (paint: SKRSContext2D["fillStyle"], path: Path2D) => {
    pen.fillStyle = paint;
    pen.fill(path);
  };
  const fur = pen.createLinearGradient(0, 300, 0, 930);
  // The flank's color is given twice and so stays even from y = 510 to 720.
  for (const [stop, color] of [coat.back, coat.flank, coat.flank, coat.belly].entries())
    fur.addColorStop(stop / 3, color);
  // Painted from back to front: far limbs, trunk, near limbs, ear. Fur follows so that it covers
  // them all, and the face comes last to stay free of hairs.
  for (const limb of figure.behind) fill(coat.shaded, disks(curveThrough(limb, false)));
  fill(fur, new Path2D(`M${curveThrough(figure.outline, true).join("L")}Z`));
  for (const limb of figure.inFront) fill(fur, disks(curveThrough(limb, false)));
  fill(coat.ear, disks(curveThrough(figure.nearEar, false)));
  drawFur(pen);
  fill("#241a14", disks([eye, nose]));
  fill("#fff", disks([[eye[0] - 4, eye[1] - 5, 4]]));
  Object.assign(pen, { strokeStyle: "#4a3020", lineWidth: 5, lineCap: "round" });
  pen.stroke(new Path2D(figure.mouth));
}

/** Where the dots are, as a sure network would report them. */
export function drawnKeypoints(animal: DrawnAnimal, facing: AnimalOptions["facing"] = "left"): AnimalKeypoint[] {
  // Mirrors x only and keeps the order: the dog's nose at 205 gives 0.133 facing left, 0.867
  // facing right.
  return jointsOf(ANIMAL_FIGURES[animal].keypoints).map(([x, y]) => ({
    x: facing === "left" ? x / WIDTH : 1 - x / WIDTH,
    y: y / HEIGHT,
    score: 1,
  }));
}

/** Returns a PNG of the animal standing side-on with its legs apart. */
export function drawAnimal(animal: DrawnAnimal, options: AnimalOptions = {}): Buffer {
  const { facing = "left", background = "none", scale = 1, hasDots = true } = options;
  const canvas = createCanvas(WIDTH * scale, HEIGHT * scale);
  const pen = canvas.getContext("2d");
  if (facing === "left") pen.scale(scale, scale);
  else pen.setTransform(-scale, 0, 0, scale, canvas.width, 0);
  drawFigure(pen, ANIMAL_FIGURES[animal]);
  // Drawn after the fur, which would tint the colors that the network looks for.
  for (const [index, [x, y]] of hasDots ? jointsOf(ANIMAL_FIGURES[animal].keypoints).entries() : []) {
    pen.fillStyle = `rgb(${DOT_COLORS[index]})`;
    pen.fill(disks([[x, y, DOT_RADIUS]]));
  }
  if (background !== "none") {
    // Goes behind what is drawn, and must come last: on a filled canvas the fur would cover the
    // background too.
    Object.assign(pen, { globalCompositeOperation: "destination-over", fillStyle: background });
    pen.fillRect(0, 0, WIDTH, HEIGHT);
  }
  return canvas.toBuffer("image/png");
}
