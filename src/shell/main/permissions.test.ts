/*
 * Runs the permission decision as a pure function, without a session or a window. Each case
 * changes a few fields of one permitted request, so its answer can be traced to that change.
 */
import { expect, it } from "vitest";
import { isPermitted } from "./permissions";

const barkDuel = {
  permission: "media",
  mediaTypes: ["audio"],
  isAppMainFrame: true,
  isMereCheck: false,
  mayListen: true,
  mayCapture: false,
  mayKnowAddresses: false,
};
/**
 * Listening is switched off here, so a permitted case can only owe its answer to `mayCapture`.
 */
const armed = { permission: "display-capture", mediaTypes: ["video"], mayListen: false, mayCapture: true };
const localPeer = { mediaTypes: ["video"], mayKnowAddresses: true };

// The case without a device matters because `every` is true for an empty list: were it not handled
// first, the right to listen would grant the screen.
it.each([
  ["the microphone in the bark duel", {}, true],
  ["the microphone at any other time", { mayListen: false }, false],
  ["the microphone in a sub-frame", { isAppMainFrame: false }, false],
  ["the camera along with it", { mediaTypes: ["audio", "video"] }, false],
  ["media without a device, which is the screen", { mediaTypes: [] }, false],
  ["the screen, once armed", armed, true],
  ["the screen as older versions ask for it, once armed", { ...armed, permission: "media", mediaTypes: [] }, true],
  ["the screen at any other time", { ...armed, mayCapture: false }, false],
  ["the screen in a sub-frame", { ...armed, isAppMainFrame: false }, false],
  ["the camera while the screen is armed", { ...armed, permission: "media" }, false],
  ["the check that reveals 127.0.0.1 to a local peer", { ...localPeer, isMereCheck: true }, true],
  ["the camera itself for that peer", localPeer, false],
  ["writing to the clipboard", { permission: "clipboard-sanitized-write", mayListen: false }, true],
  ["reading the clipboard", { permission: "clipboard-read" }, false],
])("%s", (_name, change, permitted) => {
  expect(isPermitted({ ...barkDuel, ...change })).toBe(permitted);
});
