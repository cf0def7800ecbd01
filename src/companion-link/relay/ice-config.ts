/*
 * Holds the ICE servers for a connection: none on loopback, or those in the relay's frame once a
 * schema has passed them. A frame that fails gives null.
 */
import { z } from "zod";
import type { NetworkMode } from "../link-status";

export interface CompanionIceServer {
  urls: string[];
  username?: string;
  credential?: string;
}

export interface CompanionIceConfig {
  networkMode: NetworkMode;
  iceServers: CompanionIceServer[];
  expiresAt: number | null;
}

export const LOOPBACK_ICE_CONFIG: CompanionIceConfig = { networkMode: "loopback", iceServers: [], expiresAt: null };

const urls = (scheme: RegExp) => z.array(z.string().max(512).regex(scheme)).min(1).max(8);
/**
 * A TURN entry needs both username and credential. An entry that mixes stun: and turn: addresses
 * fits neither form, and fails the whole frame.
 */
const credentialsSchema = z.object({
  iceServers: z.array(
    z.union([
      z.object({ urls: urls(/^stun:/) }),
      z.object({ urls: urls(/^turns?:/), username: z.string().max(256), credential: z.string().max(512) }),
    ]),
  ),
  expiresAt: z.int(),
});

/** Reads the relay's "turn.credentials". */
export function parseRelayIceConfig(frame: unknown): (CompanionIceConfig & { expiresAt: number }) | null {
  const credentials = credentialsSchema.safeParse(frame).data;
  return credentials ? { networkMode: "remote", ...credentials } : null;
}
