import { z } from 'zod';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createReadyToTradeOnlyInterceptor } from '@/core/api/interceptors';
import { ProAccountTypeSchema } from '@/core/schemas/accounts';
import { createLimit } from '@/core/util/createLimit';
import { getAccountTradingType, getIsAccountReadyToTrade } from '@/store/customer/customer';

export const CfdAccountInfoDefaultsAutomaticFuturesRollover = true;
export const CfdAccountInfoDefaultsStopOutStrategy = 'HIGHEST_MARGIN_FIRST';

export const CfdAccountInfoSchema = z.object({
  accountType: ProAccountTypeSchema.nullable(),
  /** Positions in futures go on in the next contract, where they would close with this one. */
  automaticFuturesRollover: z.boolean().default(CfdAccountInfoDefaultsAutomaticFuturesRollover),
  /** Which positions are closed first when the margin runs out. */
  stopOutStrategy: z.string().default(CfdAccountInfoDefaultsStopOutStrategy),
  /** The part of the free funds that a ticket begins with. */
  predefinedQuantityToFreeFundRatio: z.number().nullish(),
});
export type CfdAccountInfo = z.output<typeof CfdAccountInfoSchema>;

export const useGetCfdAccountInfo = createUseEndpoint({
  endpoint: {
    route: { name: 'getCfdAccountInfo', method: 'GET', path: '/rest/trading/v1/account-info/cfd', response: CfdAccountInfoSchema },
  },
  options: { garbageCollectAfterMs: 'never' },
});

export const useGetCfdStopOutStrategyValues = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCfdStopOutStrategyValues',
      method: 'GET',
      path: '/rest/v1/cfd-trading/stop-out-strategy/values',
      response: z.object({ stopOutStrategyValues: z.array(z.string()), defaultStopOutStrategy: z.string() }),
    },
  },
});

export const useSetCfdStopOutStrategy = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setCfdStopOutStrategy',
      method: 'PUT',
      path: '/rest/v1/cfd-trading/preferences/stop-out-strategy',
      payload: { body: z.object({ stopOutStrategy: z.string() }) },
    },
    options: { isIdempotent: true },
  },
  onDidExecute: (_data, { body }) => void useGetCfdAccountInfo.updateData({}, (info) => ({ ...info, ...body })),
});

export const useSetAutomaticFuturesRollover = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setAutomaticFuturesRollover',
      method: 'PUT',
      path: '/rest/trading/v1/preferences/automatic-futures-rollover',
      payload: { body: z.object({ automaticFuturesRollover: z.boolean() }) },
    },
    options: { limit: createLimit(1) },
    interceptors: [createReadyToTradeOnlyInterceptor()],
  },
  onWillExecute: ({ body }) => useGetCfdAccountInfo.updateData({}, (info) => ({ ...info, ...body })),
  onDidExecute: (_data, { body }) =>
    AmplitudeLogger.logEvent('positions-rollover-changed', { isPositionRolloverOn: body.automaticFuturesRollover }),
});

/** For who reads it without a hook. An account that can't trade yet has the service's defaults; one of another kind has none of it. */
export async function maybeFetchAndSetCfdAccountInfo({
  errorHandling = 'default',
  forceFetch = false,
}: { errorHandling?: 'default' | 'none'; forceFetch?: boolean } = {}): Promise<void> {
  if (getAccountTradingType() !== 'CFD') return;
  if (!getIsAccountReadyToTrade()) return useGetCfdAccountInfo.setData({}, CfdAccountInfoSchema.parse({ accountType: null }));
  const result = await useGetCfdAccountInfo.execute({}, { staleAfterMs: forceFetch ? 0 : 'never' });
  if (!result.ok && errorHandling === 'default') result.error.handle();
}

const isPro = (accountType: CfdAccountInfo['accountType'] | undefined) => accountType === 'PROFESSIONAL' || accountType === 'DEMO_PRO';

// As far as it is known: these ask nobody.

export const getCfdAccountType = (): CfdAccountInfo['accountType'] | undefined => useGetCfdAccountInfo.getData({})?.accountType;
export const getIsProCfdAccount = (): boolean => isPro(getCfdAccountType());
export const getCfdAccountAutomaticFuturesRollover = (): boolean | undefined => useGetCfdAccountInfo.getData({})?.automaticFuturesRollover;
export const getCfdAccountPredefinedQuantityFreeFundRatio = (): number =>
  useGetCfdAccountInfo.getData({})?.predefinedQuantityToFreeFundRatio ?? 0.4;

export const useCfdAccountInfoAutomaticFuturesRollover = (): boolean | undefined => useGetCfdAccountInfo({}).data?.automaticFuturesRollover;
export const useCfdAccountInfoStopOutStrategy = (): string | undefined => useGetCfdAccountInfo({}).data?.stopOutStrategy;
/** Nothing until it is known. Asks nobody when it isn't wanted: only a CFD account has this. */
export function useIsProCfdAccount(isWanted: boolean): boolean | undefined {
  const { data } = useGetCfdAccountInfo(isWanted ? {} : null);
  return isWanted && !data ? undefined : isPro(data?.accountType);
}
