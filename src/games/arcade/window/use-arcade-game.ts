/*
 * Plays an arcade run on a canvas and tells React only about changes of its outcome or score. Each
 * frame samples the controls, advances the run and then the scraps, and paints the run's current
 * state. The rules supply the score, and the view turns ticks into sounds and scraps and states
 * into pictures. `shown` may lag behind `run.state`, so drawing uses the latter and the page
 * around the canvas the former.
 */
import { useRef, useState } from "react";
import type { GameArtAsset } from "../../kit/art/game-art";
import type { DesktopGameProps } from "../../kit/game-props";
import { useCanvasCompanion } from "../../kit/window/canvas/canvas-companion";
import { useGamePictures } from "../../kit/window/canvas/game-pictures";
import { prepareHiDpiCanvas } from "../../kit/window/canvas/hidpi-canvas";
import { Scraps } from "../../kit/window/canvas/scraps";
import { useCompanionPicture } from "../../kit/window/use-companion-picture";
import { useFrameLoop } from "../../kit/window/use-frame-loop";
import { useGamePause } from "../../kit/window/use-game-pause";
import { useReducedMotion } from "../../kit/window/use-reduced-motion";
import { type TabletopAudioHandle, useTabletopAudio } from "../../kit/window/use-tabletop-audio";
import { ARCADE_STAGE, type ArcadeRules, type ArcadeState } from "../arcade-rules";
import { ArcadeRun } from "../arcade-run";
import { ArcadePainter } from "./arcade-painter";
import { useArcadeControls } from "./use-arcade-controls";

export interface ArcadeFeedback {
  audio: TabletopAudioHandle;
  scraps: Scraps;
}

export interface ArcadeView<State> {
  art: readonly GameArtAsset[];
  /** Makes the events of one tick heard and seen. */
  present(state: State, feedback: ArcadeFeedback): void;
  draw(painter: ArcadePainter, state: State): void;
}

/** Runs an arcade game. `shown` is its record when the score last changed. Spread `frame` and `canvas` on those. */
export function useArcadeGame<State extends ArcadeState>(
  rules: ArcadeRules<State>,
  view: ArcadeView<State>,
  props: DesktopGameProps,
) {
  // Created on the first render only: a seed or difficulty that changes later doesn't reach this
  // run.
  const [run] = useState(() => new ArcadeRun(rules, props.sessionSeed, props.aiDifficulty));
  const [scraps] = useState(() => new Scraps());
  const [shown, setShown] = useState(run.state);
  const [paused, setPaused] = useGamePause(!shown.outcome);
  const reducedMotion = useReducedMotion();
  const audio = useTabletopAudio(reducedMotion);
  const portrait = useCompanionPicture(props.characterImageSrc);
  const companion = useCanvasCompanion();
  // Grows only in frames that are played, so animations that follow `nowMs` stand still during a
  // pause. A restart doesn't set it back.
  const playedMs = useRef(0);
  const pictures = useGamePictures([portrait, ...view.art.map(({ src }) => src)]);
  const controls = useArcadeControls();
  const canvas = useRef<HTMLCanvasElement>(null);
  // Joins outcome and score into one comparable text: without an outcome, the figures 3 and 0 give
  // ",3,0", and after a win "win,3,0".
  const figuresOf = (state: State) => [state.outcome, ...Object.values(rules.score(state))].join();

  function restart(): void {
    run.restart();
    controls.dropDrag();
    setPaused(false);
    // Has to follow `run.restart()`, or the page would go on showing the finished game.
    setShown(run.state);
  }

  function onTick(state: State): void {
    view.present(state, { audio, scraps });
    if (state.outcome) audio.play(state.outcome === "win" ? "match-win" : "match-loss");
  }

  useFrameLoop((elapsedMs) => {
    const input = controls.sample();
    // Nothing is painted in a pause, so the canvas keeps its last picture. The drag is dropped so
    // that play doesn't resume towards an old pointer position.
    if (!input || paused) return controls.dropDrag();

    run.advance(elapsedMs, input, onTick);
    // This notices a change only if `run.state` is a new object by then; a state altered in place
    // would be compared with itself.
    if (figuresOf(run.state) !== figuresOf(shown)) setShown(run.state);
    scraps.advance(elapsedMs);
    playedMs.current += elapsedMs;
    const context = canvas.current && prepareHiDpiCanvas(canvas.current, ARCADE_STAGE.width, ARCADE_STAGE.height);
    // Before the canvas is mounted there is nothing to paint on, but the run has already advanced.
    if (!context) return;
    context.clearRect(0, 0, ARCADE_STAGE.width, ARCADE_STAGE.height);
    const studio = {
      context,
      pictures,
      portrait,
      companion: companion.current,
      nowMs: playedMs.current,
      reducedMotion,
    };
    view.draw(new ArcadePainter(studio), run.state);
    // With reduced motion the scraps still age above and just stay unseen.
    if (!reducedMotion) scraps.draw(context);
  });

  return {
    shown,
    dragHandlers: controls.dragHandlers,
    frame: {
      audio,
      paused,
      portrait,
      onPausedChange: setPaused,
      onRestart: restart,
      settlement: shown.outcome && {
        mode: "solo",
        outcomeForLocalPlayer: shown.outcome,
        score: rules.score(shown),
      },
    },
    canvas: { ...ARCADE_STAGE, ref: canvas },
  };
}
