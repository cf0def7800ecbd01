import { type ReactNode, useEffect, useRef } from "react";
import styles from "./hoop.module.css";

interface HoopProps {
  stream: MediaStream | null;
  label: string;
  /** A tag at the lower rim. */
  badge?: ReactNode;
  /** Shown on the bare cloth while there is no stream. */
  children?: ReactNode;
}

/** The shared circle, stretched in an embroidery hoop. */
export function Hoop({ stream, label, badge, children }: HoopProps) {
  const video = useRef<HTMLVideoElement>(null);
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
      {!stream && (
        <div role="status" className={styles.cloth}>
          {children}
        </div>
      )}
      {badge && <div className={styles.tag}>{badge}</div>}
    </div>
  );
}
