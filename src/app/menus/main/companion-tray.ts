import { type Menu, Tray } from "electron";
import type { Features } from "../../main/features";
import { buildTrayMenu, type TrayContext, type TraySharing } from "../tray-menu";
import { toNativeMenu } from "./native-menu";
import { windowOpeners } from "./open-windows";
import { loadTrayIcon } from "./tray-icon";

/** The icon in the notification area: the way back to a hidden companion. It keeps no state but the icon. */
export class CompanionTray {
  readonly #features: Features;

  constructor(features: Features) {
    this.#features = features;
  }

  /** Call once, when the sign-in state is settled. From then on the menu follows whatever it shows. */
  createTrayMenu(): void {
    const { shell, companions, link } = this.#features;
    const tray = new Tray(loadTrayIcon(shell.publicFolder));
    let menu: Menu;
    const refreshTrayMenu = () => {
      const { toolTip, entries } = buildTrayMenu(this.#context());
      menu = toNativeMenu(entries);
      tray.setToolTip(toolTip);
      tray.setContextMenu(menu);
    };
    refreshTrayMenu();
    // Windows and Linux open the menu for the other button only, and whoever looks for a hidden companion just clicks.
    if (process.platform === "linux") tray.on("click", () => menu.popup());
    if (process.platform === "win32") tray.on("click", () => tray.popUpContextMenu());
    shell.locale.onChange(refreshTrayMenu);
    companions.signIn.on("changed", refreshTrayMenu);
    companions.files.on("projectChanged", refreshTrayMenu);
    companions.petSwitch.on("switched", refreshTrayMenu);
    link.on("sharingChanged", refreshTrayMenu);
  }

  #sharing(): TraySharing {
    const { sharing } = this.#features.link;
    return {
      capturePhase: sharing.permit.getStatus().phase,
      stopCapture: () => sharing.stopDisplayCapture(),
      ...(sharing.canArmCapture && { declineLiveRequest: () => sharing.share.declineIncomingRequest() }),
      ...(sharing.canEndViewerShare && { switchToLight: () => sharing.share.endByViewer() }),
    };
  }

  #context(): TrayContext {
    const { shell, hubDevice } = this.#features;
    const { signIn, files } = this.#features.companions;
    return {
      locale: shell.locale.currentLocale,
      isLoggedInOrLocal: signIn.isLoggedInOrLocal,
      isHubAuthenticated: signIn.isHubAuthenticated,
      characterMode: files.currentCharacterMode,
      sharing: this.#sharing(),
      open: windowOpeners(this.#features),
      addFriend: () => hubDevice.pages.openHubContacts(),
      signIn: () => signIn.enterNeedsLogin(),
      showPet: async () => {
        await signIn.reopen();
        if (signIn.isLoggedInOrLocal) shell.petWindow.window?.focus();
      },
      hidePet: () => shell.petWindow.window?.hide(),
      quit: () => shell.quit(),
    };
  }
}
