import { setImmediate as nextTurn } from "node:timers/promises";
import { expect, it, vi } from "vitest";
import { createTemplateFaceCharacterProject } from "../../character/project/project-creators";
import { DEFAULT_TEMPLATE } from "../../character/templates/template-catalog";
import { customAction, TEMPLATE_ID, templateSave } from "../../companions/main/stores.fixture";
import { WORKPLACES } from "../../shell/window-roles";
import { entryAt } from "../menus/menu-entry.fixture";
import { LOCAL_USER, startMainProcess } from "./main-process.fixture";

it.each(WORKPLACES)("keeps pet and chat behind the %s window only while in use", async (role) => {
  const { shell, pet } = await startMainProcess();
  const chat = shell.windows.show("conversation");
  // Reads the pet first and the chat second. Both have to change together at every step below.
  const float = () => [pet(), chat].map((window) => window.isAlwaysOnTop());
  const window = shell.windows.show(role);
  if (role !== "import") window.emit("ready-to-show");
  expect(float()).toEqual([false, false]);
  // The guide is not a workplace, so giving it the focus lets pet and chat float again although
  // the work window is still open.
  shell.windows.show("onboarding").focus();
  expect(float()).toEqual([true, true]);
  window.focus();
  expect(float()).toEqual([false, false]);
  window.minimize();
  expect(float()).toEqual([true, true]);
  window.restore();
  expect(float()).toEqual([false, false]);
  window.close();
  // Closing may take a few turns, unlike focus and minimizing, whose effect is expected at once.
  await expect.poll(float).toEqual([true, true]);
});

it.each([
  ["import", "Close without applying the new look?"],
  ["rigEditor", "Close without saving?"],
] as const)("closes the %s window with unsaved work only when the user agrees", async (role, message) => {
  const { shell, call, showMessageBox } = await startMainProcess();
  const window = shell.windows.show(role);
  await call(role, "reportUnsavedWork", true);
  // The answers are used up in order: the first close is refused, and the one after the question
  // has gone is agreed to.
  showMessageBox.mockResolvedValueOnce({ response: 0 }).mockResolvedValueOnce({ response: 1 });
  window.close();
  // Both calls arrive while the question is still open. The window must not stay minimized, which
  // would hide its question, and the second close must not ask again.
  window.minimize();
  window.close();
  expect(window.isMinimized()).toBe(false);
  // Lets the refusal arrive before the window is checked. Without this turn, a window that closes
  // in spite of it would go unnoticed.
  await nextTurn();
  expect(showMessageBox).toHaveBeenCalledExactlyOnceWith(window, expect.objectContaining({ message }));
  expect(window.isDestroyed()).toBe(false);
  window.close();
  await expect.poll(() => window.isDestroyed()).toBe(true);
});

it("keeps the pet off the buttons of a file chooser and a question, which take the focus from their window", async () => {
  const { shell, call, pet, showMessageBox } = await startMainProcess();
  const creator = shell.windows.show("import");
  // Announces that the coming loss of focus is due to a file chooser, so the window still counts
  // as in use. The announcement holds for one blur: after the next focus, a blur lets the pet
  // float again.
  await call("import", "reportFileChooser");
  creator.emit("blur");
  expect(pet().isAlwaysOnTop()).toBe(false);
  creator.emit("focus");
  creator.emit("blur");
  expect(pet().isAlwaysOnTop()).toBe(true);

  creator.emit("focus");
  await call("import", "reportUnsavedWork", true);
  // The promise is settled by hand further down, which keeps the question open while the blur
  // arrives.
  let answer = (_answer: { response: number }) => {};
  showMessageBox.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  creator.close();
  creator.emit("blur");
  expect(pet().isAlwaysOnTop()).toBe(false);
  answer({ response: 1 });
  await expect.poll(() => pet().isAlwaysOnTop()).toBe(true);
});

it("keeps the pet off the window in use, whatever becomes of another one", async () => {
  const { shell, pet } = await startMainProcess();
  const [creator, manager] = [shell.windows.show("import"), shell.windows.show("pets")];
  manager.focus();
  creator.minimize();
  expect(pet().isAlwaysOnTop()).toBe(false);
  // The creator counts as in use from here on. The late blur of the manager must not undo that,
  // because it concerns another window.
  creator.restore();
  // Some window managers take the focus from the other window only now, and don't say that the creator has it.
  manager.emit("blur");
  expect(pet().isAlwaysOnTop()).toBe(false);
  creator.minimize();
  // The manager has lost the focus by now, so with the creator minimized no work window is left in
  // use.
  expect(pet().isAlwaysOnTop()).toBe(true);
});

