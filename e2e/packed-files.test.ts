import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { expect, it } from "vitest";
import { layOutPackage } from "./packed-files.fixture";

const resources = await layOutPackage();

it("packs the notices of all that others wrote, wherever it is bundled", async () => {
  const notices = await readFile(join(resources, "NOTICE.txt"), "utf8");
  // In the main process, the page and its styles, and within another package's code.
  for (const holder of ["Luigi Pinca", "Meta Platforms", "Phaser Studio", "Nunito Project", "Mapbox"])
    expect(notices).toMatch(new RegExp(`Copyright .*${holder}`));
});
