import type { ReactNode } from "react";
import { DESKTOP_GAME_ICONS } from "../../../companions/games/desktop-games";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import { GAME_POSTERS } from "../game-posters";
import { type GameSession, primaryAvatarImage } from "../session/game-session";
import styles from "./game-poster.module.css";

/** The companion and its playmate in front of the game's own scenery, over the game's name. */
export function GamePoster({ session, name, children }: { session: GameSession; name: string; children: ReactNode }) {
  const { backdrop, focus = 0.5, playmate } = GAME_POSTERS[session.type];
  return (
    <div className={styles.poster}>
      {backdrop && (
        <img className={styles.backdrop} src={backdrop.src} style={{ objectPosition: `${100 * focus}%` }} alt="" />
      )}
      <div className={styles.toys} aria-hidden>
        <img src={primaryAvatarImage(session) ?? GAME_CHARACTER_ART.combatWarm.src} alt="" />
        {playmate ? <img src={playmate.src} alt="" /> : <span>{DESKTOP_GAME_ICONS[session.type]}</span>}
      </div>
      <p className={styles.name}>{name}</p>
      <div className={styles.pinned}>{children}</div>
    </div>
  );
}
