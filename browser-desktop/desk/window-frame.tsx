/*
 * Draws one window of the desk: its frame, its title bar and resize edges if it has them, and the
 * iframe with its page. Position and size come from the host's state alone. A drag only sends the
 * bounds it would like, and the window moves when new state brings them back. `PageFrame` handles
 * what concerns the page: its address, the keyboard and the report of how loading went. It is
 * keyed by the load, so another load gets a new iframe, while other changes keep the running page.
 */
import { type PointerEvent, useEffect, useRef, useState } from "react";
import type { Rect } from "../../src/shell/geometry";
import { clamp } from "../../src/shell/numbers";
import type { DeskWindow } from "../messages";
import { deskWords } from "./desk-texts";
import { connection, TASKBAR_HEIGHT } from "./desktop";

const TITLE_BAR_HEIGHT = 32;
/**
 * `resized` looks for single letters in these names, so "ne" grows both upward and to the right.
 */
const EDGES = ["n", "e", "s", "w", "ne", "se", "sw", "nw"] as const;

/**
 * Dragging the west edge of a window at x 100 and 300 wide by 150 would leave 150. With a minimum
 * of 200 the width becomes 200 and x becomes 100 + 300 - 200 = 200, so the right edge stays at
 * 400.
 */
function resized(from: Rect, edge: string, dx: number, dy: number, minimum: DeskWindow["minimumSize"]): Rect {
  const grow = (positive: string, negative: string, delta: number) =>
    edge.includes(positive) ? delta : edge.includes(negative) ? -delta : 0;
  // A window that is already smaller than the minimum keeps its size as the lower limit, so it
  // doesn't jump when it is touched.
  const width = Math.max(Math.min(minimum.width, from.width), from.width + grow("e", "w", dx));
  const height = Math.max(Math.min(minimum.height, from.height), from.height + grow("s", "n", dy));
  return {
    x: edge.includes("w") ? from.x + from.width - width : from.x,
    y: edge.includes("n") ? from.y + from.height - height : from.y,
    width,
    height,
  };
}

/** Follows a press until its release, and asks the host for the bounds that the way so far gives. */
function dragBounds(press: PointerEvent<HTMLElement>, windowId: number, boundsAfter: (dx: number, dy: number) => Rect) {
  const handle = press.currentTarget;
  // A press on a child, such as a button in the title bar, starts no drag.
  if (press.target !== handle || !press.isPrimary) return;
  handle.setPointerCapture(press.pointerId);
  handle.onpointermove = ({ clientX, clientY, isPrimary }) => {
    if (!isPrimary) return;
    // A captured pointer can leave the tab, where nothing could be taken hold of again.
    const [x, y] = [clamp(clientX, 0, innerWidth), clamp(clientY, 0, innerHeight)];
    // Offset and starting bounds both date from the press, so the state that arrives during the
    // drag isn't added to the way again.
    const bounds = boundsAfter(Math.round(x - press.clientX), Math.round(y - press.clientY));
    connection.send({ type: "bounds", windowId, bounds });
  };
  // Capture ends with a release and with a canceled pointer alike, so the handle stops following
  // in both cases.
  handle.addEventListener("lostpointercapture", () => (handle.onpointermove = null), { once: true });
}

