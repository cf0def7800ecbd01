import { ACTION_FRAME_COUNT } from "../../../companions/files/action-override";
import { Thumbnail } from "../../../pet-window/portrait/window/thumbnail";
import type { ActionMedia } from "../action-media";
import styles from "./custom-actions.module.css";
import { useFramePictures } from "./use-frame-pictures";

const FRAME_NUMBERS = Array.from({ length: ACTION_FRAME_COUNT }, (_, index) => index + 1);

function paintCovering(context: CanvasRenderingContext2D, picture: OffscreenCanvas): void {
  const { width, height } = context.canvas;
  const scale = Math.max(width / picture.width, height / picture.height);
  context.setTransform(scale, 0, 0, scale, width / 2, height / 2);
  context.drawImage(picture, -picture.width / 2, -picture.height / 2);
}

/** The ten frames in the order of play. The first `completed` are ticked off. */
export function FilmStrip({ media, completed }: { media: ActionMedia<File> | null; completed: number }) {
  const pictures = useFramePictures(media);
  return (
    <ol aria-hidden className={styles.strip}>
      {FRAME_NUMBERS.map((number) => {
        const picture = pictures[number - 1];
        return (
          <li key={number} data-filled={!!picture} data-done={number <= completed}>
            {picture ? (
              <Thumbnail subject="frame" prepare={() => (context) => paintCovering(context, picture)} />
            ) : (
              number
            )}
          </li>
        );
      })}
    </ol>
  );
}
