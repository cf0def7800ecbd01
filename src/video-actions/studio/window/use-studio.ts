import { createContext, use } from "react";
import { type LocaleRow, type TextValues, translate } from "../../../shell/texts";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import type { VideoStudio } from "./video-studio";

export const StudioContext = createContext<VideoStudio | null>(null);

/** The studio around a component, its present state, and `say` to put a text into the user's language. */
export function useStudio() {
  const studio = use(StudioContext);
  if (!studio) throw new Error("useStudio must be used inside UltraVideoCreator");
  const { locale } = useDesktopI18n();
  const say = (text: LocaleRow, values?: TextValues) => translate(locale, text, values);
  return { studio, state: useStore(studio.store), locale, say };
}
