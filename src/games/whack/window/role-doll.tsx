/*
 * Renders the picture of a role as a decorative image, with an empty alt text.
 */
import type { SyntheticEvent } from "react";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import type { WhackRole } from "../whack-state";

const DOLLS = { mole: GAME_CHARACTER_ART.whackMole, hammer: GAME_CHARACTER_ART.whackHammer };

/**
 * Hidden visibility keeps the image's box, so a failed picture does not shift the layout.
 */
const hide = ({ currentTarget }: SyntheticEvent<HTMLElement>) =>
  currentTarget.style.setProperty("visibility", "hidden");

export const RoleDoll = ({ part }: { part: WhackRole }) => (
  <img src={DOLLS[part].src} alt="" draggable={false} onError={hide} />
);
