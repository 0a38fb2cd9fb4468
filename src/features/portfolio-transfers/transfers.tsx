import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import { EmptyArray } from '@/core/util/empty';
import { notBuilt } from '@/core/util/notBuilt';

// What the portfolio says of holdings that move from one broker to another

type PortfolioTransfer = { id: number };

/** Newest first, without those that the customer has seen the end of. */
export const useGetPortfolioTransfersSortedUnacknowledged = (): readonly PortfolioTransfer[] =>
  notBuilt('transfers of holdings', EmptyArray);

type ItemProps = { transfer: PortfolioTransfer; sourceUI: string; bottomSeparator?: boolean; bottomSeparatorWider?: boolean };
export const PortfolioTransferItem = (_props: ItemProps) => notBuilt('transfers of holdings', null);

/** Whether holdings may come in from elsewhere. */
export const useShouldShowPortfolioTransfersPromo = (): boolean => notBuilt('transfers of holdings', false);
export const useCanCreatePortfolioTransfers = (): boolean => notBuilt('transfers of holdings', false);

export const incomingPortfolioTransferIntroScreen = notBuiltScreen<{ sourceUI: string }>('incomingPortfolioTransferIntro');
