import { expect, it } from "vitest";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { coverage, petCanvas } from "./pet-probes";

const EQUIPMENT = ["All actions", "Equipment and weapons"];
/** At the height of the chest, further to the left than the detective's arm reaches. */
const BESIDE_HER = { x: 20, y: 200, width: 50, height: 80 };

it("attacks and blocks from the pet's menu, and puts the weapon away again", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const idle = petCanvas(desktop, { "assets-ready": "true", state: "idle" });
  await idle.waitFor();

  await desktop.chooseFromPetMenu(...EQUIPMENT, "Armoury", "Hammers", "Great Thunder Hammer", "Attack left");
  await expect.poll(() => coverage(desktop, BESIDE_HER), { interval: 10, timeout: 5000 }).toBeGreaterThan(0.1);
  await idle.waitFor();
  await expect.poll(() => coverage(desktop, BESIDE_HER)).toBe(0);

  const blocking = petCanvas(desktop, { state: "shield:royal-kite-shield:block" }).waitFor();
  await desktop.chooseFromPetMenu(...EQUIPMENT, "Shields", "Royal Kite Shield", "Block");
  await blocking;
  await idle.waitFor();
});
