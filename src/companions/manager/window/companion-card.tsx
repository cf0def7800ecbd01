import { type SubmitEvent, useEffect, useRef, useState } from "react";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Badge, Card } from "../../../ui/card";
import { TextField } from "../../../ui/text-field";
import { PET_NAME_MAX_LENGTH, type PetProfileEntry } from "../../profiles/pet-profile";
import { petManagerTexts } from "../manager-texts";
import styles from "./companion-card.module.css";
import type { Profiles } from "./use-profiles";

const PORTRAITS = [
  { symbol: "✦", cloth: "scarf" },
  { symbol: "●", cloth: "teal" },
  { symbol: "◆", cloth: "plum" },
  { symbol: "▲", cloth: "honey" },
] as const;

function Portrait({ name, place }: { name: string; place: number }) {
  const { symbol, cloth } = PORTRAITS[place % PORTRAITS.length]!;
  const [initial = ""] = name;
  return (
    <div aria-hidden data-cloth={cloth} className={styles.portrait}>
      {initial.toUpperCase()}
      <span>{symbol}</span>
    </div>
  );
}

function RenameForm({ pet, profiles, onDone }: { pet: PetProfileEntry; profiles: Profiles; onDone(): void }) {
  const words = useLocalizedMessages(petManagerTexts);
  const [text, setText] = useState(pet.name);

  async function save(event: SubmitEvent) {
    event.preventDefault();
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

interface CompanionCardProps {
  pet: PetProfileEntry;
  /** Its position in the profiles, which chooses the portrait's cloth. */
  place: number;
  profiles: Profiles;
  /** The companion whose name form is open. */
  renamingId: string | null;
  onRenaming(petId: string | null): void;
}

export function CompanionCard({ pet, place, profiles, renamingId, onRenaming }: CompanionCardProps) {
  const words = useLocalizedMessages(petManagerTexts);
  const isActive = pet.id === profiles.snapshot?.activePetId;
  const isRenaming = pet.id === renamingId;
  const isBusy = profiles.busy !== null;
  const isLocked = isBusy || renamingId !== null;

  // The name form takes the keyboard's place with it when it closes; the button that opened it gets it back.
  const renameButton = useRef<HTMLButtonElement>(null);
  const wasRenaming = useRef(false);
  useEffect(() => {
    if (wasRenaming.current && !isRenaming) renameButton.current?.focus();
    wasRenaming.current = isRenaming;
  }, [isRenaming]);

  function startRenaming() {
    profiles.clearMessages();
    onRenaming(pet.id);
  }

  return (
    <Card aria-label={pet.name} cloth={isActive ? "honey" : "cream"} className={styles.card}>
      <Portrait name={pet.name} place={place} />
      <div className={styles.about}>
        {isRenaming ? (
          <RenameForm pet={pet} profiles={profiles} onDone={() => onRenaming(null)} />
        ) : (
          <div className={styles.name}>
            <h2>{pet.name}</h2>
            {pet.isEchomate && <Badge cloth="plum">{words.echomate}</Badge>}
          </div>
        )}
        <p>{pet.isEchomate ? words.echomateMemory : words.privateMemory}</p>
        {isActive && <p className={styles.current}>● {words.current}</p>}
      </div>

      <div className={styles.choices}>
        <Button tone="primary" size="small" disabled={isActive || isBusy} onClick={() => profiles.activate(pet.id)}>
          {isActive ? words.active : words.activate}
        </Button>
        <Button size="small" disabled={pet.isEchomate || isBusy} onClick={() => profiles.assignEchomate(pet.id)}>
          {pet.isEchomate ? words.echomateLocked : words.makeEchomate}
        </Button>
      </div>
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
          onClick={() => profiles.archive(pet.id)}
        >
          {words.archive}
        </Button>
      </div>
    </Card>
  );
}
