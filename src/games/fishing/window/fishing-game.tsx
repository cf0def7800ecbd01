/*
 * Runs the solo game as two screens: a lobby where the opening role is chosen, and the duel
 * itself. `FishingGame` holds the choice and whether the duel has started, and `SoloDuel` gets the
 * duel from its hook and passes the state on to the frame, the status and the pond. The button on
 * the result leads back to the lobby through `onChangeRole`.
 */
import { useState } from "react";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import type { DesktopGameProps } from "../../kit/game-props";
import { GameFrame, type GameResult } from "../../kit/window/game-frame";
import type { FishingRole } from "../fishing-state";
import { FISHING_COPY } from "../fishing-texts";
import { buildFishingSettlement } from "../scoring";
import { DuelStatus } from "./duel-status";
import { FishingPond } from "./fishing-pond";
import { RoleChoice } from "./role-choice";
import { roleHints } from "./role-hints";
import { useFishingDuel } from "./use-fishing-duel";

interface SoloDuelProps extends DesktopGameProps {
  /**
   * The role of p1, the local player, in the first round.
   */
  openingRole: FishingRole;
  onChangeRole(): void;
}

function SoloDuel({ participants, aiDifficulty, characterImageSrc, openingRole, onChangeRole }: SoloDuelProps) {
  const copy = useLocalizedMessages(FISHING_COPY);
  // p1 begins as the fish or, with the rod chosen, leaves that role to p2. The difficulty reaches
  // the duel only as a skill value.
  const duel = useFishingDuel({
    game: { mode: "solo", startingFishId: openingRole === "fish" ? "p1" : "p2" },
    participants,
    aiSkill: getAiDifficultyProfile(aiDifficulty).skill,
  });
  const { scene, state, coach } = duel;
  const {
    fish,
    rod,
    scores: { p1, p2 },
  } = state;

  // Nothing is shown while there is no winner. A tie is stored as "draw", which also counts as a
  // value here, so a drawn match gets its result too.
  const result: GameResult | null = state.winnerId && {
    title: coach.result,
    detail: (
      <>
        {copy.you} {p1.total} : {p2.total} {copy.ai}
        <br />
        <small>{formatMessage(copy.techniqueScore, { you: p1.technique, opponent: p2.technique })}</small>
      </>
    ),
    actions: <Button onClick={onChangeRole}>{copy.changeRole}</Button>,
  };

  // The scene may not be there yet, so pausing and restarting do nothing until it is. The
  // settlement is worked out at each render and can arrive before `result`, while the last round
  // is still being shown. The data attributes mirror the live state in the page.
  return (
    <GameFrame
      game="fishing"
      status={<DuelStatus duel={duel} />}
      hints={roleHints(state.roles.p1, copy)}
      audio={duel.audio}
      portrait={characterImageSrc}
      paused={duel.paused}
      onPausedChange={(wanted) => scene?.setPaused(wanted)}
      onRestart={() => scene?.restart()}
      settlement={buildFishingSettlement(state)}
      result={result}
      data-testid="fishing-game"
      data-phase={state.phase}
      data-p1-role={state.roles.p1}
      data-fish-x={fish.x}
      data-fish-y={fish.y}
      data-hook-x={rod.hookX}
      data-hook-y={rod.hookY}
      data-hooked={fish.hooked}
      data-pull-x={fish.pullX}
      data-pull-y={fish.pullY}
      data-tension={rod.tension}
      data-tide-phase={state.tide.phase}
    >
      <FishingPond duel={duel} />
    </GameFrame>
  );
}

/** The duel against the AI, which begins with the choice of the opening role. */
export function FishingGame(props: DesktopGameProps) {
  const copy = useLocalizedMessages(FISHING_COPY);
  // Kept here and not in `SoloDuel`, so the last choice is still selected when the player comes
  // back to the lobby.
  const [openingRole, setOpeningRole] = useState<FishingRole>("fish");
  const [started, setStarted] = useState(false);
  // Going back to the lobby unmounts the duel, and the next start mounts a new one with the role
  // chosen then. A restart from the frame stays within the same `SoloDuel`.
  if (started) return <SoloDuel {...props} openingRole={openingRole} onChangeRole={() => setStarted(false)} />;
  // The lobby has the same test id as the duel, and "lobby" as its phase tells them apart. With no
  // match played, there is nothing to settle.
  return (
    <GameFrame
      game="fishing"
      hints={[{ label: copy.practiceNote }]}
      settlement={null}
      data-testid="fishing-game"
      data-phase="lobby"
    >
      <RoleChoice chosen={openingRole} onChoose={setOpeningRole} onStart={() => setStarted(true)} />
    </GameFrame>
  );
}
