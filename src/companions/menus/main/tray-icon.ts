import { join } from "node:path";
import { app, type NativeImage, nativeImage } from "electron";

/** A bear's face, 16 by 16 pixels: without an icon there would be no way back to a hidden companion. */
const FALLBACK_ICON =
  "data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAABAAAAAQCAYAAAAf8/9hAAACSklEQVQ4y31TQWvUQBh9s5ksmWVLu5vSZFG3BEpqJNAKFQQvYi/ixT/gQUo9eFEED17Egz+hhx7aY4XepBfpyYvixUNtiS6G4kIX2c3SbLdid8JmYjxsZ5stpR8EZvJ9782b781H9laWFADgPe7iNFiBebggLqqhMsFPovc86leYlm8SQl5rTNs8D5Y1AKATsqwxbXNAkEnwqF/hUX9dnxw9PRDahhr9iSy7Suv+gQgPj9fLeupR3uOuBFt2lapUoaeYjSyBDgBXLM3/UY/kP0KIm5Mby65SAIhFInBJ2DcsTa7TNPVyrMA8fXJ8GQBUqmQVXEqyXQubrMC8HAC8+/TrrUoVGotEZL8sKBaJyMp/vDh7AAA53uPu04c3r8nE6tZOY3Vrp3EeXPcPxHYtbH7/fTKwsVi4w3v8rAcA4AfRUH7+qkuJ6UBebbsWNgFAPW5HCZQ4R/MpIcQdua9taEJ19IplV2k6ZkA3THQAlGfm8Nx0rJ8fP0Tx+JT2T/SF7NUIgUoVOnvvAS3PzCEMWnjz4mUdAJ69MqzphbsAoKWtGgDQBEo8dGF1a6eRbVxxooTpWQeLtx3rvqNXdMMc2DZmDPw3HZx0u19YgXlkb2VJ4T3uloyprwoSlZgOyjNzQ1XFiRL+do8AAOHns9d9GITzQxtZgXlHQftWLBKRtmro7O8OCyW4s78LqTJsdx6NDJMkOQ67C4HQvl2HH4etmipdEC0/pqat+kFEDRrNZ6eVyHHOBu9xlxDiqnn1CQDE/XgtTVNPHpSt/Q8wKB7siC7FNgAAAABJRU5ErkJggg==";

/** A packaged application's own tray icon where the system can read it, else the application icon. */
export function loadTrayIcon(publicFolder: string): NativeImage {
  const packaged = app.isPackaged ? [join(process.resourcesPath, "companion-tray-icon.ico")] : [];
  const icon = [...packaged, join(publicFolder, "app-icon.png")]
    .map((path) => nativeImage.createFromPath(path))
    .find((image) => !image.isEmpty());
  return icon?.resize({ width: 32, height: 32, quality: "best" }) ?? nativeImage.createFromDataURL(FALLBACK_ICON);
}
