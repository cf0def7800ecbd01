/*
 * Draws a round ribbon as an SVG and lays the portrait over its middle. With a portrait, `plays`
 * chooses between a `LiveFigure`, which also gets the portrait as its `src`, and a plain image.
 * Without one the star is drawn and `plays` has no effect.
 */
import { TAU } from "../../../../shell/numbers";
import type { CompanionRole } from "../../companion-role";
import { LiveFigure } from "../live-figure";
import styles from "./rosette.module.css";

/**
 * Sixteen angles 22.5 degrees apart; index 4 puts its circle at (0, 43). Neighbours lie about 17
 * units apart and are 21 wide, so they overlap into a closed scalloped edge.
 */
const PLEATS = Array.from({ length: 16 }, (_, index) => (index / 16) * TAU);

interface RosetteProps {
  portrait?: string | null;
  /** With it, the companion itself acts there as soon as it can. */
  plays?: CompanionRole;
}

/**
 * Kept outside the component, so that each render passes the same array.
 */
const SPRITES = ["cheer"] as const;

/** A pleated ribbon in the surrounding cloth, around the companion or else a star. */
export function Rosette({ portrait, plays }: RosetteProps) {
  return (
    <div className={styles.rosette}>
      <svg viewBox="-60 -60 120 120" aria-hidden="true">
        <path className={styles.tails} d="M-30 20-58 50l17 1 5 16L-6 36zM30 20l28 30-17 1-5 16L6 36z" />
        <g className={styles.pleats}>
          {PLEATS.map((angle) => (
            <circle key={angle} cx={Math.cos(angle) * 43} cy={Math.sin(angle) * 43} r="10.5" />
          ))}
          <circle r="45" />
        </g>
        <circle className={styles.stitch} r="44" pathLength="64" />
        <circle className={styles.middle} r="38" />
        {!portrait && <path className={styles.star} d="m0-22 7 14 15 2-11 11 3 15L0 13l-14 7 3-15-11-11 15-2z" />}
      </svg>
      {portrait && (
        <div className={styles.figure}>
          {plays ? (
            <LiveFigure src={portrait} alt="" sprites={SPRITES} plays={plays} isCloseUp />
          ) : (
            <img src={portrait} alt="" />
          )}
        </div>
      )}
    </div>
  );
}