function PageFrame({ view, address, focusCount }: { view: DeskWindow; address: string; focusCount: number | null }) {
  const frame = useRef<HTMLIFrameElement>(null);
  // Kept for `src`, so that a later address doesn't reach the iframe through its attribute. The
  // effect below passes it on instead, without adding an entry to the history.
  const [firstAddress] = useState(address);

  // Later addresses of the same load differ only in their fragment.
  useEffect(() => {
    // The document of a page from another origin can't be read, so nothing happens there. A frame
    // still at about:blank is on its way to its first address and is left to it.
    const page = frame.current?.contentDocument?.location;
    if (page && page.href !== "about:blank" && page.href !== address) page.replace(address);
  }, [address]);

  // A count and not a flag, so that the host can give the keyboard again to a window that should
  // already have it: any new number runs this once more.
  useEffect(() => {
    // A dialog keeps the keyboard until it is answered.
    if (connection.state?.dialogs.length) return;
    if (focusCount !== null) frame.current?.contentWindow?.focus();
    // Nobody may type into a window that is out of sight.
    else if (frame.current?.contentDocument?.hasFocus()) window.focus();
  }, [focusCount]);

  const reportLoad = () => {
    // A foreign page can't be looked into, so its load event counts as success. In one of the
    // application's own, anything but an HTML document means failure.
    const failed = !view.isForeign && frame.current?.contentDocument?.contentType !== "text/html";
    connection.send({ type: "page", windowId: view.id, event: failed ? "failed" : "loaded" });
  };

  // `undefined` leaves out `data-ignores-mouse`, where `false` would be written as text. The
  // pointer asks only whether the attribute is there.
  return (
    <iframe
      ref={frame}
      src={firstAddress}
      title={view.title}
      data-window={view.role}
      data-window-id={view.id}
      data-ignores-mouse={view.ignoresMouse || undefined}
      sandbox={view.isForeign ? "allow-scripts allow-forms allow-same-origin" : undefined}
      onLoad={reportLoad}
    />
  );
}

interface WindowFrameProps {
  view: DeskWindow;
  /**
   * Position in the stack from back to front, used as the z-index. The pointer reads it back to
   * tell which window is in front.
   */
  layer: number;
  /** Null unless this window has the keyboard. */
  focusCount: number | null;
  isBlocked: boolean;
}

export function WindowFrame({ view, layer, focusCount, isBlocked }: WindowFrameProps) {
  const { id, bounds, address } = view;
  const words = deskWords();
  const ask = (action: "focus" | "minimize" | "maximize" | "close") => () =>
    connection.send({ type: "window", windowId: id, action });
  // The title bar is the only handle, so it never goes behind the task bar.
  const moved = (dx: number, dy: number) => ({
    ...bounds,
    x: bounds.x + dx,
    y: clamp(bounds.y + dy, 0, innerHeight - TASKBAR_HEIGHT - TITLE_BAR_HEIGHT),
  });

  // A window out of sight is hidden but stays in the document, so its page isn't loaded again when
  // it returns. The press that asks for focus bubbles up here from the title bar and edges, so a
  // drag also focuses the window.
  return (
    <section
      className={view.hasFrame ? "window framed" : "window"}
      aria-label={view.title}
      data-focused={focusCount !== null || undefined}
      inert={isBlocked}
      onPointerDown={ask("focus")}
      style={{
        translate: `${bounds.x}px ${bounds.y}px`,
        width: bounds.width,
        height: bounds.height,
        zIndex: layer,
        background: view.backgroundColor,
        visibility: view.visible && !view.minimized ? "visible" : "hidden",
        pointerEvents: view.ignoresMouse ? "none" : "auto",
      }}
    >
      {view.hasFrame && (
        <header style={{ height: TITLE_BAR_HEIGHT }} onPointerDown={(press) => dragBounds(press, id, moved)}>
          <span>{view.title}</span>
          <button type="button" aria-label={words.minimize} onClick={ask("minimize")}>
            –
          </button>
          {view.resizable && (
            <button type="button" aria-label={words.maximize} onClick={ask("maximize")}>
              □
            </button>
          )}
          <button type="button" className="close" aria-label={words.closeWindow} onClick={ask("close")}>
            ×
          </button>
        </header>
      )}
      {address && <PageFrame key={view.load} view={view} address={address} focusCount={focusCount} />}
      {view.hasFrame &&
        view.resizable &&
        EDGES.map((edge) => (
          <div
            key={edge}
            className="edge"
            data-edge={edge}
            onPointerDown={(press) =>
              dragBounds(press, id, (dx, dy) => resized(bounds, edge, dx, dy, view.minimumSize))
            }
          />
        ))}
    </section>
  );
}