it("gives up unsaved work for another companion only when the user agrees", async () => {
  const { shell, call, companions, showMessageBox } = await startMainProcess();
  const creator = shell.windows.show("import");
  await call("import", "reportUnsavedWork", true);
  const pets = () => companions.profiles.snapshot().pets.length;

  // The first attempt is refused, which returns null and leaves one companion and the creator
  // open. The second adds the companion and closes the creator.
  showMessageBox.mockResolvedValueOnce({ response: 0 }).mockResolvedValueOnce({ response: 1 });
  expect(await call("pets", "createPetProfile", { name: "Pepper" })).toBeNull();
  expect([pets(), creator.isDestroyed()]).toEqual([1, false]);
  await call("pets", "createPetProfile", { name: "Pepper" });
  expect([pets(), creator.isDestroyed()]).toEqual([2, true]);
});

it("closes the rig editor when a doll takes the photo's place, over unsaved edits only when the user agrees", async () => {
  const { shell, call, showMessageBox } = await startMainProcess();
  const rigEditor = shell.windows.show("rigEditor");
  await call("rigEditor", "reportUnsavedWork", true);
  showMessageBox.mockResolvedValueOnce({ response: 0 }).mockResolvedValueOnce({ response: 1 });
  // Asks twice, with a no and then a yes. The yes alone does not close the editor yet; that
  // happens only when the new look is saved, so a save that never comes costs no edits.
  expect([await call("import", "mayReplaceLook"), await call("import", "mayReplaceLook")]).toEqual([false, true]);
  expect(rigEditor.isDestroyed()).toBe(false);
  await call("import", "saveTemplateFaceProject", templateSave("new"));
  await expect.poll(() => rigEditor.isDestroyed()).toBe(true);
});

it("keeps the companion on show once the creator is closed without a choice, and invites for the next one", async () => {
  const { shell, call, companions } = await startMainProcess();
  const project = () => companions.files.readCharacterProject();
  await call("pet", "reportMissingCharacter");
  await expect.poll(() => shell.windows.get("import")).not.toBeNull();
  // Nothing is stored while the creator is open. The default template is written only after it
  // closes, and only if there is still no look.
  expect(await project()).toBeNull();
  shell.windows.get("import")?.close();
  await expect.poll(async () => (await project())?.templateFace?.templateId).toBe(DEFAULT_TEMPLATE.id);

  // Here the creator closes because the new companion takes the desktop. The template must not be
  // written then, since it would land on the companion that has just arrived.
  shell.windows.show("import");
  await call("pets", "createPetProfile", { name: "Pepper" });
  await nextTurn();
  expect(await project()).toBeNull();
});

it("invites nobody whose companion has a look that can't be read, but lets the companion tell", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  // The version makes the project present but unreadable. It must count as a lost look and not as
  // a missing one, or the invitation would lead to writing over it.
  const files = { ...LOCAL_USER, "pet-project.json": { schemaVersion: 999 } };
  const { shell, call, pushed } = await startMainProcess({ files });
  await call("pet", "reportMissingCharacter");
  await expect.poll(() => pushed("onCompanionSpeech")).toEqual([expect.stringContaining("can’t read my saved look")]);
  expect(shell.windows.get("import")).toBeNull();
});

it("has the companion on the desktop play its own actions as they are now", async () => {
  const project = createTemplateFaceCharacterProject({ templateId: TEMPLATE_ID, now: new Date() });
  const { shell, call, pushed } = await startMainProcess({ files: { ...LOCAL_USER, "pet-project.json": project } });
  shell.windows.show("import");
  const told = () => pushed("onCharacterProjectUpdated");
  await call("import", "saveTemplateActionOverride", customAction("Wave"));
  // The project is the same both times, as saving or deleting an action does not alter it. The
  // push itself is what tells the pet about the change.
  expect(told()).toEqual([project]);
  await call("import", "deleteTemplateActionOverride", TEMPLATE_ID, "wave");
  expect(told()).toEqual([project, project]);
});

it("lets the portrait in the welcome window follow a look that is applied", async () => {
  const { shell, call, pushed } = await startMainProcess();
  shell.windows.show("welcome");
  await call("import", "saveTemplateFaceProject", templateSave("new"));
  expect(pushed("onCharacterProjectUpdated", "welcome")).toHaveLength(1);
});

