// Ways to take a photo through the creator's photo screens, in any language.
import type { FrameLocator, Locator } from "playwright-core";
import type { FlowPhase, NextStep } from "../src/photo/screens/flow-state";
import type { Desktop } from "./desktop";

/** The screen's big button, once it offers this step. */
export const nextButton = (creator: FrameLocator, step: NextStep): Locator => creator.locator(`[data-next="${step}"]`);

/** The models take long on a busy machine. */
export function reachPhase(creator: FrameLocator, phase: FlowPhase): Promise<void> {
  return creator.locator(`[data-phase="${phase}"]`).waitFor({ timeout: 90_000 });
}

/** Picks a PNG with the big button's file chooser. */
export async function choosePhoto(desktop: Desktop, buffer: Buffer, step: NextStep = "choose"): Promise<void> {
  const creator = desktop.window("import");
  const [chooser] = await Promise.all([desktop.page.waitForEvent("filechooser"), nextButton(creator, step).click()]);
  await chooser.setFiles({ name: "photo.png", mimeType: "image/png", buffer });
  await nextButton(creator, "start").waitFor();
}
