/*
 * Uses the control panel as a user does: by keyboard in French, with a mistyped code, and by
 * playing what it offers for three kinds of character. The pet's own window is the witness in the
 * first test, where a film of its states shows that an action chosen in the panel was played. The
 * last test works within the page instead, and judges by the attributes that the panel sets on its
 * tiles.
 */
import { expect, it } from "vitest";
import { photoCharacter } from "../sheets/kit/photo-character";
import { createTemplateFaceCharacterProject } from "../src/character/project/project-creators";
import { filesOfPhoto, RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { hasFocus, openPanel, tabTo } from "./panel-probes";
import { filmPet, petCanvas } from "./pet-probes";

const now = new Date();

it("resizes the companion and plays a searched action by keyboard alone", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER, locale: "fr", random: 0.6 });
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  // Started before the panel opens, so that a dance which is over by the time of the check still
  // counts.
  const film = await filmPet(desktop);
  const panel = await openPanel(desktop);
  const { keyboard } = desktop.page;
  // Gives the Tab presses that follow a known place to start from.
  await panel.getByRole("combobox").focus();

  await tabTo(panel.getByRole("slider"));
  await keyboard.press("ArrowRight");
  // One press of the arrow key leads to 105 % of the pet's 300 pixels: 300 × 1.05 = 315.
  await expect.poll(async () => (await desktop.windowElement("pet").boundingBox())?.width).toBe(315);

  const browse = panel.getByRole("button", { name: "Toutes les actions" });
  await tabTo(browse);
  await keyboard.press("Enter");
  await panel.getByRole("dialog").waitFor();
  // Nothing is focused by the test here: the dialog itself must have put the focus into its search
  // field.
  await keyboard.type("danser");
  await tabTo(panel.getByRole("button", { name: "Danser" }));
  await keyboard.press("Enter");
  await expect.poll(async () => (await film()).some(({ state }) => state === "dance")).toBe(true);
  await keyboard.press("Escape");
  await panel.getByRole("dialog").waitFor({ state: "detached" });
  // Closing the dialog must hand the focus back to the button that opened it.
  await expect.poll(() => hasFocus(browse)).toBe(true);

  await desktop.closeWindow("control-panel");
  await desktop.chooseFromTray(/commandes/i);
  // After reopening, the action played last comes first.
  await expect.poll(() => panel.locator("[data-state]").first().getAttribute("data-state")).toBe("dance");
  // A difference of 0 means that the page can't be scrolled sideways, even with the French labels.
  expect(await panel.locator("html").evaluate((page) => page.scrollWidth - page.clientWidth)).toBe(0);
});

it("brings into sight what is wrong with a mistyped code", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const panel = await openPanel(desktop);
  await panel.getByRole("textbox").fill("MISTYPED");
  await desktop.page.keyboard.press("Enter");
  const problem = panel.getByRole("alert").filter({ hasText: "That code is wrong" });
  await problem.waitFor();
  // Polled, since the alert may be there before the page has scrolled to it.
  await expect.poll(() => problem.evaluate((note) => note.getBoundingClientRect().bottom <= innerHeight)).toBe(true);
});

// Each row has a name, the least number of different actions and a function for the files. A
// function, so that a character is made when its own test runs.
it.each([
  ["a doll", 75, async () => ({})],
  [
    "a chick",
    34,
    async () => ({ "pet-project.json": createTemplateFaceCharacterProject({ now, templateId: "pet-chick-v1" }) }),
  ],
  ["a photo", 95, async () => filesOfPhoto(await photoCharacter())],
])("plays every entry that it offers for %s", async (_name, count, character) => {
  // The character's files are spread last and so win over a returning user's file of the same
  // name.
  const desktop = await openDesktop({ files: { ...RETURNING_USER, ...(await character()) }, random: 0.6 });
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  const panel = await openPanel(desktop);
  // It plays them all the same, without loading and drawing the pictures of a hundred actions.
  await desktop.chooseFromTray("Hide companion");
  await panel.getByRole("button", { name: "Browse all actions" }).click();
  // From inside the page: a hundred clicks from outside would take minutes.
  const outcomes = await panel.getByRole("dialog").evaluate(async (dialog) => {
    // Searches anew at each call, because a press on a group or page changes which tiles there
    // are.
    const all = (selector: string) => [...dialog.querySelectorAll<HTMLElement>(selector)];
    // Gives the page at least one task to answer in. For a tile, which has a `data-state`, it goes
    // on waiting while the button is marked as disabled; other buttons need just the one task.
    const press = async (button: HTMLElement) => {
      button.click();
      const turn = window.countTurns(10_000, `the answer to “${button.textContent}”`);
      do {
        turn();
        await new Promise((resolve) => setTimeout(resolve));
      } while (button.dataset.state && button.ariaDisabled === "true");
    };
    // Keyed by state, so an action found in two groups counts once, with its latest result.
    const played: Record<string, boolean> = {};
    for (const next of all("nav > :last-child")) {
      // The button is pressed before the groups are gone through. So the page on which it becomes
      // disabled is still played, and the loop ends after it.
      for (const turn = window.countTurns(100, "the last page"); next.ariaDisabled !== "true"; turn()) {
        await press(next);
        for (const group of all("nav [aria-pressed]").slice(1)) {
          await press(group);
          for (const tile of all("[data-state]")) {
            await press(tile);
            played[tile.dataset.state!] = tile.ariaCurrent === "true";
          }
        }
      }
    }
    return played;
  });
  // Without this lower bound, a dialog that showed no tiles would pass the next check with an
  // empty list.
  expect(Object.keys(outcomes).length).toBeGreaterThanOrEqual(count);
  expect(Object.keys(outcomes).filter((state) => !outcomes[state])).toEqual([]);
});
