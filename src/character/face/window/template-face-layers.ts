import type { FaceMood } from "../../../actions/faces/face-mood";
import { setMostRecent } from "../../../shell/recent-entries";
import { createSurface, type Picture } from "../../../shell/window/surface";
import type { FaceFacing } from "../face-settings";
import type { SewnFace, TemplateFaceRender } from "../template-face-render";
import { prepareFaceLayer } from "./photo-face-layer";
import { sewMoodOnPhoto } from "./photo-mood";
import { drawSewnFace } from "./sewn-face";

/** Pixels; a face is about 130 wide at the usual scale, and twice that on a dense screen. */
const SEWN_LAYER_SIZE = 384;
const MOODS_KEPT = 8;
/** By when a look is sewn between the frames, however busy the page is. */
const LATEST_MS = 120;

function sewLayer(face: SewnFace, mood: FaceMood | null): OffscreenCanvas {
  const layer = createSurface(SEWN_LAYER_SIZE, SEWN_LAYER_SIZE);
  layer.translate(SEWN_LAYER_SIZE / 2, SEWN_LAYER_SIZE / 2);
  drawSewnFace(layer, face, layer.canvas, mood);
  return layer.canvas;
}

/** The finished layers of one template face. Make a new one whenever the face, its fit or its photos change. */
export class TemplateFaceLayers {
  readonly #face: TemplateFaceRender;
  readonly #photos = new Map<FaceFacing, OffscreenCanvas>();
  /** From the one shown longest ago to the latest. */
  readonly #moods = new Map<FaceMood | null, OffscreenCanvas>();
  #isSewingAhead = false;

  /**
   * A sewn face needs no photos, and a printed one needs its prints. A photo of the "front" view goes before the plain one.
   */
  constructor(
    face: TemplateFaceRender,
    photo: Picture | null = null,
    photosByView: ReadonlyMap<FaceFacing, Picture> = new Map(),
  ) {
    this.#face = face;
    if (face.sewn) return;
    const photos = new Map<FaceFacing, Picture | null>([["front", photo], ...photosByView]);
    for (const [view, picture] of photos) {
      if (picture) this.#photos.set(view, prepareFaceLayer(picture, face.fit, face.slot));
    }
  }

  hasView(view: FaceFacing): boolean {
    return this.#face.sewn !== null || this.#photos.has(view);
  }

  /** The square to stretch over the face's box; null when no photo shows that view. Only a printed one has moods. */
  layer(mood: FaceMood | null, view: FaceFacing = "front"): OffscreenCanvas | null {
    const { sewn, printed, slot } = this.#face;
    const photo = this.#photos.get(view) ?? null;
    if (!sewn && !(photo && printed && view === "front")) return photo;
    const layer =
      this.#moods.get(mood) ??
      (sewn ? sewLayer(sewn, mood) : sewMoodOnPhoto(photo!, mood ?? {}, slot.skinTone, printed!.aspect));
    setMostRecent(this.#moods, mood, layer, MOODS_KEPT);
    return layer;
  }

  /**
   * For whoever has no time to sew in the middle of a frame. Returns the look that is `wanted`, or the one that is
   * `worn` until the other has been sewn between two frames.
   */
  lookInTime(wanted: FaceMood | null, worn: FaceMood | null): FaceMood | null {
    const canWait = typeof requestIdleCallback !== "undefined" && this.#moods.has(worn);
    if (!canWait || this.#moods.has(wanted)) return wanted;
    if (!this.#isSewingAhead) requestIdleCallback(() => this.#sewAhead(wanted), { timeout: LATEST_MS });
    this.#isSewingAhead = true;
    return worn;
  }

  #sewAhead(mood: FaceMood | null): void {
    this.#isSewingAhead = false;
    const layer = this.layer(mood);
    // A canvas puts the painting off until it is first used.
    if (layer) createSurface(1, 1).drawImage(layer, 0, 0);
  }
}
