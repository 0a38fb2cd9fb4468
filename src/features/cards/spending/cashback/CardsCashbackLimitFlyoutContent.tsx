import { joinNeeds } from '@/core/api/joinNeeds';
import { useCurrencyFormatter, useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { Retry } from '@/core/ui/Retry';
import { HorizontalSeparator } from '@/core/ui/separators';
import { readDayOrMoment } from '@/core/util/calendarDate';
import { useGetCardsCashbackSums, useGetCardsCashbackTerms } from '../../cardTransactionsEndpoints';

export function CardsCashbackLimitFlyoutContent() {
  const t = useTranslate();
  const needs = [useGetCardsCashbackTerms({}), useGetCardsCashbackSums({})] as const;
  const [{ data: terms }, { data: sums }] = needs;
  const { error, isLoading, refresh } = joinNeeds(...needs);
  const format = useCurrencyFormatter('precision-2', terms?.limit.currencyCode);
  const formatSum = useCurrencyFormatter('precision-2', sums?.currencyCode);
  const formatRate = usePercentFormatter('max-precision', 2);
  const formatDate = useDateFormatter('1 January 1970');
  const paddingBottom = getFooterBottomOffset(useContainerSafeAreaInsets());
  if (error) return <Retry flex="unset" onRetry={refresh} isLoading={isLoading} />;
  const explanation =
    terms &&
    t(terms.localisationKey, {
      ...terms.textParams,
      percentage: formatRate(terms.textParams.percentage / 100),
      endDate: formatDate(readDayOrMoment(terms.textParams.endDate) ?? NaN),
    });
  const facts = [
    [t('cards.cashback.limit.rate'), terms && formatRate(terms.coefficients.active)],
    [t('cards.cashback.limit.most'), terms && format(terms.limit.amount)],
    [t('cards.cashback.limit.earned'), sums && formatSum(sums.monthly)],
    [t('cards.cashback.limit.reset'), terms && formatDate(readDayOrMoment(terms.limit.resetTime) ?? NaN)],
  ] as const;
  return (
    <CoreView paddingHorizontal={20} paddingBottom={paddingBottom}>
      {explanation && (
        <CoreText.DescriptionLight color="text2" lineHeight="compact" marginBottom={10}>
          {explanation}
        </CoreText.DescriptionLight>
      )}
      {facts.map(([name, value], index) => (
        <CoreView key={name}>
          {index > 0 && <HorizontalSeparator />}
          <KeyValueItem.HorizontalV2 keyText={name} valueText={value ?? undefined} loadingValue={!value} minHeight={48} />
        </CoreView>
      ))}
    </CoreView>
  );
}
