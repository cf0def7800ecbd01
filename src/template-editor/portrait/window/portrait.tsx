import type { CharacterDraft } from "../../character-draft";
import { lookOfDraft } from "../../window/draft-look";
import type { Framing } from "../framing";
import { preparePortrait } from "./paint-portrait";
import { Thumbnail } from "./thumbnail";

/** Enough of a photo's data URL to tell it from another: a PNG ends with a checksum of its pixels. */
const PHOTO_TAIL = 64;

export function Portrait({ draft, framing }: { draft: CharacterDraft; framing: Framing }) {
  const { photoFace, faceBank: _sideViews, ...settings } = draft;
  return (
    <Thumbnail
      subject={JSON.stringify([settings, framing, photoFace?.slice(-PHOTO_TAIL)])}
      prepare={() => preparePortrait(lookOfDraft(draft), framing)}
    />
  );
}
