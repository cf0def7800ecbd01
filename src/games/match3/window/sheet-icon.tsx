/*
 * Cuts single icons out of the game's sprite sheets. Emblem and Gem turn a name or a color into a
 * frame number, and SheetIcon shows that frame.
 */
import { frameRect, type GameSheet } from "../../kit/art/game-art";
import type { Match3Color } from "../board/match3-board";
import { MATCH3_SPRITES } from "../match3-art";
import { match3PieceFrame, STATUS_ICONS, type StatusIcon } from "../presentation/sheets";

/** One frame of a sheet. The styles around it give it its size. */
function SheetIcon({ sheet, frame }: { sheet: GameSheet; frame: number }) {
  // The viewBox is the frame's rectangle in sheet pixels, so the whole sheet is placed but only
  // this part is seen.
  const { x, y, width, height } = frameRect(sheet, frame);
  return (
    <svg viewBox={`${x} ${y} ${width} ${height}`} aria-hidden="true">
      <image href={sheet.src} width={sheet.width} height={sheet.height} />
    </svg>
  );
}

/**
 * An icon's place in STATUS_ICONS is its frame number, so that list must keep the order of the
 * sheet.
 */
export const Emblem = ({ icon }: { icon: StatusIcon }) => (
  <SheetIcon sheet={MATCH3_SPRITES.statusIcons} frame={STATUS_ICONS.indexOf(icon)} />
);

export const Gem = ({ color }: { color: Match3Color }) => (
  <SheetIcon sheet={MATCH3_SPRITES.pieces} frame={match3PieceFrame({ color, special: "none" })} />
);
