/** The windows that show the application page and carry the bridge. The hub's web window is not one of them. */
export const APP_WINDOW_ROLES = [
  "pet",
  "controlPanel",
  "conversation",
  "friends",
  "import",
  "rigEditor",
  "onboarding",
  "welcome",
  "inviteFriends",
  "pets",
] as const;

export type WindowRole = (typeof APP_WINDOW_ROLES)[number];
export type PageWindowRole = Exclude<WindowRole, "pet">;

/** Windows whose controls the companion would cover on a small screen: it stays behind them while they are in use. */
export const WORKPLACES = [
  "import",
  "friends",
  "rigEditor",
  "controlPanel",
  "pets",
  "welcome",
] as const satisfies PageWindowRole[];
