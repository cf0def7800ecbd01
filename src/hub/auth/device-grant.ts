// The hub's answers in the device authorization grant: ask for a code, poll with it, receive tokens.

import { z } from "zod";
import { membersOf } from "../../shell/records";
import { parserOf } from "../../shell/value-schemas";
import { RETRY_AFTER_MS } from "../api-error";
import { ADDRESS_MAX_LENGTH, parseWebUrl } from "../origins";
import { filledString, parseEpochMs, presentBoundedString } from "../values";

const DAY_SECONDS = 24 * 60 * 60;
const REFRESH_MAX_SECONDS = 31 * DAY_SECONDS;

/** 32 random bytes in Base64url, by which the hub knows a device again. Nothing is signed with it. */
export const HUB_DEVICE_KEY_PATTERN = /^[A-Za-z0-9_-]{43}$/;

export const parseDeviceMetadata = parserOf(
  z.object({
    deviceName: z
      .string()
      .transform((name) => name.trim().slice(0, 80))
      .pipe(filledString(80)),
    platform: z
      .string()
      .trim()
      .toLowerCase()
      .regex(/^[a-z][a-z0-9_-]{0,31}$/),
    publicKey: z.string().trim().regex(HUB_DEVICE_KEY_PATTERN),
  }),
);

const hubToken = z.string().regex(/^[A-Za-z0-9_-]{32,128}$/);
export const parseHubToken = parserOf(hubToken);

const deviceCode = filledString(1024);
export const parseDeviceCode = parserOf(deviceCode);

const wholeNumber = (value: unknown, min: number, max: number) => z.int().min(min).max(max).safeParse(value).data;

/** When an answer came. The two clocks may be hours apart. */
export interface AnswerTime {
  /** By this computer's clock, as all times are that are kept. */
  now: number;
  /** By the hub's, to which the times in the answer belong. */
  hubNow: number;
}

/** By this computer's clock, from one of the hub's times or else from a number of seconds. */
function expiryOf(at: unknown, inSeconds: unknown, maxSeconds: number, { now, hubNow }: AnswerTime): number | null {
  const hubTime = parseEpochMs(at);
  const seconds = wholeNumber(inSeconds, 1, maxSeconds);
  if (hubTime !== null) return hubTime - hubNow + now;
  return seconds === undefined ? null : now + seconds * 1000;
}

/** The absolute address of a page on the hub's web origin; a path alone will do. */
function sameOriginHubUrl(address: string, webOrigin: string): string | null {
  const url = address.length <= ADDRESS_MAX_LENGTH ? parseWebUrl(address, webOrigin) : null;
  return url?.origin === webOrigin ? url.href : null;
}

function deviceAuthorization(webOrigin: string) {
  const hubPage = z
    .string()
    .transform((address) => sameOriginHubUrl(address, webOrigin))
    .pipe(z.string());
  return z.object({
    deviceCode,
    verificationUri: hubPage,
    /** The same page with the user code filled in. */
    verificationUriComplete: hubPage.nullable().default(null),
    userCode: presentBoundedString(128),
    expiresAt: z.number(),
    intervalMs: z.int().min(1000).max(60_000),
  });
}
export type HubDeviceAuthorization = z.infer<ReturnType<typeof deviceAuthorization>>;

export function parseDeviceAuthorization(
  body: unknown,
  webOrigin: string,
  time: AnswerTime,
): HubDeviceAuthorization | null {
  const answer = membersOf(body);
  const { intervalMs, interval } = answer;
  return parserOf(deviceAuthorization(webOrigin))({
    ...answer,
    expiresAt: expiryOf(answer.expiresAt, answer.expiresIn, DAY_SECONDS, time),
    intervalMs: Number.isSafeInteger(intervalMs) || typeof interval !== "number" ? intervalMs : interval * 1000,
  });
}

const tokenGrant = z
  .object({ accessToken: hubToken, expiresAt: z.number(), refreshToken: hubToken, refreshExpiresAt: z.number() })
  .refine(({ accessToken, refreshToken }) => accessToken !== refreshToken);
export type HubTokenGrant = z.infer<typeof tokenGrant>;

export function parseHubTokenGrant(body: unknown, time: AnswerTime): HubTokenGrant | null {
  const answer = membersOf(body);
  const grant = tokenGrant.safeParse({
    ...answer,
    expiresAt: expiryOf(answer.expiresAt, answer.expiresIn, DAY_SECONDS, time),
    refreshExpiresAt: expiryOf(answer.refreshExpiresAt, answer.refreshExpiresIn, REFRESH_MAX_SECONDS, time),
  }).data;
  return grant && Math.min(grant.expiresAt, grant.refreshExpiresAt) > time.now ? grant : null;
}

export type HubDeviceTokenResult =
  | { status: "pending"; retryAfterMs: number | null }
  | { status: "expired" | "denied" }
  | ({ status: "approved" } & HubTokenGrant);

/** The statuses by which the hub answers a poll, rather than refuses it. */
export const DEVICE_POLL_STATUSES = [202, 400, 403, 410, 428, 429];

export function parseDeviceTokenResult({
  status,
  body,
  retryAfterMs,
  ...time
}: AnswerTime & { status: number; body: unknown; retryAfterMs: number | null }): HubDeviceTokenResult | null {
  const answer = membersOf(body);
  const says = (statuses: number[], word: string, code: string) =>
    statuses.includes(status) || answer.status === word || answer.code === code;

  if (says([202, 429], "pending", "authorization_pending")) {
    const askedMs = wholeNumber(answer.retryAfterMs, RETRY_AFTER_MS.shortest, RETRY_AFTER_MS.longest);
    return { status: "pending", retryAfterMs: askedMs ?? retryAfterMs };
  }
  if (says([410], "expired", "expired_token")) return { status: "expired" };
  if (says([403], "denied", "access_denied")) return { status: "denied" };
  const grant = parseHubTokenGrant(body, time);
  return grant && { status: "approved", ...grant };
}
