/*
 * Sends finished photo rigs through the import window's two commit channels and checks what
 * becomes of the active companion's folder. Each test starts from a companion that already has a
 * picture, a rig and a leftover job, so that replacing and leaving alone can both be seen. One
 * test follows a person's commit through to its stored sources, pushes and logs, one lets a rig
 * save run into an animal's commit, and the last sends requests that must change nothing.
 */
import { createHash } from "node:crypto";
import { existsSync, readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, it, vi } from "vitest";
import { png, put, rigNamed, treeOf } from "../../companions/main/stores.fixture";
import { draftAnimalRig } from "../../photo/animal/rig-draft";
import { drawnFindings } from "../../photo/animal/window/drawn-animal.fixture";
import { buildLocalDirectProvenance } from "../../photo/cloud/provenance";
import { starPicture, starRig } from "../../photo/commit/star-figure.fixture";
import { startMainProcess } from "./main-process.fixture";

/**
 * Accepted as a JPEG original, and the same four bytes must come back from the stored source file.
 */
const JPEG_BYTES = Buffer.from([255, 216, 255, 1]);
const JPEG = `data:image/jpeg;base64,${JPEG_BYTES.toString("base64")}`;
const STANDARD = "commitStandardPhotoRig";
const ANIMAL = "commitAnimalPhotoRig";

const provenance = buildLocalDirectProvenance();
/**
 * A complete request that is accepted as it stands. The refused ones below are copies with one
 * field changed, so each refusal has one cause. The same goes for `dog`.
 */
const person = {
  originalDataUrl: JPEG,
  cutoutDataUrl: starPicture().dataUrl,
  document: starRig(),
  species: "human",
  provenance,
};
const { image, findings } = await drawnFindings("dog");
const dog = { cutoutDataUrl: image, document: draftAnimalRig(findings).document!, species: "quadruped" };

async function withOldCompanion() {
  const app = await startMainProcess();
  const { files, profiles } = app.companions;
  await files.savePetImage(png("old picture"));
  await files.writeRigDocument(rigNamed("old"));
  // Asks for the active folder at each call and doesn't keep the path.
  const pathOf = (...names: string[]) => join(profiles.activeStorageRoot(), ...names);
  put(pathOf("photo-production-assets/job/source.png"), "source");
  return { ...app, files, pathOf };
}

it("makes a person the companion, files the sources, drops the old job and the paid order, and closes the window", async () => {
  const { root, call, files, pathOf, pushed, shell, cloud } = await withOldCompanion();
  // The order is stored under its kind and id, while the commit names it by the id alone. The list
  // for that kind must be empty afterwards.
  await cloud.orders.place("standard-pose/paid-request", {}, async () => ["https://127.0.0.1/picture.png"]);
  // The old rig may have been pushed during the setup, so only what follows this mark counts.
  const earlier = pushed("onRigUpdated").length;
  const stored = await call("import", STANDARD, { ...person, paidRequestId: "paid-request" });

  expect(await files.readRigDocument()).toEqual(stored);
  expect(await files.readCharacterProject()).toMatchObject({ species: "human" });
  expect([await files.readPetImage(), files.currentCharacterMode]).toEqual([person.cutoutDataUrl, "photo-rig"]);
  // No null in between, on which the pet page would fit a rig to the old picture and save it over this one.
  expect(pushed("onRigUpdated").slice(earlier)).toEqual([stored]);
  expect(pushed("onUpdatePetImage")).toEqual([person.cutoutDataUrl]);
  expect(existsSync(pathOf("photo-production-assets"))).toBe(false);
  expect(await cloud.orders.list("standard-pose")).toEqual([]);

  const [recordId = ""] = readdirSync(pathOf("photo-sources"));
  const read = (name: string) => readFileSync(pathOf("photo-sources", recordId, name));
  const sha256 = createHash("sha256").update(read("standard-pose.png")).digest("hex");
  // The folder's name carries the first 16 of the hash's 64 hex digits, which ties the record to
  // the very picture it holds.
  expect(recordId).toMatch(`standard-pose-${sha256.slice(0, 16)}-`);
  expect(read("source-original.jpg")).toEqual(JPEG_BYTES);
  expect(JSON.parse(String(read("manifest.json")))).toMatchObject({
    recordId,
    original: { fileName: "source-original.jpg", mimeType: "image/jpeg" },
    standardPose: { sha256, width: 256, height: 384, provenance, bindingMode: "verified-full-skeleton" },
  });
  // The window may close after the call has been answered, so its closing is polled for up to ten
  // seconds.
  await vi.waitFor(() => expect(shell.windows.get("import")).toBeFalsy(), 10_000);
  const logs = join(root, "logs");
  const lines = readdirSync(logs).flatMap((name) => readFileSync(join(logs, name), "utf8").trim().split("\n"));
  // Each log line is a JSON object of its own. Matching against an array also checks its length,
  // so there must be exactly two lines, in this order.
  expect(lines.map((line) => JSON.parse(line))).toMatchObject(
    ["started", "completed"].map((outcome) => ({ requestId: "paid-request", stage: "commit", outcome })),
  );
});

