// What the desktop does especially well only as long as the rig is as it was made. Both go by the stored rig,
// so that no control moves away under the pointer with the first edit.

import { suitsAnimalPuppet } from "../../../../rig/animal/window/animal-puppet";
import { canStaySeamless } from "../../../../rig/cutout/seamless/seamless-skin";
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

/** For a person who still bends as one skin. */
export function SeamlessWarning() {
  const words = useLocalizedMessages(brushTexts);
  const { rig } = useEditor().state.document;
  return canStaySeamless(rig, rig.mesh.weightMode) && <Warning>{words.seamlessLost}</Warning>;
}
