/*
 * Checks how the hub's answers are read when a device signs in: first the authorization, then the
 * answers to polling. The two clocks are set an hour apart, so an expiry left on the hub's clock
 * would miss the expected value by 3,600,000 ms.
 */
import { expect, it } from "vitest";
import { parseDeviceAuthorization, parseDeviceTokenResult } from "./device-grant";

const HUB_NOW = 1_000_000;
/** This computer's clock is an hour ahead. */
const NOW = HUB_NOW + 3_600_000;
const TIME = { now: NOW, hubNow: HUB_NOW };
const WEB = "https://hub.example";
const STARTED = { deviceCode: "d", verificationUri: "/connect", userCode: null, expiresIn: 60, interval: 5 };
/**
 * Both tokens have the shortest permitted length, 32, and must differ from each other.
 */
const GRANT = { accessToken: "a".repeat(32), refreshToken: "r".repeat(32), expiresIn: 60, refreshExpiresIn: 600 };

it("reads an authorization that is given in seconds and with a path", () => {
  expect(parseDeviceAuthorization(STARTED, WEB, TIME)).toEqual({
    deviceCode: "d",
    verificationUri: `${WEB}/connect`,
    verificationUriComplete: null,
    userCode: null,
    expiresAt: NOW + 60_000,
    intervalMs: 5000,
  });
});

// Each change breaks one rule: a page on another origin, a user name in the address, a user code
// that is absent instead of null, an interval under 1000 ms, a life longer than the 86,400 seconds
// of a day.
it.each([
  { verificationUriComplete: "https://other.example/connect" },
  { verificationUri: "//other.example/connect" },
  { verificationUri: "https://user@hub.example/connect" },
  { userCode: undefined },
  { intervalMs: 999 },
  { expiresIn: 86_401 },
])("refuses an authorization with %o", (change) => {
  expect(parseDeviceAuthorization({ ...STARTED, ...change }, WEB, TIME)).toBeNull();
});

// A wait of 600,001 ms is over the limit, so the 7000 ms passed alongside replace it. An expiry
// equal to HUB_NOW has already run out, and 744 hours are 31 days, so one second more is refused.
it.each([
  [400, { code: "authorization_pending", retryAfterMs: 2000 }, { status: "pending", retryAfterMs: 2000 }],
  [200, { status: "pending", retryAfterMs: 600_001 }, { status: "pending", retryAfterMs: 7000 }],
  [400, { code: "expired_token" }, { status: "expired" }],
  [403, {}, { status: "denied" }],
  [
    200,
    GRANT,
    expect.objectContaining({ status: "approved", expiresAt: NOW + 60_000, refreshExpiresAt: NOW + 600_000 }),
  ],
  [400, { code: "slow_down" }, null],
  [200, { ...GRANT, refreshToken: GRANT.accessToken }, null],
  [
    200,
    { ...GRANT, expiresAt: HUB_NOW + 1000, refreshExpiresAt: new Date(HUB_NOW + 2000).toISOString() },
    expect.objectContaining({ expiresAt: NOW + 1000, refreshExpiresAt: NOW + 2000 }),
  ],
  [200, { ...GRANT, expiresAt: HUB_NOW }, null],
  [200, { ...GRANT, refreshExpiresIn: 744 * 3600 + 1 }, null],
])("reads a poll's answer %i %j", (status, body, result) => {
  expect(parseDeviceTokenResult({ status, body, retryAfterMs: 7000, ...TIME })).toEqual(result);
});
