import { useTranslate } from '@/core/l10n/useTranslate';
import type { PortfolioTransfer } from '../transferRecords';

/** Where a transfer is, in a few words. */
export function useTransferState({ status, direction, assetsCount, transferredAssetsCount }: PortfolioTransfer): string {
  const translate = useTranslate();
  if (direction === 'IN' && status === 'IN_PROGRESS' && assetsCount > 0) {
    return translate('portfolio-transfer.state.arriving', { done: transferredAssetsCount, all: assetsCount });
  }
  const hasOwnText = direction === 'OUT' && ['IN_COMMUNICATION', 'IN_PROGRESS', 'COMPLETED'].includes(status);
  const state = hasOwnText ? `${status}.outgoing` : status;
  return translate(`portfolio-transfer.state.${state}`) ?? '';
}
