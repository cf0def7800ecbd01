import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { menuChannels } from "../../../companions/channels";
import { takesSpaceKey } from "../../../pet-window/behavior/window/key-targets";
import { formatMessage } from "../../../shell/texts";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { classNames } from "../../../ui/class-names";
import { Notices } from "../../../ui/notice";
import { actionNameIn } from "../../records/action-name";
import { videoTexts } from "../video-texts";
import { ChromaKeyVideoCanvas } from "./chroma-key-video-canvas";
import styles from "./ultra-video-pet-overlay.module.css";
import { takeClicks, useWindowHandling } from "./use-window-handling";

/** What the overlay reads of a video action. */
export interface PlayableVideoAction {
  actionId: string;
  displayName: string;
  runtimeAsset: { videoUrl: string };
  trim: { startSeconds: number; endSeconds: number };
  loop: boolean;
}

interface OverlayProps<Action> {
  action: Action;
  /** Another number plays the same action from its start. */
  take?: number;
  /** Set while nobody can see it. */
  paused?: boolean;
  /** Each of the two is called at most once for an action. */
  onEnded?(): void;
  onClose?(): void;
  onPlaybackError?(action: NonNullable<Action>, error: Error): void;
  className?: string;
  /** The overlay drags the pet window and opens its menu. */
  desktopInteraction?: boolean;
  showStopButton?: boolean;
}

function playbackKey({ actionId, runtimeAsset, trim, loop }: PlayableVideoAction): string {
  return [actionId, runtimeAsset.videoUrl, trim.startSeconds, trim.endSeconds, loop ? "loop" : "once"].join(":");
}

function useOnceFor(playback: string, callback: (() => void) | undefined): () => void {
  const call = useMemo(() => ({ wasMade: false }), [playback]);
  return () => {
    if (call.wasMade) return;
    call.wasMade = true;
    callback?.();
  };
}

function useOverlayKeys(close: () => void): void {
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    if (event.repeat || event.defaultPrevented) return;
    if (event.code === "Space" && !takesSpaceKey(event.target)) {
      event.preventDefault();
      takeClicks();
      bridgeFor(menuChannels).showSpaceMenu();
    } else if (event.code === "Escape") {
      event.preventDefault();
      close();
    }
  });
  useEffect(() => {
    addEventListener("keydown", onKeyDown);
    return () => removeEventListener("keydown", onKeyDown);
  }, []);
}

function PlayingAction<Action extends PlayableVideoAction>(props: OverlayProps<Action>) {
  const { action, take, paused, desktopInteraction = false, showStopButton = true } = props;
  const messages = useLocalizedMessages(videoTexts);
  const names = { name: actionNameIn(useDesktopI18n().locale, action) };
  const playback = `${take}:${playbackKey(action)}`;
  const [failedPlayback, setFailedPlayback] = useState<string | null>(null);
  const windowHandling = useWindowHandling();
  const end = useOnceFor(playback, props.onEnded);
  const close = useOnceFor(playback, props.onClose);
  useOverlayKeys(close);

  return (
    <section
      className={classNames(styles.overlay, props.className)}
      aria-label={formatMessage(messages.region, names)}
      data-desktop-interaction={desktopInteraction}
      data-action-id={action.actionId}
      data-loop={action.loop}
      {...(desktopInteraction && windowHandling)}
    >
      <ChromaKeyVideoCanvas
        src={action.runtimeAsset.videoUrl}
        trimStart={action.trim.startSeconds}
        trimEnd={action.trim.endSeconds}
        loop={action.loop}
        autoPlay
        closeUp
        take={take}
        paused={paused}
        canvasClassName="ultra-video-pet-overlay__canvas"
        ariaLabel={formatMessage(messages.canvas, names)}
        onEnded={end}
        onRenderError={(error) => {
          setFailedPlayback(playback);
          props.onPlaybackError?.(action, error);
        }}
      />
      {failedPlayback === playback && <Notices className={styles.failure} error={messages.actionFailed} />}
      {showStopButton && (
        <Button
          className={styles.stop}
          size="small"
          aria-label={messages.stop}
          title={messages.stopHint}
          onClick={close}
        >
          ■
        </Button>
      )}
    </section>
  );
}

/**
 * Plays one video action over the whole of its container. Another action, trim or loop starts afresh, and the
 * last frame stays up until it has.
 */
export function UltraVideoPetOverlay<Action extends PlayableVideoAction>({
  action,
  ...rest
}: OverlayProps<Action | null>) {
  return action && <PlayingAction action={action} {...rest} />;
}
