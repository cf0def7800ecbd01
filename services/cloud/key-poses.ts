// The drawn person in the eight poses of an action pack, facing the right, on the standard canvas.
import { createCanvas, loadImage, Path2D } from "@napi-rs/canvas";
import type { PhotoActionId } from "../../src/character/photo/photo-actions";
import { mixHex } from "../../src/shell/color";
import { radians } from "../../src/shell/numbers";
import { drawPerson, PERSON_COLORS } from "../../tools/drawn/person";

type Joint = [x: number, y: number];
/** The directions of a limb's two halves, in degrees from straight down towards the right. */
type Bend = [upper: number, lower: number];

interface Pose {
  /**
   * A point in pixels on the 1024 by 1536 canvas, with y growing downwards. The rest of the figure
   * is measured from here, so changing it moves the whole person.
   */
  hip: Joint;
  /** The direction from hip to neck. */
  spine: number;
  /**
   * The far limb comes first because `drawSide` takes 0 for the side behind the torso and 1 for
   * the one before it.
   */
  arms: [far: Bend, near: Bend];
  legs: [far: Bend, near: Bend];
}

const POSES: Record<PhotoActionId, Pose> = {
  idle: {
    hip: [512, 830],
    spine: 180,
    arms: [
      [-16, -6],
      [16, 6],
    ],
    legs: [
      [-7, -2],
      [7, 2],
    ],
  },
  walk: {
    hip: [500, 850],
    spine: 177,
    arms: [
      [28, 48],
      [-26, -8],
    ],
    legs: [
      [-14, -32],
      [26, 6],
    ],
  },
  run: {
    hip: [480, 870],
    spine: 164,
    arms: [
      [48, 130],
      [-58, 16],
    ],
    legs: [
      [-24, -84],
      [60, 4],
    ],
  },
  crouch: {
    hip: [400, 1160],
    spine: 156,
    arms: [
      [44, 84],
      [34, 74],
    ],
    legs: [
      [92, -22],
      [84, -28],
    ],
  },
  kneel: {
    hip: [470, 1130],
    spine: 180,
    arms: [
      [16, 40],
      [8, 30],
    ],
    legs: [
      [24, -90],
      [16, -90],
    ],
  },
  crawl: {
    hip: [370, 1120],
    spine: 104,
    arms: [
      [16, 4],
      [-8, -2],
    ],
    legs: [
      [14, -90],
      [-6, -90],
    ],
  },
  sit: {
    hip: [320, 1350],
    spine: 178,
    arms: [
      [36, 76],
      [26, 66],
    ],
    legs: [
      [128, 54],
      [116, 66],
    ],
  },
  lieSleep: {
    hip: [500, 1330],
    spine: 94,
    arms: [
      [-64, -110],
      [-74, -96],
    ],
    legs: [
      [-116, -60],
      [-106, -70],
    ],
  },
};

/** Where the head lies on the drawn person's picture, and the neck within it. */
const HEAD = { x: 422, y: 100, width: 180, height: 218, neck: [90, 240] } as const;

/**
 * Sine goes to x and cosine to y, so 0 degrees points down, 90 right and 180 up. From idle's hip
 * [512, 830], 350 pixels at 180 degrees lead to the shoulder [512, 480].
 */
const step = ([x, y]: Joint, degrees: number, length: number): Joint => [
  x + length * Math.sin(radians(degrees)),
  y + length * Math.cos(radians(degrees)),
];

export async function drawKeyPose(actionId: PhotoActionId, background: string, shirt: string): Promise<Buffer> {
  const { hip, spine, arms, legs } = POSES[actionId];
  const { skin, trousers, hair } = PERSON_COLORS;
  const canvas = createCanvas(1024, 1536);
  const pen = canvas.getContext("2d");
  // Returns the end point, so that the next segment can start there. A joint turns into "x,y"
  // inside the path's text.
  const stroke = (color: string, width: number, from: Joint, to: Joint) => {
    Object.assign(pen, { strokeStyle: color, lineWidth: width, lineCap: "round" });
    pen.stroke(new Path2D(`M${from}L${to}`));
    return to;
  };
  const shoulder = step(hip, spine, 350);
  const drawSide = (side: 0 | 1) => {
    const knee = stroke(trousers, 104, hip, step(hip, legs[side][0], 280));
    const ankle = stroke(trousers, 78, knee, step(knee, legs[side][1], 270));
    // The foot turns 70 degrees from the shin towards the right: idle's near shin at 2 degrees
    // gives a foot at 72, almost level.
    stroke(hair, 54, ankle, step(ankle, legs[side][1] + 70, 56));
    // The elbow is worked out without a stroke, so that the forearm is painted first and the
    // sleeve's round end covers it.
    const elbow = step(shoulder, arms[side][0], 200);
    stroke(skin, 48, elbow, step(elbow, arms[side][1], 190));
    // The near sleeve lies on a torso of the plain shirt color and would merge with it unless its
    // color differed.
    stroke(side ? mixHex(shirt, "#000000", 0.1) : shirt, 70, shoulder, elbow);
  };

  pen.fillStyle = background;
  // Must come before the transform below, or the scaled fill would leave the canvas's edges bare.
  pen.fillRect(0, 0, canvas.width, canvas.height);
  // Lying, the figure is longer than the canvas is wide.
  if (actionId === "lieSleep" || actionId === "crawl") pen.setTransform(0.8, 0, 0, 0.8, 70, 284);
  // Painting order is depth: far limbs, throat, torso, near limbs, head.
  drawSide(0);
  const neck = step(shoulder, spine, 70);
  stroke(skin, 62, shoulder, step(neck, spine, 50));
  // The round ends add 90 pixels beyond both points, so the line is shortened. In idle it runs
  // from y = 770 to 500 and covers 860 to 410, which is the height of the neck.
  stroke(shirt, 180, step(hip, spine, 60), step(shoulder, spine, -20));
  drawSide(1);
  // The origin moves to the neck before the rotation, so that the head turns about the neck and
  // not about the canvas's corner.
  pen.translate(...neck);
  // An upright head needs no turn. Otherwise it follows 0.4 of the body's lean, 6.4 of 16 degrees
  // in run, but all 86 degrees when lying asleep.
  pen.rotate(radians(180 - spine) * (actionId === "lieSleep" ? 1 : 0.4));
  const portrait = await loadImage(drawPerson(0, { background: "none", scale: 1 }));
  // Copies just the head out of the full portrait. The pivot is 240 pixels below the crop's top
  // and the crop is 218 high, so the head ends 22 pixels short of it, over the throat.
  pen.drawImage(
    portrait,
    HEAD.x,
    HEAD.y,
    HEAD.width,
    HEAD.height,
    -HEAD.neck[0],
    -HEAD.neck[1],
    HEAD.width,
    HEAD.height,
  );
  return canvas.toBuffer("image/png");
}
