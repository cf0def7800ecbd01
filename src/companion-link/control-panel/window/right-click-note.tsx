/*
 * Shows a fixed note about the right click: a drawn mouse with its right button filled in, hidden
 * from screen readers, next to a localized heading and explanation. It takes no props and keeps no
 * state.
 */
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { CONTROL_PANEL_MESSAGES } from "../panel-texts";
import styles from "./control-panel.module.css";
import { FinePrint } from "./panel-section";

export function RightClickNote() {
  const words = useLocalizedMessages(CONTROL_PANEL_MESSAGES);
  return (
    <aside className={styles.note}>
      <svg aria-hidden="true" viewBox="0 0 26 36">
        <rect x={1} y={1} width={24} height={34} rx={12} fill="var(--cream)" />
        <path d="M13 1a12 12 0 0 1 12 12v3H13Z" fill="var(--scarf)" />
        <path d="M1 16h24M13 1v15" strokeDasharray="2.5 2" />
      </svg>
      <div>
        <h2>
          {words.rightClick} · {words.fullMenu}
        </h2>
        <FinePrint>{words.rightClickCopy}</FinePrint>
      </div>
    </aside>
  );
}
