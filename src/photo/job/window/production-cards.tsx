/*
 * Draws the cards of the production view from one `ProductionSummary`: progress, cloud packs,
 * agents and stages. The cards keep no state of their own; texts come from the message tables in
 * the user's language, and clicks leave through callbacks. The cloud and agents cards return
 * nothing when they have nothing to tell. `PackLine` and `AgentList` are the rows that these two
 * share out their content to.
 */
import { inDollars } from "../../../shell/decimals";
import { formatMessage, type TextTable, translate } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Badge, Card, type Cloth } from "../../../ui/card";
import { Group, Hint } from "../../../ui/group";
import { ProgressBar } from "../../../ui/progress";
import type { KeyframePack, PackState, PhotoActionPack } from "../packs";
import type { ProductionSummary } from "../production-summary";
import {
  actionPackTexts,
  agentTexts,
  keyframePackTexts,
  productionTexts,
  stageStateTexts,
  stageTexts,
} from "../production-texts";
import { DAILY_ACTION_COUNT, type PhotoStageId } from "../stages";
import styles from "./production.module.css";

interface CardProps {
  summary: ProductionSummary;
}

export function ProgressCard({ summary }: CardProps) {
  const words = useLocalizedMessages(productionTexts);
  const { locale } = useDesktopI18n();
  // The label doubles as the React key below, so the four labels must differ in every language.
  const counters = [
    [words.dailyActions, `${summary.approvedDailyActions}/${DAILY_ACTION_COUNT}`],
    [words.approvedAssets, `${summary.approvedUnits}/${summary.totalUnits}`],
    [words.runState, summary.runState[locale]],
    [words.localRig, summary.hasLocalRig ? words.rigReady : words.rigPending],
  ];
  return (
    <Card className={styles.card}>
      <div className={styles.headline}>
        <strong>{summary.percent}%</strong>
        <p>{summary.isReady ? words.readyBody : summary.isPlayable ? words.playableBody : words.workingBody}</p>
      </div>
      <ProgressBar label={words.overallProgress} value={summary.percent} />
      <dl aria-label={words.counters} className={styles.counters}>
        {counters.map(([name, value]) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
    </Card>
  );
}

/**
 * One line on the state of a pack, with its count such as `3/8`. A pack that is absent or not
 * configured has no line, which is why `table` needs no text for that state.
 */
function PackLine({
  pack,
  table,
}: {
  pack?: KeyframePack | PhotoActionPack;
  table: TextTable<Exclude<PackState, "not-configured">>;
}) {
  const { locale } = useDesktopI18n();
  if (!pack || pack.state === "not-configured") return null;
  // The field tells the two kinds of pack apart: keyframe packs carry no estimate, so their price
  // is an empty text.
  const price = "estimatedUsd" in pack ? inDollars(pack.estimatedUsd, locale) : "";
  return (
    <p data-state={pack.state} className={styles.pack}>
      {translate(locale, table[pack.state], { count: `${pack.completed}/${pack.total}`, price })}
    </p>
  );
}

/** The packs, and the one button that spends money. */
export function CloudCard({
  summary,
  isBusy,
  losesClothes,
  onConsent,
}: CardProps & { isBusy: boolean; losesClothes: boolean; onConsent(): void }) {
  const words = useLocalizedMessages(productionTexts);
  const { locale } = useDesktopI18n();
  const { keyframePack, actionPack, packIssue, offer } = summary;
  // Null means an offer without a known price, undefined means no offer at all. The conditions
  // below treat the two differently.
  const poses = offer?.poses;
  // An offer alone is enough to show the card, and so is a pack that has got beyond
  // "not-configured", since its outcome still matters once nothing is on offer.
  if (!offer && ![keyframePack, actionPack].some((pack) => pack && pack.state !== "not-configured")) return null;
  // The button has three wordings. Without `poses` it sends the photo; with a count of 7 it names
  // 7 poses and their price; with a count of 0 and 8 paid ones it offers to fetch those 8. In the
  // last case nothing new is bought, so the consent hint is dropped; with null `poses` the
  // comparison with 0 still holds and the hint stays.
  return (
    <Card cloth="honey" className={styles.card}>
      <Group title={words.cloud} hint={offer && poses?.count !== 0 ? words.consentHint : undefined}>
        <PackLine pack={keyframePack} table={keyframePackTexts} />
        <PackLine pack={actionPack} table={actionPackTexts} />
        {packIssue && (
          <p role="alert" className={styles.issue}>
            {packIssue[locale]}
          </p>
        )}
        {losesClothes && poses && poses.count > 0 && <p className={styles.issue}>{words.pinkClothes}</p>}
        {offer && (
          <Button disabled={isBusy} onClick={onConsent}>
            {!poses
              ? words.sendPhoto
              : poses.count > 0
                ? formatMessage(words.buyPoses, { count: poses.count, price: inDollars(poses.estimatedUsd, locale) })
                : formatMessage(words.fetchPoses, { count: poses.paidCount })}
          </Button>
        )}
      </Group>
    </Card>
  );
}

/**
 * Stage ids serve as keys and pick the agents' names, so a list must not hold a stage twice. The
 * cloth sets active agents (teal) apart from waiting ones (honey).
 */
function AgentList({ stages, cloth }: { stages: readonly PhotoStageId[]; cloth: Cloth }) {
  const names = useLocalizedMessages(agentTexts);
  return (
    <ul className={styles.agents}>
      {stages.map((stage) => (
        <li key={stage}>
          <Badge cloth={cloth}>{names[stage]}</Badge>
        </li>
      ))}
    </ul>
  );
}

export function AgentsCard({
  summary,
  isBusy,
  isRetrying,
  onRetry,
}: CardProps & { isBusy: boolean; isRetrying: boolean; onRetry(): void }) {
  const words = useLocalizedMessages(productionTexts);
  const { activeAgents, waitingAgents, isWaiting } = summary;
  // No agent is at work or waiting. The card then explains the pause: either the job is held for
  // the user, or it is still being planned.
  const isIdle = activeAgents.length + waitingAgents.length === 0;
  // Comes after the hook, which React needs to run in the same order on every render.
  if (summary.isReady) return null;
  // Becomes false, which React draws as nothing, when there is no service worth asking again. The
  // hint below follows the same flag: `retryHint` with a button, `noService` without one.
  const retry = summary.isServiceChecked && (
    <Button size="small" disabled={isBusy} onClick={onRetry}>
      {isRetrying ? words.retrying : words.retryService}
    </Button>
  );
  return (
    <Card className={styles.card}>
      <Group
        title={words.agents}
        aside={retry}
        hint={isWaiting ? (summary.isServiceChecked ? words.retryHint : words.noService) : undefined}
      >
        {isIdle && <Hint>{summary.isHeld ? words.waitingForYou : words.planning}</Hint>}
        {activeAgents.length > 0 && <AgentList stages={activeAgents} cloth="teal" />}
        {waitingAgents.length > 0 && (
          <div className={styles.waiting}>
            {words.waitingAgents}
            <AgentList stages={waitingAgents} cloth="honey" />
          </div>
        )}
      </Group>
    </Card>
  );
}

/**
 * Keeps the order of `summary.stages`. `data-state` hands the state to the style sheet, while the
 * small text says it in words.
 */
export function StagesCard({ summary }: CardProps) {
  const words = useLocalizedMessages(productionTexts);
  const names = useLocalizedMessages(stageTexts);
  const states = useLocalizedMessages(stageStateTexts);
  return (
    <Card className={styles.card}>
      <ol aria-label={words.stages} className={styles.stages}>
        {summary.stages.map(({ id, state }) => (
          <li key={id} data-state={state}>
            {names[id]}
            <small>{states[state]}</small>
          </li>
        ))}
      </ol>
    </Card>
  );
}
