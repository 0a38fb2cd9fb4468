import { getAccountTradingType } from '@/store/customer/customer';
import { selectIsIncomingPortfolioTransferFlowCashOnly, useIncomingPortfolioTransferFlowStore } from '../incomingTransferFlow';
import {
  incomingPortfolioTransferInstrumentsScreen,
  incomingPortfolioTransferQueueDisclaimerScreen,
  incomingPortfolioTransferSippAnyUninvestedCashScreen,
} from '../incomingTransferScreens';
import type { PortfolioTransferQueue } from '../transferRecords';
import { useOpenIncomingPortfolioTransferFormReviewScreen } from './submission';

type Options = { isaCashTransferSellSharesDisclaimerAccepted?: boolean };

/** Where the chosen road leads: to the form at once, or first to what moves. */
export function useOpenWhatMoves() {
  const review = useOpenIncomingPortfolioTransferFormReviewScreen();
  return {
    isLoading: review.isLoading,
    async open({ isaCashTransferSellSharesDisclaimerAccepted = false }: Options = {}): Promise<void> {
      const flow = useIncomingPortfolioTransferFlowStore.getState();
      if (selectIsIncomingPortfolioTransferFlowCashOnly(flow)) await review.open({ isaCashTransferSellSharesDisclaimerAccepted });
      else if (getAccountTradingType() === 'SIPP') await incomingPortfolioTransferSippAnyUninvestedCashScreen.open();
      else await incomingPortfolioTransferInstrumentsScreen.open();
    },
  };
}

/** The same, by way of the broker's queue where there is one. */
export function useOpenNextStep() {
  const { isLoading, open } = useOpenWhatMoves();
  return {
    isLoading,
    async open(queue: PortfolioTransferQueue | null | undefined, options?: Options): Promise<void> {
      if (queue) await incomingPortfolioTransferQueueDisclaimerScreen.open({ queue, ...options });
      else await open(options);
    },
  };
}
