import { notBuilt } from '@/core/util/notBuilt';

// What an ISA or a pension adds to the list of its portfolio

export const useIsaReplaceableFundsVisible = (): boolean => notBuilt('money that may go back into an ISA', false);
export const IsaReplaceableFundsTile = () => notBuilt('money that may go back into an ISA', null);

export const useIsaAllowanceVisible = (): boolean => notBuilt("an ISA's allowance", false);
export const IsaAllowanceProgressBar = (_props: { marginHorizontal: number; marginBottom: number }) => notBuilt("an ISA's allowance", null);
export const IsaAllowanceWidget = () => notBuilt("an ISA's allowance", null);

export const useSippContributionsVisible = (): boolean => notBuilt("a pension's contributions", false);
export const SippContributionsWidget = () => notBuilt("a pension's contributions", null);
