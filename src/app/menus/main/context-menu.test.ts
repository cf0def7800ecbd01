/*
 * Starts a main process for each test, clicks menu entries or calls channels as a page would, and
 * checks what was pushed to the pages. A menu shows the state at the moment it was built, so the
 * tests ask for a new one after a change, or keep an old one on purpose. The values that pushed
 * returns have gathered since the start, which is why some expectations look at the last few only.
 */
import { rmSync } from "node:fs";
import { join } from "node:path";
import { expect, it, vi } from "vitest";
import { createUltraVideoCharacterProject } from "../../../character/project/project-creators";
import { NOW, png, rigNamed, templateSave } from "../../../companions/main/stores.fixture";
import { uploadOf } from "../../../video-actions/main/video-stores.fixture";
import { PASSED } from "../../../video-actions/records/video.fixture";
import { startMainProcess } from "../../main/main-process.fixture";
import { entryAt, linesOf } from "../menu-entry.fixture";

it("plays the actions of a companion without a character, and remembers the last five that it can show", async () => {
  const { contextMenu, pushed } = await startMainProcess();
  const menu = await contextMenu();
  const actions = entryAt(menu, "All actions", "Expression effects", "Task effects").submenu ?? [];
  // Six different actions, with the fourth clicked again at the end. That moves it to the front
  // instead of listing it twice, and the first one drops out as the sixth: 3, 5, 4, 2, 1.
  const clicks = [0, 1, 2, 3, 4, 5, 3].map((at) => actions[at]);
  // Walking away is played like the others, but is not among the recently used entries afterwards.
  for (const entry of [...clicks, entryAt(menu, "All actions", "Directional", "Walk away")]) await entry?.click?.();
  await entryAt(menu, "Close companion").click?.();

  // The last three are the repeated action, the walk, and the exit animation that closing plays
  // before the application ends.
  expect(pushed("onTriggerAnimation").slice(-3)).toEqual(["exprTravel", "walkBack", "exit"]);
  expect(linesOf(entryAt(await contextMenu(), "Recently used").submenu)).toEqual(
    [3, 5, 4, 2, 1].map((at) => actions[at]?.label),
  );
});

it("plays nothing from a menu that was opened for another kind of character", async () => {
  const { contextMenu, pushed, call } = await startMainProcess();
  // Built while the first character was still there, and clicked after the kitten has replaced it.
  // The click must come to nothing, because playMenuAction is told for which character the menu
  // was made.
  const stale = await contextMenu();
  await call("import", "saveTemplateFaceProject", templateSave("kitten", "pet-kitten-v1"));
  await entryAt(stale, "All actions", "Expression effects", "Happy", "Wink").click?.();
  expect(pushed("onTriggerAnimation")).toEqual([]);
  // Shows that the import did go through, so the silence above is not due to a failed change.
  expect(pushed("onCharacterProjectUpdated")).toHaveLength(1);
});

it("lets the control panel and the rig editor play only what the character has", async () => {
  const { call, pushed } = await startMainProcess();
  const rig = rigNamed("bunny", "rabbit");
  const clipId = rig.clips[0]?.id;
  await call("import", "savePetImage", png("bunny"));
  await call("pet", "saveRigDocument", rig);

  // Refused are states this rig does not have, a value that is no string and an unknown clip; only
  // the last two belong to the rabbit.
  const states = ["dance", "exit", 7, "rig:unknown", "animalQuadHop", `rig:${clipId}`];
  const answers = await Promise.all(states.map((state) => call("controlPanel", "triggerControlPanelAnimation", state)));
  expect(answers).toEqual([false, false, false, false, true, true]);
  // The rig editor gets an error for an unknown clip, where the control panel is just told false.
  await expect(call("rigEditor", "previewRigClip", "unknown")).rejects.toThrow("Rig clip does not exist");
  await call("rigEditor", "previewRigClip", clipId);
  // The clip appears twice, once from the control panel and once from the preview; the refused
  // states have left no trace.
  expect(pushed("onTriggerAnimation")).toEqual(["animalQuadHop", `rig:${clipId}`, `rig:${clipId}`]);
});

