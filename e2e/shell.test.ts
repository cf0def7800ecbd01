/*
 * Drives the running desktop application through a browser page and checks its shell: recovery of
 * failed windows, who may call the bridge, who may open the browser desktop, keyboard focus,
 * starting, quitting and moving windows. Tests in the describe block take their desktop from one
 * shared getter. The tests after it open their own, since they need other files, a broken folder
 * or an altered page. A test acts through bridge calls, menus, or raw mouse, key and touch input,
 * then polls for the result, because windows react some time after the input.
 */
import { once } from "node:events";
import { readFile } from "node:fs/promises";
import { get } from "node:http";
import { join } from "node:path";
import { describe, expect, it } from "vitest";
import { WebSocket } from "ws";
import type { Point } from "../src/shell/geometry";
import { RETURNING_USER } from "./desktop";
import { openDesktop, shareDesktop } from "./desktop.fixture";
import { menuPathTo, petCanvas } from "./pet-probes";

/**
 * The behavior file comes after the spread, so it wins over one of the same name in the returning
 * user's files. A companion that walked about by itself would spoil the exact positions compared
 * below.
 */
const QUIET_PET = { files: { ...RETURNING_USER, "companion-behavior.json": { mode: "quiet" } } };

describe("with a companion that keeps still", () => {
  const getDesktop = shareDesktop(QUIET_PET);

  it("shows a recovery card for a screen that fails, and reloads by itself only once", async () => {
    const desktop = await getDesktop();
    const pet = await desktop.frame("pet");
    let loads = 0;
    // Counts page loads only, not scripts or images. The listener has to be in place before the
    // manager opens, or its first load would be missed.
    desktop.page.on("request", (request) => {
      if (request.isNavigationRequest()) loads++;
    });
    // Only the manager's script is refused. The page around it still loads, so something is there
    // to notice the failure and show the card.
    await desktop.page.route("**/assets/pet-manager-*.js", (route) => route.abort());
    await desktop.callBridge(pet, "openPetManager");
    // One load for opening the window and one for the automatic reload.
    await expect.poll(() => loads).toBe(2);
    const manager = desktop.window("pets");
    await manager.getByRole("alert").getByText("Companion recovery").waitFor();

    // Longer than an automatic reload would wait.
    await desktop.page.waitForTimeout(1500);
    expect(loads).toBe(2);

    // The script must be let through again first, or the reload by hand would end in the same
    // card.
    await desktop.page.unrouteAll();
    await manager.getByRole("button", { name: "Reload companion" }).press("Enter");
    await manager.getByRole("heading", { name: "Choose your companion" }).waitFor();
  });

  it("answers a channel only for its own windows, their main frame and the application page", async () => {
    const desktop = await getDesktop();
    const blocked = (channel: string) => `Blocked unauthorized IPC sender for "${channel}"`;
    await desktop.callBridge("pet", "openPetManager");
    const manager = await desktop.frame("pets");

    await expect(desktop.callBridge(manager, "getPetProfiles")).resolves.toHaveProperty("activePetId");
    // The pet's own window is known to the application, yet this channel belongs to the manager.
    // Being one of the windows isn't enough.
    await expect(desktop.callBridge("pet", "createPetProfile", "Intruder")).rejects.toThrow(
      blocked("pet-profiles:create"),
    );
    // Calls the bridge inside the page and brings back only the message, so that the comparison
    // below covers the whole text. The other refusals are matched with toThrow, which is content
    // with a part of it.
    const message = await manager.evaluate(() =>
      Reflect.get(window, "DesktopBridge")
        .getPetScale()
        .catch((error: Error) => error.message),
    );
    expect(message).toBe(blocked("get-pet-scale"));

    await manager.evaluate(() => {
      // The query makes this address differ from the manager's by more than its hash. Browsers
      // don't load a frame whose address, hash aside, is that of a page around it.
      const frame = Object.assign(document.createElement("iframe"), { src: "/index.html?inner#/invite-friends" });
      document.body.append(frame);
      return new Promise((loaded) => frame.addEventListener("load", () => loaded(null)));
    });
    // This frame has the right origin and application page and sits in a window that may use the
    // channel. What it lacks is being the main frame.
    await expect(desktop.callBridge(manager.childFrames()[0]!, "getPetProfiles")).rejects.toThrow(
      blocked("pet-profiles:get"),
    );

    // The window may not leave its page; and were it to get elsewhere all the same, it would be answered no more.
    await manager.evaluate(() => location.assign("/app-icon.png"));
    await expect(desktop.callBridge(manager, "getPetProfiles")).resolves.toHaveProperty("activePetId");
    expect(manager.url()).toContain("/index.html#/pets");
    // Changes the address without loading anything: same window, same main frame, same script, so
    // the refusal can come from the address alone.
    await manager.evaluate(() => history.replaceState(null, "", "/foreign.html"));
    await expect(desktop.callBridge(manager, "getPetProfiles")).rejects.toThrow(blocked("pet-profiles:get"));
    await desktop.closeWindow("pets");
  });

  it("lets nobody at the browser desktop who lacks its address", async () => {
    const desktop = await getDesktop();
    const { origin } = new URL(desktop.address);
    // Resolves with the status alone. The body is discarded by resume(), which returns the
    // response itself and lets the connection finish.
    const statusOf = (address: string, headers = {}) =>
      new Promise((resolve) => get(address, { headers }, (response) => resolve(response.resume().statusCode)));
    // once() rejects when the socket emits an error before it opens, which is how a refused
    // handshake turns into false here.
    const lineOpens = (address: string, from: string) =>
      once(new WebSocket(address, { origin: from }), "open").then(
        () => true,
        () => false,
      );

    // The full address passes with no extra headers. Each refusal after it has a single thing
    // wrong, the path, the Host or the Origin, so no check can hide behind another.
    expect(await statusOf(desktop.address)).toBe(200);
    expect(await statusOf(`${origin}/index.html`)).toBe(403);
    expect(await statusOf(`${origin}/desktop/guess/`)).toBe(403);
    expect(await statusOf(desktop.address, { Host: "rebound.example" })).toBe(403);
    expect(await statusOf(desktop.address, { Origin: "https://site.example" })).toBe(403);
    expect(await lineOpens(`${origin}/desktop/guess/`, origin)).toBe(false);
    expect(await lineOpens(desktop.address, "https://site.example")).toBe(false);
  });

  it("leads whoever comes by an old address on, in the browser's language, but not to the new one", async () => {
    const desktop = await getDesktop();
    // Replaces the last folder of the address: one that ends in /desktop/guess/ would become
    // /desktop/old/.
    const old = new URL("../old/", desktop.address);
    const page = await (await fetch(old, { headers: { "Accept-Language": "fr-CA,fr;q=0.9" } })).text();
    expect(page).toContain("<title>Velmora Companion</title>");
    expect(page).toContain("La nouvelle s’affiche dans le terminal");
    // The path is what lets a visitor in, as the test before shows, so a page given to anyone with
    // a stale address must not reveal it.
    expect(page).not.toContain(new URL(desktop.address).pathname);
  });

  it("gives the keyboard back to the field that had it", async () => {
    const desktop = await getDesktop();
    const { keyboard, mouse } = desktop.page;
    await desktop.callBridge("pet", "openPetManager");
    const name = desktop.window("pets").getByLabel("Companion name");
    // Waits until both the document and the field have the focus, then types blindly. The keys go
    // to whatever is focused, so without the wait a letter could land elsewhere.
    const typed = async (text: string) => {
      await expect.poll(() => name.evaluate((field) => document.hasFocus() && field.matches(":focus"))).toBe(true);
      await keyboard.type(text);
    };
    await name.click();
    await desktop.callBridge("pet", "openControlPanel");
    // Moves the focus into the second window for certain, so that closing it really has something
    // to give back.
    await desktop.window("control-panel").getByRole("button").first().focus();
    await desktop.closeWindow("control-panel");
    await typed("M");
    // The tray's menu takes the keyboard as well and can be dismissed in two ways, by key or by a
    // click beside it. Both have to return it.
    for (const dismiss of [() => keyboard.press("Escape"), () => mouse.click(5, 5)]) {
      await desktop.page.locator(".tray").click();
      await dismiss();
      await typed("o");
    }
    // One letter for each return of the focus: M after the closed window, o after Escape, o after
    // the click.
    expect(await name.inputValue()).toBe("Moo");

    await desktop.window("pets").getByRole("button", { name: "Export" }).press("Enter");
    // The dialog's field must be focused without a click, so that a name can be typed at once.
    await desktop.page.getByRole("dialog").getByRole("textbox").and(desktop.page.locator(":focus")).waitFor();
    await keyboard.press("Escape");
    await desktop.closeWindow("pets");
  });

  it("leaves the keyboard with the menu whose submenu the pointer has closed", async () => {
    const desktop = await getDesktop();
    const { page } = desktop;
    await desktop.openPetMenu();
    // Entries of the first menu only. The submenu is a menu of its own, found below as the second
    // one.
    const entries = page.getByRole("menu").first().getByRole("menuitem");
    await entries.and(page.locator("[aria-haspopup]")).first().hover();
    await page.getByRole("menu").nth(1).waitFor();
    // An entry without a submenu closes the open one. It has to be enabled, so that it could take
    // the focus too.
    await entries.and(page.locator(":not([aria-haspopup]):enabled")).last().hover();
    await page.getByRole("menu").nth(1).waitFor({ state: "detached" });
    // The arrow key works only if the focus went back to the first menu when the submenu vanished.
    // Had it been lost with the submenu, no entry would be focused below.
    await page.keyboard.press("ArrowDown");
    await entries.and(page.locator(":focus")).waitFor();
    await page.keyboard.press("Escape");
    await page.getByRole("menu").waitFor({ state: "detached" });
  });

  it("brings the pet back after its renderer died, its display went, or the application is started again", async () => {
    const desktop = await getDesktop();
    const pet = desktop.windowElement("pet");
    // Keeps hold of the first frame itself. The window's locator is looked up anew each time and
    // couldn't tell the old page from its successor.
    const firstPage = await desktop.frame("pet");

    await desktop.page.evaluate(() => window.desktop.killRenderer("pet"));
    // The old frame has to be gone before the next call, which should be answered by the new
    // renderer.
    await expect.poll(() => firstPage.isDetached()).toBe(true);
    await expect(desktop.callBridge("pet", "getPetScale")).resolves.toBe(1);
    // Printed by then, but on another way than the answer.
    await expect.poll(() => desktop.output).toContain("render-process-gone:crashed");

    const area = { x: 0, y: 0, width: 600, height: 500 };
    // The list holds nothing but a new, smaller display, so the one the pet stood on no longer
    // exists.
    await desktop.page.evaluate(
      (bounds) => window.desktop.setDisplays([{ id: 2, bounds, workArea: bounds, scaleFactor: 1 }]),
      area,
    );
    // Centered across the new area, (600 - 300) / 2 = 150, and wholly inside it: the lower edge is
    // at 120 + 350 = 470 of 500.
    await expect.poll(() => pet.boundingBox()).toEqual({ x: 150, y: 120, width: 300, height: 350 });

    await desktop.page.evaluate(() => window.desktop.power("lock-screen"));
    expect(await desktop.callBridge("pet", "isPetInSight")).toBe(false);
    await desktop.page.evaluate(() => window.desktop.power("unlock-screen"));
    expect(await desktop.callBridge("pet", "isPetInSight")).toBe(true);

    // Put to sleep before it is hidden, so that the idle state further down proves that the second
    // start also woke it.
    await desktop.chooseFromPetMenu(...menuPathTo("sleep", "en", RETURNING_USER["pet-project.json"]));
    await petCanvas(desktop, { state: "sleep" }).waitFor();
    await desktop.chooseFromTray("Hide companion");
    await pet.waitFor({ state: "hidden" });
    // The second process ends by itself with code 0 and no signal, leaving the first one to show
    // the pet again.
    expect(await once(desktop.spawnInstance(), "exit")).toEqual([0, null]);
    await pet.waitFor();
    await petCanvas(desktop, { state: "idle" }).waitFor();

    // A process that was killed leaves no lock behind.
    await desktop.quit("SIGKILL");
    await desktop.start();
    await pet.waitFor();
  });

  // Windows has no signal that asks a process to quit.
  it.skipIf(process.platform === "win32")("finishes the changes that were asked for before it quits", async () => {
    const desktop = await getDesktop();
    await desktop.callBridge("pet", "openPetManager");
    await (await desktop.frame("pets")).evaluate(async () => {
      const bridge = Reflect.get(window, "DesktopBridge");
      const { activePetId } = await bridge.getPetProfiles();
      // Deliberately not awaited: a hundred renames are to be under way when the request to quit
      // arrives. Awaiting each would leave nothing to finish.
      for (let take = 1; take <= 100; take++) void bridge.renamePetProfile(activePetId, `Take ${take}`);
      // This one waits for no write, and its answer tells that all before it have arrived.
      await bridge.getPetProfiles();
    });
    await desktop.quit();
    // None of the names before contains "Take 100", so only the last rename can satisfy this.
    expect(await readFile(join(desktop.userData, "pet-profiles.json"), "utf8")).toContain("Take 100");
  });
});

