/*
 * Connects the project store to React. An effect opens a store for the engine, and each project
 * that the store reports goes first to the engine and then into state, from which the look is
 * derived. The store itself sits in a ref, where the rig callback can reach it without causing a
 * render. A new engine or an unmount stops the store.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from "react";
import { characterFileChannels, photoActionPackChannels } from "../../../companions/channels";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import { bridgeFor } from "../../../shell/window/bridge-access";
import type { RigResolution } from "../../canvas/window/canvas-driver";
import { PetProjectStore, type RigRefiner, type ShownProject } from "./pet-project-store";
import { lookOfProject, tuneEngineTo } from "./project-look";

/** The active companion's character, with the engine tuned to it. Project and look are absent until it is loaded. */
export function usePetProject(engine: AnimationEngine, refine: RigRefiner) {
  const store = useRef<PetProjectStore | null>(null);
  const [shown, setShown] = useState<ShownProject | null>(null);

  useEffect(() => {
    const files = bridgeFor({ ...characterFileChannels, ...photoActionPackChannels });
    const opened = new PetProjectStore(files, (project) => {
      // The engine is tuned before the state is set, so the render that shows a project finds the
      // engine ready for it.
      tuneEngineTo(engine, project);
      setShown(project);
    });
    store.current = opened;
    return () => opened.stop();
  }, [engine]);

  const look = useMemo(() => shown && lookOfProject(shown, shown.imageRevision), [shown]);
  // Returns undefined as long as the effect hasn't opened a store. The refiner is handed over with
  // each call, so a new one doesn't reopen the store.
  const resolveRig = useCallback(
    (resolution: RigResolution) => store.current?.resolveRig(resolution, refine),
    [refine],
  );
  return { project: shown?.project, look, isStandIn: shown?.isStandIn ?? false, resolveRig };
}
