import { expect, it } from "vitest";
import { startMainProcess } from "../../app/main/main-process.fixture";

it("opens a second companion's notebook once it has got its look in the creator", async () => {
  const { shell, call, companions } = await startMainProcess();
  await call("conversation", "makeNotebookCompanion");
  await call("pet", "reportMissingCharacter");
  await expect.poll(() => shell.windows.get("import")).not.toBeNull();
  expect(shell.windows.get("conversation")).toBeNull();

  // The stand-in is kept.
  shell.windows.get("import")?.close();
  const address = () => shell.windows.get("conversation")?.webContents.getURL();
  await expect.poll(address).toContain(`pet=${companions.profiles.activePetId}`);
});
