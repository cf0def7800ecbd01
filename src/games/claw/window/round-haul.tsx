/*
 * Shows how a claw round ended: grade and stars, the captured toys with the new ones marked, and
 * the tallies. It displays the result as given and does no scoring itself.
 */
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import type { ClawRoundResult } from "../claw-state";
import { CLAW_TEXTS } from "../claw-texts";
import { clawToyOf } from "../toys";
import styles from "./round-haul.module.css";
import { ToyPicture } from "./toy-picture";

/** The body of the result card: the grade, and every toy of the round. */
export function RoundHaul({ result }: { result: ClawRoundResult }) {
  const texts = useLocalizedMessages(CLAW_TEXTS);
  // These are catalog ids, so each name and rarity is looked up through clawToyOf. A toy gets its
  // badge when its id is also in newToyIds.
  const { capturedToyIds, newToyIds, duplicateButtons } = result.collection;
  // The star row is padded to three places: 2 stars give two filled and one hollow. The line on
  // buttons appears only above zero.
  return (
    <div className={styles.haul} data-testid="claw-result">
      <p className={styles.seal}>
        <b>{result.grade}</b>
        {"★".repeat(result.stars).padEnd(3, "☆")}
      </p>
      <ul>
        {capturedToyIds.map(clawToyOf).map(({ id, displayName, rarity }) => (
          <li key={id} data-rarity={rarity}>
            <ToyPicture definitionId={id} />
            {displayName}
            {newToyIds.includes(id) && <span className={styles.new}>{texts.newToy}</span>}
          </li>
        ))}
      </ul>
      <span>
        {formatMessage(texts.tally, { score: result.score, perfect: result.perfectCatches, rare: result.rareOrBetter })}
      </span>
      {duplicateButtons > 0 && <span>{formatMessage(texts.buttons, { count: duplicateButtons })}</span>}
    </div>
  );
}
