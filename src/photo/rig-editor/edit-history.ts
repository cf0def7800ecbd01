const MOST_SNAPSHOTS = 80;

export interface EditHistory<Snapshot> {
  snapshots: readonly Snapshot[];
  /** The place of the snapshot that the present state began as. */
  index: number;
}

export const startHistory = <Snapshot>(first: Snapshot): EditHistory<Snapshot> => ({ snapshots: [first], index: 0 });

export const hasPendingEdit = <Snapshot>({ snapshots, index }: EditHistory<Snapshot>, present: Snapshot) =>
  snapshots[index] !== present;

/** Makes what is pending one step, which takes the place of all that could be redone. */
export function recordEdit<Snapshot>(history: EditHistory<Snapshot>, present: Snapshot): EditHistory<Snapshot> {
  if (!hasPendingEdit(history, present)) return history;
  const snapshots = [...history.snapshots.slice(0, history.index + 1), present].slice(-MOST_SNAPSHOTS);
  return { snapshots, index: snapshots.length - 1 };
}

export const canUndo = <Snapshot>(history: EditHistory<Snapshot>, present: Snapshot) =>
  history.index > 0 || hasPendingEdit(history, present);

export const canRedo = <Snapshot>(history: EditHistory<Snapshot>, present: Snapshot) =>
  history.index < history.snapshots.length - 1 && !hasPendingEdit(history, present);
