/*
 * Cuts a photo into a textured body and four textured legs once, then bends those pieces to a
 * posture on each call. Cutting turns the picture to face left, derives a small silhouette and the
 * anatomy from it, and gives each piece a picture and vertices. Posing leaves the pictures alone:
 * it moves the trunk first, hangs the legs on it, and maps the result from silhouette pixels to
 * the layout, mirroring it back where needed. The pieces' pictures are kept until they are
 * released.
 */
import type { Point, Rect, Size } from "../../../shell/geometry";
import { inTurn } from "../../../shell/window/in-turn";
import { createSurface, type Picture } from "../../../shell/window/surface";
import { toVertexPositions, type VertexPositions } from "../../mesh/grid";
import { naturalSize } from "../../mesh/mesh";
import type { TexturedMesh } from "../../mesh/window/mesh-painter";
import { forgetPicture } from "../../mesh/window/mesh-renderer";
import { midpoint } from "../../plane";
import { bonesById, findBindPoint, type SkeletonDefinition } from "../../skeleton/definition";
import { readPixels, scaledSize } from "../../window/read-pixels";
import { type Anatomy, floorUnder, LEG_NAMES, type Leg, type LegName, readAnatomy } from "../anatomy";
import { poseBody } from "../pose-body";
import { carried, poseLeg } from "../pose-legs";
import type { Posture } from "../posture";
import { Silhouette } from "../silhouette";
import { type BodyVertex, cutBody, cutLeg, type LegVertex, type Piece } from "../skin";

/** The longer sides, in pixels, of the silhouette and of the picture that the pieces are cut from. */
const SILHOUETTE_SIDE = 256;
/**
 * `textured` takes the ratio of the two sides, 4, as the number of texture pixels per silhouette
 * pixel, so both canvases must be scaled by these constants.
 */
const TEXTURE_SIDE = 1024;
const FAR_SHADE = 0.22;

/**
 * The geometry that follows takes forwards as towards smaller x, so a picture that looks right is
 * flipped here. The flip sends x to `width - x`, which keeps it on the canvas.
 */
function facingLeft(picture: Picture, isMirrored: boolean): OffscreenCanvas {
  const size = naturalSize(picture);
  const { width, height } = scaledSize(size, TEXTURE_SIDE / Math.max(size.width, size.height));
  const surface = createSurface(width, height, { willReadFrequently: true });
  surface.imageSmoothingQuality = "high";
  if (isMirrored) surface.setTransform(-1, 0, 0, 1, width, 0);
  surface.drawImage(picture, 0, 0, width, height);
  return surface.canvas;
}

type Textured<Vertex extends Point> = Omit<TexturedMesh, "target"> & { vertices: Vertex[] };

/**
 * Turns a piece's mask into the alpha of its own canvas, cropped to its bounds, and gives its
 * vertices their places in that canvas.
 */
function textured<Vertex extends Point>(
  { mask, bounds, vertices, triangles }: Piece<Vertex>,
  shape: Size,
  whole: OffscreenCanvas,
  shade = 0,
): Textured<Vertex> {
  const stencil = createSurface(shape.width, shape.height, { willReadFrequently: true });
  const image = stencil.createImageData(shape.width, shape.height);
  // Only alpha matters, so the colors stay 0. A share of 0.5 is stored as 128.
  for (let pixel = 0; pixel < mask.length; pixel++) image.data[4 * pixel + 3] = 255 * mask[pixel]!;
  stencil.putImageData(image, 0, 0);

  const scale = TEXTURE_SIDE / SILHOUETTE_SIDE;
  const surface = createSurface(bounds.width * scale, bounds.height * scale, { willReadFrequently: true });
  // Lets the drawing below use silhouette pixels, with the corner of the bounds at the canvas's
  // origin: for a left edge of 20, 20 * 4 - 80 = 0.
  surface.setTransform(scale, 0, 0, scale, -bounds.x * scale, -bounds.y * scale);
  surface.drawImage(stencil.canvas, 0, 0);
  // Keeps the photo only where the stencil already lies, in proportion to its alpha, so the
  // stencil has to be drawn first.
  surface.globalCompositeOperation = "source-in";
  surface.drawImage(whole, 0, 0, shape.width, shape.height);
  // Lays the default black fill over what is drawn without widening its outline. A shade of 0
  // changes nothing.
  Object.assign(surface, { globalCompositeOperation: "source-atop", globalAlpha: shade });
  surface.fillRect(0, 0, shape.width, shape.height);
  // These are texture pixels from the piece's corner; `vertices` stay in silhouette pixels, which
  // posing needs.
  const source = toVertexPositions(
    vertices.map(({ x, y }) => ({ x: (x - bounds.x) * scale, y: (y - bounds.y) * scale })),
  );
  return { picture: surface.canvas, source, triangles, vertices };
}

interface CastLeg {
  role: LegName;
  leg: Leg;
  piece: Textured<LegVertex>;
}

