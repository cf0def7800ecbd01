import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import type { Side } from "../../tabletop-rules";
import { type Board, countGomokuStones } from "../gomoku-board";
import { GOMOKU_TEXTS } from "../gomoku-texts";

/** Says what it counts: a bare figure in the header would read as a score. */
export function StoneCount({ board, side }: { board: Board; side: Side }) {
  const { stones } = useLocalizedMessages(GOMOKU_TEXTS);
  return formatMessage(stones, { count: countGomokuStones(board, side) });
}
