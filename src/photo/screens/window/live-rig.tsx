/*
 * Previews an unsaved rig by wrapping it in a temporary project and drawing it on the canvas that
 * pets use. The caller owns the engine; this component tunes it, lets it idle and plays the
 * greeting once the pictures have loaded.
 */
import { useEffect, useMemo, useState } from "react";
import { createPhotoCharacterProject } from "../../../character/project/project-creators";
import { PetCanvas } from "../../../pet-window/canvas/window/pet-canvas";
import { bareProjectLoad } from "../../../pet-window/project/window/load-pet-project";
import { lookOfProject, tuneEngineTo } from "../../../pet-window/project/window/project-look";
import type { AnimationState } from "../../../rig/clips/clip";
import type { RigDocument } from "../../../rig/document/rig-document";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";

/** The limbs are cut out a moment after the picture is shown. */
const GREETING_DELAY_MS = 700;

interface LiveRigProps {
  engine: AnimationEngine;
  image: string;
  rig: RigDocument;
  greeting: AnimationState;
  scale: number;
}

/** A rig that is not saved yet, drawn and moved as the desktop will. */
export function LiveRig({ engine, image, rig, greeting, scale }: LiveRigProps) {
  // The fixed date keeps the project free of the current time. The memo keeps the same object
  // between renders, since a new one would restart the effect below.
  const load = useMemo(
    () => ({ ...bareProjectLoad(createPhotoCharacterProject(new Date(0))), image, rig }),
    [image, rig],
  );
  const look = useMemo(() => lookOfProject(load), [load]);
  const [isLoading, setLoading] = useState(true);

  // Runs again when loading ends, and only then sets the timer. The cleanup stops a greeting meant
  // for an earlier rig.
  useEffect(() => {
    tuneEngineTo(engine, load);
    engine.play("idle");
    if (isLoading) return;
    const timer = setTimeout(() => engine.play(greeting), GREETING_DELAY_MS);
    return () => clearTimeout(timer);
  }, [engine, load, isLoading, greeting]);

  return (
    <PetCanvas
      {...{ engine, look, scale }}
      reportSurfaceReady={false}
      desktopWindowInteraction={false}
      onAssetLoadingChange={setLoading}
    />
  );
}