it("keeps the creator open when the companion on the desktop is chosen once more", async () => {
  const { shell, call, companions } = await startMainProcess();
  const creator = shell.windows.show("import");
  await call("pets", "activatePetProfile", { petId: companions.profiles.activePetId });
  expect(creator.isDestroyed()).toBe(false);
});

it("lets unsaved work not hold up the end of the application", async () => {
  const { shell, call, showMessageBox } = await startMainProcess();
  const creator = shell.windows.show("import");
  await call("import", "reportUnsavedWork", true);
  // Has to come before the close, which would otherwise ask about the unsaved work and wait for an
  // answer.
  shell.stop();
  creator.close();
  await expect.poll(() => creator.isDestroyed()).toBe(true);
  expect(showMessageBox).not.toHaveBeenCalled();
});

it("leads the creator to another screen, and quits, only when the user agrees", async () => {
  const { shell, call, trayMenu, quit, showMessageBox } = await startMainProcess();
  const creator = shell.windows.show("import");
  await call("import", "reportUnsavedWork", true, true);
  const lead = vi.spyOn(creator, "loadURL");
  // Tries to lead the creator elsewhere and then to quit, with the same answer to both. The counts
  // run on through the test because the mocks are never cleared: two refusals give 0, 0, 2, and
  // two agreements add one lead, one quit and two questions, which makes 1, 1, 4.
  const leaveBoth = async (response: number) => {
    showMessageBox.mockResolvedValue({ response });
    shell.windows.show("import", "/ultra-video");
    await nextTurn();
    await entryAt(trayMenu(), "Quit").click?.();
    return [lead.mock.calls.length, quit.mock.calls.length, showMessageBox.mock.calls.length];
  };
  expect(await leaveBoth(0)).toEqual([0, 0, 2]);
  expect(await leaveBoth(1)).toEqual([1, 1, 4]);

  // A doll's look outlives its screen, so that only the quit would end it.
  await call("import", "reportUnsavedWork", true, false);
  // The creator is led on without a question, so only the quit asks and is refused: one more lead,
  // no further quit, and one question instead of two.
  expect(await leaveBoth(0)).toEqual([2, 1, 5]);
});

it("brings the question about paid orders forward when the user quits again, and heeds its one answer", async () => {
  const { shell, trayMenu, quit, showMessageBox } = await startMainProcess();
  const { dialog } = await import("../../../browser-desktop/electron/dialog");
  const { desk } = await import("../../../browser-desktop/host/desk-link");
  // Passes the calls on to the desktop's own dialog, so that the boxes show up in
  // desk.state.dialogs and can be answered from there.
  showMessageBox.mockImplementation(dialog.showMessageBox as () => Promise<{ response: number }>);
  shell.unsavedWork.countOrders(async () => true);
  const quitTwice = async (button: number) => {
    showMessageBox.mockClear();
    const first = entryAt(trayMenu(), "Quit").click?.();
    await expect.poll(() => showMessageBox.mock.calls.length).toBe(1);
    // The second quit calls showMessageBox again, yet only one box may be on the desk. That is why
    // the calls reach 2 while boxes.length stays at 1.
    const second = entryAt(trayMenu(), "Quit").click?.();
    await expect.poll(() => showMessageBox.mock.calls.length).toBe(2);
    const boxes = desk.state.dialogs;
    desk.emit("dialog", { dialogId: boxes.at(-1)!.id, answer: { button } });
    await Promise.all([first, second]);
    return [boxes.length, quit.mock.calls.length];
  };
  expect(await quitTwice(0)).toEqual([1, 0]);
  // One answer settles both waiting quits, so agreeing once counts two calls of quit.
  expect(await quitTwice(1)).toEqual([1, 2]);

  // Over a window in use, the question belongs to that, and comes forward with it.
  const manager = shell.windows.show("pets");
  manager.emit("ready-to-show");
  // A promise that never settles keeps the question open for the rest of the test.
  showMessageBox.mockReset().mockReturnValue(new Promise(() => {}));
  entryAt(trayMenu(), "Quit").click?.();
  await expect.poll(() => showMessageBox.mock.calls).toEqual([[manager, expect.anything()]]);
  manager.minimize();
  // Quitting again brings the minimized window back together with its question, and asks nothing
  // new.
  entryAt(trayMenu(), "Quit").click?.();
  await expect.poll(() => manager.isMinimized()).toBe(false);
  expect(showMessageBox).toHaveBeenCalledOnce();
});
