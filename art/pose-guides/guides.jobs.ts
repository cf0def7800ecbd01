// The pictures that show the cloud's model how a subject is to stand, and the digests by which the application checks them.
import { createHash } from "node:crypto";
import { POSE_GUIDE_PATHS } from "../../src/photo/cloud/pose-guides";
import type { ArtJob } from "../pipeline/job";
import { modelInClay } from "./clay";
import { PERSON, QUADRUPED, RABBIT } from "./models";

const DIGESTS = "src/photo/cloud/pose-guide-digests.generated.json";

const GUIDES = [
  { species: "human", width: 512, height: 768, limbs: PERSON },
  { species: "quadruped", width: 1152, height: 768, limbs: QUADRUPED },
  { species: "rabbit", width: 1152, height: 768, limbs: RABBIT },
] as const;

export const jobs: ArtJob[] = [
  {
    name: "pose-guides/models",
    outputs: [...GUIDES.map(({ species }) => `public/${POSE_GUIDE_PATHS[species]}`), DIGESTS],
    inputs: ["src/photo/cloud/pose-guides.ts"],
    draw(write) {
      const digests: Record<string, string> = {};
      for (const { species, width, height, limbs } of GUIDES) {
        const picture = modelInClay(width, height, limbs);
        // The main process's decoder reads no palette.
        write.png(`public/${POSE_GUIDE_PATHS[species]}`, picture, { colors: "all" });
        digests[species] = createHash("sha256").update(picture.encodeSync("png")).digest("hex");
      }
      write.json(DIGESTS, digests);
    },
  },
];
