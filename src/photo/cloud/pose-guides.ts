/** Among the packaged pictures. The animals face the left. */
export const POSE_GUIDE_PATHS = {
  human: "assets/human-pose-guides/human-registration-pose-v4.png",
  quadruped: "assets/animal-pose-guides/quadruped-registration-pose-v3.png",
  rabbit: "assets/animal-pose-guides/rabbit-registration-pose-v3.png",
} as const;
