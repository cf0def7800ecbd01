/** The ways from a menu to the other windows. */
export interface WindowOpeners {
  controlPanel(): void;
  conversation(): void;
  /** The import window on its page for template and photo characters. */
  characterCreator(): void;
  /** The same page, at its dolls and animals. */
  templateCreator(): void;
  /** The same page, at its photos of people and pets. */
  photoCreator(): void;
  /** The import window on its page for video characters. */
  videoCreator(): void;
  rigEditor(): void;
  inviteFriends(): void;
  newPet(): void;
  petManager(): void;
}
