// What the desktop does especially well only as long as the rig is as it was made. The first two go by the stored
// rig, so that no control moves away under the pointer with the first edit.

import { photoDrawingOf } from "../../../../rig/cutout/photo-drawing";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { drawingOf } from "../../editor-state";
import { brushTexts } from "../../texts/brush-texts";
import { partPanelTexts } from "../../texts/part-panel-texts";
import { useEditor } from "../editor-context";
import { Warning } from "./controls";

/** For an animal that still has postures of its own to lose. */
export function PostureWarning({ to = "posturesLost" }: { to?: "posturesLost" | "posturesLostToLayers" }) {
  const words = useLocalizedMessages(brushTexts);
  const { state } = useEditor();
  return photoDrawingOf(state.document).manner === "postures" && <Warning>{words[to]}</Warning>;
}

/** For a person who still bends as one skin. */
export function SeamlessWarning() {
  const words = useLocalizedMessages(brushTexts);
  const { state } = useEditor();
  return photoDrawingOf(state.document).manner === "seamless" && <Warning>{words.seamlessLost}</Warning>;
}

/** For a photo that moves as one piece, whatever is keyed. */
export function StiffnessWarning() {
  const words = useLocalizedMessages(partPanelTexts);
  const { manner, loss } = drawingOf(useEditor().state);
  return manner === "stiff" && <Warning>{loss === "contact" ? words.touching : words.incomplete}</Warning>;
}
