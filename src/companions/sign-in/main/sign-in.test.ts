/*
 * Tests the sign-in states, and some behavior around the pet, on a main process started by the
 * fixture. Each test starts one with chosen files or hub answers, then acts as the user or the hub
 * would: it closes windows, clicks tray entries, calls channels or reports an authorization
 * status. The checks look at the login state, the windows and the answers. Some effects come after
 * the call that causes them, so a few tests poll or wait a turn first.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { describe, expect, it, vi } from "vitest";
import { LOCAL_USER, startMainProcess } from "../../../app/main/main-process.fixture";
import { entryAt, linesOf } from "../../../app/menus/menu-entry.fixture";

/**
 * `no` is an answer and `offline` a failure. The difference matters: a clear no ends a hub
 * sign-in, while a failed check leaves it in place.
 */
const no = async () => false;
const offline = () => Promise.reject(new Error("offline"));

describe("a first start", () => {
  it("shows only the welcome window; local use then brings the pet and, once, the guide", async () => {
    // Without files there is no earlier choice of local use, so the start ends in "needs-login".
    const first = await startMainProcess({ files: {} });
    expect(first.visibleWindows()).not.toContain("pet");
    expect(first.shell.windows.get("welcome")).not.toBeNull();

    await first.call("welcome", "continueWithLocalCompanion");
    expect(first.visibleWindows()).toEqual(["pet", "onboarding"]);
    expect(linesOf(first.trayMenu())).toContain("Hide companion");
    // Entering local mode closes the welcome window, which would quit the application if the state
    // weren't set before the close.
    expect(first.quit).not.toHaveBeenCalled();

    const onboardingFile = join(first.root, "companion-red-scarf-onboarding.json");
    // Showing the guide doesn't wait for its marker to be written, hence the poll. The second
    // start needs that marker on disk, or it would show the guide again.
    await expect.poll(() => readFileSync(onboardingFile, "utf8")).toContain('"firstShownVersion":"1.0.0"');
    expect((await startMainProcess({ root: first.root, files: {} })).visibleWindows()).toEqual(["pet"]);
  });

  it("ends when the welcome window is closed", async () => {
    const { shell, quit } = await startMainProcess({ files: {} });
    // With no earlier local use, closing this window means giving up, and the application quits.
    shell.windows.get("welcome")?.close();
    expect(quit).toHaveBeenCalled();
  });
});

// A refusal by the server asks for a new sign-in, but a credential that can't be read counts as
// none, and the start falls back to the local use that the default files record.
it.each([
  ["a credential that the server accepts", {}, "authenticated"],
  ["a credential and no network", { isAcceptedByServer: offline }, "authenticated"],
  ["a credential that the server refuses", { isAcceptedByServer: no }, "needs-login"],
  ["a credential that can't be read", { hasStoredCredential: offline }, "local"],
])("starts with %s as %s", async (_case, hub, state) => {
  const { companions, pet } = await startMainProcess({ hub });
  // The server is asked only after the state is set, and nothing waits for it; this turn of the
  // event loop lets a refusal arrive.
  await new Promise(setImmediate);
  expect([companions.signIn.state, pet().isVisible()]).toEqual([state, state !== "needs-login"]);
});

// From "authenticated", only the stored credential decides between staying and leaving, whichever
// of these failures is reported. A local user has no sign-in to lose, so "expired" changes nothing
// there.
it.each([
  ["local", "expired", false, "local"],
  ["local", "connected", true, "authenticated"],
  ["authenticated", "unavailable", true, "authenticated"],
  ["authenticated", "unavailable", false, "needs-login"],
  ["authenticated", "expired", false, "needs-login"],
  ["authenticated", "error", true, "authenticated"],
  ["authenticated", "error", false, "needs-login"],
] as const)("goes from %s, on %s with a stored credential %j, to %s", async (from, status, isStored, to) => {
  const hasStoredCredential = vi.fn(async () => from === "authenticated");
  const { signIn } = (await startMainProcess({ hub: { hasStoredCredential } })).companions;
  // The start has already used the first answer to reach `from`; this one is what the status
  // handler finds.
  hasStoredCredential.mockResolvedValue(isStored);
  await signIn.handleHubAuthState(status);
  expect(signIn.state).toBe(to);
});

it("gives the pet back to a local user who turns the sign-in down", async () => {
  const { companions, shell, pet, quit } = await startMainProcess();
  companions.signIn.enterNeedsLogin();
  expect(pet().isVisible()).toBe(false);
  // This user has used the companion locally before, so closing the window leads back to local
  // mode instead of quitting.
  shell.windows.get("welcome")?.close();
  await expect.poll(() => pet().isVisible()).toBe(true);
  expect(quit).not.toHaveBeenCalled();
});

it("brings back the windows that were open when the sign-in ended, but none that was closed since", async () => {
  const { companions, shell } = await startMainProcess({ hub: {} });
  const [friends, panel] = (["friends", "controlPanel"] as const).map((role) => shell.windows.create(role, {}));
  // Only windows in view are remembered when the sign-in ends, so both have to be shown first.
  for (const window of [friends, panel]) window!.show();
  companions.signIn.enterNeedsLogin();
  expect(friends!.isVisible()).toBe(false);
  // The closed panel is still on the list of hidden windows; it must be skipped, because showing a
  // destroyed window throws.
  panel!.close();
  await companions.signIn.handleHubAuthState("connected");
  expect(friends!.isVisible()).toBe(true);
});

it("leaves a hidden pet hidden when its token is renewed", async () => {
  const { companions, trayMenu, pet } = await startMainProcess({ hub: {} });
  entryAt(trayMenu(), "Hide companion").click?.();
  // "connected" while already authenticated is a renewal, and must not reveal the pet.
  await companions.signIn.handleHubAuthState("connected");
  expect(pet().isVisible()).toBe(false);
});

it("lets the tray bring back a pet window that was closed, and fetch it onto the screen", async () => {
  const { trayMenu, pet } = await startMainProcess();
  const tray = trayMenu();
  pet().close();
  await entryAt(tray, "Show companion").click?.();
  expect(pet().isVisible()).toBe(true);
  pet().hide();
  // Far to the left of the screen, so being visible isn't enough: the position has to change too.
  pet().setBounds({ x: -5000 });
  entryAt(tray, "Show companion").click?.();
  expect([pet().isVisible(), pet().getBounds().x]).toEqual([true, 350]);
});

// The mode has to match exactly, capitals included; an unknown mode and a file cut off in the
// middle both give "lively".
it.each([
  [{ mode: "quiet" }, "quiet"],
  [{ mode: "QUIET" }, "lively"],
  ['{"mode":"qui', "lively"],
])("reads the behavior file %j as %s", async (content, mode) => {
  const { call } = await startMainProcess({ files: { ...LOCAL_USER, "companion-behavior.json": content } });
  expect(await call("pet", "getPetBehaviorMode")).toBe(mode);
});

it("carries out the guide's actions, and says which it can't", async () => {
  const { call, pushed, shell } = await startMainProcess();
  const perform = (action: unknown) => call("onboarding", "performOnboardingAction", action);
  // The calls run one after the other. "friends" succeeds for a local user because it opens the
  // welcome window, and 7 is no action at all.
  expect([await perform("wave"), await perform("friends"), await perform("game"), await perform(7)]).toEqual([
    true,
    true,
    true,
    false,
  ]);
  // Of the four, only the wave sends an animation to the pet.
  expect(pushed("onTriggerAnimation")).toEqual(["skeletalWave"]);
  expect(shell.windows.get("welcome")).not.toBeNull();
});
