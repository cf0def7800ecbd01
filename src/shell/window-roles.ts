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

/** The windows whose screens exist. Whatever leads to another one (a menu entry, a button) is left out. */
const BUILT_WINDOWS: readonly WindowRole[] = [
  "pet",
  "conversation",
  "friends",
  "controlPanel",
  "import",
  "rigEditor",
  "onboarding",
  "welcome",
  "inviteFriends",
  "pets",
];

export const hasWindow = (role: WindowRole) => BUILT_WINDOWS.includes(role);
