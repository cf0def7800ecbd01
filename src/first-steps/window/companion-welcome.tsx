/*
 * Lets the user sign in to the hub or carry on with the local companion. Hub statuses arrive in
 * three ways: asked for once when the window opens, pushed while it is open, and as the answer to
 * a click on sign in. `viewOf` turns each into one view, which decides whether the button is
 * disabled and which notice or error shows. Every new view replaces the last one whole, so no old
 * message lingers.
 */
import { useEffect, useState } from "react";
import { signInChannels } from "../../companions/channels";
import type { HubAuthStatus } from "../../hub/auth/auth-status";
import { hubChannels } from "../../hub/channels";
import { type HubTextKey, hubTexts } from "../../hub/hub-texts";
import { DesktopCompanion } from "../../pet-window/portrait/window/desktop-companion";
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
interface SignInView {
  /**
   * Disables the sign-in button and changes its label. The button for going on locally stays
   * usable.
   */
  isWaiting: boolean;
  notice?: "approvalOpened" | "approvalClosed" | "connected";
  /** The hub's own reason, which goes before `failure`. */
  message?: HubTextKey | null;
  failure?: "loginIncomplete" | "openFailed";
}

/**
 * The order of the checks matters. A closed approval is tested before "needs-approval", so it
 * frees the button even if the state still asks for approval. "connected" keeps waiting, so that
 * nobody signs in again before the window closes. Anything else is an error: the hub's message if
 * there is one, otherwise `failure`.
 */
function viewOf({ state, message }: HubAuthStatus, failure: SignInView["failure"]): SignInView {
  if (state === "connected") return { isWaiting: true, notice: "connected" };
  if (message === "approvalClosed") return { isWaiting: false, notice: message };
  if (state === "needs-approval") return { isWaiting: true, notice: "approvalOpened" };
  return { isWaiting: false, message, failure };
}

/** The first window: sign in to the hub, or go on without it. Either way the main process closes it. */
export function CompanionWelcome() {
  const words = useLocalizedMessages(WELCOME_MESSAGES);
  const hubWords = useLocalizedMessages(hubTexts);
  const [view, setView] = useState<SignInView>({ isWaiting: false });

  useEffect(() => {
    const hub = bridgeFor(hubChannels);
    const follow = (status: HubAuthStatus) => {
      // A pushed "unavailable" leaves the view as it is. The answer to a click isn't filtered this
      // way, so there it shows as a failure.
      if (status.state !== "unavailable") setView(viewOf(status, "loginIncomplete"));
    };
    // A sign-in that has ended opens this window, too late for it to hear the reason.
    hub
      .getHubCompanionAuthorizationStatus()
      .then((status) => status.state === "expired" && status.message && follow(status))
      .catch(() => {});
    // React calls the returned function when the window's content is removed, which ends the
    // subscription.
    return hub.onHubCompanionAuthorizationStatus(follow);
  }, []);

  const fail = () => setView({ isWaiting: false, failure: "openFailed" });

  function signIn() {
    // Set before the call, so that a second click can't start another authorization while the
    // first is under way.
    setView({ isWaiting: true });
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
        <div className={styles.companion}>
          <DesktopCompanion size={112} />
        </div>
        <h1>{words.title}</h1>
        <p className={styles.lead}>{words.lead}</p>
        <Button tone="primary" size="large" disabled={view.isWaiting} onClick={signIn}>
          {view.isWaiting ? words.waiting : words.login}
        </Button>
        <Button size="large" onClick={() => bridgeFor(signInChannels).continueWithLocalCompanion().catch(fail)}>
          {words.local}
        </Button>
        <Notices
          error={view.message ? hubWords[view.message] : view.failure && words[view.failure]}
          notice={view.notice === "approvalClosed" ? hubWords.approvalClosed : view.notice && words[view.notice]}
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
