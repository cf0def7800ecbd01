/*
 * Draws a button for each piece's home and turns pointer events into changes of the relay. The
 * pieces come in tray order, so a copy is sorted by id to get reading order; sorting the array
 * itself would disturb the tray. Moving the pointer shifts the player's cursor, and releasing the
 * mouse puts down what is held, so a click and a drag can both place a piece. The closing delay
 * grows by 24 ms per row or column from the top left, up to 420.
 */
import { type CSSProperties, memo } from "react";
import { translate } from "../../../shell/texts";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { isSameCell, type JigsawCell, type JigsawPiece } from "../jigsaw-rules";
import { JIGSAW_TEXTS } from "../jigsaw-texts";
import { type JigsawRelay, pointAt, putDownAt } from "../relay";
import styles from "./jigsaw-board.module.css";
import { keepFocus, PieceFace } from "./piece-face";

export type ChangeRelay = (change: (relay: JigsawRelay) => JigsawRelay) => void;

interface BoardProps {
  pieces: readonly JigsawPiece[];
  cursor: JigsawCell;
  mark: JigsawRelay["mark"];
  /** "hint" lets the picture shine through the gaps; the other two are for a finished one. */
  view: "gaps" | "hint" | "picture" | "contributions";
  /**
   * Must stay the same function between renders, or memo can't skip any.
   */
  change: ChangeRelay;
}

/** The quilt that the pieces go on. The clock's ticks don't reach it. */
export const JigsawBoard = memo(function JigsawBoard({ pieces, cursor, mark, view, change }: BoardProps) {
  const { locale } = useDesktopI18n();
  // Only the player's piece is drawn at the cursor; the helper claims and places its own within a
  // single change.
  const held = pieces.find(({ heldBy }) => heldBy === "p1");
  return (
    <div className={styles.board} data-view={view}>
      {[...pieces]
        .sort((a, b) => a.id - b.id)
        .map((home) => (
          <button
            key={home.id}
            type="button"
            tabIndex={-1}
            className={styles.cell}
            style={{ "--closing-delay": `${Math.min(420, (home.row + home.column) * 24)}ms` } as CSSProperties}
            aria-label={translate(locale, JIGSAW_TEXTS.cell, { row: home.row + 1, column: home.column + 1 })}
            data-cell={home.id}
            data-placed-by={home.placedBy ?? undefined}
            data-mark={mark && isSameCell(mark, home) ? mark.kind : undefined}
            onMouseDown={keepFocus}
            onPointerMove={() => change((relay) => pointAt(relay, home))}
            onMouseUp={() => change((relay) => putDownAt(relay, home))}
          >
            {home.placedBy && <PieceFace cell={home} className={styles.placed} />}
            {held && isSameCell(cursor, home) && <PieceFace cell={held} className={styles.held} />}
          </button>
        ))}
    </div>
  );
});
