import { TAU } from "../../shell/numbers";

export type ParticleType = "sparkle" | "dust" | "trail" | "ambient" | "heart" | "star";

/** Lengths are canvas pixels, and time is counted in updates. */
export interface Particle {
  type: ParticleType;
  x: number;
  y: number;
  vx: number;
  vy: number;
  /** From 1 at birth down to 0. */
  life: number;
  maxLife: number;
  size: number;
  /** "#rrggbb". */
  color: string;
  alpha: number;
  /** Added to `vy` on each update; a negative one makes the particle rise. */
  gravity: number;
}

const MAX_PARTICLES = 200;
const DRAG = 0.98;

/** Bursts start this far from their point, which is mostly the companion's face. */
const BURST_RADIUS = 62;

// Few enough colors that a finished picture of each can be kept.
const GOLDS = ["#ffc93c", "#ffdb66", "#ffeb99"];
const ROSES = ["#eb477e", "#f0466a", "#eb4f55"];
const EMBERS = ["#ff773d", "#ffa552", "#ffe08a"];
const PALE_BLUES = ["#a3daf5", "#a3b1f5", "#bea3f5"];

/** The small decorations that play about the companion, and how they move. */
export class ParticleField {
  /** In the order of their birth. */
  protected readonly particles: Particle[] = [];

  /** `random` answers uniformly in [0, 1). */
  constructor(private readonly random: () => number) {}

  get count(): number {
    return this.particles.length;
  }

  /** A trail only fades where it lies, and motes drift so slowly that they need no frames of their own. */
  get areMoving(): boolean {
    return this.particles.some(({ type }) => type !== "trail" && type !== "ambient");
  }

  emitJumpSparkles(x: number, y: number): void {
    for (let index = 0; index < 8; index++) {
      const angle = (TAU * index) / 8 + this.between(0, 0.3);
      const speed = this.between(1.5, 3.5);
      this.add({
        type: "sparkle",
        x: x + BURST_RADIUS * Math.cos(angle),
        y: y + 0.5 * BURST_RADIUS * Math.sin(angle),
        vx: speed * Math.cos(angle),
        vy: speed * Math.sin(angle) - 1.5,
        maxLife: this.between(25, 40),
        size: this.between(2, 5),
        color: this.pick(GOLDS),
        alpha: 0.9,
        gravity: 0.03,
      });
    }
  }

  emitLandingDust(x: number, y: number): void {
    for (let index = 0; index < 6; index++) {
      const side = this.random() < 0.5 ? -1 : 1;
      this.add({
        type: "dust",
        x: x + this.between(-15, 15),
        y: y - this.between(0, 3),
        vx: side * this.between(0.5, 2),
        vy: -this.between(0.3, 1.1),
        maxLife: this.between(20, 30),
        size: this.between(3, 7),
        color: "#e6dcc8",
        alpha: 0.5,
        gravity: 0.02,
      });
    }
  }

  /** Called on every frame of a walk, and therefore the one emitter that holds back when the field is nearly full. */
  emitTrail(x: number, y: number, size: number): void {
    if (this.count > MAX_PARTICLES - 10) return;
    this.add({
      type: "trail",
      x: x + size * this.between(-0.15, 0.15),
      y: y + size * this.between(-0.15, 0.15),
      vx: 0,
      vy: 0,
      maxLife: this.between(8, 13),
      size: size * this.between(0.3, 0.5),
      color: "#ffffff",
      alpha: 0.25,
      gravity: 0,
    });
  }

  /** Call on every frame: it adds a mote only now and then. */
  emitAmbient(x: number, y: number, radius: number): void {
    if (this.random() >= 0.03) return;
    const angle = this.between(0, TAU);
    const distance = radius * this.between(0.5, 1);
    this.add({
      type: "ambient",
      x: x + distance * Math.cos(angle),
      y: y + distance * Math.sin(angle),
      vx: this.between(-0.1, 0.1),
      vy: -this.between(0.2, 0.5),
      maxLife: this.between(40, 70),
      size: this.between(1, 3),
      color: this.pick(PALE_BLUES),
      alpha: 0.4,
      gravity: -0.005,
    });
  }

  emitHearts(x: number, y: number): void {
    for (const lane of [-1, 0.8, 1.2]) {
      this.add({
        type: "heart",
        x: x + lane * BURST_RADIUS + this.between(-10, 10),
        y: y - 10,
        vx: this.between(-0.5, 0.5),
        vy: -this.between(1, 2.5),
        maxLife: this.between(35, 50),
        size: this.between(8, 14),
        color: this.pick(ROSES),
        alpha: 0.8,
        gravity: -0.02,
      });
    }
  }

  /** `turn` is the share of the way from each star to the next by which all are moved on. */
  emitStars(x: number, y: number, turn = 0): void {
    for (let index = 0; index < 5; index++) {
      const angle = (TAU * (index + turn)) / 5 - Math.PI / 2;
      this.add({
        type: "star",
        x: x + BURST_RADIUS * Math.cos(angle),
        y: y + BURST_RADIUS * Math.sin(angle),
        vx: this.between(1, 2) * Math.cos(angle),
        vy: this.between(1, 2) * Math.sin(angle),
        maxLife: this.between(20, 30),
        size: this.between(4, 8),
        color: this.pick(GOLDS),
        alpha: 0.9,
        gravity: 0.02,
      });
    }
  }

  emitCelebration(x: number, y: number): void {
    this.emitStars(x, y);
    this.emitStars(x, y, 0.5);
    this.emitJumpSparkles(x, y + 8);
  }

  /** A fan of hot sparks; a negative `direction` throws it to the left. */
  emitImpactBurst(x: number, y: number, direction = 1): void {
    for (let index = 0; index < 10; index++) {
      const angle = -0.95 + (1.9 * index) / 9;
      const speed = this.between(1.8, 4.2);
      this.add({
        type: "sparkle",
        x: x + direction * this.between(0, 5),
        y: y + this.between(-4, 4),
        vx: direction * speed * Math.cos(angle),
        vy: speed * Math.sin(angle),
        maxLife: this.between(14, 24),
        size: this.between(2.5, 6),
        color: this.pick(EMBERS),
        alpha: 0.95,
        gravity: 0.025,
      });
    }
  }

  /** Moves every particle by one frame and drops those whose life is over. */
  update(): void {
    let kept = 0;
    for (const particle of this.particles) {
      particle.x += particle.vx;
      particle.y += particle.vy;
      particle.vy += particle.gravity;
      particle.vx *= DRAG;
      particle.life -= 1 / particle.maxLife;
      if (particle.life > 0) this.particles[kept++] = particle;
    }
    this.particles.length = kept;
  }

  private add(particle: Omit<Particle, "life">): void {
    this.particles.push({ ...particle, life: 1 });
  }

  private between(low: number, high: number): number {
    return low + (high - low) * this.random();
  }

  private pick(colors: readonly string[]): string {
    return colors[Math.floor(this.between(0, colors.length))]!;
  }
}
