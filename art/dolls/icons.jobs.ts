/*
 * Draws the two icons that show the red detective. The app icon is a whole doll on a cushion, cut
 * off at the cushion's edge; the tray icon is a head alone, drawn large and then shrunk. Both
 * place the doll by its head through the same matrix, and each job writes one file.
 */
import type { Canvas } from "@napi-rs/canvas";
import { chain, invert, scaling, translation } from "../felt/matrix";
import { stitch } from "../felt/needlework";
import { fillOval, softPatch, traceShape } from "../felt/paint";
import { resized } from "../felt/pictures";
import type { Brush } from "../felt/piece";
import { bothSides, inset } from "../felt/points";
import { pillow } from "../felt/shapes";
import { Stage } from "../felt/stage";
import type { ArtJob } from "../pipeline/job";
import { RED_DETECTIVE } from "./cast";
import { FIRST_LOOK_SOURCES, firstLook } from "./exports/first-look";
import { takePortrait } from "./exports/portrait";
import { drawDoll } from "./figure/draw-doll";
import { arm, type Pose, posed } from "./figure/pose";
import { placeSkeleton } from "./figure/skeleton";
import { CREAM_THREAD } from "./garments/trimmings";

const APP_ICON = "public/app-icon.png";
const TRAY_ICON = "public/companion-tray-icon.ico";

/** Brings the origin of an upright head to a place in the picture, `scale` design units to a head unit. */
function headAt(x: number, y: number, scale: number) {
  // The skeleton is placed in the rest pose, not in the pose that is drawn, so undoing its head
  // leaves a tilt or a shift of the drawn pose visible.
  const { head } = placeSkeleton(RED_DETECTIVE.build, RED_DETECTIVE.rest);
  return chain(translation(x, y), scaling(scale), invert(head));
}

/** The detective waves from a felt cushion. */
function drawAppIcon(): Canvas {
  const stage = new Stage(512, 512);
  const cushion = pillow(256, 256, 238, 238, 4.6);
  const greeting: Pose = posed({ arms: [arm(30, 20), arm(104, 150, 0, 0, 1.22)], headRoll: -6 });
  stage.piece(cushion, {
    color: "#4aa0a6",
    puff: 36,
    paint: (context) => softPatch(context, "#a9e0d4", 256, 230, 230),
  });
  stitch(stage, inset(cushion, 19), { closed: true, length: 13, gap: 9, width: 4.4, color: CREAM_THREAD });

  // The cushion's path is traced under the stage's scale and keeps its place when the transform is
  // reset. The clip is set after the cushion and its stitches, so it cuts off the doll alone.
  stage.context.scale(stage.scale, stage.scale);
  traceShape(stage.context, cushion);
  stage.context.resetTransform();
  stage.context.clip();
  stage.at(headAt(262, 274, 1.36), () => drawDoll(stage, RED_DETECTIVE, greeting, firstLook(RED_DETECTIVE)));
  return stage.grade([60, 20, 460, 500]).finish();
}

/** At 16 pixels a face is two dots, which have to be larger than life. */
const dotEyes: Brush = (context) =>
  bothSides((side) => {
    softPatch(context, "#f0706a", side * 62, 48, 20, 13);
    // The middles of the eyes are 90 head units apart, which is about 77 pixels in the large
    // picture and not quite 5 in the 16 pixel icon.
    fillOval(context, "#24121a", side * 45, 19, 14, 21);
  });

function drawTrayHead(): Canvas {
  // Lifted out of the scarf, the chin gives the face another row of pixels.
  const pose = posed({ headShift: [0, -8] });
  const size = { width: 256, height: 256 };
  const layers = ["hair", "skin", "hat", "neckwear"] as const;
  // The dots take the place of the usual face, and the layers leave out the trunk and limbs.
  return takePortrait(RED_DETECTIVE, {
    pose,
    size,
    unit: 1,
    placement: headAt(128, 146, 0.86),
    layers,
    features: dotEyes,
  }).picture;
}

export const jobs: ArtJob[] = [
  {
    name: "dolls/app-icon",
    outputs: [APP_ICON],
    inputs: FIRST_LOOK_SOURCES,
    // The face comes from firstLook, so its sources count as inputs of this job. The tray icon has
    // its own eyes and does not need them.
    draw: (write) => write.png(APP_ICON, drawAppIcon(), { colors: "all" }),
  },
  {
    name: "dolls/tray-icon",
    outputs: [TRAY_ICON],
    sample: true,
    // Both sizes are reduced from the same large head, not one from the other, so the small one is
    // not blurred twice.
    draw(write) {
      const head = drawTrayHead();
      write.ico(TRAY_ICON, [resized(head, 32, 32), resized(head, 16, 16)]);
    },
  },
];
