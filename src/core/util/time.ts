const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Durations in milliseconds. A month is 30 days, a year 365. */
export const Time = { SECOND, MINUTE, HOUR, DAY, WEEK: 7 * DAY, MONTH: 30 * DAY, YEAR: 365 * DAY } as const;

export function delay(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}

/**
 * For what is merely good to have when the customer goes on: nothing where it is late, as after a failure. The work itself goes on.
 * Beside what is `needed` as well it isn't late before that is there: on a slow network both take long.
 */
export const awaitBriefly = <Result>(work: Promise<Result>, needed?: Promise<unknown>): Promise<Result | undefined> =>
  Promise.race([work, Promise.resolve(needed).then(async () => void (await delay(3 * SECOND)))]);

/** For long work done piece by piece: called after each, it lets other work have a turn once this has taken more than a frame. */
export function createTurns(): () => Promise<void> | undefined {
  let startedAt = performance.now();
  return () => {
    if (performance.now() - startedAt < 16) return undefined;
    return delay(0).then(() => {
      startedAt = performance.now();
    });
  };
}
