/*
 * Loads the transfer code on demand, asks for the list and the details side by side, and opens the
 * screen once both answers are good.
 */
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { watchForAppLinks } from '@/core/util/appLinking';
import { Time } from '@/core/util/time';
import { continuePress, followPress } from '@/core/util/unansweredPresses';

/** Opens the details of a transfer, fetched anew unless they were just on display. */
export async function navigateToPortfolioTransfer(transferId: number, shouldRefresh: boolean, sourceUI: string): Promise<void> {
  // Taken before the first await, so that a link arriving during the imports counts too.
  const hasGoneOn = watchForAppLinks();
  const [{ getTimeSincePresented, openPortfolioTransferNow }, { useGetPortfolioTransfers, useGetPortfolioTransferDetails }] =
    await continuePress(Promise.all([import('./details/openTransfer'), import('./transferEndpoints')]));
  // Shown 4 seconds ago, a transfer keeps its cached data; after 11 seconds both caches are reset
  // and the calls below fetch again.
  if (shouldRefresh && getTimeSincePresented(transferId) > 10 * Time.SECOND) {
    useGetPortfolioTransfers.reset({});
    useGetPortfolioTransferDetails.reset();
  }
  const answers = await followPress(() =>
    coverWhileSlow(
      Promise.all([useGetPortfolioTransfers.execute({}), useGetPortfolioTransferDetails.execute({ path: { id: transferId } })]),
    ),
  );
  // No answers, or a newer link meanwhile: neither a screen nor an error should appear now.
  if (!answers || hasGoneOn()) return;
  const [transfers, details] = answers;
  if (!transfers.ok) return transfers.error.handle();
  const transfer = transfers.data.find(({ id }) => id === transferId);
  // A link doesn't say which account it is in.
  if (!transfer) return showAlert(translate('portfolio-transfer.elsewhere'));
  if (!details.ok) return details.error.handle();
  openPortfolioTransferNow(transfer, sourceUI);
}
