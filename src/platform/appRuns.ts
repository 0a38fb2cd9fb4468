import { randomUUID } from 'expo-crypto';

/** Names this run of the app: a browser's tab, or the one process of a phone. */
export const thisRun: string = randomUUID();

/** All that go on, this one among them. */
export const getLivingRuns = async (): Promise<readonly string[]> => [thisRun];

/** Settles once another one has ended. */
export const awaitEndOfRun = (_run: string): Promise<unknown> => new Promise(() => {});
