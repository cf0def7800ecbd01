import { readdir, readFile } from "node:fs/promises";
import { basename, join } from "node:path";
import { afterAll, describe, expect, it } from "vitest";
import { type HubStandIn, startHubStandIn } from "../services/hub/stand-in";
import { openHub } from "../services/hub/stand-in.fixture";
import { isUnfinishedWork } from "../src/shell/main/store/atomic-file";
import { type Desktop, type DesktopOptions, RETURNING_USER } from "./desktop";
import { openDesktop, shareDesktop } from "./desktop.fixture";

/**
 * Drops the file that marks local use, so the desktop starts at the welcome window instead of the
 * pet.
 */
const { "companion-local-mode.json": _localUse, ...HAS_SEEN_GUIDE } = RETURNING_USER;

const press = (desktop: Desktop, role: string, name: string) =>
  desktop.window(role).getByRole("button", { name }).press("Enter");

/**
 * The approval page shows the device name, and the tests wait for that name to know that the page
 * has come.
 */
const userOf = (hub: HubStandIn, files: DesktopOptions["files"] = HAS_SEEN_GUIDE) => ({
  env: { ...hub.env, HOBNEST_DEVICE_NAME: "Kitchen laptop" },
  files,
});

/**
 * Stops before the decision, so that each caller can approve, deny or close. It needs a hub page
 * that still asks for the account; once that is remembered, there is no "Continue as Mika" to
 * press.
 */
async function openApprovalPage(desktop: Desktop): Promise<void> {
  await press(desktop, "welcome", "Sign in with WeChat or your account");
  await press(desktop, "hub", "Continue as Mika");
  await desktop.window("hub").getByText("Kitchen laptop").waitFor();
}

