import { diskTexts } from "./disk-texts";
import { formatMessage, type LocaleRow, rowOf, type TextTable, type TextValues } from "./texts";

/** What a failure's handling hangs on. Whoever raises it knows, and tells it once. */
interface FailureNature {
  /** Who can do something about it. */
  fault: "user" | "connection" | "service" | "computer" | "application";
  /** Whether the same may be tried again without paying. */
  isRetryFree: boolean;
  /** Whether money may be gone, since a paid order may have been carried out. */
  mayBeBilled: boolean;
}

/** A failure on its way from the main process to a page. */
export interface FailureRecord extends FailureNature {
  /** The key of its sentence in the feature's table of texts. */
  code: string;
  message: string;
  /** What the sentence's placeholders stand for. */
  values: TextValues;
}

export type FailureDetails = Partial<Omit<FailureRecord, "code">> & ErrorOptions;

/** The one kind of error that a page tells apart: by its code, never by its message. */
export class Failure extends Error implements FailureRecord {
  readonly values: TextValues;
  readonly fault: FailureNature["fault"];
  readonly isRetryFree: boolean;
  readonly mayBeBilled: boolean;

  constructor(
    readonly code: string,
    { message = code, cause, ...details }: FailureDetails = {},
  ) {
    super(message, cause === undefined ? undefined : { cause });
    this.values = details.values ?? {};
    this.fault = details.fault ?? "application";
    this.isRetryFree = details.isRetryFree ?? true;
    this.mayBeBilled = details.mayBeBilled ?? false;
  }
}

/** A failure that arises where its sentence is at hand. */
export class ExplainedFailure extends Failure {
  constructor(readonly text: LocaleRow) {
    super("explained", { message: text.en, fault: "user" });
  }
}

const codeOf = (error: unknown) => (error instanceof Error && "code" in error ? error.code : undefined);

function diskRefusalOf(error: unknown): keyof typeof diskTexts | null {
  switch (codeOf(error)) {
    case "ENOSPC":
    case "EDQUOT":
      return "disk-full";
    case "EROFS":
    case "EACCES":
    case "EPERM":
    case "EBUSY":
      return "disk-protected";
    // Node reports a folder that can't be made on a read-only disk as missing.
    case "ENOENT":
      return Reflect.get(error as Error, "syscall") === "mkdir" ? "disk-protected" : null;
    default:
      return null;
  }
}

/** Any thrown value as a failure. Only the disk's refusals have a code of their own. */
export function toFailure(error: unknown): Failure {
  if (error instanceof Failure) return error;
  const message = error instanceof Error ? error.message : String(error);
  const refusal = diskRefusalOf(error);
  return refusal
    ? new Failure(refusal, { message, cause: error, fault: "computer" })
    : new Failure("unknown", { message, cause: error });
}

export function recordOf({ code, message, values, fault, isRetryFree, mayBeBilled }: Failure): FailureRecord {
  return { code, message, values, fault, isRetryFree, mayBeBilled };
}

/** What to tell the user of a thrown value: its own sentence, that of its code in the feature's table, or `otherwise`. */
export function failureText<Otherwise>(error: unknown, table: TextTable, otherwise: Otherwise): LocaleRow | Otherwise {
  const failure = toFailure(error);
  if (failure instanceof ExplainedFailure) return failure.text;
  const rows: Partial<TextTable> = { ...diskTexts, ...table };
  const row = Object.hasOwn(rows, failure.code) && rows[failure.code];
  return row ? rowOf((locale) => formatMessage(row[locale], failure.values)) : otherwise;
}
