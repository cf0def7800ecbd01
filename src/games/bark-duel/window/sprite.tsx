/*
 * Draws single frames of sprite sheets as CSS backgrounds. Each exported component picks a sheet
 * and takes the frame's index from the place of a name in a list, so the order of those lists must
 * match the order of the frames in the art. Sprite turns that index into percentages, which lets
 * the frame scale with its element.
 */
import type { ComponentProps } from "react";
import { classNames } from "../../../ui/class-names";
import { frameRect, type GameSheet } from "../../kit/art/game-art";
import { BARK_DUEL_ART, BREED_ART, BREED_POSES, type BreedPose, DUEL_TOKENS, type DuelToken } from "../bark-duel-art";
import { type BarkDuelCharacterId, DUEL_CHARACTER_IDS } from "../rules/characters";
import styles from "./sprite.module.css";

/**
 * A caller's style would be spread after the one computed in Sprite and replace it, so it is not
 * accepted.
 */
type SpriteProps = Omit<ComponentProps<"i">, "style">;

/** One frame of a sheet, as wide as its class makes it. */
function Sprite({ sheet, index, className, ...rest }: SpriteProps & { sheet: GameSheet; index: number }) {
  const { x, y, width, height } = frameRect(sheet, index);
  // CSS measures a background position in percent against the room left over: a frame 72 wide at x
  // 144 of a 360 wide sheet is at 144 / 288, or 50%. Without any room the guard gives 0% and
  // avoids dividing by zero.
  const share = (offset: number, room: number) => `${room && (100 * offset) / room}%`;
  const style = {
    backgroundImage: `url("${sheet.src}")`,
    backgroundSize: `${(100 * sheet.width) / width}%`,
    backgroundPosition: `${share(x, sheet.width - width)} ${share(y, sheet.height - height)}`,
  };
  return <i className={classNames(styles.sprite, className)} style={style} {...rest} />;
}

export function BreedSprite({ breed, pose, ...rest }: SpriteProps & { breed: BarkDuelCharacterId; pose: BreedPose }) {
  return <Sprite sheet={BREED_ART[breed]} index={BREED_POSES.indexOf(pose)} {...rest} />;
}

export function Portrait({ breed, ...rest }: SpriteProps & { breed: BarkDuelCharacterId }) {
  return <Sprite sheet={BARK_DUEL_ART.portraits} index={DUEL_CHARACTER_IDS.indexOf(breed)} {...rest} />;
}

export function Token({ token, ...rest }: SpriteProps & { token: DuelToken }) {
  return <Sprite sheet={BARK_DUEL_ART.tokens} index={DUEL_TOKENS.indexOf(token)} {...rest} />;
}