/** A far leg that the photo doesn't show is played by the near one's likeness, in the body's shade. */
function castLeg(anatomy: Anatomy, role: LegName, whole: OffscreenCanvas): CastLeg {
  const own = anatomy.legs.find(({ name }) => name === role);
  // A role starts with the name of its end, so "frontFar" can borrow a front leg. This needs at
  // least one leg at each end. `role` still picks the posture, so a borrowed leg moves on its own.
  const leg = own ?? anatomy.legs.find(({ end }) => role.startsWith(end))!;
  return { role, leg, piece: textured(cutLeg(anatomy, leg), anatomy.shape, whole, own ? 0 : FAR_SHADE) };
}

export interface PosedAnimal {
  /** From the back to the front. */
  meshes: TexturedMesh[];
  /** Where the body's vertices lie, with ears and tail. */
  places: VertexPositions;
  /**
   * Like the meshes' targets, both points are in the coordinates of `layout`.
   */
  eye: Point;
  body: Point;
}

/** A photo of a four-legged animal, taken apart along its own outline so that it can sit, lie down and walk. */
export class AnimalPuppet {
  readonly #isMirrored: boolean;
  readonly #anatomy: Anatomy;
  readonly #body: Textured<BodyVertex>;
  readonly #legs: CastLeg[];

  /** Works in short steps, between which the page goes on drawing. */
  static async cut(picture: Picture, skeleton: SkeletonDefinition, looksTo: "left" | "right"): Promise<AnimalPuppet> {
    const isMirrored = looksTo === "right";
    const whole = facingLeft(picture, isMirrored);
    const shape = await inTurn(
      () => new Silhouette(readPixels(whole, scaledSize(whole, SILHOUETTE_SIDE / TEXTURE_SIDE))),
    );
    const bones = bonesById(skeleton);
    // Bind points are shares of the picture and must be flipped along with it: 0.3 across a width
    // of 256 becomes 0.7 * 256 = 179.2. Each bone asked for has to exist in the skeleton.
    const joint = (boneId: string) => {
      const { x, y } = findBindPoint(bones, boneId)!;
      return { x: (isMirrored ? 1 - x : x) * shape.width, y: y * shape.height };
    };
    const anatomy = await inTurn(() => readAnatomy(shape, joint));
    const body = await inTurn(() => textured(cutBody(anatomy), shape, whole));
    const legs = await Promise.all(LEG_NAMES.map((role) => inTurn(() => castLeg(anatomy, role, whole))));
    return new AnimalPuppet(isMirrored, anatomy, body, legs);
  }

  private constructor(isMirrored: boolean, anatomy: Anatomy, body: Textured<BodyVertex>, legs: CastLeg[]) {
    this.#isMirrored = isMirrored;
    this.#anatomy = anatomy;
    this.#body = body;
    this.#legs = legs;
  }

  /** `layout` is where the photo would be drawn as it is. */
  pose(posture: Posture, layout: Rect): PosedAnimal {
    const anatomy = this.#anatomy;
    const { shape, eye, front, back } = anatomy;
    // y grows downwards, so this is the lower of the two floors.
    const floor = Math.max(floorUnder(anatomy, "front"), floorUnder(anatomy, "back"));
    const onStage = ({ x, y }: Point): Point => ({
      x: layout.x + ((this.#isMirrored ? shape.width - x : x) * layout.width) / shape.width,
      y: layout.y + (y * layout.height) / shape.height,
    });
    const meshOf = <Vertex extends Point>(
      { vertices, ...mesh }: Textured<Vertex>,
      place: (vertex: Vertex) => Point,
    ) => {
      const target = new Float32Array(2 * vertices.length);
      for (const [index, vertex] of vertices.entries()) {
        const placed = place(vertex);
        // What would sink into the floor, such as a long tail, is pressed flat on it.
        const sunk = Math.max(0, placed.y - Math.max(floor, vertex.y));
        // Takes back three quarters of the sinking. With the floor at 200, a vertex photographed
        // at 190 and placed at 220 ends at 205. One photographed below the floor is measured from
        // its own height instead.
        const { x, y } = onStage({ x: placed.x, y: placed.y - 0.75 * sunk });
        target[2 * index] = x;
        target[2 * index + 1] = y;
      }
      return { ...mesh, target };
    };

    // Comes before the legs because their roots, and the vertices that blend into the body, are
    // carried by this same `trunk`.
    const { trunk, place } = poseBody(anatomy, posture);
    const body = meshOf(this.#body, place);
    const legs = (depth: string) =>
      this.#legs
        .filter(({ role }) => role.endsWith(depth))
        .map(({ role, leg, piece }) => meshOf(piece, poseLeg(leg, role, posture, trunk)));
    // The order of the meshes puts the far legs behind the body and the near ones before it.
    // `places` is the body mesh's own target array, not a copy. The eye is placed as a vertex that
    // follows neck and head fully.
    return {
      meshes: [...legs("Far"), body, ...legs("Near")],
      places: body.target,
      eye: onStage(place({ ...eye, neck: 1, head: 1, ears: 0, tail: 0 })),
      body: onStage(carried(trunk, midpoint(front, back))),
    };
  }

  /**
   * Each leg has a picture of its own, even a borrowed one, so all five are forgotten.
   */
  release(): void {
    for (const { picture } of [this.#body, ...this.#legs.map(({ piece }) => piece)]) forgetPicture(picture);
  }
}
