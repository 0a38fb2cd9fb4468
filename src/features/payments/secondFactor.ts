import type { Result } from '@/core/util/result';

type Ask = <Data, Failure>(execute: () => Promise<Result<Data, Failure>>) => Promise<Result<Data, Failure>>;

let ask: Ask = (execute) => execute();

/** The question lies above: whoever asks it hands it in at start-up. */
export const setSecondFactorQuestion = (next: Ask): void => void (ask = next);

/** Makes a request for which the service may demand a second factor. */
export const withSecondFactor: Ask = (execute) => ask(execute);
