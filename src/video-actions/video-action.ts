/** What the menus read of a video action. */
export interface VideoAction {
  actionId: string;
  displayName: string;
  durationSeconds: number;
  quality: { status: string };
}
