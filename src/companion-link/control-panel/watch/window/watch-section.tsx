/*
 * Renders the watching side of a visit from the state of the LiveShare store. The phase decides
 * between two views: a hoop with the stream or a waiting text and a button to leave, or an
 * explanation with a button to ask for a visit. Those buttons call request and end on the store,
 * and its next state redraws the section. Connection figures appear only for a remote visit that
 * is streaming.
 */
import { useEffect } from "react";
import { Failure, failureText } from "../../../../shell/failure";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { useStore } from "../../../../shell/window/use-store";
import { Button } from "../../../../ui/button";
import { Badge } from "../../../../ui/card";
import { GoodToKnow } from "../../../../ui/good-to-know";
import { Notices } from "../../../../ui/notice";
import type { LiveConnectionQuality } from "../../../live/connection-quality";
import { IDLE_LIVE_SHARE_STATUS } from "../../../live/live-share-status";
import type { LiveShare } from "../../../live-video/window/live-share";
import { linkFailureTexts } from "../../link-failure-texts";
import { Hoop } from "../../window/hoop";
import { FinePrint, PanelSection, StatusLine } from "../../window/panel-section";
import { qualityDetails } from "../quality-line";
import { LIVE_WORKSPACE_MESSAGES } from "../watch-texts";

/** The mood, the heading's text and the text in the empty hoop. */
const PHASES = {
  idle: ["calm", "phaseIdle"],
  "awaiting-consent": ["calm", "phaseIdle"],
  "request-sent": ["waiting", "phaseRequestSent", "placeholderAuthorization"],
  negotiating: ["waiting", "phaseNegotiatingLocal", "placeholderConnecting"],
  streaming: ["good", "phaseStreaming", "placeholderAuthorized"],
  stopping: ["waiting", "phaseStopping", "placeholderStopping"],
  ended: ["calm", "phaseEnded"],
  error: ["bad", "phaseError"],
} as const;

/**
 * Gives each grade the mood of its bead and the key of its word.
 */
const GRADES = {
  excellent: ["good", "qualityExcellent"],
  good: ["good", "qualityGood"],
  fair: ["waiting", "qualityFair"],
  poor: ["bad", "qualityPoor"],
  unknown: ["calm", "measuring"],
} as const;

function QualityLine({ sample }: { sample: LiveConnectionQuality | null }) {
  const words = useLocalizedMessages(LIVE_WORKSPACE_MESSAGES);
  // Before the first sample arrives, the grade is "unknown", which reads as measuring.
  const [mood, grade] = GRADES[sample?.quality ?? "unknown"];
  return (
    <section aria-label={words.qualityLabel}>
      <StatusLine mood={mood}>{words[grade]}</StatusLine>
      <FinePrint>{qualityDetails(sample, words).join(" · ")}</FinePrint>
    </section>
  );
}

/** Where the controller asks for a visit, watches, and leaves. */
export function WatchSection({ live, isRemote }: { live: LiveShare; isRemote: boolean }) {
  const words = useLocalizedMessages(LIVE_WORKSPACE_MESSAGES);
  const { locale } = useDesktopI18n();
  const { status, remoteStream, quality, hasVideoFailed, isBusy, error } = useStore(live);
  // What this desktop once shared itself is no news here.
  const { phase, errorCode } = status.role === "sharer" ? IDLE_LIVE_SHARE_STATUS : status;
  // The placeholder also selects the view. Phases without one, such as "idle", "ended" and
  // "error", show the request button; adding one to a phase would move it to the hoop and the
  // leave button.
  const [mood, phaseText, placeholder] = PHASES[phase];
  const isWaiting = phase === "request-sent";
  // Runs when the phase enters or leaves "request-sent", not on each render, so the user can
  // scroll freely while waiting.
  useEffect(() => {
    if (isWaiting) scrollTo({ top: 0 });
  }, [isWaiting]);

  // Outside "streaming" the hoop gets no stream even if the store still holds one, so while
  // stopping it shows its placeholder instead of the picture.
  const stream = phase === "streaming" ? remoteStream : null;
  // Both pairs label the same button, which calls live.end() either way: before an answer it
  // withdraws the request, afterwards it leaves the visit.
  const [leave, leaving] = isWaiting ? [words.withdraw, words.withdrawing] : [words.switchLight, words.switching];
  // An error of the store comes before a failed video, and either one hides the share's own error
  // code in the notice below.
  const problem = error ?? (hasVideoFailed ? "transportError" : null);
  // Wraps the bare code in a Failure so that failureText can look up its words. The result holds a
  // text per language, hence the choice by locale at the notice.
  const shareProblem = errorCode
    ? failureText(new Failure(errorCode), linkFailureTexts, LIVE_WORKSPACE_MESSAGES.liveError)
    : null;
  // Built once for two places: folded in with the details while the hoop is shown, and in the open
  // beside the request button.
  const footer = <FinePrint>{isRemote ? words.remoteFooter : words.localFooter}</FinePrint>;
  const aside = (
    <StatusLine mood={mood}>
      {words[phase === "negotiating" && isRemote ? "phaseNegotiatingRemote" : phaseText]}
    </StatusLine>
  );
  return (
    <PanelSection
      cloth="plum"
      kicker={isRemote ? words.remoteMode : words.localMode}
      title={words.title}
      step={phase}
      aside={aside}
    >
      {placeholder ? (
        <>
          <Hoop
            stream={stream}
            label={words.videoLabel}
            badge={stream && <Badge cloth="teal">{words.connected}</Badge>}
            absence={
              <>
                <strong>{words.petAway}</strong>
                <FinePrint>{words.petAwayDetail}</FinePrint>
              </>
            }
          >
            <strong>{words[placeholder]}</strong>
            <FinePrint>{words.noAudioRecordingFiles}</FinePrint>
          </Hoop>
          {isRemote && phase === "streaming" && <QualityLine sample={quality} />}
          <FinePrint>
            <strong>{words.readOnlyRule}</strong>
          </FinePrint>
          <Button disabled={isBusy || phase === "stopping"} onClick={() => void live.end()}>
            {isBusy ? leaving : leave}
          </Button>
        </>
      ) : (
        <>
          <p>{words.requestCopy}</p>
          <Button tone="primary" disabled={isBusy} onClick={() => void live.request()}>
            {isBusy ? words.requesting : words.request}
          </Button>
        </>
      )}
      <Notices error={problem ? words[problem] : shareProblem?.[locale]} />
      {placeholder ? (
        <GoodToKnow>
          <FinePrint>{words.readOnlyDetail}</FinePrint>
          {footer}
        </GoodToKnow>
      ) : (
        footer
      )}
    </PanelSection>
  );
}
