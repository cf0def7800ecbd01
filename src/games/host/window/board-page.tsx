import type { ComponentProps, ReactNode } from "react";
import { GAME_DISPLAY_NAMES } from "../../../companions/games/game-texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { classNames } from "../../../ui/class-names";
import { DesktopLocaleSelect } from "../../../ui/locale-select";
import frame from "../../kit/window/game-frame.module.css";
import type { GameSession } from "../session/game-session";
import styles from "./board-page.module.css";
import { useGameListing } from "./game-listing";
import { GamePoster } from "./game-poster";

interface BoardPageProps extends ComponentProps<"section"> {
  session: GameSession;
  title: string;
  /** The small line under the title. */
  eyebrow?: string;
  /** What is pinned to the top of the poster. */
  onPoster?: ReactNode;
  footer: ReactNode;
}

/** A screen before the game, on the same sewn board as the game. All its texts must be in the current locale. */
export function BoardPage({ session, title, eyebrow, onPoster, footer, children, ...rest }: BoardPageProps) {
  const gameName = useLocalizedMessages(GAME_DISPLAY_NAMES)[session.type];
  const { cloth } = useGameListing().poster;
  return (
    <section className={frame.board} data-cloth={cloth} data-runtime-i18n-ignore="true" {...rest}>
      <header className={classNames(frame.header, styles.header)}>
        <div className={frame.name}>
          <h1>{title}</h1>
          <p className={styles.eyebrow}>{eyebrow}</p>
        </div>
        <DesktopLocaleSelect compact />
      </header>
      <div className={styles.page}>
        <GamePoster session={session} name={gameName}>
          {onPoster}
        </GamePoster>
        <div className={styles.content} data-testid="board-page-content">
          {children}
        </div>
        <footer className={styles.footer}>{footer}</footer>
      </div>
    </section>
  );
}
