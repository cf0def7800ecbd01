/*
 * Derives from a link status what its section shows: texts, the block to display, a failure and
 * how to leave. linkView does the combining, and the small functions above it each settle one
 * part. Everything is computed afresh from the status, and texts come out as keys, except for the
 * failure, which is a row of translations. The role counts only while the other desktop is
 * connected; before that the framing is that of an idle link.
 */
import { Failure, failureText } from "../../../shell/failure";
import {
  COMPANION_ROLES,
  type CompanionRole,
  connectedSessionAs,
  type LocalDevCompanionStatus,
} from "../../link-status";
import { linkFailureTexts } from "../link-failure-texts";
import { COMPANION_LINK_MESSAGES } from "./link-texts";

export type LinkTextKey = keyof typeof COMPANION_LINK_MESSAGES;

export const ROLE_LETTERS = { controller: "A", receiver: "B" } as const;

/** This desktop's role while the other one is there. */
export const linkedRole = (status: LocalDevCompanionStatus): CompanionRole | null =>
  COMPANION_ROLES.find((role) => connectedSessionAs(role, status)) ?? null;

/**
 * Both are needed: a peer id on a local link does not count as a pairing.
 */
const isPaired = ({ transport, peerDeviceId }: LocalDevCompanionStatus) =>
  transport === "remote" && Boolean(peerDeviceId);

/**
 * No default case, so under strict null checks a new phase without a text fails to compile.
 */
function companionStatusText(status: LocalDevCompanionStatus): LinkTextKey {
  const paired = isPaired(status);
  switch (status.phase) {
    case "hosting":
      // A paired host that shows a session code gets the text of an unpaired one.
      return paired && !status.sessionCode ? "statusWaitingPaired" : "statusWaitingSender";
    case "connecting":
      return paired ? "statusConnectingPaired" : "statusConnectingReceiver";
    case "connected":
      return status.role === "controller" ? "statusConnectedController" : "statusConnectedReceiver";
    case "error":
      return paired ? "statusPairedInterrupted" : "statusUnavailable";
    case "idle":
      if (paired) return "statusPairedOffline";
      return status.transport === "remote" ? "statusNoPairedDevice" : "statusNoLocalSession";
  }
}

/**
 * The order matters. A paired device that is not connected shows the pairing unless there is a
 * session code. A receiver with a code keeps it on screen even in the error phase, where an
 * unpaired link would otherwise fall through to the setup. A link being hosted without pairing or
 * code shows no block.
 */
function linkBlock(status: LocalDevCompanionStatus): "paired" | "code" | "setup" | null {
  const { phase, role, sessionCode } = status;
  if (isPaired(status) && phase !== "connected" && !sessionCode) return "paired";
  if (role === "receiver" && sessionCode) return "code";
  return !isPaired(status) && (phase === "idle" || phase === "error") ? "setup" : null;
}

function framing(
  role: CompanionRole | null,
  isRemote: boolean,
  isCondensed: boolean,
): [kicker: LinkTextKey, title: LinkTextKey, footer: LinkTextKey] {
  // Condensed goes before the role, so the texts for the full view are not reached then.
  if (isCondensed)
    return [
      "kickerLiveReadOnly",
      role === "receiver" ? "titleTextCompanion" : "titlePetControl",
      role === "controller" ? "footerLiveController" : "footerLiveReceiver",
    ];
  if (role === "controller")
    return ["kickerController", "titleControlB", isRemote ? "footerRemoteController" : "footerLocalController"];
  if (role === "receiver") return ["kickerReceiver", "titleTextWithA", "footerReceiver"];
  return isRemote
    ? ["kickerRemote", "titleDeviceCompanion", "footerRemoteIdle"]
    : ["kickerLocal", "titleLocalCompanion", "footerLocalIdle"];
}

/** What the link's section shows for a status. It is condensed while this desktop watches the other. */
export function linkView(status: LocalDevCompanionStatus, isCondensed: boolean) {
  // Null until the session is connected, so a controller still connecting gets the idle footer and
  // the plain way to leave.
  const role = linkedRole(status);
  const isRemote = status.transport === "remote";
  const [kicker, title, footer] = framing(role, isRemote, isCondensed);
  // "unknown" has no entry in the failure texts, so an error without a code reads as the general
  // session error.
  const errorCode = status.errorCode ?? "unknown";
  // Worked out even when nothing failed; the fields below use it only if the status has an error.
  const reason = failureText(new Failure(errorCode), linkFailureTexts, COMPANION_LINK_MESSAGES.sessionError);
  const isWaiting = status.phase === "hosting" || status.phase === "connecting";
  const leave: LinkTextKey = isRemote ? "disconnect" : "endTest";
  // A connected controller gets the same wording on a local and a remote link. For others the
  // transport decides.
  const end: LinkTextKey = role === "controller" ? "endWithB" : leave;
  // The phase puts a failure in one of two places, so problem and waitsBecause are not both set.
  // Paired, hosting and peer-offline gives waitsBecause; the same error in the idle phase gives
  // problem.
  return {
    role,
    isRemote,
    kicker,
    title,
    footer,
    statusText: companionStatusText(status),
    block: isCondensed ? null : linkBlock(status),
    problem: status.error && !isWaiting ? reason : null,
    /** Said in passing, since a friend who is away comes back without any help. */
    waitsBecause: status.error && isWaiting ? reason : null,
    offersReset: errorCode === "identity-unreadable" || errorCode === "identity-not-moved",
    end: status.phase === "idle" ? null : end,
  };
}
