/*
 * Measures a sitter's figure in its rest pose and writes its bones, the place of its face and, for
 * a sitter with a wardrobe, the grip and hair atlas data as one JSON file. The skeleton is placed
 * once, and its joints are listed as chains of points in trunk, head or hip space. All of these
 * points go through the same mapping to fractions of the picture, and their order within a chain
 * yields the bone lengths. Measuring waits until the job is drawn.
 */
import {
  type TemplateGeometry,
  templateGeometrySchema,
} from "../../../src/character/templates/geometry/geometry-schema";
import { apply, chain, type Matrix } from "../../felt/matrix";
import type { Pt, Side, Vec } from "../../felt/points";
import type { ArtJob } from "../../pipeline/job";
import { FACE_BOX } from "../figure/build";
import { placeSkeleton, type Skeleton } from "../figure/skeleton";
import { scarfEndSpine } from "../garments/scarf";
import { measureFaceBox, toPixels } from "./face-box";
import { hairAtlasLayout } from "./hair-atlas";
import { rounded } from "./rounding";
import type { Sitter } from "./sitter";

/** Bones that follow one another, so that each is as long as the way to the next: id, space, place, rest rotation. */
type BoneChain = (readonly [id: string, space: Matrix, place: Pt, rotation?: number])[];

/**
 * In fractions of the picture's height: the length of a bone that ends its chain and so has no
 * next one to reach.
 */
const TIP_LENGTH = 0.04;

function middleChains({ build, rest }: Sitter, { trunk, head, trunkView }: Skeleton, hasScarf: boolean): BoneChain[] {
  // Places a bone by its share of the way from the trunk's origin to the neck, so that the spine
  // follows the build: with a neck at -100, share 0.22 gives y -22.
  const upSpine = (id: string, share: number) => [id, trunk, [0, build.neck * share]] as const;
  const [knot, , middle, tip] = scarfEndSpine({ view: trunkView, pose: rest }, false);
  const scarf: BoneChain = [
    ["scarfRoot", trunk, [knot![0], knot![1] + 14], 0.04],
    ["scarfMid", trunk, middle!, 0.015],
    ["scarfTip", trunk, tip!],
  ];
  // Chest and waist have chains of their own, because within the spine they would shorten the
  // bones before them. An empty chain adds no bones.
  return [
    [
      upSpine("root", 0),
      upSpine("spineLow", 0.22),
      upSpine("spineMid", 0.48),
      upSpine("spineHigh", 0.76),
      upSpine("neck", 1),
      ["head", head, [0, FACE_BOX.centerY]],
      ["headTop", head, [0, -150]],
    ],
    [upSpine("chest", 0.62)],
    [upSpine("waist", 0.28)],
    hasScarf ? scarf : [],
  ];
}

function sideChains({ build, hasLongHair }: Sitter, skeleton: Skeleton, side: Side): BoneChain[] {
  const { hips, trunk, head } = skeleton;
  const [index, suffix] = side < 0 ? ([0, "L"] as const) : ([1, "R"] as const);
  const [shoulder, elbow, wrist] = skeleton.arms[index].joints;
  const [hip, knee, ankle] = skeleton.legs[index].joints;
  // `hasLongHair` brings the coat's two bones as well as those of the hair.
  const longHair: BoneChain[] = [
    [
      ["hairRoot", head, [side * 92, 10], 0.08],
      ["hairTip", head, [side * 100, 110]],
    ],
    [
      ["coatTail", trunk, [side * build.hip[0] * 1.5, -10], 0.05],
      ["coatHem", trunk, [side * 44, 24]],
    ],
  ];
  const chains: BoneChain[] = [
    [
      ["clavicle", trunk, [shoulder[0] * 0.5, shoulder[1] - 5], 0.2],
      ["arm", trunk, shoulder, 0.1],
      ["forearm", trunk, elbow],
      ["hand", trunk, wrist],
    ],
    [["shoulder", trunk, [shoulder[0] * 0.85, shoulder[1] - 4]]],
    [["hip", hips, hip]],
    [
      ["thigh", hips, hip],
      ["shin", hips, knee],
      ["foot", hips, ankle, 0.2],
    ],
    ...(hasLongHair ? longHair : []),
  ];
  // Rotations are written for the left and mirrored for the right: 0.1 stays 0.1 for `armL` and
  // becomes -0.1 for `armR`. The suffix keeps the ids of both sides apart when they become keys of
  // one object.
  return chains.map((bones) =>
    bones.map(([id, space, place, rotation = 0]) => [id + suffix, space, place, -side * rotation]),
  );
}

/** The bones and boxes of a template, measured on the figure that its body picture shows. */
function measureGeometry(sitter: Sitter): TemplateGeometry {
  const { size, build, rest, costume, hasWardrobe } = sitter;
  const skeleton = placeSkeleton(build, rest);
  const inPicture = (space: Matrix, place: Pt): Vec => {
    const [x, y] = apply(chain(toPixels(sitter, size), space), place);
    return [x / size.width, y / size.height];
  };

  const chains = [
    ...middleChains(sitter, skeleton, costume.neckwear !== undefined),
    ...sideChains(sitter, skeleton, -1),
    ...sideChains(sitter, skeleton, 1),
  ];
  const bones = chains.flatMap((bones) =>
    bones.map(([id, space, place, bindRotation = 0], index) => {
      const [bindX, bindY] = inPicture(space, place);
      const next = bones[index + 1];
      // The last bone points straight down, so its length is exactly `TIP_LENGTH`. Other lengths
      // mix fractions of the width and of the height, and are not pixels.
      const [nextX, nextY] = next ? inPicture(next[1], next[2]) : [bindX, bindY + TIP_LENGTH];
      return [id, { bindX, bindY, bindRotation, length: Math.hypot(nextX - bindX, nextY - bindY) }];
    }),
  );

  const { rotation: _upright, ...faceSlot } = measureFaceBox(sitter, rest, size);
  // The grip lies on the trunk's middle line, and its span mirrors one shoulder about it: a grip
  // at x 0.5 and a shoulder at 0.6 give 0.2.
  const [gripX, gripY] = inPicture(skeleton.trunk, [0, build.neck * 0.42]);
  const [shoulderX] = inPicture(skeleton.trunk, build.shoulder);
  const wardrobe = {
    twoHandGrip: { center: { x: gripX, y: gripY }, span: 2 * (shoulderX - gripX) },
    hairAtlas: hairAtlasLayout(build),
  };
  const geometry = { bones: Object.fromEntries(bones), faceSlot, ...(hasWardrobe && wardrobe) };
  // Rounding comes first, so that the schema checks the very numbers that are written. If they
  // don't fit, `parse` throws before the file is touched.
  return templateGeometrySchema.parse(rounded(geometry, 6));
}

export function geometryJob(sitter: Sitter): ArtJob {
  const file = `src/character/templates/geometry/${sitter.templateId}.generated.json`;
  return {
    name: `dolls/${sitter.name}/geometry`,
    outputs: [file],
    draw: (write) => write.json(file, measureGeometry(sitter)),
  };
}
