/*
 * Plays a hammer blow and a shield block from the pet's menu and judges them by the frames that
 * `filmPet` gives. Filming has to begin before the first choice, since the checks look back at a
 * state that may already be over.
 */
import { expect, it } from "vitest";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { filmPet, petCanvas } from "./pet-probes";

const EQUIPMENT = ["All actions", "Equipment and weapons"];
const SMASH = "weapon:thunder-great-hammer:left";
const BLOCK = "shield:royal-kite-shield:block";

it("attacks and blocks from the pet's menu, and puts the weapon away again", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const idle = petCanvas(desktop, { "assets-ready": "true", state: "idle" });
  await idle.waitFor();
  const film = await filmPet(desktop);
  const framesOf = async (state: string) => (await film()).filter((frame) => frame.state === state);
  const play = async (state: string, ...labels: string[]) => {
    await desktop.chooseFromPetMenu(...EQUIPMENT, ...labels);
    // She may still be idle right after the choice, so waiting for idle alone could end before the
    // action begins.
    await expect.poll(() => framesOf(state)).not.toEqual([]);
    await idle.waitFor();
  };

  const smash = async () => {
    await play(SMASH, "Armory", "Hammers", "Great Thunder Hammer", "Attack left");
    return Math.min(...(await framesOf(SMASH)).map(({ left }) => left));
  };
  // Much further out than her arm reaches. A busy machine may not show a blow at its widest, so she is asked again.
  await expect.poll(smash).toBeLessThan(50);
  // Between 50 and 70 she counts neither as striking nor as having put the weapon away.
  await expect.poll(async () => (await film()).at(-1)?.left).toBeGreaterThan(70);

  await play(BLOCK, "Shields", "Royal Kite Shield", "Block");
  expect((await framesOf(BLOCK)).at(-1)?.figure).toContain(BLOCK);
});
