/*
 * Shows the wardrobe step of the editor: a summary of what is worn, a rail of pictures and a
 * drawer with the page of the opened part. The template decides which tabs there are, and one
 * piece of state says which part is open. The pages take no props and reach the draft on their
 * own.
 */
import { type ComponentType, useState } from "react";
import { formatMessage } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Badge } from "../../../ui/card";
import { Hint, Step } from "../../../ui/group";
import { Drawer, Rail } from "../../controls/window/drawer";
import { useEditor } from "../../window/use-editor";
import { chosenItems, chosenNames, offeredParts, type WardrobePart } from "../wardrobe-parts";
import { wardrobeTexts } from "../wardrobe-texts";
import { AccentColorPage } from "./accent-color-page";
import styles from "./appearance-step.module.css";
import { ShieldsPage, WeaponsPage } from "./equipment-pages";
import { PartPicture } from "./part-picture";
import { AccessoriesPage, EyewearPage, HairstylesPage, OutfitsPage } from "./worn-pages";

/**
 * The Record type asks for an entry for each part, so a new part without a label and a page
 * doesn't compile.
 */
const PARTS: Record<WardrobePart, { label: keyof typeof wardrobeTexts; Page: ComponentType }> = {
  outfits: { label: "outfits", Page: OutfitsPage },
  hairstyles: { label: "hairstyles", Page: HairstylesPage },
  eyewear: { label: "eyewear", Page: EyewearPage },
  accessories: { label: "accessories", Page: AccessoriesPage },
  weapons: { label: "weapons", Page: WeaponsPage },
  shields: { label: "shieldsShort", Page: ShieldsPage },
  color: { label: "colorShort", Page: AccentColorPage },
};

/** A picture for each part of the wardrobe, and the drawer that they open. */
export function AppearanceStep() {
  const { editor, template, draft } = useEditor();
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(wardrobeTexts);
  // Null means that the drawer is closed. The rail in the step opens it and the rail in the drawer
  // changes its page, both through this one setter.
  const [openPart, setOpenPart] = useState<WardrobePart | null>(null);

  const names = chosenNames(chosenItems(template, draft.appearance));
  const count = names.length;
  // The count is used as an index: 0 gives the text for the default look and 1 that for a single
  // item. From 2 on the lookup is undefined, and the count is put into the plural text.
  const total =
    [words.defaultAppearance, words.appearanceItem][count] ?? formatMessage(words.appearanceItems, { count });
  const worn = [total, ...names.map((name) => name[locale])].join(" · ");
  const tabs = offeredParts(template).map((id) => ({
    id,
    label: words[PARTS[id].label],
    picture: <PartPicture part={id} draft={draft} />,
  }));
  // Must stay below the hooks, which React needs to be called in the same order at each render. A
  // template that can't be recolored has no tabs and thus no step.
  if (tabs.length === 0) return null;
  // The capital letter matters, since JSX would take a lower-case name for an HTML element.
  const Page = openPart && PARTS[openPart].Page;

  return (
    <Step
      number={2}
      cloth="plum"
      title={words.editAppearance}
      aside={
        <Badge cloth="plum" className={styles.worn} title={worn}>
          {worn}
        </Badge>
      }
    >
      <Rail label={words.appearanceSummaryHint} tabs={tabs} onChoose={setOpenPart} />
      {count === 0 && (
        <div className={styles.hint}>
          <Hint>{words.appearanceSummaryHint}</Hint>
        </div>
      )}
      {openPart && Page && (
        <Drawer
          kicker={words.appearanceDialogKicker}
          title={words.editAppearance}
          cloth="plum"
          tools={
            <Button tone="quiet" size="small" onClick={() => editor.wardrobe.restoreDefaults()}>
              {words.restoreDefault}
            </Button>
          }
          rail={<Rail label={words.editAppearance} tabs={tabs} current={openPart} onChoose={setOpenPart} />}
          footer={<Hint>{words.appearanceDialogHint}</Hint>}
          page={openPart}
          onClose={() => setOpenPart(null)}
        >
          <Page />
        </Drawer>
      )}
    </Step>
  );
}
