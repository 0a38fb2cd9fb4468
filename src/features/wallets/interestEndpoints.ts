/*
 * Declares the requests for interest on cash: its configuration, the switch, the consent, monthly
 * payout, what the cash earns, and the payments. The configuration never expires by age, so other
 * code here has to keep it right: accepting the consent patches the cached copy, and
 * refreshInterest drops it together with the overview and the cash breakdown. The switch does
 * neither by itself, so whoever executes it calls refreshInterest once it has succeeded. The
 * answer about monthly payout is also stored per account, and a stored yes is given without asking
 * the service.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createReadyToTradeOnlyInterceptor } from '@/core/api/interceptors';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import { getAccountId, getCustomerDealer } from '@/store/customer/customer';
import { CashDistributionSchema, useGetCashDistributionBreakdown } from './cashDistribution';
import { InterestOnCashPaymentSchema, InterestOnCashPaymentsSchema } from './interest/interestOnCashSchemas';

/**
 * With both limits off, data read with these options changes only when something updates,
 * invalidates or refreshes it. The const assertion keeps 'never' a literal type instead of a plain
 * string.
 */
const forGood = { staleAfterMs: 'never', garbageCollectAfterMs: 'never' } as const;
/**
 * Reading and switching share this address and differ only in the method, GET or PUT.
 */
const configPath = '/rest/cash-interest/v1/config';

/**
 * Only consentView has a fallback: an unknown value such as 'renewed' is read as 'initial' and the
 * rest of the answer stays usable. A missing or mistyped value in another field fails the whole
 * parse.
 */
const InterestConfigSchema = z.object({
  enabled: z.boolean(),
  /** On, with the consent that it takes. */
  higherInterestEnabled: z.boolean(),
  currencies: z.array(z.string()),
  consentAccepted: z.boolean(),
  /** Whoever is to be asked in a way that only newer versions know is asked as at first. */
  consentView: z.enum(['initial', 'none']).catch('initial'),
});
export type InterestConfig = z.infer<typeof InterestConfigSchema>;

export const useGetInterestConfig = createUseEndpoint({
  endpoint: {
    route: { name: 'getInterestConfig', method: 'GET', path: configPath, response: InterestConfigSchema },
    interceptors: [
      async (request, context) => {
        // The dealer is added here and not by the caller, so the configuration is asked for with
        // plain {} everywhere. updateData below relies on that to reach the same cached entry.
        request.query = { dealer: getCustomerDealer() };
        return context.continue();
      },
    ],
    options: { retryAttempts: 2 },
  },
  options: { ...forGood, refreshOnReconnect: 'always' },
});

/**
 * The body names the wanted state and not a toggle, so sending { enabled: true } twice ends the
 * same as sending it once. That is what allows it to be marked idempotent.
 */
export const setInterestEnabled = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'setInterestEnabled', method: 'PUT', path: configPath, payload: { body: z.object({ enabled: z.boolean() }) } },
    options: { isIdempotent: true },
  },
});

export const useAcceptInterestOnCashConsent = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'setConsent', method: 'POST', path: '/rest/consents/v1/interest' },
    options: { isIdempotent: true },
    interceptors: [createReadyToTradeOnlyInterceptor()],
  },
  // Patches the cached configuration in place, so the next choice of a first screen sees the
  // consent without another read. With consentView 'none' that choice is the dashboard even while
  // enabled is still false, because enabled isn't touched here.
  onDidExecute: () =>
    void useGetInterestConfig.updateData({}, (config) => void Object.assign(config, { consentAccepted: true, consentView: 'none' })),
});

/** Once an account is paid monthly, it stays so: nothing clears this. */
const storage = new LocalStorageClient({
  interestMonthlyDistributionEnabledByAccountId: createLocalStorageMap('document-dir', z.boolean().optional()),
});

