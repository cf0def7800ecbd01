// Creates the runtime's tasks. It is large and it guards the global `fetch`: a page imports it only when no worker runs.
import createRuntime from "@mediapipe/tasks-vision/vision_wasm_module_internal.js";
import wasmBinaryPath from "@mediapipe/tasks-vision/vision_wasm_module_internal.wasm?url";
import { createPixelCanvas } from "./pixel-canvas";

export type Delegate = "GPU" | "CPU";

interface TaskKind<Task, Options> {
  createFromOptions(files: { wasmLoaderPath: string; wasmBinaryPath: string }, options: Options): Promise<Task>;
}

// The runtime reports its use to its maker and has no switch for that. It gives up after one failure.
const fetchAnything = fetch;
globalThis.fetch = (input, options) => {
  const { protocol, host } = new URL(input instanceof Request ? input.url : input, location.href);
  const isServer = protocol.startsWith("http") && host !== location.host;
  return isServer ? Promise.reject(new Error("The vision runtime may reach no server")) : fetchAnything(input, options);
};

/** The runtime takes its pictures through WebGL, also for the processor. */
function canvasFor(delegate: Delegate): OffscreenCanvas {
  const canvas = new OffscreenCanvas(1, 1);
  return canvas.getContext("webgl2") || delegate === "GPU" ? canvas : createPixelCanvas();
}

let lastCreation: Promise<unknown> = Promise.resolve();

/**
 * Returns a function that creates the task when it is first called, and again after a failure.
 * By default it runs on the processor, which is done with a picture before a graphics card has compiled its shaders.
 */
export function lazyVisionTask<Task, Options extends { baseOptions?: object }>(
  kind: TaskKind<Task, Options>,
  modelAssetPath: string,
  options: NoInfer<Options>,
  delegate: Delegate = "CPU",
): () => Promise<Task> {
  let task: Promise<Task> | undefined;
  const create = () => {
    // The library takes its runtime from this global and clears it afterwards, so creations take turns.
    Object.assign(globalThis, { ModuleFactory: createRuntime });
    const baseOptions = { modelAssetPath, delegate };
    const files = { wasmLoaderPath: "", wasmBinaryPath };
    return kind.createFromOptions(files, { ...options, baseOptions, canvas: canvasFor(delegate) });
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
