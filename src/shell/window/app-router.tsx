import { type ComponentType, lazy, Suspense, useLayoutEffect, useSyncExternalStore } from "react";
import { RouteLoadingIndicator } from "../../ui/route-loading-indicator";
import type { LocaleRow } from "../texts";
import { useDesktopI18n } from "./desktop-i18n";

export interface Route {
  /** Given the whole hash, with its "#" and its query. */
  matches(hash: string): boolean;
  Screen: ComponentType;
  title: LocaleRow;
  /** Shown while a lazy screen loads; without one, nothing is. */
  loadingLabel?: LocaleRow;
}

export const exactly = (route: string) => (hash: string) => hash === route;
export const startingWith = (route: string) => (hash: string) => hash.startsWith(route);

/** A screen whose module is loaded when a window first shows it. */
export const lazyScreen = (load: () => Promise<ComponentType>) => lazy(async () => ({ default: await load() }));

function onHashChange(listener: () => void): () => void {
  addEventListener("hashchange", listener);
  return () => removeEventListener("hashchange", listener);
}

/** Follows the main process when it leads an open window to another route. */
export const useHash = () => useSyncExternalStore(onHashChange, () => location.hash);

/** Shows the first route that matches, else `fallback`, and keeps the window's title in the current locale. */
export function AppRouter({ routes, fallback }: { routes: readonly Route[]; fallback: Omit<Route, "matches"> }) {
  const hash = useHash();
  const { locale } = useDesktopI18n();
  const { Screen, title, loadingLabel } = routes.find((route) => route.matches(hash)) ?? fallback;

  // Before the screen's own effects, so that a screen can give the window another title.
  useLayoutEffect(() => {
    document.title = title[locale];
  }, [title, locale]);

  return (
    <Suspense fallback={loadingLabel && <RouteLoadingIndicator label={loadingLabel[locale]} />}>
      <Screen />
    </Suspense>
  );
}
