/*
 * Turns a relationship state into the text of its file and back. The state becomes JSON, is sealed
 * if encryption is available, and is wrapped in an envelope that records which of the two
 * happened. Decoding takes the same steps backwards and checks a version at both layers, first the
 * envelope's and then the state's.
 */
import { z } from "zod";
import { type SecureStorage, sealText, unsealText } from "../../../shell/main/store/secure-storage";
import { membersOf, parseJson } from "../../../shell/records";
import { parseRelationshipState, RELATIONSHIP_SCHEMA_VERSION, type RelationshipState } from "../relationship-state";

export const RELATIONSHIP_MAX_BYTES = 16 * 1024 * 1024;
const ENVELOPE_VERSION = 1;

const envelopeSchema = z.object({
  version: z.literal(ENVELOPE_VERSION),
  protection: z.enum(["safe-storage", "plain"]),
  payload: z.string().min(1),
});

type RelationshipEnvelope = z.infer<typeof envelopeSchema>;

/** The text of the progress file: encrypted where the machine can, else marked as plain. */
export async function encodeRelationshipEnvelope(state: RelationshipState, storage: SecureStorage): Promise<string> {
  const plain = JSON.stringify(state);
  const envelope: RelationshipEnvelope = (await storage.isAsyncEncryptionAvailable())
    ? { version: ENVELOPE_VERSION, protection: "safe-storage", payload: await sealText(storage, plain) }
    : { version: ENVELOPE_VERSION, protection: "plain", payload: plain };
  const text = JSON.stringify(envelope);
  // Measured in bytes on the finished text, so sealing and the escaping of the inner JSON count
  // towards the limit.
  if (Buffer.byteLength(text) > RELATIONSHIP_MAX_BYTES) {
    throw new RangeError("Relationship progress exceeds the storage size limit");
  }
  return text;
}

/**
 * Lets a missing or non-numeric version pass, which leaves it to the schema check that follows.
 */
function refuseNewer(label: string, version: unknown, supported: number): void {
  if (typeof version === "number" && version > supported) {
    throw new Error(`${label} ${version} is newer than this app supports`);
  }
}

async function openPayload({ protection, payload }: RelationshipEnvelope, storage: SecureStorage): Promise<string> {
  // A plain payload needs no secure storage, so it also opens on a machine that has encryption.
  if (protection === "plain") return payload;
  if (!(await storage.isAsyncEncryptionAvailable())) {
    throw new Error("Encrypted relationship data is temporarily unavailable");
  }
  // A failure to unseal is thrown, not returned as null, because null would declare the data
  // corrupt.
  return unsealText(storage, payload).catch((cause) => {
    throw new Error("Encrypted relationship data could not be opened", { cause });
  });
}

/** Returns null for what is corrupt. It fails for what may well be sound, but can't be opened here and now. */
export async function decodeRelationshipEnvelope(
  stored: unknown,
  storage: SecureStorage,
): Promise<RelationshipState | null> {
  // Must come before the schema, which accepts version 1 alone: a version 2 envelope would
  // otherwise come back as null, like a corrupt one.
  refuseNewer("Relationship envelope version", membersOf(stored).version, ENVELOPE_VERSION);
  const envelope = envelopeSchema.safeParse(stored).data;
  if (!envelope) return null;

  const content = parseJson(await openPayload(envelope, storage));
  refuseNewer("Relationship data schema", membersOf(content).schemaVersion, RELATIONSHIP_SCHEMA_VERSION);
  return parseRelationshipState(content);
}
