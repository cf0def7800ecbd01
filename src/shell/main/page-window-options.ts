import type { BrowserWindowConstructorOptions } from "electron";
import type { Size } from "../geometry";
import type { LocaleRow } from "../texts";
import { importWindowSize, type WindowSizes } from "../window-geometry";
import type { PageWindowRole } from "../window-roles";
import { WINDOW_TITLES } from "../window-texts";

export interface PageWindowKind {
  route: string;
  title: LocaleRow;
  /** Unless these say `show: true`, the window appears once its page has painted, so that it never flashes empty. */
  options(workArea: Size): BrowserWindowConstructorOptions & WindowSizes;
  /** Where there is room for both, the pet does not stand before the window. For a row it steps aside itself. */
  placement?: "beside-pet" | "in-a-row-with-pet" | "modal-to-pet";
}

/** A window of which only what its page paints is seen. */
export const FLOATING_WINDOW = {
  frame: false,
  transparent: true,
  backgroundColor: "#00000000",
  hasShadow: false,
  alwaysOnTop: true,
  skipTaskbar: true,
  resizable: false,
} satisfies BrowserWindowConstructorOptions;

export const CONVERSATION_SIZE: Size = { width: 408, height: 548 };

type Pixels = [width: number, height: number];

function ordinary([width, height]: Pixels, [minWidth, minHeight]: Pixels, backgroundColor: string) {
  return { width, height, minWidth, minHeight, backgroundColor, autoHideMenuBar: true };
}

/** For pages that share a screen or look through a video, which would all but stop in a minimized window. */
const AT_WORK_IN_BACKGROUND = {
  webPreferences: { backgroundThrottling: false },
} satisfies BrowserWindowConstructorOptions;

export const PAGE_WINDOWS: Readonly<Record<PageWindowRole, PageWindowKind>> = {
  controlPanel: {
    route: "/control-panel",
    title: WINDOW_TITLES.controls,
    placement: "beside-pet",
    options: () => ({ ...ordinary([720, 860], [430, 600], "#f9efe4"), ...AT_WORK_IN_BACKGROUND }),
  },
  conversation: {
    route: "/conversation",
    title: WINDOW_TITLES.conversation,
    placement: "beside-pet",
    options: () => ({
      ...CONVERSATION_SIZE,
      ...FLOATING_WINDOW,
      minWidth: CONVERSATION_SIZE.width,
      minHeight: CONVERSATION_SIZE.height,
      maxWidth: CONVERSATION_SIZE.width,
      maxHeight: CONVERSATION_SIZE.height,
      autoHideMenuBar: true,
      maximizable: false,
      minimizable: false,
      fullscreenable: false,
    }),
  },
  friends: {
    route: "/conversation",
    title: WINDOW_TITLES.conversation,
    placement: "in-a-row-with-pet",
    options: () => ordinary([1040, 740], [820, 600], "#f9efe4"),
  },
  pets: {
    route: "/pets",
    title: WINDOW_TITLES.petManager,
    placement: "beside-pet",
    options: () => ordinary([820, 760], [620, 600], "#f7f1e9"),
  },
  onboarding: {
    route: "/onboarding",
    title: WINDOW_TITLES.onboarding,
    placement: "in-a-row-with-pet",
    options: () => ({ ...ordinary([860, 760], [720, 620], "#fff8f2"), show: true }),
  },
  welcome: {
    route: "/welcome",
    title: WINDOW_TITLES.welcome,
    options: () => ordinary([1060, 700], [900, 610], "#fff6f1"),
  },
  inviteFriends: {
    route: "/invite-friends",
    title: WINDOW_TITLES.invite,
    placement: "modal-to-pet",
    options: () => ordinary([610, 650], [520, 560], "#fff9f5"),
  },
  import: {
    route: "/import",
    // Its page knows which way of making a companion it shows.
    title: WINDOW_TITLES.app,
    options: (workArea) => {
      const { width, height } = importWindowSize(workArea);
      return { ...ordinary([width, height], [860, 680], "#f9efe4"), ...AT_WORK_IN_BACKGROUND, show: true };
    },
  },
  rigEditor: {
    route: "/rig-editor",
    title: WINDOW_TITLES.rigEditor,
    placement: "in-a-row-with-pet",
    options: () => ({ ...ordinary([1000, 800], [800, 600], "#f9efe4"), ...AT_WORK_IN_BACKGROUND }),
  },
};

/** The windows for which the pet steps aside. */
export const ROW_WINDOWS = (Object.keys(PAGE_WINDOWS) as PageWindowRole[]).filter(
  (role) => PAGE_WINDOWS[role].placement === "in-a-row-with-pet",
);
