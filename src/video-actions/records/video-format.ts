import { z } from "zod";

export const VIDEO_EXTENSIONS = { "video/mp4": "mp4", "video/webm": "webm", "video/quicktime": "mov" } as const;

export const videoMimeTypeSchema = z.enum(["video/mp4", "video/webm", "video/quicktime"]);
export type VideoMimeType = z.infer<typeof videoMimeTypeSchema>;

const hasAt = (bytes: Uint8Array, offset: number, signature: string) =>
  String.fromCharCode(...bytes.subarray(offset, offset + signature.length)) === signature;

/** Whether a file begins as its type does: WebM with the EBML signature, the other two with an "ftyp" box. */
export function beginsAsVideo(bytes: Uint8Array, mimeType: VideoMimeType): boolean {
  return mimeType === "video/webm"
    ? hasAt(bytes, 0, "\x1a\x45\xdf\xa3")
    : bytes.length >= 12 && hasAt(bytes, 4, "ftyp");
}
