/*
 * Two desktops are linked through their panels, and the pet of one, the sharer, is watched on the
 * other, the viewer. The first test paints the sharer's desk in telling colors and counts them in
 * the frames that arrive at the viewer, which shows what the picture holds and what it leaves out.
 * It does so twice over the same link, with a different way to stop each time. The second test
 * goes over a relay and follows a pairing from the first action to its removal. Panel A belongs to
 * the viewer and panel B to the sharer throughout.
 */
import type { FrameLocator } from "playwright-core";
import { expect, it, onTestFinished } from "vitest";
import { startRelay } from "../services/relay/stand-in";
import { PET_CIRCLE_RADIUS } from "../src/companion-link/capture/pet-circle";
import { type Desktop, type DesktopOptions, RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { leaveGame, openGame } from "./game-probes";
import { button, linkPanels, share } from "./panel-probes";
import { filmPet } from "./pet-probes";

/**
 * The caller's options come last and so replace the defaults of the same name.
 */
async function linkedPanels(own: DesktopOptions) {
  // A small desk, since capturing it is drawn in software.
  const options = { files: RETURNING_USER, random: 0.6, viewport: { width: 900, height: 720 }, ...own };
  const [viewer, sharer] = await Promise.all([openDesktop(options), openDesktop(options)]);
  return { viewer, sharer, ...(await linkPanels(viewer, sharer)) };
}

/** Paints the desk green just inside the pet's circle, and magenta everywhere from just outside it. */
async function markTheCircle(desktop: Desktop): Promise<void> {
  const { x, y, width, height } = (await desktop.windowElement("pet").boundingBox())!;
  const rim = PET_CIRCLE_RADIUS;
  // A stop at 0 starts where the one before it ends, which gives hard edges. With a radius of 100,
  // the desk is untouched up to 70 pixels, green from 70 to 103 and magenta beyond. Green crosses
  // the rim by 3 pixels, so a softened edge does not pick up magenta.
  const rings = `circle at ${x + width / 2}px ${y + height / 2}px, #0000 ${rim - 30}px, #0f0 0 ${rim + 3}px, #f0f 0`;
  // The layer lies over the windows but lets the pointer through, so the page can still be worked.
  await desktop.page.addStyleTag({
    content: `html::after { content: ""; position: fixed; inset: 0; z-index: 2147483647; pointer-events: none; background: radial-gradient(${rings}) }`,
  });
}

/** Counts, over every frame that the video shows from now on, the most pixels of each telling color. */
async function watchColors(panel: FrameLocator) {
  // The handle points to the object in the page, which goes on changing after this call returns.
  const most = await panel.locator("video").evaluateHandle((video: HTMLVideoElement) => {
    const copy = new OffscreenCanvas(160, 160).getContext("2d", { willReadFrequently: true })!;
    const most = { green: 0, magenta: 0, scarf: 0, framesWithMarks: 0 };
    // Deliberately not awaited: the loop lasts as long as frames come, and waiting for it would
    // keep the handle from being returned.
    void (async () => {
      while (await new Promise((resolve) => video.requestVideoFrameCallback(resolve))) {
        copy.drawImage(video, 0, 0, 160, 160);
        const { data } = copy.getImageData(0, 0, 160, 160);
        const count = { green: 0, magenta: 0, scarf: 0 };
        for (let at = 0; at < data.length; at += 4) {
          const [red, green, blue] = [data[at]!, data[at + 1]!, data[at + 2]!];
          // The index at / 4 gives the column by its remainder and the row by its quotient. For at
          // = 61120 the pixel is 15280, thus column 80 and row 95.5, half a pixel from the center
          // at (80, 95). The fraction of a row does not matter within a radius of 25.
          const isNearCenter = Math.hypot(((at / 4) % 160) - 80, at / 4 / 160 - 95) < 25;
          // The limits are loose because scaling and video compression shift the painted colors.
          if (green > 180 && red < 80 && blue < 80) count.green++;
          if (red - green > 70 && blue - green > 70) count.magenta++;
          if (isNearCenter && red - green > 80 && red - blue > 80) count.scarf++;
        }
        // Each color keeps its own peak, possibly from different frames. A peak of 0 therefore
        // means that no counted frame had a single such pixel.
        for (const color of ["green", "magenta", "scarf"] as const) most[color] = Math.max(most[color], count[color]);
        if (count.green > 1000) most.framesWithMarks++;
      }
    })();
    return most;
  });
  // Each call takes a fresh snapshot of the counts so far.
  return () => most.jsonValue();
}

it("shows the viewer the pet's circle and nothing outside it, stops from the tray, and shares again", async () => {
  const { sharer, a, b } = await linkedPanels({ isShown: true });
  await markTheCircle(sharer);
  // The sharer stops the first visit from the tray, the viewer the second from the panel. The
  // second round also proves that sharing works again after a stop.
  for (const stop of [() => sharer.chooseFromTray(/Stop/), () => button(a, "Switch to light companion").click()]) {
    await share(a, b);
    const colors = await watchColors(a);
    // Without this the absence of magenta would prove nothing: the green has to arrive first, in
    // more than 1000 of the 25,600 pixels of a frame.
    await expect.poll(async () => (await colors()).framesWithMarks).toBeGreaterThan(5);
    expect((await colors()).scarf).toBeGreaterThan(15);
    expect((await colors()).magenta).toBe(0);

    // Taken before the stop, because afterwards the video element can no longer be asked for its
    // stream.
    const sent = await b.locator("video").evaluateHandle((video: HTMLVideoElement) => video.srcObject as MediaStream);
    await stop();
    await a.getByText("This live companion session has ended").waitFor();
    await b.getByText("Share the area around your pet").waitFor({ state: "detached" });
    // On a computer too busy to stop in time the panel's window is replaced, and its streams are gone with it.
    expect(await sent.evaluate(({ active }) => active).catch(() => false)).toBe(false);
    expect(await a.getByRole("alert").count()).toBe(0);
  }
});

it("pairs over the relay, sends a wave and words, declines one visit, plays during another and forgets the pairing", async () => {
  const relay = await startRelay();
  onTestFinished(relay.close);
  const { viewer, sharer, a, b } = await linkedPanels({ env: relay.env });
  // The film covers the whole test, so it also holds the dance and the wave that are looked for
  // later.
  const film = await filmPet(sharer);
  await button(a, "More actions / expressions").click();
  await button(a, "Dance").click();
  await a.getByText("Delivered: Dance").waitFor();
  await expect.poll(async () => (await film()).some(({ state }) => state === "dance")).toBe(true);

  await b.getByLabel("Say something to A").fill("Tea at five?");
  await sharer.page.keyboard.press("Control+Enter");
  await viewer.window("pet").getByText("Tea at five?").waitFor();

  await button(a, "Request live companion").click();
  // After the refusal A has to be able to ask again, which share does next.
  await button(b, "Decline request").press("Enter");
  await share(a, b);
  await a.getByText(/Direct connection/).waitFor();

  const isAway = a.getByText("B’s companion is out of sight");
  await openGame(sharer, "dice");
  await isAway.waitFor();
  // Words and a wave are sent while the sharer's pet is away in the game. Both count as delivered,
  // and the words have to be seen at the pet when the game is left.
  await a.getByLabel("Say something to B").fill("Good luck!");
  await viewer.page.keyboard.press("Control+Enter");
  await a.getByText("Delivered: text").waitFor();
  await button(a, "Wave hello").click();
  await a.getByText("Delivered: Wave hello").waitFor();
  // The words are shown for 10 s only.
  await Promise.all([sharer.window("pet").getByText("Good luck!").waitFor(), leaveGame(sharer)]);
  await expect.poll(async () => (await film()).some(({ state }) => state === "greet")).toBe(true);
  await isAway.waitFor({ state: "detached" });

  await button(a, "End companion connection with B").press("Enter");
  await b.locator("video").waitFor({ state: "detached" });
  await button(a, "Remove pairing").click();
  // The button in the dialog has the same name as the one that opened it, so the search is limited
  // to the dialog.
  await a.getByRole("dialog").getByRole("button", { name: "Remove pairing" }).click();
  await a.getByText("No paired device yet").waitFor();
});
