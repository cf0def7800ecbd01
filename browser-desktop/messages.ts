// What the host (the Node process that runs the main process) and the desk (the browser page) tell each other.
import type { Point, Rect, Size } from "../src/shell/geometry";

export interface DeskWindow {
  id: number;
  /** The window's name in kebab case; it becomes `data-window`. */
  role: string;
  title: string;
  bounds: Rect;
  minimumSize: Size;
  /** What the frame shows; null before the first load and after a crash. */
  address: string | null;
  /** Counts full loads: a new number asks for a new frame. */
  load: number;
  /** The page is of another origin, so the desk can't reach into it. */
  isForeign: boolean;
  visible: boolean;
  minimized: boolean;
  hasFrame: boolean;
  backgroundColor: string;
  alwaysOnTop: boolean;
  resizable: boolean;
  inTaskbar: boolean;
  ignoresMouse: boolean;
  /** The window that takes no input while this one is open. */
  blocksId: number | null;
}

export interface DeskMenuItem {
  id: number;
  type: "normal" | "separator" | "radio" | "checkbox";
  label: string;
  enabled: boolean;
  checked: boolean;
  toolTip?: string;
  accelerator?: string;
  submenu?: DeskMenuItem[];
}

export interface FolderListing {
  path: string;
  parent: string | null;
  entries: { name: string; path: string; isFolder: boolean }[];
}

export type DeskDialog = { id: number; title: string } & (
  | { kind: "message"; message: string; detail?: string; buttons: string[]; cancelButton: number }
  | { kind: "open"; buttonLabel?: string; wantsFolder: boolean; listing: FolderListing; missing: boolean }
);

export type DeskNotice = { id: number } & (
  | { kind: "notification"; title: string; body: string }
  | { kind: "clipboard"; text: string }
  | { kind: "link"; address: string }
);

/** Everything on the desktop. The host owns it, so a reloaded desk finds all as it was. */
export interface DeskState {
  /** From the back to the front. */
  windows: DeskWindow[];
  /** `count` grows whenever a window asks for the keyboard. */
  focus: { windowId: number | null; count: number };
  tray: { icon: string; toolTip: string; menu: DeskMenuItem[] } | null;
  /** Without a place it opens at the pointer. */
  popup: { items: DeskMenuItem[]; at: Point | null } | null;
  dialogs: DeskDialog[];
  notices: DeskNotice[];
  schemes: SchemeRoutes;
}

/** `scheme://rest` of every scheme in `names` is served at `base + scheme/rest`. */
export interface SchemeRoutes {
  base: string;
  names: string[];
}

export interface DeskDisplay {
  id: number;
  bounds: Rect;
  workArea: Rect;
  scaleFactor: number;
}

export interface FrameIdentity {
  windowId: number;
  isMainFrame: boolean;
  address: string;
}

export type HostMessage =
  /** What has changed on the desktop. The first one of a desk holds everything. */
  | { type: "state"; state: Partial<DeskState> }
  | { type: "push"; windowId: number; channel: string; values: unknown[] }
  | { type: "reply"; callId: number; value?: unknown; error?: string };

/** By type, what each message of the desk carries. One with a `callId` is answered by a "reply". */
export interface DeskMessages {
  hello: { locale: string; canCaptureTab: boolean };
  displays: { displays: DeskDisplay[] };
  power: { event: "lock-screen" | "unlock-screen" | "suspend" | "resume" };
  window: { windowId: number; action: "focus" | "minimize" | "maximize" | "close" };
  bounds: { windowId: number; bounds: Rect };
  page: { windowId: number; event: "loaded" | "failed" | "crashed" | "committed" | "holds-unload" };
  title: { windowId: number; title: string };
  navigation: { windowId: number; kind: "in-page" | "away" | "new-window"; address: string };
  send: { frame: FrameIdentity; channel: string; values: unknown[] };
  invoke: { frame: FrameIdentity; channel: string; values: unknown[]; callId: number };
  media: { frame: FrameIdentity; mediaTypes: ("audio" | "video")[]; callId: number };
  "display-media": { frame: FrameIdentity; audioRequested: boolean; userGesture: boolean; callId: number };
  menu: { source: "tray" | "popup"; itemId: number | null };
  dialog: { dialogId: number; answer: { button: number } | { browse: string } | { choose: string | null } };
  notice: { noticeId: number; clicked: boolean };
}

export type DeskMessage = { [Type in keyof DeskMessages]: { type: Type } & DeskMessages[Type] }[keyof DeskMessages];

/** The close code with which a desk is told that another tab has taken over. */
export const TAKEN_OVER = 4001;
