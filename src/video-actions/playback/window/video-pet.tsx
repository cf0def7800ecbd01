import { type Ref, useEffect, useImperativeHandle, useRef, useState } from "react";
import type { CharacterProject } from "../../../character/project/character-project";
import { characterFileChannels, menuChannels, presenceChannels } from "../../../companions/channels";
import { CompanionBubble } from "../../../pet-window/bubble/window/companion-bubble";
import { measureSurface, stageSizeAt } from "../../../pet-window/canvas/render-surface";
import { STAGE_HEIGHT } from "../../../pet-window/canvas/stage";
import { captureFrameImage } from "../../../pet-window/canvas/window/capture-frame-image";
import type { PetCanvasHandle } from "../../../pet-window/canvas/window/pet-canvas";
import { logFor } from "../../../shell/log";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { displayClock } from "../../../shell/window/display-clock";
import { useStore } from "../../../shell/window/use-store";
import { videoPackChannels, videoPlaybackChannels } from "../../channels";
import { shownVideo, VideoCompanion } from "../video-companion";
import { videoTexts } from "../video-texts";
import { ChromaKeyScreen } from "./chroma-key-screen";
import { RepairSign } from "./repair-sign";
import { UltraVideoPetOverlay } from "./ultra-video-pet-overlay";
import styles from "./video-pet.module.css";

const log = logFor("video");

interface VideoPetProps {
  ref: Ref<PetCanvasHandle>;
  /** Only the first one counts; later ones are heard from the main process. */
  project: CharacterProject;
  scale: number;
  isLively: boolean;
  /** Set while nobody can see the window. */
  paused: boolean;
  /** A game has the window, and with it the keys. */
  isAway: boolean;
}

const CHANNELS = { ...characterFileChannels, ...menuChannels, ...videoPackChannels, ...videoPlaybackChannels };

/**
 * Returns the canvas on which the video plays, or the whole frame on a larger one while the companion is so small that
 * it would look coarse in a game. The frame is taken at the call: the video may be gone soon after.
 */
async function drawPortrait(canvas: HTMLCanvasElement, video: HTMLVideoElement): Promise<HTMLCanvasElement> {
  if (canvas.height >= STAGE_HEIGHT) return canvas;
  const size = { width: (STAGE_HEIGHT * video.videoWidth) / video.videoHeight, height: STAGE_HEIGHT };
  const screen = new ChromaKeyScreen(Object.assign(document.createElement("canvas"), size));
  const isDrawn = await screen.draw(video).catch((error) => log.warn("The portrait stays small:", error));
  return isDrawn ? screen.canvas : canvas;
}

/** A companion that is made of videos, on the desktop. */
export function VideoPet({ ref, project, scale, isLively, paused, isAway }: VideoPetProps) {
  const words = useLocalizedMessages(videoTexts);
  const [companion] = useState(() => new VideoCompanion(bridgeFor(CHANNELS), project, displayClock));
  useEffect(() => companion.start(), [companion]);
  const state = useStore(companion);
  const { action, take, canStop } = shownVideo(state, isLively);

  const stage = useRef<HTMLDivElement>(null);
  useImperativeHandle(ref, () => ({
    async captureGameAvatar() {
      const canvas = stage.current?.querySelector("canvas");
      const video = stage.current?.querySelector("video");
      return canvas && video ? captureFrameImage(await drawPortrait(canvas, video)) : null;
    },
  }));

  // The stage keeps its proportions, so the last frame looks right at the new size until the next one is drawn.
  useEffect(() => {
    bridgeFor(presenceChannels).petRenderSurfaceReady({
      scale,
      ...measureSurface(stageSizeAt(scale), devicePixelRatio),
    });
  }, [scale]);

  if (isAway) return null;
  return (
    <div ref={stage} className={styles.stage} style={stageSizeAt(scale)} data-desktop-character-mode="ultra-video">
      <UltraVideoPetOverlay
        action={action}
        take={take}
        paused={paused}
        desktopInteraction
        showStopButton={canStop}
        onEnded={companion.rest}
        onClose={companion.rest}
        onPlaybackError={companion.reportFailure}
      />
      {!action && state.isLoaded && <RepairSign />}
      <CompanionBubble notice={state.notice && words[state.notice]} />
    </div>
  );
}
