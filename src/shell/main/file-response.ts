import { createReadStream } from "node:fs";
import { stat } from "node:fs/promises";
import { extname } from "node:path";
import { Readable } from "node:stream";

export const CONTENT_TYPES: Readonly<Record<string, string>> = {
  ".css": "text/css; charset=utf-8",
  ".html": "text/html; charset=utf-8",
  ".ico": "image/x-icon",
  ".jpeg": "image/jpeg",
  ".jpg": "image/jpeg",
  ".js": "text/javascript; charset=utf-8",
  ".json": "application/json; charset=utf-8",
  ".mov": "video/quicktime",
  ".mp4": "video/mp4",
  ".png": "image/png",
  ".svg": "image/svg+xml",
  ".wasm": "application/wasm",
  ".webm": "video/webm",
  ".webp": "image/webp",
};

/** First and last byte that a "Range" header asks for; null when it asks in a way that may be ignored. */
function requestedRange(header: string | null, size: number): { start: number; end: number } | null {
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header?.trim() ?? "") ?? [];
  if (first) return { start: Number(first), end: last ? Math.min(Number(last), size - 1) : size - 1 };
  return last ? { start: Math.max(0, size - Number(last)), end: size - 1 } : null;
}

/** Answers a request with a file, or with the byte range of it that a seeking video asks for. Null: no such file. */
export async function fileResponse(
  path: string,
  request: Request,
  extraHeaders: Readonly<Record<string, string>> = {},
): Promise<Response | null> {
  const file = await stat(path).catch(() => null);
  if (!file?.isFile()) return null;

  const headers = new Headers({
    "Content-Type": CONTENT_TYPES[extname(path).toLowerCase()] ?? "application/octet-stream",
    "Accept-Ranges": "bytes",
    ...extraHeaders,
  });
  const range = requestedRange(request.headers.get("Range"), file.size);
  if (range && range.start > range.end) {
    headers.set("Content-Range", `bytes */${file.size}`);
    return new Response(null, { status: 416, headers });
  }
  if (range) headers.set("Content-Range", `bytes ${range.start}-${range.end}/${file.size}`);
  headers.set("Content-Length", String(range ? range.end - range.start + 1 : file.size));

  const body = request.method === "HEAD" ? null : Readable.toWeb(createReadStream(path, range ?? {}));
  return new Response(body as ReadableStream | null, { status: range ? 206 : 200, headers });
}
