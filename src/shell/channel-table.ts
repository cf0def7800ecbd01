import type { FailureRecord } from "./failure";
import type { WindowRole } from "./window-roles";

/** Carries a type through a table row; there is nothing in it at run time. */
export interface Typed<T> {
  readonly type?: T;
}

export const type = <T>(): Typed<T> => ({});

interface Request<Args extends unknown[]> {
  /** The windows that may call. */
  from: readonly WindowRole[];
  /** The method's parameters, where they travel as they are. */
  takes?: Typed<Args>;
  /** Turns the method's parameters into the one payload that travels. */
  shape?(...args: Args): unknown;
}

export interface InvokeRow<Args extends unknown[] = never, Answer = unknown> extends Request<Args> {
  mode: "invoke";
  channel: string;
  answers?: Typed<Answer>;
}

export interface SendRow<Args extends unknown[] = never> extends Request<Args> {
  mode: "send";
  channel: string;
}

export interface PushRow<Values extends unknown[] = unknown[]> {
  mode: "push";
  channel: string;
  /** The windows that are told. */
  to: readonly WindowRole[];
  carries?: Typed<Values>;
}

// biome-ignore lint/suspicious/noExplicitAny: a table holds rows of every parameter list
export type RequestRow = InvokeRow<any> | SendRow<any>;

/** Rows by the name of their bridge method. */
export type ChannelTable = Readonly<Record<string, RequestRow | PushRow>>;

/** A call that is answered with a result or a rejection. */
export function invoke<Args extends unknown[] = [], Answer = void>(
  channel: string,
  row: Request<Args> & { answers?: Typed<Answer> },
): InvokeRow<Args, Answer> {
  return { mode: "invoke", channel, ...row };
}

/** A call of whose outcome the page learns nothing. */
export function send<Args extends unknown[] = []>(channel: string, row: Request<Args>): SendRow<Args> {
  return { mode: "send", channel, ...row };
}

/** News from the main process; the bridge method subscribes to it. */
export function push<Values extends unknown[] = []>(
  channel: string,
  row: { to: readonly WindowRole[]; carries?: Typed<Values> },
): PushRow<Values> {
  return { mode: "push", channel, ...row };
}

/** Makes one table of several. It throws for a method name that stands twice, where one row would hide the other. */
export function joinChannelTables(tables: readonly ChannelTable[]): ChannelTable {
  const joined: Record<string, RequestRow | PushRow> = {};
  for (const [method, row] of tables.flatMap((table) => Object.entries(table))) {
    if (method in joined) throw new Error(`Two channels have the bridge method "${method}"`);
    joined[method] = row;
  }
  return joined;
}

/** The methods that a table gives a page. */
export type BridgeOf<Table> = {
  readonly [Method in keyof Table]: Table[Method] extends InvokeRow<infer Args, infer Answer>
    ? (...args: Args) => Promise<Answer>
    : Table[Method] extends SendRow<infer Args>
      ? (...args: Args) => void
      : Table[Method] extends PushRow<infer Values>
        ? (listener: (...values: Values) => void) => () => void
        : never;
};

/** How an answer travels. A failure is a value, because Electron would put words of its own before a thrown message. */
export type ChannelAnswer = { ok: true; value: unknown } | { ok: false; failure: FailureRecord };
