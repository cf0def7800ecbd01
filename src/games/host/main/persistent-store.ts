const SECOND_TRY_AFTER_MS = 2000;
const FURTHER_TRIES_EVERY_MS = 20_000;

/**
 * For what must not be lost on a full disk. It fails after a second try, so that the user can be told, and then goes on
 * until `store` succeeds or the application quits.
 */
export async function storePersistently<Result>(
  store: () => Promise<Result>,
  onStoredLate: (result: Result) => void,
): Promise<Result> {
  try {
    return await store().catch(async () => {
      await new Promise((resolve) => setTimeout(resolve, SECOND_TRY_AFTER_MS));
      return store();
    });
  } catch (error) {
    const tryAgain = () =>
      store().then(onStoredLate, () => {
        setTimeout(tryAgain, FURTHER_TRIES_EVERY_MS).unref();
      });
    setTimeout(tryAgain, FURTHER_TRIES_EVERY_MS).unref();
    throw error;
  }
}
