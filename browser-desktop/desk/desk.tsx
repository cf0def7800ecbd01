// The page that shows the desktop.
import { useLayoutEffect, useSyncExternalStore } from "react";
import { createRoot } from "react-dom/client";
import type { DeskState, DeskWindow } from "../messages";
import { deskWords } from "./desk-texts";
import { connection, pointer } from "./desktop";
import { NativeDialog } from "./native-dialog";
import { NativeMenu } from "./native-menu";
import { Taskbar } from "./taskbar";
import { WindowFrame } from "./window-frame";
import "./desk.css";

/** Ordinary windows, then those that stay on top, then those that block another. */
const tierOf = ({ alwaysOnTop, blocksId }: DeskWindow) => (blocksId !== null ? 2 : Number(alwaysOnTop));

function Windows({ state: { windows, focus } }: { state: DeskState }) {
  const stacked = windows.toSorted((a, b) => tierOf(a) - tierOf(b));
  // In the order of their making, because a frame that is moved within the page loads anew.
  const made = windows.toSorted((a, b) => a.id - b.id);
  // Until the browser has the new layout, it tells a window's page of the pointer by where the window stood before.
  useLayoutEffect(() => void document.body.getBoundingClientRect());
  return (
    <main className="windows">
      {made.map((view) => (
        <WindowFrame
          key={view.id}
          view={view}
          layer={stacked.indexOf(view)}
          focusCount={focus.windowId === view.id ? focus.count : null}
          isBlocked={windows.some(({ blocksId }) => blocksId === view.id)}
        />
      ))}
    </main>
  );
}

function Desk() {
  const state = useSyncExternalStore(connection.subscribe, () => connection.state);
  const ending = useSyncExternalStore(connection.subscribe, () => connection.ending);
  // Outlives the application: the last dialog may tell why it has quit.
  const dialogs = state?.dialogs.map((dialog) => <NativeDialog key={dialog.id} dialog={dialog} />);

  if (ending) {
    return (
      <>
        <p role="status" className="ending">
          {deskWords()[ending]}
        </p>
        {ending === "quit" && dialogs}
      </>
    );
  }
  if (!state) return null;
  return (
    <>
      <Windows state={state} />
      <Taskbar state={state} />
      {state.popup && (
        <NativeMenu
          key={state.popup.items[0]?.id}
          items={state.popup.items}
          at={state.popup.at ?? pointer.position}
          onClose={(itemId) => connection.send({ type: "menu", source: "popup", itemId })}
        />
      )}
      {dialogs}
    </>
  );
}

addEventListener("contextmenu", (event) => event.preventDefault());
createRoot(document.getElementById("desk")!).render(<Desk />);
