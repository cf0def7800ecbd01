// The root of every window's page: the locale, then the recovery from failures, then the screen that the route names.
import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import "./ui/base.css";
import { AppRouter, type Route } from "./shell/window/app-router";
import { DesktopI18nProvider } from "./shell/window/desktop-i18n";
import { RendererRecoveryBoundary } from "./shell/window/recovery-boundary";
import { WINDOW_TITLES } from "./shell/window-texts";

const ROUTES: readonly Route[] = [];

createRoot(document.getElementById("root")!).render(
  <StrictMode>
    <DesktopI18nProvider>
      <RendererRecoveryBoundary>
        <AppRouter
          routes={ROUTES}
          fallback={{ Screen: () => <img src="/app-icon.png" alt="" />, title: WINDOW_TITLES.app }}
        />
      </RendererRecoveryBoundary>
    </DesktopI18nProvider>
  </StrictMode>,
);
