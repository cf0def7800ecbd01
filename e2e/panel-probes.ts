// Ways to open the control panel and to work it.
import type { FrameLocator, Locator } from "playwright-core";
import type { Desktop } from "./desktop";

/** Opens the panel at the smallest size that its window allows, in a corner where the pet does not cover it. */
export async function openPanel(desktop: Desktop): Promise<FrameLocator> {
  await desktop.callBridge("pet", "openControlPanel");
  await desktop.page.addStyleTag({
    content: `section:has(> [data-window="control-panel"]) { left: 0 !important; transform: none !important; translate: none !important; width: 430px !important; height: auto !important }
      .window [data-window="control-panel"] { flex: 0 0 600px }`,
  });
  const panel = desktop.window("control-panel");
  await panel.locator('h1 + [data-mood="good"]').waitFor();
  return panel;
}

export const hasFocus = (control: Locator) => control.evaluate((element) => element === document.activeElement);

/** Presses Tab until the control has the focus. */
export async function tabTo(control: Locator): Promise<void> {
  for (let presses = 0; !(await hasFocus(control)); presses++) {
    if (presses === 60) throw new Error(`The keyboard does not reach ${control}`);
    await control.page().keyboard.press("Tab");
  }
}
