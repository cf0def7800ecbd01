import { getShield, type ShieldDefinition } from "../../rig/equipment/shield-catalog";
import { getWeapon, type WeaponDefinition } from "../../rig/equipment/weapon-catalog";
import type { AiDifficultyProfile } from "../host/session/ai-difficulty";
import type { GameSettlement } from "../kit/game-props";
import { CombatRival } from "./combat-ai";
import { type CombatCue, combatCues } from "./combat-sounds";
import {
  type CombatArenaState,
  createCombatState,
  createNextRound,
  equipFighterShield,
  equipFighterWeapon,
} from "./rules/arena-state";
import type { CombatInput } from "./rules/combat-input";
import { advanceCombat } from "./rules/combat-step";
import type { FighterId } from "./rules/fighter";

/** Where the fighters' equipment has come from. */
export type GearSource =
  | { kind: "asking" | "none" | "overtaken" | "failed" }
  | { kind: "synced"; weapon: WeaponDefinition | null; shield: ShieldDefinition | null }
  | { kind: "chosen"; seat: FighterId };

export interface CompanionGear {
  weaponId?: string | null;
  shieldId?: string | null;
}

/** Every knockout is a match of its own, with the running score. */
export const combatSettlement = ({ winner, scores }: CombatArenaState): GameSettlement | null =>
  winner && {
    mode: "solo",
    outcomeForLocalPlayer: winner === "player" ? "win" : "loss",
    score: { p1: scores.player, p2: scores.rival },
  };

/** The rounds of one visit to the arena, against the training AI. */
export class Bout {
  state: CombatArenaState = createCombatState();
  gearSource: GearSource = { kind: "asking" };
  readonly #rival: CombatRival;

  constructor(rival: AiDifficultyProfile, seed: number) {
    this.#rival = new CombatRival(rival, seed);
  }

  /** Returns the sounds of this frame. */
  advance(frameMs: number, player: CombatInput): CombatCue[] {
    const before = this.state;
    this.state = advanceCombat(before, frameMs, { player, rival: this.#rival.act(before) });
    return combatCues(before, this.state);
  }

  nextRound(): void {
    this.state = createNextRound(this.state);
  }

  /** Takes effect at once, even in the middle of a round. The companion's stored equipment stays as it is. */
  equip(seat: FighterId, gear: CompanionGear): void {
    this.#wear(seat, gear);
    this.gearSource = { kind: "chosen", seat };
  }

  /** Gives the player what the companion carries, unless the user has chosen by then. Never rejects. */
  async fetchCompanionGear(ask: () => Promise<CompanionGear | undefined>): Promise<void> {
    const gear = await ask().catch(() => null);
    const [weapon, shield] = [getWeapon(gear?.weaponId), getShield(gear?.shieldId)];
    if (!gear || !(weapon || shield)) this.gearSource = { kind: gear === null ? "failed" : "none" };
    else if (this.gearSource.kind === "chosen") this.gearSource = { kind: "overtaken" };
    else {
      this.#wear("player", gear);
      this.gearSource = { kind: "synced", weapon, shield };
    }
  }

  #wear(seat: FighterId, { weaponId, shieldId }: CompanionGear): void {
    if (weaponId) this.state = equipFighterWeapon(this.state, seat, weaponId);
    if (shieldId) this.state = equipFighterShield(this.state, seat, shieldId);
  }
}
