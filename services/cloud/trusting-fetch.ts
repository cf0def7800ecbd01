/*
 * Sends a request through `node:https`, which accepts a certificate authority per request, and
 * dresses the answer as a `Response`. A `Request` first puts the arguments into one form, its body
 * is read whole, and the answer's body is streamed.
 */
import { once } from "node:events";
import type { IncomingMessage } from "node:http";
import { request } from "node:https";
import { Readable } from "node:stream";

/** A `fetch` that trusts one certificate. Node's own learns of certificates only when its process starts. */
export function fetchTrusting(ca: string) {
  return async (url: string | URL, init: RequestInit = {}): Promise<Response> => {
    init.signal?.throwIfAborted();
    const sent = new Request(url, init);
    const body = Buffer.from(await sent.arrayBuffer());
    const outgoing = request(url, {
      ca,
      method: sent.method,
      headers: Object.fromEntries(sent.headers),
      signal: init.signal ?? undefined,
      agent: false,
    });
    // `once` rejects if an error comes before the response. The empty listener stays on after
    // that, so that a later error, such as an abort, does not end the process as an unhandled
    // event.
    const [answer] = (await once(outgoing.on("error", () => {}).end(body), "response")) as [IncomingMessage];
    return new Response(Readable.toWeb(answer) as ReadableStream, {
      status: answer.statusCode,
      headers: answer.headers as Record<string, string>,
    });
  };
}
