import { JIGSAW_ART } from "./jigsaw-art";
import { JIGSAW_PICTURE_LABELS } from "./jigsaw-phrases";

export interface JigsawPicture {
  id: string;
  name: string;
  description: string;
  src: string;
  alt: string;
  /** The user's own. Its words are final as they stand, and games on it are never stored. */
  uploaded?: true;
}

export const JIGSAW_PICTURES: readonly [JigsawPicture, ...JigsawPicture[]] = [
  {
    id: "lakeside-cat-village",
    src: JIGSAW_ART.lakeside.src,
    ...JIGSAW_PICTURE_LABELS.lakeside,
  },
  {
    id: "starlight-picnic",
    src: JIGSAW_ART.picnic.src,
    ...JIGSAW_PICTURE_LABELS.picnic,
  },
  {
    id: "seaside-market",
    src: JIGSAW_ART.market.src,
    ...JIGSAW_PICTURE_LABELS.market,
  },
];
