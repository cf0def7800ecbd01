import { once } from "node:events";
import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import { Readable } from "node:stream";
import { pipeline } from "node:stream/promises";
import type { ReadableStream } from "node:stream/web";

export const refusal = () => new Response("Forbidden", { status: 403 });
export const notFound = () => new Response("Not found", { status: 404 });

/** The request as a protocol handler of the main process gets it. */
export function asSchemeRequest(address: string, { method, headers }: IncomingMessage): Request {
  return new Request(address, { method, headers: headers.range ? { Range: headers.range } : {} });
}

export async function writeResponse(response: Response, outgoing: ServerResponse): Promise<void> {
  outgoing.writeHead(response.status, {
    ...Object.fromEntries(response.headers),
    // The addresses hold secrets.
    "referrer-policy": "no-referrer",
    "x-content-type-options": "nosniff",
  });
  // A page may drop a request at any time, as a seeking video does.
  if (response.body) await pipeline(Readable.fromWeb(response.body as ReadableStream), outgoing).catch(() => {});
  else outgoing.end();
}

/** Starts a server on the loopback address. Port 0 asks for any free one. */
export async function listen(
  port: number,
  respond: (request: IncomingMessage) => Promise<Response>,
): Promise<{ server: Server; origin: string }> {
  const server = createServer(async (request, outgoing) => {
    const response = await respond(request).catch((error) => {
      console.error("A request of the desktop page failed:", error);
      return new Response("Failed", { status: 500 });
    });
    await writeResponse(response, outgoing);
  });
  await once(server.listen(port, "127.0.0.1"), "listening");
  return { server, origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}` };
}
