// Importing this file lets the pages' loading code run in Node as well: packaged addresses lead into public/.
import { readFile } from "node:fs/promises";
import { fileURLToPath } from "node:url";
import { Image } from "@napi-rs/canvas";
import "./node-canvas";

const isFile = (address: string) => address.startsWith("file:");

/** Reads its source only when it is asked to decode, which is how `loadImage` uses an image. */
class PageImage extends Image {
  constructor() {
    super();
    let address = "";
    Object.defineProperty(this, "src", { get: () => address, set: (value: string) => (address = value) });
  }

  override async decode(): Promise<void> {
    const response = await fetch(String(this.src));
    if (!response.ok) throw new Error(`No picture at ${this.src}`);
    Reflect.set(Image.prototype, "src", Buffer.from(await response.arrayBuffer()), this);
    await super.decode();
  }
}

const fetchFromNetwork = fetch;

const fetchWithFiles: typeof fetch = (input, init) =>
  isFile(String(input))
    ? readFile(fileURLToPath(String(input))).then(
        (bytes) => new Response(bytes),
        () => new Response(null, { status: 404 }),
      )
    : fetchFromNetwork(input, init);

const startTimer = setTimeout;

/** A page's housekeeping, such as releasing unused pictures, doesn't keep a finished program waiting. */
function startPageTimer(callback: () => void, delayMs = 0, ...values: []) {
  const timer = startTimer(callback, delayMs, ...values);
  return delayMs >= 30_000 ? timer.unref() : timer;
}

Object.assign(globalThis, {
  setTimeout: startPageTimer,
  Image: PageImage,
  document: { baseURI: new URL("../public/", import.meta.url).href },
  fetch: fetchWithFiles,
});
