import { app, Tray } from "electron";
import type { Companions } from "../../main/companions";
import { buildTrayMenu, type TrayContext, type TraySharing } from "../tray-menu";
import { toNativeMenu } from "./native-menu";
import { windowOpeners } from "./open-windows";
import { loadTrayIcon } from "./tray-icon";

/** The icon in the notification area: the way back to a hidden companion. It keeps no state but the icon. */
export class CompanionTray {
  readonly #companions: Companions;
  #tray: Tray | null = null;
  #readSharing: (() => TraySharing) | null = null;

  constructor(companions: Companions) {
    this.#companions = companions;
  }

  /** For the companion link, which also calls `refreshTrayMenu` whenever the answer changes. */
  connectSharing(readSharing: () => TraySharing): void {
    this.#readSharing = readSharing;
  }

  /** Call once, when the sign-in state is settled. */
  createTrayMenu(): void {
    this.#tray = new Tray(loadTrayIcon(this.#companions.shell.publicFolder));
    this.refreshTrayMenu();
  }

  /** Call after a change of anything that the menu shows. It does nothing before the icon exists. */
  refreshTrayMenu(): void {
    if (!this.#tray) return;
    const { toolTip, entries } = buildTrayMenu(this.#context());
    this.#tray.setToolTip(toolTip);
    this.#tray.setContextMenu(toNativeMenu(entries));
  }

  #context(): TrayContext {
    const { shell, signIn, files } = this.#companions;
    const { hub } = signIn;
    return {
      locale: shell.locale.currentLocale,
      isLoggedInOrLocal: signIn.isLoggedInOrLocal,
      isHubAuthenticated: signIn.isHubAuthenticated,
      characterMode: files.currentCharacterMode,
      sharing: this.#readSharing?.(),
      open: windowOpeners(this.#companions),
      addFriend: hub ? () => hub.openContacts() : undefined,
      signIn: () => signIn.enterNeedsLogin(),
      showPet: async () => {
        await signIn.reopen();
        if (signIn.isLoggedInOrLocal) shell.petWindow.window?.focus();
      },
      hidePet: () => shell.petWindow.window?.hide(),
      quit: () => app.quit(),
    };
  }
}
