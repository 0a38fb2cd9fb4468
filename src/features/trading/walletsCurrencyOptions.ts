import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';

/** Whether what is listed in another currency is paid from, and into, the wallet of that currency. */
export const WalletsCurrencyOptionsSchema = z.object({ buyInAssetCurrency: z.boolean(), sellInAssetCurrency: z.boolean() });
export type WalletsCurrencyOptions = z.infer<typeof WalletsCurrencyOptionsSchema>;

export const useGetWalletsCurrencyOptions = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getWalletsCurrencyOptions',
      method: 'GET',
      path: '/rest/trading/v1/account/currency/settings',
      response: WalletsCurrencyOptionsSchema,
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});
// The first money in another currency changes what the service proposes.
oldAfterMovedMoney(useGetWalletsCurrencyOptions);
