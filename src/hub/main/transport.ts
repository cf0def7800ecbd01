import { type HttpClient, HttpError } from "../../shell/main/http-client";
import { parseJson } from "../../shell/records";
import { HubCompanionApiError, hubErrorForStatus, parseRetryAfter } from "../api-error";
import type { AnswerTime } from "../auth/device-grant";
import type { HubAccessTokenOptions } from "../auth/main/access-token-provider";
import type { HubConfigStore } from "./config-store";

const HUB_REQUEST_TIMEOUT_MS = 12_000;
const HUB_ANSWER_MAX_BYTES = 8 * 1024 * 1024;
/** Several times what that many bytes of friends hold. */
const HUB_ANSWER_MAX_RECORDS = 250_000;
/** The hub's records share a few dozen; only what friends have published can add to them. */
const HUB_ANSWER_MAX_NAMES = 30_000;
const API_ROOT = "/api/companion";

export interface HubTransportOptions {
  http: HttpClient;
  configStore: Pick<HubConfigStore, "load">;
  getAccessToken(options?: HubAccessTokenOptions): Promise<string | null>;
  /** For testing. */
  timeoutMs?: number;
}

export interface HubRequestOptions {
  method?: "GET" | "POST" | "PATCH";
  /** Members that are undefined are left out. */
  query?: Record<string, string | undefined>;
  body?: object;
  requiresAuth?: boolean;
  /** Handed back like a success. */
  acceptedStatuses?: readonly number[];
}

export interface HubResponse extends AnswerTime {
  status: number;
  /** Null when it is empty, no JSON or far too much of it. */
  body: unknown;
  retryAfterMs: number | null;
}

/**
 * Whether a JSON text has more records and lists, or more different names of members, than can be parsed without holding
 * up every window for seconds.
 */
function isTooDense(json: Buffer): boolean {
  const [quote, backslash, record, list, colon] = Buffer.from('"\\{[:');
  const names = new Set<string>();
  let records = 0;
  let isText = false;
  /** The last text, until it turns out to be a name. */
  const text = { start: 0, end: 0 };
  for (let at = 0; at < json.length; at++) {
    const byte = json[at];
    if (byte === backslash) at++;
    else if (byte === quote) {
      isText = !isText;
      if (isText) text.start = at + 1;
      else text.end = at;
    } else if (isText) continue;
    else if (byte === record || byte === list) {
      if (++records > HUB_ANSWER_MAX_RECORDS) return true;
    } else if (byte === colon) {
      if (names.add(json.toString("latin1", text.start, text.end)).size > HUB_ANSWER_MAX_NAMES) return true;
      text.start = text.end;
    }
  }
  return false;
}

/** Carries one request to the hub's API. What fails on the way there is a `HubCompanionApiError`. */
export class HubTransport {
  readonly #options: HubTransportOptions;
  /** By method and path: until when the hub wants no more of these requests. */
  readonly #refusedUntil = new Map<string, number>();
  /** How far the hub's clock is ahead of this computer's, by its last answer. */
  #clockLead = 0;

  constructor(options: HubTransportOptions) {
    this.#options = options;
  }

  /** The time by the hub's clock, to which the times in its records belong. */
  get hubNow(): number {
    return Date.now() + this.#clockLead;
  }

  /** `path` lies under the companion API and starts with a slash. */
  async performRequest(path: string, request: HubRequestOptions = {}): Promise<HubResponse> {
    const { method = "GET", query = {}, requiresAuth = true, acceptedStatuses = [] } = request;
    const kind = `${method} ${path}`;
    // Many screens ask again and again, and none of them has to know of this.
    if ((this.#refusedUntil.get(kind) ?? 0) > Date.now()) throw hubErrorForStatus(429, null);
    const url = new URL(API_ROOT + path, (await this.#options.configStore.load()).apiBaseUrl);
    for (const [name, value] of Object.entries(query)) if (value !== undefined) url.searchParams.set(name, value);

    const token = requiresAuth ? await this.#options.getAccessToken() : null;
    if (requiresAuth && !token) throw new HubCompanionApiError("not-authenticated", "notAuthenticated");

    let response = await this.#exchange(url, request, token);
    if (token && response.status === 401 && !acceptedStatuses.includes(401)) {
      response = (await this.#repeatWithNewToken(url, request, token).catch(failAsHubError)) ?? response;
    }
    const { status, body, retryAfterMs, now } = response;
    if ((status >= 200 && status < 300) || acceptedStatuses.includes(status)) return response;
    if (status === 429 && retryAfterMs !== null) this.#refusedUntil.set(kind, now + retryAfterMs);
    throw hubErrorForStatus(status, body);
  }

  async requestJson(path: string, request?: HubRequestOptions): Promise<unknown> {
    return (await this.performRequest(path, request)).body;
  }

  /** Once only. Null when there is no new token to be had. */
  async #repeatWithNewToken(url: URL, request: HubRequestOptions, rejected: string): Promise<HubResponse | null> {
    const { getAccessToken } = this.#options;
    const token = (await getAccessToken({ forceRefresh: true, rejectedAccessToken: rejected })) || rejected;
    const response = token === rejected ? null : await this.#exchange(url, request, token);
    if (!response || response.status === 401) await getAccessToken({ invalidateRejectedAccessToken: token });
    return response;
  }

  async #exchange(url: URL, { method, body }: HubRequestOptions, token: string | null): Promise<HubResponse> {
    const answer = await this.#options.http
      .request(url, {
        method,
        headers: {
          Accept: "application/json",
          "Cache-Control": "no-store",
          ...(body && { "Content-Type": "application/json" }),
          ...(token && { Authorization: `Bearer ${token}` }),
        },
        body: body && JSON.stringify(body),
        timeoutMs: this.#options.timeoutMs ?? HUB_REQUEST_TIMEOUT_MS,
        maxBytes: HUB_ANSWER_MAX_BYTES,
      })
      .catch(failAsHubError);
    const now = Date.now();
    const hubNow = Date.parse(answer.headers.get("Date") ?? "") || now;
    this.#clockLead = hubNow - now;
    return {
      status: answer.status,
      body: isTooDense(answer.body) ? null : (parseJson(answer.body.toString()) ?? null),
      retryAfterMs: parseRetryAfter(answer.headers.get("Retry-After"), hubNow),
      now,
      hubNow,
    };
  }
}

function failAsHubError(error: unknown): never {
  if (error instanceof HubCompanionApiError) throw error;
  const isLate = error instanceof HttpError && error.failure === "timed-out";
  throw new HubCompanionApiError("network", isLate ? "timedOut" : "unreachable");
}
