import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { allowWhen, createRefusal } from '@/core/api/interceptors';
import { dispatch } from '@/core/centralStore/centralStore';
import { WalletsByCurrencySchema } from '@/core/schemas/wallets';
import { repeatUntilDone } from '@/core/util/keepTrying';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { walletsArch } from './wallets';
import { getIsEligibleForWalletsStateless, walletsSlice } from './walletsSlice';

/** All wallets of the current account, or those of some currencies. What it answers lives in the slice. */
export const useGetWalletsEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getWallets',
      method: 'GET',
      path: '/rest/trading/v1/account/wallets',
      payload: { query: { currencyCodes: z.array(z.string()).optional() } },
      response: WalletsByCurrencySchema,
    },
    options: { retryAttempts: 2 },
    interceptors: [allowWhen(getIsEligibleForWalletsStateless, createRefusal(403, 'NotEligibleForWallets'))],
  },
  writeTo(received, { query: { currencyCodes } }) {
    const own = getAccountCurrencyCode();
    // Who never had any cash has an empty wallet all the same: without one, screens would wait for it.
    const isNone = !currencyCodes && Object.keys(received).length === 0 && own !== undefined;
    const first = isNone && { [own]: { currencyCode: own, primary: true, investPot: 0, spendingPot: 0 } };
    dispatch(walletsSlice.actions.setWallets(first || received));
    if (!currencyCodes) dispatch(walletsSlice.actions.setIsComplete());
  },
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

/**
 * After money has moved between or out of them: all, without the currencies. Whoever shows them asks only while there are none, so a
 * failure is made up for here.
 */
export async function refetchWallets(currencies?: readonly string[]): Promise<void> {
  const session = getSessionStamp();
  const query = currencies ? { currencyCodes: [...currencies] } : {};
  const refetch = async () => {
    if (!isCurrentSession(session)) return true;
    const result = await useGetWalletsEndpoint.execute({ query }, { staleAfterMs: 0 });
    if (result.ok) walletsArch.emit('sortCurrencyWallets', {});
    // A refusal would only come again.
    return result.ok || (result.error.statusCode !== null && result.error.statusCode < 500);
  };
  if (!(await refetch())) void repeatUntilDone(refetch);
}
