/*
 * Defines what client and relay agree on: the shapes of messages, the close codes and the text
 * signed at login. A frame first passes the loose envelope schema, and the stricter schemas then
 * check the fields of its type. The two normalizers prepare the configured address and device name
 * before a connection uses them.
 */
import { z } from "zod";
import { deviceIdSchema, uuidSchema } from "../identifiers";
import { COMPANION_ROLES } from "../link-status";

export const RELAY_PROTOCOL_VERSION = 1;
export const RELAY_MESSAGE_MAX_BYTES = 65_536;
export const DEVICE_NAME_MAX_LENGTH = 48;

const RELAY_PROTOCOL_TAG = "hobnest-relay-login-v1";
const FALLBACK_DEVICE_NAME = "Pipwell设备";

/**
 * Loose, so that the fields of each type survive this first check and can be parsed later.
 */
export const relayMessageSchema = z.looseObject({ version: z.literal(RELAY_PROTOCOL_VERSION), type: z.string() });
export type RelayMessage = z.infer<typeof relayMessageSchema>;

export const challengeSchema = z.object({ nonce: z.string(), expiresAt: z.int() });
export const pairCreatedSchema = z.object({ code: z.string(), expiresAt: z.int() });
export const sessionReadySchema = z.object({
  sessionId: uuidSchema,
  role: z.enum(COMPANION_ROLES),
  peerDeviceId: deviceIdSchema,
  peerDeviceName: z.string().transform((name) => name.slice(0, DEVICE_NAME_MAX_LENGTH)),
});

/**
 * Ten to sixteen characters after trimming, hyphens included: "ABCDE-FGHIJ" counts as 11. Case is
 * left as typed.
 */
export const pairingCodeSchema = z
  .string()
  .trim()
  .regex(/^[A-Za-z0-9-]{10,16}$/);

/** The WebSocket close codes of the client, by the reason that it sends along. */
export const CLOSE_CODES = {
  "local session ended": 1000,
  "message too large": 1009,
  "heartbeat timeout": 4000,
  "authentication timeout": 4000,
  "invalid message": 4002,
  "invalid json": 4002,
  "too many messages": 4002,
  "message handling failed": 4002,
  "invalid session": 4002,
  "invalid pair removal": 4002,
  "invalid live signal": 4002,
  "invalid challenge": 4003,
  "identity mismatch": 4003,
} as const;
export type CloseReason = keyof typeof CLOSE_CODES;

/** What a device signs to prove that it holds its key. */
export function challengeText(fields: z.infer<typeof challengeSchema> & { deviceId: string; deviceName: string }) {
  // The signature covers the exact text, so the order of the fields and the line breaks are part
  // of the protocol.
  return [RELAY_PROTOCOL_TAG, fields.nonce, fields.expiresAt, fields.deviceId, fields.deviceName].join("\n");
}

/** It throws for an address that is not safe to use. The message is for whoever set up the configuration. */
export function normalizeCompanionServerUrl(text: string): string {
  if (!URL.canParse(text)) throw new Error("The companion server's address is no URL");
  const url = new URL(text);
  // `URL` has already lower-cased the host and keeps the brackets of an IPv6 address, so an exact
  // comparison is enough.
  const isOnThisComputer = ["127.0.0.1", "localhost", "[::1]"].includes(url.hostname);
  if (url.protocol !== "wss:" && !(url.protocol === "ws:" && isOnThisComputer)) {
    throw new Error("The companion server needs wss://; only one on this computer may use ws://");
  }
  if (url.username || url.password || url.hash)
    throw new Error("The companion server's address may hold no credentials and no fragment");
  return url.href;
}

export function normalizeDeviceName(text: string): string {
  const name = text.trim().replace(/\s+/g, " ");
  // Tabs and line breaks have become spaces by now, so only other control characters, such as a
  // bell, are found here.
  const hasControls = [...name].some((character) => character < " " || character === "\x7f");
  // A name that is too long is replaced, not cut, unlike the peer's name in `sessionReadySchema`.
  return name === "" || name.length > DEVICE_NAME_MAX_LENGTH || hasControls ? FALLBACK_DEVICE_NAME : name;
}
