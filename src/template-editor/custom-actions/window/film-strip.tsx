/*
 * Draws the numbered strip of small pictures above the settings of a new action. Two hooks supply
 * the pictures, one from the chosen media and one from the companion's poses, and each place
 * prefers the frame. A place for which neither has a picture yet shows its number alone.
 */
import { ACTION_FRAME_COUNT } from "../../../companions/files/action-override";
import { Thumbnail } from "../../../pet-window/portrait/window/thumbnail";
import type { AnimationState } from "../../../rig/clips/clip";
import type { ActionMedia } from "../action-media";
import styles from "./custom-actions.module.css";
import { useFramePictures } from "./use-frame-pictures";
import { usePoses } from "./use-poses";

const FRAME_NUMBERS = Array.from({ length: ACTION_FRAME_COUNT }, (_, index) => index + 1);

function paintCovering(context: CanvasRenderingContext2D, picture: OffscreenCanvas): void {
  const { width, height } = context.canvas;
  // The larger ratio fills the canvas and lets the rest hang over. A picture of 400 by 200 on a
  // canvas of 100 by 100 gets a scale of 0.5, is drawn 200 by 100 and loses 50 pixels on the left
  // and on the right.
  const scale = Math.max(width / picture.width, height / picture.height);
  // Moves the origin to the middle of the canvas and replaces any earlier transform, so repeated
  // painting does not add up.
  context.setTransform(scale, 0, 0, scale, width / 2, height / 2);
  context.imageSmoothingQuality = "high";
  context.drawImage(picture, -picture.width / 2, -picture.height / 2);
}

interface FilmStripProps {
  media: ActionMedia<File> | null;
  completed: number;
  /** The action that the frames are for. */
  state: AnimationState;
}

/**
 * Shows the ten frames in the order of play, with the companion's own pose in the place of a missing one. The first
 * `completed` are ticked off.
 */
export function FilmStrip({ media, completed, state }: FilmStripProps) {
  const frames = useFramePictures(media);
  const poses = usePoses(state);
  return (
    <ol aria-hidden className={styles.strip}>
      {FRAME_NUMBERS.map((number) => {
        // Numbers count from 1 and the lists from 0.
        const frame = frames[number - 1];
        const picture = frame ?? poses.pictures[number - 1];
        return (
          <li key={number} data-filled={!!frame} data-done={number <= completed}>
            {picture && (
              <Thumbnail
                subject={frame ? "frame" : `pose of ${poses.state}`}
                prepare={() => (context) => paintCovering(context, picture)}
              />
            )}
            {!frame && <span>{number}</span>}
          </li>
        );
      })}
    </ol>
  );
}
