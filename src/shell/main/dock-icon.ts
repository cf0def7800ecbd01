import { app, BrowserWindow } from "electron";

/**
 * A window that floats over full-screen applications costs macOS applications their Dock icon and menu bar, and a covered
 * window could never be found again. So the icon is there for as long as an ordinary window is open.
 */
export function followWindowsInDock(): void {
  const { dock } = app;
  if (!dock) return;
  const update = () => {
    const isWanted = BrowserWindow.getAllWindows().some((window) => window.isVisible() && !window.isAlwaysOnTop());
    if (isWanted && !dock.isVisible()) void dock.show();
    if (!isWanted && dock.isVisible()) dock.hide();
  };
  app.on("browser-window-created", (_event, window) => window.on("show", update).on("closed", update));
}
