import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time } from '@/core/util/time';

/** Opens the details of a transfer, fetched anew unless they were just on display. */
export async function navigateToPortfolioTransfer(transferId: number, shouldRefresh: boolean, sourceUI: string): Promise<void> {
  const stamp = getSessionStamp();
  const [{ getTimeSincePresented, openPortfolioTransferNow }, { useGetPortfolioTransfers, useGetPortfolioTransferDetails }] =
    await Promise.all([import('./details/openTransfer'), import('./transferEndpoints')]);
  if (shouldRefresh && getTimeSincePresented(transferId) > 10 * Time.SECOND) {
    useGetPortfolioTransfers.reset({});
    useGetPortfolioTransferDetails.reset();
  }
  const [transfers, details] = await coverWhileSlow(
    Promise.all([useGetPortfolioTransfers.execute({}), useGetPortfolioTransferDetails.execute({ path: { id: transferId } })]),
  );
  if (!isCurrentSession(stamp)) return;
  if (!transfers.ok) return transfers.error.handle();
  const transfer = transfers.data.find(({ id }) => id === transferId);
  // A link doesn't say which account it is in.
  if (!transfer) return showAlert(translate('portfolio-transfer.elsewhere'));
  if (!details.ok) return details.error.handle();
  openPortfolioTransferNow(transfer, sourceUI);
}
