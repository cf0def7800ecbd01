import type { DesktopLocale } from "../../../shell/locale";
import type { PhraseTranslator } from "../phrase-matcher";

const RUNTIME_LOCALIZED_ATTRIBUTES = ["aria-label", "aria-description", "title", "placeholder", "alt"];

interface Translation {
  source: string;
  localized: string;
}

/** Where a text node's own text is remembered, beside the attributes' names. */
const TEXT = "#text";

/** Whether a node is to stay as written: a name, or a text that is already in the locale. */
export function isRuntimeI18nIgnored(node: Node): boolean {
  const element = node instanceof Element ? node : node.parentElement;
  return Boolean(element?.closest('[data-runtime-i18n-ignore="true"], script, style'));
}

/**
 * Keeps the texts below an element translated. It remembers what the screen wrote, so that a change of locale starts
 * from the source again and a translation is never translated a second time.
 */
export class SubtreeLocalizer {
  readonly #memory = new WeakMap<Node, Map<string, Translation>>();
  readonly #translate: PhraseTranslator;
  #locale: DesktopLocale = "zh-CN";

  constructor(translate: PhraseTranslator) {
    this.#translate = translate;
  }

  /** Translates what is there now, and every change until the returned function is called. */
  watch(root: Element, locale: DesktopLocale): () => void {
    this.#locale = locale;
    this.#localizeTree(root);
    const observer = new MutationObserver((records) => {
      for (const { target, attributeName, addedNodes } of records) {
        if (target instanceof Text) this.#localizeText(target);
        else if (target instanceof Element && attributeName) this.#localizeAttribute(target, attributeName);
        else for (const added of addedNodes) this.#localizeTree(added);
      }
    });
    observer.observe(root, {
      subtree: true,
      childList: true,
      characterData: true,
      attributeFilter: RUNTIME_LOCALIZED_ATTRIBUTES,
    });
    return () => observer.disconnect();
  }

  #localizeTree(root: Node): void {
    const walker = document.createTreeWalker(root, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT);
    for (let node: Node | null = root; node; node = walker.nextNode()) {
      if (node instanceof Text) this.#localizeText(node);
      if (node instanceof Element) for (const name of RUNTIME_LOCALIZED_ATTRIBUTES) this.#localizeAttribute(node, name);
    }
  }

  #localizeText(node: Text): void {
    const localized = this.#localized(node, TEXT, node.data);
    if (localized !== node.data) node.data = localized;
  }

  #localizeAttribute(element: Element, name: string): void {
    const current = element.getAttribute(name);
    if (current === null) return;
    const localized = this.#localized(element, name, current);
    if (localized !== current) element.setAttribute(name, localized);
  }

  #localized(node: Node, slot: string, current: string): string {
    if (isRuntimeI18nIgnored(node)) return current;
    const slots = this.#memory.get(node) ?? new Map<string, Translation>();
    const last = slots.get(slot);
    const source = last?.localized === current ? last.source : current;
    const localized = this.#translate(source, this.#locale);
    this.#memory.set(node, slots.set(slot, { source, localized }));
    return localized;
  }
}
