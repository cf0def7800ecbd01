/** What a doll whose "idle" is drawn does now and then while she stands about: one gesture after the other. */
export const DRAWN_GESTURES_ID = "pastimes";
