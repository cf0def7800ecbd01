/*
 * Frames a page's patches with the part's name, an item count, an optional hint and a label for
 * assistive technology. The page supplies the patches as children, while the count and the
 * template's name come from the editor's current template.
 */
import type { ComponentProps, ReactNode } from "react";
import { TEMPLATE_NAMES } from "../../../character/templates/template-name-texts";
import { formatMessage } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Badge } from "../../../ui/card";
import { Choices } from "../../../ui/choice";
import { Group } from "../../../ui/group";
import { useEditor } from "../../window/use-editor";
import { offeredItems, type WardrobePart } from "../wardrobe-parts";
import { wardrobeTexts } from "../wardrobe-texts";

/**
 * Keys into the wardrobe texts, kept literal so that indexing them type-checks. A new wardrobe
 * part needs an entry here, or the lookup in ItemShelf no longer compiles.
 */
const COUNT_TEXTS = {
  outfits: "itemCount",
  hairstyles: "itemCount",
  eyewear: "optionalCount",
  accessories: "itemCount",
  weapons: "optionCount",
  shields: "optionCount",
} as const;

interface ItemShelfProps {
  /**
   * Color has no entry among the count texts, so it cannot have a shelf.
   */
  part: Exclude<WardrobePart, "color">;
  shape?: ComponentProps<typeof Choices>["shape"];
  hint?: string;
  children: ReactNode;
}

/** The patches of one part of the wardrobe, under its name and their number. */
export function ItemShelf({ part, shape, hint, children }: ItemShelfProps) {
  const { template } = useEditor();
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(wardrobeTexts);
  // Counts the offered items, not the children, so a patch for wearing nothing is left out: three
  // accessories make four patches but a count of 3.
  const count = formatMessage(words[COUNT_TEXTS[part]], { count: offeredItems(template)[part].length });
  const label = formatMessage(words.appearanceAria, { kind: words[part], name: TEMPLATE_NAMES[template.id][locale] });
  return (
    <Group title={words[part]} aside={<Badge cloth="plum">{count}</Badge>} hint={hint}>
      <Choices label={label} shape={shape}>
        {children}
      </Choices>
    </Group>
  );
}
