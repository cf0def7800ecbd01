/*
 * Draws the desktop companion and swaps it for a game board while a game session exists. One
 * animation engine is created per mounted window and handed to the project, behaviour, canvas and
 * speech bubble, so all of them act on the same state. The project yields a mode and a look: the
 * mode decides whether rig actions, video playback and desktop games apply, and the look feeds the
 * canvas and the window's shape. Scale, behaviour mode and visibility arrive through the bridge
 * and steer size, automatic behaviour and pausing.
 */
import { lazy, Suspense, useEffect, useRef, useState } from "react";
import type { CharacterProjectMode } from "../../character/project/character-project";
import { characterModeCapabilities } from "../../character/project/mode-capabilities";
import { menuChannels, presenceChannels } from "../../companions/channels";
import { WALKING_SPEED } from "../../pet-window/behavior/arrow-walk";
import { usePetBehavior } from "../../pet-window/behavior/window/use-pet-behavior";
import { CompanionBubble } from "../../pet-window/bubble/window/companion-bubble";
import { PetCanvas, type PetCanvasHandle } from "../../pet-window/canvas/window/pet-canvas";
import { useWindowShape } from "../../pet-window/canvas/window/use-window-shape";
import { createPetEngine } from "../../pet-window/pet-engine";
import type { RigRefiner } from "../../pet-window/project/window/pet-project-store";
import { usePetProject } from "../../pet-window/project/window/use-pet-project";
import { shellChannels } from "../../shell/channels";
import { bridgeFor } from "../../shell/window/bridge-access";
import { displayClock } from "../../shell/window/display-clock";
import { usePushedValue } from "../../shell/window/use-pushed-value";
import { GameBoard } from "./game-board";
import styles from "./pet-window.module.css";
import { useDesktopGame } from "./use-desktop-game";
import { useTriggeredAnimation } from "./use-triggered-animation";

/**
 * React's lazy expects a module with a default export, so the named export is wrapped in one. The
 * import starts when the component is first rendered, so a character without video actions does
 * not load it from here.
 */
const VideoPet = lazy(async () => ({
  default: (await import("../../video-actions/playback/window/video-pet")).VideoPet,
}));

/**
 * Defined outside the component so that its identity stays the same across renders. Both modules
 * are imported only when a rig is to be refined. The release sits in finally, which runs after
 * success and failure alike and passes the refined rig or the error on unchanged.
 */
const refineRig: RigRefiner = async (picture, rig) => {
  const { refinePhotoRigDocument } = await import("../../photo/person/window/automatic-rigging");
  const { vision } = await import("../../photo/vision/window/vision");
  // This page stays open for days, and needs the models once.
  return refinePhotoRigDocument(picture, rig).finally(vision.release);
};

/** F2 opens the window in which a character of this kind is adjusted. */
function useAdjustKey(mode: CharacterProjectMode | undefined): void {
  useEffect(() => {
    // Without a mode no listener is added. PetWindow passes undefined during a game, which removes
    // the earlier listener through the effect's cleanup and leaves F2 to the board.
    if (!mode) return;
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key !== "F2") return;
      event.preventDefault();
      const { openRigEditor, openImportWindow } = bridgeFor(menuChannels);
      if (mode === "photo-rig") openRigEditor();
      else openImportWindow();
    };
    addEventListener("keydown", onKeyDown);
    return () => removeEventListener("keydown", onKeyDown);
  }, [mode]);
}

/** The companion on the desktop: what the transparent pet window shows. */
export function PetWindow() {
  const presence = bridgeFor(presenceChannels);
  const shell = bridgeFor(shellChannels);
  // The initialiser is passed as a function so that it runs for the first render only; a bare call
  // would build a fresh engine on every render.
  const [engine] = useState(() => createPetEngine(displayClock));
  const { project, look, isStandIn, resolveRig } = usePetProject(engine, refineRig);
  const mode = project?.mode;
  const { rigActions, videoActions } = characterModeCapabilities(mode);
  const scale = usePushedValue(presence.getPetScale, presence.onPetScaleChanged, 1);
  const behaviorMode = usePushedValue(presence.getPetBehaviorMode, presence.onPetBehaviorModeChanged, "lively");
  const isInSight = usePushedValue(shell.isPetInSight, shell.onPetSightChanged, true);
  // Shared by the rig canvas and the video player. useDesktopGame reads it at the start of a game
  // to capture the player's picture, and gets undefined if neither has filled it.
  const canvas = useRef<PetCanvasHandle>(null);
  const game = useDesktopGame(mode, canvas);
  const isPlaying = game.session !== null;

  // Quiet mode switches off only the automatic part, while a game, or a character without rig
  // actions, disables the behaviour as a whole.
  const { handleInteraction, triggerAnimation, wake, facing, isTravelling } = usePetBehavior(engine, {
    enabled: rigActions && !isPlaying,
    automaticBehaviorEnabled: behaviorMode !== "quiet",
  });
  // Awake also when it comes into sight: it may have waited for long, and hidden, for the user to sign in.
  useEffect(() => {
    if (look && isInSight) wake();
  }, [look, isInSight, wake]);
  // Compared with false on purpose: an undefined value counts as visible here and does not hold
  // actions back. During a game they wait too, since the companion is hidden.
  useTriggeredAnimation(triggerAnimation, isInSight === false || isPlaying);
  useAdjustKey(isPlaying ? undefined : mode);
  useWindowShape(look, scale);
  // Like the other hooks, this effect has to stay above the early return below, because React
  // needs the same hooks in the same order on every render.
  useEffect(() => {
    if (isStandIn) bridgeFor(menuChannels).reportMissingCharacter();
  }, [isStandIn]);

  // Nothing before the size is known, or the companion would be seen to jump to it.
  if (scale === undefined) return null;
  return (
    <>
      {/* Only hidden during a game: a canvas that is taken away frees its character, and would have to cut it anew. */}
      <div className={styles.window} hidden={isPlaying}>
        {look && (
          <PetCanvas
            ref={canvas}
            engine={engine}
            look={look}
            scale={scale}
            paused={isInSight === false || isPlaying}
            locomotionFacing={facing}
            locomotionSpeed={isTravelling ? WALKING_SPEED : 0}
            onRigResolved={resolveRig}
            onInteraction={handleInteraction}
          />
        )}
        {rigActions && !isPlaying && <CompanionBubble engine={engine} />}
        {project && videoActions && (
          <Suspense>
            <VideoPet
              ref={canvas}
              project={project}
              scale={scale}
              isLively={behaviorMode !== "quiet"}
              paused={isInSight === false}
              isAway={isPlaying}
            />
          </Suspense>
        )}
      </div>
      {game.session && <GameBoard session={game.session} onExit={game.exit} />}
    </>
  );
}
