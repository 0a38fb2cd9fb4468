import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount, CurrencyAmountSkeleton } from '@/core/ui/CurrencyAmount';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { readMoment } from '@/core/util/calendarDate';
import { useGetCardsCashback } from '../../cardTransactionsEndpoints';

export function CardsCashbackDetailsScreenContent({ cashbackId }: ScreenProps<{ cashbackId: number }>) {
  const t = useTranslate();
  const { data, error, isLoading, refresh } = useGetCardsCashback({ path: { cashbackId } });
  const formatDate = useDateFormatter('1 Jan 1970, 00:00');
  if (error && !data) return <Retry onRetry={refresh} isLoading={isLoading} />;
  return (
    <CoreScrollView contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10, gap: 20 }}>
      <CoreView>
        <CoreText.DescriptionLight color="text2" lineHeight="compact">
          {data ? formatDate(readMoment(data.timeCreated) ?? NaN) : ' '}
        </CoreText.DescriptionLight>
        {data ? (
          <CurrencyAmount.ExtraLarge value={data.amount} currency={data.currencyCode} precision={2} signDisplay="always" color="positive" />
        ) : (
          <CurrencyAmountSkeleton.ExtraLarge />
        )}
      </CoreView>
      <KeyValueItem.HorizontalV2
        keyText={t('cards.cashback.reference')}
        valueText={data?.clientReferenceId}
        loadingValue={!data}
        minHeight={48}
      />
    </CoreScrollView>
  );
}
