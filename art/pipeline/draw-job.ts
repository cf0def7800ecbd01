/*
 * Runs one job and checks its bookkeeping. The job draws through a writer whose methods encode
 * each picture or value and pass it to one shared function, which strikes the path off the
 * declared outputs before saving.
 */
import { pixelsOf } from "../felt/pictures";
import { encodeIco } from "./encode-ico";
import { encodePalettePng } from "./encode-png";
import type { ArtJob } from "./job";
import { quantise } from "./quantise";

/** Draws the job and hands each encoded file to `save`. Fails unless it writes exactly what it declares. */
export async function drawJob(job: ArtJob, save: (path: string, content: Uint8Array) => void): Promise<void> {
  const owed = new Set(job.outputs);
  const deliver = (path: string, content: Uint8Array) => {
    // `delete` returns false both for an undeclared path and for one already struck off, so
    // neither reaches `save`. Files delivered before a failure have been saved by then.
    if (!owed.delete(path)) throw new Error(`${job.name} wrote ${path} twice or without declaring it`);
    save(path, content);
  };
  await job.draw({
    png(path, picture, { colors = 256 } = {}) {
      if (colors === "all") deliver(path, picture.encodeSync("png"));
      else deliver(path, encodePalettePng(quantise(pixelsOf(picture), picture, colors)));
    },
    webp: (path, picture, quality = 86) => deliver(path, picture.encodeSync("webp", quality)),
    jpeg: (path, picture, quality = 86) => deliver(path, picture.encodeSync("jpeg", quality)),
    ico: (path, pictures) => deliver(path, encodeIco(pictures)),
    json: (path, value) =>
      deliver(path, Buffer.from(`${JSON.stringify(value, null, path.startsWith("public/") ? 0 : 2)}\n`)),
  });
  if (owed.size > 0) throw new Error(`${job.name} did not write ${[...owed].join(", ")}`);
}
