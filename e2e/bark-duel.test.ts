import { expect, test } from "vitest";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { leaveGame, openGame } from "./game-probes";

/** Runs in the page. The microphone is opened as usual, but what the game hears is a tone that `bark` lets through. */
function fakeMicrophone() {
  const tracks: MediaStreamTrack[] = [];
  const context = new AudioContext();
  const [voice, mouth] = [new OscillatorNode(context, { frequency: 420 }), new GainNode(context, { gain: 0 })];
  voice.connect(mouth);
  voice.start();
  const { mediaDevices } = navigator;
  const open = mediaDevices.getUserMedia.bind(mediaDevices);
  mediaDevices.getUserMedia = async (constraints) => {
    for (const track of (await open(constraints)).getTracks()) track.stop();
    const { stream } = mouth.connect(context.createMediaStreamDestination()) as MediaStreamAudioDestinationNode;
    tracks.push(...stream.getTracks());
    return stream;
  };
  return {
    bark: () => void mouth.gain.setValueAtTime(0.5, context.currentTime).setValueAtTime(0, context.currentTime + 0.2),
    states: () => tracks.map(({ readyState }) => readyState),
  };
}

test("a bark into the microphone attacks, and leaving closes the microphone", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const board = await openGame(desktop, "bark-duel", { difficulty: "artificial-idiot" });
  const microphone = await (await desktop.frame("pet")).evaluateHandle(fakeMicrophone);
  const states = () => microphone.evaluate(({ states }) => states());

  // On a desktop of 768 pixels that is enlarged to 150 %, the tiles leave the skill's text in sight.
  await desktop.page.setViewportSize({ width: 910, height: 512 });
  await board.getByTestId("duel-roster-p1").locator("p").last().click({ trial: true });

  await board.getByTestId("duel-start").click();
  await board.locator('[data-testid="duel-listener"][data-status="listening"]').waitFor();
  await board.locator('[data-testid="bark-duel-game"][data-phase="playing"]').waitFor();

  const shot = board.locator('[data-testid="duel-shot"][data-owner="p1"]');
  // Whether it hits is up to the rival, who may also win before one does.
  const isFired = async () => {
    await microphone.evaluate(({ bark }) => bark());
    return shot.waitFor({ timeout: 1400 }).then(
      () => true,
      () => false,
    );
  };
  await expect.poll(isFired).toBe(true);

  await board.locator("body").press("KeyR");
  await board.getByTestId("game-give-up").click();
  expect(await states(), "a restart keeps the one microphone").toEqual(["live"]);
  await board.getByRole("button", { name: "Change character" }).click();
  await board.getByRole("button", { name: "Keep playing" }).click();
  await leaveGame(desktop);
  await expect.poll(states).toEqual(["ended"]);
});

/** Runs in the page. The browser asks for the microphone, and nobody answers. */
function openQuestion() {
  const { mediaDevices } = navigator;
  mediaDevices.getUserMedia = () => new Promise(() => {});
  mediaDevices.enumerateDevices = async () => [{ kind: "audioinput", label: "" } as MediaDeviceInfo];
}

test("the match waits while the browser asks for the microphone, but not for an answer that never comes", async () => {
  const desktop = await openDesktop({ files: RETURNING_USER });
  const board = await openGame(desktop, "bark-duel");
  await (await desktop.frame("pet")).evaluate(openQuestion);
  await board.getByTestId("duel-start").press("Enter");
  await board.getByRole("button", { name: "Resume P" }).press("Enter");
  await board.locator('[data-testid="bark-duel-game"][data-phase="playing"]').waitFor();
});
