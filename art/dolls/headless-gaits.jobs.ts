// The dolls from behind without hair and hat, for a chosen hairstyle to be put on.
import { hasHeadlessAtlas, headlessAtlasName } from "../../src/character/sprites/headless-gaits";
import { blank, reclaimMemory, release } from "../felt/pictures";
import type { ArtJob } from "../pipeline/job";
import { takePortrait } from "./exports/portrait";
import { templateFolder } from "./exports/sitter";
import { ATLAS, FRAME, frameCell, posesOf } from "./exports/sprite-manifest";
import type { ActionPlan, PackPlan } from "./exports/sprite-plan";
import { PURPLE_PACK, RED_PACK } from "./packs/wardrobe-packs";

const BODY_LAYERS = ["trunk", "neckwear", "armL", "armR", "legL", "legR"] as const;
const QUALITY = 87;

function headlessJob(pack: PackPlan, action: ActionPlan): ArtJob {
  const { sitter } = pack;
  const file = `${templateFolder(sitter)}/sprite-pack/${headlessAtlasName(action.id)}`;
  return {
    name: `dolls/${sitter.name}/headless/${action.id}`,
    outputs: [file],
    async draw(write) {
      const atlas = blank(ATLAS.width, ATLAS.height);
      for (const [index, pose] of posesOf(pack, action).entries()) {
        const { picture } = takePortrait(sitter, { pose, size: FRAME, layers: BODY_LAYERS });
        const { x, y } = frameCell(index);
        atlas.drawImage(picture, x, y);
        release(picture);
        await reclaimMemory();
      }
      write.webp(file, atlas.canvas, QUALITY);
    },
  };
}

export const jobs = [RED_PACK, PURPLE_PACK].flatMap((pack) =>
  pack.actions.filter(({ id }) => hasHeadlessAtlas(id)).map((action) => headlessJob(pack, action)),
);
