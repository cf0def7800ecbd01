// What the networks of the older MediaPipe packages lack for the present runtime. Their weights stay as they are.
import { floats, list, raw, readFlatBuffer, table, text, writeFlatBuffer } from "./flat-buffer.mjs";

const SCHEMA_VERSION = 3;
/** Field numbers of the TensorFlow Lite schema. */
const MODEL = { operatorCodes: 1, graphs: 2, description: 3, buffers: 4, metadata: 6 };
const GRAPH = { tensors: 0, inputs: 1, outputs: 2, operators: 3 };

/** Adds the record which says that a pixel enters the network as (value − mean) ÷ deviation. */
export function withPixelRange(network, mean, deviation) {
  const { root, field, tables, numbers } = readFlatBuffer(network);
  const [graph] = tables(root, MODEL.graphs);
  const rgbImage = table(2, table(1));
  const normalization = table(1, table(floats(mean), floats(deviation)));
  const input = table(text("image"), null, null, rgbImage, list(normalization));
  const outputs = numbers(graph, GRAPH.outputs).map((_, index) => table(text(`output${index}`)));
  const graphMetadata = table(null, null, list(input), list(...outputs));
  const metadata = writeFlatBuffer("M001", table(null, null, null, list(graphMetadata)));

  const buffers = tables(root, MODEL.buffers);
  const model = table(
    SCHEMA_VERSION,
    field(root, MODEL.operatorCodes),
    field(root, MODEL.graphs),
    field(root, MODEL.description),
    list(...buffers, table(raw(metadata))),
    null,
    list(...tables(root, MODEL.metadata), table(text("TFLITE_METADATA"), buffers.length)),
  );
  return writeFlatBuffer("TFL3", model, network);
}

/** The runtime reads 478 points from the face network's first output. This one has 468, so ten empty ones follow. */
export function paddedTo478Points(network) {
  const [PAD, FLOAT32, INT32] = [34, 0, 2];
  const { root, field, tables, numbers } = readFlatBuffer(network);
  const [graph] = tables(root, MODEL.graphs);
  const [points, presence] = numbers(graph, GRAPH.outputs);
  const codes = tables(root, MODEL.operatorCodes);
  const buffers = tables(root, MODEL.buffers);
  const tensors = tables(graph, GRAPH.tensors);

  const amounts = table(raw(Buffer.from(Int32Array.of(0, 0, 0, 0, 0, 0, 0, 10 * 3).buffer)));
  const amountsTensor = table(list(4, 2), INT32, buffers.length, text("padding"));
  const paddedTensor = table(list(1, 1, 1, 478 * 3), FLOAT32, 0, text("padded_points"));
  const pad = table(codes.length, list(points, tensors.length), list(tensors.length + 1));
  const paddedGraph = table(
    list(...tensors, amountsTensor, paddedTensor),
    field(graph, GRAPH.inputs),
    list(tensors.length + 1, presence),
    list(...tables(graph, GRAPH.operators), pad),
  );
  const model = table(
    SCHEMA_VERSION,
    list(...codes, table(PAD, null, 1, PAD)),
    list(paddedGraph),
    field(root, MODEL.description),
    list(...buffers, amounts),
  );
  return writeFlatBuffer("TFL3", model, network);
}
