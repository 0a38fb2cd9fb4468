export type TakeTurn = <Result>(work: () => Promise<Result>) => Promise<Result>;

/** Runs one work after the other, whether it fails or not. */
export function createTurns(): TakeTurn {
  let last: Promise<unknown> = Promise.resolve();
  return (work) => {
    const turn = last.then(work);
    last = turn.catch(() => {});
    return turn;
  };
}
