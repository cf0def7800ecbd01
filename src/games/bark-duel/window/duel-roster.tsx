/*
 * Shows the choice of breeds as two columns, one for each seat, with the voice map and the start
 * button below. The breeds are held by the parent: a press on a portrait goes up through onChoose
 * and onChange, and the new pair comes back as props. Nothing is stored here, so the columns can't
 * disagree with what the duel will be started with.
 */
import type { ReactNode } from "react";
import { Button } from "../../../ui/button";
import type { PlayerId } from "../../host/session/participants";
import { PROGRESS_TOKENS } from "../bark-duel-art";
import { DUEL_LABELS, SCHOOL_LABELS } from "../bark-duel-phrases";
import { BREED_LABELS, shortBreedName } from "../breed-phrases";
import type { Notice } from "../notices";
import { type BarkDuelCharacterId, barkDuelCharacters, DUEL_CHARACTER_IDS } from "../rules/characters";
import styles from "./duel-roster.module.css";
import { SEAT_CLOTHS } from "./duel-stage";
import { BreedSprite, Portrait, Token } from "./sprite";
import type { ChosenBreeds } from "./use-duel";
import { VoiceMap } from "./voice-strip";
import { Words } from "./words";

interface ColumnProps {
  seat: PlayerId;
  title: ReactNode;
  chosen: BarkDuelCharacterId;
  onChoose(breed: BarkDuelCharacterId): void;
}

/**
 * The upper part describes the chosen breed, the lower part has a shelf of buttons for each
 * school. The large sprite is keyed by breed, so a new choice mounts a new sprite and its
 * animation starts from the beginning. Pressing the breed that is already chosen still calls
 * onChoose.
 */
function DuelRosterColumn({ seat, title, chosen, onChoose }: ColumnProps) {
  const labels = BREED_LABELS[chosen];
  return (
    <section data-cloth={SEAT_CLOTHS[seat]} data-testid={`duel-roster-${seat}`} className={styles.column}>
      <div className={styles.chosen}>
        <BreedSprite key={chosen} breed={chosen} pose="skill" className={styles.star} />
        <div>
          <h2>
            <i>{title}</i>
            <span>{labels.name}</span>
          </h2>
          <h3>{labels.passiveName}</h3>
          <p>{labels.passiveDescription}</p>
          <h3>
            <Token token={PROGRESS_TOKENS[chosen]} />
            <span>{labels.skillName}</span>
          </h3>
          <p>{labels.skillDescription}</p>
        </div>
      </div>
      {Object.entries(SCHOOL_LABELS).map(([school, { name }]) => (
        <fieldset key={school} aria-label={name} className={styles.shelf}>
          {DUEL_CHARACTER_IDS.filter((id) => barkDuelCharacters[id].school === school).map((id) => (
            <Button
              key={id}
              data-breed={id}
              aria-pressed={id === chosen}
              title={BREED_LABELS[id].passiveName}
              onClick={() => onChoose(id)}
            >
              <Portrait breed={id} />
              <span>{shortBreedName(id)}</span>
            </Button>
          ))}
        </fieldset>
      ))}
    </section>
  );
}

interface DuelRosterProps {
  player: Notice;
  breeds: ChosenBreeds;
  /**
   * Gets the whole pair, not just the seat that changed.
   */
  onChange(breeds: ChosenBreeds): void;
  onStart(): void;
}

/**
 * Each column replaces its own seat in a copy of the pair, so the other choice is kept. Nothing
 * stops both seats from taking the same breed. The start button takes the focus on mounting, so
 * the keyboard can start the duel with the default breeds at once.
 */
export function DuelRoster({ player, breeds, onChange, onStart }: DuelRosterProps) {
  return (
    <div className={styles.roster}>
      <DuelRosterColumn
        seat="p1"
        title={<Words of={player} />}
        chosen={breeds.p1}
        onChoose={(p1) => onChange({ ...breeds, p1 })}
      />
      <DuelRosterColumn
        seat="p2"
        title={DUEL_LABELS.opponent}
        chosen={breeds.p2}
        onChoose={(p2) => onChange({ ...breeds, p2 })}
      />
      <VoiceMap />
      <div className={styles.start}>
        <p>{DUEL_LABELS.howToPlay}</p>
        <Button tone="primary" size="large" autoFocus data-testid="duel-start" onClick={onStart}>
          {DUEL_LABELS.start}
        </Button>
      </div>
    </div>
  );
}
