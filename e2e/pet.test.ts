/*
 * Plays with companions through pointer, keys and menus, and judges them by a film of their canvas
 * and by the place of their window. `watchPet` starts that film, and its `frameWhere` searches
 * onward from the last frame found, so the order of the calls is the order in which things have to
 * happen. Test by test, the desktops come from `getDefaultPet` or `getStage`, which is why places
 * are compared with a `home` measured on the spot and held keys are let go. The test that closes
 * the companion stands last among those that use `getDefaultPet`.
 */
import { describe, expect, it } from "vitest";
import { photoOfTemplate } from "../sheets/kit/photo-character";
import type { CharacterProject } from "../src/character/project/character-project";
import {
  createPhotoCharacterProject,
  createTemplateFaceCharacterProject,
} from "../src/character/project/project-creators";
import { TEMPLATE_ORDER } from "../src/character/templates/template-catalog";
import { FASHION_GIRL_TEMPLATE_ID } from "../src/character/templates/template-ids";
import type { RenderSurfaceReport } from "../src/companions/presence/render-surface";
import { createPetEntry, type PetProfileEntry } from "../src/companions/profiles/pet-profile";
import { greetingStateForSpecies, walkStateForSpecies } from "../src/pet-window/behavior/species-states";
import { statusLine } from "../src/pet-window/bubble/status-line";
import type { DesktopLocale } from "../src/shell/locale";
import { type Desktop, type DesktopOptions, RETURNING_USER } from "./desktop";
import { openDesktop, shareDesktop } from "./desktop.fixture";
import { filmPet, menuPathTo, type PetFrame, paintsDuring, petCanvas } from "./pet-probes";

const now = new Date();

/** Films the companion on the desktop, once it is drawn. */
async function watchPet(desktop: Desktop) {
  // Filming starts only once there is something to see. An empty frame at the start would fail the
  // check that the companion never blinks out.
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  const film = await filmPet(desktop);
  // Index of the frame found last. The search begins with that very frame, so it may serve twice
  // if it also fits the next wish.
  let seen = 0;
  /** Waits for a frame after the last one that was found. */
  async function frameWhere(wanted: Partial<PetFrame>, fits: (frame: PetFrame) => boolean = () => true) {
    // Only the fields that are named have to match; what needs a range goes into `fits`.
    const matcher = expect.objectContaining(wanted);
    const isWanted = (frame: PetFrame, index: number) => index >= seen && matcher.asymmetricMatch(frame) && fits(frame);
    // Each try looks through the film so far, not at the canvas of the moment, so a short action
    // is found even after it has ended.
    await expect.poll(async () => (await film()).some(isWanted), { message: JSON.stringify(wanted) }).toBe(true);
    // The film only grows at its end, so this finds the same frame that ended the wait.
    seen = (await film()).findIndex(isWanted);
  }
  return { film, frameWhere };
}

/**
 * The caller's files come last and replace those of the returning user that have the same name.
 */
const calmUser = (files: DesktopOptions["files"]) => ({ random: 0.6, files: { ...RETURNING_USER, ...files } });

const placeOf = async (desktop: Desktop) => (await desktop.windowElement("pet").boundingBox())!;
const bubbleOf = (desktop: Desktop) => desktop.window("pet").locator("[data-status-bubble] p");

/** Runs in the desk's page. Lists the scales at which the companion's page says from now on that it has drawn. */
function listDrawnScales(): number[] {
  const { connection } = window.desktop;
  // Bound, because the original is called on its own below and would otherwise lose its `this`.
  const send = connection.send.bind(connection);
  const scales: number[] = [];
  connection.send = (message) => {
    // Only listens in: every message is still passed on, or the window would wait for a report
    // that never comes.
    if (message.type === "send" && message.channel === "pet-render-surface-ready")
      scales.push((message.values[0] as RenderSurfaceReport).scale);
    send(message);
  };
  // The caller keeps a handle to this very array, so scales that are added later can be read
  // through it.
  return scales;
}

