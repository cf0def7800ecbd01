/*
 * Stores the finished rig of a photo for the companion on the desktop. Both handlers run the same
 * steps: verify the request, write the rig, settle the paid order if the request names one, then
 * push the new picture and close the import window. The id of the active companion is taken at the
 * start and compared again after the waits, because the user can switch companions meanwhile. The
 * whole run is logged as one stage, whether it succeeds or throws.
 */
import { randomUUID } from "node:crypto";
import { characterFileChannels } from "../../../companions/channels";
import { closeImportWindowSoon } from "../../../companions/files/main/character-file-handlers";
import { toPngDataUrl } from "../../../companions/files/main/data-url";
import type { Companions } from "../../../companions/main/companions";
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import { membersOf } from "../../../shell/records";
import type { CloudPictures } from "../../cloud/main/cloud-pictures";
import { standardPoseOrderName } from "../../cloud/main/picture-requests";
import { StageLog } from "../../cloud/stage-log";
import { cloudRequestIdSchema, standardPoseSpeciesSchema } from "../../cloud/standard-pose";
import type { photoCommitChannels } from "../channels";
import { type VerifiedCommit, verifyAnimalCommit, verifyStandardCommit } from "./verify-commit";

export function photoCommitHandlers(
  { shell, profiles, files, pages }: Companions,
  { orders, diagnostics }: Pick<CloudPictures, "orders" | "diagnostics">,
): ChannelHandlers<typeof photoCommitChannels> {
  /** Tells the log how the last stage of a photo's run went. The page's window may be gone before it could. */
  async function logging<Result>(request: unknown, commit: () => Promise<Result>): Promise<Result> {
    const { paidRequestId, species } = membersOf(request);
    // Unusable values are replaced here, not refused, so that a malformed request still gets a log
    // entry. The refusal comes from the verifier, which runs inside `commit`.
    const run = {
      requestId: cloudRequestIdSchema.safeParse(paidRequestId).data ?? `local-commit-${randomUUID()}`,
      species: standardPoseSpeciesSchema.catch("human").parse(species),
    };
    const stages = new StageLog(run, performance, (event) => diagnostics.appendStandardPoseDiagnostic(event));
    stages.enter("commit");
    try {
      const result = await commit();
      stages.complete();
      return result;
    } catch (error) {
      // Rethrown after logging, so the caller still learns that the commit failed.
      stages.fail(error);
      throw error;
    }
  }

  const committing = (verify: (request: unknown) => Promise<VerifiedCommit>) =>
    pages.guard((request) =>
      logging(request, async () => {
        const petId = profiles.activePetId;
        const rig = await verify(request);
        // Decoding takes a moment, in which another companion may have taken the desktop.
        if (petId !== profiles.activePetId)
          throw new Error("The page belongs to a companion that has left the desktop");
        const document = await files.commitPhotoRig(rig);
        // The page can't be relied on for this: its window may be gone before it has the answer.
        const paid = cloudRequestIdSchema.safeParse(membersOf(request).paidRequestId).data;
        // Settled after the rig is written: if verifying or writing throws, the order stays
        // unsettled.
        if (paid) await orders.settle(standardPoseOrderName(paid));
        // The companion may also have changed during the write. The rig is stored by then, so the
        // document is returned, but its picture must not be pushed over another companion's.
        if (petId !== profiles.activePetId) return document;
        shell.windows.push(characterFileChannels.onUpdatePetImage, toPngDataUrl(rig.picture), rig.species, document);
        closeImportWindowSoon(shell);
        return document;
      }),
    );

  return {
    commitStandardPhotoRig: committing((request) => verifyStandardCommit(request, new Date())),
    commitAnimalPhotoRig: committing(verifyAnimalCommit),
  };
}
