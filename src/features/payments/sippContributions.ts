import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { allowWhen } from '@/core/api/interceptors';
import { SippContributionsSchema } from '@/core/schemas/sippContributions';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import { getAccountTradingType, getCustomerId } from '@/store/customer/customer';

export const useGetSippContributions = createUseEndpoint({
  endpoint: {
    route: { name: 'getSippContributions', method: 'GET', path: '/rest/v1/accounts/contributions/sipp', response: SippContributionsSchema },
    interceptors: [
      allowWhen(
        () => getAccountTradingType() === 'SIPP',
        () => ({ type: 'unknown', statusCode: 403, info: { code: 'WrongTradingType', accountTradingType: getAccountTradingType() } }),
      ),
    ],
  },
  persistence: { key: getCustomerId },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never', refreshOnReconnect: 'always' },
});
oldAfterMovedMoney(useGetSippContributions);

/** What somebody who has taken money out of a pension may pay in during a tax year, its tax relief left aside. */
export const RESTRICTED_SIPP_LIMIT = 8000;
