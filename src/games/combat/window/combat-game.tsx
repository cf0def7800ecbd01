/*
 * Puts the fight on the screen: scores above, the canvas with both fighter cards and a message
 * over it, and gear, shield readout and control pad below. useCombat supplies the state and the
 * actions, and everything shown here is derived from that state at each render. The only state
 * kept here is which seat's gear is being looked at. Choices made in the rack and on the pad go
 * back through the callbacks of useCombat.
 */
import { useMemo, useState } from "react";
import { getShield } from "../../../rig/equipment/shield-catalog";
import { translate } from "../../../shell/texts";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import type { DesktopGameProps } from "../../kit/game-props";
import { GameCanvas } from "../../kit/window/game-canvas";
import { GameFrame, type GameResult, ScoreSlot } from "../../kit/window/game-frame";
import { Verbatim } from "../../kit/window/verbatim";
import { combatSettlement } from "../bout";
import { LABELS } from "../combat-phrases";
import { combatTexts } from "../combat-texts";
import { defenseHint, fighterDisplayName, gearSourceText, liveResult, shieldReadout } from "../readouts";
import type { CombatArenaState } from "../rules/arena-state";
import { ARENA_HEIGHT, ARENA_WIDTH, type FighterId } from "../rules/fighter";
import { ColliderReadout } from "./collider-readout";
import styles from "./combat-game.module.css";
import { ControlPad } from "./control-pad";
import { FighterCard } from "./fighter-card";
import { GearRack } from "./gear-rack";
import { SEAT_CLOTHS, SeatLabel } from "./seat-label";
import { useCombat } from "./use-combat";

/**
 * Mirrors the fight into data attributes on the frame, so that it can be read from the page
 * although the fight itself is painted on a canvas.
 */
function stateAttributes({ phase, fighters: { player, rival }, lastImpact, winner }: CombatArenaState) {
  // Positions are named by the fighter's id, as in data-player-x, the rest by seat, as in
  // data-p1-hp. Numbers have two fixed decimals, so 37.5 health reads "37.50".
  const seats = Object.entries({ p1: player, p2: rival }).flatMap(([seat, fighter]) => [
    [`data-${fighter.id}-x`, fighter.position.x.toFixed(2)],
    [`data-${seat}-weapon`, fighter.weaponId],
    [`data-${seat}-shield`, fighter.shieldId],
    [`data-${seat}-defense`, fighter.defenseMode],
    [`data-${seat}-attacking`, fighter.attack !== null],
    [`data-${seat}-hp`, fighter.hp.toFixed(2)],
  ]);
  // React leaves out an attribute that is null. The empty string keeps the outcome and the winner
  // present before there is one.
  return {
    "data-phase": phase,
    "data-impact-outcome": lastImpact?.resolution.outcome ?? "",
    "data-winner": winner ?? "",
    ...Object.fromEntries(seats),
  };
}

export function CombatGame(props: DesktopGameProps) {
  const { locale } = useDesktopI18n();
  const combat = useCombat(props);
  const { state } = combat;
  const { fighters, scores, winner, round } = state;
  // Selects whose weapon and shield the rack and the readout show. It has no effect on who is
  // controlled.
  const [seat, setSeat] = useState<FighterId>("player");
  const [first, second] = props.participants;
  // The state changes far more often than the locale or the participants, so the names are worked
  // out again only when one of these does.
  const names = useMemo(
    () => ({ player: fighterDisplayName(locale, first), rival: fighterDisplayName(locale, second) }),
    [locale, first, second],
  );
  // Before the fight starts, the canvas shows the ready cue and the readout tells where the gear
  // comes from. Afterwards they give way to the live result and a hint on defence.
  const isReady = state.phase === "ready";
  // If no shield is found for the id, the name part of the readout stays empty and the hint beside
  // it still appears.
  const shield = getShield(fighters[seat].shieldId);
  // Stays null until somebody has won, so the frame gets no result during the fight. The winner's
  // id picks the name for the title, and the scores are spread into the text as its player and
  // rival values.
  const result: GameResult | null = winner && {
    title: (
      <Verbatim data-testid="combat-winner">{translate(locale, combatTexts.victory, { name: names[winner] })}</Verbatim>
    ),
    detail: translate(locale, combatTexts.standing, { round, ...scores }),
    compact: true,
  };

  // The switch for the colliders adds both the key hint and the readout, so the two come and go
  // together. On the pad a running attack takes precedence over the defence mode, since only one
  // control can be lit.
  return (
    <GameFrame
      game="combat"
      data-testid="combat-game"
      {...stateAttributes(state)}
      status={
        <>
          <ScoreSlot label={<SeatLabel seat="player" />} value={scores.player} cloth={SEAT_CLOTHS.player} />
          <ScoreSlot label={combatTexts.round[locale]} value={round} />
          <ScoreSlot label={<SeatLabel seat="rival" />} value={scores.rival} cloth={SEAT_CLOTHS.rival} />
        </>
      }
      audio={combat.audio}
      portrait={props.characterImageSrc}
      paused={combat.paused}
      onPausedChange={combat.setPaused}
      onRestart={combat.nextRound}
      hints={combat.showsColliders ? [{ keys: ["H"], label: LABELS.hideColliders }] : []}
      settlement={combatSettlement(state)}
      result={result}
    >
      <div className={styles.arena}>
        <GameCanvas
          ref={combat.canvas}
          width={ARENA_WIDTH}
          height={ARENA_HEIGHT}
          data-testid="combat-game-canvas"
          data-runtime-i18n-ignore="true"
          aria-label={translate(locale, combatTexts.scene, names)}
        >
          <FighterCard fighter={fighters.player} name={names.player} />
          <FighterCard fighter={fighters.rival} name={names.rival} />
          {isReady ? (
            <div role="status" className={styles.cue} data-testid="combat-ready-cue">
              <strong>{LABELS.ready}</strong>
              <span>{LABELS.readyHint}</span>
              {combat.lacksPictures && <small>{LABELS.picturesMissing}</small>}
            </div>
          ) : (
            <Verbatim role="status" className={styles.live} data-testid="combat-live-result">
              {liveResult(locale, state, names)}
            </Verbatim>
          )}
          {combat.showsColliders && <ColliderReadout state={state} />}
        </GameCanvas>
        <GearRack
          seat={seat}
          weaponId={fighters[seat].weaponId}
          shieldId={fighters[seat].shieldId}
          onSeatChange={setSeat}
          onEquip={combat.equip}
        />
        <p role="status" className={styles.readout} data-testid="combat-shield-readout">
          <b>{shield && shieldReadout(locale, shield)}</b>
          <span data-warning={fighters[seat].guardBreakMs > 0}>
            {isReady ? gearSourceText(locale, combat.gearSource) : defenseHint(locale, fighters[seat])}
          </span>
        </p>
        <ControlPad controls={combat.controls} lit={fighters.player.attack ? "attack" : fighters.player.defenseMode} />
      </div>
    </GameFrame>
  );
}
