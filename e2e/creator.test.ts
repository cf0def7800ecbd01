/*
 * Designs companions in the character creator without photos, and checks that the screens, the
 * drawer and the desktop agree. The first four tests share one desktop, so those that resize or
 * open the creator put things back at their end. The longest test dresses a companion, sends her
 * face through the clipboard as a code and measures the preview, and that measurement is then the
 * yardstick for the desktop after applying, after a restart and after discarded changes. The last
 * test needs other stored files and so opens a desktop of its own.
 */
import { expect, it } from "vitest";
import { decodeFaceCode } from "../src/character/face/face-code";
import type { CharacterProject } from "../src/character/project/character-project";
import { templateById } from "../src/character/templates/template-catalog";
import { freshDraft, projectOfDraft } from "../src/template-editor/character-draft";
import { openCreator, press, previewCanvas, QUIET_USER, shareOf } from "./creator-probes";
import { openDesktop, shareDesktop } from "./desktop.fixture";
import { petCanvas } from "./pet-probes";

/**
 * The first color must show up on the finished companion and the second must be gone. `shareOf`
 * accepts a deviation of up to 13 levels per channel, so shading doesn't have to match exactly.
 */
const CHESTNUT_SKIN = "#7d4932";
const PLUSH_SKIN = "#f7d5bb";

const getDesktop = shareDesktop({ files: QUIET_USER });

it("hands the focus on to the heading of each screen that it leads to", async () => {
  const desktop = await getDesktop();
  const creator = await openCreator(desktop);
  // Both conditions have to hold for the same element: the heading itself has the focus, not
  // something near it.
  const arriveAt = (name: string) => creator.getByRole("heading", { name }).and(creator.locator(":focus")).waitFor();
  await press(creator, "Photo");
  await press(creator, "Person photo");
  await arriveAt("Create a desktop companion from a person photo");
  await press(creator, "Back");
  await arriveAt("Who would you like to bring to your desktop?");
  await press(creator, "Ultra Video");
  await arriveAt("Create a video character");
  await press(creator, "Back");
  await arriveAt("Character creator");
  await desktop.closeWindow("import");
});

it("brings all groups of actions within a mouse's reach in the smallest window", async () => {
  const desktop = await getDesktop();
  const creator = await openCreator(desktop);
  // `!important` is needed to win over the size that the window sets on its own element.
  const style = 'section:has(> [data-window="import"]) { width: 860px !important; height: 680px !important }';
  const size = await desktop.page.addStyleTag({ content: style });
  const groups = creator.getByRole("group", { name: "Action categories" });
  // The middle counts because a mouse can then hit the button. With left 700 and width 80 the
  // middle is 740, which is out of reach if the row ends at 720.
  const middleIsInSight = (button: HTMLElement) => {
    const { left, width } = button.getBoundingClientRect();
    return left + width / 2 < button.parentElement!.getBoundingClientRect().right;
  };
  const last = groups.getByRole("button").last();
  // Makes sure that the window is narrow enough: if the last group were in sight from the start,
  // the test would prove nothing.
  expect(await last.evaluate(middleIsInSight)).toBe(false);
  // Choosing one group has to move the row on, so that the next one comes within reach.
  for (const name of ["Ongoing life", "Refined frames"]) {
    const group = groups.getByRole("button", { name });
    await expect.poll(() => group.evaluate(middleIsInSight)).toBe(true);
    // Clicked by script, since Playwright's own click would first scroll the button into sight and
    // so do the page's work for it.
    await group.evaluate((button: HTMLElement) => button.click());
  }
  await expect.poll(() => last.evaluate(middleIsInSight)).toBe(true);
  // The desktop is shared, so the forced size must not remain for the next test.
  await size.evaluate((element: HTMLStyleElement) => element.remove());
  await desktop.closeWindow("import");
});

