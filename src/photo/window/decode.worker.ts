/*
 * Decodes and shrinks a photo off the page's thread, closes the full-size bitmap and hands the
 * small one over without copying it.
 */
import { expose, transfer } from "comlink";
import { workingCopy } from "./working-copy";

const decoder = {
  /** Fails for a file that is no picture. */
  async decode(file: File, maxSide: number): Promise<ImageBitmap> {
    const photo = await createImageBitmap(file);
    const copy = workingCopy(photo, photo, maxSide).transferToImageBitmap();
    photo.close();
    return transfer(copy, [copy]);
  },
};

export type DecodeWorker = typeof decoder;

expose(decoder);
