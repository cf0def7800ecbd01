/*
 * Checks the rules for what goes to and comes from the relay: which server addresses are taken,
 * which text is signed at login, and which ICE servers are accepted.
 */
import { expect, it } from "vitest";
import { parseRelayIceConfig } from "./ice-config";
import { challengeText, normalizeCompanionServerUrl, normalizeDeviceName } from "./relay-protocol";

it("takes only encrypted addresses, but for this computer's own", () => {
  // `URL` lower-cases scheme and host, drops the default port 443 and adds the slash.
  expect(["WSS://Relay.example:443?a", "ws://[::1]:9"].map(normalizeCompanionServerUrl)).toEqual([
    "wss://relay.example/?a",
    "ws://[::1]:9/",
  ]);
  for (const refused of ["relay", "ws://relay.example", "https://localhost", "wss://me@relay.example", "wss://a/#b"]) {
    expect(() => normalizeCompanionServerUrl(refused), refused).toThrow();
  }
});

it("signs five lines, which no device name can add to", () => {
  const deviceName = normalizeDeviceName(" Mika’s\n\tdesk ");
  expect(challengeText({ nonce: "n", expiresAt: -5, deviceId: "d", deviceName })).toBe(
    "hobnest-relay-login-v1\nn\n-5\nd\nMika’s desk",
  );
  // An empty name, one of 49 characters and one with a control character all end as the same
  // fallback, so the set holds one entry.
  expect(new Set(["", "x".repeat(49), "bell\u0007"].map(normalizeDeviceName))).toEqual(new Set(["Pipwell设备"]));
});

const LOGIN = { username: "u", credential: "c" };

// STUN loses its login, TURN can't do without one, and a server that mixes both is refused.
it.each([
  [{ urls: ["stun:a"], ...LOGIN }, { urls: ["stun:a"] }],
  [
    { urls: ["turn:a", "turns:a"], ...LOGIN, more: 1 },
    { urls: ["turn:a", "turns:a"], ...LOGIN },
  ],
  [{ urls: ["stun:a", "turn:a"], ...LOGIN }, undefined],
  [{ urls: ["turn:a"] }, undefined],
  [{ urls: ["https://a"], ...LOGIN }, undefined],
])("reads the ICE server %j", (server, read) => {
  expect(parseRelayIceConfig({ iceServers: [server], expiresAt: 1 })?.iceServers[0]).toEqual(read);
});
