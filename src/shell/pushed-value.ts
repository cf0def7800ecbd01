/**
 * Follows a value that the main process answers once and pushes afterwards, until the returned function is called.
 * A push wins over an answer that it has overtaken.
 */
export function followPushedValue<Value>(
  ask: () => Promise<Value>,
  subscribe: (listener: (value: Value) => void) => () => void,
  onValue: (value: Value) => void,
  onFailure: () => void,
): () => void {
  let wantsAnswer = true;
  const unsubscribe = subscribe((value) => {
    wantsAnswer = false;
    onValue(value);
  });
  ask().then(
    (value) => wantsAnswer && onValue(value),
    () => wantsAnswer && onFailure(),
  );
  return () => {
    wantsAnswer = false;
    unsubscribe();
  };
}