// A folder can't be made where a file has its name.
it.each([
  ["the companions", { files: { pets: Buffer.from("in the way") } }],
  ["everything", { env: { HOBNEST_USER_DATA_DIR: join(import.meta.filename, "folder") } }],
])("tells why it can't start without a folder for %s, instead of staying invisible", async (_what, options) => {
  // In the first case a file called pets occupies the folder's name. In the second the whole data
  // folder is asked for beneath this very test file.
  const desktop = await openDesktop(options);
  await desktop.page.getByRole("dialog", { name: "The companion could not start" }).waitFor();
  await expect.poll(() => desktop.isRunning).toBe(false);
});

/** Runs in every page before its own scripts. With browser zoom, events tell places on the screen in a scale of its own. */
function zoomScreenPlaces(): void {
  for (const name of ["screenX", "screenY"]) {
    // The original getter is taken before it is replaced. Looking it up inside the new one would
    // make that call itself without end.
    const { get } = Object.getOwnPropertyDescriptor(MouseEvent.prototype, name)!;
    Object.defineProperty(MouseEvent.prototype, name, {
      configurable: true,
      get(this: MouseEvent) {
        // A move of 200 pixels now reads as 250 in these two properties. A window that followed
        // them directly would run ahead of the pointer.
        return 1.25 * get!.call(this);
      },
    });
  }
}

