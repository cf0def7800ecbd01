import { reclaimMemory } from "../felt/pictures";
import type { ArtJob } from "../pipeline/job";
import { paintScene, type Scene } from "./scene";
import { airplane } from "./scenes/airplane";
import { bedSleep } from "./scenes/bed-sleep";
import { cleaning } from "./scenes/cleaning";
import { clinic } from "./scenes/clinic";
import { cooking } from "./scenes/cooking";
import { deskWork } from "./scenes/desk-work";
import { drive } from "./scenes/drive";
import { eating } from "./scenes/eating";
import { gym } from "./scenes/gym";
import { laundry } from "./scenes/laundry";
import { mallShopping } from "./scenes/mall-shopping";
import { phoneCall } from "./scenes/phone-call";
import { reading } from "./scenes/reading";
import { restroom } from "./scenes/restroom";
import { shower } from "./scenes/shower";
import { swimming } from "./scenes/swimming";
import { train } from "./scenes/train";
import { watchingTv } from "./scenes/watching-tv";

const FOLDER = "public/assets/sustained-activities";

const SCENES: Record<string, Scene> = {
  restroom,
  shower,
  airplane,
  train,
  drive,
  "phone-call": phoneCall,
  "bed-sleep": bedSleep,
  "mall-shopping": mallShopping,
  gym,
  swimming,
  clinic,
  cooking,
  eating,
  "desk-work": deskWork,
  reading,
  "watching-tv": watchingTv,
  laundry,
  cleaning,
};

/** How the entry and the hold picture's names end, where it is not simply ".jpg". */
const ENDINGS: Record<string, readonly [entry: string, hold: string]> = {
  eating: ["-plush-v2.webp", "-plush-v2.webp"],
  reading: ["-plush-v2.webp", "-plush-v2.webp"],
  "watching-tv": ["-plush-v2.webp", "-plush-v3.webp"],
};

export const jobs: ArtJob[] = Object.entries(SCENES).map(([name, scene]) => {
  const [entry, hold] = ENDINGS[name] ?? [".jpg", ".jpg"];
  const outputs = [`${FOLDER}/${name}-entry${entry}`, `${FOLDER}/${name}-hold${hold}`];
  return {
    name: `world/scenes/${name}`,
    outputs,
    async draw(write) {
      for (const path of outputs) {
        const picture = paintScene(scene, path.includes("-hold"));
        if (path.endsWith(".webp")) write.webp(path, picture, 90);
        else write.jpeg(path, picture, 90);
        await reclaimMemory();
      }
    },
  };
});
