/*
 * Feeds the artifact checks with answers that are each wrong in one respect and expects the
 * matching issue code. The first table is about the artifacts as such, the second about the
 * manifest of a task, which is checked on artifacts that have passed the first check.
 */
import { expect, it } from "vitest";
import { artifactsOfTask, providerArtifact } from "../../../../services/cloud/photo-provider";
import { encodePngRgb, encodePngRgba } from "../../cloud/main/png-codec";
import { HASH } from "../photo-job.fixture";
import { checkProviderArtifacts, checkTaskArtifacts } from "./provider-artifacts";

/**
 * The pixels are all zero, so the square is fully transparent.
 */
const square = (side: number) => ({ width: side, height: side, pixels: new Uint8Array(side * side * 4) });
const picture = providerArtifact("a.png", await encodePngRgba(square(64)));

// The limits are tried one step outside: 65 artifacts and a side of 63. In the second duplicate
// row the names differ, but "a.png" would have to be both a file and a folder.
it.each([
  ["missing-artifacts", []],
  ["too-many-artifacts", Array(65).fill(picture)],
  ...["../a.png", "/a.png", "a//b.png", "a\\b.png", "A.png"].map((name): [string, object[]] => [
    "invalid-artifact-contract",
    [{ ...picture, name }],
  ]),
  ["duplicate-artifact", [picture, picture]],
  ["duplicate-artifact", [picture, { ...picture, name: "a.png/b.png" }]],
  ["artifact-hash-mismatch", [{ ...picture, sha256: HASH }]],
  ["invalid-png", [providerArtifact("a.png", {})]],
  ["invalid-image-dimensions", [providerArtifact("a.png", await encodePngRgba(square(63)))]],
  ["png-missing-alpha", [providerArtifact("a.png", await encodePngRgb(square(64)))]],
])("refuses artifacts with provider-%s (%#)", (issue, entries) => {
  // Anchored at both ends, so a longer code that merely contains this one does not pass.
  expect(() => checkProviderArtifacts(entries)).toThrow(new RegExp(`^provider-${issue}$`));
});

const parts = (count: number, extension = "png") => ({
  hiddenPixelsCompleted: true,
  parts: Array.from({ length: count }, (_, index) => ({
    id: `part-${index + 1}`,
    asset: `parts/part-${index + 1}.${extension}`,
  })),
});

// With 25 parts the manifest is refused as a whole. With 27 it is accepted, but the picture of
// part 27 was not sent along.
it.each([
  ["identity-lock", { identityLocked: false }, "identity-not-locked"],
  ["view-synthesis", { appearanceHash: "another photo" }, "view-identity-drift"],
  ["part-decomposition", parts(25), "invalid-part-manifest"],
  ["part-decomposition", parts(26, "PNG"), "invalid-part-entry"],
  ["part-decomposition", parts(27), "missing-parts-part-27-png"],
] as const)("holds %s to its manifest (%#)", (taskId, manifest, issue) => {
  // The first artifact of a task is its manifest. It is replaced by the row's version, while the
  // pictures stay valid.
  const [first, ...pictures] = artifactsOfTask({ taskId, appearanceHash: HASH });
  const artifacts = checkProviderArtifacts([
    providerArtifact(first!.name, { appearanceHash: HASH, ...manifest }),
    ...pictures,
  ]);
  expect(() => checkTaskArtifacts(HASH, taskId, artifacts)).toThrow(`provider-${issue}`);
});
