const PNG_PREFIX = "data:image/png;base64,";
const PHOTO_DATA_URL = /^data:(image\/(?:png|jpeg|webp));base64,([A-Za-z0-9+/]+={0,2})$/;

/** `signature` is matched against the first bytes, written in hexadecimal. */
const PHOTO_FORMATS = {
  "image/png": { extension: "png", signature: /^89504e470d0a1a0a/ },
  "image/jpeg": { extension: "jpg", signature: /^ffd8ff/ },
  "image/webp": { extension: "webp", signature: /^52494646.{8}57454250/ },
} as const;

type PhotoMimeType = keyof typeof PHOTO_FORMATS;

const base64Length = (bytes: number) => Math.ceil((bytes * 4) / 3);

function decodeWithin(base64: string, maxBytes: number, label: string): Buffer {
  const bytes = Buffer.from(base64, "base64");
  if (bytes.length === 0 || bytes.length > maxBytes) throw new RangeError(`${label} data exceeds the size limit`);
  return bytes;
}

export const bufferToDataUrl = (bytes: Buffer, mimeType: string) =>
  `data:${mimeType};base64,${bytes.toString("base64")}`;

export const toPngDataUrl = (bytes: Buffer) => bufferToDataUrl(bytes, "image/png");

/** The bytes of a PNG that one of our own pages has encoded. They are not inspected. */
export function decodePngDataUrl(value: unknown, maxBytes: number): Buffer {
  if (typeof value !== "string" || !value.startsWith(PNG_PREFIX) || value.length > base64Length(maxBytes) + 64) {
    throw new TypeError("Invalid PNG data URL");
  }
  return decodeWithin(value.slice(PNG_PREFIX.length), maxBytes, "PNG");
}

/** The bytes of a photo, which must begin as its declared type does. */
export function decodeImageDataUrl(value: unknown, maxBytes: number) {
  const fits = typeof value === "string" && value.length <= base64Length(maxBytes) + 128;
  const [, declaredType, base64] = (fits && PHOTO_DATA_URL.exec(value)) || [];
  if (!base64) throw new TypeError("Invalid photo data URL");

  const buffer = decodeWithin(base64, maxBytes, "Photo");
  const mimeType = declaredType as PhotoMimeType;
  const { extension, signature } = PHOTO_FORMATS[mimeType];
  if (!signature.test(buffer.toString("hex", 0, 12))) {
    throw new TypeError("Photo bytes do not match the declared MIME type");
  }
  return { buffer, mimeType, extension };
}
