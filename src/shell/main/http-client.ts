/** Electron's `net.fetch` in the application: unlike Node's own, it follows the system's proxy and certificates. */
export type Fetch = (url: string, init: RequestInit) => Promise<Response>;

export interface HttpRequest extends Pick<RequestInit, "method" | "headers" | "body"> {
  /** For the whole exchange, the body included. */
  timeoutMs: number;
  /** Of the body as it is unpacked. */
  maxBytes: number;
  signal?: AbortSignal;
  /** Only for requests without a secret: a redirect takes the body to wherever it points. */
  followsRedirects?: boolean;
}

export interface HttpAnswer {
  status: number;
  headers: Headers;
  body: Buffer;
}

export type HttpFailure = "unreachable" | "timed-out" | "too-large" | "canceled";

/** It never carries its cause, which may quote a header, and with it a token. */
export class HttpError extends Error {
  constructor(readonly failure: HttpFailure) {
    super(failure);
  }
}

async function readUpTo({ body, headers }: Response, maxBytes: number): Promise<Buffer> {
  if (body && Number(headers.get("content-length")) > maxBytes) {
    await body.cancel().catch(() => {});
    throw new HttpError("too-large");
  }
  const chunks: Uint8Array[] = [];
  let length = 0;
  for await (const chunk of body ?? []) {
    length += chunk.length;
    // Leaving the loop cancels the stream.
    if (length > maxBytes) throw new HttpError("too-large");
    chunks.push(chunk);
  }
  return Buffer.concat(chunks);
}

/** The one way to a server. No request goes without a time limit and a size limit, and none carries cookies. */
export class HttpClient {
  readonly #fetch: Fetch;

  constructor(fetch: Fetch) {
    this.#fetch = fetch;
  }

  /** Returns an answer of any status; whatever else goes wrong is an `HttpError`. */
  async request(url: URL | string, request: HttpRequest): Promise<HttpAnswer> {
    const { timeoutMs, maxBytes, signal, followsRedirects, ...init } = request;
    const deadline = AbortSignal.timeout(timeoutMs);
    try {
      const response = await this.#fetch(String(url), {
        ...init,
        credentials: "omit",
        redirect: followsRedirects ? "follow" : "error",
        signal: signal ? AbortSignal.any([signal, deadline]) : deadline,
      });
      return { status: response.status, headers: response.headers, body: await readUpTo(response, maxBytes) };
    } catch (error) {
      if (error instanceof HttpError) throw error;
      throw new HttpError(signal?.aborted ? "canceled" : deadline.aborted ? "timed-out" : "unreachable");
    }
  }
}
