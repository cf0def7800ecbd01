/*
 * Paints the poses of one action from the editor's draft. A new draft or state aborts the painting
 * under way and starts another, and a failed one is logged and leaves the former poses.
 */
import { useEffect, useState } from "react";
import type { AnimationState } from "../../../rig/clips/clip";
import { logFor } from "../../../shell/log";
import { useEditor } from "../../window/use-editor";
import { paintPoses } from "./paint-poses";

const log = logFor("editor");

interface Poses {
  /**
   * The action that `pictures` show, which can lag behind the hook's argument. Null until a first
   * painting is done.
   */
  state: AnimationState | null;
  pictures: OffscreenCanvas[];
}

/** Returns how the companion plays an action now. The last action's poses stay until these are painted. */
export function usePoses(state: AnimationState): Poses {
  const { draft } = useEditor();
  const [poses, setPoses] = useState<Poses>({ state: null, pictures: [] });

  useEffect(() => {
    const leaving = new AbortController();
    paintPoses(draft, state, leaving.signal).then(
      (pictures) => !leaving.signal.aborted && setPoses({ state, pictures }),
      (error) => log.warn("The poses of an action could not be painted:", error),
    );
    return () => leaving.abort();
  }, [draft, state]);

  return poses;
}
