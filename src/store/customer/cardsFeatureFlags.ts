import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { getAccountId } from './customer';

const walletFlag = z.boolean().nullable().default(true);

export const CardsFeatureFlagsSchema = z.object({
  isPhysicalCardEnabled: z.boolean(),
  isCardFeatureEnabled: z.boolean(),
  areAppleWalletsEnabled: walletFlag,
  areGoogleWalletsEnabled: walletFlag,
  promotionFlags: z.object({
    isSpendingPotLowBalancePromoEnabled: z.boolean(),
    isMoveCashPromoAfterDepositEnabled: z.boolean(),
    isDailyMoveCashPromoEnabled: z.boolean(),
    areCardsProminentFeaturesEnabled: z.boolean(),
  }),
});
export type CardsFeatureFlags = z.infer<typeof CardsFeatureFlagsSchema>;

/** Until an account's flags are known. */
export const CardsFeatureFlagsDefaultValues: CardsFeatureFlags = {
  isPhysicalCardEnabled: false,
  isCardFeatureEnabled: false,
  areAppleWalletsEnabled: false,
  areGoogleWalletsEnabled: false,
  promotionFlags: {
    isSpendingPotLowBalancePromoEnabled: false,
    isMoveCashPromoAfterDepositEnabled: false,
    isDailyMoveCashPromoEnabled: false,
    areCardsProminentFeaturesEnabled: false,
  },
};

const kept = { staleAfterMs: 'never', garbageCollectAfterMs: 'never' } as const;

export const useGetCardsFeatureFlags = createUseEndpoint({
  endpoint: {
    route: { name: 'getCardsFeatureFlags', method: 'GET', path: '/rest/cards/v2/feature-flags', response: CardsFeatureFlagsSchema },
    options: { retryAttempts: 2 },
  },
  persistence: { key: getAccountId },
  options: kept,
});

export const useCardsFeatureFlags = (): CardsFeatureFlags => useGetCardsFeatureFlags({}).data ?? CardsFeatureFlagsDefaultValues;
export const getCardsFeatureFlags = (): CardsFeatureFlags => useGetCardsFeatureFlags.getData({}) ?? CardsFeatureFlagsDefaultValues;

/** By currency code, between which amounts a spending pot counts as low. @public */
export const useLowBalanceThresholds = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getLowBalanceThresholds',
      method: 'GET',
      path: '/rest/cards/v1/low-balances/thresholds',
      response: z.record(z.string(), z.object({ min: z.number(), max: z.number() })),
    },
  },
  persistence: { key: 'low-balance-thresholds' },
  options: kept,
});
