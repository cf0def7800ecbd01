// One sitting body for all plush toys. They are drawn on 512 by 512 units, with x = 0 in the middle and the ground at y = 492.
import { mixHex } from "../../../../src/shell/color";
import { lerp } from "../../../../src/shell/numbers";
import { hangingAngle } from "../../../felt/limbs";
import { shadowed, TINTS, type Tint } from "../../../felt/materials";
import { chain, rotation, scaling, translation } from "../../../felt/matrix";
import { blush, stitch } from "../../../felt/needlework";
import { bead } from "../../../felt/notions";
import { cord, points, symmetric } from "../../../felt/outlines";
import { softPatch } from "../../../felt/paint";
import type { Brush, Piece, PieceStyle } from "../../../felt/piece";
import { inset, type Shape, type Vec } from "../../../felt/points";
import { ellipse, pillow, tube } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import { fur } from "../../kit/plush";

export type ToyPart = (stage: Stage, toy: Toy) => void;
type Oval = readonly [x: number, y: number, radiusX: number, radiusY: number];

export interface Toy {
  fur: string;
  /** The belly and the muzzle. */
  pale: string;
  /** The soles. */
  pad: string;
  tint: keyof typeof TINTS | Tint;
  pile?: "short" | "wool";
  /** Dyes the head and the trunk. */
  pattern?: Brush;
  scale?: number;
  /** How far the head leans, in degrees. */
  tilt?: number;
  /** Slides the face sideways: the toy looks that way. */
  turn?: number;
  skull?: Shape;
  /** Paints the head. */
  mask?: Brush;
  eye?: Oval;
  iris?: string;
  cheek?: Vec;
  /** Rubbed-in blush turns brown on green and blue fur, which gets cheeks of felt. */
  feltCheeks?: boolean;
  foot?: "web" | "toes";
  wings?: boolean;
  clothes?: { coat: Piece; mittens: Piece; trousers: string; boots: string };
  /** Where the left and the right hand hold something. */
  reach?: readonly [Vec, Vec];
  /** The parts, from back to front. `body` takes the place of trunk, legs and arms. */
  back?: ToyPart;
  body?: ToyPart;
  chest?: ToyPart;
  ears?: ToyPart;
  face?: ToyPart;
  top?: ToyPart;
  held?: ToyPart;
}

/** Sews what `draw` makes for the right side on both sides, the left one first. */
export function mirrored(stage: Stage, draw: () => void): void {
  stage.at(scaling(-1, 1), draw);
  draw();
}

/** The toy's own fur. */
export function pelt(toy: Toy, puff: number, comb: Vec = [0, 0.4]): Piece {
  const cloth: PieceStyle =
    toy.pile === "wool"
      ? { material: "sherpa", shadeTint: TINTS.cream }
      : fur(toy.tint, comb, toy.pile && { length: 4, density: 0.035 });
  return { color: toy.fur, puff, ...cloth };
}

function leg(stage: Stage, toy: Toy): void {
  if (toy.foot === "web") {
    stage.at(chain(translation(74, 458), rotation(12), scaling(1.12)), () => {
      stage.piece(symmetric("0,-34 22,-26 42,-30 50,-14 40,4 34,24 0,32"), {
        color: toy.pad,
        puff: 18,
        ...shadowed(0.45, 7),
      });
      mirrored(stage, () => stitch(stage, points("8,14 20,-14"), { length: 5, gap: 4, width: 2.2, color: "#ffe0b4" }));
    });
  } else if (toy.foot === "toes") {
    stage.piece(cord("46,432,38 92,434,36"), pelt(toy, 34));
    const toes = ["62,460,14 44,474,19", "91,465,14 92,482,19", "119,457,14 138,468,19"].map((toe) =>
      cord(`90,440,20 ${toe}`),
    );
    stage.piece([ellipse(90, 444, 30, 26), ...toes], {
      ...pelt(toy, 20),
      color: mixHex(toy.fur, toy.pad, 0.55),
      ...shadowed(0.5, 7),
    });
  } else {
    const { clothes } = toy;
    stage.piece(
      [cord("50,438,36 96,446,40"), ellipse(104, 446, 46, 48, 8)],
      clothes ? { color: clothes.trousers, puff: 34 } : pelt(toy, 34),
    );
    if (clothes) stage.piece(ellipse(106, 446, 44, 48, 8), { color: clothes.boots, material: "leather", puff: 26 });
    const sole = ellipse(106, 450, 29, 31, 8);
    stage.piece(sole, { color: toy.pad, puff: 12, height: 0.5, ...shadowed(0.35, 5, 1) });
    stitch(stage, inset(sole, 5), { closed: true, length: 5, gap: 4, width: 2, color: "#fff4e0" });
  }
}

