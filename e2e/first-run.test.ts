/*
 * Follows a user without any files through the welcome window and the guide, then restarts the
 * application on the same user-data folder and checks that the companion comes alone. The steps
 * build on each other, as the guide keeps its place while the windows it opens come and go. A
 * second test closes the welcome window instead and expects the process to end by itself.
 */
import { once } from "node:events";
import { expect, it } from "vitest";
import { openDesktop } from "./desktop.fixture";
import { petCanvas } from "./pet-probes";

it("leads a new user from the welcome through the guide to the companion, once", async () => {
  const desktop = await openDesktop();
  const [welcome, guide] = [desktop.window("welcome"), desktop.window("onboarding")];
  await welcome.getByRole("heading", { name: "Bring a little companion to your desktop" }).waitFor();
  expect(await desktop.windowElement("pet").isVisible()).toBe(false);

  await welcome.getByRole("button", { name: "Try the local companion first" }).press("Enter");
  await desktop.windowElement("welcome").waitFor({ state: "detached" });
  await desktop.windowElement("pet").waitFor();
  // Beside the guide, on the floor of a work area of 1440 × 896.
  expect(await desktop.windowElement("pet").boundingBox()).toEqual({ x: 1007, y: 516, width: 300, height: 350 });

  const press = (name: string) => guide.getByRole("button", { name }).click();
  await press("Wait in the corner");
  await guide.getByRole("status").getByText("Great—“Wait in the corner”.").waitFor();
  expect(await guide.getByRole("button", { name: "Previous" }).count()).toBe(0);

  await press("Next");
  expect(await guide.getByRole("button", { pressed: true }).count()).toBe(0);
  await press("Choose a template");
  await desktop.window("import").getByRole("heading", { name: "Choose a body template" }).waitFor();
  await desktop.closeWindow("import");

  await press("Next");
  await press("Show me the rig");
  await desktop.window("import").getByRole("button", { name: "Person photo" }).waitFor();
  await desktop.closeWindow("import");
  await press("Play 30-frame rig wave");
  // Any frame from 2 to 9 proves that the wave is running; "Frame 12 / 30" would not match.
  await guide.getByText(/Frame [2-9] \/ 30/).waitFor();
  await press("Next");
  await press("Previous");
  await guide.getByRole("img", { name: "Rig wave, frame 1 of 30" }).waitFor();

  await press("Next");
  await press("Next");
  const pet = await desktop.frame("pet");
  // A bare promise would be awaited here, before the button that fulfils it is pressed. Inside an
  // object it comes back as a handle at once, with the listener already in place.
  const played = await pet.evaluateHandle(() => ({
    state: new Promise((resolve) => Reflect.get(window, "DesktopBridge").onTriggerAnimation(resolve)),
  }));
  await press("Do a little dance");
  expect(await played.evaluate(({ state }) => state)).toBe("dance");

  await press("Next");
  await press("Got it—start companion");
  await desktop.windowElement("onboarding").waitFor({ state: "detached" });

  await desktop.restart();
  await desktop.windowElement("pet").waitFor();
  // The creator was closed without a choice, so she stays as she is, and it does not open again.
  await petCanvas(desktop, { "assets-ready": "true" }).waitFor();
  // The desk's windows are iframes, so a count of 1 leaves only the pet's.
  expect(await desktop.page.locator("iframe").count()).toBe(1);

  await desktop.chooseFromTray("Sign up / Sign in to begin");
  await welcome.getByRole("button", { name: "Sign in with WeChat or your account" }).waitFor();
});

it("quits when the welcome window is closed before a choice is made", async () => {
  const desktop = await openDesktop({ locale: "ja-JP" });
  await desktop.window("welcome").getByText("デスクトップに小さな相棒を").waitFor();
  // Listens before the click, since an exit that has already happened is not reported again. [0,
  // null] stands for code 0 and no signal.
  const exit = once(desktop.process, "exit");
  await desktop.pressClose("welcome");
  expect(await exit).toEqual([0, null]);
});
