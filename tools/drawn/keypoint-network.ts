// A network with the inputs and outputs of the animal keypoint model, which finds colored dots instead of joints.
import { CHANNEL_DEVIATIONS, CHANNEL_MEANS } from "../../src/photo/animal/keypoint-tensors";
import { constant, int, ints, node, onnxModel, port } from "./onnx-writer";

/** One for each keypoint: far from each other, from any fur, and from the green and magenta of a key. */
export const DOT_COLORS: readonly (readonly [red: number, green: number, blue: number])[] = [
  [0, 0, 140],
  [0, 0, 255],
  [160, 0, 0],
  [0, 90, 170],
  [0, 100, 255],
  [255, 0, 0],
  [255, 100, 0],
  [255, 190, 0],
  [0, 180, 255],
  [0, 255, 255],
  [0, 170, 170],
  [255, 255, 0],
  [170, 170, 0],
  [255, 255, 90],
  [0, 95, 95],
  [100, 150, 255],
  [120, 255, 255],
];

const dropAxis = (axis: number) => [ints("axes", axis), int("keepdims", 0)];

/** A dot must be about four pixels wide in the network's crop of 256. */
export function keypointNetwork(): Buffer {
  const colors = DOT_COLORS.flatMap((color) =>
    color.map((value, channel) => (value - CHANNEL_MEANS[channel]!) / CHANNEL_DEVIATIONS[channel]!),
  );
  return onnxModel(
    node("Unsqueeze", ["input"], "pixels", ints("axes", 1)),
    node("Sub", ["pixels", "colors"], "differences"),
    node("ReduceL1", ["differences"], "distance", ...dropAxis(2)),
    node("Sub", ["one", "distance"], "nearness"),
    node("Relu", ["nearness"], "match"),
    node("AveragePool", ["match"], "heat", ints("kernel_shape", 3, 3), ints("pads", 1, 1, 1, 1)),
    node("ReduceMax", ["heat"], "across", ...dropAxis(2)),
    node("ReduceMax", ["heat"], "down", ...dropAxis(3)),
    node("Resize", ["across", "nothing", "twice"], "simcc_x"),
    node("Resize", ["down", "nothing", "twice"], "simcc_y"),
    constant("colors", [1, 17, 3, 1, 1], colors),
    constant("one", [], [1]),
    constant("nothing", [0], []),
    constant("twice", [3], [1, 1, 2]),
    port("input", "input", [1, 3, 256, 256]),
    port("output", "simcc_x", [1, 17, 512]),
    port("output", "simcc_y", [1, 17, 512]),
  );
}
