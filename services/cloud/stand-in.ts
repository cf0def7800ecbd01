// A stand-in for the paid cloud services on this machine, for tests and trials. It speaks TLS, as the clients demand.

import { once } from "node:events";
import { mkdtemp, rm, writeFile } from "node:fs/promises";
import type { IncomingMessage } from "node:http";
import { createServer } from "node:https";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { buffer } from "node:stream/consumers";
import { writeResponse } from "../../browser-desktop/host/http-adapter";
import { IMAGE_GENERATION_PATH } from "../../src/photo/cloud/image-config";
import { VIDEO_SUBMISSION_PATH } from "../../src/video-actions/main/video-config";
import { makeCertificate } from "./certificate";
import { Counter, type Routes } from "./counter";
import { BrokenConnection, type Fault, refusal } from "./faults";
import { photoProviderRoutes } from "./photo-provider";
import { pictureRoutes } from "./picture-service";
import { fetchTrusting } from "./trusting-fetch";
import { type VideoFault, VideoService } from "./video/video-service";

/**
 * Tries the routes in the order of the table and takes the first match. Errors of a handler are
 * not caught here but reach the server's callback.
 */
async function answer(routes: Routes, incoming: IncomingMessage): Promise<Response> {
  const { method, headers } = incoming;
  // Built with the port the request came in on, so that addresses which handlers derive from
  // `request.url`, such as a finished video's, lead back to this server.
  const url = new URL(`https://127.0.0.1:${incoming.socket.localPort}${incoming.url}`);
  // Read whole before routing, and for POST alone, since a `Request` with GET may not have a body.
  const body = method === "POST" ? await buffer(incoming) : undefined;
  for (const [pattern, handler] of Object.entries(routes)) {
    // The pattern must match method and path from end to end, and `:id` stands for one path
    // segment. "GET /videos/:id" matches "GET /videos/video%3A1" and passes on "video%3A1", still
    // encoded, so the handlers decode it.
    const match = new RegExp(`^${pattern.replace(":id", "([^/]+)")}$`).exec(`${method} ${url.pathname}`);
    if (match)
      return handler(new Request(url, { method, headers: headers as Record<string, string>, body }), match[1] ?? "");
  }
  return refusal(404, "NotFound", "There is no such route.");
}

/** Port 0 asks for any free one. */
export async function startCloudStandIn(port = 0) {
  // One counter is shared by all the services, so their paid orders end up in one list and one key
  // serves them all.
  const counter = new Counter();
  const videos = new VideoService(counter);
  const routes: Routes = {
    ...counter.routes,
    ...videos.routes,
    ...pictureRoutes(counter),
    ...photoProviderRoutes(counter),
  };
  const tls = makeCertificate();
  const folder = await mkdtemp(join(tmpdir(), "cloud-stand-in-"));
  const certificateFile = join(folder, "certificate.pem");
  // Written before the server starts, so the path in `env` leads to a complete file once this
  // function returns.
  await writeFile(certificateFile, tls.cert);

  const server = createServer(tls, async (incoming, outgoing) => {
    // A broken connection becomes null and the socket is cut without an answer. Anything else
    // thrown, a failed schema included, is answered with a 400 that carries the error's text.
    const response = await answer(routes, incoming).catch((error) =>
      error instanceof BrokenConnection ? null : refusal(400, "InvalidParameter", String(error)),
    );
    if (response) await writeResponse(response, outgoing);
    else incoming.socket.destroy();
  });
  // The address is known only once the server listens; with port 0, this is where the system's
  // choice can be read.
  await once(server.listen(port, "127.0.0.1"), "listening");
  const origin = `https://127.0.0.1:${(server.address() as AddressInfo).port}`;

  return {
    origin,
    /** What points a new process of the application at this cloud. */
    env: {
      NODE_EXTRA_CA_CERTS: certificateFile,
      DASHSCOPE_API_KEY: counter.apiKey,
      HOBNEST_QWEN_IMAGE_API_URL: origin + IMAGE_GENERATION_PATH,
      HOBNEST_WAN_API_URL: origin + IMAGE_GENERATION_PATH,
      HOBNEST_PHOTO_PROVIDER_URL: origin,
      HOBNEST_PHOTO_PROVIDER_TOKEN: counter.apiKey,
      HOBNEST_WAN_VIDEO_API_URL: origin + VIDEO_SUBMISSION_PATH,
    },
    /** For clients in this process. */
    fetch: fetchTrusting(tls.cert),
    paid: counter.paid,
    // A function, so that a caller sees the items paid for up to the moment of the call.
    paidItems: () => counter.paid.map(({ item }) => item),
    failNext: (...faults: Fault[]) => counter.failNext(...faults),
    failNextDownload: counter.failNextDownload.bind(counter),
    failNextVideoFetch: (...faults: VideoFault[]) => videos.failNextFetch(...faults),
    async close(): Promise<void> {
      // A repeated call does nothing, so a test may close the cloud itself before its cleanup
      // does.
      if (!server.listening) return;
      server.close();
      // `close` alone refuses new connections but waits for the open ones, and an endless picture
      // would hold it up. The wait for the event below is set up in the same tick, before it can
      // fire.
      server.closeAllConnections();
      await Promise.all([once(server, "close"), rm(folder, { recursive: true, force: true })]);
    },
  };
}

export type CloudStandIn = Awaited<ReturnType<typeof startCloudStandIn>>;
