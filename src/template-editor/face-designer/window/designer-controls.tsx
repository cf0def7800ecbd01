/*
 * Controls shared by the sections of the face designer: the lock toggle, undo and redo, color
 * fields and preset patches. They take the designer and the present design from `useDesigner`, so
 * a section passes in just what differs. Changes end in the history, and the care taken here is
 * about what counts as one undo step: a press is one, and so is a whole drag through colors.
 */
import type { FaceBuilderSettings } from "../../../character/face/face-settings";
import type { NamedPreset } from "../../../character/face/presets";
import { formatMessage, type TextTable } from "../../../shell/texts";
import { Button } from "../../../ui/button";
import { Choice, Choices } from "../../../ui/choice";
import { ColorField, Swatches } from "../../controls/window/color-field";
import { localizeEntry } from "../designer-catalogs";
import type { Lock } from "../face-designer";
import styles from "./face-designer-panel.module.css";
import { WornFace } from "./face-pictures";
import { useDesigner } from "./use-designer";

/**
 * The locks live in the designer, not in this button, so toggles for the same lock in different
 * sections agree, and an import or a change of profile releases them all.
 */
export function KeepToggle({ lock }: { lock: Lock }) {
  const { designer, words } = useDesigner();
  const isKept = designer.locks.has(lock);
  return (
    <Button
      tone={isKept ? "plain" : "quiet"}
      size="small"
      aria-pressed={isKept}
      onClick={() => designer.toggleLock(lock)}
    >
      {isKept ? words.keepRandom : words.changeRandom}
    </Button>
  );
}

/**
 * Either press first ends a drag that is still open, so a half-finished drag is recorded before
 * the step is taken.
 */
export function HistoryButtons() {
  const {
    designer: { history },
    words,
  } = useDesigner();
  return (
    <>
      <Button
        size="small"
        className={styles.arrow}
        title={words.undoTitle}
        aria-label={words.undo}
        disabled={!history.canUndo}
        onClick={() => history.undo()}
      >
        ↶
      </Button>
      <Button
        size="small"
        className={styles.arrow}
        title={words.redoTitle}
        aria-label={words.redo}
        disabled={!history.canRedo}
        onClick={() => history.redo()}
      >
        ↷
      </Button>
    </>
  );
}

interface FreeColorProps {
  color: string;
  pickerLabel: string;
  hexLabel: string;
  onChange(color: string): void;
}

/** A color field whose drag, or whose typing, is one undo step. */
export function FreeColor({ onChange, ...field }: FreeColorProps) {
  const { words, drag } = useDesigner();
  // The field reports changes but no beginning, so each change announces a drag; the history keeps
  // the first start and ignores the repeats. The announcement must precede the change, or the
  // first color would become a step of its own. `onSettle` closes the drag.
  function change(color: string) {
    drag.onDragStart();
    onChange(color);
  }
  return <ColorField {...field} caption={words.customColor} onChange={change} onSettle={drag.onDragEnd} />;
}

interface DesignColorProps extends Pick<FreeColorProps, "color" | "onChange"> {
  label: string;
  presets: readonly string[];
}

/**
 * A swatch calls `onChange` directly and makes a step at once, while the free field wraps the same
 * callback in a drag.
 */
export function DesignColor({ label, presets, color, onChange }: DesignColorProps) {
  const { words } = useDesigner();
  const swatches = presets.map((color) => ({
    color,
    title: color,
    label: formatMessage(words.colorSwatch, { color }),
  }));
  return (
    <>
      <Swatches
        label={formatMessage(words.commonColors, { label })}
        swatches={swatches}
        color={color}
        onChoose={onChange}
      />
      <FreeColor
        color={color}
        pickerLabel={formatMessage(words.chooseColor, { label })}
        hexLabel={formatMessage(words.enterHex, { label })}
        onChange={onChange}
      />
    </>
  );
}

interface PresetsProps<Id extends string> {
  label: string;
  kind: "style" | "expression" | "finish";
  presets: readonly NamedPreset<Id>[];
  names: TextTable<Id>;
  /**
   * Called during rendering, for each preset, so it must return a new design and leave the given
   * one as it is.
   */
  apply(design: FaceBuilderSettings, presetId: string): FaceBuilderSettings;
  /**
   * Undefined when the design matches no preset, for instance after a slider was moved; then no
   * patch is marked.
   */
  detect(design: FaceBuilderSettings): NamedPreset | undefined;
}

/** Each patch shows the face as a press on it would leave it. */
export function Presets<Id extends string>({ label, kind, presets, names, apply, detect }: PresetsProps<Id>) {
  const { designer, design, locale } = useDesigner();
  const detected = detect(design);
  return (
    <Choices label={label} shape={kind === "expression" ? "square" : "row"}>
      {presets.map((preset) => {
        const { name, description } = localizeEntry(locale, kind, names, preset);
        // The same result is drawn and, on a press, applied, so picture and outcome cannot differ.
        // Pressing a preset that would change nothing adds no undo step, because the history drops
        // equal designs.
        const result = apply(design, preset.id);
        return (
          <Choice
            key={preset.id}
            picture={<WornFace design={result} />}
            label={name}
            title={description}
            chosen={preset.id === detected?.id}
            onClick={() => designer.history.apply(result)}
          />
        );
      })}
    </Choices>
  );
}
