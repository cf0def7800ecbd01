import { AnimalPuppet } from "../../../rig/animal/window/animal-puppet";
import { SPLIT_LIMB_PART_IDS } from "../../../rig/cutout/cutout";
import { type PhotoDrawing, photoDrawingOf } from "../../../rig/cutout/photo-drawing";
import { buildCutoutRig } from "../../../rig/cutout/window/build-cutout-rig";
import { type CutoutRig, releaseCutoutRig } from "../../../rig/cutout/window/cutout-rig";
import type { RigDocument } from "../../../rig/document/rig-document";
import { fitSkeletonToPhoto } from "../../../rig/fit/window/fit-skeleton";
import { layerVeilOf } from "../../../rig/mesh/layer-veil";
import { naturalSize } from "../../../rig/mesh/mesh";
import { forgetPicture } from "../../../rig/mesh/window/mesh-renderer";
import type { SkeletonDefinition } from "../../../rig/skeleton/definition";
import { DEFAULT_HUMAN_RIG_SKELETON, DEFAULT_SKELETON_BY_SPECIES } from "../../../rig/skeleton/presets";
import type { RigSpecies } from "../../../rig/species";
import type { Rect, Size } from "../../../shell/geometry";
import { logFor } from "../../../shell/log";
import { type Picture, releasePicture } from "../../../shell/window/surface";
import type { CharacterLook } from "../../canvas/window/character-look";
import { Puppet } from "../puppet";
import { BodyPictures } from "./body-pictures";
import { visibleBounds } from "./visible-bounds";

const log = logFor("pet");

const MEASURING_SIDE = 128;
/** In heights of the picture. Arms that a photo shows held out hang down on the desktop. */
const PERSON_BREADTH = 0.56;
/** Room for the head of any hairstyle, in heights of the picture. Long hair and tails make no doll smaller in games. */
const STYLED_HEAD = { top: 0.1, breadth: 0.5 };

export interface FittedSkeleton {
  skeleton: SkeletonDefinition;
  species: RigSpecies;
}

export function fitAnySpecies(picture: Picture): FittedSkeleton {
  const { skeleton, detection } = fitSkeletonToPhoto(picture, DEFAULT_HUMAN_RIG_SKELETON, DEFAULT_SKELETON_BY_SPECIES);
  return { skeleton, species: detection.species };
}

function measureOutline(picture: Picture): Rect {
  const side = MEASURING_SIDE;
  const bounds = visibleBounds(picture, { width: side, height: side });
  if (!bounds) return { x: 0, y: 0, width: 1, height: 1 };
  return { x: bounds.x / side, y: bounds.y / side, width: bounds.width / side, height: bounds.height / side };
}

function narrowed({ x, width, ...rest }: Rect, most: number): Rect {
  const kept = Math.min(width, most);
  return { ...rest, x: x + (width - kept) / 2, width: kept };
}

/** The outline of a doll whose picture has lost its head to a hairstyle. */
function withStyledHead({ y, height: headless }: Rect, { width, height }: Size): Rect {
  const { top, breadth } = STYLED_HEAD;
  const share = (breadth * height) / width;
  return { x: (1 - share) / 2, y: top, width: share, height: y + headless - top };
}

/**
 * A character's body, ready to be drawn. It begins as one picture on a skeleton, so that the first frame comes soon;
 * `complete` loads the layers over the picture and cuts it into parts.
 */
export class BodyArt {
  readonly picture: Picture;
  readonly size: Size;
  /**
   * What can be seen of the figure, in fractions of its picture: with the head of a hairstyle, and of a photographed
   * person without the reach of wide arms.
   */
  readonly outline: Rect;
  readonly isPhoto: boolean;
  readonly rig: RigDocument | null;
  /** Set only for a body that came without a rig. */
  readonly fitted: FittedSkeleton | null = null;
  readonly puppet: Puppet;

  foreground: Picture | null = null;
  overlay: Picture | null = null;
  cutout: CutoutRig | null = null;
  /** Replaces the cutout for the photo of a four-legged animal. */
  animal: AnimalPuppet | null = null;
  /** Null for a doll, and for a photo that has no rig or could not be taken apart. */
  drawing: PhotoDrawing | null;
  /** Whether the parts are still being cut. Until then, the body can only move as one piece. */
  isBeingCut: boolean;

  readonly #pictures: BodyPictures;
  #authoredPartIds: ReadonlySet<string> = new Set();
  #layers: Promise<unknown> | undefined;
  #completion: Promise<void> | undefined;
  #isReleased = false;

