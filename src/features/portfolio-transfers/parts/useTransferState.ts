import { useTranslate } from '@/core/l10n/useTranslate';
import type { PortfolioTransfer } from '../transferRecords';

/** Where a transfer is, in a few words. */
export function useTransferState({ status, direction, assetsCount, transferredAssetsCount }: PortfolioTransfer): string {
  const translate = useTranslate();
  if (direction === 'IN' && status === 'IN_PROGRESS' && assetsCount > 0) {
    return translate('portfolio-transfer.state.arriving', { done: transferredAssetsCount, all: assetsCount });
  }
  const isLeaving = direction === 'OUT' && (status === 'IN_PROGRESS' || status === 'COMPLETED');
  const state = isLeaving ? `${status}.outgoing` : status;
  return translate(`portfolio-transfer.state.${state}`) ?? '';
}