it("follows the pointer at any zoom, and a finger", async () => {
  const desktop = await openDesktop(QUIET_PET);
  const { page } = desktop;
  await page.addInitScript(zoomScreenPlaces);
  // An init script takes effect only in pages loaded after it was added.
  await page.reload();
  const pet = desktop.windowElement("pet");
  await petCanvas(desktop, { "assets-ready": "true", state: "idle" }).waitFor();
  const home = (await pet.boundingBox())!;

  const grip = await desktop.pointAtPet();
  await page.mouse.down();
  await page.mouse.move(grip.x - 200, grip.y - 120, { steps: 8 });
  // Exact, not approximate: any use of the scaled places would show up here as 250 and 150 instead
  // of 200 and 120.
  await expect.poll(() => pet.boundingBox()).toEqual({ ...home, x: home.x - 200, y: home.y - 120 });
  await page.mouse.up();

  // Touches are sent through the DevTools protocol, as Playwright's own touchscreen only taps and
  // can't drag.
  const session = await page.context().newCDPSession(page);
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", ...touchPoints: Point[]) =>
    session.send("Input.dispatchTouchEvent", { type, touchPoints });
  // Moves in eighths, so a distance of 200 goes in steps of 25 and the last one lands exactly. The
  // finger stays down, and the caller has to lift it with touchEnd.
  const carry = async (x: number, y: number, dx: number, dy: number) => {
    await touch("touchStart", { x, y });
    for (let step = 1; step <= 8; step++) await touch("touchMove", { x: x + (dx * step) / 8, y: y + (dy * step) / 8 });
  };
  /** Then the window lets the mouse through, and the next finger comes down beneath it. */
  const petIsLeft = () => page.locator('[data-window="pet"][data-ignores-mouse]').waitFor();
  await page.mouse.move(10, 10);
  await petIsLeft();
  // A finger that comes and goes without moving is a tap, and the pet answers with a wave instead
  // of being carried.
  await touch("touchStart", { x: grip.x - 200, y: grip.y - 120 });
  await touch("touchEnd");
  await petCanvas(desktop, { state: "skeletalWave" }).waitFor();
  await petIsLeft();
  // Starts where the mouse left the pet and makes the opposite move, which brings it home. The
  // place is checked while the finger is still down.
  await carry(grip.x - 200, grip.y - 120, 200, 120);
  await expect.poll(() => pet.boundingBox()).toEqual(home);
  await touch("touchEnd");
  await petIsLeft();

  await desktop.callBridge("pet", "openPetManager");
  // The section around the window's content, which is the element that moves.
  const manager = page.locator('section:has(> [data-window="pets"])');
  await manager.waitFor();
  const { x, y } = (await manager.boundingBox())!;
  // Both distances count from where the manager first opened, so a call must start from where the
  // last one ended: 0 to 300, then 300 to 100. The finger is put 200 pixels right of and 15 below
  // the window's corner.
  const carryManager = async (from: number, to: number) => {
    await carry(x + from + 200, y + 15, to - from, 0);
    await expect.poll(() => manager.boundingBox()).toMatchObject({ x: x + to, y });
    await touch("touchEnd");
  };
  await carryManager(0, 300);
  // Now the window covers the companion, which must not feel a finger through it.
  await carry(grip.x, grip.y, -100, -50);
  await touch("touchEnd");
  await carryManager(300, 100);
  // Neither the finger on the covering window nor the moves of that window have shifted the pet.
  expect(await pet.boundingBox()).toEqual(home);
});