it("shows all of the example photos on a low screen", async () => {
  const desktop = await getDesktop();
  const creator = await openCreator(desktop);
  const content = 'section:has(> [data-window="import"]) { width: 1216px !important; height: 556px !important }';
  const size = await desktop.page.addStyleTag({ content });
  await press(creator, "Ultra Video");
  const photos = creator.getByRole("figure");
  // Needed before measuring: with no figures, `Math.min()` gives Infinity, and the check would
  // pass on an empty screen.
  await photos.last().waitFor();
  // The distance from the top of the row to each figure. A figure at 112 in a row that begins at
  // 100 has 12 pixels; a negative number would mean that it sticks out at the top.
  const roomsAbove = () =>
    photos.evaluateAll((figures) =>
      figures.map((figure) => figure.getBoundingClientRect().top - figure.parentElement!.getBoundingClientRect().top),
    );
  await expect.poll(async () => Math.min(...(await roomsAbove()))).toBeGreaterThan(0);
  await size.evaluate((element: HTMLStyleElement) => element.remove());
  await desktop.closeWindow("import");
});

it("makes a companion of one's own, who then stands on the desktop, also after a restart", async () => {
  const desktop = await getDesktop();
  const creator = await openCreator(desktop);
  const drawer = creator.getByRole("dialog");

  // The second click of a double click finds a shield under the pointer, and leaves it alone.
  await creator.getByRole("button", { name: "Shields" }).dblclick();
  await drawer.getByText("Shields and guard").waitFor();
  expect(await drawer.getByText("Equipped").count()).toBe(0);
  await drawer.getByRole("button", { name: "Done" }).click();
  await drawer.waitFor({ state: "detached" });

  // An outfit, a hairstyle, a brooch and glasses are chosen in turn, which makes the four items
  // counted below.
  await press(creator, "Violet Fashion Companion");
  await press(creator, "Outfits");
  await press(drawer, "Glacier future");
  await press(drawer, "Hairstyles");
  await press(drawer, "Twin tails");
  await press(drawer, "Accessories");
  await press(drawer, "Quartz brooch");
  await press(drawer, "Eyewear");
  await press(drawer, "Crystal half rim");
  // The list of all that she wears leaves the title its line.
  await creator.getByText("4 items selected").waitFor({ state: "attached" });
  const title = creator.locator("h2", { hasText: "Edit appearance" }).first();
  // Less than 25 pixels leaves room for one line, so the title has not been wrapped.
  expect((await title.boundingBox())!.height).toBeLessThan(25);
  await press(drawer, "No eyewear");
  await press(drawer, "Color");
  // Escape in a text field leaves the field, and only the next one the drawer.
  await drawer.getByLabel("Enter a hexadecimal color").fill("3aa66e");
  // Leaving the field must also take over what was typed: the color turns up among the recent
  // ones, with a # and in capitals.
  await desktop.page.keyboard.press("Escape");
  await drawer.getByRole("button", { name: "Recent #3AA66E" }).waitFor();
  await desktop.page.keyboard.press("Escape");
  await drawer.waitFor({ state: "detached" });

  await press(creator, "Face designer");
  await press(creator, "Overall presets");
  await press(drawer, "Sweet idol");
  await press(drawer, "Chestnut");
  await press(drawer, "Next");
  await press(drawer, "Furious");
  // Undo is pressed on the chosen button itself, so the key reaches the creator's frame. The
  // expression must be off again and thus stay out of the code that is copied below.
  await drawer.getByRole("button", { name: "Furious", pressed: true }).press("Control+z");
  await drawer.getByRole("button", { name: "Furious", pressed: false }).waitFor();
  await press(drawer, "Done");

  await press(creator, "Design code");
  await press(creator, "Copy current design");
  await creator.getByText("The current face design code was copied.").waitFor();
  const code = await (await desktop.frame("import")).evaluate(() => navigator.clipboard.readText());
  // Changes the face between copying and importing. Otherwise an import that did nothing would go
  // unnoticed.
  await press(creator, "✦ Randomize face");
  const codeField = creator.getByRole("textbox", { name: "Face design code" });
  // A code cut off after 40 characters must be refused before the whole one is accepted.
  await codeField.fill(code.slice(0, 40));
  await press(creator, "Import code");
  await creator.getByText("The design code is invalid or damaged.").waitFor();
  await codeField.fill(code);
  await press(creator, "Import code");

  // These values become part of the selector for the preview and for the pet, so a canvas is found
  // only if it wears this outfit and hairstyle.
  const worn = { costume: "glacier-future", hairstyle: "mist-lavender-twin-tails", "assets-ready": "true" };
  await press(creator, "Wave");
  // Measured when the wave is over, so that the pose is comparable with the pet's.
  await creator.getByText("Preview complete.").waitFor();
  const previewed = await shareOf(previewCanvas(creator, worn), CHESTNUT_SKIN);
  // Rules out a comparison of two empty results later.
  expect(previewed).toBeGreaterThan(0.04);

  await press(creator, "Save face and apply companion");
  await desktop.windowElement("import").waitFor({ state: "detached" });

  // One digit of precision allows a difference below 0.05: with 0.12 in the preview, 0.08 on the
  // desktop passes. The plush color gets a strict limit of its own, and the stored project must
  // hold the same face as the code.
  async function expectHerOnTheDesktop() {
    const pet = petCanvas(desktop, worn);
    await expect.poll(() => shareOf(pet, CHESTNUT_SKIN)).toBeCloseTo(previewed, 1);
    expect(await shareOf(pet, PLUSH_SKIN)).toBeLessThan(0.008);
    expect(await desktop.callBridge<CharacterProject>("pet", "getCharacterProject")).toMatchObject({
      templateFace: {
        faceSource: "face-builder",
        faceBuilder: decodeFaceCode(code),
        appearance: { accentColor: "#3aa66e" },
      },
    });
  }
  await expectHerOnTheDesktop();
  await desktop.restart();
  await expectHerOnTheDesktop();
  // The creator was closed before the restart and must not come back with it.
  expect(await desktop.windowElement("import").count()).toBe(0);

  // The window is a new one, but `creator` and `drawer` still find their way into it.
  await openCreator(desktop);
  await press(creator, "Detective Companion");
  await press(creator, "Apply standard-face companion");
  // Declining leaves the creator open with its changes, so closing it has to ask once more, this
  // time in the desktop's page and not in the creator's frame.
  await press(creator.getByRole("dialog", { name: "Replace the present look?" }), "Not yet");
  await desktop.pressClose("import");
  await desktop.page.getByRole("button", { name: "Discard changes" }).click();
  await expectHerOnTheDesktop();
});

