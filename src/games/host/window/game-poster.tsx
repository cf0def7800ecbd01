/*
 * Draws the poster of a game from the art in its listing: scenery at the back, then the hanging
 * pieces, the companion with an optional playmate, the name, and whatever the caller pins on top.
 */
import type { ReactNode } from "react";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import type { PosterPiece } from "../poster-art";
import { type GameSession, primaryAvatarImage } from "../session/game-session";
import { useGameListing } from "./game-listing";
import styles from "./game-poster.module.css";

/**
 * Without a frame the whole image is shown. With one, the sheet is laid out at its full size and
 * the view box picks the part: x 64, y 0, 32 by 32 brings that square into view.
 */
function Piece({ src, frame }: PosterPiece) {
  if (!frame) return <img src={src} alt="" draggable={false} />;
  const { sheet, part } = frame;
  return (
    <svg viewBox={`${part.x} ${part.y} ${part.width} ${part.height}`} aria-hidden>
      <image href={src} width={sheet.width} height={sheet.height} />
    </svg>
  );
}

/** The companion and its playmate in front of the game's own scenery, over the game's name. */
export function GamePoster({ session, name, children }: { session: GameSession; name: string; children: ReactNode }) {
  const { backdrop, focus = 0.5, playmate, mobile = [] } = useGameListing().poster;
  // The focus runs from 0 at the left edge to 1 at the right; the default 0.5 gives 50%, the
  // middle.
  const scenery = { backgroundImage: `url("${backdrop.src}")`, backgroundPositionX: `${100 * focus}%` };
  return (
    <div className={styles.poster} style={scenery}>
      <div className={styles.mobile}>
        {mobile.map((piece, index) => (
          <span key={index}>
            <Piece {...piece} />
          </span>
        ))}
      </div>
      <div className={styles.toys}>
        <Piece src={primaryAvatarImage(session) ?? GAME_CHARACTER_ART.combatWarm.src} />
        {playmate && <Piece {...playmate} />}
      </div>
      <p className={styles.name}>{name}</p>
      <div className={styles.pinned}>{children}</div>
    </div>
  );
}
