/*
 * Derives both signs from the state alone and keeps nothing between renders. The danger tier picks
 * the speech bubble's words and cloth, until the end of the match replaces the words.
 */
import type { Cloth } from "../../../ui/card";
import { BLOCKS_LABELS, PRESSURE_LABELS } from "../blocks-phrases";
import { isMatchOver, type SmashTetrisState } from "../blocks-state";
import { WELL } from "../room-layout";
import { type DangerTier, dangerPercent, dangerTier } from "../well";
import { stageBox } from "./stage-box";
import styles from "./well-signs.module.css";

/**
 * The two highest tiers share a cloth, so only the words tell them apart.
 */
const CLOTHS: Record<DangerTier, Cloth> = { safe: "teal", warning: "honey", danger: "scarf", critical: "scarf" };
const BUBBLE = { x: 8, y: 214, width: 146, height: 80 };

/** What the pet says about its stack, and the well's call for the next batch. */
export function WellSigns({ state }: { state: SmashTetrisState }) {
  const tier = dangerTier(dangerPercent(state));
  const over = isMatchOver(state);
  const words = over ? BLOCKS_LABELS.topOut : PRESSURE_LABELS[tier];
  const isFirstBatch = state.phase === "planning";
  // The words serve as the paragraph's key, so a new phrase mounts a new element instead of
  // changing the old one's text. The call for a batch needs both an empty well opening and a
  // running match.
  return (
    <>
      <div role="status" className={styles.speech} style={stageBox(BUBBLE)}>
        <p key={words} data-cloth={CLOTHS[tier]}>
          {words}
        </p>
      </div>
      {!state.active && !over && (
        <p className={styles.waiting} style={stageBox({ ...WELL, height: 104 })}>
          {isFirstBatch ? BLOCKS_LABELS.firstBatch : BLOCKS_LABELS.nextBatch}
          <strong>{isFirstBatch ? BLOCKS_LABELS.firstBatchCall : BLOCKS_LABELS.nextBatchCall}</strong>
        </p>
      )}
    </>
  );
}