describe("somebody who signs in", async () => {
  const hub = await startHubStandIn();
  afterAll(() => hub.close());
  const getDesktop = shareDesktop(userOf(hub), (desktop) => desktop.windowElement("welcome").waitFor());

  // Expects a sign-in under way with its approval page open. Returns only when the pet is there
  // and both other windows are gone, so later steps can't meet a window that is about to close.
  async function approve(desktop: Desktop): Promise<void> {
    await desktop.window("welcome").getByRole("button", { name: "Waiting for approval…", disabled: true }).waitFor();
    await press(desktop, "hub", "Approve");
    await desktop.windowElement("pet").waitFor();
    for (const role of ["hub", "welcome"]) await desktop.windowElement(role).waitFor({ state: "detached" });
  }

  /** Signs in, unless an earlier test has. */
  async function signedIn(): Promise<Desktop> {
    // The welcome window tells whether a sign-in is needed, which lets each test also run by
    // itself.
    const desktop = await getDesktop();
    if (await desktop.windowElement("welcome").isVisible()) {
      await openApprovalPage(desktop);
      await approve(desktop);
    }
    return desktop;
  }

  it("lets the user try again at once after closing the hub window, yet collects an approval given before", async () => {
    const desktop = await getDesktop();
    await openApprovalPage(desktop);
    await desktop.closeWindow("hub");
    await desktop.window("welcome").getByText("The sign-in page was closed.").waitFor();

    await press(desktop, "welcome", "Sign in with WeChat or your account");
    // No account is chosen this time: the hub's page remembers Mika and goes straight to the
    // approval.
    await desktop.window("hub").getByText("Kitchen laptop").waitFor();
    await desktop.window("welcome").getByText("The sign-in page is open.").waitFor();
    await desktop.closeWindow("hub");
    await desktop.window("welcome").getByText("The sign-in page was closed.").waitFor();
    // Decides on the hub's side while its window is closed, so the desktop has to learn of the
    // approval by itself. The last key is that of the latest attempt.
    hub.devices.decide([...hub.devices.authorizations.keys()].at(-1)!, hub.accounts.mika);
    await desktop.windowElement("pet").waitFor();
    await desktop.windowElement("welcome").waitFor({ state: "detached" });
  });

  it("signs in through the hub window, stays signed in over a restart, and keeps its data when it is revoked", async () => {
    const desktop = await signedIn();
    const requests = () => hub.callsTo("/device/start");
    const requestsBefore = requests().length;
    await desktop.restart();
    await desktop.windowElement("pet").waitFor();
    expect(await desktop.callBridge("pet", "getHubCompanionBootstrap")).toMatchObject({
      authenticated: true,
      endpoint: hub.origin,
      auth: { state: "connected" },
      profile: { displayName: "Mika" },
    });
    // The same count as before the restart means that the desktop came back without starting
    // another sign-in.
    expect(requests()).toHaveLength(requestsBefore);
    expect(await desktop.page.locator("iframe").count()).toBe(1);

    // The token the hub received last must be readable neither in the credential file nor in the
    // app's output.
    const token = hub.callsTo("/profile").at(-1)!.bearerToken;
    expect(await readFile(join(desktop.userData, "hub-companion-credential.json"), "utf8")).not.toContain(token);
    expect(desktop.output).not.toContain(token);

    // Leaves out the credential, which may go when the hub revokes it, and half-written files,
    // which may vanish at any time. Everything else has to be there afterwards, while new files do
    // no harm.
    const files = (await readdir(desktop.userData, { recursive: true })).filter(
      (name) => name !== "hub-companion-credential.json" && !isUnfinishedWork(basename(name)),
    );
    const companions = await desktop.callBridge("pet", "getPetProfiles");
    hub.devices.revoke(hub.accounts.mika);
    await desktop.window("welcome").getByText("Velmora Hub could not renew your sign-in. Connect it again.").waitFor();
    expect(await desktop.windowElement("pet").isVisible()).toBe(false);
    expect(await desktop.callBridge("pet", "getPetProfiles")).toEqual(companions);
    expect(await readdir(desktop.userData, { recursive: true })).toEqual(expect.arrayContaining(files));

    // The hub's pages remember the account, and the hub knows the device again.
    await press(desktop, "welcome", "Sign in with WeChat or your account");
    await approve(desktop);
    // Takes the last request before the restart and the one just made. With two requests before
    // and three now, slice(1) leaves the second and the third. Equal keys show that the device
    // kept its identity through the revocation.
    const [keyBefore, key] = requests()
      .slice(requestsBefore - 1)
      .map(({ body }) => JSON.parse(body).publicKey);
    expect(key).toBe(keyBefore);
  });

  it("searches for friends from the invite window, and copies the link for those who are not on the hub", async () => {
    const desktop = await signedIn();
    const [invite, hubPage] = [desktop.window("invite-friends"), desktop.window("hub")];
    await desktop.chooseFromPetMenu("Invite a friend");
    await invite.getByRole("button", { name: /copy/i }).press("Enter");
    await desktop.page.getByRole("status").getByText(`${hub.origin}/api/companion/download`).waitFor();
    // The pet's window may make this same call, as the end of the test shows. The refusal depends
    // on which window asks.
    await expect(desktop.callBridge("invite-friends", "listHubCompanionContacts")).rejects.toThrow(
      'Blocked unauthorized IPC sender for "hub-companion:contacts"',
    );

    // The ampersand, the spaces and the percent sign have a meaning in an address, so the heading
    // shows them whole only if the search text was encoded on its way.
    await invite.getByRole("textbox").fill("Tom & Jerry 100%");
    await invite.getByRole("textbox").press("Enter");
    await hubPage.getByRole("heading", { name: "Results for “Tom & Jerry 100%”" }).waitFor();
    await desktop.windowElement("invite-friends").waitFor({ state: "detached" });
    await hubPage.locator("input").fill("theo");
    await hubPage.locator("input").press("Enter");
    await press(desktop, "hub", "Add friend");
    await hubPage.getByRole("heading", { name: "Your friends" }).waitFor();
    // Matching an array also compares its length, so these two are the only contacts.
    expect(await desktop.callBridge("pet", "listHubCompanionContacts")).toMatchObject([
      { displayName: "Noor" },
      { displayName: "Theo" },
    ]);
  });

  it("shows a visiting friend's words over the pet, also when it is carried to the edge, and stays signed in when the hub is gone", async () => {
    const desktop = await signedIn();
    const { mika, noor } = hub.accounts;
    const visit = hub.sessions.invite(noor, mika);
    await desktop.callBridge("pet", "acceptHubCompanionSession", visit.id);
    visit.post(noor, "bubble.show", { text: "Tea at four?", ttlMs: 15_000 });
    const bubble = desktop.window("pet").getByText("Tea at four?");
    await bubble.waitFor();
    const { x } = (await desktop.windowElement("pet").boundingBox())!;
    // Moves by a distance, not to a place: from x = 500 it is -640, which leaves the window's left
    // edge at -140. The bubble has to stay right of 0 all the same.
    await desktop.callBridge("pet", "moveWindow", -140 - x, 0);
    await expect.poll(async () => (await bubble.boundingBox())?.x).toBeGreaterThan(0);
    visit.post(noor, "bubble.clear", {});
    // The hub is asked every 4 seconds, and by itself the bubble would stay for 15.
    await bubble.waitFor({ state: "hidden", timeout: 12_000 });

    // Nothing that needs this hub can follow in the group.
    await hub.close();
    await desktop.restart();
    // The refused call proves that the hub is out of reach. Unlike a revoked sign-in, that must
    // not bring the welcome window back.
    await expect(desktop.callBridge("pet", "listHubCompanionContacts")).rejects.toThrow("unreachable");
    await desktop.windowElement("pet").waitFor();
    expect(await desktop.windowElement("welcome").count()).toBe(0);
  });
});

