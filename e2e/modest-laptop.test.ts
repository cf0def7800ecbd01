// On what is left of 1920 × 1080 pixels at 175 %, and without a graphics card.
import type { Locator } from "playwright-core";
import { expect, test } from "vitest";
import { drawPerson } from "../tools/drawn/person";
import { QUIET_USER, shareOf } from "./creator-probes";
import { openDesktop } from "./desktop.fixture";
import { leaveGame, openGame } from "./game-probes";
import { choosePhoto, nextButton, reachPhase } from "./photo-probes";

/**
 * 1920 / 1.75 gives the width of 1097.
 */
const LAPTOP = { viewport: { width: 1097, height: 604 }, hasWebGL: false };
/**
 * The lowest 44 of the 604 pixels do not count as room for buttons.
 */
const WORK_AREA_HEIGHT = 560;

/** Clicks a button that nobody has to scroll to. On a busy machine a screen takes long to be ready. */
async function clickInSight(button: Locator): Promise<void> {
  await button.waitFor({ timeout: 90_000 });
  // Measured before the click, since a click scrolls to its target by itself and would hide the
  // problem. A button at 530 with a height of 32 ends at 562 and fails; one without a box gives
  // null, which fails too.
  const box = await button.boundingBox();
  expect(box && box.y + box.height, "the lower edge of the button").toBeLessThanOrEqual(WORK_AREA_HEIGHT);
  await button.click();
}

test("a new user finds every button of the guide and the creator", async () => {
  // Without files of an earlier user, the application starts with its welcome.
  const desktop = await openDesktop(LAPTOP);
  await clickInSight(desktop.window("welcome").getByRole("button", { name: "Try the local companion first" }));
  const guide = desktop.window("onboarding");
  for (let chapter = 1; chapter < 6; chapter++) {
    // The button has the same name in each chapter, so the chapter is awaited first. Otherwise two
    // clicks could fall into one chapter. The sixth has a button of its own, hence the loop ends
    // after five.
    await guide.getByText(`Chapter ${chapter} / 6`).waitFor();
    await clickInSight(guide.getByRole("button", { name: "Next" }));
  }
  await clickInSight(guide.getByRole("button", { name: "Got it—start companion" }));
  // Matches only once the button is enabled, so the wait covers the preparation of the face.
  await clickInSight(desktop.window("import").getByRole("button", { name: /^Apply standard-face/, disabled: false }));
  await desktop.windowElement("import").waitFor({ state: "detached" });
});

test("a person's photo is accepted, and the claw's beam is light", async () => {
  const desktop = await openDesktop({ ...LAPTOP, files: QUIET_USER, random: 0.5 });
  const game = await openGame(desktop, "claw");
  const cabinet = game.getByTestId("claw-game").locator("canvas").first();
  // The cabinet is measured only in the aiming phase, when the game is ready to be played.
  await game.locator('[data-testid="claw-game"][data-game-phase="aiming"]').waitFor();
  // Less than a tenth of a percent of the cabinet may be pure black, so a beam drawn in black
  // would show up here.
  expect(await shareOf(cabinet, "#000000")).toBeLessThan(0.001);
  await leaveGame(desktop);

  await desktop.chooseFromPetMenu("Character and display", "Edit template and face");
  const creator = desktop.window("import");
  await creator.getByRole("button", { name: "Photo", exact: true }).click();
  await creator.getByRole("button", { name: "Person photo" }).click();
  // The person is drawn by code before a busy background, so the test needs no real photo.
  await choosePhoto(desktop, drawPerson(0, { background: "busy" }));
  await nextButton(creator, "start").click();
  // Reaching the preview is the proof that the photo was accepted.
  await reachPhase(creator, "preview");
});
