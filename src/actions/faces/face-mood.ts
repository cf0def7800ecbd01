/** The face's own eye, opened wider or less wide. */
export type OpenEyePose = "open" | "wide" | "startled" | "teary" | "lidded" | "stern";

/** Something sewn in the eye's place. */
export type SewnEyePose = "happy" | "closed" | "squeezed" | "spiral" | "crossed" | "heart" | "star";

export type EyePose = OpenEyePose | SewnEyePose;
export type BrowPose = "raised" | "worried" | "cross" | "set" | "puzzled";

/** The mouths of the face designer that moods put on. */
export type MouthPose = `mouth-${
  | "soft-smile"
  | "smile"
  | "grin"
  | "open"
  | "o"
  | "cat"
  | "w"
  | "flat"
  | "smirk"
  | "tongue"
  | "fang"
  | "laugh"
  | "sad"
  | "wave"
  | "kiss"}`;

/** A passing look on a face. What it does not name stays as the face was designed. */
export interface FaceMood {
  eyes?: EyePose;
  /** The first eye, where it differs from the other. */
  firstEye?: EyePose;
  /** Open eyes look to the left (-1) or to the right (1) of the picture. */
  glance?: -1 | 1;
  brows?: BrowPose;
  mouth?: MouthPose;
  /** Glowing cheeks. */
  flushed?: boolean;
}
