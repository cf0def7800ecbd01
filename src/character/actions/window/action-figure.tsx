import { ACTION_PICTURE_COLUMNS, type ActionPicture } from "../action-pictures";

/** Somebody in the middle of an action, cut out of the sheet at whatever size the element is given. */
export function ActionFigure({ picture: { sheet, column, row, rows } }: { picture: ActionPicture }) {
  return (
    <i
      style={{
        backgroundImage: `url(${sheet})`,
        backgroundPosition: `${(100 * column) / (ACTION_PICTURE_COLUMNS - 1)}% ${(100 * row) / Math.max(1, rows - 1)}%`,
        backgroundSize: `${100 * ACTION_PICTURE_COLUMNS}% ${100 * rows}%`,
      }}
    />
  );
}
