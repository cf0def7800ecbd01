import type { CutoutSide } from "./cutout";

export interface AnimalSegment {
  id: string;
  name: string;
  side: CutoutSide;
  /** The segment runs from this bone's joint to that of `endBoneId`. */
  boneId: string;
  endBoneId: string;
  parentBoneId: string;
  zIndex: number;
  /** The base radius as a share of the segment's length. */
  girth: { rabbit: number; other: number };
  /** Factors on the base radius at the two ends. */
  taper: [start: number, end: number];
  cutRadiusScale: number;
}

const ear = (depth: "Far" | "Near"): AnimalSegment => ({
  id: `ear-${depth.toLowerCase()}`,
  name: depth === "Far" ? "远侧耳朵" : "近侧耳朵",
  side: depth === "Far" ? "R" : "L",
  boneId: `ear${depth}`,
  endBoneId: `earTip${depth}`,
  parentBoneId: "head",
  zIndex: depth === "Far" ? -42 : 42,
  girth: { rabbit: 0.34, other: 0.42 },
  taper: [1.06, 0.62],
  cutRadiusScale: 1.12,
});

const TAIL: AnimalSegment[] = [
  {
    id: "tail-root",
    name: "尾巴根部",
    side: "C",
    boneId: "tailRoot",
    endBoneId: "tailMid",
    parentBoneId: "spineBack",
    zIndex: -12,
    girth: { rabbit: 0.72, other: 0.38 },
    taper: [1.18, 0.92],
    cutRadiusScale: 1.12,
  },
  {
    id: "tail-tip",
    name: "尾巴末端",
    side: "C",
    boneId: "tailMid",
    endBoneId: "tailTip",
    parentBoneId: "tailRoot",
    zIndex: -11,
    girth: { rabbit: 0.68, other: 0.32 },
    taper: [1.1, 0.66],
    cutRadiusScale: 1.1,
  },
];

export const ANIMAL_LEG_JOINTS = ["Leg", "Knee", "Paw", "Toe"] as const;

/** From the body outwards; `haunch` is the girth of a rabbit's back leg. */
const LEG_SEGMENTS = [
  { word: "upper", label: "腿上段", haunch: 0.5, girth: 0.36, taper: [1.18, 0.86], cutRadiusScale: 1.08 },
  { word: "lower", label: "腿下段", haunch: 0.47, girth: 0.33, taper: [1.12, 0.8], cutRadiusScale: 1.08 },
  { word: "paw", label: "爪", haunch: 0.72, girth: 0.59, taper: [1.18, 0.72], cutRadiusScale: 1.1 },
] as const;

function leg(end: "front" | "back", depth: "Far" | "Near"): AnimalSegment[] {
  const chain = [end === "front" ? "chest" : "spineBack", ...ANIMAL_LEG_JOINTS.map((joint) => end + joint + depth)];
  return LEG_SEGMENTS.map(({ word, label, haunch, girth, taper, cutRadiusScale }, index) => ({
    id: `${end}-${depth.toLowerCase()}-${word}`,
    name: (depth === "Far" ? "远侧" : "近侧") + (end === "front" ? "前" : "后") + label,
    side: depth === "Far" ? "R" : "L",
    parentBoneId: chain[index]!,
    boneId: chain[index + 1]!,
    endBoneId: chain[index + 2]!,
    zIndex: (depth === "Far" ? -32 : 32) + index,
    girth: { rabbit: end === "back" ? haunch : girth, other: girth },
    taper: [...taper],
    cutRadiusScale,
  }));
}

/** The sixteen parts of an animal photo, on the bones of the quadruped skeleton. */
export const ANIMAL_SEGMENT_PARTS: readonly AnimalSegment[] = [
  ear("Far"),
  ear("Near"),
  ...TAIL,
  ...leg("front", "Far"),
  ...leg("front", "Near"),
  ...leg("back", "Far"),
  ...leg("back", "Near"),
];
