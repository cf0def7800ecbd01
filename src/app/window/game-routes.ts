import { gameLoadingLabel, gameWindowTitle } from "../../games/host/game-titles";
import { lazyScreen, type Route, startingWith } from "../../shell/window/app-router";
import { WINDOW_TITLES } from "../../shell/window-texts";

const Screen = lazyScreen(async () => (await import("./game-route-page")).GameRoutePage);

/** A route has one title, so the two games with a title of their own come before the route of all the others. */
export const GAME_ROUTES: readonly Route[] = ["match3", "jigsaw", ""].map((gameId) => ({
  matches: startingWith(`#/game/${gameId}`),
  Screen,
  title: gameWindowTitle(gameId, WINDOW_TITLES.games),
  loadingLabel: gameLoadingLabel(gameId, WINDOW_TITLES.loadingGame),
}));
