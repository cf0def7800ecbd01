/*
 * Turns the state of the app into the tray's tooltip and menu entries. Before the user has signed
 * in or chosen local use, the menu stops at signing in and quitting. After that, helpers add what
 * is being shared, and menuOf removes the entries that do not apply along with needless
 * separators. Nothing is kept between calls, so a change of state shows only in a newly built
 * menu.
 */
import type { CharacterProjectMode } from "../../character/project/character-project";
import type { DesktopLocale } from "../../shell/locale";
import { translate } from "../../shell/texts";
import { WINDOW_TITLES } from "../../shell/window-texts";
import { command, type MenuEntry, menuOf, note, type OptionalEntry, SEPARATOR } from "./menu-entry";
import { trayTexts } from "./tray-texts";
import type { WindowOpeners } from "./window-openers";

/** What the companion link shares at this moment, and the ways to end it. */
export interface TraySharing {
  capturePhase: "idle" | "armed" | "starting" | "streaming" | "stopping" | "error";
  stopCapture(): void;
  /** There while a live request waits for this desktop's consent. */
  declineLiveRequest?: () => void;
  /** There while this desktop watches a live share. */
  switchToLight?: () => void;
}

export interface TrayContext {
  locale: DesktopLocale;
  isLoggedInOrLocal: boolean;
  isHubAuthenticated: boolean;
  /**
   * Null is treated like any mode other than "ultra-video": the menu offers to change the
   * character.
   */
  characterMode: CharacterProjectMode | null;
  sharing: TraySharing;
  open: WindowOpeners;
  addFriend(): void;
  signIn(): void;
  showPet(): void;
  hidePet(): void;
  quit(): void;
}

type Say = (key: keyof typeof trayTexts) => string;

/**
 * Idle and error have no row; captureEntries returns before it looks them up.
 */
const CAPTURE_TEXTS = {
  armed: "captureArmed",
  starting: "captureStarting",
  streaming: "captureStreaming",
  stopping: "captureStopping",
} as const;

function captureEntries(say: Say, { capturePhase, stopCapture }: TraySharing): OptionalEntry[] {
  if (capturePhase === "idle" || capturePhase === "error") return [];
  // Cancelling an armed capture and stopping a running one call the same function and differ only
  // in label. While the capture is stopping, the command stays visible but cannot be clicked
  // again.
  return [
    note(say(CAPTURE_TEXTS[capturePhase])),
    command(say(capturePhase === "armed" ? "cancelCapture" : "stopCapture"), stopCapture, {
      enabled: capturePhase !== "stopping",
    }),
  ];
}

function sharingEntries(say: Say, { sharing, open }: TrayContext): OptionalEntry[] {
  // The presence of a callback decides whether its entry is offered. A waiting live request gives
  // two entries, one that opens the control panel and one that declines.
  return [
    sharing.declineLiveRequest && command(say("reviewLiveRequest"), open.controlPanel),
    command(say("declineLiveRequest"), sharing.declineLiveRequest),
    command(say("switchToLight"), sharing.switchToLight),
    ...captureEntries(say, sharing),
  ];
}

function toolTipOf(say: Say, { locale, sharing }: TrayContext): string {
  // Streaming comes first, so a live request that arrives meanwhile does not hide from the tooltip
  // that the display is being shared.
  if (sharing.capturePhase === "streaming") return say("streamingTooltip");
  return sharing.declineLiveRequest ? say("liveRequestTooltip") : translate(locale, WINDOW_TITLES.app);
}

export function buildTrayMenu(context: TrayContext): { toolTip: string; entries: MenuEntry[] } {
  const { open, isHubAuthenticated } = context;
  const say: Say = (key) => translate(context.locale, trayTexts[key]);
  const signIn = command(say("login"), context.signIn);
  const quit = command(say("quit"), context.quit);
  // This return comes before any sharing entry is built, so none can appear here.
  if (!context.isLoggedInOrLocal) return { toolTip: say("loginTooltip"), entries: menuOf(signIn, SEPARATOR, quit) };

  // For a user signed in to the hub the first candidate is false, and menuOf then drops the
  // separator after it, since a menu may not begin with one. The menu starts with showing the
  // companion.
  const entries = menuOf(
    !isHubAuthenticated && signIn,
    SEPARATOR,
    command(say("showPet"), context.showPet),
    command(say("hidePet"), context.hidePet),
    SEPARATOR,
    command(say("openChat"), open.conversation),
    command(say("addFriend"), context.addFriend, { enabled: isHubAuthenticated }),
    command(say("openControls"), open.controlPanel),
    ...sharingEntries(say, context),
    context.characterMode === "ultra-video"
      ? command(say("manageUltraActions"), open.videoCreator)
      : command(say("changeCharacter"), open.characterCreator),
    SEPARATOR,
    quit,
  );
  return { toolTip: toolTipOf(say, context), entries };
}
