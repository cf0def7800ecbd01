/*
 * Drives the HTTP client against throwaway servers on this computer, and against hand-made fetch
 * functions where a real line could not be steered. The expectations rest on the `failure` and
 * `isUnsent` of the rejected error, or on the body and the number of requests that a server
 * counted.
 */
import { once } from "node:events";
import { createServer, type RequestListener } from "node:http";
import type { AddressInfo } from "node:net";
import { gzipSync } from "node:zlib";
import { expect, it, onTestFinished, vi } from "vitest";
import { electron } from "../../../browser-desktop/electron/electron";
import { HttpClient } from "./http-client";
import { onFreshLine } from "./order-lines";

// The fresh lines take their sessions from the electron module itself, so passing a fetch to the
// client would not be enough. Vitest lifts this call above the imports, hence the import inside
// the factory.
vi.mock("electron", async () => (await import("../../../browser-desktop/electron/electron")).electron);

/**
 * Port 0 lets the system pick a free port, which is known only after "listening". Closing alone
 * waits for open connections, and the body that never ends would hold one, so they are cut as
 * well.
 */
async function serve(respond: RequestListener): Promise<string> {
  const server = createServer(respond).listen(0, "127.0.0.1");
  onTestFinished(() => server.close().closeAllConnections());
  await once(server, "listening");
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
}

// A million zero bytes pack into about a kilobyte, so only a count of the unpacked bytes finds
// them above the limit of 10,000.
it.each<[string, RequestListener, string]>([
  [
    "a small body that unpacks to a large one",
    (_, answer) => answer.writeHead(200, { "Content-Encoding": "gzip" }).end(gzipSync(Buffer.alloc(1_000_000))),
    "too-large",
  ],
  ["a body that never ends", (_, answer) => answer.write("{"), "timed-out"],
  ["a redirect", (_, answer) => answer.writeHead(307, { Location: "/elsewhere" }).end(), "unreachable"],
])("gives up on %s", async (_case, respond, failure) => {
  // Only the endless body gets a short deadline. The others have 30 seconds, so that a slow
  // machine does not turn their failure into "timed-out".
  const limits = { maxBytes: 10_000, timeoutMs: failure === "timed-out" ? 100 : 30_000 };
  const asked = new HttpClient(fetch).request(await serve(respond), limits);
  await expect(asked).rejects.toMatchObject({ failure });
});

it("waits for a slow line for as long as it delivers", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  // Each pull moves the fake clock by 60 ms. Without patience the limit of 250 passes during the
  // fifth pull, at 300, and the stream breaks with the signal's reason. With patience each piece
  // restarts the timer, so all six letters arrive although they take 360 ms.
  const client = new HttpClient(async (_, { signal }) => {
    const pieces = [..."slowly"];
    const body = new ReadableStream({
      pull(stream) {
        vi.advanceTimersByTime(60);
        const piece = pieces.shift();
        if (signal?.aborted) stream.error(signal.reason);
        else if (piece) stream.enqueue(Buffer.from(piece));
        else stream.close();
      },
    });
    return new Response(body);
  });
  const ask = (isPatient: boolean) => client.request("http://slow", { maxBytes: 100, timeoutMs: 250, isPatient });
  await expect(ask(false)).rejects.toMatchObject({ failure: "timed-out" });
  expect((await ask(true)).body.toString()).toBe("slowly");
});

it("sends a paid request once, where a connection that was used before would repeat it", async () => {
  let requests = 0;
  const url = await serve((request, answer) => {
    requests++;
    if (request.url === "/cut" && requests === 2) request.socket.destroy();
    else answer.end("made");
  });
  const client = new HttpClient((address, init) => electron.net.fetch(address, init), onFreshLine);
  // The first request leaves a used connection behind, and the server cuts the second one without
  // an answer. Unpaid, it is sent again and answered as the third; paid, the count stays at two
  // and the failure reaches the caller.
  const order = async (isPaid: boolean) => {
    requests = 0;
    const request = { method: "POST", body: "order", isPaid, maxBytes: 100, timeoutMs: 30_000 };
    await client.request(url, request);
    const outcome = await client.request(`${url}/cut`, request).catch(({ failure, isUnsent }) => [failure, isUnsent]);
    return [requests, Array.isArray(outcome) ? outcome : String(outcome.body)];
  };
  expect(await order(false)).toEqual([3, "made"]);
  expect(await order(true)).toEqual([2, ["unreachable", false]]);
});

it("tells when a server can have seen nothing of a request", async () => {
  const limits = { maxBytes: 100, timeoutMs: 30_000 };
  const inElectron = new HttpClient(async () => Promise.reject(new Error("net::ERR_NAME_NOT_RESOLVED")));
  await expect(inElectron.request("http://nowhere", limits)).rejects.toMatchObject({ isUnsent: true });
  // Needs a port where nothing listens. Port 1 would not do: fetch refuses it before it tries to
  // connect, and the error would lack the code for a refused connection.
  const closed = new HttpClient(fetch).request("http://127.0.0.1:2", limits);
  await expect(closed).rejects.toMatchObject({ failure: "unreachable", isUnsent: true });
});
