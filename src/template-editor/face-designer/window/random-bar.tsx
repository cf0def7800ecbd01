/*
 * Holds the controls for chance and for starting over: randomise the face, choose how strongly,
 * see how many parts are locked, and restore the initial design. The strength and the locks live
 * in the designer; only the restore button has state here.
 */
import { useEffect, useState } from "react";
import { formatMessage } from "../../../shell/texts";
import { Button } from "../../../ui/button";
import { Badge } from "../../../ui/card";
import { Tabs } from "../../../ui/tabs";
import { RANDOM_INTENSITIES } from "../designer-catalogs";
import styles from "./face-designer-panel.module.css";
import { useDesigner } from "./use-designer";

/**
 * Milliseconds for which the restore button waits for its second press.
 */
const ARMED_MS = 2600;
const INTENSITIES = Object.keys(RANDOM_INTENSITIES) as (keyof typeof RANDOM_INTENSITIES)[];

/** Throws the whole design away, and so asks for a second press. */
function RestoreButton() {
  const { designer, words } = useDesigner();
  const [isArmed, setArmed] = useState(false);

  // Arming starts the timer, and 2.6 seconds without a press disarm the button. The cleanup stops
  // the timer on a second press or an unmount, so an old one can't cut a later arming short.
  useEffect(() => {
    if (!isArmed) return;
    const timer = setTimeout(() => setArmed(false), ARMED_MS);
    return () => clearTimeout(timer);
  }, [isArmed]);

  // The first press only arms; the second restores and disarms, so restoring again takes two more
  // presses.
  function press() {
    if (isArmed) designer.restoreInitial();
    setArmed(!isArmed);
  }

  return (
    <Button tone={isArmed ? "primary" : "quiet"} size="small" className={styles.restore} onClick={press}>
      {isArmed ? words.confirmAgain : words.restoreInitial}
    </Button>
  );
}

export function RandomButton() {
  const { designer, words } = useDesigner();
  return (
    <Button size="small" className={styles.random} onClick={() => designer.randomizeFace()}>
      {words.randomizeFace}
    </Button>
  );
}

export function RandomBar() {
  const { designer, words } = useDesigner();
  // The badge is left out at zero.
  const count = designer.locks.size;
  return (
    <div className={styles.randomBar}>
      <RandomButton />
      <Tabs
        label={words.randomStrength}
        options={INTENSITIES.map((value) => ({ value, label: words[value] }))}
        value={designer.intensity}
        onChange={(intensity) => designer.chooseIntensity(intensity)}
      />
      {count > 0 && <Badge>{formatMessage(words.keptCount, { count })}</Badge>}
      <RestoreButton />
    </div>
  );
}
