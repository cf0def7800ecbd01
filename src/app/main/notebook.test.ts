/*
 * Checks, on a started main process with a signed-in hub device, that a message in a companion's
 * notebook makes the pet window speak only while that companion is the active one.
 */
import { expect, it } from "vitest";
import { startMainProcess } from "./main-process.fixture";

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
  // The count runs over the whole test, so the same 1 as before means that this message added no
  // speech.
  expect(await writeToBiscuit()).toBe(1);
});
