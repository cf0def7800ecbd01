// The model is asked for a flat green, magenta or white background. This checks that it gave one, and takes it away.

import {
  type BackgroundPixelKind,
  classifyBackgroundPixel,
  isGreenKeyColor,
  isMagentaKeyColor,
  isMagentaPixel,
  type PixelBuffer,
  rgbDistanceAt,
} from "../../character/photo/background-pixels";
import { borderPixels, floodFromBorder } from "../../rig/cutout/pixels/flood";

export interface FlatBackgroundCheck {
  accepted: boolean;
  /** The kind that most of the border has. */
  kind: BackgroundPixelKind;
}

/** A tie goes to the earlier one. */
const KINDS: readonly BackgroundPixelKind[] = ["transparent", "green-screen", "blank-white"];
/** The kind's share of the border, and of the picture as far as it is joined to the border. */
const [LEAST_EDGE_COVERAGE, LEAST_CONNECTED_COVERAGE] = [0.98, 0.45];

const LEAST_CORNER_ALPHA = 17;
/** Distances from a key that is neither green nor magenta: a pixel is gone up to the first, and whole from the second. */
const [CLEAR_DISTANCE, SOLID_DISTANCE] = [52, 78];

export function detectFlatBackground(image: PixelBuffer): FlatBackgroundCheck {
  const kindAt = (pixel: number) => classifyBackgroundPixel(image.pixels, pixel * 4);
  const border = borderPixels(image).map(kindAt);
  const tallies = KINDS.map((kind) => border.filter((found) => found === kind).length);
  const most = Math.max(...tallies);
  const kind = KINDS[tallies.indexOf(most)]!;
  if (most < LEAST_EDGE_COVERAGE * border.length) return { accepted: false, kind };

  const backdrop = floodFromBorder(image, (pixel) => kindAt(pixel) === kind);
  return { accepted: backdrop.length >= LEAST_CONNECTED_COVERAGE * image.width * image.height, kind };
}

function meanCornerColor({ width, height, pixels }: PixelBuffer): [red: number, green: number, blue: number] | null {
  const corners = [0, width - 1, (height - 1) * width, height * width - 1].filter(
    (pixel) => pixels[pixel * 4 + 3]! >= LEAST_CORNER_ALPHA,
  );
  const mean = (channel: number) =>
    corners.reduce((sum, pixel) => sum + pixels[pixel * 4 + channel]!, 0) / corners.length;
  return corners.length > 0 ? [mean(0), mean(1), mean(2)] : null;
}

/** Makes the color of the corners transparent, in place. Only alpha changes. */
export function removeFlatBackground(image: PixelBuffer): void {
  const key = meanCornerColor(image);
  if (!key) return;
  const { pixels } = image;
  const isVisible = (pixel: number) => pixels[pixel * 4 + 3]! > 0;
  const passes = (test: typeof isGreenKeyColor, pixel: number) =>
    test(pixels[pixel * 4]!, pixels[pixel * 4 + 1]!, pixels[pixel * 4 + 2]!);

  if (isGreenKeyColor(...key)) {
    for (const pixel of floodFromBorder(image, (at) => isVisible(at) && passes(isGreenKeyColor, at)))
      pixels[pixel * 4 + 3] = 0;
  } else if (isMagentaKeyColor(...key)) {
    // Also where the subject encloses it, as between an arm and the body.
    for (let pixel = 0; pixel < image.width * image.height; pixel++) {
      if (passes(isMagentaPixel, pixel)) pixels[pixel * 4 + 3] = 0;
    }
  } else {
    const [red, green, blue] = key;
    const distanceAt = (pixel: number) => rgbDistanceAt(pixels, pixel * 4, red, green, blue);
    for (const pixel of floodFromBorder(image, (at) => isVisible(at) && distanceAt(at) <= SOLID_DISTANCE)) {
      const share = Math.max(0, distanceAt(pixel) - CLEAR_DISTANCE) / (SOLID_DISTANCE - CLEAR_DISTANCE);
      pixels[pixel * 4 + 3] = Math.min(pixels[pixel * 4 + 3]!, Math.round(share * 255));
    }
  }
}
