// The application on a browser desktop, as a user meets it.
import { type ChildProcess, spawn } from "node:child_process";
import { once } from "node:events";
import { mkdir, mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { createInterface } from "node:readline";
import type { Browser, Frame, FrameLocator, Locator, Page } from "playwright-core";
import { DEFAULT_TEMPLATE } from "../src/character/templates/template-catalog";
import type { PetProjectLoad } from "../src/pet-window/project/window/load-pet-project";
import type { Point, Size } from "../src/shell/geometry";
import { freshDraft, projectOfDraft } from "../src/template-editor/character-draft";
import { launchChromium } from "../tools/chromium";
import { countTurns } from "../tools/count-turns";
import { APP_FOLDER } from "./application";

/** No prompts, made-up devices, the desk's tab as the screen, and video connections over 127.0.0.1. */
const MEDIA_SWITCHES = [
  "--use-fake-ui-for-media-stream",
  "--use-fake-device-for-media-stream=display-media-type=browser",
  "--allow-loopback-in-peer-connection",
];

export const launchBrowser = (options?: Pick<DesktopOptions, "hasWebGL">): Promise<Browser> =>
  launchChromium(MEDIA_SWITCHES, options);

export interface DesktopOptions {
  /** The folder with the application's files, unless it is that of all tests. */
  appFolder?: string;
  /** The browser's language, and so the system's. */
  locale?: string;
  env?: NodeJS.ProcessEnv;
  /** Files to lie in the user-data folder at the first start; objects are written as JSON. */
  files?: Readonly<Record<string, object | Buffer>>;
  /**
   * What `Math.random` returns in every page, to six places. From 0.4 up, the companion never strolls or hops by itself.
   * Not for a whole match on the games' engine: it gives each text a random id, and a second one of the same id fails.
   */
  random?: number;
  /** How many times as quickly time passes in every page, so that nobody waits for a long match. Dates and styles keep theirs. */
  pace?: number;
  /** False leaves the desk there but invisible: without a graphics card, showing the pages takes far longer than running them. */
  isShown?: boolean;
  viewport?: Size;
  deviceScaleFactor?: number;
  /** Without a graphics card or anything in its place, most browsers have none. A long match then takes half the time. */
  hasWebGL?: boolean;
  /** Where to open it; otherwise it gets a browser of its own. */
  browser?: Browser;
}

/** The files of somebody who has chosen local use, seen the guide and kept the detective: the pet alone is there at once. */
export const RETURNING_USER = {
  "pet-project.json": projectOfDraft(freshDraft(DEFAULT_TEMPLATE), new Date(0)),
  "companion-local-mode.json": { enabled: true },
  "companion-red-scarf-onboarding.json": { shown: true },
};

/** The files of a photo that was made a companion earlier. */
export const filesOfPhoto = ({ image, project, rig }: PetProjectLoad) => ({
  "pet-image.png": Buffer.from(image!.split(",")[1]!, "base64"),
  "pet-project.json": project,
  "pet-rig.json": rig!,
});

/** Runs in every page before its own scripts. */
function hurry(pace: number): void {
  const { performance, requestAnimationFrame } = window;
  const now = performance.now.bind(performance);
  performance.now = () => pace * now();
  window.requestAnimationFrame = (draw) => requestAnimationFrame((time) => draw(pace * time));
  for (const name of ["setTimeout", "setInterval"] as const) {
    const wait: (run: TimerHandler, delay: number, ...values: unknown[]) => unknown = window[name];
    Reflect.set(window, name, (run: TimerHandler, delay = 0, ...values: unknown[]) =>
      wait(run, delay / pace, ...values),
    );
  }
}

/** Runs in the desk's page before its own scripts. The windows can be used and draw their canvases all the same. */
function hideDesk(): void {
  if (window !== top) return;
  const style = new CSSStyleSheet();
  style.replaceSync("body { opacity: 0 }");
  document.adoptedStyleSheets = [style];
}

export class Desktop {
  /** Uncaught errors of the pages, over all starts. */
  readonly pageErrors: string[] = [];
  /** What the main process has printed, over all starts. */
  output = "";
  /** The warnings and errors on the pages' consoles, over all starts. */
  readonly pageWarnings: string[] = [];
  /** The desk's address, with its secret. */
  address = "";
  /** The main process. */
  process!: ChildProcess;

  private constructor(
    /** A folder for this run alone, removed at the end. */
    readonly folder: string,
    readonly page: Page,
    /** Closes the page with all that belongs to it. */
    private readonly closePage: () => Promise<void>,
    private readonly env: NodeJS.ProcessEnv,
    private readonly appFolder: string,
  ) {
    page.setDefaultTimeout(60_000);
    page.on("console", (message) => {
      if (["warning", "error"].includes(message.type())) this.pageWarnings.push(message.text());
    });
    page.on("pageerror", (error) => this.pageErrors.push(error.stack ?? error.message));
  }

  /** A browser and a user-data folder, with the application not started yet. */
  static async prepare({
    appFolder = APP_FOLDER,
    locale = "en-US",
    env = {},
    files = {},
    random,
    pace,
    isShown = true,
    hasWebGL,
    browser,
    ...screen
  }: DesktopOptions = {}): Promise<Desktop> {
    const folder = await mkdtemp(join(tmpdir(), "companion-e2e-"));
    const home = browser ?? (await launchBrowser({ hasWebGL }));
    // Only a page that may use the microphone gets candidates on 127.0.0.1 for its peer connections.
    const permissions = ["clipboard-read", "clipboard-write", "microphone"];
    const context = await home.newContext({
      locale,
      permissions,
      viewport: { width: 1440, height: 940 },
      ...screen,
    });
    await context.addInitScript(`window.countTurns = ${countTurns}`);
    // Only nearly fixed: calls into a worker are told apart by random ids, and would lose their answers.
    if (random !== undefined)
      await context.addInitScript(`{ const roll = Math.random; Math.random = () => ${random} + roll() / 1e6; }`);
    if (pace !== undefined) await context.addInitScript(hurry, pace);
    if (!isShown) await context.addInitScript(hideDesk);
    const desktop = new Desktop(
      folder,
      await context.newPage(),
      () => (browser ? context : home).close(),
      env,
      appFolder,
    );
    for (const [name, content] of Object.entries(files)) {
      const path = join(desktop.userData, name);
      await mkdir(dirname(path), { recursive: true });
      await writeFile(path, Buffer.isBuffer(content) ? content : JSON.stringify(content));
    }
    return desktop;
  }

  get userData(): string {
    return join(this.folder, "user-data");
  }

  /** Starts another process of the application on the same user-data folder. */
  spawnInstance(port = "0") {
    const args = [
      join(this.appFolder, "dist/browser-desktop/host.cjs"),
      "--no-open",
      "--port",
      port,
      "--user-data",
      this.userData,
    ];
    // The secure storage keeps its key under the home folder.
    const home = { HOME: this.folder, XDG_CONFIG_HOME: this.folder, APPDATA: this.folder };
    // Whatever the machine has fetched, a test has only the networks among its own `files`, under "models/".
    const models = { HOBNEST_MODELS_DIR: join(this.userData, "models") };
    const instance = spawn(process.execPath, args, { env: { ...process.env, ...home, ...models, ...this.env } });
    for (const stream of [instance.stdout, instance.stderr]) stream.on("data", (text) => (this.output += text));
    return instance;
  }

  /** On the same port as before, if there was a before, so that the pages find their local storage again. */
  async start(): Promise<void> {
    const instance = this.spawnInstance(this.address ? new URL(this.address).port : "0");
    this.process = instance;
    this.address = await new Promise((resolve, reject) => {
      createInterface(instance.stdout).on("line", (line) => line.startsWith("Desktop: ") && resolve(line.slice(9)));
      instance.once("exit", () => reject(new Error(`The application did not start:\n${this.output}`)));
    });
    await this.page.goto(this.address);
  }

  get isRunning(): boolean {
    return this.process !== undefined && this.process.exitCode === null && this.process.signalCode === null;
  }

  async quit(signal: NodeJS.Signals = "SIGTERM"): Promise<void> {
    if (!this.isRunning) return;
    this.process.kill(signal);
    await once(this.process, "exit");
  }

  async restart(): Promise<void> {
    await this.quit();
    await this.start();
  }

  async close(): Promise<void> {
    await this.quit();
    await this.closePage();
    await rm(this.folder, { recursive: true, force: true });
  }

  /** A window on the desk by its role ("pet", "pets", "invite-friends", …): ask it for visibility and bounds. */
  windowElement(role: string): Locator {
    return this.page.locator(`[data-window="${role}"]`);
  }

  /** What a window shows. */
  window(role: string): FrameLocator {
    return this.windowElement(role).contentFrame();
  }

  /** A window's present page, to run scripts in, once its screen is drawn. */
  async frame(role: string): Promise<Frame> {
    await this.window(role).locator("#root > *").first().waitFor({ state: "attached" });
    const frame = await (await this.windowElement(role).elementHandle())?.contentFrame();
    if (!frame) throw new Error(`The "${role}" window has no page`);
    return frame;
  }

  /** Calls a method of a window's bridge, as its page would. */
  async callBridge<Answer = unknown>(role: string | Frame, method: string, ...args: unknown[]): Promise<Answer> {
    const frame = typeof role === "string" ? await this.frame(role) : role;
    return frame.evaluate(
      async ([name, values]) => {
        try {
          return await Reflect.get(window, "DesktopBridge")[name](...values);
        } catch (failure) {
          throw new Error((failure as Error).message);
        }
      },
      [method, args] as const,
    );
  }

  /** Presses the close button in a window's title bar. */
  async pressClose(role: string): Promise<void> {
    await this.page.locator(`section:has(> [data-window="${role}"]) .close`).click();
  }

  /** The press also gives the window the focus, which would catch the keys meant for another one until it is gone. */
  async closeWindow(role: string): Promise<void> {
    await this.pressClose(role);
    await this.windowElement(role).waitFor({ state: "detached" });
  }

  /** Walks down the open menu, label by label. */
  async choose(...labels: (string | RegExp)[]): Promise<void> {
    for (const [depth, name] of labels.entries()) {
      await this.page
        .getByRole("menu")
        .nth(depth)
        .locator("[role^=menuitem]")
        .filter({ hasText: name })
        .first()
        .click();
    }
  }

  async chooseFromTray(...labels: (string | RegExp)[]): Promise<void> {
    await this.page.locator(".tray").click();
    await this.choose(...labels);
  }

  /** Moves the pointer onto the companion's body and waits until its window takes the mouse. */
  async pointAtPet(): Promise<Point> {
    const pet = this.windowElement("pet");
    // Twice in a row: what the browser tells the page of the pointer's earlier way may come after the first move.
    for (let attempt = 0, taken = 0; attempt < 200; attempt++) {
      await pet.waitFor();
      const box = await pet.boundingBox();
      if (!box) continue;
      const point = { x: box.x + box.width / 2 + (attempt % 2), y: box.y + box.height * 0.6 };
      await this.page.mouse.move(point.x, point.y);
      const isTaken = await pet.evaluate(async ({ contentWindow, dataset }: HTMLIFrameElement) => {
        // Answered in its turn, after all that the page has asked for until now.
        await Reflect.get(contentWindow ?? {}, "DesktopBridge")?.isPetInSight();
        return !("ignoresMouse" in dataset);
      });
      taken = isTaken ? taken + 1 : 0;
      if (taken === 2) return point;
      if (!isTaken) await this.page.waitForTimeout(60);
    }
    throw new Error("The pet window never took the mouse");
  }

  /** Clicks again, as a user would, when the click fell through while the pass-through was changing. */
  async openPetMenu(): Promise<void> {
    const menu = this.page.getByRole("menu").first();
    // The menu of the last choice may not have closed yet.
    await menu.waitFor({ state: "detached" });
    for (let attempt = 0; attempt < 5 && !(await menu.isVisible()); attempt++) {
      const { x, y } = await this.pointAtPet();
      await this.page.mouse.click(x, y, { button: "right" });
      await menu.waitFor({ timeout: 4000 }).catch(() => {});
    }
  }

  async chooseFromPetMenu(...labels: (string | RegExp)[]): Promise<void> {
    await this.openPetMenu();
    await this.choose(...labels);
  }

  /** Answers the open folder dialog. */
  async chooseFolder(path: string): Promise<void> {
    const dialog = this.page.getByRole("dialog");
    await dialog.getByRole("textbox").fill(path);
    await dialog.getByRole("button").last().click();
  }
}

export async function startDesktop(options?: DesktopOptions): Promise<Desktop> {
  const desktop = await Desktop.prepare(options);
  await desktop.start().catch(async (error) => {
    await desktop.close();
    throw error;
  });
  return desktop;
}
