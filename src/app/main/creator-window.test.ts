import { setImmediate as nextTurn } from "node:timers/promises";
import { expect, it } from "vitest";
import { startMainProcess } from "./main-process.fixture";

it.each(["import", "friends"] as const)("keeps the companion behind the %s window only while in use", async (role) => {
  const { shell, pet } = await startMainProcess();
  const window = shell.windows.show(role);
  if (role === "friends") window.emit("ready-to-show");
  expect(pet().isAlwaysOnTop()).toBe(false);
  shell.windows.show("pets").focus();
  expect(pet().isAlwaysOnTop()).toBe(true);
  window.focus();
  expect(pet().isAlwaysOnTop()).toBe(false);
  window.close();
  await expect.poll(() => pet().isAlwaysOnTop()).toBe(true);
});

it("closes a creator with unsaved work only when the user agrees", async () => {
  const { shell, call, showMessageBox } = await startMainProcess();
  const creator = shell.windows.show("import");
  await call("import", "reportUnsavedWork", true);
  showMessageBox.mockResolvedValueOnce({ response: 0 }).mockResolvedValueOnce({ response: 1 });
  creator.close();
  creator.close();
  await nextTurn();
  expect(showMessageBox).toHaveBeenCalledOnce();
  expect(creator.isDestroyed()).toBe(false);
  creator.close();
  await expect.poll(() => creator.isDestroyed()).toBe(true);
});

it("lets unsaved work hold up neither a change of companion nor the end of the application", async () => {
  const { shell, call, showMessageBox } = await startMainProcess();
  const quit = () => {
    shell.stop();
    shell.windows.get("import")?.close();
  };
  for (const leave of [() => call("pets", "createPetProfile", { name: "Pepper" }), quit]) {
    const creator = shell.windows.show("import");
    await call("import", "reportUnsavedWork", true);
    await leave();
    await expect.poll(() => creator.isDestroyed()).toBe(true);
  }
  expect(showMessageBox).not.toHaveBeenCalled();
});
