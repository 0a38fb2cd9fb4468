import { runCommonErrorReaction } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import type { RecurringPaymentId } from '@/core/schemas/recurringPayments';
import { socketLayerEvents } from '@/core/socket/connection';
import { subscribeToPortfolioUpdates } from '@/core/socket/portfolioRooms';
import { repeatUntilDone } from '@/core/util/keepTrying';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useDisableStoredDepositMethod } from '@/features/deposits/disableStoredDepositMethod';
import { paymentsWsClient } from '@/features/payments/paymentsWsClient';
import { recurringPaymentsArch } from '@/features/payments/recurringPaymentsArch';
import { onMoneyMoved } from '@/store/account/movedMoney';
import { setExceptionReaction } from '@/store/customer/handleError';
import { fetchAnnualReturnRatesOfPies } from '../annualReturnRates';
import { fetchAllPies, fetchPie } from '../fetchPies';
import { bucketActionsWsClient } from '../pieActionEndpoints';
import { useGetPieEndpoint } from '../pieEndpoints';
import { extractIsPieActionInProgress, isPieActionInProgress } from '../pieFacts';
import type { PieActionUpdate } from '../pieSchemas';
import { PiesActions, getAllPies, getHasFetchedAllPies, getHasPie, getPieActionId, onAllPiesFetched } from '../pieStore';
import { followPieActions } from '../refusedPieOrders';

/** After a failure nobody else would ask: the pie's own page may be all that is open. One that is gone leaves with the others' answer. */
async function refreshPie(pieId: PieId): Promise<void> {
  const session = getSessionStamp();
  const refreshAll = async () => !isCurrentSession(session) || (await fetchAllPies(true)).ok;
  if (!(await fetchPie(pieId, true)).ok && !(await refreshAll())) void repeatUntilDone(refreshAll);
}

function applyPieActionUpdate({ pieId, action, balanceState }: PieActionUpdate): void {
  if (!getHasPie(pieId)) return;
  // With it the plan has changed: what pays it is known, or an earlier failure is over.
  const isPlanPaid = action?.type === 'AUTO_INVEST' && action.id !== getPieActionId(pieId);
  PiesActions.updatePie(pieId, { action, ...(balanceState && { balanceState }) });
  // An answer that is under way doesn't know it: the pie is read again.
  useGetPieEndpoint.updateData({ path: { pieId } }, () => {});
  // What was bought or sold shows in all of its figures.
  if (isPlanPaid || !isPieActionInProgress(action)) void refreshPie(pieId);
}

/** An action that ended while nobody could tell would keep its pie locked. */
export function fetchBusyPies(): void {
  for (const pie of getAllPies()) if (extractIsPieActionInProgress(pie)) void refreshPie(pie.id);
}

/** Its plan may have been changed where all payments are listed. */
function fetchPiePaidBy({ recurringPaymentId }: { recurringPaymentId: RecurringPaymentId }): void {
  const pie = getAllPies().find(({ settings }) => settings.recurringPayment?.id === recurringPaymentId);
  if (pie) void refreshPie(pie.id);
}

let isFollowing = false;

/** From the first log-in on. */
export function startFollowingPies(): void {
  if (isFollowing) return;
  isFollowing = true;
  subscribeToPortfolioUpdates((update) => PiesActions.updatePies(update.pies));
  recurringPaymentsArch.on('recurringPaymentChanged', fetchPiePaidBy);
  recurringPaymentsArch.on('recurringPaymentDeactivated', fetchPiePaidBy);
  // A plan's payment that was refused moves no money: only a message tells of it.
  paymentsWsClient.subscribe('platform-message', () => {
    if (getAllPies().some(({ settings }) => settings.recurringPayment)) void fetchAllPies(true);
  });
  // A plan that it paid waits for another one.
  useDisableStoredDepositMethod.onDidExecute((_answer, { path }) => {
    for (const { id, settings } of getAllPies()) if (settings.recurringPayment?.paymentMethodId === path.id) void refreshPie(id);
  });
  followPieActions();
  bucketActionsWsClient.subscribe('bucket-actions', ({ payload }) => applyPieActionUpdate(payload));
  socketLayerEvents.on('settled', fetchBusyPies);
  // Names, targets and plans, too: nobody else asks for them while a pie's own page is open.
  onMoneyMoved(({ isUnheard }) => void (isUnheard && getHasFetchedAllPies() && fetchAllPies(true)));
  // Deleted on another device, while its page or a form about it was open here: both go with it.
  setExceptionReaction('PieNotFound', () => {
    runCommonErrorReaction({ text: translate('social.error.PieNotFound') });
    void fetchAllPies(true);
  });
  onAllPiesFetched(fetchAnnualReturnRatesOfPies);
  if (getHasFetchedAllPies()) fetchAnnualReturnRatesOfPies(getAllPies());
}
