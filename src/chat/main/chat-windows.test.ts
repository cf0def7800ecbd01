/*
 * Checks, through a started main process, when a companion's notebook opens and whose replies are
 * spoken. Calls go in by area and method, and the outcome is read from the windows and their
 * addresses and from what has been pushed.
 */
import { expect, it } from "vitest";
import { startMainProcess } from "../../app/main/main-process.fixture";

it("opens a second companion's notebook once it has got its look in the creator", async () => {
  const { shell, call, companions } = await startMainProcess();
  await call("conversation", "makeNotebookCompanion");
  await call("pet", "reportMissingCharacter");
  await expect.poll(() => shell.windows.get("import")).not.toBeNull();
  // The notebook waits for the first `projectChanged`, which closing the creator brings about
  // below.
  expect(shell.windows.get("conversation")).toBeNull();

  // The stand-in is kept.
  shell.windows.get("import")?.close();
  // A function, so that each poll looks the window up again; at first there is none.
  const address = () => shell.windows.get("conversation")?.webContents.getURL();
  await expect.poll(address).toContain(`pet=${companions.profiles.activePetId}`);
});

it("opens a companion's notebook while signed in to the hub, and lets no other companion speak its replies", async () => {
  const { shell, companions, call, pushed } = await startMainProcess({ hub: {} });
  const { activePetId: biscuit } = await companions.profiles.createPet("Biscuit");
  const writeToBiscuit = async () => {
    await call("conversation", "sendLocalPetMessage", { petId: biscuit, body: "Hello", locale: "en" });
    return pushed("onCompanionSpeech").length;
  };
  expect(await writeToBiscuit()).toBe(1);

  const { pets } = await companions.profiles.activatePet(companions.profiles.snapshot().pets[0]!.id);
  expect(pets).toHaveLength(2);
  await call("pets", "openNotebook", { petId: biscuit });
  expect(shell.windows.get("conversation")?.webContents.getURL()).toContain(`mode=local-pet&pet=${biscuit}`);
  // The count covers all speech so far, so 1 again means that the second reply was not spoken, as
  // another companion is active now.
  expect(await writeToBiscuit()).toBe(1);
});
