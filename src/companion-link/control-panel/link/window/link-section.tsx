/*
 * Builds the link panel from one LinkSession. Its state is read through useStore, linkView turns
 * the status into text keys and a choice of block, and the blocks get the same session so that
 * their buttons call its methods. What comes of those calls returns through that shared state and
 * is told in the one Notices element here, so the blocks needn't report anything to this
 * component.
 */
import { useEffect, useId, useRef } from "react";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { useStore } from "../../../../shell/window/use-store";
import { Button } from "../../../../ui/button";
import { GoodToKnow } from "../../../../ui/good-to-know";
import { Notices } from "../../../../ui/notice";
import { FinePrint, PanelSection, StatusLine } from "../../window/panel-section";
import { describeAckFeedback } from "../delivery";
import { COMPANION_LINK_MESSAGES } from "../link-texts";
import { linkView } from "../link-view";
import { IntentControls } from "./intent-controls";
import styles from "./link-section.module.css";
import type { LinkSession } from "./link-session";
import { LinkThread } from "./link-thread";
import { CodeBlock, ConfirmedButton, PairedBlock, SetupBlock } from "./pairing-blocks";
import { SpeechBox } from "./speech-box";

/**
 * Indexed by status.phase, so a new phase needs a mood here. Hosting and connecting share one, as
 * both wait for the other side.
 */
const MOODS = { idle: "calm", hosting: "waiting", connecting: "waiting", connected: "good", error: "bad" } as const;

interface LinkSectionProps {
  link: LinkSession;
  isCondensed: boolean;
  /** What the panel says of a link, beside the section's own notes. */
  note: string;
}

/** Where two desktops are linked, and where they send each other actions and words. */
export function LinkSection({ link, isCondensed, note }: LinkSectionProps) {
  const words = useLocalizedMessages(COMPANION_LINK_MESSAGES);
  const { locale } = useDesktopI18n();
  const { status, isPairingBusy, delivery, error } = useStore(link);
  // CodeBlock names this id in aria-describedby, and the footer below it carries the id, so that a
  // screen reader reads the footer along with the code.
  const footerId = useId();
  const notices = useRef<HTMLDivElement>(null);
  // In a small panel the buttons stand at the lower edge, and what has come of them below it.
  useEffect(() => {
    // Only an error of the session scrolls, not a problem from linkView. LinkSession sets the
    // error to null before each new try, so the same failure scrolls again when it recurs.
    if (error) notices.current?.scrollIntoView({ block: "nearest" });
  }, [error]);
  const view = linkView(status, isCondensed);
  const { role, isRemote, block } = view;
  // What went wrong with the user's last action goes before a problem that the status itself
  // brings.
  const problem = error ?? view.problem;
  // A problem hides the delivery. With neither of them, detail is null.
  const detail = problem ? problem[locale] : delivery && describeAckFeedback(delivery, locale);
  // A rejected delivery is no problem in this sense, but no good news either: its feedback goes to
  // Notices as an error, and only an accepted one as a notice.
  const isGoodNews = !problem && delivery?.ack.status === "accepted";
  return (
    <PanelSection
      cloth="teal"
      kicker={words[view.kicker]}
      title={words[view.title]}
      step={status.phase}
      className={styles.section}
      aside={<LinkThread status={status} you={words.you} />}
    >
      <StatusLine mood={MOODS[status.phase]}>{words[view.statusText]}</StatusLine>
      {view.waitsBecause && <FinePrint>{view.waitsBecause[locale]}</FinePrint>}
      {block === "paired" && <PairedBlock link={link} />}
      {block === "code" && <CodeBlock link={link} isRemote={isRemote} noteId={footerId} />}
      {block === "setup" && <SetupBlock link={link} isRemote={isRemote} />}
      {role === "controller" && <IntentControls link={link} />}
      {role && <SpeechBox link={link} role={role} />}
      <Notices ref={notices} {...(isGoodNews ? { notice: detail } : { error: detail })} />
      {view.offersReset && (
        <ConfirmedButton
          label={words.resetIdentity}
          question={words.confirmReset}
          disabled={isPairingBusy}
          onConfirm={() => link.resetIdentity()}
        />
      )}
      {!role && block !== "paired" && <FinePrint id={footerId}>{words[view.footer]}</FinePrint>}
      {view.end && (
        <Button size="small" onClick={() => void link.end()}>
          {words[view.end]}
        </Button>
      )}
      {block === "paired" && (
        <GoodToKnow>
          <FinePrint>{words[view.footer]}</FinePrint>
        </GoodToKnow>
      )}
      {role && (
        <GoodToKnow>
          {role === "controller" && (
            <FinePrint>{isCondensed ? words.controlsReadOnly : words.controlsWhitelist}</FinePrint>
          )}
          <FinePrint>{words[view.footer]}</FinePrint>
          <FinePrint>{note}</FinePrint>
        </GoodToKnow>
      )}
    </PanelSection>
  );
}
