/*
 * Supplies the tests with a valid human document and a constraint to add to it; the fixed id and
 * date let them compare results exactly.
 */
import { DEFAULT_HUMAN_RIG_SKELETON } from "../skeleton/presets";
import { createRigDocument, type RigDocumentOptions } from "./create";
import type { RigDocument } from "./rig-document";

export const CREATED = "2026-01-02T03:04:05.000Z";

/** A new document, changed in place by `change`. */
export function rigDocument(change?: (document: RigDocument) => unknown, options?: Partial<RigDocumentOptions>) {
  const document = createRigDocument({
    skeleton: DEFAULT_HUMAN_RIG_SKELETON,
    rigId: "rig-1",
    now: CREATED,
    ...options,
  });
  change?.(document);
  return document;
}

/**
 * Both ends of the range are equal, the narrowest limit that still has to be accepted.
 */
export const HEAD_LIMIT = {
  id: "limit",
  type: "rotation-limit",
  enabled: true,
  boneId: "head",
  minRotation: 0.1,
  maxRotation: 0.1,
} as const;