/** Upright in the middle of its window, with its feet on the ground. */
const stands = ({ left, right, top, bottom }: PetFrame) => left > 50 && right < 250 && top < 120 && bottom >= 325;
/**
 * Reaches to within 30 units of both sides of the stage, as a scene or a lying figure does.
 */
const spansTheWindow = ({ left, right }: PetFrame) => left < 30 && right > 270;

/** A character lying directly in the user-data folder becomes the first companion's. */
const getDefaultPet = shareDesktop(calmUser({}));
/**
 * Needed twice: as the file on the desktop and for finding the way through that character's menu.
 */
const FASHION_GIRL = createTemplateFaceCharacterProject({ now, templateId: FASHION_GIRL_TEMPLATE_ID });

// Each row brings a function and not a desktop, so that a desktop is opened only when its row
// runs.
it.each<[DesktopLocale, CharacterProject, () => Promise<Desktop>]>([
  ["en", RETURNING_USER["pet-project.json"], getDefaultPet],
  ["ja", FASHION_GIRL, () => openDesktop({ locale: "ja", ...calmUser({ "pet-project.json": FASHION_GIRL }) })],
])("lives a day on a desktop in %s", async (locale, project, getDesktop) => {
  const desktop = await getDesktop();
  const { film, frameWhere } = await watchPet(desktop);
  const { mouse, keyboard } = desktop.page;
  // The labels depend on the language and the character, so the path is worked out from the same
  // two that the desktop was given.
  const ask = (state: string) => desktop.chooseFromPetMenu(...menuPathTo(state, locale, project));
  await frameWhere({ state: "idle" }, stands);

  // Dragged: the window follows the pointer exactly.
  const home = await placeOf(desktop);
  const grip = await desktop.pointAtPet();
  await mouse.down();
  await mouse.move(grip.x - 200, grip.y - 120, { steps: 8 });
  // Looked for while the button is still down, since letting go ends the drag.
  await frameWhere({ state: "drag" }, stands);
  await mouse.up();
  await expect.poll(() => placeOf(desktop)).toMatchObject({ x: home.x - 200, y: home.y - 120 });
  await frameWhere({ state: "idle" }, stands);

  // Walked to the left, along one line.
  await keyboard.down("ArrowLeft");
  await frameWhere({ state: "walk", figure: "sprite run-right mirrored" }, stands);
  // The drag has already moved the window by 200, so this asks for more than 40 pixels of walking.
  await expect.poll(async () => (await placeOf(desktop)).x).toBeLessThan(home.x - 240);
  await keyboard.up("ArrowLeft");
  await frameWhere({ state: "idle" }, stands);
  expect((await placeOf(desktop)).y).toBe(home.y - 120);

  // Each action with what its frames must look like. A crawling figure has its top below 120,
  // where `stands` wants it above. On the chair it must be wider than 170 of the stage's 300
  // units.
  const actions: [string, (frame: PetFrame) => boolean][] = [
    ["exprHeartEyes", stands],
    ["salute", (frame) => stands(frame) && frame.figure === "sprite salute"],
    ["crawl", ({ top }) => top > 120],
    ["sit", ({ figure, left, right }) => figure.endsWith("chair") && right - left > 170],
    ["dance", stands],
  ];
  for (const [state, looksRight] of actions) {
    await ask(state);
    await frameWhere({ state }, looksRight);
  }

  await ask("readBook");
  // A whole scene is drawn here: more than 70% of the stage is solid, far more than a figure alone
  // would fill.
  await frameWhere({ state: "readBook" }, (frame) => spansTheWindow(frame) && frame.solid > 0.7);
  await expect.poll(() => bubbleOf(desktop).textContent()).toBe(statusLine("readBook", locale));

  await ask("sleep");
  // Stretched out over the width, with the upper part of the stage left empty.
  await frameWhere({ state: "sleep" }, (frame) => spansTheWindow(frame) && frame.top > 100);
  await desktop.pointAtPet();
  // A press without a move is a click and not a drag. It has to wake the sleeper, who then greets.
  await mouse.down();
  await mouse.up();
  await frameWhere({ state: "skeletalWave", figure: "sprite wave" }, stands);

  // It never blinked out, not for one frame.
  expect(Math.min(...(await film()).map(({ solid }) => solid))).toBeGreaterThan(0.08);
  // The attribute has to be missing altogether; even a count of 0 would fail.
  expect(await petCanvas(desktop).getAttribute("data-render-max-consecutive-failures")).toBeNull();
});

