import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { allowWhen, createRefusal } from '@/core/api/interceptors';
import { dispatch } from '@/core/centralStore/centralStore';
import { WalletsByCurrencySchema } from '@/core/schemas/wallets';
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
    interceptors: [allowWhen(getIsEligibleForWalletsStateless, createRefusal(403, 'NotEligibleForWallets'))],
  },
  writeTo(received, { query: { currencyCodes } }) {
    dispatch(walletsSlice.actions.setWallets(received));
    // Money has moved between these.
    if (currencyCodes) walletsArch.emit('sortCurrencyWallets', {});
    else dispatch(walletsSlice.actions.setIsComplete());
  },
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

/** After money has moved between or out of them. */
export const refetchWallets = (...currencyCodes: string[]): void =>
  void useGetWalletsEndpoint.execute({ query: { currencyCodes } }, { staleAfterMs: 0 });