it("says in the user's language why a sign-in did not come about", async () => {
  const hub = await openHub();
  const desktop = await openDesktop(userOf(hub));
  const alert = desktop.window("welcome").getByRole("alert");
  await openApprovalPage(desktop);
  await press(desktop, "hub", "Deny");
  await alert.getByText("The account did not approve this companion.").waitFor();
  await desktop.closeWindow("hub");

  await hub.close();
  await press(desktop, "welcome", "Sign in with WeChat or your account");
  await alert.getByText("Velmora Hub can’t be reached.").waitFor();
  // The message on display has to change its language too, without another attempt to sign in.
  await desktop.window("welcome").getByRole("combobox").selectOption("zh-CN");
  await alert.getByText("无法连接 Velmora Hub，请检查网络后重试").waitFor();
});

describe("a local companion", async () => {
  const hub = await startHubStandIn();
  afterAll(() => hub.close());
  // With the file for local use in place, the pet is there without a sign-in.
  const getDesktop = shareDesktop(userOf(hub, RETURNING_USER));

  it("leaves the local companion alone when an optional sign-in runs out", async () => {
    const desktop = await getDesktop();
    await desktop.callBridge("pet", "startHubCompanionAuthorization");
    // The hub's page remembers this choice, and the next test relies on it when it finds Mika's
    // name without choosing an account.
    await press(desktop, "hub", "Continue as Mika");
    await press(desktop, "hub", "Let expire");
    await expect
      .poll(() => desktop.callBridge("pet", "getHubCompanionAuthorizationStatus"))
      .toMatchObject({ state: "expired" });
    expect(await desktop.windowElement("pet").isVisible()).toBe(true);
    expect(await desktop.windowElement("welcome").count()).toBe(0);
  });

  it("signs in as somebody else where the browser knows the first", async () => {
    const desktop = await getDesktop();
    await desktop.callBridge("pet", "startHubCompanionAuthorization");
    const page = desktop.window("hub");
    await page.getByText("wants to see Mika’s friends").waitFor();
    await page.getByRole("link", { name: "Sign in as somebody else" }).press("Enter");
    await press(desktop, "hub", "Continue as Noor");
    await page.getByText("wants to see Noor’s friends").waitFor();
    // Closed without a decision, so nobody is signed in and the next test can open the window
    // afresh.
    await desktop.closeWindow("hub");
  });

  it("quits although the hub's page would rather not be closed", async () => {
    const desktop = await getDesktop();
    await desktop.callBridge("pet", "startHubCompanionAuthorization");
    await desktop.windowElement("hub").waitFor();
    // Makes the hub's page object to being closed, which must not keep the app from quitting.
    await desktop.page.evaluate(() => window.desktop.holdUnload("hub"));
    await desktop.chooseFromTray("Quit");
    // The shared desktop has ended here, so this test has to stay the last of its group.
    await expect.poll(() => desktop.isRunning).toBe(false);
  });
});