it("stores an animal's document as it was sent, and refuses a save that was made for the old picture", async () => {
  const { call, files } = await withOldCompanion();
  // Bound before the spy takes its place, as the mock would otherwise call itself.
  const commit = files.commitPhotoRig.bind(files);
  let overtaken: Promise<unknown> | undefined;
  vi.spyOn(files, "commitPhotoRig").mockImplementation((rig) => {
    const committing = commit(rig);
    // Sent once the commit has begun and before it is done, so the edited rig belongs to the
    // picture that is being replaced. `catch(String)` turns the refusal into text that can be
    // checked later.
    overtaken = call("rigEditor", "saveRigDocument", rigNamed("edited")).catch(String);
    return committing;
  });
  expect(await call("import", ANIMAL, dog)).toEqual(dog.document);
  expect(await overtaken).toContain("The pet image changed");
  expect(await files.readRigDocument()).toEqual(dog.document);
});

it("leaves everything as it was for each request that it refuses", async () => {
  const { call, files, pathOf, shell } = await withOldCompanion();
  // Keeps the header and 400 base64 characters, which are 300 bytes. The picture still begins like
  // a PNG but breaks off.
  const cutShort = (dataUrl: string) => dataUrl.slice(0, "data:image/png;base64,".length + 400);
  // The ballast alone is 5,242,880 characters, exactly 5 MiB, so the rest of the document pushes
  // it over the limit.
  const oversized = { ...dog.document, ballast: "x".repeat(5 * 1024 * 1024) };
  // Taken once and compared after all the refusals, so a single request that leaves a file behind
  // or changes one fails the test.
  const before = treeOf(pathOf());
  for (const [method, request, message] of [
    [STANDARD, null, "Invalid standard photo rig payload"],
    [STANDARD, { ...person, species: "bird" }, "Standard photo species is not supported"],
    [STANDARD, { ...person, provenance: { ...provenance, estimatedUsd: 0.01 } }, "Invalid standard pose provenance"],
    [
      STANDARD,
      { ...person, originalDataUrl: `data:image/png;base64,${btoa("words")}` },
      "Photo bytes do not match the declared MIME type",
    ],
    [STANDARD, { ...person, cutoutDataUrl: JPEG }, "Standard pose cutout must be a PNG"],
    [STANDARD, { ...person, document: dog.document }, "Invalid standard pose rig document"],
    [
      STANDARD,
      { ...person, cutoutDataUrl: starPicture({ added: "M0,0h256v384h-256Z" }).dataUrl },
      "commit quality contract",
    ],
    [STANDARD, { ...person, cutoutDataUrl: cutShort(person.cutoutDataUrl) }, "commit quality contract"],
    [ANIMAL, "dog", "Invalid animal photo rig payload"],
    [ANIMAL, { ...dog, species: "human" }, "Animal photo species must be quadruped or rabbit"],
    [ANIMAL, { ...dog, cutoutDataUrl: JPEG }, "Animal photo cutout must be a PNG"],
    [ANIMAL, { ...dog, document: {} }, "Invalid animal rig document"],
    [ANIMAL, { ...dog, species: "rabbit" }, "RTMPose commit contract"],
    [ANIMAL, { ...dog, cutoutDataUrl: person.cutoutDataUrl }, "RTMPose commit contract"],
    [ANIMAL, { ...dog, cutoutDataUrl: cutShort(image) }, "RTMPose commit contract"],
    [ANIMAL, { ...dog, document: oversized }, "Rig document exceeds the 5 MiB size limit"],
  ] as const) {
    // The message is also passed to `expect` as a label, so that a failure names the row it came
    // from.
    await expect(call("import", method, request), message).rejects.toThrow(message);
  }
  // The request itself is the valid one. It is refused only because it comes from the pet window
  // and not from the import window.
  await expect(call("pet", ANIMAL, dog)).rejects.toThrow("Blocked unauthorized IPC sender");
  expect([treeOf(pathOf()), (await files.readRigDocument())?.rigId]).toEqual([before, "old"]);
  // A refused commit leaves the window open, unlike one that went through.
  expect(shell.windows.get("import")).toBeTruthy();
});
