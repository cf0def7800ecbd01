import type { CSSProperties, MouseEvent } from "react";
import { classNames } from "../../../ui/class-names";
import type { JigsawCell } from "../jigsaw-rules";
import styles from "./piece-face.module.css";

/** For an element around all pieces of one game. */
export const pictureVariables = (src: string, { rows, columns }: { rows: number; columns: number }) =>
  ({ "--picture": `url("${new URL(src, location.href)}")`, "--rows": rows, "--columns": columns }) as CSSProperties;

/** A click must not give a button the focus: Space would then press it again, instead of placing a piece. */
export const keepFocus = (event: MouseEvent) => event.preventDefault();

/** A cell's part of the picture, as a patch with a stitched hem. */
export function PieceFace({ cell, className }: { cell: JigsawCell; className?: string }) {
  const home = { "--row": cell.row, "--column": cell.column } as CSSProperties;
  return <span className={classNames(styles.face, className)} style={home} />;
}
