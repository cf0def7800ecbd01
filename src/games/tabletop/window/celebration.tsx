/*
 * Plays the same burst at two speeds, full length for a match and shortened for a reveal.
 */
import { TABLETOP_FX } from "../tabletop-art";
import { TabletopSpriteEffect } from "./sprites";

const { celebrationBurst } = TABLETOP_FX;

/**
 * A reveal frame takes 52% of its time but at least 24 ms: 190 ms becomes 99, and 35 ms becomes 24
 * instead of 18.
 */
const BURSTS = {
  match: celebrationBurst,
  reveal: {
    ...celebrationBurst,
    frameDurationsMs: celebrationBurst.frameDurationsMs.map((ms) => Math.max(24, Math.round(ms * 0.52))),
  },
};

interface CelebrationProps {
  kind: keyof typeof BURSTS;
  paused: boolean;
  className?: string;
}

export function TabletopCelebration({ kind, ...rest }: CelebrationProps) {
  return <TabletopSpriteEffect strip={BURSTS[kind]} effect={`celebration-${kind}`} motion="decorative" {...rest} />;
}
