// The dolls from behind without hair and hat, for a chosen hairstyle to be put on.
import { hasHeadlessAtlas, headlessAtlasName } from "../../src/character/sprites/headless-gaits";
import { reclaimMemory } from "../felt/pictures";
import type { ArtJob } from "../pipeline/job";
import { takePortrait } from "./exports/portrait";
import { Sheet } from "./exports/sheet";
import { templateFolder } from "./exports/sitter";
import { describeAction, FRAME, posesOf } from "./exports/sprite-manifest";
import type { ActionPlan, PackPlan } from "./exports/sprite-plan";
import { PURPLE_PACK, RED_PACK } from "./packs/wardrobe-packs";

/**
 * A portrait draws just the layers that are named here, which is how the hair and the hat stay out
 * of the picture.
 */
const BODY_LAYERS = ["trunk", "neckwear", "armL", "armR", "legL", "legR"] as const;
const QUALITY = 87;

/**
 * One job for each action: all its poses go into a single sheet with one layer, "body", and the
 * file is written once at the end.
 */
function headlessJob(pack: PackPlan, action: ActionPlan): ArtJob {
  const { sitter } = pack;
  const file = `${templateFolder(sitter)}/sprite-pack/${headlessAtlasName(action.id)}`;
  return {
    name: `dolls/${sitter.name}/headless/${action.id}`,
    outputs: [file],
    async draw(write) {
      const sheet = new Sheet(describeAction(pack, action), ["body"]);
      // The index of a pose is its place in the sheet, so the order of posesOf has to be kept. The
      // poses are drawn one after another, with a wait for memory in between, instead of all being
      // held at once.
      for (const [index, pose] of posesOf(pack, action).entries()) {
        const { picture } = takePortrait(sitter, { pose, size: FRAME, layers: BODY_LAYERS });
        sheet.add("body", index, picture);
        await reclaimMemory();
      }
      write.webp(file, sheet.finish(), QUALITY);
    },
  };
}

export const jobs = [RED_PACK, PURPLE_PACK].flatMap((pack) =>
  pack.actions.filter(({ id }) => hasHeadlessAtlas(id)).map((action) => headlessJob(pack, action)),
);
