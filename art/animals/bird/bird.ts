/*
 * Builds the figure of a bird from its plan, working upwards from the ground: the legs set the
 * height of the body, the body that of the head. Body and head parts are made around their own
 * middles and moved into place by `onBody` and `onHead`. The legs are already in figure space. The
 * layers run from back to front, so the body covers the tops of the legs and the head covers the
 * neckwear.
 */
import { radians } from "../../../src/shell/numbers";
import { translation } from "../../felt/matrix";
import type { Vec } from "../../felt/points";
import { ellipse } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { plushOf } from "../coat";
import { type Figure, GROUND, type Layer, placed } from "../figure";
import { bill, crest, drawHead, turnedX } from "./head";
import { leg } from "./legs";
import type { Bird } from "./plan";
import { tail, wing } from "./plumage";

/** Around the middle of the body. */
function drawBody(stage: Stage, { coat, body }: Bird): void {
  // The lower ellipse ends exactly at radiusY (0.28 + 0.72), where birdFigure expects the
  // underside. The upper one rises to 1.2 radiusY, up behind the head.
  const [radiusX, radiusY] = body.radii;
  const pear = [
    ellipse(0, 0, radiusX, radiusY),
    ellipse(0, radiusY * 0.28, radiusX * 0.96, radiusY * 0.72),
    ellipse(0, -radiusY * 0.6, radiusX * 0.7, radiusY * 0.6),
  ];
  stage.piece(pear, { ...plushOf(coat, [0, 0.38]), puff: 110, height: 0.95, paint: body.marks });
}

/** Just under the cheeks, measured from the middle of the head. */
function neckLine([radiusX, radiusY]: Vec): Vec[] {
  // The angles fall from 168 to 12, so the line runs from left to right, and 90 in the middle of
  // the list is the front that the neckwear hangs from.
  return [168, 148, 120, 90, 60, 32, 12]
    .map(radians)
    .map((turn) => [radiusX * 0.88 * Math.cos(turn), radiusY * (0.48 + 0.76 * Math.sin(turn))]);
}

/** The bird's middle lies at x = 0. */
export function birdFigure(bird: Bird): Figure {
  const { body, head, legs } = bird;
  // The factor 0.96 sinks the body a little over the hips. For the chick: 600 - 62 - 113.28 =
  // 424.72, so the underside lies at 542.72 and the hips at 538.
  const bodyY = GROUND - legs.length - body.radii[1] * 0.96;
  const headY = bodyY - head.rise;
  const onBody = (layer: Layer) => placed(translation(0, bodyY), layer);
  const onHead = (layer: Layer) => placed(translation(0, headY), layer);
  // Left comes first. Each side is turned by itself, so the duckling's eyes at -50 and 50 land
  // near -6 and 87.
  const pairOf = (x: number, y: number) => [-x, x].map((each): Vec => [turnedX(head, each), headY + y]);
  const faceX = turnedX(head, 0);

  return {
    framing: bird.framing,
    coreJoints: {
      root: [0, bodyY + body.radii[1] * 0.5],
      chest: [0, bodyY + body.radii[1] * 0.1],
      neck: [0, headY + head.radii[1] * 0.9],
      head: [faceX / 2, headY + 10],
    },
    layers: [
      onBody(tail(bird)),
      leg(bird, -1),
      leg(bird, 1),
      onBody({ draw: (stage) => drawBody(stage, bird) }),
      onBody(wing(bird, -1)),
      onBody(wing(bird, 1)),
      ...bird.neckwear(neckLine(head.radii)).map(onHead),
      onHead({ draw: (stage) => drawHead(stage, bird) }),
      ...crest(bird).map(onHead),
      onHead(bill(bird)),
    ],
    face: {
      size: { width: head.radii[0] * 1.8, height: head.radii[1] * 1.55 },
      eyes: pairOf(head.eye[0], head.eye[1]),
      eyeRadius: head.eye[2],
      cheeks: pairOf(...head.cheek),
      mouth: [faceX, headY + head.bill.y + 10],
      tone: bird.coat.fur,
    },
  };
}
