import { expect, it } from "vitest";
import { startMainProcess } from "./main-process.fixture";

it("keeps the companion behind the creator only while that is in use", async () => {
  const { shell, pet } = await startMainProcess();
  const creator = shell.windows.show("import");
  expect(pet().isAlwaysOnTop()).toBe(false);
  shell.windows.show("pets").focus();
  expect(pet().isAlwaysOnTop()).toBe(true);
  creator.focus();
  expect(pet().isAlwaysOnTop()).toBe(false);
  creator.close();
  expect(pet().isAlwaysOnTop()).toBe(true);
});
