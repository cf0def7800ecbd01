import { featureScale, OFFSET_REACH } from "./face-layout";
import type { FaceSeat } from "./face-seat";
import type { FaceBuilderSettings, FaceFeatureKey } from "./face-settings";

/** From the feature above, in the distances of the plain head. A nose and a grin fill all of theirs. */
const LEAST_DISTANCES: Partial<Record<FaceFeatureKey, number>> = { eyes: 0.85, nose: 0.85, mouth: 0.98 };

const placesOn = ({ browY, eyeY, nose, mouth }: FaceSeat): [FaceFeatureKey, number][] => [
  ["eyebrows", browY],
  ["eyes", eyeY],
  ...(nose ? [["nose", nose.y] satisfies [FaceFeatureKey, number]] : []),
  ["mouth", mouth.y],
];

/** The values in rising order, each moved as little as it takes: those that are out of order meet in their middle. */
function inRisingOrder(values: readonly number[]): number[] {
  const groups: { mean: number; size: number }[] = [];
  for (const value of values) {
    let group = { mean: value, size: 1 };
    while (groups.length > 0 && groups.at(-1)!.mean > group.mean) {
      const above = groups.pop()!;
      const size = above.size + group.size;
      group = { mean: (above.mean * above.size + group.mean * group.size) / size, size };
    }
    groups.push(group);
  }
  return groups.flatMap(({ mean, size }) => Array<number>(size).fill(mean));
}

/**
 * The settings as they are drawn on `seat`: whatever offsets a face has been given, its brows, eyes, nose and mouth lie
 * below each other, at a distance that is measured on the plain `head`.
 */
export function withFeaturesInOrder(settings: FaceBuilderSettings, seat: FaceSeat, head: FaceSeat) {
  const { features } = settings;
  const plain = placesOn(head);
  const rest = placesOn(seat);
  let below = 0;
  const room = plain.map(([key, y], index) => {
    const size = key === "mouth" ? Math.max(1, featureScale(features.mouth).y) : 1;
    below += size * (LEAST_DISTANCES[key] ?? 0) * (y - (plain[index - 1]?.[1] ?? y));
    return below;
  });
  const wanted = rest.map(([key, y], index) => y + features[key].offsetY * OFFSET_REACH - room[index]!);
  const ordered = inRisingOrder(wanted);
  const moved = rest.flatMap(([key, y], index) =>
    ordered[index] === wanted[index]
      ? []
      : [[key, { ...features[key], offsetY: (ordered[index]! + room[index]! - y) / OFFSET_REACH }] as const],
  );
  return moved.length === 0 ? settings : { ...settings, features: { ...features, ...Object.fromEntries(moved) } };
}
