/*
 * Starts the whole main process on a temporary folder, overwrites one stored file at a time with
 * cut-off JSON, and checks what the pet window is then given to say. The damage is written behind
 * the app's back, so it shows only when a channel next reads the file. Pushes pile up over a test,
 * which is why later steps count from a mark taken before their calls.
 */
import { join } from "node:path";
import { expect, it } from "vitest";
import { png, put, templateSave } from "../../companions/main/stores.fixture";
import type { WindowRole } from "../../shell/window-roles";
import { LOCAL_USER, startMainProcess } from "./main-process.fixture";

it("lets the companion tell of a damaged notebook, face, rig or trophies for as long as they are missing", async () => {
  const damaged = "{half";
  const files = { ...LOCAL_USER, "relationship-progress.json": damaged };
  const { call, companions, pushed } = await startMainProcess({ files });
  const petId = companions.profiles.activePetId;
  const toldBy = async (role: WindowRole, method: string) => {
    const before = pushed("onCompanionSpeech").length;
    // Two calls, because the loss has to be told again on each reading and not just on the first.
    for (const _ of ["at once", "and at the next start"]) await call(role, method, { petId });
    return pushed("onCompanionSpeech").slice(before);
  };
  await call("pet", "getRelationshipShortcut");
  expect(pushed("onCompanionSpeech")).toEqual([expect.stringContaining("our old trophies")]);
  const twice = (words: string) => Array(2).fill(expect.stringContaining(words));
  expect(await toldBy("pets", "getGameTrophies")).toEqual(twice("our old trophies"));
  for (const [role, method, file, words] of [
    ["conversation", "getLocalPetConversation", "memory.json", "the old pages of this notebook"],
    ["pet", "getTemplateFaceImage", "pet-face.png", "my saved face"],
    ["pet", "getRigDocument", "pet-rig.json", "my saved skeleton"],
  ] as const) {
    // Silence before the damage shows that the speech after it comes from the damage alone.
    expect(await toldBy(role, method)).toEqual([]);
    put(join(companions.profiles.activeStorageRoot(), file), damaged);
    expect(await toldBy(role, method)).toEqual(twice(words));
  }
});

it("lets a doll that has lost its project tell why the photo is back that it had replaced", async () => {
  const { call, companions, pushed } = await startMainProcess();
  const { files, profiles } = companions;
  const loseProject = () => put(join(profiles.activeStorageRoot(), "pet-project.json"), "{half");
  await files.savePetImage(png("the photo"));
  loseProject();
  expect(await call("pet", "getCachedImage")).toBe(png("the photo"));
  expect(pushed("onCompanionSpeech")).toEqual([]);
  // With only a photo saved, the lost project changed nothing to be seen. Once a doll had replaced
  // the photo, the same loss brings the photo back, and that needs explaining.
  await files.saveTemplateFaceProject(templateSave("doll"));
  loseProject();
  expect(await call("pet", "getCachedImage")).toBe(png("the photo"));
  expect(pushed("onCompanionSpeech")).toEqual([expect.stringContaining("my saved look")]);
});
