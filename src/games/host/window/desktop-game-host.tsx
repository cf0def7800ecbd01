import { lazy, Suspense, useCallback, useState } from "react";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { WINDOW_TITLES } from "../../../shell/window-texts";
import { RouteLoadingIndicator } from "../../../ui/route-loading-indicator";
import type { GameSettlement } from "../../kit/game-props";
import { HostControlsContext } from "../../kit/window/host-controls";
import { RuntimeTextLocalizer } from "../../localisation/window/runtime-text-localizer";
import { gameLoadingLabel } from "../game-titles";
import { gameHostTexts } from "../host-texts";
import { type GameSession, primaryAvatarImage } from "../session/game-session";
import { createGameSettlementRecord, type GameSettlementRecord } from "../settlement";
import styles from "./host.module.css";
import { DifficultyBadge, LeaveButton } from "./host-controls";
import { useLeaveConfirmation } from "./leave-confirmation";
import type { GameScreens } from "./screen-loaders";
import { storedDifficulty } from "./stored-choices";

interface DesktopGameHostProps {
  session: GameSession;
  screens: GameScreens;
  /** Whether the host fills the pet window, and not an ordinary one. */
  desktop: boolean;
  onExit(): void;
  onSettlement?(record: GameSettlementRecord): void;
}

/** Runs one game from the first choice to the exit. Give it the session's id as its key. */
export function DesktopGameHost({ session, screens, desktop, onExit, onSettlement }: DesktopGameHostProps) {
  const { locale } = useDesktopI18n();
  const [aiDifficulty] = useState(() => storedDifficulty(session.type));
  const [Game] = useState(() => {
    const load = screens[session.type];
    return load && lazy(async () => ({ default: await load() }));
  });
  const { askToLeave, confirmation } = useLeaveConfirmation(session.type, onExit);
  const report = useCallback(
    (settlement: GameSettlement) =>
      onSettlement?.(createGameSettlementRecord(session, settlement, crypto.randomUUID(), Date.now())),
    [session, onSettlement],
  );

  return (
    <RuntimeTextLocalizer>
      {" "}
      <div
        className={styles.host}
        data-testid="desktop-game-host"
        data-game-type={session.type}
        data-ai-difficulty={aiDifficulty}
      >
        <HostControlsContext
          value={{ badge: <DifficultyBadge difficulty={aiDifficulty} />, exit: <LeaveButton onLeave={askToLeave} /> }}
        >
          <Suspense
            fallback={
              <RouteLoadingIndicator label={gameLoadingLabel(session.type, gameHostTexts.loadingGame)[locale]} />
            }
          >
            <div className={styles.game} data-testid="desktop-game">
              {Game ? (
                <Game
                  participants={session.participants}
                  sessionSeed={session.seed}
                  aiDifficulty={aiDifficulty}
                  desktop={desktop}
                  characterImageSrc={primaryAvatarImage(session)}
                  onExit={onExit}
                  onSettlement={report}
                />
              ) : (
                WINDOW_TITLES.gameNotFound[locale]
              )}
            </div>
          </Suspense>
        </HostControlsContext>

        {confirmation}
      </div>
    </RuntimeTextLocalizer>
  );
}
