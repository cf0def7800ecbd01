export const SDP_MAX_LENGTH = 12_288;
const SDP_MIN_LENGTH = 64;

/** The sharer only sends and the viewer only receives. */
export type VideoDirection = "sendonly" | "recvonly";

const REQUIRED_LINES = [/^v=0$/, /^a=ice-ufrag:/, /^a=ice-pwd:/, /^a=fingerprint:/, /^a=rtcp-mux$/];
const VIDEO_SECTION = /^m=video\s+\d{1,5}\s+UDP\/TLS\/RTP\/SAVPF\s/;
const DIRECTION = /^a=(sendonly|recvonly|sendrecv|inactive)$/;

function namesAnAddress(line: string): boolean {
  if (line.startsWith("c=")) return line !== "c=IN IP4 0.0.0.0" && line !== "c=IN IP6 ::";
  if (line.startsWith("a=rtcp:")) return !/^a=rtcp:\d{1,5}\s+IN\s+(IP4\s+0\.0\.0\.0|IP6\s+::)$/.test(line);
  return line.startsWith("a=remote-candidates:");
}

/**
 * Returns a description of one one-way video without its candidates, or null for any other text.
 * Addresses travel only as candidate signals, where each is judged on its own.
 */
export function sanitizeSessionDescription(text: unknown, direction?: VideoDirection): string | null {
  if (typeof text !== "string" || text.length < SDP_MIN_LENGTH || text.length > SDP_MAX_LENGTH) return null;
  // A carriage return on its own could hide a line from these checks that another parser then finds.
  if (!/^[\t\n\r -~]*$/.test(text) || /\r(?!\n)/.test(text)) return null;
  const lines = text.split(/\r?\n/).filter(Boolean);
  const only = (pattern: RegExp) => {
    const found = lines.filter((line) => pattern.test(line));
    return found.length === 1 ? found[0]! : "";
  };

  const directions = direction ? [direction] : ["sendonly", "recvonly"];
  if (!VIDEO_SECTION.test(only(/^m=/)) || !directions.includes(only(DIRECTION).slice(2))) return null;
  if (!REQUIRED_LINES.every((pattern) => lines.some((line) => pattern.test(line)))) return null;
  if (lines.some(namesAnAddress)) return null;
  return lines
    .filter((line) => !line.startsWith("a=candidate:") && line !== "a=end-of-candidates")
    .map((line) => `${line}\r\n`)
    .join("");
}
