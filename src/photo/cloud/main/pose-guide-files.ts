import { join } from "node:path";
import { MIB } from "../../../companions/files/companion-files";
import { sha256Of } from "../../../shell/main/digest";
import { readStoredFile } from "../../../shell/main/store/stored-file";
import POSE_GUIDE_DIGESTS from "../pose-guide-digests.generated.json";
import { POSE_GUIDE_PATHS } from "../pose-guides";
import { QwenImageProviderError } from "../provider-error";
import type { StandardPoseFacing, StandardPoseSpecies } from "../standard-pose";
import { inPictureThread } from "./picture-thread";

const GUIDE_MAX_BYTES = 10 * MIB;

/** The packaged guide, byte for byte as it was drawn: nobody is to pay for a picture after a damaged one. */
export async function loadPoseGuideImage(publicFolder: string, species: StandardPoseSpecies): Promise<Buffer> {
  const file = await readStoredFile(join(publicFolder, POSE_GUIDE_PATHS[species]), GUIDE_MAX_BYTES);
  if (file.state === "missing") throw new QwenImageProviderError(`qwen-${species}-pose-reference-missing`);
  if (file.state === "corrupt" || sha256Of(file.value) !== POSE_GUIDE_DIGESTS[species]) {
    throw new QwenImageProviderError(`qwen-${species}-pose-reference-invalid`);
  }
  return file.value;
}

/** The PNG that goes to the model beside the photo. */
export async function preparePoseReference(
  guide: Buffer,
  species: StandardPoseSpecies,
  facing: StandardPoseFacing,
): Promise<Buffer> {
  if (species === "human") return inPictureThread("personReference");
  return inPictureThread("animalReference", guide, facing === "right");
}
