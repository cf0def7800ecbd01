// Which of the user's files make an action, and in which order.
import { ACTION_FRAME_COUNT } from "../../companions/files/action-override";
import { checkImageFile } from "../../photo/image-file";
import { imageRefusalTexts } from "../../photo/image-file-texts";
import { MediaRefusal } from "../../photo/media-refusal";
import { isVideoFile } from "../../photo/video-file";
import { customActionTexts } from "./custom-action-texts";

/** Only the beginning of a longer video is used. */
const SAMPLED_SECONDS = 12;

type PickedFile = Parameters<typeof checkImageFile>[0];

export type ActionMedia<File> = { kind: "short-video"; files: [File] } | { kind: "multi-photo"; files: File[] };

/** "pose2" comes before "Pose10". */
const naturalOrder = new Intl.Collator("en", { numeric: true, sensitivity: "base" });

/** One video, or ten photos in the order of their names. Anything else is refused. */
export function actionMediaOf<File extends PickedFile>(files: readonly File[]): ActionMedia<File> | MediaRefusal {
  const video = files.find(isVideoFile);
  if (video)
    return files.length > 1 ? new MediaRefusal(customActionTexts.mixed) : { kind: "short-video", files: [video] };
  for (const file of files) {
    const refusal = checkImageFile(file);
    if (refusal) return new MediaRefusal(imageRefusalTexts[refusal]).naming(file);
  }
  if (files.length !== ACTION_FRAME_COUNT) {
    return new MediaRefusal(customActionTexts.invalidSelection, {
      required: ACTION_FRAME_COUNT,
      current: files.length,
    });
  }
  return { kind: "multi-photo", files: files.toSorted((a, b) => naturalOrder.compare(a.name, b.name)) };
}

/** Seconds at equal spacing. The last lies just before the end, where there is no frame any more. */
export function actionSampleTimes({ duration }: { duration: number }): number[] {
  const span = Math.min(duration, SAMPLED_SECONDS);
  const last = ACTION_FRAME_COUNT - 1;
  return [...Array.from({ length: last }, (_, index) => (span * index) / last), Math.max(0, span - 0.001)];
}

/** Fails at the first frame whose digest an earlier one has too. */
export function refuseDuplicates(digests: readonly string[]): void {
  for (const [index, digest] of digests.entries()) {
    const earlier = digests.indexOf(digest);
    if (earlier < index)
      throw new MediaRefusal(customActionTexts.duplicate, { later: index + 1, earlier: earlier + 1 });
  }
}
