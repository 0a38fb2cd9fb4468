import type { Result } from '@/core/util/result';

type Ask = <Answer extends Result<unknown, unknown> | undefined>(execute: () => Promise<Answer>) => Promise<Answer>;

let ask: Ask = (execute) => execute();

/** The question lies above: whoever asks it hands it in at start-up. */
export const setSecondFactorQuestion = (next: Ask): void => void (ask = next);

/** Makes a request for which the service may demand a second factor. */
export const withSecondFactor: Ask = (execute) => ask(execute);
