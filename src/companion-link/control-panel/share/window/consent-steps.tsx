/*
 * Shows the two steps in which the user agrees to share a display: choosing and preparing one,
 * then confirming it before a deadline. Both read the ShareConsent store and call its methods
 * without awaiting them. The store's list of running tasks decides which buttons are disabled and
 * which label each shows, so the steps keep no such state themselves.
 */
import { useEffect, useId, useMemo, useState } from "react";
import { DesktopCompanion } from "../../../../pet-window/portrait/window/desktop-companion";
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { useStore } from "../../../../shell/window/use-store";
import { Button } from "../../../../ui/button";
import type { CaptureDisplay } from "../../../capture/capture-status";
import { ButtonRow } from "../../window/panel-section";
import { LOCAL_DISPLAY_CAPTURE_MESSAGES } from "../share-texts";
import styles from "./consent-steps.module.css";
import type { ShareConsent } from "./share-consent";

/**
 * Shorter than the second that is shown, so that a number changes at most about a quarter of a
 * second late. Ticks of a full second could skip a number when a timer runs late.
 */
const COUNTDOWN_TICK_MS = 250;

/**
 * A primary display of 1920 by 1080 labelled "Main" gives "Main · 1920 × 1080 · " and then the
 * localized word for primary.
 */
function captureDisplayLabel({ label, width, height, isPrimary }: CaptureDisplay, primary: string): string {
  return [label, `${width} × ${height}`, ...(isPrimary ? [primary] : [])].join(" · ");
}

/** It goes on evenly when the computer's clock is set. */
function useSecondsUntil(deadline: number): number {
  // Moves the deadline from the wall clock to the steady one, once for each deadline. With
  // performance.now() at 5000 and a deadline 30000 ms away, end is 35000. Working it out on each
  // render would let a changed clock back in.
  const end = useMemo(() => performance.now() + deadline - Date.now(), [deadline]);
  const [now, setNow] = useState(() => performance.now());
  useEffect(() => {
    const timer = setInterval(() => setNow(performance.now()), COUNTDOWN_TICK_MS);
    return () => clearInterval(timer);
  }, []);
  // Rounds up, so 28.8 seconds left show as 29, and 0 appears only when the time is up. The timer
  // runs on after that, and the lower bound keeps the number from going negative.
  return Math.max(0, Math.ceil((end - now) / 1000));
}

/** What is shared, in a picture: a dark display with one bright circle. */
function Scope({ children }: { children: string }) {
  return (
    <div className={styles.scope}>
      <div className={styles.display}>
        <DesktopCompanion size={42} />
      </div>
      <p>{children}</p>
    </div>
  );
}

/**
 * The user can decline even while the list of displays loads; any other running task blocks it.
 * Preparing also needs a selected display.
 */
export function ChooseDisplayStep({ consent }: { consent: ShareConsent }) {
  const words = useLocalizedMessages(LOCAL_DISPLAY_CAPTURE_MESSAGES);
  const { displays, selectedDisplayId, running } = useStore(consent);
  const selectId = useId();
  // Any task locks the choice, so the display can't change while it is being prepared.
  const isBusy = running.length > 0;
  const isLoading = running.includes("refreshing");
  return (
    <>
      <p className={styles.lead}>{words.requestNotice}</p>
      <Scope>{words.scopeWarning}</Scope>
      <div className={styles.choice}>
        <label htmlFor={selectId}>{words.displayLabel}</label>
        <select
          id={selectId}
          value={selectedDisplayId}
          disabled={isBusy || displays.length === 0}
          onChange={({ target }) => consent.selectDisplay(target.value)}
        >
          {displays.length === 0 && <option value="">{isLoading ? words.loadingDisplays : words.noDisplays}</option>}
          {displays.map((display) => (
            <option key={display.id} value={display.id}>
              {captureDisplayLabel(display, words.primaryDisplay)}
            </option>
          ))}
        </select>
        <Button tone="quiet" size="small" disabled={isBusy} onClick={() => void consent.refreshDisplays()}>
          {isLoading ? words.refreshing : words.refresh}
        </Button>
      </div>
      <ButtonRow>
        <Button tone="primary" disabled={isBusy || !selectedDisplayId} onClick={() => void consent.prepare()}>
          {running.includes("preparing") ? words.preparing : words.prepare}
        </Button>
        <Button disabled={running.some((task) => task !== "refreshing")} onClick={() => void consent.decline()}>
          {running.includes("declining") ? words.declining : words.decline}
        </Button>
      </ButtonRow>
    </>
  );
}

/**
 * Cancel stays usable while the share is starting, and only a running withdrawal disables it. The
 * detail of a click counts the clicks in a row: it is 1 for a single click and 0 from the
 * keyboard, so both of these confirm.
 */
export function ConfirmStep({ consent, display }: { consent: ShareConsent; display: CaptureDisplay }) {
  const words = useLocalizedMessages(LOCAL_DISPLAY_CAPTURE_MESSAGES);
  const { status, running } = useStore(consent);
  // Without a deadline this is 0, long past, and the countdown shows 0.
  const seconds = useSecondsUntil(status.expiresAt ?? 0);
  const isStarting = running.includes("starting");
  const isRevoking = running.includes("revoking");
  return (
    <>
      <p className={styles.lead}>
        {formatMessage(words.readyDisplay, { display: captureDisplayLabel(display, words.primaryDisplay) })}
      </p>
      <p className={styles.countdown}>{formatMessage(words.confirmWithin, { seconds })}</p>
      <Scope>{words.confirmScopeWarning}</Scope>
      <ButtonRow>
        {/* The second click of a double click on the step before is no second consent. */}
        <Button
          tone="primary"
          disabled={isStarting || isRevoking}
          onClick={({ detail }) => detail < 2 && void consent.confirm()}
        >
          {isStarting ? words.startingShare : words.confirmStart}
        </Button>
        <Button disabled={isRevoking} onClick={() => void consent.withdraw()}>
          {isRevoking ? words.revoking : words.cancel}
        </Button>
      </ButtonRow>
    </>
  );
}
