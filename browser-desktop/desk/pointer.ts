import type { Point } from "../../src/shell/geometry";

/** Knows where the pointer is, and passes its moves on to the windows that let the mouse through. */
export class Pointer {
  position: Point = { x: 0, y: 0 };

  /** The desk hears nothing of a pointer that is over a frame, so it must follow it in each. */
  follow(page: Window): void {
    const hear = (event: PointerEvent) => {
      if (!event.isTrusted) return;
      const corner = page.frameElement?.getBoundingClientRect() ?? { x: 0, y: 0 };
      this.position = { x: corner.x + event.clientX, y: corner.y + event.clientY };
      if (event.type === "pointermove") this.#forward(event);
    };
    page.addEventListener("pointermove", hear, true);
    page.addEventListener("pointerdown", hear, true);
  }

  #forward({ buttons }: PointerEvent): void {
    for (const frame of document.querySelectorAll<HTMLIFrameElement>("iframe[data-ignores-mouse]")) {
      const { x, y, width, height } = frame.getBoundingClientRect();
      const [clientX, clientY] = [this.position.x - x, this.position.y - y];
      const page = frame.contentDocument?.defaultView;
      if (!page || clientX < 0 || clientY < 0 || clientX >= width || clientY >= height) continue;

      const target = page.document.elementFromPoint(clientX, clientY) ?? page.document.documentElement;
      const move = { bubbles: true, composed: true, clientX, clientY, buttons };
      target?.dispatchEvent(new page.PointerEvent("pointermove", { ...move, pointerType: "mouse", isPrimary: true }));
      target?.dispatchEvent(new page.MouseEvent("mousemove", move));
    }
  }
}
