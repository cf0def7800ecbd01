import type { DeskConnection } from "../desk/connection";
import { PASSED_ON } from "../desk/pointer";

function defineGetters<Owner extends object>(
  owner: Owner,
  getters: Record<string, (this: Owner) => number | undefined>,
): void {
  for (const [name, get] of Object.entries(getters)) Object.defineProperty(owner, name, { get });
}

/** Makes a frame believe that it is a window of its own, and tells the host what a window's page would. */
export function shimWindow(connection: DeskConnection, windowId: number): void {
  connection.send({ type: "page", windowId, event: "committed" });
  const bounds = () => connection.windowById(windowId)?.bounds;
  const workArea = () => connection.displays[0]?.workArea;
  defineGetters(window, {
    screenX: () => bounds()?.x,
    screenY: () => bounds()?.y,
    outerWidth: () => bounds()?.width,
    outerHeight: () => bounds()?.height,
  });
  // The browser's own are of another scale as soon as the user zooms. The frame may move, so read them when an event comes.
  const corner = () => window.frameElement?.getBoundingClientRect();
  defineGetters(MouseEvent.prototype, {
    screenX() {
      return this.clientX + (corner()?.x ?? 0);
    },
    screenY() {
      return this.clientY + (corner()?.y ?? 0);
    },
  });
  // What the desk passes on, it passes on beyond the frame's edge, too.
  const capture = Element.prototype.setPointerCapture;
  Element.prototype.setPointerCapture = function (pointerId) {
    if (pointerId !== PASSED_ON) capture.call(this, pointerId);
  };
  defineGetters(screen, {
    availLeft: () => workArea()?.x,
    availTop: () => workArea()?.y,
    availWidth: () => workArea()?.width,
    availHeight: () => workArea()?.height,
  });

  const tell = (kind: "in-page" | "away" | "new-window", address: string | URL) =>
    connection.send({ type: "navigation", windowId, kind, address: new URL(address, location.href).href });
  window.close = () => connection.send({ type: "window", windowId, action: "close" });
  window.open = (address = "about:blank") => {
    tell("new-window", address);
    return null;
  };
  addEventListener("hashchange", () => location.hash && tell("in-page", location.href));
  // Leaving the page is for the main process to allow.
  window.navigation?.addEventListener("navigate", (event) => {
    if (event.destination.sameDocument || event.navigationType === "reload" || event.downloadRequest !== null) return;
    event.preventDefault();
    tell("away", event.destination.url);
  });

  let toldTitle = "";
  new MutationObserver(() => {
    if (!document.title || document.title === toldTitle) return;
    toldTitle = document.title;
    connection.send({ type: "title", windowId, title: toldTitle });
  }).observe(document.head, { subtree: true, childList: true, characterData: true });
}
