// Writes tiny ONNX networks, which stand in for the fetched ones in tests. The numbers are the format's field tags.

const varint = (value: number): number[] => (value < 128 ? [value] : [(value & 127) | 128, ...varint(value >>> 7)]);

const number = (field: number, value: number) => Buffer.from([...varint(field << 3), ...varint(value)]);

function nested(field: number, ...parts: (string | Buffer)[]): Buffer {
  const body = Buffer.concat(parts.map((part) => Buffer.from(part)));
  return Buffer.concat([Buffer.from([...varint((field << 3) | 2), ...varint(body.length)]), body]);
}

export const constant = (name: string, shape: number[], values: number[]) =>
  nested(
    5,
    ...shape.map((size) => number(1, size)),
    number(2, 1),
    nested(8, name),
    nested(9, Buffer.from(Float32Array.from(values).buffer)),
  );

export function port(kind: "input" | "output", name: string, shape: number[]): Buffer {
  const sizes = nested(2, ...shape.map((size) => nested(1, number(1, size))));
  return nested(kind === "input" ? 11 : 12, nested(1, name), nested(2, nested(1, number(1, 1), sizes)));
}

/** An attribute of a node. */
export const int = (name: string, value: number) => nested(5, nested(1, name), number(3, value), number(20, 2));

/** An attribute of a node. */
export const ints = (name: string, ...values: number[]) =>
  nested(5, nested(1, name), ...values.map((value) => number(8, value)), number(20, 7));

export const node = (operator: string, inputs: string[], output: string, ...attributes: Buffer[]) =>
  nested(1, ...inputs.map((name) => nested(1, name)), nested(2, output), nested(4, operator), ...attributes);

/** The file of a network in operator set 12, from its nodes, constants and ports. */
export const onnxModel = (...parts: Buffer[]) =>
  Buffer.concat([number(1, 7), nested(7, nested(2, "stand-in"), ...parts), nested(8, number(2, 12))]);
