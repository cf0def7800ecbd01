/*
 * Checks that windows open on the display where the pet is and stay usable on a small one. The
 * first test places the pet on a second display and opens each page window; the second shrinks the
 * display under an open window.
 */
import { expect, it } from "vitest";
import { APP_WINDOW_ROLES, type PageWindowRole } from "../../shell/window-roles";
import { LOCAL_USER, startMainProcess, WORK_AREA } from "./main-process.fixture";

const PAGES = APP_WINDOW_ROLES.filter((role): role is PageWindowRole => role !== "pet");

/** What a laptop with 1920 × 1080 pixels has left at 200 %. */
const SMALL = { x: WORK_AREA.width, y: 0, width: 960, height: 492 };

const isWithin = (rect: typeof SMALL, area: typeof SMALL) =>
  rect.x >= area.x &&
  rect.y >= area.y &&
  rect.x + rect.width <= area.x + area.width &&
  rect.y + rect.height <= area.y + area.height;

it.each(PAGES)("opens the %s window where the pet is, and within that display", async (role) => {
  const { shell, pet, setDisplays } = await startMainProcess({ files: LOCAL_USER });
  setDisplays(WORK_AREA, SMALL);
  // The second display begins where the first ends, so this x lies 600 pixels into its 960.
  pet().setBounds({ x: SMALL.x + 600, y: 100 });
  expect(shell.windows.show(role).getBounds()).toSatisfy((bounds) => isWithin(bounds, SMALL));
});

it("lets an open window be made to fit when the display becomes smaller", async () => {
  const { shell, setDisplays } = await startMainProcess();
  const manager = shell.windows.show("pets");
  setDisplays({ ...SMALL, x: 0 });
  // A minimum height kept from the larger display would hold the window above the 492 that are
  // left.
  manager.setBounds({ x: 0, y: 0, width: 500, height: 400 });
  await expect.poll(() => manager.getBounds().height).toBeLessThanOrEqual(SMALL.height);
});
