/*
 * Draws the numbered steps in which the user picks a photo, an animal type and a method. The
 * components keep no state: they read the flow's state through useFlow, and a press goes to the
 * flow or to the caller's callback. Predicates from flow-state decide what is disabled, so these
 * steps and the rest of the screen follow the same rules.
 */
import { MIB } from "../../../companions/files/companion-files";
import { formatMessage } from "../../../shell/texts";
import { Badge } from "../../../ui/card";
import { Choice, Choices } from "../../../ui/choice";
import { Step } from "../../../ui/group";
import { MAX_PHOTO_FILE_BYTES } from "../../image-file";
import { type CandidateMethod, canChooseMethod, canDescribeAnimal, isBusy } from "../flow-state";
import { PhotoField } from "./photo-field";
import styles from "./photo-modeler.module.css";
import { useFlow } from "./use-flow";

/**
 * The alt text is empty because the label beside the picture already names the choice.
 */
const Picture = ({ name }: { name: string }) => (
  <img src={`/assets/creator/${name}.webp`} alt="" draggable={false} className={styles.picture} />
);

/**
 * Choosing is left to the caller. The limit is divided by MIB, so the text shows mebibytes and
 * follows the constant.
 */
export function PhotoStep({ onChoose }: { onChoose(): void }) {
  const { state, words } = useFlow();
  return (
    <Step number={1} cloth="honey" title={words.singlePhoto}>
      <PhotoField
        photo={state.photo}
        label={state.photo ? words.changePhoto : words.choosePhoto}
        disabled={isBusy(state)}
        onChoose={onChoose}
      >
        {formatMessage(words.limit, { max: MAX_PHOTO_FILE_BYTES / MIB })}
      </PhotoField>
    </Step>
  );
}

/**
 * The hint's key is built from the species, so a further species needs both its own text and one
 * ending in Hint.
 */
export function AnimalTypeStep() {
  const { flow, state, words } = useFlow();
  return (
    <Step number={2} cloth="plum" title={words.animalType}>
      <Choices label={words.animalType} shape="pair">
        {(["quadruped", "rabbit"] as const).map((species) => (
          <Choice
            key={species}
            picture={<Picture name={species} />}
            label={words[species]}
            title={words[`${species}Hint`]}
            chosen={species === state.species}
            disabled={!canDescribeAnimal(state)}
            onClick={() => void flow.chooseSpecies(species)}
          />
        ))}
      </Choices>
    </Step>
  );
}

/**
 * The caller gives the number, while the photo and species steps have fixed ones.
 */
export function MethodStep({ number }: { number: number }) {
  const { flow, state, words, price, locale } = useFlow();
  // When the cloud is configured, its choice shows the price. Otherwise it shows the first reason
  // there is: the cloud obstacle, then the capability's fault, then the absent key.
  const { configured, fault } = state.capability;
  // Both choices share these props, so chosen, disabled and click can't drift apart between them.
  const choosing = (method: CandidateMethod) => ({
    chosen: method === state.method,
    disabled: !canChooseMethod(state, method),
    // The flow may still decline the method, so the mark follows state.method and not the click.
    onClick: () => void flow.chooseMethod(method),
  });

  return (
    <Step number={number} cloth="teal" title={words.candidateMethod} hint={words.localPrivacy}>
      <div className={styles.methods}>
        <Choices label={words.modeLabel} shape="list">
          <Choice
            picture={<Picture name="local-method" />}
            label={words.originalMode}
            detail={
              <>
                {words.originalModeDescription} <Badge cloth="teal">{words.free}</Badge>
              </>
            }
            {...choosing("local-direct")}
          />
          <Choice
            picture={<Picture name="cloud-method" />}
            label={words.autoMode}
            detail={
              configured ? (
                <>
                  {words.autoModeDescription} <Badge>{price}</Badge>
                </>
              ) : (
                (state.cloudObstacle?.[locale] ?? (
                  <>
                    <b>{words.generationUnavailable}</b> {fault ? fault[locale] : words.keyMissing}
                  </>
                ))
              )
            }
            {...choosing("qwen-standard-pose")}
          />
        </Choices>
      </div>
    </Step>
  );
}
