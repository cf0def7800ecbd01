/*
 * Fills the page while the account is loading, has failed to load or needs a sign-in. The
 * account's store drives it: loading shows a plain line, and the other phases share one card whose
 * texts and buttons depend on whether loading failed. Both the retry and the recheck button load
 * the account again.
 */
import { DesktopCompanion } from "../../../pet-window/portrait/window/desktop-companion";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { DesktopLocaleSelect } from "../../../ui/locale-select";
import { Notices } from "../../../ui/notice";
import { Eyebrow, Screen } from "../../../ui/screen";
import { accountTexts } from "../../account-texts";
import type { HubAccount } from "../../hub-account";
import { Aside } from "../../window/aside";
import styles from "./cards.module.css";

/** The whole page for as long as no account is there to chat with. */
export function AccountCard({ account }: { account: HubAccount }) {
  const words = useLocalizedMessages(accountTexts);
  const { locale } = useDesktopI18n();
  const { phase, message, isStartingSignIn } = useStore(account);
  const load = () => void account.load();
  // After a failure the account's message takes the place of the introduction, and the sign-in
  // button goes. The notice at the bottom is left out then, or the same message would stand there
  // twice.
  const hasFailed = phase === "error";

  // Returns after all hooks have run, since React needs them in the same order on each render.
  if (phase === "loading") {
    return (
      <Screen>
        <Aside text={words.loadingData} />
      </Screen>
    );
  }
  return (
    <Screen>
      <DesktopLocaleSelect compact className={styles.language} />
      <Card className={styles.account}>
        <DesktopCompanion size={112} />
        <Eyebrow>{words.brand}</Eyebrow>
        <h1>{hasFailed ? words.syncFailedTitle : words.authTitle}</h1>
        <p className={styles.copy}>{hasFailed ? message?.[locale] : words.authCopy}</p>
        <div className={styles.buttons}>
          {!hasFailed && (
            <Button tone="primary" disabled={isStartingSignIn} onClick={() => void account.signIn()}>
              {isStartingSignIn ? words.openingLogin : words.registerLogin}
            </Button>
          )}
          <Button onClick={load}>{hasFailed ? words.resync : words.recheckLogin}</Button>
        </div>
        {!hasFailed && <Notices notice={message?.[locale]} />}
      </Card>
    </Screen>
  );
}
