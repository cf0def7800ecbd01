import { type ComponentProps, useState } from "react";
import { classNames } from "../../../ui/class-names";
import { type GameSheet, type GameStrip, stripFrameAt } from "../../kit/art/game-art";
import { useFrameLoop } from "../../kit/window/use-frame-loop";
import styles from "./sprites.module.css";
import { usePace } from "./use-pace";

interface SheetFrameProps extends ComponentProps<"span"> {
  sheet: GameSheet;
  index: number;
}

/** One frame of a sheet of one row. It fills its parent, unless a class gives it another box. */
export function SheetFrame({ sheet, index, className, ...rest }: SheetFrameProps) {
  return (
    <span
      aria-hidden="true"
      className={classNames(styles.frame, className)}
      data-tabletop-asset={sheet.id}
      data-frame-index={index}
      {...rest}
    >
      {/* Decoded before it is painted, so that one strip follows another without a blank frame. */}
      <img
        src={sheet.src}
        alt=""
        decoding="sync"
        draggable={false}
        style={{ width: `${sheet.frameCount * 100}%`, left: `${-index * 100}%` }}
      />
    </span>
  );
}

interface SpriteEffectProps {
  strip: GameStrip;
  effect: string;
  /** A state stays on its last frame, and under reduced motion begins there. A decoration goes away, or never comes. */
  motion: "state" | "decorative";
  paused: boolean;
  className?: string;
}

/** Plays a strip once. Give it a new key to play it again. */
export function TabletopSpriteEffect({ strip, effect, motion, paused, className }: SpriteEffectProps) {
  const { reducedMotion, timelineScale } = usePace();
  const [ageMs, setAgeMs] = useState(0);
  const playing = reducedMotion ? null : stripFrameAt(strip, ageMs / timelineScale);
  useFrameLoop((elapsedMs) => setAgeMs((age) => age + elapsedMs), playing !== null && !paused);

  if (playing === null && motion === "decorative") return null;
  return (
    <SheetFrame
      sheet={strip}
      index={playing ?? strip.frameCount - 1}
      className={className}
      data-tabletop-effect={effect}
      data-motion={motion}
      data-paused={paused}
      data-timeline-scale={timelineScale}
    />
  );
}
