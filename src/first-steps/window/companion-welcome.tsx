import { useEffect, useState } from "react";
import { signInChannels } from "../../companions/channels";
import { type HubAuthStatus, hubChannels } from "../../hub/channels";
import { bridgeFor } from "../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Button } from "../../ui/button";
import { Card } from "../../ui/card";
import { DesktopLocaleSelect } from "../../ui/locale-select";
import { Notices } from "../../ui/notice";
import { Eyebrow, Screen } from "../../ui/screen";
import { WELCOME_MESSAGES } from "../welcome-texts";
import styles from "./companion-welcome.module.css";
import { WelcomeStory } from "./welcome-story";

/** Texts are kept as their keys, so that they follow a change of language. */
type SignInView =
  | { phase: "idle" }
  | { phase: "waiting"; notice?: "approvalOpened" | "connected" }
  | { phase: "failed"; message?: HubAuthStatus["message"]; otherwise: "loginIncomplete" | "openFailed" };

function viewOf({ state, message }: HubAuthStatus, otherwise: "loginIncomplete" | "openFailed"): SignInView {
  if (state === "needs-approval") return { phase: "waiting", notice: "approvalOpened" };
  if (state === "connected") return { phase: "waiting", notice: "connected" };
  return { phase: "failed", message, otherwise };
}

/** The first window: sign in to the hub, or go on without it. Either way the main process closes it. */
export function CompanionWelcome() {
  const words = useLocalizedMessages(WELCOME_MESSAGES);
  const [view, setView] = useState<SignInView>({ phase: "idle" });

  useEffect(
    () =>
      bridgeFor(hubChannels).onHubCompanionAuthorizationStatus((status) => {
        if (status.state !== "unavailable") setView(viewOf(status, "loginIncomplete"));
      }),
    [],
  );

  const fail = () => setView({ phase: "failed", otherwise: "openFailed" });

  function signIn() {
    setView({ phase: "waiting" });
    bridgeFor(hubChannels)
      .startHubCompanionAuthorization()
      .then((status) => setView(viewOf(status, "openFailed")), fail);
  }

  return (
    <Screen className={styles.welcome}>
      <Card className={styles.signIn}>
        <div className={styles.top}>
          <Eyebrow>{words.eyebrow}</Eyebrow>
          <DesktopLocaleSelect />
        </div>
        <img src="./app-icon.png" alt="" width={112} height={112} />
        <h1>{words.title}</h1>
        <p className={styles.lead}>{words.lead}</p>
        <Button tone="primary" size="large" disabled={view.phase === "waiting"} onClick={signIn}>
          {view.phase === "waiting" ? words.waiting : words.login}
        </Button>
        <Button size="large" onClick={() => bridgeFor(signInChannels).continueWithLocalCompanion().catch(fail)}>
          {words.local}
        </Button>
        <Notices
          error={view.phase === "failed" ? (view.message ?? words[view.otherwise]) : null}
          notice={view.phase === "waiting" && view.notice ? words[view.notice] : null}
        />
        <div className={styles.notes}>
          <p>{words.localNote}</p>
          <p>{words.note}</p>
        </div>
      </Card>
      <WelcomeStory />
    </Screen>
  );
}
