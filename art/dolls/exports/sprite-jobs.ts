/*
 * Turns a pack's plan into the jobs that draw its sprites and write its manifest. An action's job
 * takes one portrait per pose, gathers bodies, foregrounds and masks in sheets of their own, and
 * writes these as WebP once the frames are in. The manifest job describes the same poses without
 * drawing them, and owns the empty image that actions without a face share. Both sides go through
 * `posesOf` and `imagesOf`, which keeps file names and frame order in step.
 */
import { blank, reclaimMemory } from "../../felt/pictures";
import type { ArtJob } from "../../pipeline/job";
import { foregroundOf, measureFaceBox, REACH } from "./face-box";
import { takePortrait } from "./portrait";
import { SEWN_FEATURE_SOURCES } from "./sewn-features";
import { Sheet } from "./sheet";
import { templateFolder } from "./sitter";
import { describeAction, describePack, EMPTY_IMAGE, FRAME, frameSizeOf, imagesOf, posesOf } from "./sprite-manifest";
import { type ActionPlan, actorOf, type PackPlan } from "./sprite-plan";

const QUALITY = 78;
/** Browns and skin lie next to red: what the encoder gets wrong in them shows as speckles under another accent. */
const QUALITY_NEAR_RED = 87;

const fileOf = ({ sitter }: PackPlan, name: string) => `${templateFolder(sitter)}/sprite-pack/${name}`;

function actionJob(pack: PackPlan, action: ActionPlan): ArtJob {
  const sitter = actorOf(pack, action);
  const images = imagesOf(pack, action);
  const takesFace = images.faceMask !== EMPTY_IMAGE;
  const quality = sitter.hasRedAccent && !action.features ? QUALITY_NEAR_RED : QUALITY;
  // Without a face, `foreground` and `faceMask` both name the shared empty image, which the
  // manifest job writes. Listing the body alone keeps two jobs from claiming one file.
  return {
    name: `dolls/${sitter.name}/sprites/${action.id}`,
    outputs: (takesFace ? Object.values(images) : [images.body]).map((name) => fileOf(pack, name)),
    inputs: action.features && SEWN_FEATURE_SOURCES,
    async draw(write) {
      const size = frameSizeOf(action);
      const description = describeAction(pack, action);
      // The last argument coarsens alpha: with 10 steps an alpha of 200 becomes step 8, or 204,
      // and with 3 a mask keeps just 0, 85, 170 and 255.
      const bodies = new Sheet(description, ["body"], 10);
      const foregrounds = takesFace && new Sheet(description, ["foreground"], 5);
      const masks = takesFace && new Sheet(description, ["faceMask", "seamExclusionMask"], 3);
      for (const [index, pose] of posesOf(pack, action).entries()) {
        const portrait = takePortrait(sitter, { pose, size, features: action.features });
        const faceBox = measureFaceBox(sitter, pose, FRAME);
        if (foregrounds) foregrounds.add("foreground", index, foregroundOf(portrait, faceBox, REACH.glasses));
        if (masks) masks.add("faceMask", index, portrait.mask("face"));
        if (masks) masks.add("seamExclusionMask", index, portrait.mask("head"));
        // `add` frees the picture it is given, so the portrait's own goes in last, after the
        // foreground and the masks have been taken from the portrait.
        bodies.add("body", index, portrait.picture);
        await reclaimMemory();
      }

      write.webp(fileOf(pack, images.body), bodies.finish(), quality);
      if (foregrounds) write.webp(fileOf(pack, images.foreground), foregrounds.finish(), quality);
      if (masks) write.webp(fileOf(pack, images.faceMask), masks.finish(), QUALITY);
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
