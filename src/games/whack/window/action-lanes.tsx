/*
 * Draws one lane for each player, with the role, its name and its actions, straight from the match
 * state. Cooldowns are read from the mole or the hammer, whichever the player is in this round,
 * and shown as a charge. Presses in p1's lane go out through onPress as button names; nothing here
 * changes the state. The lane of p2 gets no onPress and so is only a display.
 */
import type { CSSProperties, ReactNode } from "react";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import type { PlayerId } from "../../host/session/participants";
import { KeyCap } from "../../kit/window/frame/key-hints";
import { HEAVY_COOLDOWN_MS, SCAN_COOLDOWN_MS } from "../hammer";
import { DECOY_COOLDOWN_MS, TUNNEL_COOLDOWN_MS } from "../mole";
import { WHACK_LABELS, WHACK_ROLE_NAMES } from "../whack-phrases";
import type { WhackDuelState } from "../whack-state";
import { WHACK_TEXTS } from "../whack-texts";
import styles from "./action-lanes.module.css";
import { RoleDoll } from "./role-doll";
import type { WhackButton } from "./whack-scene";

/**
 * Only the letters shown on the key caps; no key is listened for here.
 */
const KEYS: Readonly<Record<WhackButton, string>> = { primary: "F", secondary: "G", ability: "H" };

interface LanesProps {
  state: WhackDuelState;
  onPress(button: WhackButton): void;
}

/**
 * Without waitMs the action has no cooldown to show and counts as ready.
 */
interface ActionProps {
  button: WhackButton;
  label: ReactNode;
  waitMs?: number;
  cooldownMs?: number;
}

/**
 * Both roles use the same two buttons, so G and H stay in place when the roles swap and only the
 * labels and timers change.
 */
function abilitiesOf({ roles, mole, hammer }: WhackDuelState, player: PlayerId): ActionProps[] {
  return roles[player] === "mole"
    ? [
        { button: "secondary", label: WHACK_LABELS.decoy, waitMs: mole.decoyCooldownMs, cooldownMs: DECOY_COOLDOWN_MS },
        {
          button: "ability",
          label: WHACK_LABELS.tunnel,
          waitMs: mole.tunnelCooldownMs,
          cooldownMs: TUNNEL_COOLDOWN_MS,
        },
      ]
    : [
        {
          button: "secondary",
          label: WHACK_LABELS.heavy,
          waitMs: hammer.heavyCooldownMs,
          cooldownMs: HEAVY_COOLDOWN_MS,
        },
        { button: "ability", label: WHACK_LABELS.scan, waitMs: hammer.scanCooldownMs, cooldownMs: SCAN_COOLDOWN_MS },
      ];
}

/** A patch that fills with color until its action is ready again. The user's own can be pressed. */
function Action({ button, label, waitMs = 0, cooldownMs = 1, onPress }: ActionProps & Partial<LanesProps>) {
  // The charge runs from 0 to 1: with 600 ms to wait of a cooldown of 2400 it is 0.75. The
  // defaults of 0 and 1 give a full patch without dividing by zero.
  const patch = {
    className: styles.action,
    "data-ready": waitMs === 0,
    style: { "--charge": 1 - waitMs / cooldownMs } as CSSProperties,
  };
  if (!onPress) return <li {...patch}>{label}</li>;
  // The button is not disabled while it charges, so an early press still reaches onPress. It acts
  // on pointer down, not on release.
  return (
    <li>
      {/* A click leaves the keyboard with the game. */}
      <button
        type="button"
        tabIndex={-1}
        {...patch}
        onMouseDown={(event) => event.preventDefault()}
        onPointerDown={() => onPress(button)}
      >
        <KeyCap>{KEYS[button]}</KeyCap>
        {label}
      </button>
    </li>
  );
}

/** Under the garden: what each player is, and which of their tricks are ready. */
export function ActionLanes({ state, onPress }: LanesProps) {
  const texts = useLocalizedMessages(WHACK_TEXTS);
  const { roles, hammer } = state;
  // A combo of 1 still shows the plain strike label; the count appears from 2 on.
  const strike = hammer.combo > 1 ? formatMessage(texts.combo, { count: hammer.combo }) : texts.strike;
  return (
    <div className={styles.lanes}>
      {(["p1", "p2"] as const).map((player) => (
        <section
          key={player}
          data-cloth={player === "p1" ? "honey" : "teal"}
          className={player === "p1" ? styles.mine : styles.theirs}
        >
          <RoleDoll part={roles[player]} />
          <h2>
            {player === "p1" ? WHACK_LABELS.you : texts.pet} · {WHACK_ROLE_NAMES[roles[player]]}
          </h2>
          <ul>
            {player === "p1" && (
              <Action button="primary" label={roles.p1 === "mole" ? texts.popUp : strike} onPress={onPress} />
            )}
            {abilitiesOf(state, player).map((ability) => (
              <Action key={ability.button} {...ability} onPress={player === "p1" ? onPress : undefined} />
            ))}
          </ul>
        </section>
      ))}
    </div>
  );
}
