import { useTranslate } from '@/core/l10n/useTranslate';
import { useUpdateOnInterval } from '@/core/layout/useExecuteOnInterval';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { useEquityStockInvestment } from '@/store/account/cash';
import { useIsPortfolioAnalysisEnabled } from '../ai-analysis/portfolioAnalysis';
import { useGetPortfolioAnalysis } from '../aiAnalysisEndpoints';

/** There must be something to analyse, or an analysis from when there was. */
export function usePortfolioAnalysisSectionVisible(): boolean {
  const isEnabled = useIsPortfolioAnalysisEnabled();
  const { data } = useGetPortfolioAnalysis(isEnabled ? {} : null);
  const investment = useEquityStockInvestment() ?? 0;
  return isEnabled && (investment > 0 || !!data?.analysis);
}

export function usePortfolioAnalysisSectionHeaderRightText(): string | undefined {
  const isVisible = usePortfolioAnalysisSectionVisible();
  const { data } = useGetPortfolioAnalysis(isVisible ? {} : null);
  return useUpdatedAtText(data?.analysis?.timeGenerated);
}

const toMinutes = (time: number) => Math.floor(time / Time.MINUTE);

/** "5 min ago", by the clock's minutes. */
export function useUpdatedAtText(time: number | undefined): string | undefined {
  const translate = useTranslate();
  useUpdateOnInterval(Time.MINUTE);
  if (time === undefined) return undefined;
  const minutes = toMinutes(ServerTime.now()) - toMinutes(time);
  if (minutes >= 24 * 60) return translate('updated.days-ago', { value: String(Math.floor(minutes / (24 * 60))) });
  if (minutes >= 60) return translate('updated.hours-ago', { value: String(Math.floor(minutes / 60)) });
  return minutes >= 1 ? translate('updated.minutes-ago', { value: String(minutes) }) : translate('label.just-now');
}
