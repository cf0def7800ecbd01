/*
 * Turns blobs, canvases and photos into data URLs, and a data URL back into a file. Both kinds of
 * picture go through `readBlobAsDataUrl`, where the signal ends the wait.
 */
import { untilAborted } from "../../shell/window/until-aborted";

export function readBlobAsDataUrl(blob: Blob, signal?: AbortSignal): Promise<string> {
  const reading = new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
  return untilAborted(reading, signal);
}

export const pngDataUrl = async (picture: OffscreenCanvas) => readBlobAsDataUrl(await picture.convertToBlob());

const TYPE_BY_FIRST_BYTE: Readonly<Record<number, string>> = { 137: "image/png", 255: "image/jpeg", 82: "image/webp" };

/** For a photo that has been decoded. The address names the type of its bytes, which a file may lack or belie. */
export async function readPhotoAsDataUrl(file: Blob, signal?: AbortSignal): Promise<string> {
  // An empty file yields 0, which the table doesn't list, so the file's own type stands.
  const [first = 0] = new Uint8Array(await file.slice(0, 1).arrayBuffer());
  // The slice holds the same bytes under the corrected type, which the reader then writes into the
  // address.
  return readBlobAsDataUrl(file.slice(0, file.size, TYPE_BY_FIRST_BYTE[first] ?? file.type), signal);
}

export function fileOfDataUrl(dataUrl: string, name: string): File {
  const [head = "", base64 = ""] = dataUrl.split(",");
  // `atob` returns one character for each byte, so the character codes are the bytes.
  const bytes = Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
  return new File([bytes], name, { type: /^data:([^;]+)/.exec(head)?.[1] });
}
