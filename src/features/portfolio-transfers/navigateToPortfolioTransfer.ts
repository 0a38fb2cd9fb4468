import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time } from '@/core/util/time';

/** Opens the details of a transfer, fetched anew unless they were just on display. */
export async function navigateToPortfolioTransfer(transferId: number, shouldRefresh: boolean, sourceUI: string): Promise<void> {
  const stamp = getSessionStamp();
  const [{ getTimeSincePresented, openPortfolioTransferOnSchedule }, { useGetPortfolioTransfers, useGetPortfolioTransferDetails }] =
    await Promise.all([import('./openTransfer'), import('./transferEndpoints')]);
  if (shouldRefresh && getTimeSincePresented(transferId) > 10 * Time.SECOND) {
    useGetPortfolioTransfers.reset({});
    useGetPortfolioTransferDetails.reset();
  }
  const [transfers, details] = await coverWhileSlow(
    Promise.all([useGetPortfolioTransfers.execute({}), useGetPortfolioTransferDetails.execute({ path: { id: transferId } })]),
  );
  if (!transfers.ok) return transfers.error.handle();
  if (!details.ok) return details.error.handle();
  const transfer = transfers.data.find(({ id }) => id === transferId);
  if (transfer && isCurrentSession(stamp)) openPortfolioTransferOnSchedule(transfer, sourceUI);
}
