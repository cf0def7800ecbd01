/*
 * Shows a draft as a thumbnail, identified by a string made from the draft's settings, the framing
 * and a key for the photo.
 */
import { type Framing, pictureKey } from "../../../pet-window/portrait/framing";
import { preparePortrait } from "../../../pet-window/portrait/window/paint-portrait";
import { Thumbnail } from "../../../pet-window/portrait/window/thumbnail";
import type { CharacterDraft } from "../../character-draft";
import { lookOfDraft } from "../../window/draft-look";

export function Portrait({ draft, framing }: { draft: CharacterDraft; framing: Framing }) {
  // The photo enters the subject only by its key, not as a whole data URL. The bank is left out,
  // so a change in it alone leaves the subject the same.
  const { photoFace, faceBank: _sideViews, ...settings } = draft;
  return (
    <Thumbnail
      subject={JSON.stringify([settings, framing, photoFace && pictureKey(photoFace)])}
      prepare={() => preparePortrait(lookOfDraft(draft), framing)}
    />
  );
}