it("moves, resizes and minimises an ordinary window, and keeps it within reach", async () => {
  const desktop = await openDesktop();
  const welcome = desktop.page.getByRole("region", { name: "Velmora Companion · Welcome" });
  await welcome.waitFor();
  const { mouse } = desktop.page;
  const drag = async (x: number, y: number, dx: number, dy: number) => {
    await mouse.move(x, y);
    await mouse.down();
    await mouse.move(x + dx, y + dy, { steps: 4 });
    await mouse.up();
  };

  // Grips the window 14 pixels below its upper edge, which is at 98 before the move and at 48
  // after it.
  await drag(600, 112, -100, -50);
  await expect.poll(() => welcome.boundingBox()).toEqual({ x: 90, y: 48, width: 1060, height: 700 });
  // Takes the corner from one pixel outside, as the window ends at 90 + 1060 = 1150 and 48 + 700 =
  // 748. The width would shrink to 660 but stops at 900, while the height grows by the full 20.
  await drag(1151, 749, -400, 20);
  await expect.poll(() => welcome.boundingBox()).toEqual({ x: 90, y: 48, width: 900, height: 720 });

  await welcome.getByRole("button", { name: "Minimize" }).click();
  await welcome.waitFor({ state: "hidden" });
  await desktop.page.getByRole("navigation").getByRole("button", { name: "Velmora Companion · Welcome" }).click();
  await welcome.waitFor();

  // Asks for 48 + 870 = 918, but the window is held at 864, where its upper edge can still be
  // reached.
  await drag(600, 62, 0, 870);
  await expect.poll(async () => (await welcome.boundingBox())?.y).toBe(864);
  // On a desktop narrower than 900 the least width gives way. The window shrinks to the 800
  // available and leaves 44 pixels of the height free.
  await desktop.page.setViewportSize({ width: 800, height: 544 });
  await expect.poll(() => welcome.boundingBox()).toEqual({ x: 0, y: 0, width: 800, height: 500 });
});
