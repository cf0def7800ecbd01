import { useEffect, useRef, useState } from "react";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Card } from "../../../ui/card";
import { Notices } from "../../../ui/notice";
import { relationshipChannels } from "../../channels";
import { gameDisplayName, isDesktopGameId } from "../../games/desktop-games";
import { DESKTOP_GAMES } from "../../games/game-texts";
import type { TrophyEntry } from "../../relationship/inventory";
import { petManagerTexts } from "../manager-texts";
import styles from "./pet-manager.module.css";

/** The trophies of the companion on the desktop. It fetches them once: give it a new key to have that done again. */
export function TrophyShelf({ petName, isWanted }: { petName: string; isWanted: boolean }) {
  const words = useLocalizedMessages(petManagerTexts);
  const { locale } = useDesktopI18n();
  const shelf = useRef<HTMLElement>(null);
  const [trophies, setTrophies] = useState<TrophyEntry[] | "loading" | "failed">("loading");
  const isLoading = trophies === "loading";

  useEffect(() => {
    const bridge = bridgeFor(relationshipChannels);
    const load = () => void bridge.getGameTrophies().then(setTrophies, () => setTrophies("failed"));
    load();
    return bridge.onGameTrophiesChanged(load);
  }, []);

  useEffect(() => {
    if (isWanted && !isLoading) shelf.current?.scrollIntoView({ behavior: "smooth", block: "start" });
  }, [isWanted, isLoading]);

  return (
    <Card ref={shelf} aria-label={words.trophies} aria-busy={isLoading} className={styles.section}>
      <h2>
        <span aria-hidden>🏆</span> {words.trophies}
      </h2>
      <p>
        {petName} · {words.trophiesCopy}
      </p>
      {trophies === "failed" && <Notices error={words.loadFailed} />}
      {Array.isArray(trophies) && (
        <ul className={styles.shelf}>
          {trophies.length === 0 && <li className={styles.emptyShelf}>{words.noTrophies}</li>}
          {trophies.map(({ gameId, quantity }) => (
            <li key={gameId} className={styles.trophy}>
              <span aria-hidden>{isDesktopGameId(gameId) ? DESKTOP_GAMES[gameId].icon : "🏅"}</span>
              {gameDisplayName(locale, gameId)}
              <strong>× {quantity}</strong>
            </li>
          ))}
        </ul>
      )}
    </Card>
  );
}
