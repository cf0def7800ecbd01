/*
 * Keeps the video chosen for motion capture, its settings and the progress of a run. A chosen file
 * becomes an object URL with duration 0; the video element's metadata then either fills in the
 * duration or has the video refused. Capturing reads frames from that element and adds the
 * resulting clip to the editor as an edit. Every outcome is told through the editor's hints.
 */
import type { DesktopLocale } from "../../../shell/locale";
import { StateStore } from "../../../shell/state-store";
import type { LocaleRow } from "../../../shell/texts";
import { type CaptureSettings, DEFAULT_CAPTURE_SETTINGS } from "../../capture/capture-settings";
import { captureVideoMotion, type MocapProgress } from "../../capture/window/capture-video-motion";
import { videoRefusalTexts } from "../../video-file-texts";
import { pictureAspectOf } from "../editor-state";
import { addClip } from "../edits/clip-edits";
import { hintTexts } from "../texts/hint-texts";
import type { RigEditorModel } from "./rig-editor-model";

/**
 * 512 MiB; a file of exactly this size is still accepted.
 */
const MAX_VIDEO_BYTES = 512 * 1024 * 1024;

interface CaptureDeskState {
  /** Its duration is in seconds, and 0 until it is known. */
  video: { name: string; address: string; duration: number } | null;
  settings: CaptureSettings;
  progress: MocapProgress | null;
}

/** The video that an action is to be captured from, and the settings for that. */
export class CaptureDesk extends StateStore<CaptureDeskState> {
  constructor(private readonly editor: RigEditorModel) {
    super({ video: null, settings: DEFAULT_CAPTURE_SETTINGS, progress: null });
  }

  change(settings: Partial<CaptureSettings>): void {
    this.set({ settings: { ...this.state.settings, ...settings } });
  }

  /**
   * A file that is too large is turned down before anything is released, so the video chosen
   * earlier stays.
   */
  chooseMotionVideo(file: File): void {
    if (file.size > MAX_VIDEO_BYTES) {
      this.editor.tell({ text: hintTexts.videoTooLarge, isFailure: true });
      return;
    }
    // Must come before the new video is set, since releasing revokes whichever address the state
    // holds and then clears it.
    this.releaseVideo();
    this.set({ video: { name: file.name, address: URL.createObjectURL(file), duration: 0 } });
    this.editor.tell({ text: hintTexts.videoChosen });
  }

  /**
   * A stream without a known length reports Infinity, and missing metadata NaN; both are refused
   * like 0. If the video was released in the meantime, the state stays null and no duration is
   * stored.
   */
  noteMetadata({ duration, videoWidth }: HTMLVideoElement): void {
    const { video } = this.state;
    // A codec that isn't supported leaves the sound without a picture.
    if (videoWidth === 0) this.refuseUnreadable();
    else if (!Number.isFinite(duration) || duration <= 0) this.#refuse(videoRefusalTexts.noDuration);
    else this.set({ video: video && { ...video, duration } });
  }

  refuseUnreadable(): void {
    this.#refuse(videoRefusalTexts.unreadable);
  }

  /**
   * An object URL keeps its file reachable until it is revoked, so this has to happen while the
   * address is still in the state. Without a video it is harmless to call.
   */
  releaseVideo(): void {
    if (this.state.video) URL.revokeObjectURL(this.state.video.address);
    this.set({ video: null });
  }

  /** `view` shows the chosen video; the clip is named in `locale`. */
  async captureClipFromVideo(view: HTMLVideoElement, locale: DesktopLocale): Promise<void> {
    const { editor } = this;
    // Taken once at the start, so settings changed during the run apply to the next one.
    const { video, settings } = this.state;
    if (!video) return;
    const hints = {
      started: hintTexts.loadingPoseModel,
      failed: hintTexts.captureFailed,
      canceled: hintTexts.captureCanceled,
    };
    const onProgress = (progress: MocapProgress) => {
      this.set({ progress });
      editor.tell({
        text: hintTexts.analyzingFrame,
        values: { completed: progress.completedFrames, total: progress.totalFrames },
      });
    };
    // The skeleton and aspect are likewise those at the start of the run.
    const figure = { skeleton: editor.state.rig.skeleton, aspect: pictureAspectOf(editor.state) };
    const clip = await editor.run("capturing", hints, (signal) =>
      captureVideoMotion(view, figure, {
        ...settings,
        id: editor.newId("mocap"),
        videoName: video.name,
        locale,
        signal,
        onProgress,
      }),
    );
    // Cleared before the test for a clip, so that a run that ends without one doesn't leave its
    // last progress standing.
    this.set({ progress: null });
    if (!clip) return;
    const { detectedFrameCount: detected, interpolatedFrameCount: interpolated, averageConfidence } = clip.capture;
    // The confidence is a share from 0 to 1, so 0.873 is told as 87.
    editor.edit(addClip(clip), {
      text: hintTexts.captured,
      values: { detected, interpolated, percent: Math.round(averageConfidence * 100) },
    });
    editor.show({ tools: { motionTab: "timeline" } });
  }

  /**
   * Drops the video first, so that a refused file can't be captured from.
   */
  #refuse(text: LocaleRow): void {
    this.releaseVideo();
    this.editor.tell({ text, isFailure: true });
  }
}
