import { app } from "electron";

const PLATFORM_SWITCH = "--ozone-platform";

/**
 * Wayland lets no window place itself or stay on top, so the companion lives on its X server. Electron has chosen
 * before any of our code runs; the only way back is another start. Returns whether one follows this process's end.
 */
export function restartsOnX11(): boolean {
  const { env, argv, platform, execPath } = process;
  const isOnWayland = platform === "linux" && env.XDG_SESSION_TYPE === "wayland" && !!env.DISPLAY;
  if (!app.isPackaged || !isOnWayland || argv.some((arg) => arg.startsWith(`${PLATFORM_SWITCH}=`))) return false;
  // An AppImage's own program lies in a mount that ends with this process.
  app.relaunch({ execPath: env.APPIMAGE ?? execPath, args: [...argv.slice(1), `${PLATFORM_SWITCH}=x11`] });
  return true;
}
