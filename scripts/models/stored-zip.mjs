/*
 * Builds a zip archive in memory from an object of names and buffers. One pass writes each member
 * and, alongside, its directory entry, which points back to the member by a running offset. The
 * directory and the end record follow the members.
 */
import { crc32 } from "node:zlib";

const HEADER_SIZE = 30;
const FIRST_OF_JANUARY_1980 = 33;

/** What a member's header and its directory entry have in common. */
function describeMember(name, data, extraLength) {
  const fields = Buffer.alloc(26);
  fields.writeUInt16LE(10, 0);
  fields.writeUInt16LE(FIRST_OF_JANUARY_1980, 8);
  fields.writeUInt32LE(crc32(data), 10);
  fields.writeUInt32LE(data.length, 14);
  fields.writeUInt32LE(data.length, 18);
  fields.writeUInt16LE(name.length, 22);
  fields.writeUInt16LE(extraLength, 24);
  return fields;
}

/** A zip without compression, whose members begin at multiples of 16: the runtime reads them where they lie. */
export function storedZip(files) {
  const members = [];
  const entries = [];
  let offset = 0;
  for (const [name, data] of Object.entries(files)) {
    // The padding travels as the header's extra field. A first name of 20 characters ends at byte
    // 50, so 14 bytes follow and the data begins at 64.
    const padding = -(offset + HEADER_SIZE + name.length) & 15;
    const place = Buffer.alloc(14);
    place.writeUInt32LE(offset, 10);
    // The extra length is 0 here, since the padding stands only in front of the data.
    entries.push(Buffer.from("PK\x01\x02\x0a\0"), describeMember(name, data, 0), place, Buffer.from(name));
    members.push(Buffer.from("PK\x03\x04"), describeMember(name, data, padding), Buffer.from(name));
    members.push(Buffer.alloc(padding), data);
    offset += HEADER_SIZE + name.length + padding + data.length;
  }

  const directory = Buffer.concat(entries);
  const end = Buffer.alloc(22);
  end.write("PK\x05\x06");
  end.writeUInt16LE(Object.keys(files).length, 8);
  end.writeUInt16LE(Object.keys(files).length, 10);
  end.writeUInt32LE(directory.length, 12);
  // After the loop, `offset` is the size of all members and so the directory's start.
  end.writeUInt32LE(offset, 16);
  return Buffer.concat([...members, directory, end]);
}
