import { joinNeeds } from '@/core/api/joinNeeds';
import { useCurrencyFormatter, useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { Retry } from '@/core/ui/Retry';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useGetCardsCashbackSums, useGetCardsCashbackTerms } from '../../cardTransactionsEndpoints';

export function CardsCashbackLimitFlyoutContent() {
  const t = useTranslate();
  const needs = [useGetCardsCashbackTerms({}), useGetCardsCashbackSums({})] as const;
  const [{ data: terms }, { data: sums }] = needs;
  const { error, isLoading, refresh } = joinNeeds(...needs);
  const format = useCurrencyFormatter('precision-2', terms?.limit.currencyCode);
  const formatRate = usePercentFormatter('max-precision', 2);
  const formatDate = useDateFormatter('1 January 1970');
  const paddingBottom = getFooterBottomOffset(useContainerSafeAreaInsets());
  if (error) return <Retry flex="unset" onRetry={refresh} isLoading={isLoading} />;
  const facts = [
    [t('cards.cashback.limit.rate'), terms && formatRate(terms.coefficients.active)],
    [t('cards.cashback.limit.most'), terms && format(terms.limit.amount)],
    [t('cards.cashback.limit.earned'), terms && sums ? format(sums.monthly) : undefined],
    [t('cards.cashback.limit.reset'), terms && formatDate(new Date(terms.limit.resetTime))],
  ] as const;
  return (
    <CoreView paddingHorizontal={20} paddingBottom={paddingBottom}>
      {facts.map(([name, value], index) => (
        <CoreView key={name}>
          {index > 0 && <HorizontalSeparator />}
          <KeyValueItem.HorizontalV2 keyText={name} valueText={value ?? undefined} loadingValue={!value} minHeight={48} />
        </CoreView>
      ))}
    </CoreView>
  );
}
