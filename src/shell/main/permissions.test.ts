import { expect, it } from "vitest";
import { isPermitted } from "./permissions";

const barkDuel = { permission: "media", mediaTypes: ["audio"], isAppMainFrame: true, mayListen: true };

it.each([
  ["the microphone in the bark duel", {}, true],
  ["the microphone at any other time", { mayListen: false }, false],
  ["the microphone in a sub-frame", { isAppMainFrame: false }, false],
  ["the camera along with it", { mediaTypes: ["audio", "video"] }, false],
  ["media without a device, which is the screen", { mediaTypes: [] }, false],
  ["writing to the clipboard", { permission: "clipboard-sanitized-write", mayListen: false }, true],
  ["reading the clipboard", { permission: "clipboard-read" }, false],
])("%s", (_name, change, permitted) => {
  expect(isPermitted({ ...barkDuel, ...change })).toBe(permitted);
});
