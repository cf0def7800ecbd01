/*
 * Runs `fetchModel` against a real HTTP server on the loopback address and a real temporary
 * folder. `publish` sets up both for a test and takes them down after it. The first table checks
 * that good content arrives and is recognised afterwards, the second that each bad answer is
 * refused with its own message and leaves no file.
 */
import { createHash } from "node:crypto";
import { once } from "node:events";
import { mkdtemp, readdir, readFile, rm } from "node:fs/promises";
import { createServer, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, it, onTestFinished } from "vitest";
import { fetchModel, isFetched } from "./fetch-model";

/**
 * 8 × 20 = 160 bytes, the length that the messages expected below refer to.
 */
const WEIGHTS = Buffer.from("weights ".repeat(20));
/** Made by another program: "sdk/notes.txt", then `WEIGHTS` deflated as "sdk/end2end.onnx". */
const ARCHIVE = Buffer.from(
  "UEsDBBQAAAAIAMWUml2sKpPYBAAAAAIAAAANAAAAc2RrL25vdGVzLnR4dMvIBABQSwMEFAAAAAgAxZSaXbqdGs4NAAAAoAAAABAAAABzZGsvZW5kMmVuZC5vbm54K0/NTM8oKVYoH6Q0AFBLAQIUAxQAAAAIAMWUml2sKpPYBAAAAAIAAAANAAAAAAAAAAAAAACAAQAAAABzZGsvbm90ZXMudHh0UEsBAhQDFAAAAAgAxZSaXbqdGs4NAAAAoAAAABAAAAAAAAAAAAAAAIABLwAAAHNkay9lbmQyZW5kLm9ubnhQSwUGAAAAAAIAAgB5AAAAagAAAAAA",
  "base64",
);

const known = (content: Buffer) => ({
  bytes: content.length,
  sha256: createHash("sha256").update(content).digest("hex"),
});

/**
 * `answer` is reached only through a redirect, so each test also needs redirects to be followed.
 */
async function publish(answer: (response: ServerResponse) => void) {
  const server = createServer(({ url }, response) =>
    url === "/moved" ? answer(response) : response.writeHead(302, { Location: "/moved" }).end(),
  ).listen(0, "127.0.0.1");
  // Port 0 lets the system choose a free one, which `address()` can tell only from here on.
  await once(server, "listening");
  const folder = await mkdtemp(join(tmpdir(), "models-"));
  onTestFinished(async () => {
    // The endless and the silent answer never end, so their connections have to be cut for the
    // server to close.
    server.close().closeAllConnections();
    await rm(folder, { recursive: true });
  });
  return { url: `http://127.0.0.1:${(server.address() as AddressInfo).port}/`, folder, path: join(folder, "net.onnx") };
}

it.each([
  ["a file", WEIGHTS, undefined],
  ["a file out of an archive", ARCHIVE, { pathEnd: "/end2end.onnx", ...known(WEIGHTS) }],
])("fetches %s", async (_case, content, member) => {
  const { url, path } = await publish((response) => response.end(content));
  const source = { url, ...known(content), member };
  const shares: number[] = [];
  expect(await isFetched(source, path)).toBe(false);
  await fetchModel(source, path, { onProgress: (share) => shares.push(share) });
  expect([await readFile(path), await isFetched(source, path), shares.at(-1)]).toEqual([WEIGHTS, true, 1]);
});

// Reversed content keeps its 160 bytes, so only the hash can refuse it. Of the cut-off file, 160 -
// 9 = 151 bytes remain.
it.each<[string, (response: ServerResponse) => void, RegExp, number?]>([
  ["a missing file", (response) => response.writeHead(404).end(), /HTTP 404/],
  ["other content", (response) => response.end(Buffer.from(WEIGHTS).reverse()), /SHA-256/],
  ["a cut-off file", (response) => response.end(WEIGHTS.subarray(9)), /151 bytes instead/],
  ["an endless file", (response) => response.write(Buffer.alloc(999)), /more than 160/],
  ["a silent server", (response) => response.write("wei"), /silent/, 100],
])("keeps nothing of %s", async (_case, answer, reason, patienceMs) => {
  const { url, folder, path } = await publish(answer);
  await expect(fetchModel({ url, ...known(WEIGHTS) }, path, { patienceMs })).rejects.toThrow(reason);
  // A temporary file left behind would show here too, not just one at `path`.
  expect(await readdir(folder)).toEqual([]);
});
