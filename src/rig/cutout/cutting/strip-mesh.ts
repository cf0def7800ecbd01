import { distance } from "../../../shell/geometry";
import { clamp, lerp, smoothstep } from "../../../shell/numbers";
import { gridTriangles, type Triangle, toVertexPositions, type VertexPositions } from "../../mesh/grid";
import { offsetAlong, perpendicular, pointMoved } from "../../plane";
import { PART_KINDS, partParentBoneId } from "../part-kinds";
import { forEachPixel, type Patch } from "../pixels/patch";
import type { PlacedPart } from "./placed-part";

/** A strip along a part, by which it bends out of its parent's direction into its own. */
export interface PartStripMesh {
  /** In the pixels of the part's own picture. */
  sourceVertices: VertexPositions;
  triangles: Triangle[];
  /** For each vertex: 0 follows the parent bone, 1 the part's own. */
  childWeights: number[];
  parentBoneId: string;
  /** In pixels of the working picture. */
  jointX: number;
  jointY: number;
}

const ACROSS_STATIONS = [0, 0.25, 0.5, 0.75, 1];
const BEND_STATIONS = [0, 0.16, 0.32, 0.5, 0.68, 0.84, 1];
const SHAFT_STATIONS = [0.28, 0.55, 0.78, 1];
/** Pixels around what is visible, for the soft outline that the part gets when it is drawn small. */
const MARGIN = 6;

function visibleExtent(patch: Patch, { joint, direction }: PlacedPart) {
  const across = perpendicular(direction);
  const extent = { first: 0, last: 0, left: 0, right: 0 };
  forEachPixel(patch, (x, y, index) => {
    if (patch.data[index * 4 + 3]! < 8) return;
    const forwards = offsetAlong({ x, y }, joint, direction);
    const sideways = offsetAlong({ x, y }, joint, across);
    extent.first = Math.min(extent.first, forwards - MARGIN);
    extent.last = Math.max(extent.last, forwards + MARGIN);
    extent.left = Math.min(extent.left, sideways - MARGIN);
    extent.right = Math.max(extent.right, sideways + MARGIN);
  });
  return extent;
}

/** Pixels from the joint over which the bend is spread. */
function blendLength({ definition, path, joint, rootRadius }: PlacedPart, isAuthored: boolean): number {
  const length = path.map((point) => distance(joint, point)).find((gap) => gap >= 1) ?? 1;
  if (isAuthored) return Math.min(0.28 * length, Math.max(8, 0.26 * rootRadius, 0.12 * length));
  return Math.min(0.92 * length, Math.max(rootRadius * PART_KINDS[definition.kind].stripBlend, 0.24 * length));
}

export function buildPartStripMesh(patch: Patch, part: PlacedPart, isAuthored: boolean): PartStripMesh {
  const { joint, direction } = part;
  const { first, last, left, right } = visibleExtent(patch, part);
  const blend = blendLength(part, isAuthored);
  const stations = [
    first,
    0.45 * first,
    ...BEND_STATIONS.map((share) => share * blend),
    ...SHAFT_STATIONS.map((share) => lerp(blend, last, share)),
  ]
    .map((along) => clamp(along, first, last))
    .sort((a, b) => a - b)
    .filter((along, index, all) => index === 0 || along - all[index - 1]! >= 0.75);

  const origin = { x: joint.x - patch.x, y: joint.y - patch.y };
  const vertices = stations.flatMap((along) =>
    ACROSS_STATIONS.map((share) =>
      pointMoved(pointMoved(origin, direction, along), perpendicular(direction), lerp(left, right, share)),
    ),
  );
  return {
    sourceVertices: toVertexPositions(vertices),
    triangles: gridTriangles(ACROSS_STATIONS.length - 1, stations.length - 1),
    childWeights: stations.flatMap((along) => ACROSS_STATIONS.map(() => smoothstep(0, Math.max(1, blend), along))),
    parentBoneId: partParentBoneId(part.definition),
    jointX: joint.x,
    jointY: joint.y,
  };
}