  static async load(look: CharacterLook): Promise<BodyArt> {
    const pictures = await BodyPictures.open(look);
    return new BodyArt(look, pictures, await pictures.body());
  }

  private constructor(look: CharacterLook, pictures: BodyPictures, picture: Picture) {
    this.#pictures = pictures;
    this.picture = picture;
    this.size = naturalSize(picture);
    this.isPhoto = look.isPhotoProject ?? false;
    this.rig = look.rigDocument ?? null;
    const outline = measureOutline(picture);
    if (this.isHeadless) this.outline = withStyledHead(outline, this.size);
    else if (this.isDetectedPerson)
      this.outline = narrowed(outline, (PERSON_BREADTH * this.size.height) / this.size.width);
    else this.outline = outline;
    this.drawing = this.isPhoto && this.rig ? photoDrawingOf(this.rig) : null;
    this.isBeingCut = this.#isCut || this.drawing?.manner === "postures";
    if (this.rig) {
      this.puppet = new Puppet(this.rig.rig.skeleton, this.rig.rig);
    } else {
      this.fitted = fitAnySpecies(picture);
      this.puppet = new Puppet(this.fitted.skeleton);
    }
  }

  /** Whether a hairstyle has taken the place of the picture's own head. */
  get isHeadless(): boolean {
    return this.#pictures.erasesHead;
  }

  get hasAuthoredParts(): boolean {
    return this.#authoredPartIds.size > 0;
  }

  get hasAuthoredSplitLimbs(): boolean {
    return SPLIT_LIMB_PART_IDS.every((id) => this.#authoredPartIds.has(id));
  }

  get hasSplitLimbs(): boolean {
    const parts = this.#isCut ? this.rig?.rig.cutout.parts : undefined;
    return !!parts && SPLIT_LIMB_PART_IDS.every((id) => parts.some((part) => part.id === id));
  }

  /** Whether it is a photo of a person whose joints the pose model has placed. */
  get isDetectedPerson(): boolean {
    return this.isPhoto && this.rig?.rig.automation.keypointSource === "mediapipe-pose";
  }

  /** Whether its limbs can really be bent into a crawl or onto a chair. */
  get isArticulated(): boolean {
    return !this.isPhoto || this.drawing?.renderMode === "verified-photo-cutout";
  }

  /** Loads what lies over the picture, once. */
  addLayers(): Promise<unknown> {
    this.#layers ??= Promise.all([
      this.#pictures.foreground().then((picture) => (this.foreground = picture)),
      this.#pictures.overlay().then((picture) => (this.overlay = picture)),
    ]);
    return this.#layers;
  }

  /** Loads all that a doll's first frame can do without, once. What fails is logged and left out. */
  complete(): Promise<void> {
    this.#completion ??= Promise.all([
      this.addLayers(),
      this.#cut().catch((error) => {
        log.error("The body could not be taken apart:", error);
        this.drawing = null;
      }),
    ]).then(() => {
      this.isBeingCut = false;
    });
    return this.#completion;
  }

  /** The body can't be drawn afterwards. */
  release(): void {
    this.#isReleased = true;
    if (this.cutout) releaseCutoutRig(this.cutout);
    this.animal?.release();
    for (const picture of [this.picture, this.foreground, this.overlay]) if (picture) forgetPicture(picture);
  }

  get #isCut(): boolean {
    return this.drawing?.isCut ?? this.rig?.rig.cutout.enabled ?? false;
  }

  async #cut(): Promise<void> {
    if (!this.rig) return;
    const { rig, layers } = this.rig;
    const manner = this.drawing?.manner;
    if (manner === "postures") {
      this.animal = await AnimalPuppet.cut(this.picture, rig.skeleton, this.puppet.looksTo);
      return;
    }
    if (!this.#isCut) return;
    const sources = await this.#pictures.parts(() => !this.#isReleased);
    const options = {
      createPhotoUpperLimbBase: this.isPhoto,
      seamlessOn: manner === "seamless" ? rig.skeleton : undefined,
      veil: layerVeilOf(rig.mesh, layers),
    };
    const cutout = this.#isReleased
      ? null
      : await buildCutoutRig(this.picture, { ...rig.cutout, enabled: true }, sources, options);
    for (const { source } of sources?.values() ?? []) releasePicture(source);
    if (cutout && this.#isReleased) {
      releaseCutoutRig(cutout);
      return;
    }
    this.#authoredPartIds = new Set(sources?.keys());
    this.cutout = cutout;
    this.isBeingCut = false;
  }
}
