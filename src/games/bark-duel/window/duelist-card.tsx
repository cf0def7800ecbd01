/*
 * Shows one seat's portrait, hit points and skill progress from the player's state. Whether
 * onSkill is given decides between the two forms of the card: with it there is a button and a
 * prompt to act, without it the card only reports. A press calls onSkill and changes nothing here,
 * so the card follows the rules' answer when new state arrives.
 */
import { useId } from "react";
import { Button } from "../../../ui/button";
import type { PlayerId } from "../../host/session/participants";
import { KeyCap } from "../../kit/window/frame/key-hints";
import { Meter } from "../../kit/window/meter";
import { PROGRESS_TOKENS } from "../bark-duel-art";
import { DUEL_LABELS } from "../bark-duel-phrases";
import { BREED_LABELS } from "../breed-phrases";
import { type Notice, sentence } from "../notices";
import { barkDuelCharacters } from "../rules/characters";
import type { BarkDuelPlayer } from "../rules/duel-state";
import { isSkillBusy } from "../rules/duelist";
import { SEAT_CLOTHS } from "./duel-stage";
import styles from "./duelist-card.module.css";
import { Portrait, Token } from "./sprite";
import { Words } from "./words";

interface DuelistCardProps {
  seat: PlayerId;
  player: BarkDuelPlayer;
  name: Notice;
  /** Only the player's own card has the button. */
  onSkill?(): void;
  /** No microphone hears a shout: the card names the key. */
  isMute?: boolean;
}

/** A seat's hit points and its skill meter. */
export function DuelistCard({ seat, player, name, onSkill, isMute }: DuelistCardProps) {
  // The button is disabled until skillReady is set. Its mouse-down default is prevented, so a
  // click doesn't move the keyboard focus onto it.
  const { characterId, hp, maxHp, skillProgress, skillReady } = player;
  // The name gives way to a prompt once the skill is ready, but only on a card with onSkill: the
  // opponent's card goes on showing the bare name.
  const { skillName, progressLabel } = BREED_LABELS[characterId];
  // Ties the meter to the visible name for screen readers. Two cards are on the screen together,
  // so a fixed id would clash.
  const nameId = useId();
  // Sets the number of pips, which are filled from the left: with a goal of 5 and a progress of 3,
  // pips 0, 1 and 2 are filled and the text reads 3/5.
  const { progressGoal } = barkDuelCharacters[characterId];
  return (
    <section
      data-cloth={SEAT_CLOTHS[seat]}
      data-testid={`duel-card-${seat}`}
      data-hp={hp}
      data-ready={skillReady}
      data-active={isSkillBusy(player)}
      className={styles.card}
    >
      <Portrait breed={characterId} className={styles.portrait} />
      <Meter value={hp} max={maxHp} showsLoss className={styles.health} aria-labelledby={nameId}>
        <span id={nameId}>
          <Words of={name} />
        </span>
      </Meter>
      <div className={styles.skill}>
        <Words
          className={styles.name}
          of={skillReady && onSkill ? sentence(isMute ? "pressNow" : "shoutNow", { skill: skillName }) : skillName}
        />
        <span className={styles.meter}>
          {Array.from({ length: progressGoal }, (_, pip) => (
            <Token key={pip} token={PROGRESS_TOKENS[characterId]} data-filled={pip < skillProgress} />
          ))}
          <small>
            <Words of={progressLabel} /> {skillProgress}/{progressGoal}
          </small>
        </span>
      </div>
      {onSkill && (
        <Button
          size="small"
          tone="primary"
          className={styles.use}
          disabled={!skillReady}
          onMouseDown={(event) => event.preventDefault()}
          onClick={onSkill}
        >
          <KeyCap>Q</KeyCap>
          <span>{skillReady ? DUEL_LABELS.useSkill : DUEL_LABELS.locked}</span>
        </Button>
      )}
    </section>
  );
}
