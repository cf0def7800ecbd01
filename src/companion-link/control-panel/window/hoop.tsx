import { type ReactNode, useEffect, useRef } from "react";
import { useBlankPicture } from "../../live-video/window/use-blank-picture";
import styles from "./hoop.module.css";

interface HoopProps {
  stream: MediaStream | null;
  label: string;
  /** A tag at the lower rim. */
  badge?: ReactNode;
  /** Shown on the bare cloth while there is no stream. */
  children?: ReactNode;
  /** Shown on the bare cloth while the stream has no companion to show. Without it, the blank picture is. */
  absence?: ReactNode;
}

/** The shared circle, stretched in an embroidery hoop. */
export function Hoop({ stream, label, badge, children, absence }: HoopProps) {
  const video = useRef<HTMLVideoElement>(null);
  const isBlank = useBlankPicture(video, absence ? stream : null);
  useEffect(() => {
    const element = video.current!;
    element.srcObject = stream;
    // It is refused only when the stream has been replaced meanwhile.
    if (stream) element.play().catch(() => {});
    return () => {
      element.srcObject = null;
    };
  }, [stream]);
  return (
    <div className={styles.hoop}>
      <video ref={video} aria-label={label} hidden={!stream} muted playsInline disablePictureInPicture />
      {(!stream || isBlank) && (
        <div role="status" className={styles.cloth}>
          {stream ? absence : children}
        </div>
      )}
      {badge && <div className={styles.tag}>{badge}</div>}
    </div>
  );
}
