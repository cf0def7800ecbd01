// The root of every window's page: the locale, then the recovery from failures, then the screen that the route names.
import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import "./ui/base.css";
import { ConversationChordListener } from "./app/window/conversation-chord-listener";
import { GAME_ROUTES } from "./app/window/game-routes";
import { PetWindow } from "./app/window/pet-window";
import { CompanionFriendInvite } from "./first-steps/window/companion-friend-invite";
import { CompanionWelcome } from "./first-steps/window/companion-welcome";
import { OnboardingGuide } from "./first-steps/window/onboarding-guide";
import { AppRouter, exactly, lazyScreen, type Route, startingWith } from "./shell/window/app-router";
import { DesktopI18nProvider } from "./shell/window/desktop-i18n";
import { RendererRecoveryBoundary } from "./shell/window/recovery-boundary";
import { WINDOW_TITLES } from "./shell/window-texts";
import { creatorPageTexts } from "./template-editor/creator-page-texts";
import { studioRouteTexts } from "./video-actions/studio/studio-route-texts";

/**
 * Created once, outside `videoRoute`, because React keeps a screen's state only while the
 * component type stays the same. A `lazyScreen` call for each video route would make three types,
 * and moving between them would discard the work in progress. The import sits inside a function so
 * that the studio's code is not part of what this page loads statically.
 */
const VideoStudio = lazyScreen(
  async () => (await import("./video-actions/studio/window/ultra-video-creator")).UltraVideoCreator,
);

/** The video routes share one screen, which stays mounted from one to the next. */
const videoRoute = (hash: string, title: Route["title"]): Route => ({
  matches: exactly(hash),
  Screen: VideoStudio,
  title,
  loadingLabel: studioRouteTexts.loading,
});

/**
 * The list is built once, at module level: built during a render, it would give the lazy screens
 * new types each time, and React would mount them afresh. `#/pets`, `#/import` and
 * `#/conversation` match by their beginning, so more may follow them in the hash. `#/ultra-video`
 * has to match exactly, since the two other video hashes begin with it.
 */
const ROUTES: readonly Route[] = [
  { matches: exactly("#/onboarding"), Screen: OnboardingGuide, title: WINDOW_TITLES.onboarding },
  { matches: exactly("#/welcome"), Screen: CompanionWelcome, title: WINDOW_TITLES.welcome },
  { matches: exactly("#/invite-friends"), Screen: CompanionFriendInvite, title: WINDOW_TITLES.invite },
  {
    matches: startingWith("#/pets"),
    Screen: lazyScreen(async () => (await import("./companions/manager/window/pet-manager")).PetManager),
    title: WINDOW_TITLES.app,
    loadingLabel: WINDOW_TITLES.app,
  },
  {
    matches: startingWith("#/import"),
    Screen: lazyScreen(async () => (await import("./template-editor/window/character-creator")).CharacterCreator),
    title: creatorPageTexts.eyebrow,
    loadingLabel: creatorPageTexts.loading,
  },
  {
    matches: exactly("#/animal-modeler"),
    Screen: lazyScreen(async () => (await import("./photo/screens/window/animal-modeler-page")).AnimalModelerPage),
    title: creatorPageTexts.eyebrow,
    loadingLabel: creatorPageTexts.loadingAnimalModeler,
  },
  videoRoute("#/ultra-video", WINDOW_TITLES.ultra),
  videoRoute("#/ultra-video/character", WINDOW_TITLES.ultraCharacter),
  videoRoute("#/ultra-video/actions", WINDOW_TITLES.ultraActions),
  {
    matches: exactly("#/rig-editor"),
    Screen: lazyScreen(async () => (await import("./photo/rig-editor/window/rig-editor-page")).RigEditorPage),
    title: WINDOW_TITLES.rigEditor,
    loadingLabel: WINDOW_TITLES.rigEditor,
  },
  {
    matches: exactly("#/control-panel"),
    Screen: lazyScreen(async () => (await import("./companion-link/control-panel/window/control-panel")).ControlPanel),
    title: WINDOW_TITLES.controls,
  },
  {
    matches: startingWith("#/conversation"),
    Screen: lazyScreen(async () => (await import("./chat/window/conversation-page")).ConversationPage),
    title: WINDOW_TITLES.conversation,
    loadingLabel: WINDOW_TITLES.openingConversation,
  },
  ...GAME_ROUTES,
];

// The boundary catches rendering errors only from what is inside it, so the listener and the
// screens are covered, but the locale provider around it is not. That provider is outermost so
// that the boundary has the locale too. The listener stands beside the router, and therefore stays
// mounted when the route changes. A hash without a route falls back to the pet window.
createRoot(document.getElementById("root")!).render(
  <StrictMode>
    <DesktopI18nProvider>
      <RendererRecoveryBoundary>
        <ConversationChordListener />
        <AppRouter routes={ROUTES} fallback={{ Screen: PetWindow, title: WINDOW_TITLES.app }} />
      </RendererRecoveryBoundary>
    </DesktopI18nProvider>
  </StrictMode>,
);
