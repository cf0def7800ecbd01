// Each method returns a matte: a picture whose alpha tells what is subject. Its colors mean nothing, but for a green screen's.
import { expose, transfer } from "comlink";
import { edgeDistances } from "../../../rig/cutout/pixels/flood";
import type { Pixels } from "../../../rig/pixels";
import { readPixels } from "../../../rig/window/read-pixels";
import { smoothstep } from "../../../shell/numbers";
import type { PersonSighting } from "../../vision/sightings";
import { clearBackdrop, clearWall, findBackdrop } from "../backdrop";
import { clearAroundPerson } from "../person-matte";
import { isGreenScreen } from "../screen-colors";

const NETWORK_SIZE = { width: 1024, height: 1024 };

/** Pixels over which an outline fades in. The outermost still hold some of the background's color. */
const FRINGE = 2;

/** So opaque a pixel holds nothing of a green screen, or so opaque and so many pixels inside the outline. */
const [OPAQUE, SOLID, RIM] = [250, 160, 12];

async function toBitmap({ data, width, height }: Pixels): Promise<ImageBitmap> {
  const bitmap = await createImageBitmap(new ImageData(data, width, height));
  return transfer(bitmap, [bitmap]);
}

function withoutFringe(pixels: Pixels): Promise<ImageBitmap> {
  const { data } = pixels;
  const depths = edgeDistances(pixels, (pixel) => data[4 * pixel + 3]! > 0, FRINGE);
  for (let pixel = 0; pixel < depths.length; pixel++) {
    if (depths[pixel]) data[4 * pixel + 3]! *= (depths[pixel]! - 1) / FRINGE;
  }
  return toBitmap(pixels);
}

const mattes = {
  /** Null without a plain backdrop of that kind. */
  async byBackdrop(picture: ImageBitmap, kind: "green" | "any"): Promise<ImageBitmap | null> {
    const pixels = readPixels(picture, picture);
    const backdrop = findBackdrop(pixels);
    if (!backdrop || (kind === "green" && !isGreenScreen(backdrop))) return null;
    if (!clearBackdrop(pixels, backdrop)) {
      // The finer methods come first.
      if (kind === "green") return null;
      clearWall(pixels, backdrop);
    }
    return withoutFringe(pixels);
  },

  /** Tells by alpha where the subject of a green screen's matte has the picture's own colors. */
  ownColors(matte: ImageBitmap): Promise<ImageBitmap> {
    const pixels = readPixels(matte, matte);
    const { data } = pixels;
    const depths = edgeDistances(pixels, (pixel) => data[4 * pixel + 3]! > SOLID, RIM);
    for (let pixel = 0; pixel < depths.length; pixel++) {
      const alpha = data[4 * pixel + 3]!;
      const depth = depths[pixel]!;
      const isOwn = alpha >= OPAQUE || (alpha > SOLID && depth === 0);
      data[4 * pixel + 3] = isOwn ? 255 : (255 * Math.max(0, depth - 1)) / RIM;
    }
    return toBitmap(pixels);
  },

  byPose(picture: ImageBitmap, person: PersonSighting): Promise<ImageBitmap> {
    const pixels = readPixels(picture, picture);
    clearAroundPerson(pixels, person);
    return withoutFringe(pixels);
  },

  /** By IS-Net, which sees the picture stretched to a square. */
  async byNetwork(picture: ImageBitmap): Promise<ImageBitmap> {
    const { loadNetwork, Tensor } = await import("../../models/window/network");
    const network = await loadNetwork("background");
    const pixels = readPixels(picture, NETWORK_SIZE);
    const { data, width, height } = pixels;
    const area = width * height;
    const planes = new Float32Array(3 * area).map(
      (_, at) => data[4 * (at % area) + Math.floor(at / area)]! / 255 - 0.5,
    );
    const [input, output] = [network.inputNames[0]!, network.outputNames[0]!];
    const answer = await network.run({ [input]: new Tensor("float32", planes, [1, 3, height, width]) }, [output]);
    const shares = answer[output]!.data as Float32Array;
    // The network never quite reaches 0 or 1, which would leave a haze around a see-through subject.
    for (let pixel = 0; pixel < area; pixel++) data[4 * pixel + 3] = 255 * smoothstep(0.1, 0.9, shares[pixel]!);
    return toBitmap(pixels);
  },
};

export type MatteWorker = typeof mattes;

expose(mattes);
