import { createContext, use } from "react";
import type { ReplacedLook } from "../../../companions/files/window/replaced-look";
import { type LocaleRow, type TextValues, translate } from "../../../shell/texts";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import type { VideoStudio } from "./video-studio";

interface StudioOfPage extends Pick<ReplacedLook, "beforeReplacing"> {
  studio: VideoStudio;
}

export const StudioContext = createContext<StudioOfPage | null>(null);

/** The studio around a component, its present state, and `say` to put a text into the user's language. */
export function useStudio() {
  const page = use(StudioContext);
  if (!page) throw new Error("useStudio must be used inside UltraVideoCreator");
  const { studio, beforeReplacing } = page;
  const { locale } = useDesktopI18n();
  const say = (text: LocaleRow, values?: TextValues) => translate(locale, text, values);
  const state = useStore(studio.store);
  /** Takes a step towards a new video, which puts its character on the desktop if that isn't there yet. */
  const beforeVideo = (take: () => void) =>
    state.phase === "create-default-action" ? void beforeReplacing(take) : take();
  return { studio, state, locale, say, beforeReplacing, beforeVideo };
}
