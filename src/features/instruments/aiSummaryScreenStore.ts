/*
 * Holds the id of the screen whose summary is being read out, or undefined when none is. As there
 * is one value for all, writing a new id also ends the turn of the previous screen.
 */
import { createAppStore, createReader } from '@/core/util/stores';

type State = { aiSummaryPlayingScreenId: string | undefined };

/** One summary is read out at a time. */
export const useAiSummaryScreenStore = createAppStore<State>('It names a screen, and nothing of the customer', () => ({
  aiSummaryPlayingScreenId: undefined,
}));
const read = createReader(useAiSummaryScreenStore);

export const [getAiSummaryPlayingScreenId, useAiSummaryPlayingScreenId] = read((state) => state.aiSummaryPlayingScreenId);
/**
 * Overwrites without asking, so whoever clears it has to check first that the id is still its own.
 */
export const setAiSummaryPlayingScreenId = (aiSummaryPlayingScreenId: string | undefined): void =>
  useAiSummaryScreenStore.setState({ aiSummaryPlayingScreenId });
