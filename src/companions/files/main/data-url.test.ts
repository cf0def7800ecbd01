/*
 * Feeds small hand-made photos to `decodeImageDataUrl`, and one of 40 MiB, to pin down what it
 * accepts and with which message it refuses the rest.
 */
import { expect, it } from "vitest";
import { decodeImageDataUrl } from "./data-url";

/**
 * `btoa` takes one byte per character and throws on anything above \xff.
 */
const photo = (type: string, latin1: string) => `data:image/${type};base64,${btoa(latin1)}`;
const JPEG = "\xff\xd8\xff\xe0";

it.each([
  [photo("jpeg", JPEG), "jpg"],
  [photo("png", "\x89PNG\r\n\x1a\n"), "png"],
  [photo("webp", "RIFF1234WEBP"), "webp"],
])("accepts %s", (dataUrl, extension) => {
  expect(decodeImageDataUrl(dataUrl, 12).extension).toBe(extension);
});

// The last photo decodes to 13 bytes, one over the limit, though its 43 characters pass the
// earlier check on text length (16 + 128).
it.each([
  [photo("png", JPEG), "Photo bytes do not match the declared MIME type"],
  [photo("webp", "RIFF1234WAVE"), "Photo bytes do not match the declared MIME type"],
  [photo("svg+xml", "<svg/>"), "Invalid photo data URL"],
  [photo("jpeg", JPEG.padEnd(13)), "Photo data exceeds the size limit"],
])("refuses %s", (dataUrl, message) => {
  expect(() => decodeImageDataUrl(dataUrl, 12)).toThrow(message);
});

it("takes a photo of many megabytes", () => {
  const bytes = 40 * 1024 * 1024;
  expect(decodeImageDataUrl(photo("jpeg", JPEG.padEnd(bytes)), bytes).buffer.length).toBe(bytes);
});