it("plays a video character's reviewed actions and no animation", async () => {
  const { companions, videos, call, contextMenu, pushed, quit } = await startMainProcess();
  await videos.pack.saveUploadedVideoAction("spin", uploadOf("spin"));
  await videos.pack.saveUploadedVideoAction("wave", uploadOf("wave"));
  // Only "wave" passes the quality check; "spin" stays uploaded but unreviewed, to show that
  // uploading is not enough.
  const wave = await videos.pack.finalizeVideoActionQuality("wave", PASSED);
  const trigger = (actionId: string) => call("controlPanel", "triggerUltraVideoAction", actionId);
  // The reviewed video is refused as long as the companion is not a video character.
  expect(await trigger("wave")).toBe(false);

  await companions.files.writeCharacterProject(createUltraVideoCharacterProject({ now: NOW, defaultActionId: "wave" }));
  expect([await trigger("wave"), await trigger("spin")]).toEqual([true, false]);
  // An ordinary animation sent to a video character must be dropped without an error.
  await companions.actions.playDispatched("dance");
  const menu = await contextMenu();
  await entryAt(menu, "Return to default video").click?.();
  await entryAt(menu, "Close companion").click?.();

  expect(linesOf(entryAt(menu, "Recently used").submenu)).toEqual(["wave"]);
  // The null is the return to the default video. The refused "spin" and the first attempt at
  // "wave" were not pushed.
  expect(pushed("onPlayUltraVideoAction")).toEqual([wave, null]);
  // A video character closes without the exit animation, so the application quits once and no
  // animation is pushed.
  expect([pushed("onTriggerAnimation"), quit.mock.calls.length]).toEqual([[], 1]);
});

it("switches companions from the chooser, and opens the manager when it may not", async () => {
  const { companions, shell, contextMenu, pet, pushed } = await startMainProcess();
  const first = companions.profiles.activePetId;
  await companions.profiles.createPet("Salt & Pepper");
  const reload = vi.spyOn(pet().webContents, "reload");
  // Opened only to see that the switch closes it, as it would otherwise go on editing the previous
  // companion.
  shell.windows.show("rigEditor");

  await entryAt(await contextMenu(), "Choose companion", "Echomate").click?.();
  expect(pushed("onPetProfilesChanged")).toMatchObject([{ activePetId: first }]);
  expect([reload.mock.calls.length, shell.windows.get("rigEditor")]).toEqual([1, null]);

  // From here on each switch is refused. The menu can't show the reason, so it opens the companion
  // manager instead.
  companions.petSwitch.refuseWhile(() => true, "look-generating");
  // The ampersand is doubled in the native label, since a single one would mark an access key.
  await entryAt(await contextMenu(), "Choose companion", "Salt && Pepper").click?.();
  expect(companions.profiles.activePetId).toBe(first);
  expect(shell.windows.get("pets")).not.toBeNull();
});

it("speaks the language that a page reported last, in the tray at once", async () => {
  const { shell, contextMenu, trayMenu } = await startMainProcess();
  shell.locale.report("fr-CA");
  // A regional code is enough to get French. The tray has rebuilt its menu by itself, while the
  // context menu is built when asked for.
  expect([trayMenu().at(-1)?.label, (await contextMenu()).at(-1)?.label]).toEqual(["Quitter", "Fermer le compagnon"]);
});

it("opens on the companion when Space asks for it, wherever the pointer is", async () => {
  // The place is half the width and half the height of the companion's window, measured from its
  // corner.
  expect(await (await startMainProcess()).spaceMenuPlace()).toEqual({ x: 150, y: 175 });
});

it("offers the default doll's actions for a photo whose picture is gone, as that is who stands there", async () => {
  const { companions, call } = await startMainProcess();
  await call("import", "savePetImage", png("cat"));
  await call("pet", "saveRigDocument", rigNamed("cat", "quadruped"));
  // Only the picture is deleted. The saved rig is still there, yet it must not decide which
  // actions are offered.
  rmSync(join(companions.profiles.activeStorageRoot(), "pet-image.png"));
  expect(await companions.actions.currentCharacter()).toMatchObject({ mode: "template-face", species: "human" });
});
