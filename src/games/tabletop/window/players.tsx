import { classNames } from "../../../ui/class-names";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import type { CompanionRole } from "../../kit/companion-role";
import { LiveFigure } from "../../kit/window/live-figure";
import type { SideResult } from "../star-duel";
import { TABLETOP_LABELS } from "../tabletop-phrases";
import type { Side } from "../tabletop-rules";
import styles from "./players.module.css";

export type Portraits = Readonly<Record<Side, string>>;

/** The warm doll plays for the user. The cool one stands in for a companion without a picture. */
export function portraitsOf(characterImageSrc: string | null): Portraits {
  return { player: GAME_CHARACTER_ART.combatWarm.src, pet: characterImageSrc ?? GAME_CHARACTER_ART.combatCool.src };
}

type Mood = SideResult | "eager" | "thinking";

const COMPANION_ROLES: Readonly<Record<Mood, CompanionRole>> = {
  neutral: { state: "idle" },
  eager: { state: "exprFocused" },
  thinking: { state: "think", every: 2900 },
  winner: { state: "cheer", every: 2000 },
  loser: { state: "exprCrying" },
  draw: { state: "exprConfused" },
};

const SPRITES = ["cheer", "think"] as const;

interface PlayerFigureProps {
  /** Whether this is the user's companion, which replaces `src` as soon as it can move. */
  isCompanion: boolean;
  src: string;
  mood: Mood;
  className?: string;
}

/** A player beside the table, who follows the game with its whole body. */
export function PlayerFigure({ isCompanion, src, mood, className }: PlayerFigureProps) {
  return (
    <div className={classNames(styles.figure, className)} data-mood={mood}>
      {isCompanion ? (
        <LiveFigure src={src} alt={TABLETOP_LABELS.petPortrait} plays={COMPANION_ROLES[mood]} sprites={SPRITES} />
      ) : (
        <img src={src} alt="" draggable={false} />
      )}
      {mood === "thinking" && (
        <span className={styles.thought} aria-hidden="true">
          <i />
          <i />
          <i />
        </span>
      )}
    </div>
  );
}
