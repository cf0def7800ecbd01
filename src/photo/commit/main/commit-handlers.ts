import { characterFileChannels } from "../../../companions/channels";
import { closeImportWindowSoon } from "../../../companions/files/main/character-file-handlers";
import { toPngDataUrl } from "../../../companions/files/main/data-url";
import type { Companions } from "../../../companions/main/companions";
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import type { photoCommitChannels } from "../channels";
import { type VerifiedCommit, verifyAnimalCommit, verifyStandardCommit } from "./verify-commit";

export function photoCommitHandlers({
  shell,
  profiles,
  files,
  pages,
}: Companions): ChannelHandlers<typeof photoCommitChannels> {
  const committing = (verify: (request: unknown) => Promise<VerifiedCommit>) =>
    pages.guard(async (request) => {
      const petId = profiles.activePetId;
      const rig = await verify(request);
      // Decoding takes a moment, in which another companion may have taken the desktop.
      if (petId !== profiles.activePetId) throw new Error("The page belongs to a companion that has left the desktop");
      const document = await files.commitPhotoRig(rig);
      if (petId !== profiles.activePetId) return document;
      shell.unsavedWork.closeAnyway("rigEditor");
      shell.windows.push(characterFileChannels.onUpdatePetImage, toPngDataUrl(rig.picture), rig.species, document);
      closeImportWindowSoon(shell);
      return document;
    });

  return {
    commitStandardPhotoRig: committing((request) => verifyStandardCommit(request, new Date())),
    commitAnimalPhotoRig: committing(verifyAnimalCommit),
  };
}
