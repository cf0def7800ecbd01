import { setTimeout as delay } from "node:timers/promises";
import { type HttpAnswer, type HttpClient, HttpError, isSuccess } from "../../../shell/main/http-client";

/** How long a download may be silent. A slow line that still delivers is waited for. */
const SILENCE_MS = 45_000;
const PAUSES_MS: readonly number[] = [500, 2000, 8000, 20_000];
const PASSING_STATUSES = [408, 425, 429];

/** Whether the same address may still give the file later. */
export const mayPass = (outcome: HttpAnswer | HttpError) =>
  outcome instanceof HttpError
    ? outcome.failure !== "too-large"
    : outcome.status >= 500 || PASSING_STATUSES.includes(outcome.status);

/** Fetches what has been paid for. Trying again costs nothing, so it takes its time. Returns the last outcome. */
export async function fetchPatiently(
  http: HttpClient,
  url: string,
  { maxBytes, signal }: { maxBytes: number; signal?: AbortSignal },
  pausesMs = PAUSES_MS,
): Promise<HttpAnswer | HttpError> {
  const request = { timeoutMs: SILENCE_MS, isPatient: true, maxBytes, signal, followsRedirects: true };
  const outcome = await http.request(url, request).catch((error) => {
    if (error instanceof HttpError) return error;
    throw error;
  });
  const [pauseMs, ...later] = pausesMs;
  const isOver = outcome instanceof HttpError ? !mayPass(outcome) : isSuccess(outcome) || !mayPass(outcome);
  if (isOver || pauseMs === undefined || signal?.aborted) return outcome;
  await delay(pauseMs, undefined, { signal }).catch(() => {});
  return signal?.aborted ? new HttpError("canceled") : fetchPatiently(http, url, { maxBytes, signal }, later);
}
