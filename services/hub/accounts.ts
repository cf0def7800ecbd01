/*
 * Keeps three accounts in memory and shapes what each one shows of itself. asContact builds on
 * asParticipant and asCompanion on asContact, so a field added to the first reaches the other two.
 * changeProfile alone rewrites the private profile and desk records, which those shapes then read.
 * Friendship is stored on both sides as references to the Account objects, so accounts can be
 * compared by identity.
 */
import { stamp } from "./clock";
import { found, Refusal } from "./http";

export interface ProfileChange {
  displayName?: string | null;
  desk?: { published?: boolean };
}

export class Account {
  readonly membershipId: string;
  readonly friends = new Set<Account>();
  #published: Record<string, unknown> | null = null;
  #desk: Record<string, unknown> = { scene: null, visibility: "friends", available: true };

  constructor(
    readonly name: string,
    readonly color: string,
  ) {
    this.membershipId = `member:${name.toLowerCase()}`;
  }

  get email(): string {
    return `${this.name.toLowerCase()}@velmora.example`;
  }

  befriend(other: Account): void {
    this.friends.add(other);
    other.friends.add(this);
  }

  /** Nothing can be done with somebody who is no friend. */
  friend(membershipId: string): Account {
    const friend = [...this.friends].find((account) => account.membershipId === membershipId);
    if (!friend) throw new Refusal(403, "not_friends");
    return friend;
  }

  /**
   * `published` is split off from the other desk fields because only its time is kept: true sets
   * `publishedAt` to a new stamp, false sets it to null, and leaving it out keeps the earlier
   * value. A null `displayName` goes back to the account's name.
   */
  changeProfile({ desk: { published, ...desk } = {}, displayName, ...others }: ProfileChange): void {
    const unpublished = { appearance: null, behavior: null, visibility: "friends", assetVersion: 0, enabled: true };
    this.#published = {
      ...(this.#published ?? { id: `profile-${this.name}`, displayName: this.name, ...unpublished }),
      ...others,
      ...(displayName !== undefined && { displayName: displayName ?? this.name }),
      updatedAt: stamp(),
    };
    this.#desk = {
      ...this.#desk,
      ...desk,
      ...(published !== undefined && { publishedAt: published ? stamp() : null }),
    };
  }

  asParticipant() {
    const avatar = { color: this.color, appearance: null };
    return { membershipId: this.membershipId, userId: null, displayName: this.name, avatar };
  }

  asContact() {
    return {
      id: this.membershipId,
      ...this.asParticipant(),
      profile: this.#published,
      presence: { online: true, available: true },
      capabilities: { chatEchomate: true },
    };
  }

  asCompanion() {
    const { capabilities: _capabilities, ...person } = this.asContact();
    return { ...person, id: `companion-${this.name}`, desk: { id: `desk-${this.name}`, ...this.#desk } };
  }
}

/** Mika and Noor are friends. Theo is there to be found. */
export class Accounts {
  readonly mika = new Account("Mika", "#c93c44");
  readonly noor = new Account("Noor", "#3a7f88");
  readonly theo = new Account("Theo", "#8b55bd");
  /**
   * Field initializers run in order, so this one has to follow the three accounts.
   */
  readonly all = [this.mika, this.noor, this.theo];

  constructor() {
    this.mika.befriend(this.noor);
  }

  named(name: string | null): Account {
    return found(this.all.find((account) => account.name === name));
  }

  /**
   * The text is lowercased because the addresses are: "OO" finds Noor.
   */
  search(text: string): Account[] {
    return this.all.filter(({ email }) => email.includes(text.toLowerCase()));
  }
}
