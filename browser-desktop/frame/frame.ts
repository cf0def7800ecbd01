// Runs first in every frame that shows an application page: it is to the page what Electron's renderer is.
import type { FrameIdentity } from "../messages";
import { followDragRegions } from "./drag-regions";
import { keepFocusedField } from "./kept-field";
import { shimMediaDevices } from "./media-shim";
import { rendererModule } from "./renderer-module";
import { shimElements, shimRequests } from "./scheme-shim";
import { shimWindow } from "./window-shim";

/** The frame of the desk that this page is in, however deeply. */
function windowFrameOf(page: Window): Element | null {
  return page.parent === page.top ? page.frameElement : windowFrameOf(page.parent);
}

function becomeRenderer({ connection, pointer }: Window["desktop"], windowId: number): void {
  const isMainFrame = window.parent === window.top;
  const identity = (): FrameIdentity => ({ windowId, isMainFrame, address: location.href });

  const schemes = connection.state?.schemes;
  if (schemes) {
    shimRequests(schemes);
    shimElements(schemes);
  }
  if (isMainFrame) {
    shimWindow(connection, windowId);
    followDragRegions(connection, windowId);
    keepFocusedField();
    pointer.follow(window);
    const focus = () => connection.send({ type: "window", windowId, action: "focus" });
    addEventListener("pointerdown", focus, true);
    // A window of Electron's has no menu of the browser.
    addEventListener("contextmenu", (event) => event.preventDefault());
  }

  shimMediaDevices(connection, identity);

  // Handed over once, to the preload script that is written next, so that the page itself finds no way to a channel.
  const electron = rendererModule(connection, identity);
  Reflect.set(window, "takeElectronRequire", () => {
    Reflect.deleteProperty(window, "takeElectronRequire");
    return (name: string) => {
      if (name !== "electron") throw new Error(`module not found: ${name}`);
      return electron;
    };
  });
  document.write(`<script src="/.desktop/preload.js?window=${windowId}"></script>`);
}

const windowId = windowFrameOf(window)?.getAttribute("data-window-id");
if (windowId && window.top) becomeRenderer(window.top.desktop, Number(windowId));
