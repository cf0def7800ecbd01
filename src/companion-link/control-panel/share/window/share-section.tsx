/*
 * Renders the sharer's side of a visit from two separate states: the phase of the local capture,
 * held by the consent store, and the phase of the live share, passed in by the parent. The share
 * phase decides whether the section appears and when displays are listed; the capture phase picks
 * the step shown. The buttons here call withdraw on the store, whose new state then redraws the
 * section.
 */
import { useEffect } from "react";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { useStore } from "../../../../shell/window/use-store";
import { Button } from "../../../../ui/button";
import { Notices } from "../../../../ui/notice";
import type { LiveSharePhase } from "../../../live/live-share-status";
import { Hoop } from "../../window/hoop";
import { FinePrint, PanelSection, StatusLine } from "../../window/panel-section";
import { LOCAL_DISPLAY_CAPTURE_MESSAGES } from "../share-texts";
import { ChooseDisplayStep, ConfirmStep } from "./consent-steps";
import type { ShareConsent } from "./share-consent";

/**
 * Gives each capture phase the mood of the status line and the key of its text.
 */
const PHASES = {
  idle: ["calm", "phaseIdle"],
  armed: ["waiting", "phaseArmed"],
  starting: ["waiting", "phaseStarting"],
  verifying: ["waiting", "phaseVerifying"],
  streaming: ["good", "phaseStreaming"],
  stopping: ["waiting", "phaseStopping"],
  error: ["bad", "phaseError"],
} as const;

interface ShareSectionProps {
  consent: ShareConsent;
  /** The phase of the share that this desktop is asked for or gives; null without one. */
  sharePhase: LiveSharePhase | null;
  /** Why a request is gone that has not been answered. */
  lapse?: string;
}

/** Where the sharer consents, sees what is sent, and stops. */
export function ShareSection({ consent, sharePhase, lapse }: ShareSectionProps) {
  const words = useLocalizedMessages(LOCAL_DISPLAY_CAPTURE_MESSAGES);
  const { locale } = useDesktopI18n();
  const { status, previewStream, petVisible, running, error } = useStore(consent);
  const isAsked = sharePhase === "awaiting-consent";
  // Lists the displays when a request arrives. Once it is answered or gone, or the section
  // unmounts, the cleanup empties the list and drops a listing still under way.
  useEffect(() => {
    if (!isAsked) return;
    // The section comes in at the top, and the user may be further down, at the link.
    scrollTo({ top: 0 });
    void consent.refreshDisplays();
    return () => consent.forgetDisplays();
  }, [consent, isAsked]);

  const { phase, display } = status;
  // Without a share there is nothing to consent to, but a capture that is stopping or has failed
  // stays in view. With sharePhase null and phase "idle", only the lapse notice appears, or
  // nothing if there is none.
  if (!sharePhase && phase !== "stopping" && phase !== "error") {
    return (
      lapse && (
        <PanelSection cloth="plum" title={words.heading}>
          <Notices error={lapse} />
        </PanelSection>
      )
    );
  }
  const isLive = sharePhase === "streaming";
  const isRevoking = running.includes("revoking");
  // A capture can run before the share does. With phase "streaming" and sharePhase "negotiating",
  // the line reads as "verifying", so it does not announce a stream before the share has one.
  const [mood, phaseText] = PHASES[phase === "streaming" && !isLive ? "verifying" : phase];
  const sentText = isLive ? words.sending : words.verifying;
  // Serves both the starting and the streaming step; the button is disabled while the withdrawal
  // runs.
  const withdraw = () => void consent.withdraw();
  return (
    <PanelSection
      cloth="plum"
      kicker={words.stage}
      title={words.heading}
      step={phase}
      aside={<StatusLine mood={mood}>{words[phaseText]}</StatusLine>}
    >
      {isAsked && (phase === "idle" || phase === "error") && <ChooseDisplayStep consent={consent} />}
      {phase === "armed" && display && <ConfirmStep consent={consent} display={display} />}
      {phase === "starting" && (
        <>
          <p>{words.startingNotice}</p>
          <Button disabled={isRevoking} onClick={withdraw}>
            {isRevoking ? words.revoking : words.revokeApproval}
          </Button>
        </>
      )}
      {phase === "stopping" && <p>{words.stoppingNotice}</p>}
      {phase === "streaming" && (
        <>
          <Hoop stream={previewStream} label={words.previewLabel} />
          <FinePrint role="status" isCentered>
            <strong>{petVisible ? sentText : words.maskedNotice}</strong>
          </FinePrint>
          <Button tone="primary" disabled={isRevoking} onClick={withdraw}>
            {isRevoking ? words.stopping : words.stopCapture}
          </Button>
        </>
      )}
      <Notices error={error?.[locale] ?? (status.error && words.captureStatusError)} />
      <FinePrint>{words.footer}</FinePrint>
    </PanelSection>
  );
}
