import { type Ref, useCallback, useImperativeHandle, useLayoutEffect, useRef, useState } from "react";
import type { SpriteFacing } from "../../../character/sprites/sprite-frames";
import { presenceChannels } from "../../../companions/channels";
import type { AnimationState } from "../../../rig/clips/clip";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { canvasTexts } from "../canvas-texts";
import type { PetInteraction } from "../pointer-gestures";
import { stageSizeAt } from "../render-surface";
import { CanvasDriver, type RigResolution } from "./canvas-driver";
import type { CharacterLook } from "./character-look";
import styles from "./pet-canvas.module.css";
import { usePointerGestures } from "./use-pointer-gestures";

export interface PetCanvasHandle {
  /** The character standing idle, as an image URL, as soon as it is drawn; null when it can't be. */
  captureGameAvatar(): Promise<string | null>;
}

export interface PetCanvasProps {
  ref?: Ref<PetCanvasHandle>;
  engine: AnimationEngine;
  /** Each new object is loaded as a new look. Null while there is nothing to draw. */
  look: CharacterLook | null;
  /** A state whose sprites are loaded before it is played. */
  preloadSpriteState?: AnimationState | null;
  scale?: number;
  /** Set while nobody can see the canvas. */
  paused?: boolean;
  locomotionFacing?: SpriteFacing;
  /** Screen pixels a second at which the window is walked along. */
  locomotionSpeed?: number;
  /** This and `desktopWindowInteraction` are for the pet window itself; a preview switches them off. */
  reportSurfaceReady?: boolean;
  desktopWindowInteraction?: boolean;
  /** Tells whether the look waits for pictures before it can be shown. Its limbs and its actions may come later. */
  onAssetLoadingChange?(loading: boolean): void;
  onRigResolved?(resolution: RigResolution): void | Promise<void>;
  onInteraction?(interaction: PetInteraction): void;
}

function inspectionAttributes(look: CharacterLook) {
  return {
    "data-sprite-pack": look.spritePackManifestSrc ? "enabled" : "disabled",
    "data-costume": look.templateCostumeId,
    "data-hairstyle": look.templateHairstyle?.id,
    "data-accessory": look.templateAccessory?.id,
    "data-eyewear": look.templateEyewear?.id ?? "none",
    "data-eyewear-frame-color": look.templateEyewear?.frameColor,
    "data-eyewear-lens-color": look.templateEyewear?.lensColor,
  };
}

/** Draws the character that an engine moves, and turns the mouse over it into interactions. */
export function PetCanvas(props: PetCanvasProps) {
  const {
    ref,
    engine,
    look,
    scale = 1,
    paused = false,
    locomotionFacing,
    locomotionSpeed = 0,
    preloadSpriteState,
  } = props;
  const words = useLocalizedMessages(canvasTexts);
  const [canvas, setCanvas] = useState<HTMLCanvasElement | null>(null);
  const [driver, setDriver] = useState<CanvasDriver | null>(null);

  const latest = useRef(props);
  useLayoutEffect(() => {
    latest.current = props;
  });

  useLayoutEffect(() => {
    if (!canvas) return;
    const created = new CanvasDriver(canvas, engine, latest.current.scale ?? 1, {
      onSurfaceReady(report) {
        if (latest.current.reportSurfaceReady ?? true) bridgeFor(presenceChannels).petRenderSurfaceReady(report);
      },
      onAssetLoadingChange: (loading) => latest.current.onAssetLoadingChange?.(loading),
      onRigResolved: (resolution) => latest.current.onRigResolved?.(resolution),
    });
    setDriver(created);
    return () => {
      created.dispose();
      setDriver(null);
    };
  }, [canvas, engine]);

  // Layout effects, so that the very next frame shows a change.
  useLayoutEffect(() => void (look && driver?.setLook(look)), [driver, look]);
  useLayoutEffect(
    () => void (preloadSpriteState && driver?.preloadSprites(preloadSpriteState)),
    [driver, preloadSpriteState],
  );
  useLayoutEffect(() => driver?.setScale(scale), [driver, scale]);
  useLayoutEffect(() => driver?.setPaused(paused), [driver, paused]);
  useLayoutEffect(
    () => driver?.setLocomotion({ facing: locomotionFacing, speed: locomotionSpeed / scale, marching: "front" }),
    [driver, locomotionFacing, locomotionSpeed, scale],
  );
  useImperativeHandle(ref, () => ({ captureGameAvatar: async () => driver?.captureGameAvatar() ?? null }), [driver]);

  const onInteraction = useCallback((interaction: PetInteraction) => latest.current.onInteraction?.(interaction), []);
  const mouseHandlers = usePointerGestures(props.desktopWindowInteraction ?? true, onInteraction);

  if (!look) return <div className={styles.placeholder}>{words.loadingPet}</div>;
  return (
    <canvas
      ref={setCanvas}
      className={styles.canvas}
      style={stageSizeAt(scale)}
      aria-label={words.animationCanvas}
      data-sprite-preload-state={preloadSpriteState}
      {...inspectionAttributes(look)}
      {...mouseHandlers}
    />
  );
}
