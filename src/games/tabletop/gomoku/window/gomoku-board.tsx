import { type CSSProperties, type KeyboardEvent, memo, useEffect, useRef, useState } from "react";
import { clamp } from "../../../../shell/numbers";
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { TABLETOP_FX } from "../../tabletop-art";
import type { Side } from "../../tabletop-rules";
import { SheetFrame, TabletopSpriteEffect } from "../../window/sprites";
import {
  ALL_CELLS,
  type Board,
  type Cell,
  type Direction,
  GOMOKU_CENTER,
  GOMOKU_SIZE,
  isSameCell,
  stepFrom,
  stoneAt,
} from "../gomoku-board";
import { GOMOKU_TEXTS } from "../gomoku-texts";
import { BoardLines, WinningRibbon } from "./board-marks";
import styles from "./gomoku-board.module.css";

const ARROWS: Readonly<Record<string, Direction>> = {
  ArrowUp: [-1, 0],
  ArrowDown: [1, 0],
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
};

const onBoard = (index: number) => clamp(index, 0, GOMOKU_SIZE - 1);
const placeOf = ({ row, column }: Cell) => ({ "--row": row, "--column": column }) as CSSProperties;

const Stone = memo(function Stone({ side, head }: { side: Side; head: string | null }) {
  return (
    <span className={styles.stone}>
      <SheetFrame sheet={TABLETOP_FX.gomokuStones} index={side === "player" ? 0 : 1} />
      {head && <img src={head} alt="" draggable={false} />}
    </span>
  );
});

interface GomokuBoardProps {
  /** "player" is the user; "pet" is whoever the user plays against. */
  board: Board;
  /** Null while a picture is on its way. */
  heads: Readonly<Record<Side, string | null>>;
  lastMove: Cell | null;
  /** From one end to the other; empty until somebody has won. */
  winningLine: readonly Cell[];
  /** Whether the user may place a stone now. */
  canPlace: boolean;
  /** The board takes the keyboard whenever a pause or a finished game gives way to play. */
  phase: "playing" | "paused" | "over";
  onPlace(cell: Cell): void;
}

/** A square board as wide as its parent. It is played by the pointer, or by the arrows and Enter or Space. */
export function GomokuBoard({ board, heads, lastMove, winningLine, canPlace, phase, onPlace }: GomokuBoardProps) {
  const texts = useLocalizedMessages(GOMOKU_TEXTS);
  const [cursor, setCursor] = useState<Cell>({ row: GOMOKU_CENTER, column: GOMOKU_CENTER });
  const cursorButton = useRef<HTMLButtonElement>(null);

  useEffect(() => {
    if (phase === "playing") cursorButton.current?.focus({ preventScroll: true });
  }, [phase, cursor]);

  const moveCursor = (event: KeyboardEvent) => {
    const direction = ARROWS[event.code];
    if (!direction) return;
    event.preventDefault();
    const { row, column } = stepFrom(cursor, direction, 1);
    setCursor({ row: onBoard(row), column: onBoard(column) });
  };

  return (
    <fieldset aria-label={texts.board} className={styles.board} onKeyDown={moveCursor}>
      <div className={styles.cells}>
        <BoardLines />
        <WinningRibbon line={winningLine} />
        {ALL_CELLS.map((cell) => {
          const side = stoneAt(board, cell);
          const isOpen = canPlace && !side;
          const hasCursor = isSameCell(cell, cursor);
          const alongLine = winningLine.findIndex((other) => isSameCell(other, cell));
          const place = { row: cell.row + 1, column: cell.column + 1, content: texts[side ?? "empty"] };
          return (
            // Not `disabled`: the keyboard has to cross taken cells, and stay where it is during the other's turn.
            <button
              key={`${cell.row}:${cell.column}`}
              ref={hasCursor ? cursorButton : undefined}
              type="button"
              tabIndex={hasCursor ? 0 : -1}
              aria-label={formatMessage(texts.cell, place)}
              aria-disabled={!isOpen}
              data-stone={side ?? undefined}
              data-last={(lastMove && isSameCell(cell, lastMove)) || undefined}
              data-winning={alongLine >= 0 || undefined}
              style={alongLine >= 0 ? ({ "--along": alongLine } as CSSProperties) : undefined}
              onClick={() => {
                setCursor(cell);
                if (isOpen) onPlace(cell);
              }}
            >
              {side && <Stone side={side} head={heads[side]} />}
            </button>
          );
        })}
        {lastMove && phase !== "over" && (
          <span key={`${lastMove.row}:${lastMove.column}:drop`} className={styles.drop} style={placeOf(lastMove)}>
            <TabletopSpriteEffect
              strip={TABLETOP_FX.gomokuButtonDrop}
              effect="button-drop"
              motion="decorative"
              paused={phase === "paused"}
            />
          </span>
        )}
      </div>
    </fieldset>
  );
}
