// Ways to open the control panel and to work it.
import type { FrameLocator, Locator } from "playwright-core";
import { countTurns } from "../tools/count-turns";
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

export const button = (panel: FrameLocator, name: string | RegExp) => panel.getByRole("button", { name });

/** Opens the panels of two desktops and links them by a code, so that A can control and watch B's companion. */
export async function linkPanels(controller: Desktop, receiver: Desktop): Promise<Record<"a" | "b", FrameLocator>> {
  const [a, b] = await Promise.all([openPanel(controller), openPanel(receiver)]);
  await button(b, /Create receiver|Generate device pairing code/).click();
  await a.getByRole("textbox").fill(` ${await b.locator("input[readonly]").inputValue()} `);
  await controller.page.keyboard.press("Enter");
  await button(a, "Request live companion").waitFor();
  return { a, b };
}

/** A asks for a visit, and B consents by keyboard alone. On a busy computer the video can miss its deadline: A asks again. */
export async function share(a: FrameLocator, b: FrameLocator): Promise<void> {
  const ask = button(a, "Request live companion");
  const connected = a.getByText("● Connected");
  for (const turn = countTurns(3, "a visit"); !(await connected.isVisible()); turn()) {
    await ask.click();
    await b.getByRole("option", { name: /Primary display/ }).waitFor({ state: "attached" });
    await b.getByRole("combobox", { name: "Language" }).focus();
    for (const step of [button(b, "Prepare this approval"), button(b, "Confirm and start sharing")]) {
      await tabTo(step);
      await step.page().keyboard.press("Enter");
    }
    await connected.or(ask).waitFor();
  }
}
