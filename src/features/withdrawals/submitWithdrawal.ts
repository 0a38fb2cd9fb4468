import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { formatMoney } from '@/core/l10n/formatMoney';
import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { readMoment } from '@/core/util/calendarDate';
import { LocalAuthentication } from '@/features/authentication/localAuthentication';
import { withTwoFactorAuthenticationHandling } from '@/features/authentication/twoFactorProcedure';
import { formatDepositMethodNameShort } from '@/features/payments/depositMethodChoice';
import type { WithdrawalMethod } from '@/features/payments/withdrawalMethods';
import { createIntent } from '@/store/intents/createIntent';
import { type WithdrawalDeclaration, withdrawalDeclarationFlyout } from './withdraw/withdrawalDeclarationFlyout';
import { useCheckWithdrawalDeclaration, useSubmitWithdrawalRequest } from './withdrawalEndpoints';
import { FirstWithdrawalRequests, type WithdrawalRequest, useGetWithdrawalRequests } from './withdrawalRequests';

export type Withdrawal = {
  currency: string;
  /** In that currency. */
  amount: number;
  withdrawalMethod: WithdrawalMethod;
};
type SentWithdrawal = Pick<Withdrawal, 'currency' | 'amount'> & {
  /** Who chose another account meanwhile has to hear where this one went. */
  to: string;
};

/** In the words of the service's own message: who has left hears of it, unless it is on its way. */
const ends: Partial<Record<WithdrawalRequest['status'], 'executed' | 'refused' | 'action-required'>> = {
  EXECUTED: 'executed',
  REFUSED: 'refused',
  CANCELLED: 'refused',
  ACTION_REQUIRED: 'action-required',
};
function describeEnd({ status, quantity, currency }: WithdrawalRequest): string | undefined {
  const end = ends[status];
  return end && translate(`PushNotification.withdrawal-${end}`, { amount: formatMoney(quantity, currency) });
}

export const withdrawals = createIntent({
  name: 'withdrawal',
  describe: ({ currency, amount, to }: SentWithdrawal) =>
    translate(to ? 'withdrawal.what-to' : 'withdrawal.what', { amount: formatMoney(amount, currency), to }),
  async findTraces({ currency, amount }) {
    const requests = await useGetWithdrawalRequests.endpoint.execute(FirstWithdrawalRequests);
    if (!requests.ok) return undefined;
    const fitting = requests.data.filter((request) => request.currency === currency && request.quantity === amount);
    return fitting.map((request) => ({
      ...{ id: request.id, says: 'done', found: request, reason: describeEnd(request) },
      at: Number(readMoment(request.time)),
    }));
  },
  isOnlyBegun: () => true,
});

/** Gives nothing when the customer stopped it, or has been told why it wasn't sent. */
export async function submitWithdrawal({ currency, amount, withdrawalMethod }: Withdrawal, isHere: () => boolean) {
  const { id, providerId, type } = withdrawalMethod;
  const to =
    type === 'UNKNOWN'
      ? ''
      : formatDepositMethodNameShort({ type: 'saved', method: { ...withdrawalMethod, type }, supportsRecurring: false }, translate);
  return withdrawals.attempt({ currency, amount, to }, isHere, async ({ isWanted, send }) => {
    const check = await useCheckWithdrawalDeclaration.execute({ query: { amount, currency } }, { staleAfterMs: 0 });
    if (!isWanted()) return undefined;
    if (!check.ok) {
      if (check.error.type !== 'WithdrawCheckExceeded') return void check.error.handle();
      const { pastDayWithdrawn, date } = check.error.info.context;
      if (!(await declare({ currency, amount: pastDayWithdrawn, date }, amount)) || !isWanted()) return undefined;
    }
    const authentication = await LocalAuthentication.authenticateUser({ reason: 'WITHDRAWAL', disableUsingCachedData: true });
    if (!authentication.ok) return undefined;
    const { token } = authentication.data;
    const body = { amount, currency, withdrawMethod: { id, providerId }, token, nonIllegitimatePurposesDeclarationAccepted: true as const };
    return withTwoFactorAuthenticationHandling(() => send(() => useSubmitWithdrawalRequest.execute({ body })));
  });
}

async function declare(declaration: WithdrawalDeclaration, requestedAmount: number): Promise<boolean> {
  const onAccept = (close: () => void) => {
    AmplitudeLogger.logEvent('withdrawal-declaration-accepted');
    close();
  };
  const onDidOpen = () =>
    AmplitudeLogger.logEvent('withdrawal-declaration-shown', {
      currency: declaration.currency,
      amount: requestedAmount,
      cumulativeAmount: declaration.amount,
    });
  const isAccepted = (await ask(withdrawalDeclarationFlyout, { ...declaration, onAccept }, { onDidOpen })) === true;
  if (!isAccepted) AmplitudeLogger.logEvent('withdrawal-declaration-declined');
  return isAccepted;
}
