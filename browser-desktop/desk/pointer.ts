import type { Point } from "../../src/shell/geometry";

/** The id of every pointer that the desk passes on. No real one has it. */
export const PASSED_ON = -1;

/** By then, a window that wants the mouse has taken it, however busy its page is. */
const TAKING_MS = 500;

/** What the pointer has come upon in a window that lets the mouse through. */
interface Touched {
  frame: HTMLIFrameElement;
  target: Element;
  at: Point;
  isHeld: boolean;
}

function tell({ frame, target }: Touched, type: string, { x, y }: Point, buttons: number): void {
  const page = frame.contentDocument?.defaultView;
  if (!page) return;
  const corner = frame.getBoundingClientRect();
  const event = { bubbles: true, composed: true, clientX: x - corner.x, clientY: y - corner.y, buttons };
  const pointer = { ...event, pointerId: PASSED_ON, pointerType: "mouse", isPrimary: true };
  target.dispatchEvent(new page.PointerEvent(type, pointer));
  if (type === "pointermove") target.dispatchEvent(new page.MouseEvent("mousemove", event));
}

/** Whether the finger came down on the window, and not on one in front of it, on a menu or on a dialog. */
function isInSight(frame: Element, { x, y }: Point): boolean {
  const hit = document.elementFromPoint(x, y);
  const layerOf = (element: Element | null) => Number(element?.closest<HTMLElement>(".window")?.style.zIndex ?? -1);
  const isInFront = hit?.closest(".windows") && layerOf(hit) <= layerOf(frame);
  return Boolean(isInFront) && frame.checkVisibility({ visibilityProperty: true });
}

/** Knows where the pointer is, and passes its moves on to the windows that let the mouse through. */
export class Pointer {
  position: Point = { x: 0, y: 0 };
  #underFinger: Touched | null = null;

  /** The desk hears nothing of a pointer that is over a frame, so it must follow it in each. */
  follow(page: Window): void {
    const hear = (event: PointerEvent) => {
      if (!event.isTrusted || !event.isPrimary) return;
      // A canceled pointer is nowhere.
      if (event.type !== "pointercancel") {
        const corner = page.frameElement?.getBoundingClientRect() ?? { x: 0, y: 0 };
        this.position = { x: corner.x + event.clientX, y: corner.y + event.clientY };
      }
      if (event.pointerType === "touch") this.#followFinger(event.type);
      else if (event.type === "pointermove") this.#hover(event.buttons);
    };
    for (const type of ["pointermove", "pointerdown", "pointerup", "pointercancel"] as const)
      page.addEventListener(type, hear, true);
    page.addEventListener("click", (event) => event.isTrusted && this.#followTap(event), true);
  }

  /**
   * A finger doesn't hover, so a window that lets the mouse through hears of it, and takes the mouse, only after the
   * finger came down on what lies beneath. There the browser leaves it, and the desk passes on how it moves.
   */
  #followFinger(type: string): void {
    if (type === "pointerdown") {
      const touched = this.#hover(0);
      this.#underFinger = touched && isInSight(touched.frame, touched.at) ? touched : null;
    }
    const touched = this.#underFinger;
    if (!touched) return;
    // A finger that is gone hovers no more, so what lies beneath the window's empty corners is to be had again.
    if (type === "pointerup" || type === "pointercancel")
      setTimeout(() => this.#underFinger === touched && tell(touched, "pointerout", this.position, 0), TAKING_MS);
    if ("ignoresMouse" in touched.frame.dataset) return;
    if (!touched.isHeld) tell(touched, "pointerdown", touched.at, 1);
    touched.isHeld = true;
    const isMove = type === "pointermove";
    tell(touched, isMove ? type : "pointerup", this.position, Number(isMove));
  }

  /** The browser gives a tap's click to whatever takes the mouse by then: to the window, or still to what lies beneath. */
  #followTap({ pointerType }: PointerEvent): void {
    const touched = this.#underFinger;
    if (pointerType !== "touch" || !touched || touched.isHeld) return;
    const tellAll = (...types: string[]) => {
      for (const type of types) tell(touched, type, touched.at, 0);
    };
    if (!("ignoresMouse" in touched.frame.dataset)) {
      tellAll("pointerdown", "pointerup");
      return;
    }
    const taking = new MutationObserver(() => {
      taking.disconnect();
      tellAll("pointerdown", "pointerup", "click");
    });
    taking.observe(touched.frame, { attributeFilter: ["data-ignores-mouse"] });
    setTimeout(() => taking.disconnect(), TAKING_MS);
  }

  /** Returns what was told last. */
  #hover(buttons: number): Touched | null {
    let touched: Touched | null = null;
    for (const frame of document.querySelectorAll<HTMLIFrameElement>("iframe[data-ignores-mouse]")) {
      const { x, y, width, height } = frame.getBoundingClientRect();
      const [clientX, clientY] = [this.position.x - x, this.position.y - y];
      const page = frame.contentDocument;
      if (!page || clientX < 0 || clientY < 0 || clientX >= width || clientY >= height) continue;

      // A page that has just begun to load has no element yet.
      const target: Element | null = page.elementFromPoint(clientX, clientY) ?? page.documentElement;
      if (!target) continue;
      touched = { frame, target, at: this.position, isHeld: false };
      tell(touched, "pointermove", this.position, buttons);
    }
    return touched;
  }
}
