/*
 * Runs a game session through ListedGame and passes each settlement to the trophy hook, whose
 * award comes back as a notice through context.
 */
import type { GameSession } from "../../games/host/session/game-session";
import { TrophyNotice, useTrophyAward } from "../../games/host/window/trophy-notice";
import { ResultNoticeContext } from "../../games/kit/window/host-controls";
import { ListedGame } from "./listed-game";

/** A game on the pet window's board, where a win earns a trophy. */
export function DesktopGame({ session, onExit }: { session: GameSession; onExit(): void }) {
  // The notice is keyed by the trophy quantity, so a new total mounts a fresh one; "unsaved"
  // carries no quantity and is its own key.
  const { award, recordSettlement } = useTrophyAward();
  return (
    <ResultNoticeContext
      value={
        award && (
          <TrophyNotice key={award === "unsaved" ? award : award.quantity} gameType={session.type} award={award} />
        )
      }
    >
      <ListedGame session={session} desktop onExit={onExit} onSettlement={recordSettlement} />
    </ResultNoticeContext>
  );
}
