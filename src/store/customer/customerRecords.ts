import { z } from 'zod';
import { Amplitude } from '@/core/analytics/amplitude';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createLoggedInOnlyInterceptor } from '@/core/api/interceptors';
import { type SubSystem, type TradingType, RequiredTradingTypeSchema, SubSystemSchema } from '@/core/schemas/accountKinds';
import { type Account, AccountSchema } from '@/core/schemas/accounts';
import { type CustomerPersonalDetails, CustomerAddressSchema, CustomerPersonalDetailsSchema } from '@/core/schemas/customer';
import { MobileWidget } from '@/platform/mobileWidget';
import { getCustomerId, getCustomerUuid } from './customer';

const isKnown = ({ tradingType }: Account) => tradingType !== 'UNKNOWN';

const accounts = z.array(AccountSchema);

/** Accounts of a kind that only newer versions know are left out. It also reads what it made, as kept on the device. */
export const CustomerAccountsResponseSchema = z.union([
  z
    .object({ liveAccounts: accounts, demoAccounts: accounts })
    .transform(({ liveAccounts, demoAccounts }): Record<SubSystem, Account[]> => ({
      LIVE: liveAccounts.filter(isKnown),
      DEMO: demoAccounts.filter(isKnown),
    })),
  z.object({ LIVE: accounts, DEMO: accounts }),
]);

/** @public */
export const AccountsBySubSystemSchema = z.partialRecord(
  SubSystemSchema,
  z.array(AccountSchema.extend({ tradingType: RequiredTradingTypeSchema })),
);

export const useGetCustomerAccountsEndpoint = createUseEndpoint({
  endpoint: {
    route: { name: 'getAccounts', method: 'GET', path: '/rest/v1/accounts', response: CustomerAccountsResponseSchema },
    interceptors: [createLoggedInOnlyInterceptor()],
    options: { retryAttempts: 2 },
  },
  persistence: { key: () => getCustomerId()?.toString() },
  globalCacheResetLevel: 1,
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

export const useGetCustomerAddress = createUseEndpoint({
  endpoint: { route: { name: 'getCustomerAddress', method: 'GET', path: '/rest/v1/addresses/main', response: CustomerAddressSchema } },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

export const useGetCustomerPersonalDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCustomerPersonalDetails',
      method: 'GET',
      path: '/rest/v1/customers/personal-details',
      response: CustomerPersonalDetailsSchema,
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

type RetrieveOptions = { ignoreCache?: boolean };
const toExecuteOptions = ({ ignoreCache }: RetrieveOptions = {}) => (ignoreCache ? { staleAfterMs: 0 } : undefined);

export const retrieveCustomerAccounts = (options?: RetrieveOptions) =>
  useGetCustomerAccountsEndpoint.execute({}, toExecuteOptions(options));
export const getCachedCustomerAccounts = () => useGetCustomerAccountsEndpoint.getData({});
export const invalidateCustomerAccounts = () => useGetCustomerAccountsEndpoint.invalidate({});
export const useRetrieveCustomerAccounts = () => useGetCustomerAccountsEndpoint({});

export const retrieveCustomerAddress = (options?: RetrieveOptions) => useGetCustomerAddress.execute({}, toExecuteOptions(options));
export const invalidateCustomerAddress = () => useGetCustomerAddress.invalidate({});
/** @public */
export const useRetrieveCustomerAddress = () => useGetCustomerAddress({});

export const retrieveCustomerPersonalDetails = (options?: RetrieveOptions) =>
  useGetCustomerPersonalDetails.execute({}, toExecuteOptions(options));
export const invalidateCustomerPersonalDetails = () => useGetCustomerPersonalDetails.invalidate({});
export const useRetrieveCustomerPersonalDetails = () => useGetCustomerPersonalDetails({});

export const buildCustomerFullName = (details: CustomerPersonalDetails | null | undefined): string =>
  [details?.firstName, details?.middleName, details?.lastName].filter(Boolean).join(' ');

/** The id of the customer's first account of each kind, as analytics knows it. */
const accountProperties: [name: string, subSystem: SubSystem, tradingType: TradingType][] = [
  ['cfdAccountId', 'LIVE', 'CFD'],
  ['cfdDemoAccountId', 'DEMO', 'CFD'],
  ['investAccountId', 'LIVE', 'EQUITY'],
  ['investDemoAccountId', 'DEMO', 'EQUITY'],
  ['isaAccountId', 'LIVE', 'ISA'],
  ['cryptoAccountId', 'LIVE', 'CRYPTO'],
  ['cryptoDemoAccountId', 'DEMO', 'CRYPTO'],
  ['cashIsaAccountId', 'LIVE', 'CASH_ISA'],
  ['sippAccountId', 'LIVE', 'SIPP'],
];

/** Called once at start-up. */
export function startFollowingCustomerAccounts(): void {
  useGetCustomerAccountsEndpoint.onDataUpdated((accounts) => {
    if (!accounts) return;
    MobileWidget.setAccounts(accounts.LIVE.filter((account) => account.readyToTrade));
    if (!getCustomerUuid()) return;
    Amplitude.setUserProperties(
      Object.fromEntries(
        accountProperties.map(([name, subSystem, tradingType]) => [
          name,
          accounts[subSystem].find((account) => account.tradingType === tradingType)?.id,
        ]),
      ),
    );
  });
}
