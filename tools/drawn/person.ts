// A drawn person whom the pose model takes for a real one, in a room that no color key could remove.
import { createCanvas, Path2D, type SKRSContext2D } from "@napi-rs/canvas";
import { radians } from "../../src/shell/numbers";

export const PERSON_COLORS = { skin: "#e0ac8a", shirt: "#2fa86a", trousers: "#2f4a78", hair: "#33241c" };
export const ROOM_COLORS = { wall: "#d9d2c4", floor: "#a8825c" };

export const WIDE_PICTURE = { width: 1400, height: 1536 };

type Joint = [x: number, y: number];

export interface PersonOptions {
  /** "room", the same with furniture as "busy", "none", or a color. */
  background?: string;
  /** 1 gives 1024 × 1536 pixels, or `WIDE_PICTURE`. */
  scale?: number;
  /** Whether the arms are as long as people's, which reach as far as the body is high. That needs a wide picture. */
  isWide?: boolean;
  /** For the arm on the picture's left, when it differs from the other. */
  raiseLeft?: number;
  shirt?: string;
}

function fillPath(pen: SKRSContext2D, color: string, path: string): void {
  pen.fillStyle = color;
  pen.fill(new Path2D(path));
}

function drawBackground(pen: SKRSContext2D, background: string): void {
  const box = (color: string, x: number, y: number, width: number, height: number) =>
    fillPath(pen, color, `M${x},${y}h${width}v${height}h${-width}Z`);
  if (background === "none") return;
  const isRoom = background === "room" || background === "busy";
  box(isRoom ? ROOM_COLORS.wall : background, -700, 0, 1400, 1536);
  if (isRoom) box(ROOM_COLORS.floor, -700, 1100, 1400, 436);
  if (background !== "busy") return;
  box("#f4f1ea", -470, 90, 330, 480);
  for (const x of [-455, -297]) for (const y of [105, 337]) box("#9cc8e8", x, y, 142, 217);
  box("#6b4a32", 170, 300, 342, 800);
  const spines = ["#b5483c", "#e2c15a", "#7a5a9c", "#e8e2d4", "#4f8f9c"];
  for (let book = 0; book < 44; book++) {
    const height = 120 + ((book * 37) % 45);
    box(spines[(book * 3) % 5]!, 186 + (book % 11) * 30, 490 + Math.floor(book / 11) * 195 - height, 26, height);
  }
  for (let stripe = 0; stripe < 6; stripe++) box(stripe % 2 ? "#c9b48c" : "#9c4a44", -420, 1240 + 42 * stripe, 840, 42);
}

/** A PNG. `raise` turns the arms upwards by so many degrees; from −10 to 35, where they are level, the pose is a standard one. */
export function drawPerson(raise: number, options: PersonOptions = {}): Buffer {
  const { background = "room", scale = 0.5, raiseLeft = raise, shirt = PERSON_COLORS.shirt, isWide } = options;
  const [width, reach] = isWide ? [WIDE_PICTURE.width, 525] : [1024, 370];
  const { skin, trousers, hair } = PERSON_COLORS;
  const canvas = createCanvas(width * scale, 1536 * scale);
  const pen = canvas.getContext("2d");
  const fill = (color: string, path: string) => fillPath(pen, color, path);
  const stroke = (color: string, width: number, ...joints: Joint[]) => {
    Object.assign(pen, { strokeStyle: color, lineWidth: width, lineCap: "round", lineJoin: "round" });
    pen.stroke(new Path2D(`M${joints.join("L")}`));
  };
  const oval = (color: string, x: number, y: number, a: number, b: number) =>
    fill(color, `M${x - a},${y}a${a},${b} 0 1 0 ${2 * a},0a${a},${b} 0 1 0 ${-2 * a},0`);

  pen.setTransform(scale, 0, 0, scale, (width / 2) * scale, 0);
  drawBackground(pen, background);
  for (const side of [-1, 1]) {
    const angle = radians(35 - (side < 0 ? raiseLeft : raise));
    const arm = (length: number): Joint => [side * (112 + length * Math.cos(angle)), 385 + length * Math.sin(angle)];
    stroke(hair, 52, [side * 190, 1378], [side * 238, 1408]);
    stroke(trousers, 104, [side * 62, 790], [side * 130, 1075]);
    stroke(trousers, 78, [side * 130, 1075], [side * 190, 1330]);
    stroke(skin, 48, arm(reach / 2), arm(reach));
    stroke(shirt, 68, arm(0), arm(reach / 2));
  }
  stroke(skin, 62, [0, 280], [0, 360]);
  fill(trousers, "M-104,720H104L114,810H-114Z");
  fill(shirt, "M-117,352L-37,340Q0,385 37,340L117,352L96,560L106,740H-106L-96,560Z");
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
