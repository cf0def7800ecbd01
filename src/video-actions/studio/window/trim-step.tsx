/*
 * Lets the user choose which stretch of a clip is kept, by two sliders over its thumbnails or two
 * number fields. All four inputs write the same two texts in the studio's state, trimStart and
 * trimEnd, so each slider follows its field and the other way round. trimOf judges the pair, and
 * the badge shows the resulting length or the requirement that isn't met.
 */
import type { CSSProperties, ReactNode } from "react";
import { withOneDecimal } from "../../../shell/decimals";
import { clamp } from "../../../shell/numbers";
import { Badge } from "../../../ui/card";
import { Step } from "../../../ui/group";
import { actionTexts as words } from "../action-texts";
import { trimOf } from "./action-maker";
import type { UltraVideoFileInfo } from "./read-clip";
import styles from "./trim-step.module.css";
import { useStudio } from "./use-studio";

const STEP_SECONDS = 0.1;

/** A strip of film with a pin at each end of the stretch that is kept, and the two times to type. */
export function TrimStep({ clip, children }: { clip: UltraVideoFileInfo; children: ReactNode }) {
  const { studio, state, locale, say } = useStudio();
  const { duration, thumbnails } = clip;
  const trim = trimOf(state)?.trim;
  // Only the sliders and the strip use this. In a clip of 20 seconds "25" becomes 20, "-3" becomes
  // 0, and empty or unreadable text also becomes 0.
  const secondsOf = (text: string) => clamp(Number(text) || 0, 0, duration);
  const ends = [
    { field: "trimStart", pin: words.trimStart, label: words.startSeconds },
    { field: "trimEnd", pin: words.trimEnd, label: words.endSeconds },
  ] as const;
  const inputOf = (field: "trimStart" | "trimEnd") => ({
    min: 0,
    max: duration,
    step: STEP_SECONDS,
    // Keeps the text as typed, so a field can be emptied or half filled without the number jumping
    // under the user's hands.
    onChange: ({ target }: { target: HTMLInputElement }) => studio.edit({ [field]: target.value }),
  });
  // Shares of the clip's length for the style sheet: keeping 5 to 15 of 20 seconds gives 0.25 and
  // 0.75.
  const kept = { "--from": secondsOf(state.trimStart) / duration, "--to": secondsOf(state.trimEnd) / duration };
  const length = (
    <Badge cloth={trim ? "teal" : "scarf"}>
      {trim
        ? say(words.seconds, { count: withOneDecimal(trim.endSeconds - trim.startSeconds, locale) })
        : say(words.trimRequirement)}
    </Badge>
  );
  return (
    <Step number={1} cloth="plum" title={say(words.trimLegend)} aside={length}>
      {children}
      <div className={styles.strip} style={kept as CSSProperties}>
        <div className={styles.frames}>
          {thumbnails.map((thumbnail, index) => (
            <img key={index} src={thumbnail} alt="" />
          ))}
        </div>
        {ends.map(({ field, pin }) => (
          <input key={field} type="range" aria-label={say(pin)} value={secondsOf(state[field])} {...inputOf(field)} />
        ))}
      </div>
      <div className={styles.times}>
        {ends.map(({ field, label }) => (
          <label key={field}>
            {say(label)}
            <input type="number" value={state[field]} {...inputOf(field)} />
          </label>
        ))}
      </div>
    </Step>
  );
}
