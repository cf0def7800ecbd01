/*
 * Loads the active companion's game trophies through the bridge and lists them with their
 * quantities. One state value holds the progress, the failure or the list, and the effects follow
 * from it: once loading ends, the shelf tells its parent and, if the address asked for it, scrolls
 * itself into view.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Card } from "../../../ui/card";
import { Notices } from "../../../ui/notice";
import { relationshipChannels } from "../../channels";
import { gameDisplayName } from "../../games/desktop-games";
import type { TrophyEntry } from "../../relationship/inventory";
import { petManagerTexts } from "../manager-texts";
import styles from "./pet-manager.module.css";

const CUP_OUTLINE =
  "M10 4H30C30 16 27 23 22 25V31H28V37H12V31H18V25C13 23 10 16 10 4M10 7C2 7 3 18 12 19M30 7C38 7 37 18 28 19";

const Trophy = ({ size }: { size: number }) => (
  <img src="./assets/companions/trophy.webp" alt="" width={size} height={size} />
);

interface TrophyShelfProps {
  petName: string;
  isWanted: boolean;
  /** Called once the shelf has its height. */
  onFilled(): void;
}

/** The trophies of the companion on the desktop. It fetches them once: give it a new key to have that done again. */
export function TrophyShelf({ petName, isWanted, onFilled }: TrophyShelfProps) {
  const words = useLocalizedMessages(petManagerTexts);
  const { locale } = useDesktopI18n();
  const shelf = useRef<HTMLElement>(null);
  // An empty array is a successful answer and shows the empty shelf, unlike "failed", which shows
  // an error.
  const [trophies, setTrophies] = useState<TrophyEntry[] | "loading" | "failed">("loading");
  const isLoading = trophies === "loading";

  useEffect(() => {
    const bridge = bridgeFor(relationshipChannels);
    // Also runs on each change notice. The old list stays visible until the answer comes, a
    // failure replaces it, and a later success removes the error.
    const load = () => void bridge.getGameTrophies().then(setTrophies, () => setTrophies("failed"));
    load();
    // The returned function ends the subscription when the shelf is unmounted.
    return bridge.onGameTrophiesChanged(load);
  }, []);

  // The parent passes a new function with each render. The effect event calls the latest one
  // without making it a dependency, which would report again after every render.
  const reportFilled = useEffectEvent(onFilled);
  useEffect(() => {
    // A failure counts as filled too, otherwise a request for the form below would wait without
    // end.
    if (!isLoading) reportFilled();
  }, [isLoading]);

  useEffect(() => {
    // Scrolling waits for the content, whose height is unknown before. Later reloads do not scroll
    // again, because the state never returns to "loading".
    if (isWanted && !isLoading) shelf.current?.scrollIntoView({ behavior: "smooth", block: "start" });
  }, [isWanted, isLoading]);

  return (
    <Card ref={shelf} aria-label={words.trophies} aria-busy={isLoading} className={styles.section}>
      <h2>
        <Trophy size={34} /> {words.trophies}
      </h2>
      <p>
        {petName} · {words.trophiesCopy}
      </p>
      {trophies === "failed" && <Notices error={words.loadFailed} />}
      {Array.isArray(trophies) && (
        <ul className={styles.shelf}>
          {trophies.length === 0 && (
            <li className={styles.emptyShelf}>
              {words.noTrophies}
              <svg aria-hidden viewBox="0 0 40 40">
                <path d={CUP_OUTLINE} />
              </svg>
            </li>
          )}
          {trophies.map(({ gameId, quantity }) => (
            <li key={gameId} className={styles.trophy}>
              <Trophy size={56} />
              {gameDisplayName(locale, gameId)}
              <strong>× {quantity}</strong>
            </li>
          ))}
        </ul>
      )}
    </Card>
  );
}
