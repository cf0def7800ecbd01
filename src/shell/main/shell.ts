import { join, resolve } from "node:path";
import { app, Menu, net, powerMonitor, protocol, screen, session } from "electron";
import { shellChannels } from "../channels";
import { APP_SCHEME, AppPage } from "./app-page";
import { AppWindows } from "./app-windows";
import { ChannelRegistry } from "./channel-registry";
import { followWindowsInDock } from "./dock-icon";
import { HttpClient } from "./http-client";
import { MainLocale } from "./main-locale";
import { onFreshLine } from "./order-lines";
import { PetWindowHost } from "./pet-window-host";
import { shellHandlers } from "./shell-handlers";
import { silenceSpellChecker } from "./spell-checker";
import { UnsavedWork } from "./unsaved-work";

/**
 * Without a menu of ours Electron adds its own, whose keys reload the companion, close it, and zoom all pages at once.
 * macOS needs one all the same: copy and paste work there only through the menu. Its own way to quit would ask nothing.
 */
function applicationMenu(quit: () => void): Menu | null {
  if (process.platform !== "darwin") return null;
  const usual = [
    { role: "services" },
    { type: "separator" },
    { role: "hide" },
    { role: "hideOthers" },
    { role: "unhide" },
  ] as const;
  const leaving = { label: `Quit ${app.name}`, accelerator: "Command+Q", click: quit };
  return Menu.buildFromTemplate([
    { role: "appMenu", submenu: [{ role: "about" }, { type: "separator" }, ...usual, { type: "separator" }, leaving] },
    { role: "editMenu" },
    { role: "windowMenu" },
  ]);
}

/** What every subsystem of the main process stands on. Building it touches neither the screen nor a file. */
export class Shell {
  /** The packaged pictures. */
  readonly publicFolder = join(app.getAppPath(), "public");
  readonly page = new AppPage(
    [join(app.getAppPath(), "dist", "page"), this.publicFolder],
    app.isPackaged ? undefined : process.env.HOBNEST_DEV_SERVER_URL,
    {
      path: resolve(
        app.isPackaged ? process.resourcesPath : app.getAppPath(),
        process.env.HOBNEST_MODELS_DIR || "models",
      ),
      isComplete: app.isPackaged,
    },
  );
  readonly locale = new MainLocale(() => app.getLocale());
  readonly http = new HttpClient((url, init) => net.fetch(url, init), onFreshLine);
  readonly windows = new AppWindows({
    page: this.page,
    locale: this.locale,
    bridgeScript: join(app.getAppPath(), "dist", "bridge.cjs"),
    icon: join(this.publicFolder, "app-icon.png"),
  });
  readonly petWindow = new PetWindowHost(this.windows, this.page, this.locale);
  readonly unsavedWork = new UnsavedWork(this.windows, this.petWindow, this.locale);
  readonly channels = new ChannelRegistry(this.windows, this.page);
  #appQuitting = false;

  get appQuitting(): boolean {
    return this.#appQuitting;
  }

  /** Call when the platform is ready, before the first window is created. */
  start(): void {
    const { page, petWindow, windows } = this;
    Menu.setApplicationMenu(applicationMenu(() => void this.quit()));
    silenceSpellChecker(session.defaultSession);
    followWindowsInDock();
    protocol.handle(APP_SCHEME.scheme, (request) => page.serve(request));
    this.channels.answer(shellChannels, shellHandlers(this));

    const followDisplays = () => {
      windows.followDisplays();
      petWindow.followDisplays();
    };
    screen.on("display-added", followDisplays).on("display-removed", followDisplays);
    screen.on("display-metrics-changed", followDisplays);
    powerMonitor.on("lock-screen", () => petWindow.setScreenLocked(true));
    powerMonitor.on("unlock-screen", () => petWindow.setScreenLocked(false));
  }

  /**
   * For the user's own wish to quit, which `leave` carries out. The system's shutdown doesn't come this way, and so is
   * never held up by a question.
   */
  async quit(leave: () => void = () => app.quit()): Promise<void> {
    if (await this.unsavedWork.mayQuit()) leave();
  }

  /** Call first when the application quits. */
  stop(): void {
    this.#appQuitting = true;
    this.unsavedWork.forget();
    this.petWindow.clearRecoveryTimers();
  }
}
