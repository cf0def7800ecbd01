/** Electron's `net.fetch` in the application: unlike Node's own, it follows the system's proxy and certificates. */
export type Fetch = (url: string, init: RequestInit) => Promise<Response>;

/** Lends a `Fetch` whose connections have served nothing yet, and takes it back when the work is done. */
export type FreshLine = <Result>(work: (fetch: Fetch) => Promise<Result>) => Promise<Result>;

export interface HttpRequest extends Pick<RequestInit, "method" | "headers" | "body"> {
  /** For the whole exchange, the body included; with `isPatient` for each silence within it. */
  timeoutMs: number;
  /** A slow line may take its time for as long as it delivers. */
  isPatient?: boolean;
  /** The most that the body may hold once it is unpacked. */
  maxBytes: number;
  signal?: AbortSignal;
  /** Only for requests without a secret: a redirect takes the body to wherever it points. */
  followsRedirects?: boolean;
  /** It costs money, so it goes out on a connection of its own, on which nothing sends it twice. */
  isPaid?: boolean;
}

export interface HttpAnswer {
  status: number;
  headers: Headers;
  body: Buffer;
}

export const isSuccess = ({ status }: Pick<HttpAnswer, "status">) => status >= 200 && status < 300;

export type HttpFailure = "unreachable" | "timed-out" | "too-large" | "canceled";

/** It never carries its cause, which may quote a header, and with it a token. */
export class HttpError extends Error {
  constructor(
    readonly failure: HttpFailure,
    /** No connection came about, so the server has seen nothing of the request. */
    readonly isUnsent = false,
  ) {
    super(failure);
  }
}

const UNSENT =
  /^(net::ERR_(INTERNET_DISCONNECTED|NAME_NOT_RESOLVED|CONNECTION_REFUSED|CONNECTION_TIMED_OUT|ADDRESS_UNREACHABLE|PROXY_CONNECTION_FAILED|TUNNEL_CONNECTION_FAILED|CERT_\w+)|ENOTFOUND|EAI_AGAIN|ECONNREFUSED|EHOSTUNREACH|ENETUNREACH)$/;

/** Node has the code in the cause. Electron has no place for it but the message. */
function isUnsent(error: unknown): boolean {
  const { cause, message } = Object(error);
  return UNSENT.test(cause?.code ?? message);
}

async function readUpTo({ body, headers }: Response, maxBytes: number, onProgress: () => void): Promise<Buffer> {
  if (body && Number(headers.get("content-length")) > maxBytes) {
    await body.cancel().catch(() => {});
    throw new HttpError("too-large");
  }
  const chunks: Uint8Array[] = [];
  let length = 0;
  for await (const chunk of body ?? []) {
    onProgress();
    length += chunk.length;
    // Leaving the loop cancels the stream.
    if (length > maxBytes) throw new HttpError("too-large");
    chunks.push(chunk);
  }
  return Buffer.concat(chunks);
}

async function exchange(fetch: Fetch, url: string, request: Omit<HttpRequest, "isPaid">): Promise<HttpAnswer> {
  const { timeoutMs, isPatient, maxBytes, signal, followsRedirects, ...init } = request;
  const deadline = new AbortController();
  const timer = setTimeout(() => deadline.abort(), timeoutMs);
  try {
    const response = await fetch(url, {
      ...init,
      credentials: "omit",
      redirect: followsRedirects ? "follow" : "error",
      signal: signal ? AbortSignal.any([signal, deadline.signal]) : deadline.signal,
    });
    const body = await readUpTo(response, maxBytes, () => isPatient && timer.refresh());
    return { status: response.status, headers: response.headers, body };
  } catch (error) {
    if (error instanceof HttpError) throw error;
    if (signal?.aborted) throw new HttpError("canceled");
    throw deadline.signal.aborted ? new HttpError("timed-out") : new HttpError("unreachable", isUnsent(error));
  } finally {
    clearTimeout(timer);
  }
}

/** The one way to a server. No request goes without a time limit and a size limit, and none carries cookies. */
export class HttpClient {
  readonly #fetch: Fetch;
  readonly #onFreshLine: FreshLine;

  constructor(fetch: Fetch, onFreshLine: FreshLine = (work) => work(fetch)) {
    this.#fetch = fetch;
    this.#onFreshLine = onFreshLine;
  }

  /** Returns an answer of any status; whatever else goes wrong is an `HttpError`. */
  request(url: URL | string, { isPaid, ...request }: HttpRequest): Promise<HttpAnswer> {
    const send = (fetch: Fetch) => exchange(fetch, String(url), request);
    return isPaid ? this.#onFreshLine(send) : send(this.#fetch);
  }
}
