/*
 * Shows how the cash in the dashboard's selected currency is distributed, under a title that can
 * be pressed for an explanation. The currency comes from the dashboard context and decides which
 * overview is queried; its distribution goes on to the breakdown list.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';
import { Skeleton } from '@/core/ui/Skeleton';
import { CashDistributionBreakdownList } from '../how-we-hold-your-cash/CashDistributionBreakdownList';
import { useGetInterestOnCashOverview } from '../interestEndpoints';
import { useInterestOnCashContext } from './interestOnCashDashboard';

/** Where the selected currency's cash is. */
export function InterestDistribution({ onInfoPress }: { onInfoPress: PressAction }) {
  const t = useTranslate();
  const { selectedCurrency: currency } = useInterestOnCashContext();
  // The hook has to run on every render, so null takes the place of the query while no currency is
  // selected.
  const { data, isLoadingWithNoData } = useGetInterestOnCashOverview(currency ? { query: { currency } } : null);
  if (isLoadingWithNoData) return <Skeleton.Bone height={140} marginTop={20} />;
  // Covers a failed load as well as an empty distribution, so the title never stands without a
  // list.
  if (!data?.interestDistribution.length) return null;
  return (
    <CoreView marginTop={20}>
      <CoreRow alignSelf="flex-start" gap={5} hitSlop={12} onPress={onInfoPress}>
        <CoreText.ContentTitle lineHeight="compact">
          {t('interest-on-cash.how-we-hold-your-cash', { currency: currency ?? '' })}
        </CoreText.ContentTitle>
        <Icon name="info" size={16} color="altIcon" />
      </CoreRow>
      <CashDistributionBreakdownList items={data.interestDistribution} currency={currency ?? ''} />
    </CoreView>
  );
}
