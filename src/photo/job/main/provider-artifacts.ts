// What the remote provider must deliver. Nothing of an answer is stored before all of it has passed.

import { z } from "zod";
import { MIB } from "../../../companions/files/companion-files";
import { Failure } from "../../../shell/failure";
import { sha256Of } from "../../../shell/main/digest";
import { isRecord, membersOf, parseJson } from "../../../shell/records";
import { sha256Schema } from "../../../shell/value-schemas";
import { hasPngSignature } from "../../cloud/main/png-codec";
import { PHOTO_VIEWS } from "../daily-actions";

/**
 * Counts entries before any is decoded, so an overlong list costs no base64 work.
 */
const MOST_ARTIFACTS = 64;
/**
 * Limit for one decoded file, not for its base64 text, which is a third longer. The pack schemas
 * allow a stored picture the same 32 MiB.
 */
const ARTIFACT_MAX_BYTES = 32 * MIB;
const JSON_MAX_BYTES = 2 * MIB;
/** Signature and header chunk. */
const PNG_HEAD_LENGTH = 33;
/**
 * In PNG, 4 is greyscale with alpha and 6 is truecolour with alpha. A palette picture, type 3, is
 * refused even if it carries a transparency chunk.
 */
const COLOR_TYPES_WITH_ALPHA = [4, 6];

/**
 * The assertion signature also narrows types: after `demand(data, …)` the compiler treats `data`
 * as present. The issue gets the prefix here, so callers pass "rate-limited" and the job sees
 * "provider-rate-limited".
 */
export function demand(holds: unknown, issue: string): asserts holds {
  if (!holds) throw new Failure(`provider-${issue}`, { fault: "service" });
}

/**
 * Splitting on slashes finds empty segments: "a//b" and "a/" both fail `every(Boolean)`. Two dots
 * in a row are refused anywhere, even inside a name such as "a..b". Capitals are refused too, so
 * two accepted names cannot differ by case alone.
 */
export function isSafeArtifactPath(path: string): boolean {
  return /^[a-z0-9][a-z0-9/_.-]{0,255}$/.test(path) && !path.includes("..") && path.split("/").every(Boolean);
}

const artifactSchema = z.object({
  name: z.string().refine(isSafeArtifactPath),
  mimeType: z.enum(["image/png", "application/json"]),
  sha256: sha256Schema,
  dataBase64: z.string().regex(/^[A-Za-z0-9+/]+={0,2}$/),
});

export type ProviderArtifacts = ReadonlyMap<string, { mimeType: string; bytes: Buffer }>;

/**
 * Reads the fixed start of a PNG without decoding the picture. After 8 bytes of signature, 4 of
 * chunk length and 4 of chunk type, the width stands at 16, the height at 20, the bit depth at 24
 * and the colour type at 25.
 */
function checkPng(bytes: Buffer): void {
  // Must come first: reading an integer past the end of a short buffer would throw a RangeError
  // instead of a provider code.
  demand(bytes.length >= PNG_HEAD_LENGTH && hasPngSignature(bytes), "invalid-png");
  const sides = [bytes.readUInt32BE(16), bytes.readUInt32BE(20)];
  demand(
    sides.every((side) => side >= 64 && side <= 8192),
    "invalid-image-dimensions",
  );
  demand(COLOR_TYPES_WITH_ALPHA.includes(bytes[25]!), "png-missing-alpha");
}

/**
 * Turns the untyped list into a map by name, or throws at the first entry that breaks a rule. The
 * map is handed out only after the loop has ended, so no caller sees half an answer.
 */
