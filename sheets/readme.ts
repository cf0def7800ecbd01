// Takes the README's pictures from the running application, into docs/.
import { startDesktop } from "../e2e/desktop";
import { ensureBuilt } from "../scripts/build.mjs";

const picture = (name: string) => ({ path: `docs/${name}.jpg`, quality: 88 });

await ensureBuilt();
const desktop = await startDesktop({ viewport: { width: 1280, height: 800 } });
const { page } = desktop;
try {
  await desktop.frame("welcome");
  await page.waitForLoadState("networkidle");
  await desktop.windowElement("welcome").screenshot(picture("welcome"));

  await desktop.window("welcome").getByRole("button", { name: "Try the local companion first" }).click();
  await desktop.closeWindow("onboarding");
  await desktop.chooseFromPetMenu("Choose companion", "Manage companions…");
  for (const name of ["Pepper", "Mochi", "Biscuit"]) await desktop.callBridge("pets", "createPetProfile", name);
  await page.mouse.move(640, 14);
  await page.mouse.down();
  await page.mouse.move(450, 14);
  await page.mouse.up();
  await desktop.callBridge("pet", "moveWindow", 430, 0);
  const { x, y } = await desktop.pointAtPet();
  await page.mouse.click(x, y);
  await page.waitForTimeout(700);
  await page.screenshot(picture("desktop"));
} finally {
  await desktop.close();
}
