import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createGenericInterceptor } from '@/core/api/interceptors';
import type { TradingType } from '@/core/schemas/accountKinds';
import { setExtendedPricesSetting } from '@/core/socket/quotes';
import { createAccountStore, createReader } from '@/core/util/stores';
import { getAccountId, getAccountTradingType, useCustomerStore } from '@/store/customer/customer';
import { onAfterLogIn } from '@/store/session/sessionSteps';
import { ExtendedMarketHoursPricesSettingsSchema } from './extended-hours/extendedMarketHours';

const path = '/rest/trading/v1/account/extended-market-hours-prices/settings';

/** Accounts of these kinds always show them. */
const typesWithoutSetting: readonly (TradingType | undefined)[] = ['CFD', 'CRYPTO', 'CASH_ISA'];
export const hasExtendedPricesSetting = (tradingType: TradingType | undefined): boolean =>
  tradingType !== undefined && !typesWithoutSetting.includes(tradingType);

const useSetting = createAccountStore(() => ({ enabled: true }));

/** Whether prices outside the regular hours count in this account: for quotes, charts, market states and what is worked out of them. */
export const [getExtendedMarketHoursPricesEnabled, useGetExtendedMarketHoursPricesEnabled] = createReader(useSetting)(
  ({ enabled }) => enabled,
);

export const useGetExtendedMarketHoursPricesEnabledEndpoint = createUseEndpoint({
  endpoint: {
    route: { name: 'getExtendedMarketHoursPricesEnabled', method: 'GET', path, response: ExtendedMarketHoursPricesSettingsSchema },
    interceptors: [
      createGenericInterceptor(async (_, context) =>
        typesWithoutSetting.includes(getAccountTradingType()) ? context.ok({ enabled: true }) : context.continue(),
      ),
    ],
    options: { retryAttempts: 2 },
  },
  writeTo: ({ enabled }) => useSetting.setState({ enabled }),
  persistence: { key: getAccountId },
  options: { garbageCollectAfterMs: 'never' },
});

export const useSetExtendedMarketHoursPricesEnabledEndpoint = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setExtendedMarketHoursPricesEnabled',
      method: 'PUT',
      path,
      payload: { body: ExtendedMarketHoursPricesSettingsSchema },
    },
    options: { isIdempotent: true },
  },
  async isDone({ body }) {
    const now = await useGetExtendedMarketHoursPricesEnabledEndpoint.execute({}, { staleAfterMs: 0 });
    return now.ok && now.data.enabled === body.enabled;
  },
});

export const fetchExtendedMarketHoursPricesEnabled = () => useGetExtendedMarketHoursPricesEnabledEndpoint.execute({});

/** Shown at once; a refusal puts the old value back. */
export const setExtendedMarketHoursPricesEnabled = (enabled: boolean) =>
  useSetExtendedMarketHoursPricesEnabledEndpoint.execute({ body: { enabled } });

/** For the life of the app. */
export const onExtendedMarketHoursPricesEnabledChanged = (callback: () => void): void =>
  void useGetExtendedMarketHoursPricesEnabledEndpoint.onDataUpdated(() => callback());

export function startFollowingExtendedHoursPrices(): void {
  setExtendedPricesSetting({ get: getExtendedMarketHoursPricesEnabled, subscribe: useSetting.subscribe });
  const { endpoint: _, ...reads } = useGetExtendedMarketHoursPricesEnabledEndpoint;
  useSetExtendedMarketHoursPricesEnabledEndpoint.onWillExecute(({ body }) => {
    if (!reads.getData({})) reads.setData({}, { enabled: getExtendedMarketHoursPricesEnabled() });
    return reads.updateData({}, () => body);
  });
  // An answer that is kept on the device isn't announced.
  useCustomerStore.subscribe(({ currentAccount }, before) => {
    if (!currentAccount || currentAccount.id === before.currentAccount?.id) return;
    useSetting.setState({ enabled: reads.getData({})?.enabled ?? true });
  });
  onAfterLogIn(fetchExtendedMarketHoursPricesEnabled);
}
