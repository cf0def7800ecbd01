// What holds for every game, tried on each as a user plays it.
import { expect, test } from "vitest";
import { RETURNING_USER } from "./desktop";
import { shareDesktop } from "./desktop.fixture";
import { beginGame } from "./game-playing";
import { KEY_PLAYS } from "./game-plays";
import { leaveGame } from "./game-probes";
import { petCanvas } from "./pet-probes";

const getDesktop = shareDesktop({ files: RETURNING_USER, viewport: { width: 1366, height: 768 } });

/** Runs in the page. Returns a function that lists the audio devices and WebGL contexts opened since and still open. */
function watchDevices(): () => string[] {
  const sounds: AudioContext[] = [];
  const graphics = new Set<WebGLRenderingContext>();
  // The class to extend is looked up before the assignment, so this still builds on the browser's
  // own AudioContext.
  window.AudioContext = class extends AudioContext {
    constructor() {
      super();
      sounds.push(this);
    }
  };
  const { drawElements } = WebGLRenderingContext.prototype;
  // Not an arrow function, because `this` has to be the context that draws. A context counts from
  // its first such call, and the set keeps it once however many frames follow.
  WebGLRenderingContext.prototype.drawElements = function (...args) {
    graphics.add(this);
    drawElements.apply(this, args);
  };
  // Gives one word per device still open, so an empty list means that all of them were released.
  return () => [
    ...sounds.filter(({ state }) => state !== "closed").map(() => "audio"),
    ...[...graphics].filter((context) => !context.isContextLost()).map(() => "WebGL"),
  ];
}

/** Runs in the page. Returns a function that tells whether the selector has matched since, however briefly. */
function watchFor(selector: string): () => boolean {
  // The observer reports changes only, so a match that is there already has to be looked for
  // first.
  let seen = document.querySelector(selector) !== null;
  new MutationObserver(() => {
    seen ||= document.querySelector(selector) !== null;
  }).observe(document.body, { subtree: true, childList: true, attributes: true });
  return () => seen;
}

test.for(KEY_PLAYS)("$game is played in English on a laptop, pauses, and leaves nothing", async (play) => {
  const desktop = await getDesktop();
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  const page = await desktop.frame("pet");
  // Has to come before the game begins, or its devices would be opened past the patches. The
  // handle keeps the list in the page for the check at the end.
  const openDevices = await page.evaluateHandle(watchDevices);
  const petSize = await page.evaluate(() => [innerWidth, innerHeight]);

  const player = await beginGame(desktop, play);
  const frame = player.board.locator("[data-game-frame]");
  const answered = await page.evaluateHandle(
    watchFor,
    play.answered ?? '[data-frame-sounds]:not([data-frame-sounds="0"])',
  );
  const hasAnswered = () => answered.evaluate((seen) => seen());
  // Stops at the first answer, so quick games spend few moves. After 40 without one, the
  // expectation below fails.
  for (let turn = 0; turn < 40 && !(await hasAnswered()); turn++) await play.move(player, turn);
  expect(await hasAnswered(), "the game answers its keys").toBe(true);

  // In one turn of the page, or the match could be decided in between.
  const isPaused = await frame.evaluate(({ dataset }) => {
    const isPlaying = dataset.framePhase === "playing";
    if (isPlaying) dispatchEvent(new Event("blur"));
    return isPlaying;
  });
  // A match that was decided before the blur has nothing to pause, and goes straight on to the
  // checks of its text and size.
  if (isPaused) {
    await player.board.getByTestId("game-pause-card").waitFor();
    await player.tap("KeyP");
    await player.board.getByTestId("game-pause-card").waitFor({ state: "detached" });
  }

  // The snapshot also holds names that only a screen reader tells, so a Chinese label fails here
  // even where nobody sees it.
  expect(await frame.ariaSnapshot()).not.toMatch(/\p{Script=Han}/u);
  const overflow = () =>
    frame.evaluate((board) => [board.scrollWidth - board.clientWidth, board.scrollHeight - board.clientHeight]);
  // An empty canvas takes its size one frame later, which is long on a busy machine.
  await expect.poll(overflow, { message: "the game fits its board" }).toEqual([0, 0]);

  await leaveGame(desktop);
  await expect.poll(() => page.evaluate(() => [innerWidth, innerHeight])).toEqual(petSize);
  await expect.poll(() => openDevices.evaluate((list) => list())).toEqual([]);
});

test("a game that has failed gives its graphics memory back as well when it is closed", async () => {
  const desktop = await getDesktop();
  const { board } = await beginGame(desktop, KEY_PLAYS.find(({ game }) => game === "whack")!);
  // Asking a canvas again for the same kind of context returns the one it has. The handle outlives
  // the canvas, which is gone by the last check.
  const graphics = await board
    .locator("[role=group] > canvas")
    .evaluateHandle((canvas: HTMLCanvasElement) => canvas.getContext("webgl")!);

  // Listens before the fault is planted, since the next frame may already throw.
  const failure = desktop.page.waitForEvent("pageerror");
  await graphics.evaluate(() => {
    const { prototype } = WebGLRenderingContext;
    const { drawElements } = prototype;
    // Puts the real function back before it throws, so exactly one draw fails and whatever is
    // drawn later works again.
    prototype.drawElements = () => {
      prototype.drawElements = drawElements;
      throw new Error("This frame can't be drawn");
    };
  });
  await failure;
  // Empties the list in place, since this error was provoked.
  desktop.pageErrors.length = 0;

  await leaveGame(desktop);
  await expect.poll(() => graphics.evaluate((context) => context.isContextLost())).toBe(true);
});
