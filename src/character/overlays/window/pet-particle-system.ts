import { TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { type Particle, ParticleField, type ParticleType } from "../particle-field";
import { stamp } from "./stamp";

function drawDot(context: Context2D, { x, y, color }: Particle, radius: number): void {
  context.fillStyle = color;
  context.beginPath();
  context.arc(x, y, radius, 0, TAU);
  context.fill();
}

/** Most particles shrink to half their size as they fade. */
const shrunk = ({ size, life }: Particle) => size * (0.5 + 0.5 * life);

const PARTICLE_DRAWINGS: Record<ParticleType, (context: Context2D, particle: Particle) => void> = {
  sparkle: (context, particle) =>
    stamp(context, "spark", particle.color, particle.x, particle.y, 1.9 * shrunk(particle)),
  star(context, particle) {
    stamp(context, "star", particle.color, particle.x, particle.y, 1.5 * shrunk(particle), {
      angle: particle.life * Math.PI,
    });
  },
  heart(context, particle) {
    stamp(context, "heart", particle.color, particle.x, particle.y, 0.95 * shrunk(particle), { angle: particle.vx });
  },
  dust(context, { x, y, vx, size, life, color }) {
    stamp(context, "puff", color, x, y, 1.3 * size * (1.5 - 0.5 * life), { angle: vx * life });
  },
  trail(context, particle) {
    context.globalAlpha *= 0.15;
    drawDot(context, particle, particle.size * particle.life);
  },
  ambient: (context, particle) => drawDot(context, particle, shrunk(particle)),
};

/** The particles of one pet canvas. Call `update` and then `render` once a frame. */
export class PetParticleSystem extends ParticleField {
  constructor(random: () => number = Math.random) {
    super(random);
  }

  render(context: Context2D): void {
    const baseAlpha = context.globalAlpha;
    context.save();
    for (const particle of this.particles) {
      // Felt is opaque: a particle stays solid for the first part of its life and only then fades.
      const opacity = particle.alpha * Math.min(1, 2.5 * particle.life ** 2);
      if (opacity < 0.01) continue;
      context.globalAlpha = baseAlpha * opacity;
      PARTICLE_DRAWINGS[particle.type](context, particle);
    }
    context.restore();
  }
}
