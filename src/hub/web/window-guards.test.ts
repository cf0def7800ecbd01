/*
 * Checks where addresses may lead from the hub window, with new windows and redirects held against
 * the same list, and then the narrow WeChat exception.
 */
import { expect, it } from "vitest";
import { HUB_DEFAULT_WEB_ORIGIN as HUB, HUB_SITE_ORIGIN } from "../origins";
import { mayRedirect, placeForNewWindow } from "./window-guards";

const STATE = `state=${"s".repeat(43)}`;
const CALLBACK = `${HUB_SITE_ORIGIN}/api/auth/wechat/global-callback`;

// Whole origins are compared, so a host that merely begins with the hub's goes to the browser. A
// blob address has the hub's origin, yet is refused.
it.each([
  [`${HUB}/chat`, "hub-window"],
  [`${HUB}.other.example/chat`, "browser"],
  [HUB.replace("https", "http"), "browser"],
  [HUB.replace("//", "//user@"), "nowhere"],
  [`blob:${HUB}/1`, "nowhere"],
  ["file:///etc/passwd", "nowhere"],
  ["no address", "nowhere"],
])("sends a new window for %s to: %s", (address, place) => {
  expect(placeForNewWindow(address, HUB)).toBe(place);
  expect(mayRedirect(address, HUB, true)).toBe(place === "hub-window");
});

it("lets only an embedded frame of the built-in hub reach the WeChat callback", () => {
  const address = `${CALLBACK}?code=abc&${STATE}`;
  expect([mayRedirect(address, HUB, false), mayRedirect(`${CALLBACK}?${STATE}`, HUB, false)]).toEqual([true, true]);
  expect([mayRedirect(address, HUB, true), mayRedirect(address, "https://own.example", false)]).toEqual([false, false]);
});

// The state is one character short of 43, or the keys are too many, as with two states where one
// key is expected. An empty code counts as present and fails its pattern.
it.each([
  `?${STATE.slice(0, -1)}`,
  `?${STATE}&${STATE}`,
  `?${STATE}&code=`,
  `?${STATE}&next=x`,
  `?${STATE}&code=a&code=b`,
  `?${STATE}#x`,
  `/more?${STATE}`,
  "?code=a",
])("cancels a callback with %s", (rest) => {
  expect(mayRedirect(CALLBACK + rest, HUB, false)).toBe(false);
});
