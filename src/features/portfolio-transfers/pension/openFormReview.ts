import { useHasLeft } from '../incoming/useHasLeft';
import { sippOutgoingPortfolioTransferReviewScreen } from '../outgoing/outgoingTransferScreens';
import { useCreateSippOutgoingPortfolioTransferForm } from '../transferEndpoints';
import { useSippOutgoingPortfolioTransferFlowStore } from './pensionTransferFlow';

/** Has the form drawn up with what the customer has answered by now. */
export function useOpenOutgoingSippPortfolioTransferFormReviewScreen() {
  const { execute, isLoading } = useCreateSippOutgoingPortfolioTransferForm();
  const hasLeft = useHasLeft();
  return {
    isLoading,
    async open(): Promise<void> {
      const { transferId, optedOut } = useSippOutgoingPortfolioTransferFlowStore.getState();
      if (transferId === undefined || isLoading) return;
      const result = await execute({ path: { transferId }, body: { optedOut } });
      if (hasLeft.current) return;
      if (!result.ok) return result.error.handle();
      await sippOutgoingPortfolioTransferReviewScreen.open({ formUrl: result.data.content, transferId, optedOut });
    },
  };
}
