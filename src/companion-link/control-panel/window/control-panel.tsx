import { useEffect, useMemo, useState } from "react";
import { actionChannels, characterFileChannels } from "../../../companions/channels";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Screen } from "../../../ui/screen";
import { videoPlaybackChannels } from "../../../video-actions/channels";
import { PanelMenu } from "../actions/panel-menu";
import { ActionLibrary } from "../actions/window/action-library";
import { QuickActions } from "../actions/window/quick-actions";
import { CONTROL_PANEL_MESSAGES } from "../panel-texts";
import styles from "./control-panel.module.css";
import { PanelHeader } from "./panel-header";
import { FinePrint } from "./panel-section";
import { RightClickNote } from "./right-click-note";
import { SizeSection } from "./size-section";

export function ControlPanel() {
  const words = useLocalizedMessages(CONTROL_PANEL_MESSAGES);
  const { locale } = useDesktopI18n();
  const [library] = useState(
    () => new ActionLibrary(bridgeFor({ ...actionChannels, ...characterFileChannels, ...videoPlaybackChannels })),
  );
  useEffect(() => library.start(), [library]);
  const { source } = useStore(library);
  const menu = useMemo(() => new PanelMenu(source, locale), [source, locale]);
  return (
    <Screen aria-label={words.panelLabel} className={styles.panel}>
      <PanelHeader
        title={words.panelTitle}
        hint={menu.isVideo ? words.videoHint : words.defaultHint}
        library={library}
      />
      <SizeSection />
      <RightClickNote />
      <QuickActions library={library} menu={menu} mustGiveWay={false} />
      <FinePrint className={styles.footer}>{words.defaultFooter}</FinePrint>
    </Screen>
  );
}
