/*
 * Lists the latest step count, the time left over, both positions, the buffered input and the
 * direction of attack as plain label and value rows.
 */
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { LABELS } from "../combat-phrases";
import { seatTexts } from "../combat-texts";
import type { CombatArenaState } from "../rules/arena-state";
import { fighterAttackDirection } from "../rules/attack";
import styles from "./combat-game.module.css";

/** The simulation's own figures, shown with the colliders. */
export function ColliderReadout({ state: { fighters, lastSubsteps, accumulatorMs } }: { state: CombatArenaState }) {
  const { player, rival } = fighters;
  const seats = useLocalizedMessages(seatTexts);
  // The labels also serve as React keys, so no two rows may share one. The buffer is rounded up,
  // so that 0.3 ms left still reads as 1ms and only an empty buffer as 0ms.
  const rows = [
    ["120Hz SIM", `${lastSubsteps} substeps`],
    [LABELS.remainder, `${accumulatorMs.toFixed(2)}ms`],
    [seats.player, `x=${player.position.x.toFixed(1)}`],
    [seats.rival, `x=${rival.position.x.toFixed(1)}`],
    [LABELS.inputBuffer, `${Math.ceil(player.attackBufferMs)}ms`],
    [LABELS.direction, player.attack ? fighterAttackDirection(player).id : LABELS.standingBy],
  ];
  return (
    <ul className={styles.figures} data-testid="combat-debug-readout">
      {rows.map(([label, value]) => (
        <li key={label}>
          <span>{label}</span> <b>{value}</b>
        </li>
      ))}
    </ul>
  );
}
