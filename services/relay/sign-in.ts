/*
 * Proves that a connecting device holds the private key behind its id. The relay sends a fresh
 * challenge, the device answers with its public key and a signature, and `provenDevice` returns
 * its id and name or null.
 */
import { createPublicKey, randomBytes, verify } from "node:crypto";
import { z } from "zod";
import { deviceIdFromPublicKey } from "../../src/companion-link/relay/main/device-identity";
import { challengeSchema, challengeText, DEVICE_NAME_MAX_LENGTH } from "../../src/companion-link/relay/relay-protocol";

/**
 * Also the time after which the relay closes a connection that has not signed in.
 */
export const CHALLENGE_LIFETIME_MS = 15_000;

type Challenge = z.infer<typeof challengeSchema>;

const answerSchema = challengeSchema.extend({
  type: z.literal("authenticate"),
  deviceId: z.string(),
  deviceName: z.string().min(1).max(DEVICE_NAME_MAX_LENGTH),
  publicKey: z.string(),
  signature: z.string(),
});

export const newChallenge = (): Challenge => ({
  nonce: randomBytes(24).toString("base64url"),
  expiresAt: Date.now() + CHALLENGE_LIFETIME_MS,
});

/** The device that has signed this very challenge with the key that its id stands for; else null. */
export function provenDevice(challenge: Challenge, frame: unknown): { deviceId: string; deviceName: string } | null {
  const answer = answerSchema.safeParse(frame).data;
  if (!answer || answer.deviceId !== deviceIdFromPublicKey(answer.publicKey)) return null;
  const { deviceId, deviceName } = answer;
  // Built from the relay's own challenge and not from the frame's copy, so a signature over
  // another nonce fails.
  const signed = Buffer.from(challengeText({ ...challenge, deviceId, deviceName }));
  try {
    // Throws on bytes that are no key, which counts as unproven.
    const key = createPublicKey({ key: Buffer.from(answer.publicKey, "base64"), format: "der", type: "spki" });
    return verify(null, signed, key, Buffer.from(answer.signature, "base64")) ? { deviceId, deviceName } : null;
  } catch {
    return null;
  }
}
