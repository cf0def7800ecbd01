/*
 * Brings a drawn dog to the desktop by two roads, once through the creator's windows and once from
 * stored files, and puts both through the same checks. Each road is a function that returns an
 * open desktop, so the test itself doesn't know which one was taken. From there it films the
 * canvas and compares the later frames with the floor on which the dog stood at rest.
 */
import { expect, test } from "vitest";
import { createTemplateFaceCharacterProject } from "../src/character/project/project-creators";
import { drawnAnimalCharacter } from "../src/photo/animal/window/drawn-animal.fixture";
import { FETCHED_MODELS } from "../src/photo/models/fetched-models";
import { drawAnimal } from "../tools/drawn/animals";
import { keypointNetwork } from "../tools/drawn/keypoint-network";
import { openCreator, QUIET_USER } from "./creator-probes";
import { type DesktopOptions, filesOfPhoto } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { filmPet, menuPathTo, type PetFrame, petCanvas } from "./pet-probes";
import { choosePhoto, nextButton, reachPhase } from "./photo-probes";

/** Its menu is that of every four-legged companion. */
const PUPPY = createTemplateFaceCharacterProject({ now: new Date(0), templateId: "pet-puppy-v1" });

/** With these files. It never hops of its own accord. */
const openWith = (files: DesktopOptions["files"]) => openDesktop({ files: { ...QUIET_USER, ...files }, random: 0.5 });

async function createFromPhoto() {
  // The keypoint network lies in the models folder from the start, so the pose can be found
  // without fetching anything.
  const desktop = await openWith({ [`models/${FETCHED_MODELS.animalPose}`]: keypointNetwork() });
  const creator = await openCreator(desktop);
  await creator.getByRole("button", { name: "Photo", exact: true }).click();
  await creator.getByRole("button", { name: "Pet photo" }).click();
  await choosePhoto(desktop, drawAnimal("dog"));
  await nextButton(creator, "start").click();
  await reachPhase(creator, "preview");
  await nextButton(creator, "commit").click();
  // The creator's window closes after the commit; only then is the desktop handed on.
  await desktop.windowElement("import").waitFor({ state: "detached" });
  return desktop;
}

const openStored = async () => openWith(filesOfPhoto(await drawnAnimalCharacter("dog", "right")));

test.each([
  ["goes from a photo to the desktop", createFromPhoto],
  ["that faces right comes from its files", openStored],
])("a dog %s, and stands, waves and walks", async (_road, open) => {
  const desktop = await open();
  // The figure is part of the wait, since another one may be shown while the rig is loading.
  await petCanvas(desktop, { state: "idle", figure: "skeleton animal" }).waitFor();

  const film = await filmPet(desktop);
  // Searches the whole film each time, from its first frame, so it proves that something was seen
  // but not in which order.
  const frameWhere = (state: string, holds: (frame: PetFrame) => boolean) =>
    expect
      .poll(async () =>
        (await film()).some((frame) => frame.state === state && frame.figure === "skeleton animal" && holds(frame)),
      )
      .toBe(true);
  // Longer than tall, with room between its legs, once the doll has faded.
  await frameWhere(
    "idle",
    ({ left, right, top, bottom, solid }) => right - left > 1.3 * (bottom - top) && solid < 0.15,
  );
  await desktop.chooseFromPetMenu(...menuPathTo("animalQuadPawWave", "en", PUPPY));
  await frameWhere("animalQuadPawWave", () => true);
  await petCanvas(desktop, { state: "idle" }).waitFor();
  // Taken from the newest frame, after the wave has ended and the dog is idle again.
  const floor = (await film()).at(-1)!.bottom;
  // Every filmed frame of the wave counts, not just one: the dog may neither hop nor sink while it
  // lifts a paw.
  for (const { bottom } of (await film()).filter(({ state }) => state === "animalQuadPawWave")) {
    // 5 units are one cell of the film, the smallest step that it can show.
    expect(Math.abs(bottom - floor)).toBeLessThanOrEqual(5);
  }

  const pet = desktop.windowElement("pet");
  const home = (await pet.boundingBox())!;
  const { x, y } = await desktop.pointAtPet();
  await desktop.page.mouse.click(x, y);
  await frameWhere("animalTailWag", () => true);
  await desktop.page.keyboard.down("ArrowLeft");
  await frameWhere("animalQuadWalk", ({ bottom }) => Math.abs(bottom - floor) <= 5);
  // The legs moving is not enough: the window itself has to travel more than 50 pixels to the
  // left.
  await expect.poll(async () => (await pet.boundingBox())!.x).toBeLessThan(home.x - 50);
});
