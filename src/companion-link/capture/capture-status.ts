/** A display that the user may choose to share from. */
export interface CaptureDisplay {
  id: string;
  label: string;
  width: number;
  height: number;
  scaleFactor: number;
  isPrimary: boolean;
}

export type DisplayCapturePhase = "idle" | "armed" | "starting" | "streaming" | "stopping" | "error";

export interface LocalDisplayCaptureStatus {
  phase: DisplayCapturePhase;
  /** Null in "idle" and "error". */
  requestId: string | null;
  display: CaptureDisplay | null;
  /** Set only in "armed". */
  expiresAt: number | null;
  error: string | null;
}

export const IDLE_CAPTURE_STATUS: Readonly<LocalDisplayCaptureStatus> = {
  phase: "idle",
  requestId: null,
  display: null,
  expiresAt: null,
  error: null,
};
