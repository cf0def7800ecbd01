import { readdir, readFile } from "node:fs/promises";
import { join } from "node:path";
import { expect, it } from "vitest";
import { openHub } from "../services/hub/stand-in.fixture";
import { type Desktop, RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";

const { "companion-local-mode.json": _localUse, ...HAS_SEEN_GUIDE } = RETURNING_USER;

const press = (desktop: Desktop, role: string, name: string) =>
  desktop.window(role).getByRole("button", { name }).press("Enter");

async function atWelcome(files: Record<string, object> = HAS_SEEN_GUIDE) {
  const hub = await openHub();
  return { hub, desktop: await openDesktop({ env: { ...hub.env, HOBNEST_DEVICE_NAME: "Kitchen laptop" }, files }) };
}

async function openApprovalPage(desktop: Desktop): Promise<void> {
  await press(desktop, "welcome", "Sign in with WeChat or your account");
  await press(desktop, "hub", "Continue as Mika");
  await desktop.window("hub").getByText("Kitchen laptop").waitFor();
}

async function signedIn() {
  const { hub, desktop } = await atWelcome();
  await openApprovalPage(desktop);
  await desktop.window("welcome").getByRole("button", { name: "Waiting for approval…", disabled: true }).waitFor();
  await press(desktop, "hub", "Approve");
  await desktop.windowElement("pet").waitFor();
  for (const role of ["hub", "welcome"]) await desktop.windowElement(role).waitFor({ state: "detached" });
  return { hub, desktop };
}

it("quits although the hub's page would rather not be closed", async () => {
  const { desktop } = await atWelcome();
  await openApprovalPage(desktop);
  await desktop.page.evaluate(() => window.desktop.holdUnload("hub"));
  await desktop.chooseFromTray("Quit");
  await expect.poll(() => desktop.isRunning).toBe(false);
});

it("signs in through the hub window, stays signed in over a restart, and keeps its data when it is revoked", async () => {
  const { hub, desktop } = await signedIn();
  await desktop.restart();
  await desktop.windowElement("pet").waitFor();
  expect(await desktop.callBridge("pet", "getHubCompanionBootstrap")).toMatchObject({
    authenticated: true,
    endpoint: hub.origin,
    auth: { state: "connected" },
    profile: { displayName: "Mika" },
  });
  expect(hub.callsTo("/device/start")).toHaveLength(1);
  expect(await desktop.page.locator("iframe").count()).toBe(1);

  const token = hub.callsTo("/profile").at(-1)!.bearerToken;
  expect(await readFile(join(desktop.userData, "hub-companion-credential.json"), "utf8")).not.toContain(token);
  expect(desktop.output).not.toContain(token);

  const files = await readdir(desktop.userData, { recursive: true });
  const companions = await desktop.callBridge("pet", "getPetProfiles");
  hub.devices.revoke(hub.accounts.mika);
  await desktop.window("welcome").getByText("Velmora Hub could not renew your sign-in. Connect it again.").waitFor();
  expect(await desktop.windowElement("pet").isVisible()).toBe(false);
  expect(await desktop.callBridge("pet", "getPetProfiles")).toEqual(companions);
  expect(await readdir(desktop.userData, { recursive: true })).toEqual(
    expect.arrayContaining(files.filter((name) => name !== "hub-companion-credential.json")),
  );

  // The hub's pages remember the account, and the hub knows the device again.
  await press(desktop, "welcome", "Sign in with WeChat or your account");
  await press(desktop, "hub", "Approve");
  await desktop.windowElement("pet").waitFor();
  const deviceKeys = hub.callsTo("/device/start").map(({ body }) => JSON.parse(body).publicKey);
  expect(deviceKeys).toEqual([deviceKeys[0], deviceKeys[0]]);
});

it("shows a visiting friend's words over the pet, also when it is carried to the edge, and stays signed in when the hub is gone", async () => {
  const { hub, desktop } = await signedIn();
  const { mika, noor } = hub.accounts;
  const visit = hub.sessions.invite(noor, mika);
  await desktop.callBridge("pet", "acceptHubCompanionSession", visit.id);
  visit.post(noor, "bubble.show", { text: "Tea at four?", ttlMs: 15_000 });
  const bubble = desktop.window("pet").getByText("Tea at four?");
  await bubble.waitFor();
  const { x } = (await desktop.windowElement("pet").boundingBox())!;
  await desktop.callBridge("pet", "moveWindow", -140 - x, 0);
  await expect.poll(async () => (await bubble.boundingBox())?.x).toBeGreaterThan(0);
  visit.post(noor, "bubble.clear", {});
  // The hub is asked every 4 seconds, and by itself the bubble would stay for 15.
  await bubble.waitFor({ state: "hidden", timeout: 12_000 });

  await hub.close();
  await desktop.restart();
  await expect(desktop.callBridge("pet", "listHubCompanionContacts")).rejects.toThrow("unreachable");
  await desktop.windowElement("pet").waitFor();
  expect(await desktop.windowElement("welcome").count()).toBe(0);
});

it("searches for friends from the invite window, and copies the link for those who are not on the hub", async () => {
  const { hub, desktop } = await signedIn();
  const [invite, hubPage] = [desktop.window("invite-friends"), desktop.window("hub")];
  await desktop.chooseFromPetMenu("Invite a friend");
  await invite.getByRole("button", { name: /copy/i }).press("Enter");
  await desktop.page.getByRole("status").getByText(`${hub.origin}/api/companion/download`).waitFor();
  await expect(desktop.callBridge("invite-friends", "listHubCompanionContacts")).rejects.toThrow(
    'Blocked unauthorized IPC sender for "hub-companion:contacts"',
  );

  await invite.getByRole("textbox").fill("Tom & Jerry 100%");
  await invite.getByRole("textbox").press("Enter");
  await hubPage.getByRole("heading", { name: "Results for “Tom & Jerry 100%”" }).waitFor();
  await desktop.windowElement("invite-friends").waitFor({ state: "detached" });
  await hubPage.locator("input").fill("theo");
  await hubPage.locator("input").press("Enter");
  await press(desktop, "hub", "Add friend");
  await hubPage.getByRole("heading", { name: "Your friends" }).waitFor();
  expect(await desktop.callBridge("pet", "listHubCompanionContacts")).toMatchObject([
    { displayName: "Noor" },
    { displayName: "Theo" },
  ]);
});

it("says in the user's language why a sign-in did not come about", async () => {
  const { hub, desktop } = await atWelcome();
  const alert = desktop.window("welcome").getByRole("alert");
  await openApprovalPage(desktop);
  await press(desktop, "hub", "Deny");
  await alert.getByText("The account did not approve this companion.").waitFor();
  await desktop.closeWindow("hub");

  await hub.close();
  await press(desktop, "welcome", "Sign in with WeChat or your account");
  await alert.getByText("Velmora Hub can’t be reached.").waitFor();
  await desktop.window("welcome").getByRole("combobox").selectOption("zh-CN");
  await alert.getByText("无法连接 Velmora Hub，请检查网络后重试").waitFor();
});

it("lets the user try again at once after closing the hub window, yet collects an approval given before", async () => {
  const { hub, desktop } = await atWelcome();
  await openApprovalPage(desktop);
  await desktop.closeWindow("hub");
  await desktop.window("welcome").getByText("The sign-in page was closed.").waitFor();

  await press(desktop, "welcome", "Sign in with WeChat or your account");
  await desktop.window("hub").getByText("Kitchen laptop").waitFor();
  await desktop.window("welcome").getByText("The sign-in page is open.").waitFor();
  await desktop.closeWindow("hub");
  await desktop.window("welcome").getByText("The sign-in page was closed.").waitFor();
  hub.devices.decide([...hub.devices.authorizations.keys()].at(-1)!, hub.accounts.mika);
  await desktop.windowElement("pet").waitFor();
});

it("leaves the local companion alone when an optional sign-in runs out", async () => {
  const { desktop } = await atWelcome(RETURNING_USER);
  await desktop.callBridge("pet", "startHubCompanionAuthorization");
  await press(desktop, "hub", "Continue as Mika");
  await press(desktop, "hub", "Let expire");
  await expect
    .poll(() => desktop.callBridge("pet", "getHubCompanionAuthorizationStatus"))
    .toMatchObject({ state: "expired" });
  expect(await desktop.windowElement("pet").isVisible()).toBe(true);
  expect(await desktop.windowElement("welcome").count()).toBe(0);
});