export function checkProviderArtifacts(entries: unknown): ProviderArtifacts {
  demand(Array.isArray(entries) && entries.length > 0, "missing-artifacts");
  demand(entries.length <= MOST_ARTIFACTS, "too-many-artifacts");
  const artifacts = new Map<string, { mimeType: string; bytes: Buffer }>();
  for (const entry of entries) {
    const { data } = artifactSchema.safeParse(entry);
    demand(data, "invalid-artifact-contract");
    // The added slashes compare whole segments: "parts" clashes with "parts/ear.png", but not with
    // "parts-manifest.json". Two equal names clash as well.
    const { name, mimeType, sha256, dataBase64 } = data;
    // Nor can a name be both a file and a folder.
    demand(
      ![...artifacts.keys()].some((other) => `${other}/`.startsWith(`${name}/`) || name.startsWith(`${other}/`)),
      "duplicate-artifact",
    );
    const bytes = Buffer.from(dataBase64, "base64");
    // The pattern lets a single character such as "A" through, which decodes to no bytes at all,
    // so emptiness has to be tested after decoding.
    demand(bytes.length > 0 && bytes.length <= ARTIFACT_MAX_BYTES, "invalid-artifact-size");
    // The hash is taken over the decoded bytes, so the provider must hash the file and not its
    // base64 text.
    demand(sha256Of(bytes) === sha256, "artifact-hash-mismatch");
    if (mimeType === "image/png") checkPng(bytes);
    else demand(bytes.length <= JSON_MAX_BYTES, "json-too-large");
    artifacts.set(name, { mimeType, bytes });
  }
  return artifacts;
}

/** An issue code has neither dots nor slashes, and 96 characters at most. */
const asCode = (name: string) => name.replace(/[^a-z0-9]/g, "-").slice(0, 78);

/**
 * A missing file and one of the wrong type give the same code, for example
 * "provider-missing-identity-front-png". With 9 characters for "provider-", 8 for "missing-" and
 * up to 78 for the name, a code has at most 95.
 */
function requirePngs(artifacts: ProviderArtifacts, names: readonly string[]): void {
  for (const name of names) demand(artifacts.get(name)?.mimeType === "image/png", `missing-${asCode(name)}`);
}

/**
 * The type check also proves to the compiler that the artifact exists. JSON that is not an object,
 * such as a list, ends as an "invalid-" code.
 */
function requireRecord(artifacts: ProviderArtifacts, name: string): Record<string, unknown> {
  const artifact = artifacts.get(name);
  demand(artifact?.mimeType === "application/json", `missing-${asCode(name)}`);
  const value = parseJson(artifact.bytes.toString("utf8"));
  demand(isRecord(value), `invalid-${asCode(name)}`);
  return value;
}

function checkPartDecompositionArtifacts(appearanceHash: string, artifacts: ProviderArtifacts): void {
  const { parts, hiddenPixelsCompleted, ...manifest } = requireRecord(artifacts, "parts-manifest.json");
  const isWhole = manifest.appearanceHash === appearanceHash && hiddenPixelsCompleted === true;
  demand(isWhole && Array.isArray(parts) && parts.length >= 26 && parts.length <= 30, "invalid-part-manifest");
  const ids = new Set<string>();
  for (const { id, asset } of parts.map(membersOf)) {
    // The asset path must be the one derived from the id, so an entry with id "ear" can name
    // nothing but "parts/ear.png". A repeated id fails, hence 26 entries mean 26 different
    // pictures.
    demand(
      typeof id === "string" && /^[a-z][a-z0-9-]{0,63}$/.test(id) && !ids.has(id) && asset === `parts/${id}.png`,
      "invalid-part-entry",
    );
    requirePngs(artifacts, [`parts/${id}.png`]);
    ids.add(id);
  }
}

/** Whether the artifacts are those of the agent's task, and made from this job's photo. */
export function checkTaskArtifacts(appearanceHash: string, agentId: string, artifacts: ProviderArtifacts): void {
  if (agentId === "identity-lock") {
    const reference = requireRecord(artifacts, "identity-reference.json");
    demand(reference.appearanceHash === appearanceHash && reference.identityLocked === true, "identity-not-locked");
    requirePngs(artifacts, ["identity-front.png", "identity-face.png"]);
  } else if (agentId === "view-synthesis") {
    demand(requireRecord(artifacts, "view-manifest.json").appearanceHash === appearanceHash, "view-identity-drift");
    requirePngs(
      artifacts,
      PHOTO_VIEWS.map((view) => `view-${view}.png`),
    );
  } else {
    // The last branch first makes sure of the agent, so an id without rules here is refused
    // instead of passing unchecked.
    demand(agentId === "part-decomposition", "task-not-supported");
    checkPartDecompositionArtifacts(appearanceHash, artifacts);
  }
}
