/*
 * Runs a solo match on a canvas within the game frame. The frame loop hands the elapsed time to a
 * fixed-step clock; each step replaces the match's state, lets the view follow the change and
 * plays the sounds, after which a single picture is drawn. React does not notice those changes:
 * the hearts, the time and the result are rendered from a separate snapshot, which a step renews
 * when needed.
 */
import { useRef, useState } from "react";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import { FixedStepClock, STEP_MS } from "../../kit/fixed-step-clock";
import type { DesktopGameProps } from "../../kit/game-props";
import { matchSeed } from "../../kit/match-seed";
import { formatMinutesLeft, secondsLeft } from "../../kit/time-left";
import { useCanvasCompanion } from "../../kit/window/canvas/canvas-companion";
import { useGamePictures } from "../../kit/window/canvas/game-pictures";
import { prepareHiDpiCanvas } from "../../kit/window/canvas/hidpi-canvas";
import { GameCanvas } from "../../kit/window/game-canvas";
import { GameFrame, type GameResult, ScoreSlot } from "../../kit/window/game-frame";
import { useFrameLoop } from "../../kit/window/use-frame-loop";
import { useGamePause } from "../../kit/window/use-game-pause";
import { useReducedMotion } from "../../kit/window/use-reduced-motion";
import { useTabletopAudio } from "../../kit/window/use-tabletop-audio";
import { HERO_SPRITES } from "../bomber-acting";
import { BOMBER_ART, BOMBER_STAGE } from "../bomber-art";
import { BOMBER_LABELS } from "../bomber-phrases";
import { stepBomberState } from "../bomber-rules";
import { BOMBER_TONES } from "../bomber-sounds";
import { type BomberPlayer, createBomberState } from "../bomber-state";
import { BOMBER_TEXTS } from "../bomber-texts";
import { bomberSettlement, heartsLostBy, livesOf } from "../verdict";
import { BomberView } from "./bomber-view";
import { useBomberKeys } from "./use-bomber-keys";

/**
 * Zero lives give an empty string and therefore the dash. The count must not be negative, since
 * repeat throws then.
 */
const hearts = (lives: number) => "♥".repeat(lives) || "–";

const describeHeroChip = ({ bombCapacity, flameRange, shieldCharges }: BomberPlayer) =>
  `💣${bombCapacity} 🔥${flameRange}${shieldCharges > 0 ? ` 🛡️${shieldCharges}` : ""}`;

/** The companion against two toy bombers in the playroom. */
export function BomberGame({ characterImageSrc, sessionSeed, aiDifficulty }: DesktopGameProps) {
  const words = useLocalizedMessages(BOMBER_TEXTS);
  const isCalm = useReducedMotion();
  const audio = useTabletopAudio(isCalm);
  const keys = useBomberKeys();
  const pictures = useGamePictures([BOMBER_ART.playroom.src, BOMBER_ART.things.src, characterImageSrc]);
  const companion = useCanvasCompanion(HERO_SPRITES);
  const canvas = useRef<HTMLCanvasElement>(null);

  // State, view and clock are made together, so a new match inherits neither flying scraps nor
  // time left over in the clock.
  const newMatch = (index: number) => ({
    index,
    state: createBomberState("solo", matchSeed(sessionSeed, index)),
    view: new BomberView(pictures),
    clock: new FixedStepClock({ stepMs: STEP_MS }),
  });
  // The frames change the match in place; the page follows only when something that it shows has changed.
  const [match, setMatch] = useState(() => newMatch(0));
  // The state that the page was last rendered from; it may lag behind match.state.
  const [shown, setShown] = useState(match.state);
  const isOver = shown.phase === "round-over";
  const [paused, setPaused] = useGamePause(!isOver);

  // Both the match and the snapshot have to be replaced, or the page would go on showing the old
  // result. Clearing the keys keeps a key held at the end from steering the new match.
  function restart() {
    const next = newMatch(match.index + 1);
    setMatch(next);
    setShown(next.state);
    setPaused(false);
    keys.clear();
  }

  // Reads match.state afresh on each call, so that several steps within one frame build on each
  // other.
  function step() {
    const before = match.state;
    const state = stepBomberState(
      before,
      STEP_MS,
      { p1: keys.readBomberKeys() },
      getAiDifficultyProfile(aiDifficulty).skill,
    );
    match.state = state;
    match.view.follow(before, state);
    for (const { type } of state.events) {
      if (type !== "round-over") audio.playTones(type, BOMBER_TONES[type]);
      else {
        // Yields the sounds "match-win", "match-loss" or "round-draw".
        const outcome = bomberSettlement(state).outcomeForLocalPlayer;
        audio.play(outcome === "draw" ? "round-draw" : `match-${outcome}`);
      }
    }
    // Without an event the page is rendered again only when the displayed second changes, not on
    // each step. A new value on the page that changes at other times would need its own condition
    // here.
    if (state.events.length > 0 || secondsLeft(state.remainingMs) !== secondsLeft(before.remainingMs)) setShown(state);
  }

  // Without a canvas the drawing is skipped, but the match still advances.
  useFrameLoop((elapsedMs) => {
    if (!paused) match.clock.advance(elapsedMs, step);
    const context = canvas.current && prepareHiDpiCanvas(canvas.current, BOMBER_STAGE.width, BOMBER_STAGE.height);
    // The view is a plain object that outlives many renders, so it receives the current settings
    // before each picture.
    Object.assign(match.view, { isCalm, companion: companion.current, heroSrc: characterImageSrc });
    // A pause passes 0, which freezes the effects while the picture is still drawn. The limit of
    // 100 ms keeps them from leaping ahead after a long gap between frames.
    if (context) match.view.renderBomberFrame(context, match.state, paused ? 0 : Math.min(100, elapsedMs));
  });

  const hero = shown.players[0]!;
  // These are the sums that judgeOnTimeout compares, so the detail explains the verdict.
  const lost = { mine: heartsLostBy(shown, "heroes"), theirs: heartsLostBy(shown, "rivals") };
  // The title is null until the round is over. After a knockout with time left the detail is
  // false, because the hearts lost did not decide it.
  const result: GameResult = {
    title: shown.resultMessage,
    detail: shown.remainingMs === 0 && formatMessage(words.heartsLost, lost),
  };
  return (
    <GameFrame
      game="bomber"
      cloth="scarf"
      data-testid="bomber-game"
      audio={audio}
      portrait={characterImageSrc}
      paused={paused}
      onPausedChange={setPaused}
      onRestart={restart}
      settlement={isOver ? bomberSettlement(shown) : null}
      result={result}
      status={
        <>
          <ScoreSlot
            cloth="honey"
            portrait={characterImageSrc}
            label={describeHeroChip(hero)}
            value={hearts(hero.lives)}
            title={words.kit}
          />
          <ScoreSlot label={BOMBER_LABELS.time} value={formatMinutesLeft(shown.remainingMs)} steady />
          <ScoreSlot cloth="plum" label={BOMBER_LABELS.aiTeam} value={hearts(livesOf(shown, "rivals"))} />
        </>
      }
      hints={[
        { keys: ["W", "A", "S", "D"], label: words.move },
        { keys: ["F"], label: words.dropBomb },
        { label: BOMBER_LABELS.advice },
      ]}
    >
      <GameCanvas ref={canvas} {...BOMBER_STAGE} aria-label={BOMBER_LABELS.stage} data-testid="bomber-game-canvas" />
    </GameFrame>
  );
}
