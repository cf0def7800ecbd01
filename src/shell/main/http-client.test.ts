import { once } from "node:events";
import { createServer, type RequestListener } from "node:http";
import type { AddressInfo } from "node:net";
import { gzipSync } from "node:zlib";
import { expect, it, onTestFinished } from "vitest";
import { HttpClient } from "./http-client";

it.each<[string, RequestListener, string]>([
  [
    "a small body that unpacks to a large one",
    (_, answer) => answer.writeHead(200, { "Content-Encoding": "gzip" }).end(gzipSync(Buffer.alloc(1_000_000))),
    "too-large",
  ],
  ["a body that never ends", (_, answer) => answer.write("{"), "timed-out"],
  ["a redirect", (_, answer) => answer.writeHead(307, { Location: "/elsewhere" }).end(), "unreachable"],
])("gives up on %s", async (_case, respond, failure) => {
  const server = createServer(respond).listen(0, "127.0.0.1");
  onTestFinished(() => server.close().closeAllConnections());
  await once(server, "listening");

  const limits = { maxBytes: 10_000, timeoutMs: failure === "timed-out" ? 100 : 30_000 };
  const asked = new HttpClient(fetch).request(`http://127.0.0.1:${(server.address() as AddressInfo).port}`, limits);
  await expect(asked).rejects.toMatchObject({ failure });
});
