/*
 * Edits the springs of the rig: whether they are on, how they behave, and which bones swing. All
 * values come from the rig's secondary motion and go back as partial changes to it, so each
 * control sends only its own key. Sliders adjust while held and are committed on release; the
 * checkboxes make one edit per click.
 */
import { asPercent } from "../../../../shell/slider-range";
import { formatMessage } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Checkbox } from "../../../../ui/checkbox";
import { Hint } from "../../../../ui/group";
import { boneName } from "../../bone-names";
import { changeSecondaryMotion } from "../../edits/skeleton-edits";
import { motionTexts } from "../../texts/motion-texts";
import { useEditor } from "../editor-context";
import { RigSlider } from "./controls";
import styles from "./controls.module.css";

/**
 * The names are keys of the secondary motion as well as of the texts, so a slider added here needs
 * both.
 */
const SLIDERS = [
  { name: "strength", min: 0, max: 1, step: 0.02, format: asPercent },
  { name: "stiffness", min: 20, max: 300, step: 5, format: String },
  { name: "damping", min: 1, max: 40, step: 0.5, format: String },
] as const;

/** The springs that let hair, clothes and ears trail behind every action. */
export function FollowThrough() {
  const words = useLocalizedMessages(motionTexts);
  const { locale } = useDesktopI18n();
  const { editor, state } = useEditor();
  const { secondaryMotion: springs, skeleton } = state.rig;
  const { boneIds } = springs;
  // Builds a new list instead of changing the stored one. With a and b swinging, ticking c gives
  // a, b, c, and unticking a gives b. A newly ticked bone goes to the end, so the order is that of
  // ticking, not of the skeleton.
  const tick = (id: string, swings: boolean) =>
    editor.edit(
      changeSecondaryMotion({ boneIds: swings ? [...boneIds, id] : boneIds.filter((other) => other !== id) }),
    );

  // The count is of ticked bones, even while the springs are switched off. The checklist stays
  // usable then too.
  return (
    <>
      <Checkbox
        label={words.followEnabled}
        checked={springs.enabled}
        onChange={(enabled) => editor.edit(changeSecondaryMotion({ enabled }))}
      />
      {SLIDERS.map(({ name, ...range }) => (
        <RigSlider
          key={name}
          {...range}
          label={words[name]}
          value={springs[name]}
          onChange={(value) => editor.adjust(changeSecondaryMotion({ [name]: value }))}
        />
      ))}
      <Hint>{formatMessage(words.swinging, { count: boneIds.length, total: skeleton.bones.length })}</Hint>
      <fieldset aria-label={words.swingList} className={styles.checklist}>
        {skeleton.bones.map(({ id }) => (
          <Checkbox
            key={id}
            label={boneName(locale, id)}
            checked={boneIds.includes(id)}
            onChange={(swings) => tick(id, swings)}
          />
        ))}
      </fieldset>
    </>
  );
}
