import { CLAW_SPRITES } from "../../kit/art/claw-art";
import { frameRect } from "../../kit/art/game-art";
import { clawToyOf } from "../toys";

/** A toy of the catalogue, as large as its class makes it. */
export function ToyPicture({ definitionId, className }: { definitionId: string; className?: string }) {
  const { assetFrame, displayName } = clawToyOf(definitionId);
  const { src, width, height } = CLAW_SPRITES.toys;
  const frame = frameRect(CLAW_SPRITES.toys, assetFrame);
  return (
    <svg
      role="img"
      aria-label={displayName}
      className={className}
      viewBox={`${frame.x} ${frame.y} ${frame.width} ${frame.height}`}
    >
      <image href={src} width={width} height={height} />
    </svg>
  );
}
