/*
 * Shows the cloud's video tasks in two places: one card on the workbench for the task that matters
 * now, and a dialog that lists them all. Both read the tasks from the studio's state and offer to
 * resume, retry or recheck, which calls studio.tasks; the changed record then comes back through
 * the store. Apart from whether the dialog is open, no state is kept here.
 */
import { useState } from "react";
import { dayAndTime } from "../../../shell/times";
import { Button } from "../../../ui/button";
import { Badge, type Cloth } from "../../../ui/card";
import { Dialog } from "../../../ui/dialog";
import { Hint, Row } from "../../../ui/group";
import { Notices } from "../../../ui/notice";
import { actionNameIn } from "../../records/action-name";
import { isActiveVideoTask, isUnsent, type UltraVideoTask } from "../../records/video-task";
import { actionTexts } from "../action-texts";
import { taskStatusTexts, taskTexts as words } from "../task-texts";
import { describeTaskIssue, describeVideoObstacle } from "../wording";
import { NoteCard } from "./note-card";
import { canBeRechecked, earlierAttemptOf, hasVideo, isGivenUp, isOfCharacter } from "./studio-state";
import styles from "./task-history.module.css";
import { useStudio } from "./use-studio";

/**
 * The order matters: ready and failed are settled first, then activity is asked for, and honey is
 * left for whatever is none of these. Card and badge share it, so a task has the same colour in
 * both places.
 */
function clothOf(task: UltraVideoTask): Cloth {
  if (task.status === "ready") return "teal";
  return task.status === "failed" ? "scarf" : isActiveVideoTask(task) ? "plum" : "honey";
}

/** Fetching a video is free. One that was never ordered is not, and is only for the present character. */
function ResumeButton({ task }: { task: UltraVideoTask }) {
  const { studio, state, say } = useStudio();
  // Both conditions are needed: a task that has already been sent can still be fetched after the
  // character was replaced, while an unsent one would order a video of a character that is no
  // longer there.
  if (isUnsent(task) && !isOfCharacter(task, state)) return null;
  return (
    <Button size="small" onClick={() => void studio.tasks.resume(task)}>
      {say(isUnsent(task) ? words.orderNow : words.resumeQuery)}
    </Button>
  );
}

/** Another paid video, where it can come out better than the last one, and the character is still the same. */
function RetryOffer({ task }: { task: UltraVideoTask }) {
  const { studio, state, say, beforeVideo } = useStudio();
  const { canGenerate, character, tasks } = state;
  // An order and its repetition share a dedupeKey. If one was created at 10:00 and its repetition
  // at 10:05, only the second can still be retried. The strict comparison also keeps a task from
  // counting as its own repetition.
  const wasRetried = tasks.some((other) => other.dedupeKey === task.dedupeKey && other.createdAt > task.createdAt);
  // The character is tested before describeVideoObstacle, which is given it as an argument, so the
  // order of these conditions must stay.
  const isForSale = canGenerate && character && isOfCharacter(task, state) && !describeVideoObstacle(character);
  if (!isGivenUp(task) || wasRetried || !isForSale) return null;
  // A key press arrives with a detail of 0 and a first mouse click with 1, so both pass the test
  // below. The retry is handed to beforeVideo as a callback instead of being started directly.
  return (
    <>
      <Row>
        {/* The list moves with the first half of a double click, and the second would pay for another task. */}
        <Button size="small" onClick={({ detail }) => detail < 2 && beforeVideo(() => void studio.tasks.retry(task))}>
          {say(hasVideo(task) ? words.abandonAndRegenerate : words.retryCreation)}
        </Button>
      </Row>
      <Hint>{say(words.retryPrice, { count: task.durationSeconds })}</Hint>
    </>
  );
}

/**
 * Makes no test of its own, so whoever renders it must have asked canBeRechecked first.
 */
function RecheckButton({ task }: { task: UltraVideoTask }) {
  const { studio, say } = useStudio();
  return (
    <Button size="small" onClick={() => void studio.tasks.recheck(task)}>
      {say(words.recheckExisting)}
    </Button>
  );
}

/** On the workbench: an earlier try at the default action, or a video that waits in the cloud. */
export function EarlierTask() {
  const { state, locale, say } = useStudio();
  const attempt = earlierAttemptOf(state);
  // TaskList keeps the latest update first, so this finds the paused task that changed last. It
  // counts only when there is no earlier attempt.
  const task = attempt ?? state.tasks.find(({ status }) => status === "paused");
  const advice = task && describeTaskIssue(task);
  // A task about which there is nothing to say gets no card, even if it could be resumed.
  if (!task || !advice) return null;
  const title = `${actionNameIn(locale, task)} · ${say(taskStatusTexts[task.status])}`;
  return (
    <NoteCard cloth={clothOf(task)} title={title} text={say(advice)}>
      {canBeRechecked(task) && <RetryOffer task={task} />}
      {!attempt && (
        <Row>
          <ResumeButton task={task} />
        </Row>
      )}
    </NoteCard>
  );
}

function TaskEntry({ task }: { task: UltraVideoTask }) {
  const { locale, say } = useStudio();
  // Several offers can stand together here, since each is decided separately; RetryOffer makes its
  // own tests and may render nothing.
  const advice = describeTaskIssue(task);
  return (
    <li>
      <header>
        <h3>{actionNameIn(locale, task)}</h3>
        <Badge cloth={clothOf(task)}>{say(taskStatusTexts[task.status])}</Badge>
      </header>
      <Hint>{`${dayAndTime(task.createdAt, locale)} · ${say(actionTexts.seconds, { count: task.durationSeconds })}`}</Hint>
      {advice && <p>{say(advice)}</p>}
      <Row>
        {task.status === "paused" && <ResumeButton task={task} />}
        {canBeRechecked(task) && <RecheckButton task={task} />}
      </Row>
      <RetryOffer task={task} />
    </li>
  );
}

/** The button that opens the list of the cloud's tasks, and that list. */
export function TaskHistory() {
  const { state, say } = useStudio();
  const { tasks, error } = state;
  const [isOpen, setOpen] = useState(false);
  // Must stay below the hooks: returning before useState would change their number when the first
  // task arrives.
  if (tasks.length === 0) return null;
  const active = tasks.filter(isActiveVideoTask).length;
  // What failed before the latest success no longer asks for attention.
  const lastSuccess = tasks.find(({ status }) => status === "ready")?.updatedAt ?? "";
  // With a success at 12:00, a task given up at 11:00 is left out and one at 13:00 counts. Without
  // any success the empty text sorts before every time, so all that were given up count. The badge
  // shows this number only while no task is active.
  const givenUp = tasks.filter((task) => isGivenUp(task) && task.updatedAt > lastSuccess).length;
  return (
    <>
      <Button size="small" aria-haspopup="dialog" onClick={() => setOpen(true)}>
        {say(words.taskHistory)}
        {active > 0 && <Badge cloth="plum">{say(words.taskSummaryActive, { count: active })}</Badge>}
        {active === 0 && givenUp > 0 && (
          <Badge cloth="scarf">{say(words.taskSummaryAttention, { count: givenUp })}</Badge>
        )}
      </Button>
      {isOpen && (
        <Dialog title={say(words.taskHistory)} closesOnBackdrop onClose={() => setOpen(false)}>
          <ul className={styles.tasks}>
            {tasks.map((task) => (
              <TaskEntry key={task.jobId} task={task} />
            ))}
          </ul>
          <Notices error={error && say(error)} />
          <Button autoFocus onClick={() => setOpen(false)}>
            {say(words.closeTaskHistory)}
          </Button>
        </Dialog>
      )}
    </>
  );
}
