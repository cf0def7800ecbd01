import { Component, type ErrorInfo, type ReactNode } from "react";
import { Button } from "../../ui/button";
import { Card } from "../../ui/card";
import { shellChannels } from "../channels";
import { logFor } from "../log";
import { messagesIn } from "../texts";
import { RECOVERY_MESSAGES } from "../window-texts";
import { bridgeFor } from "./bridge-access";
import { resolveInitialLocale } from "./initial-locale";
import styles from "./recovery-boundary.module.css";

const log = logFor("shell");

const RECOVERY_MARKER_KEY = "hobnest.renderer-recovery.v1";
const RECOVERY_RELOAD_WINDOW_MS = 30_000;
const RELOAD_DELAY_MS = 900;

/** The pet window lets the mouse through, but its card must take clicks. */
function letMouseThrough(through: boolean): void {
  if (location.hash === "") bridgeFor(shellChannels).setIgnoreMouse(through);
}

function reload(): void {
  letMouseThrough(true);
  location.reload();
}

/** True at most once in 30 seconds, so that a screen that fails at once does not reload for ever. */
function claimAutomaticReload(): boolean {
  try {
    const last = Number(sessionStorage.getItem(RECOVERY_MARKER_KEY));
    if (Number.isFinite(last) && Date.now() - last <= RECOVERY_RELOAD_WINDOW_MS) return false;
    sessionStorage.setItem(RECOVERY_MARKER_KEY, String(Date.now()));
    return true;
  } catch {
    return false;
  }
}

/** Shows a card in the place of a screen that failed while drawing, and reloads the page. */
export class RendererRecoveryBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false };
  #reloadTimer: number | undefined;

  static getDerivedStateFromError = () => ({ failed: true });

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    log.error("The page has failed and shows the recovery card:", error, componentStack);
    letMouseThrough(false);
    if (claimAutomaticReload()) this.#reloadTimer = window.setTimeout(reload, RELOAD_DELAY_MS);
  }

  override componentWillUnmount(): void {
    clearTimeout(this.#reloadTimer);
  }

  override render(): ReactNode {
    if (!this.state.failed) return this.props.children;
    // Not from the locale provider: the card must not depend on what may have failed.
    const words = messagesIn(RECOVERY_MESSAGES, resolveInitialLocale());
    return (
      <div className={styles.page}>
        <Card role="alert" className={styles.card}>
          <img src="./assets/companions/asleep.webp" alt="" />
          <h1>{words.title}</h1>
          <p>{words.body}</p>
          <Button tone="primary" onClick={reload}>
            {words.action}
          </Button>
        </Card>
      </div>
    );
  }
}
