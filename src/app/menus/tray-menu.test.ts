/*
 * Checks the tray's tooltip and entries for the sign-in states and for each kind of sharing. A
 * helper supplies a signed-in, idle context, and each test changes only what it is about.
 */
import { expect, it } from "vitest";
import { IDLE_OPENERS, linesOf, nothing } from "./menu-entry.fixture";
import { buildTrayMenu, type TrayContext, type TraySharing } from "./tray-menu";

/**
 * The change replaces whole top-level fields, so a test that passes sharing must give all its
 * required members.
 */
function trayOf(change: Partial<TrayContext>) {
  const { toolTip, entries } = buildTrayMenu({
    locale: "en",
    isLoggedInOrLocal: true,
    isHubAuthenticated: true,
    characterMode: null,
    open: IDLE_OPENERS,
    sharing: { capturePhase: "idle", stopCapture: nothing },
    addFriend: nothing,
    signIn: nothing,
    showPet: nothing,
    hidePet: nothing,
    quit: nothing,
    ...change,
  });
  return { toolTip, lines: linesOf(entries) };
}

it("offers nothing but signing in and quitting until the user has chosen", () => {
  expect(trayOf({ isLoggedInOrLocal: false, isHubAuthenticated: false })).toEqual({
    toolTip: "Velmora Companion · Sign in to begin",
    lines: ["Sign up / Sign in to begin", "-", "Quit"],
  });
});

it("offers signing in, and no friends, in local use", () => {
  expect(trayOf({ isHubAuthenticated: false, characterMode: "ultra-video" }).lines).toEqual([
    "Sign up / Sign in to begin",
    "-",
    "Show companion",
    "Hide companion",
    "-",
    "Open friends and chat",
    "(Add a friend in Velmora Hub)",
    "Open controls",
    "Manage Ultra video actions",
    "-",
    "Quit",
  ]);
});

// Each row holds the change to the sharing state, the end of the tooltip, and the lines expected
// between "Open controls" and the character entry.
it.each<[Partial<TraySharing>, string, string[]]>([
  [{ capturePhase: "error" }, "Velmora Companion", []],
  [{ switchToLight: nothing }, "Velmora Companion", ["Switch to light companion mode"]],
  [
    { declineLiveRequest: nothing },
    "Live companion request awaiting review",
    ["Live companion request awaiting review → Open controls", "Decline this live companion request"],
  ],
  [
    { capturePhase: "armed" },
    "Velmora Companion",
    ["(Full-display permission is awaiting confirmation)", "Cancel this full-display permission"],
  ],
  [
    { capturePhase: "streaming" },
    "Sharing the full display",
    ["(● Sharing the circle around your pet (no audio))", "Stop sharing the full display"],
  ],
  [
    { capturePhase: "stopping" },
    "Velmora Companion",
    ["(Stopping full-display sharing…)", "(Stop sharing the full display)"],
  ],
])("shows what is shared: %o", (sharing, toolTipEnd, lines) => {
  // The idle defaults are repeated here because the helper does not merge nested objects.
  const tray = trayOf({ sharing: { capturePhase: "idle", stopCapture: nothing, ...sharing } });
  // A tooltip without the divider stays whole, as its only part is also its last.
  expect(tray.toolTip.split(" · ").at(-1)).toBe(toolTipEnd);
  // indexOf needs an entire line to match, so "… → Open controls" is not mistaken for the entry
  // itself. The three lines cut from the end are the character entry, the separator and "Quit".
  expect(tray.lines.slice(tray.lines.indexOf("Open controls") + 1, -3)).toEqual(lines);
});
