import { getFeaturesEdgeFlag, useFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { useTimeLeftDateFormatter } from '@/core/l10n/timeLeft';
import { useUpdateOnInterval } from '@/core/layout/useExecuteOnInterval';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import {
  getAccountTradingType,
  getAccountType,
  getIsAccountReadyToTrade,
  useAccountTradingType,
  useAccountType,
  useIsAccountReadyToTrade,
} from '@/store/customer/customer';
import { type PortfolioAnalysis, useGetPortfolioAnalysis } from '../aiAnalysisEndpoints';

const tradingTypes: readonly (TradingType | undefined)[] = ['EQUITY', 'ISA', 'SIPP'];

/** Whether an analysis of the whole portfolio is offered. */
export const isPortfolioAnalysisEnabled = (
  accountType: SubSystem | undefined,
  tradingType: TradingType | undefined,
  isReadyToTrade: boolean,
  isDisabled: boolean,
): boolean => tradingTypes.includes(tradingType) && accountType === 'LIVE' && isReadyToTrade && !isDisabled;

const getIsEnabled = () =>
  isPortfolioAnalysisEnabled(
    getAccountType(),
    getAccountTradingType(),
    getIsAccountReadyToTrade(),
    getFeaturesEdgeFlag('portfolioAnalysesDisabled'),
  );

export const useIsPortfolioAnalysisEnabled = (
  flag: 'portfolioAnalysesDisabled' | 'personalPieAnalysesDisabled' | 'socialPieAnalysesDisabled' = 'portfolioAnalysesDisabled',
): boolean => isPortfolioAnalysisEnabled(useAccountType(), useAccountTradingType(), useIsAccountReadyToTrade(), useFeaturesEdgeFlag(flag));

export async function maybeFetchPortfolioAnalysis(): Promise<void> {
  if (getIsEnabled()) await useGetPortfolioAnalysis.execute({});
}

/** @public */
export const getAnalysisSecondsToExpiration = ({ timeExpiring }: Pick<PortfolioAnalysis, 'timeExpiring'>): number =>
  (timeExpiring - ServerTime.now()) / Time.SECOND;

const keys = {
  days: 'expiration-time.days-hours-minutes',
  hours: 'expiration-time.hours-minutes',
  minutes: 'expiration-time.minutes',
};

/** How long it is still good for. */
export function useAiAnalysisExpirationText(timeExpiring: number): string {
  useUpdateOnInterval(Time.MINUTE);
  return useTimeLeftDateFormatter(false, keys)(timeExpiring);
}
