import { type KeyboardEvent, useEffect, useLayoutEffect, useRef, useState } from "react";
import { createPortal } from "react-dom";
import type { Point } from "../../src/shell/geometry";
import { clamp } from "../../src/shell/numbers";
import type { DeskMenuItem } from "../messages";

const ROLES = { normal: "menuitem", radio: "menuitemradio", checkbox: "menuitemcheckbox" } as const;
const SCREEN_MARGIN = 4;
/** So that the pointer can cut across a neighboring entry on its way into a submenu. */
const HOVER_DELAY_MS = 160;

/** A menu opens to the right of `right`, or where there is no room to the left of `left`. */
interface Anchor {
  left: number;
  right: number;
  top: number;
}

interface MenuListProps {
  items: DeskMenuItem[];
  anchor: Anchor;
  /** A submenu that was opened by a key starts on its first entry. */
  byKey?: boolean;
  onChoose(itemId: number): void;
  onBack(): void;
}

function MenuList({ items, anchor, byKey, onChoose, onBack }: MenuListProps) {
  const list = useRef<HTMLDivElement>(null);
  const hoverTimer = useRef(0);
  const [open, setOpen] = useState<{ item: DeskMenuItem; button: HTMLElement; anchor: Anchor; byKey: boolean } | null>(
    null,
  );

  useLayoutEffect(() => {
    const menu = list.current;
    if (!menu) return;
    const left = anchor.right + menu.offsetWidth <= innerWidth ? anchor.right : anchor.left - menu.offsetWidth;
    menu.style.left = `${Math.max(SCREEN_MARGIN, left)}px`;
    menu.style.top = `${clamp(anchor.top, SCREEN_MARGIN, innerHeight - menu.offsetHeight - SCREEN_MARGIN)}px`;
    ((byKey && menu.querySelector<HTMLElement>("button:enabled")) || menu).focus();
  }, [anchor, byKey]);
  useEffect(() => () => clearTimeout(hoverTimer.current), []);

  const unfold = (item: DeskMenuItem, button: HTMLElement, byKey = false) => {
    clearTimeout(hoverTimer.current);
    if (open?.item.id === item.id && !byKey) return;
    // The keyboard would go with the submenu that closes.
    if (open && !list.current?.contains(document.activeElement)) list.current?.focus();
    const { left, right, top } = button.getBoundingClientRect();
    setOpen(item.submenu && item.enabled ? { item, button, anchor: { left, right, top: top - 6 }, byKey } : null);
  };

  const onKeyDown = (event: KeyboardEvent) => {
    // React lets a submenu's keys bubble through its portal.
    event.stopPropagation();
    const buttons = [...(list.current?.querySelectorAll<HTMLElement>("button:enabled") ?? [])];
    const index = buttons.indexOf(document.activeElement as HTMLElement);
    if (event.key === "ArrowDown") buttons[(index + 1) % buttons.length]?.focus();
    else if (event.key === "ArrowUp") buttons.at(Math.max(index, 0) - 1)?.focus();
    else if (event.key === "ArrowRight" && buttons[index]?.ariaHasPopup) buttons[index].click();
    else if (event.key === "ArrowLeft" || event.key === "Escape" || event.key === "Tab") onBack();
    else return;
    event.preventDefault();
  };

  return createPortal(
    <div ref={list} role="menu" className="menu" tabIndex={-1} onKeyDown={onKeyDown}>
      {items.map((item) =>
        item.type === "separator" ? (
          <hr key={item.id} />
        ) : (
          <button
            key={item.id}
            type="button"
            {...{ role: ROLES[item.type], "aria-checked": item.type === "normal" ? undefined : item.checked }}
            aria-haspopup={item.submenu && "menu"}
            aria-expanded={item.submenu && open?.item.id === item.id}
            disabled={!item.enabled}
            title={item.toolTip}
            onClick={({ currentTarget, detail: clicks }) =>
              item.submenu ? unfold(item, currentTarget, clicks === 0) : onChoose(item.id)
            }
            onPointerEnter={({ currentTarget }) => {
              hoverTimer.current = window.setTimeout(() => unfold(item, currentTarget), HOVER_DELAY_MS);
            }}
            onPointerLeave={() => clearTimeout(hoverTimer.current)}
          >
            <span>{item.label}</span>
            {item.accelerator && (
              <kbd aria-hidden>{item.accelerator.replace(/^(CommandOrControl|CmdOrCtrl)/, "Ctrl")}</kbd>
            )}
          </button>
        ),
      )}
      {open?.item.submenu && (
        <MenuList
          key={open.item.id}
          items={open.item.submenu}
          anchor={open.anchor}
          byKey={open.byKey}
          onChoose={onChoose}
          onBack={() => {
            setOpen(null);
            open.button.focus();
          }}
        />
      )}
    </div>,
    document.body,
  );
}

interface NativeMenuProps {
  items: DeskMenuItem[];
  at: Point;
  /** With the chosen entry, or null when the menu was dismissed. */
  onClose(itemId: number | null): void;
}

export function NativeMenu({ items, at, onClose }: NativeMenuProps) {
  const [anchor] = useState({ left: at.x, right: at.x, top: at.y });
  const [focusedBefore] = useState(document.activeElement);
  const close = (itemId: number | null) => {
    // A frame's page knows the field that had the keyboard; the frame itself would begin at its top.
    if (focusedBefore instanceof HTMLIFrameElement) focusedBefore.contentWindow?.focus();
    else if (focusedBefore instanceof HTMLElement) focusedBefore.focus();
    onClose(itemId);
  };
  return (
    <>
      <div
        className="menu-backdrop"
        onMouseDownCapture={(press) => {
          // The press would take the keyboard from where it has just been given back.
          press.preventDefault();
          close(null);
        }}
      />
      <MenuList items={items} anchor={anchor} onChoose={close} onBack={() => close(null)} />
    </>
  );
}
