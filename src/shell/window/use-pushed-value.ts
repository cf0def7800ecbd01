import { useEffect, useState } from "react";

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
  useEffect(() => {
    const unsubscribe = subscribe(setValue);
    void ask()
      .catch(() => fallback)
      .then((answer) => setValue((pushed) => pushed ?? answer));
    return unsubscribe;
  }, [ask, subscribe, fallback]);
  return value;
}
