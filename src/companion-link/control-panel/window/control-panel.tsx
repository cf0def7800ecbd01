/*
 * Assembles the control panel and owns the models behind it. usePanelModels creates them once and
 * runs them while the panel is mounted; ControlPanel subscribes to the library, link and live
 * stores and passes the link and share states through panelSituation. Its answer settles the
 * heading, the footer and whether a visitor sees the watch section or the size, note and action
 * sections. The share and link sections are placed in both cases.
 */
import { useEffect, useMemo, useState } from "react";
import { actionChannels, characterFileChannels } from "../../../companions/channels";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Screen } from "../../../ui/screen";
import { videoPackChannels, videoPlaybackChannels } from "../../../video-actions/channels";
import { displayCaptureChannels, linkChannels, liveShareChannels } from "../../channels";
import { IDLE_LINK_STATUS } from "../../link-status";
import { LiveShare } from "../../live-video/window/live-share";
import { PanelMenu } from "../actions/panel-menu";
import { ActionLibrary } from "../actions/window/action-library";
import { QuickActions } from "../actions/window/quick-actions";
import { linkedRole } from "../link/link-view";
import { LinkSection } from "../link/window/link-section";
import { LinkSession } from "../link/window/link-session";
import { panelSituation } from "../panel-situation";
import { CONTROL_PANEL_MESSAGES } from "../panel-texts";
import { ShareConsent } from "../share/window/share-consent";
import { ShareSection } from "../share/window/share-section";
import { WatchSection } from "../watch/window/watch-section";
import styles from "./control-panel.module.css";
import { PanelHeader } from "./panel-header";
import { FinePrint } from "./panel-section";
import { RightClickNote } from "./right-click-note";
import { SizeSection } from "./size-section";

/** The panel's models, which run for as long as it is shown. */
function usePanelModels() {
  // The initializer runs once per mount, so the sections keep the same stores across renders. The
  // consent model receives the very LiveShare that the panel watches, so what it sends shows up in
  // the share phase here.
  const [models] = useState(() => {
    const live = new LiveShare(bridgeFor({ ...liveShareChannels, ...linkChannels }));
    return {
      library: new ActionLibrary(
        bridgeFor({ ...actionChannels, ...characterFileChannels, ...videoPlaybackChannels, ...videoPackChannels }),
      ),
      link: new LinkSession(bridgeFor(linkChannels)),
      consent: new ShareConsent(bridgeFor(displayCaptureChannels), live),
      live,
    };
  });
  useEffect(() => {
    // Starts the models in the order of the object above. The stops they return run in that same
    // order on unmount, so consent ends a capture before live is stopped.
    const stops = Object.values(models).map((model) => model.start());
    return () => {
      for (const stop of stops) stop();
    };
  }, [models]);
  return models;
}

export function ControlPanel() {
  const words = useLocalizedMessages(CONTROL_PANEL_MESSAGES);
  const { locale } = useDesktopI18n();
  const { library, link, consent, live } = usePanelModels();
  const { source } = useStore(library);
  const { status: linkStatus } = useStore(link);
  // Rebuilt only when the source or the language changes, so other updates keep the same menu
  // object.
  const menu = useMemo(() => new PanelMenu(source, locale), [source, locale]);
  // useStore(live) is a hook although it stands among the arguments, so this call must stay
  // unconditional.
  const { title, hint, footer, isViewing, isVisitor, sharePhase, lapsedRequest } = panelSituation(
    linkStatus,
    useStore(live).status,
    menu.isVideo,
  );
  // The data-awaits-link attribute depends on identity: it is set while the store holds the
  // IDLE_LINK_STATUS object itself, and an equal copy would not count. Otherwise undefined leaves
  // the attribute out.
  return (
    <Screen
      aria-label={words.panelLabel}
      data-awaits-link={linkStatus === IDLE_LINK_STATUS || undefined}
      className={styles.panel}
    >
      <PanelHeader title={words[title]} hint={words[hint]} library={library} />
      <ShareSection consent={consent} sharePhase={sharePhase} lapse={lapsedRequest?.[locale]} />
      {isVisitor ? (
        <WatchSection live={live} isRemote={linkStatus.transport === "remote"} />
      ) : (
        <>
          <SizeSection />
          <RightClickNote />
          <QuickActions library={library} menu={menu} mustGiveWay={sharePhase === "awaiting-consent"} />
        </>
      )}
      <LinkSection link={link} isCondensed={isViewing} note={words[footer]} />
      {linkedRole(linkStatus) === null && <FinePrint isCentered>{words[footer]}</FinePrint>}
    </Screen>
  );
}
