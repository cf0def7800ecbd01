/** The ways from a menu to the other windows. One whose window this version lacks is absent, and so is its entry. */
export interface WindowOpeners {
  controlPanel?: () => void;
  conversation?: () => void;
  /** The import window on its page for template characters. */
  characterCreator?: () => void;
  /** The import window on its page for photo characters. */
  photoCreator?: () => void;
  /** The import window on its page for video characters. */
  videoCreator?: () => void;
  rigEditor?: () => void;
  inviteFriends?: () => void;
  newPet?: () => void;
  petManager?: () => void;
}
