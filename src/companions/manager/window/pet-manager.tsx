/*
 * Lays out the manager page: the cards of the companions in use, the archive, the trophies of the
 * active companion and the form for a new one. One useProfiles object is handed to the cards, the
 * archive and the form, so a change started in one place disables buttons in the others. The
 * address can ask for the trophies or for the form, and the form's request is held back until the
 * trophy shelf has reported that it is filled.
 */
import { useState } from "react";
import { CompanionPortrait } from "../../../pet-window/portrait/window/companion-portrait";
import { translate } from "../../../shell/texts";
import { useHash } from "../../../shell/window/app-router";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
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
import { useKeptFocus } from "./use-kept-focus";
import { type Profiles, useProfiles } from "./use-profiles";

function Archive({ pets, profiles }: { pets: PetProfileEntry[]; profiles: Profiles }) {
  const words = useLocalizedMessages(petManagerTexts);
  // The name carries the companion's id and can be focused by script. That lets useKeptFocus find
  // it when the restore button disappears together with its row, and it also tells a screen reader
  // whom the button restores.
  return (
    <Card cloth="plum" aria-label={words.archivedTitle} className={styles.section}>
      <h2>{words.archivedTitle}</h2>
      <p>{words.archivedCopy}</p>
      <ul className={styles.archive}>
        {pets.map(({ id, name }) => (
          <li key={id} data-companion={id}>
            <span aria-hidden className={styles.face}>
              <CompanionPortrait petId={id}>{name[0]}</CompanionPortrait>
            </span>
            <span id={id} tabIndex={-1}>
              {name}
            </span>
            <Button
              size="small"
              aria-describedby={id}
              disabled={profiles.busy !== null}
              onClick={() => profiles.restore(id)}
            >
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
  const { locale } = useDesktopI18n();
  // Only the part of the hash after the question mark counts: from "x?create=1&request=7" it reads
  // create and request. Without a question mark the query is empty.
  const query = new URLSearchParams(useHash().split("?")[1]);
  // An address without a request id gets this fixed one, so that repeated renders count as the
  // same request.
  const request = query.get("request") ?? "address";
  const profiles = useProfiles();
  useKeptFocus(profiles.busy !== null);
  // A single id for the whole page, so at most one name form is open.
  const [renamingId, setRenamingId] = useState<string | null>(null);
  // Holds the key of the shelf that reported last, not a yes or no. When the active companion or
  // the request changes, the old key stops matching at once and needs no reset.
  const [filledShelf, setFilledShelf] = useState("");

  // Before the first snapshot there are no cards, no archive and no shelf, and the form gets no
  // request.
  const pets = profiles.snapshot?.pets ?? [];
  const active = pets.find(({ id }) => id === profiles.snapshot?.activePetId);
  const archived = pets.filter(isArchived);
  // Also the React key of the shelf, so a new value mounts a fresh one that loads again. Going
  // from companion a to b under request 7 turns "a 7" into "b 7", and the form waits until that
  // shelf is filled.
  const shelf = `${active?.id} ${request}`;

  return (
    <Screen>
      <ScreenHeader eyebrow={words.brand} title={words.title} intro={words.intro}>
        <Button size="small" disabled={profiles.busy !== null} onClick={profiles.importBackup}>
          {profiles.busy === "import" ? words.importing : words.import}
        </Button>
        <DesktopLocaleSelect compact />
      </ScreenHeader>
      <Notices
        className={styles.notices}
        error={profiles.error && translate(locale, profiles.error)}
        notice={profiles.notice?.(words)}
      />

      <div aria-busy={!profiles.snapshot} className={styles.cards}>
        {pets
          .filter((pet) => !isArchived(pet))
          .map((pet, place) => (
            <CompanionCard
              key={pet.id}
              pet={pet}
              place={place}
              profiles={profiles}
              renamingId={renamingId}
              onRenaming={setRenamingId}
            />
          ))}
      </div>
      {archived.length > 0 && <Archive pets={archived} profiles={profiles} />}
      {active && (
        <TrophyShelf
          key={shelf}
          petName={active.name}
          isWanted={query.get("section") === "trophies"}
          onFilled={() => setFilledShelf(shelf)}
        />
      )}
      {/* Wanted only once the companions and their trophies are there, which move the form down the page. */}
      <NewCompanionForm
        profiles={profiles}
        wantedBy={query.get("create") === "1" && filledShelf === shelf ? request : null}
      />

      <p className={styles.rule}>
        <span aria-hidden>i</span>
        {words.rule}
      </p>
    </Screen>
  );
}
