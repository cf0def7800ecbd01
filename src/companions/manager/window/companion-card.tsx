/*
 * Shows one companion as a card with its picture, its name and the buttons for the changes it
 * allows. The buttons call the shared profiles object, whose busy key disables them while a change
 * runs and whose next snapshot brings the new state back through the props. Which companion is
 * being renamed is held by the parent, so that opening one name form also locks some buttons on
 * the other cards. The card itself keeps only what it needs to return the focus after renaming.
 */
import { type SubmitEvent, useEffect, useRef, useState } from "react";
import { CompanionPortrait } from "../../../pet-window/portrait/window/companion-portrait";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Badge, Card } from "../../../ui/card";
import { TextField } from "../../../ui/text-field";
import { menuChannels } from "../../channels";
import { PET_NAME_MAX_LENGTH, type PetProfileEntry } from "../../profiles/pet-profile";
import { petManagerTexts } from "../manager-texts";
import styles from "./companion-card.module.css";
import type { Profiles } from "./use-profiles";

/**
 * Taken in turn by position: places 0 to 3 get one each, place 4 starts again with scarf and place
 * 5 gets teal.
 */
const CLOTHS = ["scarf", "teal", "plum", "honey"] as const;

/** The companion on a cloth of its own. A companion without a character is its first letter. */
function Picture({ pet, place }: { pet: PetProfileEntry; place: number }) {
  // Destructuring takes the first whole code point, so an emoji at the start of a name is not cut
  // in half. An empty name gives an empty letter.
  const [initial = ""] = pet.name;
  return (
    <div aria-hidden data-cloth={CLOTHS[place % CLOTHS.length]} className={styles.picture}>
      <CompanionPortrait petId={pet.id}>
        <span className={styles.letter}>{initial.toUpperCase()}</span>
      </CompanionPortrait>
      <span className={styles.badge}>{initial.toUpperCase()}</span>
    </div>
  );
}

function RenameForm({ pet, profiles, onDone }: { pet: PetProfileEntry; profiles: Profiles; onDone(): void }) {
  const words = useLocalizedMessages(petManagerTexts);
  // Read once, when the form opens. A new snapshot that arrives meanwhile does not overwrite what
  // the user has typed.
  const [text, setText] = useState(pet.name);

  async function save(event: SubmitEvent) {
    event.preventDefault();
    // An empty name or a failed request resolves to false, and the form then stays open with its
    // text for another try. Escape and the cancel button call onDone directly and save nothing.
    if (await profiles.rename(pet.id, text)) onDone();
  }

  return (
    <form onSubmit={save}>
      <TextField
        autoFocus
        hideLabel
        label={words.name}
        maxLength={PET_NAME_MAX_LENGTH}
        value={text}
        onChange={setText}
        onKeyDown={({ key }) => key === "Escape" && onDone()}
      >
        <Button type="submit" tone="primary" size="small" disabled={profiles.busy !== null}>
          {words.save}
        </Button>
        <Button tone="quiet" size="small" onClick={onDone}>
          {words.cancel}
        </Button>
      </TextField>
    </form>
  );
}

/** A state that stands in the place of the button which leads to it. */
const Chosen = ({ children }: { children: string }) => (
  <p className={styles.chosen}>
    <span aria-hidden>✓</span> {children}
  </p>
);

interface CompanionCardProps {
  pet: PetProfileEntry;
  /** Its position in the profiles, which chooses the picture's cloth. */
  place: number;
  profiles: Profiles;
  /** The companion whose name form is open. */
  renamingId: string | null;
  /**
   * Takes a companion's id to open its name form, which closes any other, or null to close the
   * open one.
   */
  onRenaming(petId: string | null): void;
}

export function CompanionCard({ pet, place, profiles, renamingId, onRenaming }: CompanionCardProps) {
  const words = useLocalizedMessages(petManagerTexts);
  const isActive = pet.id === profiles.snapshot?.activePetId;
  const isRenaming = pet.id === renamingId;
  const isBusy = profiles.busy !== null;
  // Stricter than isBusy: an open name form on any card also blocks renaming, export and archiving
  // here. While companion A is being renamed, the card of B can still activate B or make it the
  // echomate.
  const isLocked = isBusy || renamingId !== null;

  // The name form takes the keyboard's place with it when it closes; the button that opened it gets it back.
  const renameButton = useRef<HTMLButtonElement>(null);
  // Starts as false, so a card that has just appeared does not grab the focus. It is a ref because
  // changing it needs no new render.
  const wasRenaming = useRef(false);
  useEffect(() => {
    // Runs after the render that closed the form, when the button is enabled again unless a change
    // is still running. A disabled button could not take the focus.
    if (wasRenaming.current && !isRenaming) renameButton.current?.focus();
    wasRenaming.current = isRenaming;
  }, [isRenaming]);

  function startRenaming() {
    // Removes the report of an earlier change, which would otherwise stand above the new form as
    // if it belonged to it.
    profiles.clearMessages();
    onRenaming(pet.id);
  }

  // The active companion and the echomate cannot be archived, and the title of the disabled button
  // says why. For a companion that is both, the echomate reason wins. The export label compares
  // busy with the key that exportBackup sets, so the two spellings must stay the same.
  return (
    <Card aria-label={pet.name} data-companion={pet.id} cloth={isActive ? "honey" : "cream"} className={styles.card}>
      <Picture pet={pet} place={place} />
      {isRenaming ? (
        <RenameForm pet={pet} profiles={profiles} onDone={() => onRenaming(null)} />
      ) : (
        <div className={styles.name}>
          <h2 id={pet.id} tabIndex={-1}>
            {pet.name}
          </h2>
          {pet.isEchomate && <Badge cloth="plum">{words.echomate}</Badge>}
        </div>
      )}
      <p className={styles.memory}>
        {pet.isEchomate ? (
          words.echomateMemory
        ) : (
          <Button tone="quiet" size="small" onClick={() => bridgeFor(menuChannels).openNotebook(pet.id)}>
            <span aria-hidden>✎</span> {words.privateMemory}
          </Button>
        )}
      </p>

      {isActive ? (
        <Chosen>{words.active}</Chosen>
      ) : (
        <Button size="small" className={styles.bring} disabled={isBusy} onClick={() => profiles.activate(pet.id)}>
          {words.activate}
        </Button>
      )}
      {pet.isEchomate ? (
        <Chosen>{words.echomateLocked}</Chosen>
      ) : (
        <Button size="small" disabled={isBusy} onClick={() => profiles.assignEchomate(pet.id)}>
          {words.makeEchomate}
        </Button>
      )}
      <div className={styles.chores}>
        <Button ref={renameButton} tone="quiet" size="small" disabled={isLocked} onClick={startRenaming}>
          {words.rename}
        </Button>
        <Button tone="quiet" size="small" disabled={isLocked} onClick={() => profiles.exportBackup(pet.id)}>
          {profiles.busy === `export-${pet.id}` ? words.exporting : words.export}
        </Button>
        <Button
          tone="quiet"
          size="small"
          disabled={isLocked || isActive || pet.isEchomate}
          title={(pet.isEchomate && words.archiveEchomate) || (isActive && words.archiveActive) || undefined}
          onClick={() => profiles.archive(pet.id)}
        >
          {words.archive}
        </Button>
      </div>
    </Card>
  );
}
