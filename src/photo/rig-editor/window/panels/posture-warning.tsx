import { suitsAnimalPuppet } from "../../../../rig/animal/window/animal-puppet";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { brushTexts } from "../../texts/brush-texts";
import { useEditor } from "../editor-context";
import { Warning } from "./controls";

/** For an animal that still has postures of its own to lose. */
export function PostureWarning() {
  const words = useLocalizedMessages(brushTexts);
  const { state } = useEditor();
  return suitsAnimalPuppet(state.document) && <Warning>{words.posturesLost}</Warning>;
}
