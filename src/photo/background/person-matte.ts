// The pose model's mask is drawn at 256 pixels: wavy, with fingers joined and a rim of background. Along its outline
// each pixel is decided anew, by whether its color is found nearby on the person or nearby behind them.
import { connectedRegions, edgeDistances, forEachNeighbor } from "../../rig/cutout/pixels/flood";
import type { Pixels } from "../../rig/pixels";
import { pointBetween } from "../../rig/plane";
import type { Point } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { landmarkScore } from "../vision/pose";
import type { PersonSighting } from "../vision/sightings";
import { LocalPalettes } from "./local-palettes";

const [UNDECIDED, PERSON, BACKGROUND] = [0, 1, 2];

/** The landmarks between which a limb runs. A thin limb is all outline, so its middle line must vouch for its colors. */
export const LIMBS = [11, 12].flatMap((shoulder) =>
  [
    [0, 2],
    [2, 4],
    [4, 6],
    [4, 8],
    [4, 10],
    [12, 14],
    [14, 16],
    [16, 18],
    [16, 20],
  ].map(([from, to]) => [shoulder + from!, shoulder + to!] as const),
);
/** Fingers and toes, which the mask often lacks. */
const TIPS = [17, 18, 19, 20, 21, 22, 31, 32];

/** How sure the mask must be of a pixel on such a line, and how far in it must lie, in shares of the reach. */
const ON_LIMB = { leastShare: 0.9, leastDepth: 1 / 2, end: 1 };
/** A hand is thinner, and blurred in the mask. Its landmarks are the knuckles, and the fingers reach as far again. */
const ON_HAND = { leastShare: 0.7, leastDepth: 1 / 4, end: 2.2 };
const WRISTS = [15, 16];

/** How much the mask counts against the colors, which count 1. */
const MASK_WEIGHT = 0.45;
/** Colors nearer than this to both sides decide nothing. */
const COLOR_NOISE = 14;
const SMOOTHING_PASSES = 5;

function forEachInDisc({ width, height }: Pixels, center: Point, radius: number, visit: (pixel: number) => void) {
  const [centerX, centerY] = [center.x * width, center.y * height];
  for (let y = Math.max(0, Math.ceil(centerY - radius)); y < Math.min(height, centerY + radius); y++) {
    for (let x = Math.max(0, Math.ceil(centerX - radius)); x < Math.min(width, centerX + radius); x++) {
      if ((x - centerX) ** 2 + (y - centerY) ** 2 <= radius ** 2) visit(y * width + x);
    }
  }
}

/** What each pixel surely is, undecided within `reach` pixels of the mask's outline; and the shades of the background. */
function sureRegions(pixels: Pixels, { mask, landmarks }: PersonSighting, reach: number) {
  const depths = edgeDistances(pixels, (pixel) => mask[pixel]! >= 0.5, reach);
  const gaps = edgeDistances(pixels, (pixel) => mask[pixel]! < 0.5, reach);
  const regions = depths.map((depth, pixel) => {
    if (depth || gaps[pixel]) return UNDECIDED;
    return mask[pixel]! >= 0.5 ? PERSON : BACKGROUND;
  });
  const isSeen = (index: number) => landmarkScore(landmarks[index]) >= 0.5;
  for (const tip of TIPS.filter(isSeen)) {
    forEachInDisc(pixels, landmarks[tip]!, 2 * reach, (pixel) => {
      if (regions[pixel] === BACKGROUND) regions[pixel] = UNDECIDED;
    });
  }
  const ofBackground = new LocalPalettes(pixels, reach, (pixel) => regions[pixel] === BACKGROUND);
  for (const [from, to] of LIMBS.filter((limb) => limb.every(isSeen))) {
    const isHand = WRISTS.includes(from);
    const { leastShare, leastDepth, end } = isHand ? ON_HAND : ON_LIMB;
    for (let along = 0; along <= end; along += 1 / 64) {
      forEachInDisc(pixels, pointBetween(landmarks[from]!, landmarks[to]!, along), reach / 4, (pixel) => {
        if (regions[pixel] === PERSON || mask[pixel]! <= leastShare || depths[pixel]! <= leastDepth * reach) return;
        // Between spread fingers, the line crosses what lies behind them.
        const isBehind = isHand && ofBackground.distanceOf(pixel) < 2 * COLOR_NOISE;
        if (!isBehind) regions[pixel] = PERSON;
      });
    }
  }
  return { regions, ofBackground };
}

/** Evens the votes out among neighbors of like color, so that the outline settles on the picture's own edges. */
function smoothVotes(pixels: Pixels, votes: Float32Array, undecided: readonly number[]): void {
  const { data } = pixels;
  let [sum, total] = [0, 0];
  const count = (next: number, pixel: number) => {
    let difference = 0;
    for (let channel = 0; channel < 3; channel++)
      difference += Math.abs(data[4 * next + channel]! - data[4 * pixel + channel]!);
    const weight = 1 / (1 + (difference / 24) ** 2);
    sum += weight * votes[next]!;
    total += weight;
  };
  // Back and forth, or the votes would drift towards the bottom right.
  const orders = [undecided, undecided.toReversed()];
  for (let pass = 0; pass < SMOOTHING_PASSES; pass++) {
    for (const pixel of orders[pass % 2]!) {
      total = 0.3;
      sum = total * votes[pixel]!;
      forEachNeighbor(pixels, pixel, count);
      votes[pixel] = sum / total;
    }
  }
}

/** Makes all but the person transparent, in place. The outline is hard. */
export function clearAroundPerson(pixels: Pixels, person: PersonSighting): void {
  const { mask } = person;
  const area = mask.reduce((sum, share) => sum + share, 0);
  const reach = clamp(Math.round(0.05 * Math.sqrt(area)), 3, 60);
  const { regions, ofBackground } = sureRegions(pixels, person, reach);
  const ofPerson = new LocalPalettes(pixels, reach, (pixel) => regions[pixel] === PERSON);

  const undecided: number[] = [];
  const votes = mask.map((share, pixel) => {
    if (regions[pixel] !== UNDECIDED) return regions[pixel] === PERSON ? 1 : -1;
    undecided.push(pixel);
    const [toPerson, toBackground] = [ofPerson.distanceOf(pixel), ofBackground.distanceOf(pixel)];
    const byColor = (toBackground - toPerson) / (toBackground + toPerson + COLOR_NOISE);
    return MASK_WEIGHT * (2 * share - 1) + (Number.isNaN(byColor) ? 0 : byColor);
  });
  smoothVotes(pixels, votes, undecided);

  // Several times as fast as `Uint8Array.from` with a function.
  const isPerson = new Uint8Array(votes.map((vote) => Number(vote > 0)));
  // A patch that is cut off from its side has only a color in common with it.
  for (const side of [1, 0]) {
    for (const patch of connectedRegions(pixels, (pixel) => isPerson[pixel] === side)) {
      const isVouchedFor = patch.some((pixel) => (side ? regions[pixel] === PERSON : mask[pixel]! < 0.5));
      if (!isVouchedFor) for (const pixel of patch) isPerson[pixel] = 1 - side;
    }
  }
  for (let pixel = 0; pixel < isPerson.length; pixel++) pixels.data[4 * pixel + 3] = 255 * isPerson[pixel]!;
}
