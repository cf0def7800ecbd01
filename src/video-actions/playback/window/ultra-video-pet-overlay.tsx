import { useEffect, useEffectEvent, useRef, useState } from "react";
import { menuChannels } from "../../../companions/channels";
import { takesSpaceKey } from "../../../pet-window/behavior/window/key-targets";
import { formatMessage } from "../../../shell/texts";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { classNames } from "../../../ui/class-names";
import { Notices } from "../../../ui/notice";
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

function useOnce(callback: (() => void) | undefined): () => void {
  const wasCalled = useRef(false);
  return () => {
    if (wasCalled.current) return;
    wasCalled.current = true;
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
  const { action, desktopInteraction = false, showStopButton = true } = props;
  const messages = useLocalizedMessages(videoTexts);
  const [hasFailed, setFailed] = useState(false);
  const windowHandling = useWindowHandling();
  const end = useOnce(props.onEnded);
  const close = useOnce(props.onClose);
  useOverlayKeys(close);

  return (
    <section
      className={classNames(styles.overlay, props.className)}
      aria-label={formatMessage(messages.region, { name: action.displayName })}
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
        canvasClassName="ultra-video-pet-overlay__canvas"
        ariaLabel={formatMessage(messages.canvas, { name: action.displayName })}
        onEnded={end}
        onRenderError={(error) => {
          setFailed(true);
          props.onPlaybackError?.(action, error);
        }}
      />
      {hasFailed && <Notices className={styles.failure} error={messages.actionFailed} />}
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

/** Plays one video action over the whole of its container. Another action, trim or loop starts afresh. */
export function UltraVideoPetOverlay<Action extends PlayableVideoAction>({
  action,
  ...rest
}: OverlayProps<Action | null>) {
  return action && <PlayingAction key={playbackKey(action)} action={action} {...rest} />;
}
