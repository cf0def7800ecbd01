import { useEffect, useState } from "react";
import { followPushedValue } from "../pushed-value";

/**
 * A value that the main process answers once and pushes afterwards. Undefined until it is known, and `fallback` when it
 * can't be had. A push wins over an answer that was overtaken by it.
 */
export function usePushedValue<Value>(
  ask: () => Promise<Value>,
  subscribe: (listener: (value: Value) => void) => () => void,
  fallback: Value,
): Value | undefined {
  const [value, setValue] = useState<Value>();
  useEffect(() => followPushedValue(ask, subscribe, setValue, () => setValue(fallback)), [ask, subscribe, fallback]);
  return value;
}
