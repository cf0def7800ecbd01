// As much of the FlatBuffers format as it takes to put new tables in front of a TensorFlow Lite network.

/** A field is a number, another of these values, or null when it is absent. */
export const table = (...fields) => ({ fields });
export const list = (...items) => ({ items });
export const raw = (bytes, count = bytes.length) => ({ bytes, count });
export const text = (value) => raw(Buffer.from(`${value}\0`), value.length);
export const floats = (...values) => raw(Buffer.from(Float32Array.from(values).buffer), values.length);

/** A value that lies in the tail already. */
const inTail = (position) => ({ position });

/** Writes `root` in front of `tail`. Offsets only point forwards, so the new tables can refer to the old ones. */
export function writeFlatBuffer(identifier, root, tail = Buffer.alloc(0)) {
  const head = Buffer.alloc(1 << 16);
  const linksToTail = [];
  let end = 8;

  function reserve(size, alignment = 4, lead = 0) {
    const start = Math.ceil((end + lead) / alignment) * alignment - lead;
    end = start + size;
    return start;
  }

  function fill(slot, value) {
    if (typeof value === "number") head.writeUInt32LE(value, slot);
    else if ("position" in value) linksToTail.push([slot, value.position]);
    else head.writeUInt32LE((value.bytes ? writeBytes(value) : writeSlots(value)) - slot, slot);
  }

  function writeBytes({ bytes, count }) {
    const start = reserve(4 + bytes.length, 16, 4);
    head.writeUInt32LE(count, start);
    bytes.copy(head, start + 4);
    return start;
  }

  function writeLayout(fields) {
    const offsets = fields.map((field, index) => (field === null ? 0 : 4 + 4 * index));
    const entries = [4 + 2 * fields.length, 4 + 4 * fields.length, ...offsets];
    const start = reserve(2 * entries.length);
    for (const [index, entry] of entries.entries()) head.writeUInt16LE(entry, start + 2 * index);
    return start;
  }

  function writeSlots({ fields, items }) {
    const values = fields ?? items;
    const layout = fields && writeLayout(fields);
    const start = reserve(4 + 4 * values.length);
    head.writeInt32LE(fields ? start - layout : items.length, start);
    for (const [index, value] of values.entries()) if (value !== null) fill(start + 4 + 4 * index, value);
    return start;
  }

  fill(0, root);
  head.write(identifier, 4);
  const headSize = reserve(0, 16);
  for (const [slot, position] of linksToTail) head.writeUInt32LE(headSize + position - slot, slot);
  return Buffer.concat([head.subarray(0, headSize), tail]);
}

/** Reads a buffer that is going to be the tail of another. Tables are given and returned as values of that tail. */
export function readFlatBuffer(buffer) {
  const follow = (slot) => inTail(slot + buffer.readUInt32LE(slot));

  function field({ position }, index) {
    const layout = position - buffer.readInt32LE(position);
    const entry = 4 + 2 * index;
    const offset = entry < buffer.readUInt16LE(layout) ? buffer.readUInt16LE(layout + entry) : 0;
    return offset ? follow(position + offset) : null;
  }

  function slots(owner, index) {
    const start = field(owner, index)?.position;
    return start ? Array.from({ length: buffer.readUInt32LE(start) }, (_, item) => start + 4 + 4 * item) : [];
  }

  return {
    root: follow(0),
    field,
    tables: (owner, index) => slots(owner, index).map(follow),
    numbers: (owner, index) => slots(owner, index).map((slot) => buffer.readInt32LE(slot)),
  };
}
