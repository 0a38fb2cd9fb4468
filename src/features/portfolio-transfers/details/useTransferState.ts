import { useTranslate } from '@/core/l10n/useTranslate';
import type { PortfolioTransfer } from '../transferRecords';
import { getMovedShare } from './transferSteps';

/** Where a transfer is, in a few words. */
export function useTransferState(transfer: PortfolioTransfer): string {
  const translate = useTranslate();
  const { status, direction, assetsCount: all, transferredAssetsCount: done } = transfer;
  const outgoing = direction === 'OUT' ? '.outgoing' : '';
  const moved = getMovedShare(transfer);
  if (moved === 'part') return translate(`portfolio-transfer.state.ended-in-part${outgoing}`, { done: done ?? '', all });
  if (direction === 'IN' && status === 'IN_PROGRESS' && done !== undefined && all > 0) {
    return translate('portfolio-transfer.state.arriving', { done, all });
  }
  if (status === 'REJECTED' && moved === 'none') return translate('portfolio-transfer.state.REJECTED.none');
  return translate([`portfolio-transfer.state.${status}${outgoing}`, `portfolio-transfer.state.${status}`]);
}
