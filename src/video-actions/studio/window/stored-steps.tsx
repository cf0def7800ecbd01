/*
 * Lists the videos of all stored characters as one flat row of choices. A click puts the action's
 * id into the state, where chosenVideoOf finds it again, so no choice is kept here. Before a
 * click, the mark is on the video that putBack would take by default.
 */
import { Choice, Choices } from "../../../ui/choice";
import { Step } from "../../../ui/group";
import { actionNameIn } from "../../records/action-name";
import { actionTexts as words } from "../action-texts";
import { chosenVideoOf } from "./stored-videos";
import styles from "./studio.module.css";
import { useStudio } from "./use-studio";

/** The videos with which a character can return to the desktop, each under the picture of its character. */
export function StoredSteps() {
  const { studio, state, locale, say } = useStudio();
  // Comes from the same state.stored as the list, so the choices can compare by identity.
  const chosen = chosenVideoOf(state);
  return (
    <Step number={1} cloth="honey" title={say(words.storedTitle)}>
      <p className={styles.text}>{say(words.storedHint)}</p>
      <Choices label={say(words.storedTitle)} shape="tall">
        {state.stored.flatMap(({ cutoutDataUrl, actions }) =>
          actions.map((action) => (
            <Choice
              key={action.actionId}
              picture={cutoutDataUrl ? <img src={cutoutDataUrl} alt="" className={styles.cutout} /> : "▶"}
              label={actionNameIn(locale, action)}
              detail={say(words.seconds, { count: Math.round(action.durationSeconds) })}
              chosen={action === chosen}
              onClick={() => studio.stored.choose(action)}
            />
          )),
        )}
      </Choices>
    </Step>
  );
}
