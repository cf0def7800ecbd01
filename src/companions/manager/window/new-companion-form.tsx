/*
 * Asks for a name and creates a companion from it, and offers to customize the active companion
 * unless that is the echomate. Creation goes through the shared profiles object, which also
 * reports errors and success. Apart from typing, the form reacts to requests from the page, each
 * of which it answers once.
 */
import { type SubmitEvent, useEffect, useRef, useState } from "react";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Badge, Card } from "../../../ui/card";
import { TextField } from "../../../ui/text-field";
import { menuChannels } from "../../channels";
import { PET_NAME_MAX_LENGTH } from "../../profiles/pet-profile";
import { petManagerTexts } from "../manager-texts";
import styles from "./pet-manager.module.css";
import type { Profiles } from "./use-profiles";

/** Every new `wantedBy`, the id of a request for this form, puts the cursor into its field. */
export function NewCompanionForm({ profiles, wantedBy }: { profiles: Profiles; wantedBy: string | null }) {
  const words = useLocalizedMessages(petManagerTexts);
  const form = useRef<HTMLElement>(null);
  const field = useRef<HTMLInputElement>(null);
  // The last request answered. It outlives a wantedBy of null in between: after "7", null, "7" the
  // cursor moves once, and a following "8" moves it again.
  const metRequest = useRef<string>(null);
  const [text, setText] = useState("");
  const active = profiles.snapshot?.pets.find(({ id }) => id === profiles.snapshot?.activePetId);

  useEffect(() => {
    // The page takes a request back while another companion's trophies are loading.
    if (!wantedBy || wantedBy === metRequest.current) return;
    metRequest.current = wantedBy;
    // The browser's own scrolling is held back, since the next line brings the whole card into
    // view, and moves nothing if the card is already visible.
    field.current?.focus({ preventScroll: true });
    form.current?.scrollIntoView({ block: "nearest" });
  }, [wantedBy]);

  async function create(event: SubmitEvent) {
    event.preventDefault();
    // The field is emptied only after success. A refused or empty name stays there to be
    // corrected, with the cursor back in the field.
    if (await profiles.create(text)) setText("");
    else field.current?.focus();
  }

  return (
    <Card ref={form} cloth="teal" aria-label={words.createTitle} className={styles.section}>
      <h2>
        <Badge cloth="scarf">NEW</Badge> {words.createTitle}
      </h2>
      <p>{words.createCopy}</p>
      <form onSubmit={create}>
        <TextField
          ref={field}
          label={words.name}
          placeholder={words.placeholder}
          maxLength={PET_NAME_MAX_LENGTH}
          value={text}
          onChange={setText}
        >
          <Button type="submit" tone="primary" disabled={profiles.busy !== null}>
            {profiles.busy === "create" ? words.creating : words.create}
          </Button>
        </TextField>
      </form>
      {active && !active.isEchomate && (
        <Button className={styles.customize} onClick={() => bridgeFor(menuChannels).openImportWindow()}>
          {words.customize}
        </Button>
      )}
    </Card>
  );
}
