import type { Canvas, SKRSContext2D } from "@napi-rs/canvas";
import type { Rect } from "../../../src/shell/geometry";
import { blank, reclaimMemory, release } from "../../felt/pictures";
import type { ArtJob } from "../../pipeline/job";
import { foregroundOf, measureFaceBox, REACH } from "./face-box";
import { takePortrait } from "./portrait";
import { SEWN_FEATURE_SOURCES } from "./sewn-features";
import { templateFolder } from "./sitter";
import {
  ATLAS,
  atlasOf,
  cellSizeOf,
  describePack,
  EMPTY_IMAGE,
  FRAME,
  frameCell,
  headMaskCell,
  imagesOf,
  MASK_ATLAS,
  posesOf,
} from "./sprite-manifest";
import { type ActionPlan, actorOf, type PackPlan } from "./sprite-plan";

const QUALITY = 78;
/** Browns and skin lie next to red: what the encoder gets wrong in them shows as speckles under another accent. */
const QUALITY_NEAR_RED = 87;

const fileOf = ({ sitter }: PackPlan, name: string) => `${templateFolder(sitter)}/sprite-pack/${name}`;

function moveInto(atlas: SKRSContext2D, { x, y, width, height }: Rect, picture: Canvas): void {
  atlas.drawImage(picture, x, y, width, height);
  release(picture);
}

/** WebP keeps alpha without loss, which makes a fuzzy outline the costliest part of a picture. */
function withAlphaSteps(atlas: SKRSContext2D, steps: number): Canvas {
  const image = atlas.getImageData(0, 0, atlas.canvas.width, atlas.canvas.height);
  const { data } = image;
  for (let offset = 3; offset < data.length; offset += 4) {
    data[offset] = (Math.round((data[offset]! * steps) / 255) * 255) / steps;
  }
  atlas.putImageData(image, 0, 0);
  return atlas.canvas;
}

function actionJob(pack: PackPlan, action: ActionPlan): ArtJob {
  const sitter = actorOf(pack, action);
  const images = imagesOf(pack, action);
  const takesFace = images.faceMask !== EMPTY_IMAGE;
  const quality = sitter.hasRedAccent && !action.features ? QUALITY_NEAR_RED : QUALITY;
  return {
    name: `dolls/${sitter.name}/sprites/${action.id}`,
    outputs: (takesFace ? Object.values(images) : [images.body]).map((name) => fileOf(pack, name)),
    inputs: action.features && SEWN_FEATURE_SOURCES,
    async draw(write) {
      const size = cellSizeOf(action);
      const bodies = blank(atlasOf(size).width, atlasOf(size).height);
      const foregrounds = blank(ATLAS.width, ATLAS.height);
      const masks = blank(MASK_ATLAS.width, MASK_ATLAS.height);
      for (const [index, pose] of posesOf(pack, action).entries()) {
        const portrait = takePortrait(sitter, { pose, size, features: action.features });
        if (takesFace) {
          moveInto(
            foregrounds,
            frameCell(index),
            foregroundOf(portrait, measureFaceBox(sitter, pose, FRAME), REACH.glasses),
          );
          moveInto(masks, frameCell(index), portrait.mask("face"));
          moveInto(masks, headMaskCell(index), portrait.mask("head"));
        }
        moveInto(bodies, frameCell(index, size), portrait.picture);
        await reclaimMemory();
      }

      write.webp(fileOf(pack, images.body), withAlphaSteps(bodies, 10), quality);
      if (!takesFace) return;
      write.webp(fileOf(pack, images.foreground), withAlphaSteps(foregrounds, 5), quality);
      write.webp(fileOf(pack, images.faceMask), withAlphaSteps(masks, 3), QUALITY);
    },
  };
}

/** One job for each action's pictures, and one for the manifest, which is worked out from the same poses. */
export function spritePackJobs(pack: PackPlan): ArtJob[] {
  const needsEmpty = pack.actions.some((action) => imagesOf(pack, action).faceMask === EMPTY_IMAGE);
  const manifestJob: ArtJob = {
    name: `dolls/${pack.sitter.name}/sprites/manifest`,
    outputs: ["manifest.json", ...(needsEmpty ? [EMPTY_IMAGE] : [])].map((name) => fileOf(pack, name)),
    draw(write) {
      write.json(fileOf(pack, "manifest.json"), describePack(pack));
      if (needsEmpty) write.webp(fileOf(pack, EMPTY_IMAGE), blank(1, 1).canvas);
    },
  };
  return [manifestJob, ...pack.actions.map((action) => actionJob(pack, action))];
}
