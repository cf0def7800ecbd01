// Runs ONNX networks. Import it in a worker only: a run holds its thread for seconds.
import wasm from "onnxruntime-web/ort-wasm-simd-threaded.wasm?url";
import { env, InferenceSession } from "onnxruntime-web/wasm";
import type { FetchedModel } from "../fetched-models";
import { modelAddress } from "./model-files";

export { Tensor } from "onnxruntime-web/wasm";

env.wasm.wasmPaths = { wasm };
// Further threads would need a cross-origin isolated page.
env.wasm.numThreads = 1;

const networks = new Map<FetchedModel, Promise<InferenceSession>>();

/** Loads a network once for the worker's life, and again after a failure. Ask `hasModel` first. */
export function loadNetwork(model: FetchedModel): Promise<InferenceSession> {
  let network = networks.get(model);
  if (!network) {
    network = InferenceSession.create(modelAddress(model), { executionProviders: ["wasm"] });
    networks.set(model, network);
    network.catch(() => networks.delete(model));
  }
  return network;
}
