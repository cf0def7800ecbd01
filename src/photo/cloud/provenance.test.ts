/*
 * Lays one change at a time over a record from each builder, so that a row shows what its own keys
 * do to an otherwise valid provenance.
 */
import { expect, it } from "vitest";
import {
  buildCloudStandardPoseProvenance,
  buildLocalDirectProvenance,
  isValidStandardPoseProvenance,
} from "./provenance";
import type { StandardPoseResult } from "./standard-pose";

const local = buildLocalDirectProvenance();
/**
 * The cast allows a result with just the five fields that the builder reads.
 */
const cloud = buildCloudStandardPoseProvenance({
  provider: "qwen",
  model: "wan2.6-image",
  region: "beijing",
  promptVersion: "standard-pose-v18",
  estimatedUsd: 0.028671,
} as StandardPoseResult);

// The rows test both sides of the limits: 10 passes and 10.01 fails.
it.each([
  [local, {}, true],
  [local, { model: "wan2.6-image" }, false],
  [local, { estimatedUsd: 0.03 }, false],
  [cloud, { note: "other keys do no harm" }, true],
  [cloud, { model: "qwen-image-edit-max-2026-01-16" }, true],
  [cloud, { estimatedUsd: 10, promptVersion: "standard-pose-v1" }, true],
  [cloud, { estimatedUsd: 10.01 }, false],
  [cloud, { promptVersion: "standard-pose-v19" }, false],
  [cloud, { region: null }, false],
])("judges a provenance %#", (provenance, change, isValid) => {
  expect(isValidStandardPoseProvenance({ ...provenance, ...change })).toBe(isValid);
});
