// The main process from top to bottom: what is built, in which order, and what ends it.
import { dirname, resolve } from "node:path";
import { setTimeout as delay } from "node:timers/promises";
import { app, dialog, protocol, session } from "electron";
import { PRIVILEGED_ASSET_SCHEME } from "./companions/files/main/asset-protocol";
import { Companions } from "./companions/main/companions";
import { Hub } from "./hub/main/hub";
import { APP_SCHEME } from "./shell/main/app-page";
import { readNetworkSettings } from "./shell/main/network-config";
import { installPermissions } from "./shell/main/permissions";
import { Shell } from "./shell/main/shell";
import { whenQueuesAreIdle } from "./shell/main/store/ordered-queue";
import { shellTexts } from "./shell/shell-texts";

const LAST_WRITES_MS = 10_000;

if (process.env.HOBNEST_USER_DATA_DIR) app.setPath("userData", resolve(process.env.HOBNEST_USER_DATA_DIR));

const network = readNetworkSettings({
  env: process.env,
  configFolders: [resolve("config"), dirname(process.execPath), process.resourcesPath],
  isPackaged: app.isPackaged,
});
const shell = new Shell();
const companions = new Companions(shell);
const hub = new Hub(shell, companions, network);

async function start(): Promise<void> {
  shell.start();
  await companions.start();
  hub.start();
  installPermissions(session.defaultSession, shell.page, (asker) => companions.mayListen(asker));
  await companions.appear();
  hub.deskVisits.startDeskVisitPolling();
}

function stop(): void {
  shell.stop();
  hub.stop();
  companions.stop();
}

/** The windows are gone, but what they asked to be saved may not be on the disk yet. A disk that hangs is given up. */
function exitAfterLastWrites(quitting: Electron.Event): void {
  quitting.preventDefault();
  void Promise.race([whenQueuesAreIdle(), delay(LAST_WRITES_MS)]).then(() => app.exit(0));
}

/** A process without a window would keep the lock, and no later start would work either. */
function giveUp(error: unknown): void {
  console.error(error);
  dialog.showErrorBox(
    shell.locale.localize(shellTexts.startFailed),
    error instanceof Error ? error.message : String(error),
  );
  app.exit(1);
}

protocol.registerSchemesAsPrivileged([APP_SCHEME, PRIVILEGED_ASSET_SCHEME]);

if (app.requestSingleInstanceLock()) {
  app.on("second-instance", () => companions.signIn.reopen());
  app.on("activate", () => companions.signIn.reopen());
  app.on("window-all-closed", () => app.quit());
  app.on("before-quit", stop);
  app.on("will-quit", exitAfterLastWrites);
  app.whenReady().then(start).catch(giveUp);
} else {
  app.quit();
}
