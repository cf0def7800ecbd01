// How the desktop draws a photo, and what keeps it from more. The companion itself, the rig editor's preview, its
// panels and what it says after saving all go by this one answer.
import type { RigDocument, RigMesh } from "../document/rig-document";
import { layerVeilOf } from "../mesh/layer-veil";
import type { RigLayer } from "../mesh/layers";
import type { RigConstraint } from "../skeleton/constraints";
import { hasBonesOf } from "../skeleton/definition";
import { QUADRUPED_SKELETON } from "../skeleton/presets";
import { type CutoutRenderMode, chooseCutoutRenderMode } from "./render-mode";
import { canStaySeamless } from "./seamless/seamless-skin";

/** From the liveliest to the plainest. */
const PHOTO_MANNERS = [
  /** An animal stands, sits, lies and walks in postures of its own. Only the user's own actions bend its picture. */
  "postures",
  /** A person bends as one skin. */
  "seamless",
  /** A person's limbs all move in full, each as parts. */
  "limbs",
  /** Only a person's arms move, and gently. The user's own actions play in full. */
  "arms",
  /** The whole picture bends along its mesh. */
  "mesh",
  /** The whole picture moves as one stiff piece. */
  "stiff",
] as const;

export type PhotoManner = (typeof PHOTO_MANNERS)[number];

export type PhotoLoss =
  /** No model has found the joints, or they don't fit the photo. */
  | "joints"
  /** The weights were painted. */
  | "weights"
  /** A rotation limit or IK is on. */
  | "constraint"
  /** Something of the figure lies on a layer that is hidden or translucent. */
  | "layer"
  /** The user has shaped a part or painted the weights. */
  | "shape"
  /** The parts are switched off altogether. */
  | "cutout"
  /** A part is missing, off or badly cut. */
  | "part"
  /** A hand touches the waist, and wasn't erased there. */
  | "contact";

export interface PhotoDrawing {
  manner: PhotoManner;
  /** Whether `buildCutoutRig` prepares the picture first, switched on or not. */
  isCut: boolean;
  /** What `choosePhotoActionDrawPath` goes by. */
  renderMode: CutoutRenderMode;
  /** What keeps the photo from the best manner for its kind; null when nothing does. */
  loss: PhotoLoss | null;
}

/** All that decides, in the form in which the rig editor works on it. */
export interface PhotoRig
  extends Pick<RigDocument["rig"], "species" | "skeleton" | "automation" | "cutout">,
    Pick<RigMesh, "columns" | "rows" | "weightMode" | "triangleLayerIds"> {
  layers: readonly RigLayer[];
  constraints: readonly RigConstraint[];
}

function lossOfPostures(rig: PhotoRig): PhotoLoss | null {
  const wasFound = rig.automation.keypointSource === "rtmpose-ap10k" && hasBonesOf(rig.skeleton, QUADRUPED_SKELETON);
  if (!wasFound) return "joints";
  if (rig.weightMode === "manual") return "weights";
  if (rig.constraints.some(({ enabled }) => enabled)) return "constraint";
  return layerVeilOf(rig, rig.layers) ? "layer" : null;
}

export function choosePhotoDrawing(rig: PhotoRig): PhotoDrawing {
  const isHuman = rig.species === "human";
  const loss = isHuman ? "cutout" : lossOfPostures(rig);
  if (!loss) return { manner: "postures", isCut: false, renderMode: "continuous-animal-mesh", loss };

  // Between the limbs of a person, an uncut picture tears, unless its weights were painted for that.
  if (isHuman && !rig.cutout.enabled && rig.weightMode === "auto")
    return { manner: "stiff", isCut: true, renderMode: "rigid-whole", loss };

  const isCut = rig.cutout.enabled;
  const { renderMode, reason } = chooseCutoutRenderMode(rig);
  switch (renderMode) {
    case "authored-cutout":
    case "continuous-animal-mesh":
      return { manner: "mesh", isCut, renderMode, loss };
    case "verified-photo-cutout":
      return canStaySeamless(rig, rig.weightMode)
        ? { manner: "seamless", isCut, renderMode, loss: null }
        : { manner: "limbs", isCut, renderMode, loss: "shape" };
    case "bounded-cutout":
      return { manner: "arms", isCut, renderMode, loss: "joints" };
    case "rigid-whole":
      return { manner: "stiff", isCut, renderMode, loss: reason === "hand-torso-contact" ? "contact" : "part" };
  }
}

export const photoDrawingOf = ({ rig, layers, constraints }: RigDocument): PhotoDrawing =>
  choosePhotoDrawing({ ...rig, ...rig.mesh, layers, constraints });

/** What an edit has cost; null when the photo moves as well as before. */
export function lossBetween(before: PhotoDrawing, after: PhotoDrawing): PhotoLoss | null {
  const isPlainer = PHOTO_MANNERS.indexOf(after.manner) > PHOTO_MANNERS.indexOf(before.manner);
  return isPlainer ? after.loss : null;
}
