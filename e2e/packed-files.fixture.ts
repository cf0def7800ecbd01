// The files that an installed application has, as the packager chooses them.
import { cp, mkdir, mkdtemp, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build, Platform } from "electron-builder";
import { afterAll } from "vitest";
import { APP_FOLDER } from "./application";

/** Lays them out for the tests of the calling file, and returns the folder where a package has its resources. */
export async function layOutPackage(): Promise<string> {
  const folder = await mkdtemp(join(tmpdir(), "companion-package-"));
  afterAll(() => rm(folder, { recursive: true }));
  // An empty program in Electron's place, since the browser desktop runs the files.
  const electronDist = join(folder, "electron");
  await mkdir(electronDist);
  await writeFile(join(electronDist, "electron"), "");
  await build({
    publish: "never",
    targets: Platform.LINUX.createTarget("dir"),
    config: {
      directories: { app: APP_FOLDER, output: folder },
      electronDist,
      electronFuses: null,
      asar: false,
    },
  });
  const resources = join(folder, "linux-unpacked", "resources");
  await cp(join(APP_FOLDER, "dist/browser-desktop"), join(resources, "app/dist/browser-desktop"), { recursive: true });
  return resources;
}
