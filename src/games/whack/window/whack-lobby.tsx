/*
 * Shows the screen before a match, where the player picks a role and starts. The choice belongs to
 * the caller: a role button only reports it through onChoose, and it comes back as firstRole to
 * mark the pressed button. Starting is reported in the same way, and the caller then changes the
 * screen.
 */
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { useCardFocus } from "../../kit/window/frame/use-card-focus";
import { GameFrame } from "../../kit/window/game-frame";
import { WHACK_ART } from "../whack-art";
import { WHACK_LABELS, WHACK_ROLE_NAMES, WHACK_ROLE_NOTES } from "../whack-phrases";
import type { WhackRole } from "../whack-state";
import { RoleDoll } from "./role-doll";
import styles from "./whack-lobby.module.css";

interface WhackLobbyProps {
  /**
   * One role is set at all times, so starting needs no check that a choice was made.
   */
  firstRole: WhackRole;
  /**
   * Also called when the role that is already marked is clicked again.
   */
  onChoose(role: WhackRole): void;
  onStart(): void;
}

/**
 * The frame gets no audio, pause or restart here, as no scene exists yet. Its test id is that of
 * the match, and the phase "lobby" tells the two apart.
 */
export function WhackLobby({ firstRole, onChoose, onStart }: WhackLobbyProps) {
  const startButton = useCardFocus(0);
  return (
    <GameFrame
      game="whack"
      cloth="plum"
      hints={[{ label: WHACK_LABELS.fairness }]}
      settlement={null}
      data-testid="whack-game"
      data-phase="lobby"
    >
      <div className={styles.garden} style={{ backgroundImage: `url(${WHACK_ART.garden.src})` }}>
        <Card className={styles.card}>
          <h2>{WHACK_LABELS.lobbyTitle}</h2>
          <fieldset>
            <legend>{WHACK_LABELS.chooseRole}</legend>
            {(["mole", "hammer"] as const).map((role) => (
              <Button
                key={role}
                aria-pressed={role === firstRole}
                data-testid={`whack-role-${role}`}
                onClick={() => onChoose(role)}
              >
                <RoleDoll part={role} />
                {WHACK_ROLE_NAMES[role]}
                <small>{WHACK_ROLE_NOTES[role]}</small>
              </Button>
            ))}
          </fieldset>
          <Button ref={startButton} tone="primary" size="large" data-testid="whack-start" onClick={onStart}>
            {WHACK_LABELS.start}
          </Button>
        </Card>
      </div>
    </GameFrame>
  );
}
