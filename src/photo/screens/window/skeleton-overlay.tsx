/*
 * Draws a picture and its recognized skeleton as one SVG whose units are the picture's pixels, so
 * both scale together.
 */
import type { RigBone, SkeletonDefinition } from "../../../rig/skeleton/definition";
import type { Size } from "../../../shell/geometry";
import styles from "./photo-preview.module.css";

/** Bones that hold things or swing clothes say nothing of what was recognized. */
const UNSEEN_BONE = /^(item|weapon|hair|coat|scarf|shield|shoulder|waist)/;

interface SkeletonOverlayProps {
  src: string;
  size: Size;
  skeleton: SkeletonDefinition | null;
  label: string;
}

/** A candidate with its bones stitched over it. */
export function SkeletonOverlay({ src, size: { width, height }, skeleton, label }: SkeletonOverlayProps) {
  // Without a skeleton the list is empty, and the picture appears alone.
  const bones = skeleton?.bones.filter(({ id }) => !UNSEEN_BONE.test(id)) ?? [];
  // Bind positions are fractions of the picture: 0.25 at a width of 800 gives 200.
  const place = ({ bindX, bindY }: RigBone) => `${bindX * width} ${bindY * height}`;
  const seams = bones.flatMap((bone) => {
    // Looked up among the visible bones only, so a bone whose parent is hidden gets a joint but no
    // seam.
    const parent = bones.find(({ id }) => id === bone.parentId);
    return parent ? [`M${place(parent)}L${place(bone)}`] : [];
  });
  // `h0` is a line of no length, which shows as a dot only with round or square line caps.
  return (
    <svg role="img" aria-label={label} viewBox={`0 0 ${width} ${height}`} className={styles.overlay}>
      <image href={src} width={width} height={height} />
      <path d={seams.join("")} className={styles.seams} />
      <path d={bones.map((bone) => `M${place(bone)}h0`).join("")} className={styles.joints} />
    </svg>
  );
}
