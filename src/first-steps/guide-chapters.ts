import type { OnboardingAction } from "../companions/sign-in/login-state";

export interface GuideChapter {
  /** What the keys of its texts begin with. */
  key: `c${1 | 2 | 3 | 4 | 5 | 6}`;
  /** What each of its two replies asks the main process to do. */
  actions: { a: OnboardingAction; b: OnboardingAction | null };
  hasRigDemo?: true;
}

export const GUIDE_CHAPTERS: readonly GuideChapter[] = [
  { key: "c1", actions: { a: "show-pet", b: "show-pet" } },
  { key: "c2", actions: { a: "customize", b: "customize" } },
  { key: "c3", actions: { a: "photo", b: null }, hasRigDemo: true },
  { key: "c4", actions: { a: "video", b: "photo" } },
  { key: "c5", actions: { a: "wave", b: "dance" } },
  { key: "c6", actions: { a: "game", b: "friends" } },
];

/** A comic page has one panel for each of three chapters. */
export const PANELS_PER_PAGE = 3;

export const COMIC_PAGES = [
  { picture: "./onboarding-red-scarf-page-1-v2.png", altKey: "p1Alt" },
  { picture: "./onboarding-red-scarf-page-2-v2.png", altKey: "p2Alt" },
] as const;
