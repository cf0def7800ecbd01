// Draws a figure layer by layer, and sorts what comes out into the body core and the parts.
import type { Canvas, SKRSContext2D } from "@napi-rs/canvas";
import { chain, scaling, transform, translation } from "../felt/matrix";
import { blank, reclaimMemory, release } from "../felt/pictures";
import { Stage } from "../felt/stage";
import { type Chain, type Figure, type Framing, GROUND, type Layer } from "./figure";
import { type Cutting, cutAtJoint, cutChain, tighten } from "./slicing";

/** The share of the picture's height at which the feet stand: the application puts the ground shadow just below it. */
const GROUND_LINE = 0.975;

/** From design units to the picture's units, which `unit` turns into pixels. */
const placement = ({ width, height, unit, centerX }: Framing) =>
  translation(width / 2 / unit - centerX, (height * GROUND_LINE) / unit - GROUND);

export const toPixels = (framing: Framing) => chain(scaling(framing.unit), placement(framing));

export interface Parts {
  whole: Canvas;
  core: Cutting;
  byBone: Map<string, Cutting>;
}

interface Skin extends Cutting {
  chain: Chain;
}

const isBehind = (skin: Skin) => skin.chain.depth.startsWith("behind");

function drawLayer(layer: Layer, framing: Framing, seed: number, ground?: Canvas): Cutting {
  const { width, height, unit } = framing;
  const stage = new Stage(width, height, { unit, seed, ground });
  stage.at(placement(framing), layer.draw);
  const [right, bottom] = [width / unit, height / unit];
  return tighten(stage.grade([right * 0.15, bottom - right * 0.9, right * 0.9, bottom]).finish());
}

function lay(context: SKRSContext2D, { picture, bounds }: Cutting, mode: SKRSContext2D["globalCompositeOperation"]) {
  context.globalCompositeOperation = mode;
  context.drawImage(picture, bounds.x, bounds.y);
}

/** Makes a skin look as if it lay under a layer of the core: it gets its shadow and, if drawn in front, loses what it hides. */
function tuckUnder(skin: Skin, cover: Cutting, unit: number): void {
  const mask = blank(cover.picture.width, cover.picture.height);
  mask.fillStyle = "#3a1a2c";
  mask.fillRect(0, 0, cover.picture.width, cover.picture.height);
  // Multiplied by itself, the cover's alpha keeps the cloth and all but loses the shadows around it.
  mask.globalCompositeOperation = "destination-in";
  for (let times = 0; times < 3; times++) mask.drawImage(cover.picture, 0, 0);
  const silhouette = { picture: mask.canvas, bounds: cover.bounds };

  const context = skin.picture.getContext("2d");
  context.save();
  context.translate(-skin.bounds.x, -skin.bounds.y);
  context.save();
  context.translate(0, 4 * unit);
  context.filter = `blur(${4 * unit}px)`;
  context.globalAlpha = 0.36;
  lay(context, silhouette, "source-atop");
  context.restore();
  if (!isBehind(skin)) lay(context, silhouette, "destination-out");
  context.restore();
  release(mask.canvas);
}

export async function takeApart({ framing, layers }: Figure): Promise<Parts> {
  const jointsOf = ({ spine }: Chain) => transform(toPixels(framing), spine);
  const core = blank(framing.width, framing.height);
  const skins: Skin[] = [];

  for (const [index, layer] of layers.entries()) {
    const drawn = drawLayer(layer, framing, index + 1, layer.chain?.depth === "behind" ? undefined : core.canvas);
    if (!layer.chain) {
      lay(core, drawn, "source-over");
      for (const skin of skins) tuckUnder(skin, drawn, framing.unit);
    } else if (layer.chain.depth === "front-tucked") {
      const [joint, next] = jointsOf(layer.chain);
      const { inner, outer } = cutAtJoint(drawn, joint!, next!);
      lay(core, inner, "source-over");
      skins.push({ ...outer, chain: layer.chain });
    } else {
      if (layer.chain.depth === "behind-shown") lay(core, drawn, "source-atop");
      skins.push({ ...drawn, chain: layer.chain });
    }
    await reclaimMemory();
  }

  const coreCutting = tighten(core.canvas);
  const whole = blank(framing.width, framing.height);
  const backToFront = [...skins.filter(isBehind), coreCutting, ...skins.filter((skin) => !isBehind(skin))];
  for (const cutting of backToFront) lay(whole, cutting, "source-over");
  const parts = skins.flatMap((skin) =>
    cutChain(skin, jointsOf(skin.chain)).map((part, index) => [skin.chain.bones[index]!, part] as const),
  );
  return { whole: whole.canvas, core: coreCutting, byBone: new Map(parts) };
}
