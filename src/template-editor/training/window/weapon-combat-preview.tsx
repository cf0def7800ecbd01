/*
 * Runs the training attack for one weapon and direction and shows it on a canvas with its readout.
 * The weapon state leads to the attack, the attack to the scene, and the scene to a loop that an
 * effect starts. That loop paints straight onto the canvas and hands states to React for the
 * texts. A new attack, defense mode or replay ends the loop and begins another, while a new look
 * only reaches the companion.
 */
import { useEffect, useMemo, useRef, useState } from "react";
import { buildWeaponAttackProfile } from "../../../rig/combat/attack-profiles";
import type { AttackDirectionId } from "../../../rig/equipment/attack-directions";
import { buildWeaponStateKey, parseWeaponState } from "../../../rig/equipment/state-keys";
import type { WeaponDefinition } from "../../../rig/equipment/weapon-catalog";
import { getWeaponFamilyStyle } from "../../../rig/equipment/weapon-families";
import { attackLabels, weaponNames } from "../../../rig/equipment/weapon-texts";
import { formatMessage } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { displayClock } from "../../../shell/window/display-clock";
import { Button } from "../../../ui/button";
import { Badge } from "../../../ui/card";
import { Group } from "../../../ui/group";
import { lookOfDraft } from "../../window/draft-look";
import { useEditor } from "../../window/use-editor";
import { createTrainingAttackState } from "../training-attack";
import { TRAINING_DEFENSE_MODES, type TrainingDefenseMode } from "../training-dummy";
import { runTraining } from "../training-loop";
import { layoutTrainingScene } from "../training-scene";
import { trainingTexts } from "../training-texts";
import { renderTrainingFrame } from "./draw-training";
import { Trainee } from "./trainee";
import { AttackFacts, AttackFigures, LiveResult, PhaseTimeline } from "./training-readout";
import styles from "./weapon-combat-preview.module.css";

const MODE_TEXTS = {
  none: "defenseNone",
  guard: "defenseGuard",
  parry: "defenseParry",
  evade: "defenseEvade",
} as const;
const IMPACT_TEXTS = {
  arc: "impactArc",
  pierce: "impactPierce",
  burst: "impactBurst",
  ring: "impactRing",
  snare: "impactSnare",
} as const;

/** The weapon's attack against a dummy, over and over, with what each blow does. */
export function WeaponCombatPreview({ weapon, direction }: { weapon: WeaponDefinition; direction: AttackDirectionId }) {
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(trainingTexts);
  const canvas = useRef<HTMLCanvasElement>(null);
  const [mode, setMode] = useState<TrainingDefenseMode>("none");
  // The number itself is never shown. It is a dependency of the loop's effect, so raising it
  // starts the attack over with the same scene and mode.
  const [replays, setReplays] = useState(0);
  // Has to be memoized: the scene hangs on this object and the loop on both, so a new object at
  // each render would restart the attack with each readout.
  const attack = useMemo(() => parseWeaponState(buildWeaponStateKey(weapon.id, direction))!, [weapon, direction]);
  const scene = useMemo(() => layoutTrainingScene(buildWeaponAttackProfile(attack)), [attack]);
  const { draft, actionOverrides } = useEditor();
  // The readout renders this component again and again. Without the memo each of those renders
  // would make the companion load its look anew.
  const look = useMemo(() => lookOfDraft(draft, actionOverrides), [draft, actionOverrides]);
  // One companion serves for as long as the preview is mounted. The initializer is a function, so
  // later renders don't build another one just to throw it away.
  const [trainee] = useState(() => new Trainee());
  const [readout, setReadout] = useState(() => createTrainingAttackState(scene));

  useEffect(() => trainee.wear(look), [trainee, look]);
  // Kept apart from the effect above, whose cleanup would run at each change of look. The
  // companion would then vanish until the next look had loaded, where now the former one stays.
  useEffect(() => () => trainee.release(), [trainee]);
  // What runTraining returns is the effect's cleanup, so React calls it before the next loop
  // starts and when the preview goes. The canvas is always rendered, so its ref is set by the time
  // this runs.
  useEffect(() => {
    const element = canvas.current!;
    return runTraining(scene, mode, displayClock, {
      draw: (state) => renderTrainingFrame(element, { attack, scene, mode, trainee }, state),
      read: setReadout,
    });
  }, [attack, scene, mode, trainee, replays]);

  const names = { weapon: weaponNames[weapon.id][locale], direction: attackLabels[direction][locale] };
  return (
    <Group
      title={words.trainingTitle}
      aside={<Badge cloth="teal">{words[IMPACT_TEXTS[getWeaponFamilyStyle(weapon).impact]]}</Badge>}
    >
      <div className={styles.panel}>
        <fieldset aria-label={words.defenseModeAria} className={styles.modes}>
          {TRAINING_DEFENSE_MODES.map((offered) => (
            <Button key={offered} size="small" aria-pressed={offered === mode} onClick={() => setMode(offered)}>
              {words[MODE_TEXTS[offered]]}
            </Button>
          ))}
          <Button size="small" tone="quiet" title={words.replayTitle} onClick={() => setReplays(replays + 1)}>
            {words.replay}
          </Button>
        </fieldset>
        <canvas ref={canvas} role="img" aria-label={formatMessage(words.canvasAria, names)} className={styles.arena} />
        <ul className={styles.legend}>
          <li data-cloth="scarf">{words.attackBoxLegend}</li>
          <li data-cloth="teal">{words.hurtboxLegend}</li>
        </ul>
        <LiveResult profile={scene.profile} state={readout} />
        <AttackFigures profile={scene.profile} state={readout} />
        <PhaseTimeline profile={scene.profile} state={readout} />
        <AttackFacts />
      </div>
    </Group>
  );
}
