/*
 * Runs the pose network in a worker: it checks the model's input name and output shapes, runs it
 * on one prepared crop, and decodes the bins across and down into landmarks.
 */
import { expose } from "comlink";
import { loadNetwork, Tensor } from "../../models/window/network";
import {
  type AnimalPoseCrop,
  decodeAnimalSimcc,
  RTMPOSE_AP10K_INPUT_SIZE,
  RTMPOSE_AP10K_SIMCC_SIZE,
} from "../keypoint-tensors";
import { AP10K_KEYPOINT_NAMES } from "../keypoints";

const INPUT_SHAPE = [1, 3, RTMPOSE_AP10K_INPUT_SIZE, RTMPOSE_AP10K_INPUT_SIZE];
const OUTPUT_SHAPE = [1, AP10K_KEYPOINT_NAMES.length, RTMPOSE_AP10K_SIMCC_SIZE];

/**
 * Arrays compare by identity, so the shapes are compared as text, such as `1,17,512`. A missing
 * output becomes `undefined` and is refused by the same check.
 */
function binsOf(output: Tensor | undefined): Float32Array {
  if (String(output?.dims) !== String(OUTPUT_SHAPE))
    throw new Error("The model's outputs are not those of RTMPose SimCC");
  return output?.data as Float32Array;
}

const keypoints = {
  async find(input: Float32Array, crop: AnimalPoseCrop) {
    const network = await loadNetwork("animalPose");
    const inputNames = network.inputNames.join(", ");
    // The joined names also differ when there is a second input, so such a model is refused before
    // it runs.
    if (inputNames !== "input") throw new Error(`The model's inputs are not those of RTMPose: ${inputNames}`);
    const outputs = await network.run({ input: new Tensor("float32", input, INPUT_SHAPE) });
    return decodeAnimalSimcc(binsOf(outputs.simcc_x), binsOf(outputs.simcc_y), crop);
  },
};

export type KeypointsWorker = typeof keypoints;

expose(keypoints);
