import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createGenericInterceptor } from '@/core/api/interceptors';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import type { Account } from '@/core/schemas/accounts';
import { type TradingTypeConfigsBySubSystem, TradingTypeConfigsBySubSystemSchema } from '@/core/schemas/tradingTypesBySubSystem';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { uniq } from '@/core/util/collections';
import { getCustomerCountryOfResidence, getCustomerDealer, getCustomerIsLoggedIn, getCustomerUuid } from './customer';

/** What the customer may open in each sub-system. */
export const useGetEligibleTradingTypesEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getEligibleTradingTypes',
      method: 'GET',
      path: '/rest/v6/trading-types',
      response: TradingTypeConfigsBySubSystemSchema,
    },
    interceptors: [
      createGenericInterceptor(async (request, context) => {
        if (!getCustomerIsLoggedIn()) return context.err({ type: 'unknown', statusCode: 400, info: {} });
        request.query = { dealer: getCustomerDealer(), countryCode: getCustomerCountryOfResidence() };
        return context.continue();
      }),
    ],
    options: { retryAttempts: 2 },
  },
  writeTo: keepForNextTime,
  globalCacheResetLevel: 1,
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** Shows what this customer could open last time, until the service has answered. For right after a log-in. */
export function hydrateEligibleTradingTypesEndpointCache(customerUuid: string): void {
  const stored = appLocalStorage.get('eligibleTradingTypesByCustomerId')[customerUuid];
  if (!stored || useGetEligibleTradingTypesEndpoint.getData({})) return;
  useGetEligibleTradingTypesEndpoint.setData({}, stored.data);
  useGetEligibleTradingTypesEndpoint.invalidate({});
}

function keepForNextTime(data: TradingTypeConfigsBySubSystem): void {
  const uuid = getCustomerUuid();
  if (!uuid) return;
  void appLocalStorage.update('eligibleTradingTypesByCustomerId', (draft) => {
    draft.value[uuid] = { time: Date.now(), data };
  });
}

/** What each sub-system has to offer: all that may be opened there, and what the customer has there already. */
export function getTradingTypesForSwitchingOrAssociation(
  accounts: Partial<Record<SubSystem, readonly Pick<Account, 'tradingType'>[]>> | null | undefined,
  eligible: TradingTypeConfigsBySubSystem | null | undefined,
): Record<SubSystem, TradingType[]> | undefined {
  if (!accounts || !eligible) return undefined;
  const list = (subSystem: SubSystem) =>
    uniq([...(eligible[subSystem] ?? []), ...(accounts[subSystem] ?? [])].map(({ tradingType }) => tradingType));
  return { DEMO: list('DEMO'), LIVE: list('LIVE') };
}
