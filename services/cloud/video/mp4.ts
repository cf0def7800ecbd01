/*
 * Builds an MP4 file in memory out of nested boxes. The small helpers turn numbers and letters
 * into bytes, `box` wraps them, and `writeMp4` joins file type, movie description and frames in
 * that order. The description has to say where the frames begin, although its own length decides
 * that, so it is built twice.
 */
import type { Size } from "../../../src/shell/geometry";

/**
 * Big-endian, as the format wants. A value that does not fit its width throws instead of wrapping
 * round.
 */
function numbers(bytesEach: number, values: readonly number[]): Buffer {
  const bytes = Buffer.alloc(bytesEach * values.length);
  for (const [index, value] of values.entries()) bytes.writeUIntBE(value, index * bytesEach, bytesEach);
  return bytes;
}

const words = (...values: number[]) => numbers(4, values);
const shorts = (...values: number[]) => numbers(2, values);
const text = (letters: string) => Buffer.from(letters, "latin1");
const zeros = (count: number) => Buffer.alloc(count);

function box(type: string, ...parts: Buffer[]): Buffer {
  const content = Buffer.concat(parts);
  // The length counts its own four bytes and the four of the type: a content of 4 bytes gives a
  // box of 12.
  return Buffer.concat([words(content.length + 8), text(type), content]);
}

/** 1 in the format's fixed-point numbers. */
const ONE = 0x1_0000;
/**
 * A 3 by 3 matrix. Its last entry is also 1, but with 30 bits of fraction instead of 16.
 */
const IDENTITY = words(ONE, 0, 0, 0, ONE, 0, 0, 0, 0x4000_0000);

function sampleDescription({ width, height }: Size, [sequence, picture]: [Buffer, Buffer]): Buffer {
  // Profile and level as the sequence has them; units begin with a length of four bytes; one set of each kind.
  const head = Buffer.of(1, ...sequence.subarray(1, 4), 0xff, 0xe1);
  // Both parameter sets are preceded by their length in two bytes. The decoder finds them here,
  // since the frames do not repeat them.
  const decoder = box("avcC", head, shorts(sequence.length), sequence, Buffer.of(1), shorts(picture.length), picture);
  const picturePart = [shorts(width, height), words(72 * ONE, 72 * ONE, 0), shorts(1), zeros(32), shorts(24, 0xffff)];
  return box("stsd", words(0, 1), box("avc1", words(0, 1), zeros(16), ...picturePart, decoder));
}

/** A file with one H.264 track, whose first frame is its only key frame. Its time is counted in frames. */
export function writeMp4(size: Size, frameRate: number, parameterSets: [Buffer, Buffer], frames: Buffer[]): Buffer {
  const count = frames.length;
  // Each unit follows its length in four bytes, as the sample description promises. The sizes in
  // "stsz" include these bytes.
  const samples = frames.map((unit) => Buffer.concat([words(unit.length), unit]));
  const fileType = box("ftyp", text("isom"), words(0), text("isomavc1"));

  // `dataOffset` counts from the start of the file to the first frame. One offset is enough
  // because all frames lie in a single chunk.
  const movie = (dataOffset: number) => {
    const table = box(
      "stbl",
      sampleDescription(size, parameterSets),
      box("stts", words(0, 1, count, 1)),
      box("stss", words(0, 1, 1)),
      box("stsc", words(0, 1, 1, count, 1)),
      box("stsz", words(0, 0, count, ...samples.map(({ length }) => length))),
      box("stco", words(0, 1, dataOffset)),
    );
    const inThisFile = box("dinf", box("dref", words(0, 1), box("url ", words(1))));
    // With the frame rate as time scale, one frame lasts one unit: 120 frames at a rate of 24 play
    // for 5 seconds.
    const media = box(
      "mdia",
      box("mdhd", words(0, 0, 0, frameRate, count), shorts(0x55c4, 0)),
      box("hdlr", words(0, 0), text("vide"), zeros(13)),
      box("minf", box("vmhd", words(1, 0, 0)), inThisFile, table),
    );
    const track = box(
      "tkhd",
      words(3, 0, 0, 1, 0, count),
      zeros(16),
      IDENTITY,
      words(size.width * ONE, size.height * ONE),
    );
    const head = box(
      "mvhd",
      words(0, 0, 0, frameRate, count, ONE),
      shorts(0x100),
      zeros(10),
      IDENTITY,
      zeros(24),
      words(2),
    );
    return box("moov", head, box("trak", track, media));
  };
  // The offset takes four bytes whatever its value, so `movie(0)` is as long as the final
  // description. The file type is 24 bytes long, and 8 more skip the header of "mdat".
  return Buffer.concat([fileType, movie(fileType.length + movie(0).length + 8), box("mdat", ...samples)]);
}
