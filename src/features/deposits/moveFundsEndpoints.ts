import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { TradingTypeSchema } from '@/core/schemas/accountKinds';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { useTimeReached } from '@/core/util/timers';
import { DepositBreak, DepositsRestricted } from '@/features/payments/depositRestrictions';
import {
  FundIsaResidencyChanged,
  FundSippResidencyChanged,
  IsaInactive,
  SippAgeLimitExceeded,
  describeIsaLimit,
} from '@/features/payments/isaErrors';
import { noteMovedMoney, oldAfterMovedMoney } from '@/store/account/movedMoney';

/** The cash of one of the customer's accounts. */
export const AccountFundsSchema = z.object({
  accountId: z.number(),
  currency: z.string(),
  /** What may leave it. */
  freeForWithdraw: z
    .number()
    .nullish()
    .transform((amount) => amount ?? 0),
  tradingType: TradingTypeSchema,
  /** Whether funds may be moved from or to it. */
  supportsMoveFunds: z
    .boolean()
    .nullish()
    .transform((isSupported) => isSupported ?? true),
});
export type AccountFunds = z.infer<typeof AccountFundsSchema>;

const isNumeric = (key: string) => key.trim() !== '' && Number.isFinite(Number(key));
export const AccountsFundsResponseSchema = z.record(z.string().refine(isNumeric), AccountFundsSchema);
export type AccountsFunds = z.infer<typeof AccountsFundsResponseSchema>;

/** Of all accounts, by their ids. */
export const useGetAccountsFunds = createUseEndpoint({
  endpoint: {
    route: { name: 'getAccountsFunds', method: 'GET', path: '/rest/v2/customer/accounts/funds', response: AccountsFundsResponseSchema },
  },
  options: { refreshOnReconnect: 'always' },
});
oldAfterMovedMoney(useGetAccountsFunds);

export const ACCOUNTS_FUNDS_LIFE = 5 * Time.SECOND;
const FX_RATES_LIFE = 10 * Time.SECOND;
const LONGEST_FX_RATES_LIFE = 3 * FX_RATES_LIFE;
const arrivals = new WeakMap<object, number>();

/** By the currency that is given, what one unit of it buys of another. A pair is both codes in one word: EURGBP. */
export const useGetFxRates = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getFxRates',
      method: 'GET',
      path: '/rest/trading/v1/fx-rates/buy',
      payload: { query: { pairs: z.array(z.string()) } },
      response: z.record(z.string(), z.record(z.string(), z.number())),
    },
  },
  writeTo: (rates) => void arrivals.set(rates, ServerTime.now()),
});

/**
 * Renewed while somebody looks. What arrives is worked out from them, so after an absence, or on a slow network, there are none until new
 * ones have come.
 */
export function useFxRates(pairs: string[] | null) {
  const renewed = { staleAfterMs: FX_RATES_LIFE, pollingIntervalMs: FX_RATES_LIFE };
  const { data, isLoading } = useGetFxRates(pairs && { query: { pairs } }, renewed);
  const isOld = useTimeReached(data && (arrivals.get(data) ?? 0) + LONGEST_FX_RATES_LIFE);
  const rates = isOld ? null : data;
  return { rates, isLoading: isLoading && !rates };
}

/** Moves cash between two accounts of the customer: use `moveFunds`, which knows what to do without an answer. */
export const useMoveFunds = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'moveFunds',
      method: 'POST',
      path: '/rest/v2/customer/accounts/move/funds',
      payload: {
        body: z.object({ accountIdFrom: z.number(), accountIdTo: z.number(), amountFrom: z.number(), amountTo: z.number() }),
      },
      errors: {
        DepositsRestricted,
        DepositBreak,
        IsaInactive,
        // It may come from an account of another currency.
        IsaLimitExceeded: describeIsaLimit(
          (tradingType) =>
            Object.values(useGetAccountsFunds.getData({}) ?? {}).find((account) => account.tradingType === tradingType)?.currency,
        ),
        FundIsaResidencyChanged,
        SippAgeLimitExceeded,
        FundSippResidencyChanged,
      },
    },
  },
  onDidExecute: () => noteMovedMoney(),
});
