// The small controls that the editor's panels are made of.
import { type ComponentProps, type CSSProperties, type ReactNode, useId, useMemo, useState } from "react";
import { translateStored, translateStoredWarning } from "../../../../rig/document/translate-stored";
import type { DesktopLocale } from "../../../../shell/locale";
import { clamp } from "../../../../shell/numbers";
import { asPercent, type SliderRange } from "../../../../shell/slider-range";
import { useDesktopI18n } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Slider } from "../../../../ui/slider";
import { boneName } from "../../bone-names";
import { useEditor } from "../editor-context";
import styles from "./controls.module.css";

export const wholeDegrees = (angle: number) => Math.round((angle * 180) / Math.PI);

/** For lengths that are a small share of the picture. */
export const asFinePercent = (value: number, locale: DesktopLocale) =>
  value.toLocaleString(locale, { style: "percent", minimumFractionDigits: 1 });

/** Puts a name that is stored with the rig into the user's language. */
export function useStoredText(): (stored: string) => string {
  const { locale } = useDesktopI18n();
  return (stored) => translateStored(locale, stored);
}

type RigSliderProps = Omit<ComponentProps<typeof Slider>, "format"> & Partial<Pick<SliderRange, "format">>;

/** All that it changes in the rig while it is held becomes one step of the history. */
export function RigSlider({ format = asPercent, ...slider }: RigSliderProps) {
  const { editor } = useEditor();
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys are those of the slider inside
    <div onKeyUp={editor.commit}>
      <Slider {...slider} format={format} onDragEnd={editor.commit} />
    </div>
  );
}

export function BrushSlider({ label, ...range }: { label: string; min: number; max: number; step: number }) {
  const { editor, state } = useEditor();
  const value = clamp(state.view.brushRadius, range.min, range.max);
  return (
    <Slider
      {...range}
      {...{ label, value }}
      format={asFinePercent}
      onChange={(brushRadius) => editor.show({ view: { brushRadius } })}
    />
  );
}

export function Field({ label, children }: { label: string; children(id: string): ReactNode }) {
  const id = useId();
  return (
    <div className={styles.field}>
      <label htmlFor={id}>{label}</label>
      {children(id)}
    </div>
  );
}

interface NumberFieldProps {
  label: string;
  value: number;
  min: number;
  max: number;
  onEnter(value: number): void;
}

/** Takes a whole number within its bounds when it is left, or on Enter; until then anything may be typed. */
export function NumberField({ label, value, min, max, onEnter }: NumberFieldProps) {
  const [typed, setTyped] = useState<string | null>(null);
  const enter = () => {
    const number = Math.round(clamp(Number.parseFloat(typed ?? ""), min, max));
    if (Number.isFinite(number) && number !== value) onEnter(number);
    setTyped(null);
  };
  return (
    <Field label={label}>
      {(id) => (
        <input
          {...{ id, min, max }}
          type="number"
          value={typed ?? Math.round(value)}
          onChange={({ target }) => setTyped(target.value)}
          onKeyDown={({ key }) => key === "Enter" && enter()}
          onBlur={enter}
        />
      )}
    </Field>
  );
}

interface BoneSelectProps {
  label: string;
  /** The entry for no bone; without it one must be chosen. */
  none?: string;
  selection?: "lastSelectedBoneId" | "selectedWeightBoneId";
}

export function BoneSelect({ label, none, selection = "lastSelectedBoneId" }: BoneSelectProps) {
  const { editor, state } = useEditor();
  const { locale } = useDesktopI18n();
  // A drag moves bones in every frame, but never changes which there are.
  const { bones } = state.document.rig.skeleton;
  const options = useMemo(
    () =>
      bones.map(({ id }) => (
        <option key={id} value={id}>
          {boneName(locale, id)}
        </option>
      )),
    [bones, locale],
  );
  return (
    <Field label={label}>
      {(id) => (
        <select
          id={id}
          value={state.view[selection] ?? ""}
          onChange={({ target }) => editor.show({ view: { [selection]: target.value || null } })}
        >
          {none && <option value="">{none}</option>}
          {options}
        </select>
      )}
    </Field>
  );
}

interface PatchListProps {
  label: string;
  patches: { id: string; name: string; color?: string; isOff?: boolean }[];
  columns?: number;
  chosenId: string | null;
  onChoose(id: string): void;
}

/** One choice out of a list, each with its scrap of felt. */
export function PatchList({ label, patches, columns = 1, chosenId, onChoose }: PatchListProps) {
  if (patches.length === 0) return null;
  return (
    <fieldset aria-label={label} className={styles.patches} style={{ "--columns": columns } as CSSProperties}>
      {patches.map(({ id, name, color, isOff }) => (
        <button
          key={id}
          type="button"
          aria-pressed={id === chosenId}
          data-off={isOff}
          style={{ "--swatch": color } as CSSProperties}
          onClick={() => onChoose(id)}
        >
          {name}
        </button>
      ))}
    </fieldset>
  );
}

export function Facts({ rows }: { rows: [label: string, value: string][] }) {
  return (
    <dl className={styles.facts}>
      {rows.map(([label, value]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  );
}

/** What is seldom needed, folded away under its title. */
export function Fold({ title, children }: { title: string; children: ReactNode }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <details className={styles.fold} onToggle={({ currentTarget }) => setOpen(currentTarget.open)}>
      <summary>{title}</summary>
      {isOpen && <div>{children}</div>}
    </details>
  );
}

export const Pair = ({ children }: { children: ReactNode }) => <div className={styles.pair}>{children}</div>;

export const Warning = ({ children }: { children: ReactNode }) => <p className={styles.warning}>{children}</p>;

export function StoredWarnings({ warnings }: { warnings: readonly string[] }) {
  const { locale } = useDesktopI18n();
  const sentences = new Set(warnings.map((warning) => translateStoredWarning(locale, warning)));
  return [...sentences].map((sentence) => <Warning key={sentence}>{sentence}</Warning>);
}

export const DeleteButton = (button: ComponentProps<typeof Button>) => (
  <Button size="small" className={styles.danger} {...button} />
);
