import type { Size } from "../../../src/shell/geometry";
import { chain, type Matrix, scaling, translation } from "../../felt/matrix";
import type { Doll } from "../figure/doll";
import type { Pose } from "../figure/pose";

/** A doll as one of the application's templates shows it. */
export interface Sitter extends Doll {
  /** Short, for the names of jobs. */
  name: string;
  templateId: string;
  /** The size of the body picture, in pixels. */
  size: Size;
  foregroundFile?: string;
  /** The pose of the body picture. */
  rest: Pose;
  /** The application recolors reds on this template, so its browns and its skin must keep clear of red. */
  hasRedAccent?: boolean;
  /** The template offers costumes and hairstyles and can hold things. */
  hasWardrobe?: boolean;
  /** The skeleton has bones for hair and coat tails. */
  hasLongHair?: boolean;
}

export const templateFolder = ({ templateId }: Sitter) => `public/templates/${templateId}`;

/** Every picture is this many design units high, so a figure is as large in its sprite frames as on its skeleton. */
export const PICTURE_HEIGHT = 512;
const GROUND = 504;
/** Leaves room above the hat for a bounce or a stretch. */
const FIGURE_HEIGHT = 470;

/** From the figure's space to the design units of a picture of this shape. */
export function standingIn({ build }: Doll, size: Size): Matrix {
  const middle = (PICTURE_HEIGHT * size.width) / size.height / 2;
  return chain(translation(middle, GROUND), scaling(FIGURE_HEIGHT / build.height));
}
