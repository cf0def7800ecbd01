import type { NetworkMode } from "../link-status";
import { isAllowedEnd } from "./ice-candidates";

export type StatsRecord = Readonly<Record<string, unknown>>;

/** What a peer connection's `getStats` returns. A map of records by id is one too. */
export interface StatsReport {
  forEach(visit: (record: StatsRecord) => void): void;
}

export function recordsOf(report: StatsReport): StatsRecord[] {
  const records: StatsRecord[] = [];
  report.forEach((record) => void records.push(record));
  return records;
}

/** Whether the path that the video really takes is one that the network mode allows. */
export function hasAllowedPair(mode: NetworkMode, report: StatsReport): boolean {
  const records = recordsOf(report);
  const byId = (id: unknown) => (typeof id === "string" ? records.find((record) => record.id === id) : undefined);
  // A pair that has long worked reads "in-progress" again for as long as one of its keep-alive checks is under way.
  const isWorkingPair = (record?: StatsRecord) =>
    record?.type === "candidate-pair" &&
    (record.state === "succeeded" || (record.state === "in-progress" && Number(record.responsesReceived) > 0));

  const transport = records.find(
    (record) => record.type === "transport" && typeof record.selectedCandidatePairId === "string",
  );
  const pair = transport
    ? byId(transport.selectedCandidatePairId)
    : records.find((record) => isWorkingPair(record) && record.selected === true);
  if (!pair || !isWorkingPair(pair)) return false;

  const ends = [byId(pair.localCandidateId), byId(pair.remoteCandidateId)];
  const passes = (rule: NetworkMode) => (end?: StatsRecord) =>
    (end?.type === "local-candidate" || end?.type === "remote-candidate") &&
    isAllowedEnd(rule, { type: end.candidateType, protocol: end.protocol, address: end.address ?? end.ip });
  // The browser may reach 127.0.0.1 from a network card's address. With one end there, no packet leaves the computer.
  return ends.every(passes("remote")) && ends.some(passes(mode));
}
