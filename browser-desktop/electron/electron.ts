// What `electron` resolves to in the main process: the members that the application calls, and nothing more.
import { EventEmitter } from "node:events";
import { desk } from "../host/desk-link";
import { app } from "./app";
import { BrowserWindow } from "./browser-window";
import { dialog } from "./dialog";
import { ipcMain } from "./ipc-main";
import { Menu } from "./menu";
import { clipboard, Notification, shell } from "./notices";
import { protocol } from "./protocol";
import { safeStorage } from "./safe-storage";
import { desktopCapturer, screen, systemPreferences } from "./screen";
import { session } from "./session";
import { nativeImage, Tray } from "./tray";

const powerMonitor = new EventEmitter();
// Passes each power message on as an event of the same name, without arguments.
desk.on("power", ({ event }) => powerMonitor.emit(event));

/**
 * The satisfies clause checks only that the names exist in Electron; the types of the members are
 * left open. The fetch function is handed to net without its session, so it must not rely on being
 * called as the session's method.
 */
export const electron = {
  app,
  BrowserWindow,
  clipboard,
  desktopCapturer,
  dialog,
  ipcMain,
  Menu,
  nativeImage,
  net: { fetch: session.defaultSession.fetch },
  Notification,
  powerMonitor,
  protocol,
  safeStorage,
  screen,
  session,
  shell,
  systemPreferences,
  Tray,
} satisfies Partial<Record<keyof typeof import("electron"), unknown>>;
