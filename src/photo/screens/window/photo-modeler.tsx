import { useEffect, useRef, useState } from "react";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { displayClock } from "../../../shell/window/display-clock";
import { reportUnsaved } from "../../../shell/window/report-unsaved";
import { useStore } from "../../../shell/window/use-store";
import { FileChooser } from "../../../ui/file-chooser";
import { Workspace } from "../../../ui/workbench";
import { standardPoseChannels } from "../../cloud/channels";
import { PHOTO_FILE_TYPES } from "../../image-file";
import { PhotoSpeciesDialog } from "../../input/window/species-dialog";
import { isBusy, isPaidPictureAtStake, isUnsavedPhoto, usesCloud } from "../flow-state";
import type { PhotoSubject, SubjectKind } from "../photo-subjects";
import { AnimalTypeStep, MethodStep, PhotoStep } from "./bench-steps";
import { NextStepBar } from "./next-step-bar";
import type { PaidPictureGuard } from "./paid-picture-guard";
import { useFileDrop } from "./photo-field";
import { PhotoFlow } from "./photo-flow";
import styles from "./photo-modeler.module.css";
import { PhotoPreview } from "./photo-preview";
import type { PhotoSteps } from "./photo-steps";
import { FlowContext } from "./use-flow";

export interface PhotoModelerProps {
  guard: PaidPictureGuard;
  onBack(): void;
  /** The companion has been made. The main process is about to close the window. */
  onComplete?(): void;
  /** The photo shows the other kind, and waits for that kind's screen. */
  onSwitch(): void;
}

/** A finished photo lasts as long as the page, so that a look at another tab doesn't cost the work. */
const finished = new Map<SubjectKind, PhotoFlow>();

function flowFor(subject: PhotoSubject, steps: PhotoSteps): PhotoFlow {
  const last = finished.get(subject.kind);
  if (last && isUnsavedPhoto(last.store.state)) return last;
  const cloud = bridgeFor(standardPoseChannels);
  const flow = new PhotoFlow({ subject, steps, cloud, clock: displayClock, newRequestId: () => crypto.randomUUID() });
  flow.store.subscribe(() => {
    const isUnsaved = isUnsavedPhoto(flow.store.state);
    if (isUnsaved) finished.set(subject.kind, flow);
    reportUnsaved(`photo-${subject.kind}`, isUnsaved, "window");
  });
  return flow;
}

/** Makes a companion of one photo: the photo and its result on the stage, and the choices beside it. */
export function PhotoModeler(props: PhotoModelerProps & { subject: PhotoSubject; steps: PhotoSteps }) {
  const { subject, steps, guard, onBack, onComplete, onSwitch } = props;
  const [flow] = useState(() => flowFor(subject, steps));
  const state = useStore(flow.store);
  const chooser = useRef<HTMLInputElement>(null);
  const choosePhoto = () => guard.beforeDiscarding(() => chooser.current?.click());
  // A slip of the hand must not throw away a request that is being paid for.
  const dropTarget = useFileDrop((file) => !isBusy(state) && guard.beforeDiscarding(() => void flow.select(file)));
  const cancel = () => flow.cancel();
  // The tick for the cloud starts the request, and turns the button that the user goes on to press into this one.
  const cancelRun = () => (state.phase === "generating" ? guard.beforeDiscarding(cancel) : cancel());

  useEffect(() => {
    void flow.open();
    return () => flow.close();
  }, [flow]);

  const isAtStake = isPaidPictureAtStake(state);
  useEffect(() => {
    guard.setAtStake(isAtStake);
    return () => guard.setAtStake(false);
  }, [guard, isAtStake]);

  return (
    <FlowContext value={flow}>
      <Workspace
        data-subject={subject.kind}
        data-phase={state.phase}
        className={styles.modeler}
        preview={<PhotoPreview />}
        footer={
          <NextStepBar onBack={onBack} onCancel={cancelRun} onChoosePhoto={choosePhoto} onComplete={onComplete} />
        }
        {...dropTarget}
      >
        <PhotoStep onChoose={choosePhoto} />
        {subject.kind === "animal" && <AnimalTypeStep />}
        <MethodStep number={subject.kind === "animal" ? 3 : 2} />
      </Workspace>
      <FileChooser ref={chooser} accept={PHOTO_FILE_TYPES} onPick={([file]) => void flow.select(file)} />
      {state.mismatch && (
        <PhotoSpeciesDialog
          expected={subject.kind}
          detected={state.mismatch}
          onCancel={() => flow.cancelImport()}
          onSwitch={() => {
            flow.handOver();
            onSwitch();
          }}
          // Without the cloud there would be nothing to go on with.
          onVouch={usesCloud(state) ? () => void flow.vouchForPhoto() : undefined}
        />
      )}
    </FlowContext>
  );
}
