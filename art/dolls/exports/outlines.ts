import type { Size } from "../../../src/shell/geometry";
import { transform } from "../../felt/matrix";
import type { Piece } from "../../felt/piece";
import { type Polygon, polygonsOf, type Shape } from "../../felt/points";
import { Stage } from "../../felt/stage";
import { SKIN } from "../figure/doll";
import { dollLayers, type LayerName } from "../figure/draw-doll";
import type { Pose } from "../figure/pose";
import { toPixels } from "./face-box";
import type { Sitter } from "./sitter";

/** Collects the outlines of pieces instead of sewing them. */
class OutlineStage extends Stage {
  readonly pieces: Polygon[] = [];
  /** All points of each piece of skin. */
  readonly skin: Polygon[] = [];

  override draw(): this {
    return this;
  }

  override piece(shape: Shape, { color }: Piece): this {
    const outlines = polygonsOf(shape).map((outline) => transform(this.matrix, outline));
    this.pieces.push(...outlines);
    if (color === SKIN) this.skin.push(outlines.flat());
    return this;
  }
}

/** The outlines of some of a doll's layers, or else of all, in pixels of a picture of that size. */
export function outlinesOf(sitter: Sitter, pose: Pose, size: Size, layers: readonly LayerName[] = []) {
  const stage = new OutlineStage(1, 1);
  stage.at(toPixels(sitter, size), () => {
    for (const layer of dollLayers(sitter, pose)) {
      if (layers.length === 0 || layers.includes(layer.name)) layer.draw(stage);
    }
  });
  const { pieces, skin } = stage;
  return { pieces, skin };
}
