/*
 * Draws the notebook screen from a model that it creates and loads itself. The model's state flows
 * down into the message list and the composer, and typing and sending go back up as `write` and
 * `send`. The heading, the introduction and the composer need the companion's record, so they are
 * absent until the notebook has been read, and stay absent if that fails.
 */
import { useEffect, useMemo, useState } from "react";
import { notebookChannels } from "../../../companions/channels";
import { PET_MESSAGE_MAX_LENGTH } from "../../../companions/notebook/notebook";
import { CompanionPortrait } from "../../../pet-window/portrait/window/companion-portrait";
import { formatMessage } from "../../../shell/texts";
import { timeOfDay } from "../../../shell/times";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { DesktopLocaleSelect } from "../../../ui/locale-select";
import type { ChatRoute } from "../../chat-route";
import { Aside } from "../../window/aside";
import { Medallion } from "../../window/avatar";
import { Composer } from "../../window/composer";
import { keptField } from "../../window/kept-draft";
import { MessageList } from "../../window/message-list";
import { Sign } from "../../window/sign";
import { SpeechCard } from "../../window/speech-card";
import { NotebookModel } from "../notebook-model";
import { notebookPageTexts } from "../notebook-page-texts";
import styles from "./notebook-page.module.css";

/** The private chat with a companion of the user's own, which never leaves this machine. */
export function LocalPetConversationWindow({ route }: { route: ChatRoute }) {
  const words = useLocalizedMessages(notebookPageTexts);
  const { locale } = useDesktopI18n();
  // The initializer runs once for each mount, so the model keeps the `petId` it began with. A
  // different companion needs a fresh mount, which `ConversationPage` brings about by using
  // `petId` as the key.
  const [model] = useState(
    () => new NotebookModel(route.petId, bridgeFor(notebookChannels), keptField(`notebook ${route.petId}`)),
  );
  const { isLoading, notebook, draft, isSending, hasSendFailed } = useStore(model);
  // `void` makes the effect return undefined. React would otherwise take the promise for a cleanup
  // function.
  useEffect(() => void model.load(), [model]);

  const pet = notebook?.pet;
  // Typing changes the model's state and draws this component again. The memo keeps the same array
  // through that, so the memoized list is not drawn again and its scroll effect does not run for
  // each keystroke.
  const messages = useMemo(
    () =>
      (notebook?.messages ?? []).map(({ id, role, body, createdAt }) => ({
        id,
        body,
        isMine: role === "owner",
        sender: notebook?.pet.name ?? "",
        time: timeOfDay(createdAt, locale),
      })),
    [notebook, locale],
  );
  // Given to `Aside` only after loading has ended. Without a picture it shows its beads and
  // reports itself as busy.
  const pencil = (
    <Medallion size={56}>
      <Sign name="pencil" />
    </Medallion>
  );

  // An empty list after loading has two meanings, told apart by `pet`: nothing written yet, or a
  // notebook that could not be read. The notebook object itself is the `revealKey`, so the new one
  // that arrives after sending leads the reader to the end. The portrait's letter is taken by code
  // point, so a name that begins with an emoji outside the basic plane does not yield half a
  // surrogate pair.
  return (
    <SpeechCard
      cloth="scarf"
      petSide={route.petSide}
      mark={
        pet ? (
          <span className={styles.portrait}>
            <CompanionPortrait petId={pet.id}>{[...pet.name][0]}</CompanionPortrait>
          </span>
        ) : (
          <Sign name="sparkle" />
        )
      }
      heading={
        <>
          <p className={styles.badge}>{words.badge}</p>
          {pet && <h1>{pet.name}</h1>}
        </>
      }
      control={<DesktopLocaleSelect compact />}
    >
      {pet && <p className={styles.intro}>{pet.isEchomate ? words.echomateHint : words.intro}</p>}
      <div className={styles.page}>
        <MessageList messages={messages} revealKey={notebook}>
          {isLoading && <Aside text={words.loading} />}
          {!isLoading && messages.length === 0 && (
            <Aside picture={pencil} text={pet ? words.empty : words.loadFailed} />
          )}
        </MessageList>
      </div>
      {pet && (
        <Composer
          draft={draft}
          placeholder={formatMessage(words.placeholder, { name: pet.name })}
          hint={`${words.notebook} · ${words.help}`}
          rows={3}
          maxLength={PET_MESSAGE_MAX_LENGTH}
          disabled={pet.isEchomate}
          isSending={isSending}
          sendingLabel={words.sending}
          error={hasSendFailed ? words.error : null}
          onWrite={(text) => model.write(text)}
          onSend={() => void model.send(locale)}
        />
      )}
    </SpeechCard>
  );
}
