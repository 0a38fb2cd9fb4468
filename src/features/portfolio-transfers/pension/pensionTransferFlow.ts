import { createAccountStore } from '@/core/util/stores';
import type { SippOutgoingPortfolioTransferOptedOut } from '../transferRecords';

type State = {
  transferId?: number;
  sourceUI?: string;
  optedOut: SippOutgoingPortfolioTransferOptedOut;
  transferringForWithdrawal?: boolean;
};

/** What the customer answers on the way to a pension's consent. */
export const useSippOutgoingPortfolioTransferFlowStore = createAccountStore<State>(() => ({ optedOut: 'UNKNOWN' }));
const { setState, getInitialState } = useSippOutgoingPortfolioTransferFlowStore;

/** Answers belong to one transfer: each begins without any. */
export const startPensionFlow = ({ transferId, sourceUI }: { transferId: number; sourceUI: string }): void =>
  setState({ ...getInitialState(), transferId, sourceUI }, true);
export const setOptedOut = (optedOut: SippOutgoingPortfolioTransferOptedOut): void => setState({ optedOut });
export const setTransferringForWithdrawal = (transferringForWithdrawal: boolean): void => setState({ transferringForWithdrawal });
