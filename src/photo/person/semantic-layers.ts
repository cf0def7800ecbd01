import { RIG_MESH_COLUMNS, RIG_MESH_ROWS } from "../../rig/document/create";
import { createGridMesh } from "../../rig/mesh/grid";
import { DEFAULT_RIG_LAYER_ID, type RigLayer } from "../../rig/mesh/layers";
import { bindPoint, type SkeletonDefinition } from "../../rig/skeleton/definition";
import { distance, type Point } from "../../shell/geometry";
import { mean } from "../../shell/mean";
import { PERSON_CATEGORIES, type PersonCategoryMask } from "../vision/sightings";

/** From back to front. The names are stored with the rig. */
const LAYER_NAMES = {
  "back-limbs": "后方肢体",
  [DEFAULT_RIG_LAYER_ID]: "躯干主体",
  "front-limbs": "前方肢体",
  "head-detail": "头部与头发",
  accessories: "配饰",
};

type LayerId = keyof typeof LAYER_NAMES;

const LAYER_BY_CATEGORY: Readonly<Record<number, LayerId>> = {
  [PERSON_CATEGORIES.hair]: "head-detail",
  [PERSON_CATEGORIES.faceSkin]: "head-detail",
  [PERSON_CATEGORIES.other]: "accessories",
};

/** By the words of the id, since "forearmL" and "backLegNear" have an "ear" in them too. */
function layerOfBone(id: string): LayerId {
  const words = id.split(/(?=[A-Z])/).map((word) => word.toLowerCase());
  const hasAny = (...wanted: string[]) => words.some((word) => wanted.includes(word));
  if (hasAny("head", "hair", "neck", "ear", "muzzle", "beak")) return "head-detail";
  // An animal's leg stays in one piece, on its side of the body.
  if (hasAny("near")) return "front-limbs";
  if (hasAny("far")) return "back-limbs";
  if (hasAny("arm", "forearm", "hand", "wing", "paw")) return "front-limbs";
  return hasAny("thigh", "shin", "foot", "leg", "tail", "fin") ? "back-limbs" : DEFAULT_RIG_LAYER_ID;
}

function layerInMask({ width, height, categories }: PersonCategoryMask, { x, y }: Point): LayerId | undefined {
  return LAYER_BY_CATEGORY[categories[Math.round(y * (height - 1)) * width + Math.round(x * (width - 1))] ?? 0];
}

/** Sorts the mesh's triangles into five layers: by what the mask shows at each, else by its nearest bone. */
export function generateSemanticLayers(
  { bones }: SkeletonDefinition,
  columns = RIG_MESH_COLUMNS,
  rows = RIG_MESH_ROWS,
  mask: PersonCategoryMask | null = null,
): { layers: RigLayer[]; triangleLayerIds: string[] } {
  const { vertices, triangles } = createGridMesh(columns, rows);
  // Where hair would hang over the shoulders, only a mask can tell it from clothes.
  const neckY = bones.find(({ id }) => id === "neck")?.bindY ?? 1;
  const joints = bones
    .filter(({ id, bindY }) => !id.startsWith("hair") || bindY <= neckY)
    .map((bone) => ({ ...bindPoint(bone), layerId: layerOfBone(bone.id) }));
  const triangleLayerIds = triangles.map((triangle) => {
    const corners = triangle.map((index) => vertices[index]!);
    const center = { x: mean(corners.map(({ x }) => x)), y: mean(corners.map(({ y }) => y)) };
    const nearest = joints.reduce((best, joint) => (distance(joint, center) < distance(best, center) ? joint : best));
    return (mask && layerInMask(mask, center)) ?? nearest.layerId;
  });
  const layers = Object.entries(LAYER_NAMES).map(([id, name]) => ({ id, name, visible: true, opacity: 1 }));
  return { layers, triangleLayerIds };
}
