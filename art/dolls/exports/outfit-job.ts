/*
 * Draws the pictures of a doll in one set of clothes: the whole body with its foreground and head
 * mask, the core without limbs, a scarf overlay if there is neckwear, and the limbs cut at their
 * joints. A template's own clothes and its costumes share the same steps and differ in folder and
 * costume. File paths come from the same helpers for the declared outputs and for the writing, so
 * the two lists agree. Limbs are drawn one after another, with memory reclaimed in between.
 */
import { chain } from "../../felt/matrix";
import { reclaimMemory, release } from "../../felt/pictures";
import type { ArtJob, ArtWriter } from "../../pipeline/job";
import type { Costume } from "../figure/doll";
import { placeSkeleton } from "../figure/skeleton";
import { foregroundOf, measureFaceBox, toPixels } from "./face-box";
import { cutLimb } from "./limb-parts";
import { takePortrait } from "./portrait";
import { type Sitter, templateFolder } from "./sitter";

/** `shadedBy` lies over the limb's upper end; `cuffLength` is in body units. */
const LIMB_KINDS = [
  { kind: "arm", parts: ["upper-arm", "forearm", "hand"], shadedBy: "neckwear", cuffLength: 8.5 },
  { kind: "leg", parts: ["thigh", "shin", "foot"], shadedBy: "trunk", cuffLength: 0 },
] as const;

/**
 * Four entries: left and right arm, then left and right leg. `index` picks the limb from the
 * skeleton's pairs, and `ids` become file names such as `upper-arm-L`.
 */
const LIMBS = LIMB_KINDS.flatMap((limb) =>
  (["L", "R"] as const).map((side, index) => ({ ...limb, side, index, ids: limb.parts.map((id) => `${id}-${side}`) })),
);

/**
 * Without neckwear there is no `overlay` key, so the file is neither declared as an output nor
 * drawn.
 */
function filesIn(folder: string, { costume, foregroundFile = "foreground.png" }: Sitter) {
  return {
    body: `${folder}/body.png`,
    foreground: `${folder}/${foregroundFile}`,
    headMask: `${folder}/head-mask.png`,
    core: `${folder}/parts/base/body-core.png`,
    coreHeadMask: `${folder}/parts/base/head-mask.png`,
    ...(costume.neckwear && { overlay: `${folder}/parts/overlays/scarf.png` }),
  };
}

const partFile = (folder: string, id: string) => `${folder}/parts/cutout/${id}.png`;
const jointFile = (folder: string, id: string) => `${folder}/parts/joints/${id}.png`;

async function drawLimbs(write: ArtWriter, folder: string, sitter: Sitter): Promise<void> {
  const skeleton = placeSkeleton(sitter.build, sitter.rest);
  for (const { kind, side, index, ids, shadedBy, cuffLength } of LIMBS) {
    // The limb is alone in its picture, yet keeps the shadow of what lies over its upper end,
    // which would otherwise be missing once the parts are stacked.
    const { picture } = takePortrait(sitter, { layers: [`${kind}${side}`], shadowsOf: [shadedBy] });
    // Joints of arms are given in the trunk's space and those of legs in the hips' space; the
    // wrong one would put the cuts beside the joints.
    const [limbs, space] = kind === "arm" ? [skeleton.arms, skeleton.trunk] : [skeleton.legs, skeleton.hips];
    const segments = cutLimb(picture, limbs[index]!, chain(toPixels(sitter, sitter.size), space), cuffLength);
    // Segments come from the body outwards, the same order as `parts` in `LIMB_KINDS`, so a
    // position names the right file.
    segments.forEach(({ part, joint }, position) => {
      write.png(partFile(folder, ids[position]!), part);
      write.png(jointFile(folder, ids[position]!), joint);
      release(part, joint);
    });
    release(picture);
    await reclaimMemory();
  }
}

function jobFor(name: string, folder: string, sitter: Sitter): ArtJob {
  const files = filesIn(folder, sitter);
  const limbFiles = LIMBS.flatMap(({ ids }) => ids.flatMap((id) => [partFile(folder, id), jointFile(folder, id)]));
  return {
    name,
    outputs: [...Object.values(files), ...limbFiles],
    async draw(write) {
      const whole = takePortrait(sitter);
      write.png(files.body, whole.picture);
      // The box must be measured with the pose and size of the portrait, which are the sitter's
      // own by default.
      write.png(files.foreground, foregroundOf(whole, measureFaceBox(sitter, sitter.rest, sitter.size)));
      write.png(files.headMask, whole.mask("head"), { colors: 16 });
      await reclaimMemory();

      // The arms are missing here but still shade the core. Its head mask is made anew, since an
      // arm can hide part of the head in the whole picture.
      const withoutLimbs = ["hair", "skin", "hat", "trunk", "neckwear"] as const;
      const core = takePortrait(sitter, { layers: withoutLimbs, shadowsOf: ["armL", "armR"] });
      write.png(files.core, core.picture);
      write.png(files.coreHeadMask, core.mask("head"), { colors: 16 });
      if (files.overlay) write.png(files.overlay, takePortrait(sitter, { layers: ["neckwear"] }).picture);
      await reclaimMemory();
      await drawLimbs(write, folder, sitter);
    },
  };
}

/** The body, its foreground and head mask, and all cut-out parts of a template in its own clothes. */
export const ownOutfitJob = (sitter: Sitter) => jobFor(`dolls/${sitter.name}/body`, templateFolder(sitter), sitter);

/** The same files for one of the template's costumes. */
export function costumeJob(sitter: Sitter, costumeId: string, costume: Costume): ArtJob {
  // A folder for each costume id keeps its files from overwriting the template's own. Only the
  // costume is replaced, so build, pose and picture size stay the same.
  const folder = `${templateFolder(sitter)}/outfits/${costumeId}`;
  return jobFor(`dolls/${sitter.name}/outfits/${costumeId}`, folder, { ...sitter, costume });
}