it("can't be walked off the screen", async () => {
  const desktop = await getDefaultPet();
  const { mouse, keyboard } = desktop.page;
  const home = await placeOf(desktop);
  await desktop.pointAtPet();
  await mouse.down();
  await mouse.up();
  // Both keys are held at once: the way down ends at the task bar, and the way to the right must
  // go on regardless.
  await keyboard.down("ArrowDown");
  await keyboard.down("ArrowRight");
  // It slides along the task bar.
  await expect.poll(async () => (await placeOf(desktop)).x).toBeGreaterThan(home.x + 150);
  // The window's lower edge may touch the upper edge of the task bar but not pass it.
  const { y, height } = await placeOf(desktop);
  expect(y + height).toBeLessThanOrEqual((await desktop.page.locator(".taskbar").boundingBox())!.y);
  // A key that stays down would remain pressed for whatever uses this page next.
  for (const key of ["ArrowDown", "ArrowRight"]) await keyboard.up(key);
});

it("changes its size, and draws nothing while the screen is locked", async () => {
  const desktop = await getDefaultPet();
  const { frameWhere } = await watchPet(desktop);
  await frameWhere({ state: "idle" }, stands);

  // Has to be in place before the first change of size, as it doesn't list earlier reports.
  const drawnScales = await desktop.page.evaluateHandle(listDrawnScales);
  // Both keep the shape of the 300 × 350 stage: 480 / 300 and 560 / 350 are 1.6, 390 / 300 and 455
  // / 350 are 1.3. These are the scales that must be reported.
  for (const [size, width, height] of [
    ["Extra large", 480, 560],
    ["Large", 390, 455],
  ] as const) {
    // Anchored at the start, so that "Large" can't pick "Extra large"; more text may follow the
    // name.
    await desktop.chooseFromPetMenu("Character and display", "Companion size", new RegExp(`^${size}`));
    await expect.poll(() => placeOf(desktop)).toMatchObject({ width, height });
    await expect.poll(() => petCanvas(desktop).getAttribute("width")).toBe(String(width));
    // Without this report, the window would come back only after a while.
    await expect.poll(() => drawnScales.jsonValue()).toContain(width / 300);
  }

  await desktop.page.evaluate('desktop.power("lock-screen")');
  // Repeated until 30 frames in a row pass without a paint, because the news of the lock takes a
  // moment to arrive.
  await expect.poll(() => paintsDuring(desktop, 30)).toBe(0);
  await desktop.page.evaluate('desktop.power("unlock-screen")');
  // Paints have to come back, which also shows that the count of 0 wasn't due to a probe that sees
  // nothing.
  await expect.poll(() => paintsDuring(desktop, 30)).toBeGreaterThan(0);

  await desktop.pointAtPet();
  await desktop.page.mouse.down();
  await desktop.page.mouse.up();
  await desktop.page.keyboard.press("Space");
  await desktop.choose("Close companion");
  await expect.poll(() => desktop.isRunning).toBe(false);
});