/** Whether interest is paid out once a month, and not every day. */
export const useGetInterestMonthlyDistributionEnabled = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInterestMonthlyDistributionEnabled',
      method: 'GET',
      path: '/rest/cash-interest/v1/monthly-distribution-enabled',
      response: z.boolean(),
    },
    interceptors: [
      async (_, context) =>
        storage.get('interestMonthlyDistributionEnabledByAccountId')[getAccountId() ?? ''] ? context.ok(true) : context.continue(),
    ],
  },
  // Keeps the service's answer under the account it belongs to. The interceptor above acts only on
  // a stored true; a stored false, or no entry, still goes to the service, so a later change to
  // monthly payout is noticed.
  writeTo(isMonthly) {
    const accountId = getAccountId();
    // Without an account there is no key to store the answer under, so it isn't kept.
    if (accountId === undefined) return;
    void storage.update('interestMonthlyDistributionEnabledByAccountId', (draft) => void (draft.value[accountId] = isMonthly));
  },
  options: forGood,
});

/** All rates are fractions, all amounts in the currency that was asked for. */
const ComponentSchema = z.object({ rate: z.number(), dailyInterest: z.number(), eligibleCash: z.number() });

/**
 * Optional fields may be missing but not null, while promoInterest may be either, so code that
 * reads it has to allow for both. As rates are fractions, 0.045 stands for 4.5 %.
 */
const InterestOverviewSchema = z.object({
  lastMonthAmount: z.number().optional(),
  allTimeAmount: z.number().optional(),
  uninvestedCash: z.number(),
  rate: z.number(),
  dailyInterest: z.number(),
  promoInterest: z.object({ promoRate: z.number(), baseRate: z.number(), expiryDate: z.string() }).nullish(),
  interestDistribution: CashDistributionSchema,
  interestComponents: z.object({ baseInterest: ComponentSchema, promoInterest: ComponentSchema }).optional(),
  isPromoApplicableForTransferIn: z.boolean().optional(),
  isPromoForCurrentTaxYearFundsOnly: z.boolean().optional(),
});
export type InterestOverview = z.infer<typeof InterestOverviewSchema>;

/** What the cash in a currency earns, and where it is. */
export const useGetInterestOnCashOverview = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInterestOnCashOverview',
      method: 'GET',
      path: '/rest/cash-interest/v6/info',
      payload: { query: { currency: z.string() } },
      response: InterestOverviewSchema,
    },
  },
});
// Uninvested cash and daily interest depend on the balance, so a cached overview no longer holds
// once money has moved.
oldAfterMovedMoney(useGetInterestOnCashOverview);

/** After it was switched on or off: that also decides where the cash is held. */
export function refreshInterest(): void {
  // The predicates accept every cached entry, so overviews for all currencies are dropped and not
  // just the one on display. The configuration needs this most, as it would otherwise keep the old
  // value of enabled.
  useGetInterestConfig.invalidate(() => true);
  useGetInterestOnCashOverview.invalidate(() => true);
  useGetCashDistributionBreakdown.invalidate(() => true);
}

/**
 * The list and the details of a single payment both build on this path, so a new version of it
 * moves them together.
 */
const paymentsPath = '/rest/cash-interest/v4/transactions';

/** The payments before that one, the newest first. */
export const getInterestOnCashPayments = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInterestOnCashPayments',
      method: 'GET',
      path: paymentsPath,
      payload: { query: { olderThan: z.number().optional(), size: z.number() } },
      response: InterestOnCashPaymentsSchema,
    },
  },
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

/**
 * Details once read don't go stale, unlike the pages of the list above, which are stale at once
 * and so are asked for again each time.
 */
export const useGetInterestOnCashPaymentDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInterestOnCashPaymentDetails',
      method: 'GET',
      path: `${paymentsPath}/:id/details`,
      payload: { path: { id: z.string() } },
      response: InterestOnCashPaymentSchema,
    },
  },
  options: { staleAfterMs: 'never' },
});