const SHOULDER: Vec = [78, 334];

/** The right arm, bent so that its elbow hangs down and out. */
function arm(stage: Stage, toy: Toy, wrist: Vec = [91, 406]): void {
  const elbow: Vec = [lerp(SHOULDER[0], wrist[0], 0.5) + 16, lerp(SHOULDER[1], wrist[1], 0.5) + (toy.reach ? 14 : -3)];
  const cloth = toy.clothes?.coat ?? pelt(toy, 28, [0, 0.5]);
  const sleeve = { ...cloth, puff: 28, color: mixHex(cloth.color, "#5a2a3a", 0.06), ...shadowed(0.42, 7) };
  if (toy.wings) return void stage.piece(cord("78,334,22 100,367,34 120,414,20 137,428,9"), sleeve);

  const onWrist = (draw: () => void) =>
    stage.at(chain(translation(...wrist), rotation(hangingAngle(elbow, wrist))), draw);
  const { clothes } = toy;
  if (clothes) onWrist(() => stage.piece(ellipse(0, 20, 23), { puff: 20, ...clothes.mittens }));
  stage.piece(
    tube(
      [
        [...SHOULDER, 27],
        [...elbow, 28],
        [...wrist, 30],
      ],
      { endCap: clothes ? 0.4 : 1 },
    ),
    sleeve,
  );
  if (clothes)
    onWrist(() =>
      stage.piece(pillow(0, 2, 33, 12, 3.4), { ...sleeve, color: mixHex(cloth.color, "#fff6dc", 0.25), puff: 11 }),
    );
}

function sit(stage: Stage, toy: Toy): void {
  const paint: Brush = (context) => {
    toy.pattern?.(context);
    softPatch(context, toy.pale, 0, 410, 70, 74, 0, 0.6);
  };
  stage.piece([ellipse(0, 390, 90, 84), ellipse(0, 426, 108, 64)], {
    ...(toy.clothes?.coat ?? { ...pelt(toy, 70), paint }),
    puff: 70,
  });
  mirrored(stage, () => leg(stage, toy));
  if (!toy.reach) mirrored(stage, () => arm(stage, toy));
}

function head(stage: Stage, toy: Toy): void {
  const { turn = 0, eye = [74, 212, 23, 28], cheek = [112, 262] } = toy;
  const [eyeX, eyeY, ...eyeSize] = eye;
  toy.ears?.(stage, toy);
  stage.piece(toy.skull ?? [ellipse(0, 206, 146, 120), ellipse(0, 240, 160, 88)], {
    ...pelt(toy, 110),
    ...(toy.pile === "wool" && fur("cream", [0, 0.2], { length: 6 })),
    height: 0.95,
    ...shadowed(0.5, 10, 8),
    paint(context) {
      toy.pattern?.(context);
      context.translate(turn, 0);
      toy.mask?.(context);
    },
  });
  stage.at(translation(turn, 0), () => {
    mirrored(stage, () => {
      if (toy.feltCheeks)
        stage.piece(ellipse(...cheek, 21, 15), { color: "#f59a8a", puff: 6, height: 0.5, ...shadowed(0.25, 4, 1) });
      else blush(stage, ...cheek, cheek[0] * 0.28, cheek[0] * 0.19, { color: "#f4736a" });
    });
    // The eyes are not mirrored: both catch the light from the left.
    for (const x of [-eyeX, eyeX]) bead(stage, x, eyeY, ...eyeSize, { color: "#1c1014", iris: toy.iris });
    toy.face?.(stage, toy);
  });
  toy.top?.(stage, toy);
}

export function drawToy(stage: Stage, toy: Toy): void {
  stage.at(chain(translation(0, 492), scaling(toy.scale ?? 1), translation(0, -492)), () => {
    toy.back?.(stage, toy);
    (toy.body ?? sit)(stage, toy);
    toy.chest?.(stage, toy);
    stage.at(rotation(toy.tilt ?? 0, 0, 320), () => head(stage, toy));
    toy.held?.(stage, toy);
    if (!toy.reach) return;
    const [[leftX, leftY], right] = toy.reach;
    stage.at(scaling(-1, 1), () => arm(stage, toy, [-leftX, leftY]));
    arm(stage, toy, right);
  });
}
