/*
 * Leads through the chapters one at a time, with a comic panel, a question and a card of replies
 * for each. The position is the only state: chapter, comic page, panel and progress all follow
 * from it. The reply card is keyed by chapter, so going forward or back starts it afresh.
 * Skipping, or finishing the last chapter, closes the window.
 */
import { type CSSProperties, useState } from "react";
import { formatMessage } from "../../shell/texts";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Button } from "../../ui/button";
import { DesktopLocaleSelect } from "../../ui/locale-select";
import { StepProgress } from "../../ui/progress";
import { Screen, ScreenHeader } from "../../ui/screen";
import { COMIC_PAGES, GUIDE_CHAPTERS, PANELS_PER_PAGE } from "../guide-chapters";
import { ONBOARDING_MESSAGES } from "../onboarding-texts";
import { ChapterCard } from "./chapter-card";
import styles from "./onboarding-guide.module.css";

/** The six-chapter picture guide that opens once, when the companion first appears. */
export function OnboardingGuide() {
  const words = useLocalizedMessages(ONBOARDING_MESSAGES);
  const [position, setPosition] = useState(0);
  // The position stays within the list: the back button is missing at 0, and the forward button
  // closes the window on the last chapter.
  const chapter = GUIDE_CHAPTERS[position]!;
  // Position 4, the fifth chapter, gives page 4 / 3 rounded down = 1, the second picture, and
  // panel 4 % 3 = 1, its middle one.
  const page = COMIC_PAGES[Math.floor(position / PANELS_PER_PAGE)]!;
  // Counts from 1, as readers do: position 0 is chapter 1 of 6.
  const progress = { current: position + 1, total: GUIDE_CHAPTERS.length };
  const isLast = progress.current === progress.total;

  return (
    <Screen className={styles.guide}>
      <ScreenHeader eyebrow={words.brand} title={words.title}>
        <DesktopLocaleSelect compact />
        <Button tone="quiet" size="small" onClick={() => window.close()}>
          {words.skip}
        </Button>
      </ScreenHeader>

      <section aria-label={formatMessage(words.comicChapter, progress)} className={styles.chapter}>
        <div className={styles.comic} style={{ "--panel": position % PANELS_PER_PAGE } as CSSProperties}>
          <img key={page.picture} src={page.picture} alt={words[page.altKey]} />
        </div>
        <p aria-live="polite" className={styles.question}>
          <small>{words.guideAsks}</small>
          {words[`${chapter.key}Question`]}
        </p>
        <ChapterCard key={chapter.key} chapter={chapter} />
      </section>

      <footer className={styles.footer}>
        <p>{formatMessage(words.chapterProgress, progress)}</p>
        <StepProgress label={words.progressLabel} {...progress} />
        <div className={styles.steps}>
          {position > 0 && <Button onClick={() => setPosition(position - 1)}>{words.previous}</Button>}
          <Button tone="primary" onClick={() => (isLast ? window.close() : setPosition(position + 1))}>
            {isLast ? words.finish : words.next}
          </Button>
        </div>
      </footer>
    </Screen>
  );
}
