// The main process from top to bottom: what it reads, when it starts, and what ends it.

import { dirname, resolve } from "node:path";
import { setTimeout as delay } from "node:timers/promises";
import { app, dialog, protocol } from "electron";
import { createFeatures } from "./app/main/features";
import { startFeatures, stopFeatures } from "./app/main/life-cycle";
import { PRIVILEGED_ASSET_SCHEME } from "./companions/files/main/asset-protocol";
import { failureText, toFailure } from "./shell/failure";
import { logFor } from "./shell/log";
import { APP_SCHEME } from "./shell/main/app-page";
import { readNetworkSettings } from "./shell/main/network-config";
import { whenQueuesAreIdle } from "./shell/main/store/ordered-queue";
import { storageErrorOf } from "./shell/main/store/writable-folder";
import { restartsOnX11 } from "./shell/main/x11";
import { shellTexts } from "./shell/shell-texts";

const log = logFor("app");

const LAST_WRITES_MS = 10_000;

if (process.env.HOBNEST_USER_DATA_DIR) app.setPath("userData", resolve(process.env.HOBNEST_USER_DATA_DIR));

const network = readNetworkSettings({
  env: process.env,
  configFolders: [resolve("config"), dirname(process.execPath), process.resourcesPath],
  isPackaged: app.isPackaged,
});
const features = createFeatures(network);
const { shell, companions, link } = features;

/** The windows are gone, but what they asked to be saved may not be on the disk yet. A disk that hangs is given up. */
function exitAfterLastWrites(quitting: Electron.Event): void {
  quitting.preventDefault();
  void Promise.race([whenQueuesAreIdle(), delay(LAST_WRITES_MS)]).then(() => app.exit(0));
}

function reasonOf(error: unknown): string {
  const refusal = failureText(error, {}, null);
  return refusal ? `${shell.locale.localize(refusal)}\n\n${app.getPath("userData")}` : toFailure(error).message;
}

/** A process without a window would keep the lock, and no later start would work either. */
function giveUp(error: unknown): void {
  log.error("The application could not start:", error);
  dialog.showErrorBox(shell.locale.localize(shellTexts.startFailed), reasonOf(error));
  app.exit(1);
}

// Electron would show a stack trace in a box. One failed timer or promise is no reason to take the companion away.
process.on("uncaughtException", (error) => log.error("Uncaught error:", error));
process.on("unhandledRejection", (reason) => log.error("Unhandled rejection:", reason));

protocol.registerSchemesAsPrivileged([APP_SCHEME, PRIVILEGED_ASSET_SCHEME]);
link.prepare();

// Taskbars know the application by this name. It is the `appId` of electron-builder.yml, which the installer gives its entries.
if (app.isPackaged && process.platform === "win32") app.setAppUserModelId("app.velmora.companion");

if (restartsOnX11()) {
  app.quit();
} else if (app.requestSingleInstanceLock()) {
  app.on("second-instance", () => companions.signIn.reopen());
  app.on("activate", () => companions.signIn.reopen());
  app.on("window-all-closed", () => app.quit());
  app.on("before-quit", () => stopFeatures(features));
  app.on("will-quit", exitAfterLastWrites);
  app
    .whenReady()
    .then(() => startFeatures(features))
    .catch(giveUp);
} else {
  // The lock is a file: it is refused to a second start, but also to the first one where nothing can be stored.
  const error = storageErrorOf(app.getPath("userData"));
  if (error) app.whenReady().then(() => giveUp(error));
  else app.quit();
}
