/** What the menus read of a video action. */
export interface VideoAction {
  actionId: string;
  displayName: string;
  durationSeconds: number;
  loop?: boolean;
  quality: { status: string };
}
