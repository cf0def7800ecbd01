/*
 * Chooses what hangs and stands on the stage from the flow's state alone, without keeping state of
 * its own. The middle goes from the example to the photo, then to the cut-out with its skeleton,
 * and at last to the live rig. The places at the sides follow: the original moves left once a
 * cut-out takes the middle, and the right holds an example, a pose reference or the skeleton.
 */
import type { CSSProperties, ReactNode } from "react";
import { dropToGround } from "../../../pet-window/canvas/stage";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import type { RigSpecies } from "../../../rig/species";
import { classNames } from "../../../ui/class-names";
import { POSE_GUIDE_PATHS } from "../../cloud/pose-guides";
import { standardCanvasOf } from "../../input/standard-canvas";
import { isWorking, usesCloud } from "../flow-state";
import { LiveRig } from "./live-rig";
import styles from "./photo-preview.module.css";
import { SkeletonOverlay } from "./skeleton-overlay";
import { useFlow } from "./use-flow";

interface SnapshotProps {
  place: "middle" | "left" | "right";
  caption: string;
  children: ReactNode;
}

/** An instant photo, taped to the wall. */
function Snapshot({ place, caption, children }: SnapshotProps) {
  return (
    <figure className={classNames(styles.snapshot, styles[place])}>
      <div>{children}</div>
      <figcaption>{caption}</figcaption>
    </figure>
  );
}

/** Runs up and down whatever is being worked on. */
const Seam = () => <span aria-hidden className={styles.seam} />;

/** As far as the pet canvas will lower the figure, so that it doesn't jump when it comes alive. */
function dropToRug(species: RigSpecies): number {
  // Only species other than human are lowered. The box handed on reaches from the top of the
  // standard canvas down to its `bottom`, with a nominal width of 1.
  const canvas = standardCanvasOf(species);
  return species === "human" ? 0 : dropToGround(canvas, { x: 0, y: 0, width: 1, height: canvas.bottom });
}

/** What stands in the workshop: first the example, then the photo, then its cut-out, which at last comes alive. */
export function PhotoScene({ engine, scale }: { engine: AnimationEngine; scale: number }) {
  const { subject, state, words } = useFlow();
  const { photo, candidate, canvas, verdict, generated, species } = state;
  // Only an explicit false counts, so a missing `generated` or an unset flag is treated as cut
  // out. With a method that doesn't use the cloud this is false whatever an earlier picture
  // reported.
  const isUncut = usesCloud(state) && generated?.backgroundCompliant === false;
  const seam = isWorking(state) && <Seam />;
  const original = photo && <img src={photo} alt={words.originalAlt} />;
  // Shared by two places: it stands in the middle until the verdict has a document, then moves to
  // the right-hand snapshot while the live rig takes the middle. The skeleton is null as long as
  // there is no verdict.
  const overlay = candidate && canvas && (
    <SkeletonOverlay src={candidate} size={canvas} skeleton={verdict?.skeleton ?? null} label={words.candidateAlt} />
  );
  const example = (place: SnapshotProps["place"]) => (
    <Snapshot place={place} caption={words.exampleCaption}>
      <img src={subject.example} alt={[words.firstTip, words.secondTip, words.thirdTip].join(" · ")} />
    </Snapshot>
  );

  function middle() {
    // The order of the checks matters: each later one relies on the photo, and then the candidate,
    // being there.
    if (!photo) return example("middle");
    if (!candidate || isUncut) {
      // The key changes when a candidate replaces the photo, so React mounts a new snapshot
      // instead of altering the old one.
      return (
        <Snapshot key={candidate ?? photo} place="middle" caption={candidate ? words.generated : words.originalPhoto}>
          {candidate ? <img src={candidate} alt={words.candidateAlt} /> : original}
          {seam}
        </Snapshot>
      );
    }
    // The first of the subject's moves serves as the greeting, so `moves` must not be empty.
    if (verdict?.document) {
      return (
        <LiveRig image={candidate} rig={verdict.document} greeting={subject.moves[0].state} {...{ engine, scale }} />
      );
    }
    // The cast is needed because `CSSProperties` doesn't know custom properties such as `--drop`.
    return (
      <div className={styles.cutout} style={{ "--drop": dropToRug(species) } as CSSProperties}>
        {overlay}
        {seam}
      </div>
    );
  }

  function right() {
    // Without a photo the example already hangs in the middle.
    if (!photo) return null;
    if (verdict?.document) {
      return (
        <Snapshot place="right" caption={words.skeleton}>
          {overlay}
        </Snapshot>
      );
    }
    // With a generated picture this yields false, which React renders as nothing. Otherwise the
    // example stays beside a local attempt, a human subject or a verdict without a document.
    if (!usesCloud(state) || subject.kind === "human" || verdict) return !generated && example("right");
    // Reached only for an animal on the cloud method that has no verdict yet.
    return (
      <Snapshot place="right" caption={words.poseReference}>
        <img src={`/${POSE_GUIDE_PATHS[species]}`} alt="" data-facing={state.facing} className={styles.guide} />
      </Snapshot>
    );
  }

  // An uncut picture takes the middle without sending the original to the left, so the original
  // isn't shown then.
  return (
    <div className={styles.scene}>
      {candidate && !isUncut && (
        <Snapshot place="left" caption={words.originalPhoto}>
          {original}
        </Snapshot>
      )}
      {middle()}
      {right()}
    </div>
  );
}
