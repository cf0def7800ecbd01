// A self-signed certificate for 127.0.0.1. Node can sign one but not lay one out, so its DER is written here.
import { generateKeyPairSync, randomBytes, sign, X509Certificate } from "node:crypto";

const DAY_MS = 86_400_000;
/**
 * Identifier bytes of DER. 48 and 49 are the numbers 16 and 17 plus 32, the bit for content made
 * of further elements. From 128 up, a tag's meaning depends on where it stands.
 */
const TAGS = {
  boolean: 1,
  integer: 2,
  bits: 3,
  octets: 4,
  oid: 6,
  text: 12,
  time: 23,
  sequence: 48,
  set: 49,
  version: 160,
  extensions: 163,
  ipAddress: 135,
};
const OIDS = {
  ecdsaWithSha256: "2a8648ce3d040302",
  commonName: "550403",
  basicConstraints: "551d13",
  subjectAltName: "551d11",
};

/**
 * A length below 128 takes one byte, a longer one is introduced by 0x81 or 0x82: 200 becomes 81
 * c8, and 300 becomes 82 01 2c. Content must stay below 65536 bytes.
 */
function der(tag: keyof typeof TAGS, ...parts: Uint8Array[]): Buffer {
  const content = Buffer.concat(parts);
  const { length } = content;
  const lengthBytes = length < 0x80 ? [length] : length < 0x100 ? [0x81, length] : [0x82, length >> 8, length & 0xff];
  return Buffer.concat([Buffer.of(TAGS[tag], ...lengthBytes), content]);
}

const oid = (name: keyof typeof OIDS) => der("oid", Buffer.from(OIDS[name], "hex"));
const extension = (name: keyof typeof OIDS, value: Buffer) =>
  der("sequence", oid(name), der("octets", der("sequence", value)));

function daysFromNow(days: number): Buffer {
  // The slice drops the century and the milliseconds, which leaves YYMMDDHHMMSS for a UTCTime.
  const digits = new Date(Date.now() + days * DAY_MS).toISOString().replace(/\D/g, "");
  return der("time", Buffer.from(`${digits.slice(2, 14)}Z`));
}

/** Both in PEM. The key lives in this process only. */
export function makeCertificate(): { key: string; cert: string } {
  const { publicKey, privateKey } = generateKeyPairSync("ec", { namedCurve: "prime256v1" });
  const algorithm = der("sequence", oid("ecdsaWithSha256"));
  const name = der(
    "sequence",
    der("set", der("sequence", oid("commonName"), der("text", Buffer.from("Cloud stand-in")))),
  );
  // All that the signature covers, in the order X.509 prescribes. Version 2 means v3, which
  // extensions require. The leading 1 keeps the random serial number positive. Issuer and subject
  // are the same name, as the key signs itself.
  const body = der(
    "sequence",
    der("version", der("integer", Buffer.of(2))),
    der("integer", Buffer.of(1), randomBytes(8)),
    algorithm,
    name,
    der("sequence", daysFromNow(-1), daysFromNow(30)),
    name,
    publicKey.export({ type: "spki", format: "der" }),
    der(
      "extensions",
      der(
        "sequence",
        extension("basicConstraints", der("boolean", Buffer.of(0xff))),
        extension("subjectAltName", der("ipAddress", Buffer.of(127, 0, 0, 1))),
      ),
    ),
  );
  // The algorithm must equal the one inside the body. The 0 before the signature says that its
  // last byte has no unused bits.
  const certificate = der("sequence", body, algorithm, der("bits", Buffer.of(0), sign("sha256", body, privateKey)));
  return {
    key: privateKey.export({ type: "pkcs8", format: "pem" }).toString(),
    cert: new X509Certificate(certificate).toString(),
  };
}
