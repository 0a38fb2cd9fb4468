import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { type Result, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { createAppStore, createReader } from '@/core/util/stores';
import { awaitBriefly } from '@/core/util/time';
import { LocalAuthentication } from '@/features/authentication/localAuthentication';
import { withTwoFactorAuthenticationHandling } from '@/features/authentication/twoFactorProcedure';
import type { WithdrawalMethod } from '@/features/payments/withdrawalMethods';
import { refreshWithdrawnCash } from './refreshWithdrawnCash';
import { type WithdrawalDeclaration, withdrawalDeclarationFlyout } from './withdrawalDeclarationFlyout';
import { useCheckWithdrawalDeclaration, useGetWithdrawalTotalCash, useSubmitWithdrawalRequest } from './withdrawalEndpoints';
import { FirstWithdrawalRequests, useGetWithdrawalRequests } from './withdrawalRequests';

export type Withdrawal = {
  currency: string;
  /** In that currency. */
  amount: number;
  withdrawalMethod: Pick<WithdrawalMethod, 'id' | 'providerId'>;
};

type Outcome = Result<unknown, EndpointError<ErrorDescriptors>>;

const useStore = createAppStore('Money that was sent goes on, whoever is logged in', () => ({
  isUnderWay: false,
}));
const read = createReader(useStore);
/** From the press until it is known what became of it. */
export const [getIsWithdrawalUnderWay, useIsWithdrawalUnderWay] = read(({ isUnderWay }) => isUnderWay);

/**
 * Sends it once; another one meanwhile isn't made. Gives nothing when the customer stopped it, or has been told why it wasn't
 * sent. It fails with an error for which `isOutcomeUnknown` holds when nobody can tell yet whether the money goes out.
 */
export async function submitWithdrawal(withdrawal: Withdrawal): Promise<Outcome | undefined> {
  if (getIsWithdrawalUnderWay()) return undefined;
  useStore.setState({ isUnderWay: true });
  try {
    return await submit(withdrawal);
  } finally {
    useStore.setState({ isUnderWay: false });
  }
}

async function submit(withdrawal: Withdrawal): Promise<Outcome | undefined> {
  const { currency, amount, withdrawalMethod } = withdrawal;
  const session = getSessionStamp();
  const check = await useCheckWithdrawalDeclaration.execute({ query: { amount, currency } }, { staleAfterMs: 0 });
  if (!isCurrentSession(session)) return undefined;
  if (!check.ok) {
    if (check.error.type !== 'WithdrawCheckExceeded') {
      check.error.handle();
      return undefined;
    }
    const { pastDayWithdrawn, date } = check.error.info.context;
    if (!(await declare({ currency, amount: pastDayWithdrawn, date }, amount))) return undefined;
  }

  // What an answer that doesn't come is told from. The money doesn't wait for it.
  const reading = readRequestIds(withdrawal);
  const authentication = await LocalAuthentication.authenticateUser({ reason: 'WITHDRAWAL', disableUsingCachedData: true });
  if (!authentication.ok || !isCurrentSession(session)) return undefined;

  const before = await awaitBriefly(reading);
  if (!isCurrentSession(session)) return undefined;
  const result = await withTwoFactorAuthenticationHandling(() =>
    useSubmitWithdrawalRequest.execute({
      body: {
        amount,
        currency,
        withdrawMethod: { id: withdrawalMethod.id, providerId: withdrawalMethod.providerId },
        token: authentication.data.token,
        nonIllegitimatePurposesDeclarationAccepted: true,
      },
    }),
  );
  if (!isCurrentSession(session)) return result;
  if (result.ok) {
    refreshWithdrawnCash(currency);
    return result;
  }
  if (isOutcomeUnknown(result.error)) {
    const now = await readRequestIds(withdrawal);
    if (isCurrentSession(session)) refreshWithdrawnCash(currency);
    return before && now?.some((id) => !before.includes(id)) ? ok(undefined) : result;
  }
  if (result.error.type === 'unknown') useGetWithdrawalTotalCash.invalidate({ query: { currency } });
  return result;
}

/** Of all requests for just this amount. Nothing when they can't be read. */
async function readRequestIds({ currency, amount }: Withdrawal): Promise<string[] | undefined> {
  const requests = await useGetWithdrawalRequests.endpoint.execute(FirstWithdrawalRequests);
  if (!requests.ok) return undefined;
  return requests.data.filter((request) => request.currency === currency && request.quantity === amount).map(({ id }) => id);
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
