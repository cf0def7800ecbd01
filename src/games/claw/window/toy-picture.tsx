import { frameRect } from "../../kit/art/game-art";
import { CLAW_SPRITES } from "../claw-art";
import { clawToyOf } from "../toys";

interface ToyPictureProps {
  definitionId: string;
  /** The toy's name, if not in simplified Chinese. */
  label?: string;
  className?: string;
}

/** A toy of the catalog, as large as its class makes it. */
export function ToyPicture({ definitionId, label, className }: ToyPictureProps) {
  const { assetFrame, displayName } = clawToyOf(definitionId);
  const { src, width, height } = CLAW_SPRITES.toys;
  const frame = frameRect(CLAW_SPRITES.toys, assetFrame);
  return (
    <svg
      role="img"
      aria-label={label ?? displayName}
      className={className}
      viewBox={`${frame.x} ${frame.y} ${frame.width} ${frame.height}`}
    >
      <image href={src} width={width} height={height} />
    </svg>
  );
}
