// A drawn person whom the pose model takes for a real one, in a room that no color key could remove.
import { createCanvas, Path2D } from "@napi-rs/canvas";
import { radians } from "../src/shell/numbers";

export const PERSON_COLORS = { skin: "#e0ac8a", shirt: "#2fa86a", trousers: "#2f4a78", hair: "#33241c" };
export const ROOM_COLORS = { wall: "#d9d2c4", floor: "#a8825c" };

type Joint = [x: number, y: number];

/** A PNG of 512 × 768. `raise` turns both arms upwards by so many degrees, and works from −10 to 15. */
export function drawPerson(raise: number): Buffer {
  const { skin, shirt, trousers, hair } = PERSON_COLORS;
  const canvas = createCanvas(512, 768);
  const pen = canvas.getContext("2d");
  const fill = (color: string, path: string) => {
    pen.fillStyle = color;
    pen.fill(new Path2D(path));
  };
  const stroke = (color: string, width: number, ...joints: Joint[]) => {
    Object.assign(pen, { strokeStyle: color, lineWidth: width, lineCap: "round", lineJoin: "round" });
    // A joint becomes text as "x,y", so [0, 280] and [0, 360] give the path "M0,280L0,360".
    pen.stroke(new Path2D(`M${joints.join("L")}`));
  };
  // Two half arcs, there and back from the leftmost point, as a single arc that ends where it
  // starts draws nothing.
  const oval = (color: string, x: number, y: number, a: number, b: number) =>
    fill(color, `M${x - a},${y}a${a},${b} 0 1 0 ${2 * a},0a${a},${b} 0 1 0 ${-2 * a},0`);

  // From here x runs from −512 to 512 and y from 0 to 1536, so the sign of `side` alone mirrors a
  // limb.
  pen.setTransform(0.5, 0, 0, 0.5, 256, 0);
  fill(ROOM_COLORS.wall, "M-512,0H512V1536H-512Z");
  fill(ROOM_COLORS.floor, "M-512,1100H512V1536H-512Z");
  // As y grows downwards, a positive angle lowers the arm: 35° below level at `raise` 0, 20° at
  // 15.
  const angle = radians(35 - raise);
  for (const side of [-1, 1]) {
    // A point on the line from the shoulder: with `raise` 0, the right arm(370) is about (415,
    // 597).
    const arm = (length: number): Joint => [side * (112 + length * Math.cos(angle)), 385 + length * Math.sin(angle)];
    // What comes later covers what came before, as the trousers do the ankle and the shirt the
    // shoulder.
    stroke(hair, 52, [side * 190, 1378], [side * 238, 1408]);
    stroke(trousers, 104, [side * 62, 790], [side * 130, 1075]);
    stroke(trousers, 78, [side * 130, 1075], [side * 190, 1330]);
    stroke(skin, 48, arm(185), arm(370));
    stroke(shirt, 68, arm(0), arm(185));
  }
  stroke(skin, 62, [0, 280], [0, 360]);
  fill(trousers, "M-104,720H104L114,810H-114Z");
  fill(shirt, "M-117,352L-37,340Q0,385 37,340L117,352L96,560L106,740H-106L-96,560Z");
  // The hair reaches up to 111 and the face only to 144, so 33 units of hair stay in sight.
  oval(hair, 0, 195, 76, 84);
  oval(skin, 0, 228, 66, 84);
  for (const side of [-1, 1]) {
    oval(skin, side * 68, 225, 11, 19);
    oval("#fff", side * 27, 212, 14, 8);
    oval(hair, side * 27, 212, 7, 7);
    stroke(hair, 5, [side * 14, 194], [side * 43, 193]);
  }
  stroke("#b57e5e", 5, [-9, 246], [0, 250], [9, 246]);
  stroke("#a04a44", 7, [-20, 273], [0, 278], [20, 273]);
  return canvas.toBuffer("image/png");
}
