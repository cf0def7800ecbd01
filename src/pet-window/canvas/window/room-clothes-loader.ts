import type { RoomClothes } from "../../../character/templates/room-clothes";
import type { BodyArt } from "../../figure/window/body-art";
import type { CharacterLook } from "./character-look";

interface Dressed {
  readonly look: CharacterLook;
  readonly body: BodyArt;
}

/** Loads the clothes that a doll wears in one of her rooms when she enters it, and releases them when she has left. */
export class RoomClothesLoader {
  readonly #borrow: (look: CharacterLook) => Promise<BodyArt | null>;
  readonly #giveBack: (body: BodyArt) => void;
  #dressCode: RoomClothes | undefined;
  #wanted: CharacterLook | null = null;
  /** Undefined while the clothes are loading, null when they are missing. */
  #worn: Dressed | null | undefined;

  constructor(borrow: (look: CharacterLook) => Promise<BodyArt | null>, giveBack: (body: BodyArt) => void) {
    this.#borrow = borrow;
    this.#giveBack = giveBack;
  }

  /**
   * Call for every frame, with the dress code of the room where the character is. Returns null while the clothes are
   * loading, and `character` itself when it has none for that room.
   */
  dress<Character extends Dressed>(character: Character, dressCode: RoomClothes | undefined): Character | null {
    const look = dressCode && character.look.inRooms?.[dressCode];
    if (!look) {
      this.clear();
      return character;
    }
    if (dressCode !== this.#dressCode) this.clear();
    this.#dressCode = dressCode;
    if (look !== this.#wanted) void this.#fetch(look);
    return this.#worn === undefined ? null : { ...character, ...this.#worn };
  }

  clear(): void {
    this.#dressCode = undefined;
    this.#wanted = null;
    this.#wear(undefined);
  }

  async #fetch(look: CharacterLook): Promise<void> {
    this.#wanted = look;
    const body = await this.#borrow(look);
    if (look === this.#wanted) this.#wear(body && { look, body });
    else if (body) this.#giveBack(body);
  }

  #wear(clothes: Dressed | null | undefined): void {
    const before = this.#worn;
    this.#worn = clothes;
    if (before) this.#giveBack(before.body);
  }
}
