/*
 * Draws one player's side of the match 3 screen: the doll, the score, the bars for health and
 * energy, the shield, the status chips and the attack that is building up. It keeps no state; the
 * numbers come from the player object and the two props beside it, and are repeated as data
 * attributes on the section. The p1 doll is a LiveFigure whose part companionRole picks, while the
 * other is a still picture moved by its data-gesture attribute.
 */
import type { CSSProperties } from "react";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import type { PlayerId } from "../../host/session/participants";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import { LiveFigure } from "../../kit/window/live-figure";
import { MAX_HP, type Match3Player, POWER_BURST } from "../battle/match3-state";
import { screenTexts, statusTexts } from "../match3-texts";
import { companionRole, type Gesture, MATCH3_SPRITES_PLAYED } from "../presentation/companion-acting";
import { buildStatusRail } from "../presentation/status-rail";
import styles from "./player-card.module.css";
import { Emblem, Gem } from "./sheet-icon";

/**
 * Pictures for players who bring none. Keyed by player id, so the two sides still look different.
 */
const STAND_INS = { p1: GAME_CHARACTER_ART.combatWarm, p2: GAME_CHARACTER_ART.combatCool };
/**
 * Keys are the tones that buildStatusRail gives a chip, values are the data-cloth names that the
 * stylesheet sees.
 */
const CHIP_CLOTHS = { bad: "plum", good: "honey", guard: "teal" };
/** Beyond so many chips, they have no room for their names. */
const MAX_NAMED_CHIPS = 1;

/**
 * Hands the filled part of a bar to the stylesheet, so 30 of 120 becomes 0.25. Nothing is clamped
 * here: a value above max gives more than 1. The cast is needed because CSSProperties has no
 * custom properties.
 */
const share = (value: number, max: number) => ({ "--share": value / max }) as CSSProperties;

/**
 * Lists the statuses as chips. The type is the React key, so buildStatusRail must give a type at
 * most once. A lone chip shows its name; from two on, the name stays in the tooltip and the
 * aria-label only.
 */
function StatusRail({ name, player }: { name: string; player: Match3Player }) {
  const texts = useLocalizedMessages(screenTexts);
  const statuses = useLocalizedMessages(statusTexts);
  const chips = buildStatusRail(player);
  return (
    <ul className={styles.rail} aria-label={formatMessage(texts.statuses, { name })} data-status-count={chips.length}>
      {chips.map(({ type, tone, actions, amount }) => {
        const values = { status: statuses[type], turns: actions, amount };
        // An amount above zero marks a status that holds something besides its turns. With amount
        // 12 and 2 actions the chip reads "12·2", with amount 0 just "2".
        const description = formatMessage(amount > 0 ? texts.barrierLeft : texts.statusLeft, values);
        return (
          <li key={type} title={description} aria-label={description} data-cloth={CHIP_CLOTHS[tone]} data-status={type}>
            <Emblem icon={type} />
            {chips.length <= MAX_NAMED_CHIPS && statuses[type]} <b>{amount > 0 ? `${amount}·${actions}` : actions}</b>
          </li>
        );
      })}
    </ul>
  );
}

interface Match3PlayerCardProps {
  id: PlayerId;
  name: string;
  imageSrc: string | null;
  player: Match3Player;
  /**
   * Shown beside the card only while above zero.
   */
  pendingAttack: number;
  active: boolean;
  /**
   * Its sequence is the key of the still doll, so a new gesture mounts the element afresh and the
   * same animation can run twice in a row.
   */
  gesture?: Gesture;
}

/** A player's doll, standing on their board, and beside it how they are doing. */
export function Match3PlayerCard({
  id,
  name,
  imageSrc,
  player,
  pendingAttack,
  active,
  gesture,
}: Match3PlayerCardProps) {
  const texts = useLocalizedMessages(screenTexts);
  const { hp, shield, energy, score, maxCascade } = player;
  // The field is a count, and any count above zero shows the doll as frozen.
  const isFrozen = player.frozen > 0;
  const src = imageSrc ?? STAND_INS[id].src;
  return (
    <section
      className={styles.player}
      aria-label={name}
      data-testid={`match3-player-${id}`}
      data-player={id}
      data-cloth={id === "p1" ? "scarf" : "teal"}
      data-active={active}
      data-hp={hp}
      data-shield={shield}
      data-energy={energy}
      data-score={score}
      data-pending-attack={pendingAttack}
    >
      {id === "p1" ? (
        <span className={styles.doll} data-frozen={isFrozen}>
          <LiveFigure
            src={src}
            alt=""
            facing="right"
            isCloseUp
            sprites={MATCH3_SPRITES_PLAYED}
            plays={companionRole(gesture, { isFrozen, isActive: active })}
          />
        </span>
      ) : (
        <span key={gesture?.sequence} className={styles.doll} data-gesture={gesture?.name} data-frozen={isFrozen}>
          <img src={src} alt="" />
        </span>
      )}
      <div className={styles.card}>
        <div className={styles.heading}>
          <h2>{name}</h2>
          <p>{formatMessage(texts.score, { score, chain: maxCascade })}</p>
        </div>
        <div className={styles.hp} title={texts.hp} style={share(hp, MAX_HP)}>
          <Gem color="coral" />
          <i />
          <b>{hp}</b>
        </div>
        <div className={styles.shield} title={texts.shield} data-empty={shield === 0}>
          <Emblem icon="barrier" />
          <b key={shield}>{shield}</b>
        </div>
        <div className={styles.energy} title={texts.energy} style={share(energy, POWER_BURST.energy)}>
          <Emblem icon="energy" />
          <i />
        </div>
        <StatusRail name={name} player={player} />
      </div>
      {pendingAttack > 0 && (
        <p className={styles.pending} title={formatMessage(texts.pending, { amount: pendingAttack })}>
          <Emblem icon="attack" />
          <b>{pendingAttack}</b>
        </p>
      )}
    </section>
  );
}
