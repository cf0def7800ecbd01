/*
 * Two journeys through the companion manager, on a desktop that starts from given files. In the
 * first, later steps build on earlier ones: Pepper is created, given a look, renamed to Mochi,
 * archived, restored, exported and imported again, and a restart must then bring back the same
 * names, size, mode and language. Buttons are pressed by key, so the checks on `:focus` tell
 * whether a user without a mouse keeps their place. The second journey asks an open manager, then
 * a crashed one, for the same section again.
 */
import { mkdir, readdir } from "node:fs/promises";
import { join } from "node:path";
import { expect, it } from "vitest";
import { press, previewCanvas } from "./creator-probes";
import { type Desktop, RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";

/** The companion manager, worked by keyboard alone. */
function managerOf(desktop: Desktop) {
  // These are locators, which search anew at each use, so they still hold after the window was
  // reopened or the desktop restarted.
  const window = desktop.window("pets");
  const card = (name: string) => window.getByRole("region", { name, exact: true });
  return {
    window,
    card,
    // The heading “Archived companions” is not among these, so a companion drops out when
    // archived. The call reads at once without waiting, so a change has to be polled for.
    names: () => window.locator("[aria-busy] > section h2").allTextContents(),
    says: (text: string) => window.getByRole("status").getByText(text).waitFor(),
    // Being enabled is part of the search, so the press waits while the button is disabled.
    async press(cardName: string, button: string) {
      await card(cardName).getByRole("button", { name: button, disabled: false }).press("Enter");
    },
  };
}

it("keeps several companions in order, and everything over a restart", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const manager = managerOf(desktop);
  const { keyboard } = desktop.page;

  await desktop.chooseFromPetMenu("Companion activity", "Quiet");
  await desktop.chooseFromPetMenu("Character and display", "Companion size", "Large · 130%");
  // 130 % of 300 × 350 pixels: 300 × 1.3 = 390 and 350 × 1.3 = 455.
  await expect.poll(() => desktop.windowElement("pet").boundingBox()).toMatchObject({ width: 390, height: 455 });

  await desktop.chooseFromPetMenu("Choose companion", "Create a new companion…");
  await manager.window.locator("input:focus").waitFor();
  // Runs inside the manager's frame, so `innerHeight` is the height of that window and not of the
  // desktop.
  const isInSight = (element: HTMLElement) => element.getBoundingClientRect().bottom < innerHeight;
  expect(await manager.window.getByRole("button", { name: "Create companion" }).evaluate(isInSight)).toBe(true);
  // A name of blanks is refused. The next name is typed without another click, so the focus must
  // have stayed in the field.
  await keyboard.type("   \n");
  await manager.window.getByRole("alert").getByText("Enter a name using 1–24 characters.").waitFor();
  await keyboard.type("Pepper\n");
  await manager.says("Pepper is ready.");
  await manager.card("Pepper").getByText("Here now").waitFor();
  // A new companion has no character, so the creator opens for it; the manager's button leads back there.
  await desktop.closeWindow("import");
  await manager.window.getByRole("button", { name: "Give it a new look" }).press("Enter");
  await previewCanvas(desktop.window("import"), { "assets-ready": "true" }).waitFor();
  await press(desktop.window("import"), "Apply standard-face");
  await desktop.windowElement("import").waitFor({ state: "detached" });
  await manager.window.getByRole("status").getByText("Pepper is ready.").waitFor({ state: "detached" });
  for (const name of ["My companion", "Pepper"]) await manager.card(name).locator("canvas[data-painted]").waitFor();

  await manager.press("Pepper", "Rename");
  await manager.card("Pepper").getByRole("textbox").fill("Mochi");
  await keyboard.press("Enter");
  await manager.says("The new name is saved.");
  // The card is looked up by its new name, and the focus must be back on the button that began the
  // renaming.
  await manager.card("Mochi").locator("button:focus", { hasText: "Rename" }).waitFor();

  await manager.press("My companion", "Bring to desktop");
  await manager.card("My companion").getByText("Here now").waitFor();
  await manager.card("My companion").locator("h2:focus").waitFor();
  await manager.card("My companion").getByTitle("Make another companion your Echomate first").waitFor();
  await manager.press("Mochi", "Archive");
  await expect.poll(manager.names).toEqual(["My companion"]);
  await manager.card("Archived companions").locator(":focus", { hasText: "Mochi" }).waitFor();
  // Works as long as one companion is archived: with two, the name “Restore” would fit two
  // buttons, and Playwright refuses to choose.
  await manager.press("Archived companions", "Restore");
  await manager.says("The companion is back in your cast.");
  await manager.card("Mochi").locator("h2:focus").waitFor();

  await manager.press("Mochi", "Make Echomate");
  await manager.card("Mochi").getByText("Uses your Velmora long-term memory").waitFor();
  await manager.card("Mochi").locator("h2:focus").waitFor();

  const backups = join(desktop.folder, "backups");
  await mkdir(backups);
  await manager.press("Mochi", "Export");
  await desktop.chooseFolder(backups);
  await manager.says(`Companion data exported to: ${backups}`);

  const importBackup = manager.window.getByRole("button", { name: "Import backup", disabled: false });
  await importBackup.press("Enter");
  // The parent folder is chosen first, to see it refused: the backup is a folder within it.
  await desktop.chooseFolder(backups);
  await manager.window.getByRole("alert").getByText("That folder isn’t a companion backup.").waitFor();
  await importBackup.press("Enter");
  // The folder holds one entry, the export, so spreading the list gives its path. Two entries
  // would be joined into one nested path.
  await desktop.chooseFolder(join(backups, ...(await readdir(backups))));
  await manager.says("The backup was imported and moved to the desktop.");
  // Read before the language changes and compared after the restart, so that the order counts too.
  // The three are the first companion, Mochi and the imported one.
  const names = await manager.names();
  expect(names).toHaveLength(3);

  await manager.window.getByRole("combobox", { name: "Language" }).selectOption("Français");
  await manager.window.getByRole("heading", { name: "Choisissez votre compagnon" }).waitFor();
  await desktop.closeWindow("pets");
  await desktop.chooseFromPetMenu(/compagnon$/, "My companion");
  // While the call fails, the snapshot is null. Both ids would then be undefined and thus equal,
  // so null has to be ruled out by itself.
  await expect
    .poll(() =>
      desktop.callBridge<{ activePetId: string; pets: { id: string }[] }>("pet", "getPetProfiles").catch(() => null),
    )
    .toSatisfy((snapshot) => snapshot?.activePetId === snapshot?.pets[0]?.id && snapshot !== null);

  await desktop.restart();
  expect(await desktop.callBridge("pet", "getPetBehaviorMode")).toBe("quiet");
  await expect.poll(() => desktop.windowElement("pet").boundingBox()).toMatchObject({ width: 390, height: 455 });
  // The menu is searched by its French words, so this also shows that the language outlived the
  // restart.
  await desktop.chooseFromPetMenu(/compagnon$/, /^Gérer/);
  await expect.poll(manager.names).toEqual(names);
  await manager.card("My companion").getByText("Déjà là").waitFor();
});

it("does again what the open manager is asked for, also after its page has crashed", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER, viewport: { width: 1100, height: 600 } });
  const manager = desktop.window("pets");
  const askForTrophies = () => desktop.callBridge("pet", "openPetManager", "trophies");
  // The frame is fetched at each call, so that a poll doesn't hold on to one that has been
  // replaced.
  const scrolled = async () => (await desktop.frame("pets")).evaluate(() => scrollY);
  await askForTrophies();
  await expect.poll(scrolled).toBeGreaterThan(0);

  // Without “instant”, a smooth scroll could still be under way, and the next poll would take the
  // old position for an answer to the new request.
  await (await desktop.frame("pets")).evaluate(() => scrollTo({ top: 0, behavior: "instant" }));
  await askForTrophies();
  await expect.poll(scrolled).toBeGreaterThan(0);

  await desktop.page.evaluate(() => window.desktop.killRenderer("pets"));
  await desktop.windowElement("pets").waitFor({ state: "detached" });
  await askForTrophies();
  await manager.getByRole("heading").first().waitFor();
});
