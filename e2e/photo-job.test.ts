import { expect, test } from "vitest";
import { openCloud } from "../services/cloud/stand-in.fixture";
import { PHOTO_ACTION_PACK_ACTIONS } from "../src/character/photo/photo-actions";
import { toPngDataUrl } from "../src/companions/files/main/data-url";
import { drawPerson } from "../tools/drawn/person";
import { QUIET_USER } from "./creator-probes";
import type { Desktop } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { filmPet, menuPathTo, petCanvas } from "./pet-probes";

const PATIENTLY = { timeout: 90_000 };

async function openImportWindow(desktop: Desktop) {
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  await desktop.chooseFromTray("Change / create character");
  return desktop.window("import");
}

test("an action pack is bought on a click, outlives a killed process without paying twice, and plays", async () => {
  const cloud = await openCloud();
  const env = { ...cloud.env, HOBNEST_PHOTO_PROVIDER_URL: "" };
  const desktop = await openDesktop({ files: QUIET_USER, env });
  await openImportWindow(desktop);
  const [photo, cutout] = ["room", "none"].map((background) => toPngDataUrl(drawPerson(0, { background })));
  await desktop.callBridge("import", "beginPhotoProduction", photo, cutout);
  await desktop.closeWindow("import");

  let creator = await openImportWindow(desktop);
  await creator.getByText("Qwen action pack: waiting (about $0.229)").waitFor();
  expect(cloud.paid).toEqual([]);
  // Four orders go through, and the fifth waits on a promise that never settles. The count
  // therefore rests at five, with one order paid but unanswered, when the process is killed.
  cloud.failNext("none", "none", "none", "none", { until: () => new Promise(() => {}) });
  await creator.getByRole("button", { name: "Make the missing poses (8) · about $0.229" }).click();
  await expect.poll(cloud.paidItems, PATIENTLY).toHaveLength(5);
  await desktop.quit("SIGKILL");

  await desktop.start();
  creator = await openImportWindow(desktop);
  await creator.getByText("Qwen action pack: 7/8, partly playing").waitFor(PATIENTLY);
  await creator.getByText("A picture never arrived").waitFor();
  const everyAction = PHOTO_ACTION_PACK_ACTIONS.map((id) => `action:${id}`);
  // Five orders from before the kill and three from after it make eight, with none repeated: the
  // lost pose isn't ordered again by itself.
  expect(cloud.paidItems()).toEqual(everyAction);

  // One pose of eight at about $0.229 comes to about $0.029.
  await creator.getByRole("button", { name: "Make the missing poses (1) · about $0.029" }).click();
  await creator.getByText("Qwen action pack: 8/8, playing").waitFor(PATIENTLY);
  expect(cloud.paidItems()).toEqual([...everyAction, "action:kneel"]);

  // The pose that came last, without a restart.
  await desktop.closeWindow("import");
  await petCanvas(desktop, { figure: "sprite idle" }).waitFor();
  const film = await filmPet(desktop);
  await desktop.chooseFromPetMenu(...menuPathTo("kneel", "en"));
  await expect.poll(async () => (await film()).map(({ figure }) => figure), PATIENTLY).toContain("sprite kneel");
  expect(desktop.pageErrors).toEqual([]);
});
