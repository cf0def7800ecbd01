// Takes the README's pictures from the running application, into docs/.

import { previewCanvas } from "../e2e/creator-probes";
import { startDesktop } from "../e2e/desktop";
import { beginGame, playToTheMiddle } from "../e2e/game-playing";
import { GAME_PLAYS } from "../e2e/game-plays";
import { ensureBuilt } from "../scripts/build.mjs";

const picture = (name: string) => ({ path: `docs/${name}.jpg`, quality: 88 });

await ensureBuilt();
const desktop = await startDesktop({ viewport: { width: 1440, height: 860 } });
const { page } = desktop;
try {
  await desktop.frame("welcome");
  await page.waitForLoadState("networkidle");
  await desktop.windowElement("welcome").screenshot(picture("welcome"));

  await desktop.window("welcome").getByRole("button", { name: "Try the local companion first" }).click();
  await desktop.window("onboarding").locator("#root > *").first().waitFor();
  await desktop.closeWindow("onboarding");
  // A companion without a character gets the creator once the guide is closed.
  await previewCanvas(desktop.window("import"), { "assets-ready": "true" }).waitFor();
  await page.waitForTimeout(2000);
  await page.screenshot(picture("desktop"));
  await desktop.closeWindow("import");

  await desktop.windowElement("import").waitFor({ state: "detached" });
  const claw = GAME_PLAYS.claw!;
  await playToTheMiddle(await beginGame(desktop, "claw", claw), claw);
  await page.screenshot(picture("game"));
} finally {
  await desktop.close();
}
