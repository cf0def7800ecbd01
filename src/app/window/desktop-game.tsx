import type { GameSession } from "../../games/host/session/game-session";
import { DesktopGameHost } from "../../games/host/window/desktop-game-host";
import { TrophyNotice, useTrophyAward } from "../../games/host/window/trophy-notice";
import { ResultNoticeContext } from "../../games/kit/window/host-controls";
import { RuntimeTextLocalizer } from "../../games/localisation/window/runtime-text-localizer";
import { translateRuntimeText } from "../../games/runtime-phrases";
import { GAME_LISTINGS } from "./game-listings";

/** A game on the pet window's board, where a win earns a trophy. */
export function DesktopGame({ session, onExit }: { session: GameSession; onExit(): void }) {
  const { award, recordSettlement } = useTrophyAward();
  return (
    <ResultNoticeContext
      value={
        award && (
          <TrophyNotice key={award === "unsaved" ? award : award.quantity} gameType={session.type} award={award} />
        )
      }
    >
      <RuntimeTextLocalizer translate={translateRuntimeText}>
        <DesktopGameHost
          session={session}
          listing={GAME_LISTINGS[session.type]}
          desktop
          onExit={onExit}
          onSettlement={recordSettlement}
        />
      </RuntimeTextLocalizer>
    </ResultNoticeContext>
  );
}
