/*
 * Draws the bar at the bottom of the desk from the host's state: a button for each listed window,
 * the notices and the tray icon. Clicks only send messages, and the bar changes once new state
 * arrives. The one thing kept here is where the tray menu is open.
 */
import { type MouseEvent, useState } from "react";
import type { Point } from "../../src/shell/geometry";
import type { DeskState } from "../messages";
import { connection, TASKBAR_HEIGHT } from "./desktop";
import { NativeMenu } from "./native-menu";
import { Notice } from "./notice";

function TrayIcon({ tray }: { tray: NonNullable<DeskState["tray"]> }) {
  const [menuAt, setMenuAt] = useState<Point | null>(null);
  // Measures the button and not the mouse, so that a key press opens the menu at the same place.
  // The menu moves itself up to fit: in a tab 800 high, one of 200 starts no lower than 800 - 200
  // - 4 = 596.
  const openMenu = ({ currentTarget }: MouseEvent) => setMenuAt(currentTarget.getBoundingClientRect());
  return (
    <>
      <button
        type="button"
        className="tray"
        aria-label={tray.toolTip}
        aria-haspopup="menu"
        title={tray.toolTip}
        // The keyboard stays where it is, to go on there once the menu has closed.
        onMouseDown={(press) => press.preventDefault()}
        onClick={openMenu}
        onContextMenu={openMenu}
      >
        <img src={tray.icon} alt="" />
      </button>
      {menuAt && (
        <NativeMenu
          items={tray.menu}
          at={menuAt}
          onClose={(itemId) => {
            setMenuAt(null);
            connection.send({ type: "menu", source: "tray", itemId });
          }}
        />
      )}
    </>
  );
}

export function Taskbar({ state: { windows, focus, tray, notices } }: { state: DeskState }) {
  // Sorted by id, so the buttons keep their places when the stacking changes. `filter` has made a
  // new array, so the sort in place leaves the state alone. Minimized windows stay listed, or
  // nothing here could bring them back.
  const listed = windows.filter(({ inTaskbar, visible }) => inTaskbar && visible).sort((a, b) => a.id - b.id);
  return (
    <nav className="taskbar" style={{ height: TASKBAR_HEIGHT }}>
      {listed.map(({ id, title, minimized }) => (
        <button
          key={id}
          type="button"
          aria-pressed={focus.windowId === id && !minimized}
          onClick={() => connection.send({ type: "window", windowId: id, action: "focus" })}
        >
          {title}
        </button>
      ))}
      {/* No window reaches down here, so that they cover none of its buttons. */}
      <div className="notices">
        {notices.map((notice) => (
          <Notice key={notice.id} notice={notice} />
        ))}
      </div>
      {tray && <TrayIcon tray={tray} />}
    </nav>
  );
}