// Asynchronous because the bare companion's picture has to be made before the files can be listed.
describe("a cast of companions", async () => {
  const entryOf = (name: string) => createPetEntry(`pet-named-${name}`, name, now.toISOString());
  // The understudy is active at first, so that even the first of the cast is called in by a real
  // change.
  const [understudy, bare] = [entryOf("Understudy"), entryOf("Bare")];
  // Counting from 10 gives names of equal length up to 99, so none is the beginning of another.
  const cast = TEMPLATE_ORDER.map((template, index) => ({ template, entry: entryOf(`Number-${10 + index}`) }));
  const getStage = shareDesktop(
    calmUser({
      "pet-profiles.json": { activePetId: understudy.id, pets: [understudy, bare, ...cast.map(({ entry }) => entry)] },
      ...Object.fromEntries(
        cast.map(({ template, entry }) => [
          `pets/${entry.id}/pet-project.json`,
          createTemplateFaceCharacterProject({ now, templateId: template.id }),
        ]),
      ),
      [`pets/${bare.id}/pet-image.png`]: (await photoOfTemplate()).png,
      [`pets/${bare.id}/pet-project.json`]: createPhotoCharacterProject(now),
    }),
  );

  /** Puts another companion on the desktop. */
  async function callIn({ name }: PetProfileEntry) {
    const desktop = await getStage();
    // Whoever leaves is not to be taken for the next one, who gets a new page.
    await petCanvas(desktop, { "assets-ready": "true" }).evaluate((canvas) =>
      canvas.setAttribute("data-leaves", "true"),
    );
    await desktop.chooseFromPetMenu("Choose companion", name);
    // The marked canvas must be gone before `watchPet` looks for one that is ready, or it would
    // film the old one.
    await petCanvas(desktop, { leaves: "true" }).waitFor({ state: "detached" });
    return { desktop, ...(await watchPet(desktop)) };
  }

  it.each(cast)("stands, greets and walks as $template.id", async ({ template: { species = "human" }, entry }) => {
    const { desktop, frameWhere } = await callIn(entry);
    const { mouse, keyboard } = desktop.page;
    // Looser than `stands`, as not every species is upright. The film has cells of 5 units, so
    // `left > 0` and `right < 300` mean that the outermost columns are empty and nothing is cut
    // off.
    const isWhole = ({ solid, left, right, bottom }: PetFrame) =>
      solid > 0.1 && left > 0 && right < 300 && bottom > 300;
    await frameWhere({ state: "idle" }, isWhole);

    const { x, y } = await desktop.pointAtPet();
    await mouse.click(x, y);
    await frameWhere({ state: greetingStateForSpecies(species) }, isWhole);

    // Towards the middle of the screen, or the cast would end up at its edge.
    const home = await placeOf(desktop);
    const [key, direction] = home.x < 500 ? ["ArrowRight", 1] : ["ArrowLeft", -1];
    await keyboard.down(key);
    await frameWhere({ state: walkStateForSpecies(species) }, isWhole);
    // The sign is 0 until the window has moved, so the wait ends only with a step in the right
    // direction.
    await expect.poll(async () => Math.sign((await placeOf(desktop)).x - home.x)).toBe(direction);
    await keyboard.up(key);
  });

  it("rigs a bare picture, moves it, and shows it on the rig editor's page", async () => {
    const { desktop, film, frameWhere } = await callIn(bare);
    await frameWhere({ state: "idle" }, stands);
    // Its files hold a picture and a project but no rig, so this waits until one has been made.
    await expect.poll(() => desktop.callBridge("pet", "getRigDocument")).toMatchObject({ rig: { species: "human" } });

    const jump = async () => {
      const { x, y } = await desktop.pointAtPet();
      await desktop.page.mouse.dblclick(x, y);
      await frameWhere({ state: "jump" });
      await frameWhere({ state: "idle" }, stands);
      // The lowest value over all jumps filmed so far, so another try can only improve it.
      // Standing feet are at 325 or below, and a value under 315 means that they have left the
      // ground.
      return Math.min(...(await film()).filter(({ state }) => state === "jump").map(({ bottom }) => bottom));
    };
    // A busy machine may not show a jump at its highest, so it is asked again.
    await expect.poll(jump).toBeLessThan(315);

    await desktop.page.keyboard.press("F2");
    const editor = desktop.window("rig-editor");
    await editor.getByRole("button", { name: "Save and apply" }).waitFor();
    // On a slow machine the pet's page improves the rig only now.
    await editor.getByText(/Project loaded|The project is up to date/).waitFor();
    await editor.getByRole("button", { name: "Close" }).click();
    await desktop.windowElement("rig-editor").waitFor({ state: "detached" });
  });
});
