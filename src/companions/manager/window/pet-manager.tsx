import { useState } from "react";
import { useHash } from "../../../shell/window/app-router";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { DesktopLocaleSelect } from "../../../ui/locale-select";
import { Notices } from "../../../ui/notice";
import { Screen, ScreenHeader } from "../../../ui/screen";
import { isArchived, type PetProfileEntry } from "../../profiles/pet-profile";
import { petManagerTexts } from "../manager-texts";
import { CompanionCard } from "./companion-card";
import { NewCompanionForm } from "./new-companion-form";
import styles from "./pet-manager.module.css";
import { TrophyShelf } from "./trophy-shelf";
import { type Cast, useCast } from "./use-cast";

function Archive({ pets, cast }: { pets: PetProfileEntry[]; cast: Cast }) {
  const words = useLocalizedMessages(petManagerTexts);
  return (
    <Card cloth="plum" aria-label={words.archivedTitle} className={styles.section}>
      <h2>{words.archivedTitle}</h2>
      <p>{words.archivedCopy}</p>
      <ul className={styles.archive}>
        {pets.map(({ id, name }) => (
          <li key={id}>
            <span id={id}>{name}</span>
            <Button size="small" aria-describedby={id} disabled={cast.busy !== null} onClick={() => cast.restore(id)}>
              {words.restore}
            </Button>
          </li>
        ))}
      </ul>
    </Card>
  );
}

/** Where the user keeps several companions in order. */
export function PetManager() {
  const words = useLocalizedMessages(petManagerTexts);
  const query = new URLSearchParams(useHash().split("?")[1]);
  const cast = useCast();
  const [renamingId, setRenamingId] = useState<string | null>(null);

  const pets = cast.snapshot?.pets ?? [];
  const active = pets.find(({ id }) => id === cast.snapshot?.activePetId);
  const archived = pets.filter(isArchived);

  return (
    <Screen>
      <ScreenHeader eyebrow={words.brand} title={words.title} intro={words.intro}>
        <Button size="small" disabled={cast.busy !== null} onClick={cast.importBackup}>
          {cast.busy === "import" ? words.importing : words.import}
        </Button>
        <DesktopLocaleSelect compact />
      </ScreenHeader>
      <Notices className={styles.notices} error={cast.error && words[cast.error]} notice={cast.notice?.(words)} />

      <div aria-busy={!cast.snapshot} className={styles.cast}>
        {pets
          .filter((pet) => !isArchived(pet))
          .map((pet, place) => (
            <CompanionCard
              key={pet.id}
              pet={pet}
              place={place}
              cast={cast}
              renamingId={renamingId}
              onRenaming={setRenamingId}
            />
          ))}
      </div>
      {archived.length > 0 && <Archive pets={archived} cast={cast} />}
      {active && <TrophyShelf key={active.id} petName={active.name} isWanted={query.get("section") === "trophies"} />}
      {/* Wanted only once the cast is there, which moves the form down the page. */}
      <NewCompanionForm cast={cast} isWanted={query.get("create") === "1" && active !== undefined} />

      <p className={styles.rule}>
        <span aria-hidden>i</span>
        {words.rule}
      </p>
    </Screen>
  );
}
