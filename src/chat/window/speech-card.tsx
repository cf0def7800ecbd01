import { type ReactNode, useEffect } from "react";
import { bridgeFor } from "../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Button } from "../../ui/button";
import type { Cloth } from "../../ui/card";
import { chatChannels } from "../channels";
import type { PetSide } from "../chat-route";
import { chatTexts } from "../chat-texts";
import { Medallion } from "./avatar";
import { Sign } from "./sign";
import styles from "./speech-card.module.css";

interface SpeechCardProps {
  cloth: Cloth;
  petSide: PetSide;
  mark: ReactNode;
  heading: ReactNode;
  /** Stands before the close button. */
  control?: ReactNode;
  children: ReactNode;
}

const close = () => bridgeFor(chatChannels).closeConversationWindow();

function closeOnEscape({ key, isComposing, target }: KeyboardEvent): void {
  // The Escape that ends a composition or closes a list is not meant for the window.
  if (key === "Escape" && !isComposing && !(target instanceof HTMLSelectElement)) close();
}

/** All that is seen of the conversation window: a sewn card with its tail towards the pet, moved by its header. */
export function SpeechCard({ cloth, petSide, mark, heading, control, children }: SpeechCardProps) {
  const words = useLocalizedMessages(chatTexts);
  useEffect(() => {
    addEventListener("keydown", closeOnEscape);
    return () => removeEventListener("keydown", closeOnEscape);
  }, []);
  return (
    <main className={styles.window} data-cloth={cloth} data-pet-side={petSide}>
      <div className={styles.card}>
        <header title={words.drag}>
          <Medallion size={42}>{mark}</Medallion>
          <div className={styles.heading}>{heading}</div>
          {control}
          <Button tone="quiet" aria-label={words.close} title={words.close} onClick={close}>
            <Sign name="close" />
          </Button>
        </header>
        {children}
      </div>
      <svg className={styles.tail} viewBox="0 0 40 60" aria-hidden="true">
        <path d="M0 2h12c2 20 12 34 25 44q3 4-2 5c-9 1-16 0-23-1H0Z" />
        <path d="M4.5 3c2 20 10 33 20 41-7 0-14-1-20-2" />
      </svg>
    </main>
  );
}
