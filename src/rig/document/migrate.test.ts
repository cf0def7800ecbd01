/*
 * Checks how stored documents of schema versions 1 to 7 become version 8, and which values are
 * refused with null. `stored` builds the inputs: it creates a current document, lets the test
 * change it, deletes the rig members that the given version didn't have yet, and stamps the old
 * number on it. The tests then compare what comes out of `migrateRigDocument` member by member.
 * The last two also ask `checkRigDocumentLimits`, which runs the migration itself and so has to
 * agree with it.
 */
import { expect, it } from "vitest";
import { findPart } from "../cutout/cutout";
import { DEFAULT_HUMAN_SKELETON, QUADRUPED_SKELETON } from "../skeleton/presets";
import type { RigDocumentOptions } from "./create";
import { checkRigDocumentLimits, migrateRigDocument } from "./migrate";
import type { RigDocument } from "./rig-document";
import { CREATED, HEAD_LIMIT, rigDocument } from "./rig-document.fixture";

/** As an older version stored it: on the bare skeleton, and without what came later. */
function stored(version: number, change?: (document: RigDocument) => unknown, options?: Partial<RigDocumentOptions>) {
  // The options come last, so a test can put another species and skeleton in place of the bare
  // human one.
  const document = rigDocument(change, { skeleton: DEFAULT_HUMAN_SKELETON, ...options });
  // Each member with the first version that stored it. A document of version 4 keeps `automation`
  // (3) but loses `secondaryMotion` (5) and `cutout` (6).
  const since = { automation: 3, secondaryMotion: 5, cutout: 6 };
  for (const [member, first] of Object.entries(since))
    if (version < first) Reflect.deleteProperty(document.rig, member);
  return { ...document, schemaVersion: version };
}

it("gives a current document back as it is", () => {
  const document = rigDocument();
  // `toBe` asks for the same object, so a current document must not be copied.
  expect(migrateRigDocument(document)).toBe(document);
});

it.each([1, 2, 3, 4, 5, 6, 7])("opens version %i, with the right hand near the picture's edge", (version) => {
  const old = stored(version, (document) => {
    document.rig.skeleton.bones.find(({ id }) => id === "handR")!.bindX = 0.9;
    document.constraints.push(HEAD_LIMIT);
    Object.assign(document, { note: "kept" });
    document.editor.zoom = 3;
  });
  // Compared at the end to show that migrating leaves the caller's document untouched.
  const before = structuredClone(old);
  const migrated = migrateRigDocument(old);
  expect(migrated).toMatchObject({ schemaVersion: 8, rigId: "rig-1", updatedAt: CREATED, editor: { zoom: 3 } });
  expect(migrated?.rig.skeleton.bones).toHaveLength(47);
  // Version 1 is rebuilt from its skeleton and so loses the constraint. From version 2 on,
  // constraints and even unknown members such as `note` are carried over.
  expect(migrated).toMatchObject(version === 1 ? { constraints: [] } : { constraints: [HEAD_LIMIT], note: "kept" });
  expect(old).toEqual(before);
});

it("appends the default spring bones for humans only, and drops missing ones", () => {
  // One bone that is repeated and one that doesn't exist: old lists may hold both, while a current
  // document may not.
  const ownSprings = ({ rig }: RigDocument) =>
    Object.assign(rig.secondaryMotion, { boneIds: ["neck", "gone", "neck"] });
  const human = migrateRigDocument(stored(7, ownSprings))?.rig.secondaryMotion.boneIds;
  const animal = migrateRigDocument(stored(7, ownSprings, { species: "quadruped", skeleton: QUADRUPED_SKELETON }));
  // The document's own bone stays in front, once, and the defaults follow it.
  expect([human?.length, human?.slice(0, 2)]).toEqual([28, ["neck", "head"]]);
  expect(animal?.rig.secondaryMotion.boneIds).toEqual(["neck"]);
});

it("widens the thin legs of version 6 unless they were corrected by hand", () => {
  // Every part starts too thin at its first point. The stroke marks `thigh-R` as corrected by
  // hand, which exempts it.
  const old = stored(6, ({ rig }) => {
    for (const part of rig.cutout.parts) part.radii = [0.01, 0.15];
    findPart(rig.cutout, "thigh-R")!.manualStrokes.push({ x: 0.5, y: 0.5, radius: 0.1, mode: "add" });
  });
  const { cutout } = migrateRigDocument(old)!.rig;
  // Radii are raised one by one: 0.01 grows to the automatic 0.0519, while 0.15 is already wider
  // and stays. The forearm is neither leg nor hand, so it isn't touched.
  expect(["thigh-L", "thigh-R", "forearm-L"].map((id) => findPart(cutout, id)?.radii)).toEqual([
    [expect.closeTo(0.0519, 4), 0.15],
    [0.01, 0.15],
    [0.01, 0.15],
  ]);
});

it("completes the capture records of version 4 and drops those of version 3", () => {
  const capture = { videoName: "a.mp4", sampleRate: 12, smoothing: 0, motionScale: 1, averageConfidence: 1 };
  const captured = ({ clips }: RigDocument) =>
    Object.assign(clips[0]!, {
      source: "video-mocap",
      capture: { ...capture, sampledFrameCount: 100, detectedFrameCount: 90 },
    });
  // 100 sampled less 90 detected leaves 10 dropped.
  expect(migrateRigDocument(stored(4, captured))?.clips[0]?.capture).toMatchObject({ droppedFrameCount: 10 });
  expect(migrateRigDocument(stored(3, captured))?.clips[0]).toMatchObject({ source: "manual", capture: null });
});

it.each<[string, unknown]>([
  ["no record", null],
  ["a later version", { ...rigDocument(), schemaVersion: 9 }],
  ["a damaged current document", rigDocument(({ rig }) => Reflect.deleteProperty(rig, "cutout"))],
  ["version 7 with a damaged cutout", stored(7, ({ rig }) => Object.assign(rig.cutout, { parts: 3 }))],
  ["version 5 with damaged springs", stored(5, ({ rig }) => Object.assign(rig, { secondaryMotion: null }))],
  ["version 3 with a clip that is no record", { ...stored(3), clips: ["wave"] }],
  [
    "version 1 selecting a missing bone",
    stored(1, ({ editor }) => Object.assign(editor, { lastSelectedBoneId: "hairTipL" })),
  ],
])("gives null for %s", (_, value) => {
  expect([migrateRigDocument(value), checkRigDocumentLimits(value)]).toEqual([null, false]);
});

it("keeps an oversized id out of the store", () => {
  // The limit is inclusive: 256 characters pass and 257 don't.
  expect([256, 257].map((length) => checkRigDocumentLimits({ ...stored(7), rigId: "r".repeat(length) }))).toEqual([
    true,
    false,
  ]);
});