it("opens a stored animal on F2, with nothing that would do nothing to it", async () => {
  // Made through the editor's own draft, so the stored file has the form that the creator would
  // save.
  const kitten = projectOfDraft(freshDraft(templateById("pet-kitten-v1")), new Date());
  const desktop = await openDesktop({ files: { ...QUIET_USER, "pet-project.json": kitten } });
  const { x, y } = await desktop.pointAtPet();
  // The click comes before F2 so that the key goes to the pet.
  await desktop.page.mouse.click(x, y);
  await desktop.page.keyboard.press("F2");
  const creator = desktop.window("import");
  await creator.getByRole("heading", { name: "Violet-Bell Kitten" }).waitFor();
  // `count` doesn't wait. Only after the kitten's heading has appeared does a 0 mean that the
  // section is left out, and not that the window is still empty.
  expect(await creator.getByRole("heading", { name: "Edit appearance" }).count()).toBe(0);

  await press(creator, "Dig");
  await creator.getByText("Previewing Dig").waitFor();
  await press(creator, "Face designer");
  await press(creator, "Feature details");
  const features = creator.getByRole("navigation", { name: "Face features" }).getByRole("button");
  // The list is compared as a whole, so a feature that has no effect on an animal would fail the
  // test, as would another order.
  expect(await features.allTextContents()).toEqual(["Eyebrows", "Eyelashes", "Eyes", "Pupils"]);
});
