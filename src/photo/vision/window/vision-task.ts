// Creates the runtime's tasks. Import it in a worker only: it is large, and it takes over the global `fetch`.
import createRuntime from "@mediapipe/tasks-vision/vision_wasm_module_internal.js";
import wasmBinaryPath from "@mediapipe/tasks-vision/vision_wasm_module_internal.wasm?url";

/** The build assembles these: see scripts/models/. */
type ModelFile = "blaze_face_short_range.tflite" | "face_landmarker.task" | "pose_landmarker_heavy.task";

interface TaskKind<Task, Options> {
  createFromOptions(files: { wasmLoaderPath: string; wasmBinaryPath: string }, options: Options): Promise<Task>;
}

// The runtime reports its use to its maker and has no switch for that. It gives up after one failure.
const fetchAnything = fetch;
globalThis.fetch = (input, options) => {
  const { protocol, host } = new URL(input instanceof Request ? input.url : input, location.href);
  const isOwn = protocol === location.protocol && host === location.host;
  return isOwn ? fetchAnything(input, options) : Promise.reject(new Error("The vision runtime may reach no server"));
};

let lastCreation: Promise<unknown> = Promise.resolve();

/**
 * Returns a function that creates the task when it is first called, and again after a failure.
 * It runs on the processor, which is done with a picture before a graphics card has compiled its shaders.
 */
export function lazyVisionTask<Task, Options extends { baseOptions?: object }>(
  kind: TaskKind<Task, Options>,
  model: ModelFile,
  options: NoInfer<Options>,
): () => Promise<Task> {
  let task: Promise<Task> | undefined;
  const create = () => {
    // The library takes its runtime from this global and clears it afterwards, so creations take turns.
    Object.assign(globalThis, { ModuleFactory: createRuntime });
    const baseOptions = { modelAssetPath: `/models/${model}`, delegate: "CPU" };
    return kind.createFromOptions({ wasmLoaderPath: "", wasmBinaryPath }, { ...options, baseOptions });
  };
  return () => {
    if (task) return task;
    task = lastCreation.then(create);
    lastCreation = task.catch(() => {
      task = undefined;
    });
    return task;
  };
}
