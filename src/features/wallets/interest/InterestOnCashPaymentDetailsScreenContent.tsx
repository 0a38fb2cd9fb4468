/*
 * Shows one interest payment: its date and net amount at the top, then rows for gross, tax and
 * net. The payment is fetched by `paymentId`, and until it arrives the same layout stands with
 * skeletons and loading rows, so the code below has to cope with `data` being absent. An error
 * takes over the page only while there is no payment to show.
 */
import { useCurrencyFormatter, useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount, CurrencyAmountSkeleton } from '@/core/ui/CurrencyAmount';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useGetInterestOnCashPaymentDetails } from '../interestEndpoints';
import { interestOnCashPaymentDetailsTaxesInfoFlyout } from '../interestOnCashScreens';
import { formatDualCurrencyAmount } from './formatDualCurrencyAmount';

export function InterestOnCashPaymentDetailsScreenContent({ paymentId }: { paymentId: string }) {
  const t = useTranslate();
  const {
    data,
    error,
    isLoading,
    isLoadingWithNoData: loadingValue,
    refresh,
  } = useGetInterestOnCashPaymentDetails({ path: { id: paymentId } });
  // The formatters are hooks, so they run before the early returns below and have to take an
  // undefined currency until the payment is there.
  const format = useCurrencyFormatter('precision-2', data?.currency);
  const formatEuros = useCurrencyFormatter('precision-2', 'EUR');
  // Used only for a `taxRate` other than 0: a rate of 0 gets the plain label, the same as a
  // payment still loading.
  const formatRate = usePercentFormatter('max-precision', 2);
  const formatDate = useDateFormatter('1 January 1970');
  const taxesInfo = interestOnCashPaymentDetailsTaxesInfoFlyout.useOpen();
  // Has to come before the general error check, which would also match a 404 and offer a retry for
  // a payment that isn't there.
  if (!data && error?.statusCode === 404) return <EmptyState textKey="social.post.gone" />;
  if (error && !data) return <Retry isLoading={isLoading} onRetry={refresh} />;
  // `withholdTax` steps in only where `tax` is null or undefined, so a tax of 0 stays 0. A dollar
  // payment with a tax of 2 and a `taxEUR` of 1.8 gets both amounts, a euro payment just the one.
  // While `isTaxPending` is set, the row shows the pending text instead of this.
  const tax = data && formatDualCurrencyAmount(data.tax ?? data.withholdTax, format, data.currency !== 'EUR', data.taxEUR, formatEuros);
  return (
    <CoreScrollView contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10, gap: 20 }}>
      <CoreView>
        <CoreText.DescriptionLight color="text2" lineHeight="compact">
          {data ? formatDate(data.executionDate) : ' '}
        </CoreText.DescriptionLight>
        {data ? (
          <CurrencyAmount.ExtraLarge
            value={data.interestNetAmount}
            currency={data.currency}
            precision={2}
            signDisplay="exceptZero"
            color="positive"
          />
        ) : (
          <CurrencyAmountSkeleton.ExtraLarge />
        )}
      </CoreView>
      <CoreView>
        <KeyValueItem.HorizontalV2
          keyText={t('interest-on-cash.payment-details.gross')}
          valueText={data ? format(data.interestGrossAmount) : undefined}
          loadingValue={loadingValue}
        />
        <HorizontalSeparator />
        <KeyValueItem.HorizontalV2
          keyText={
            data?.taxRate
              ? t('interest-on-cash.payment-details.taxes-with-rate', { rate: formatRate(data.taxRate) })
              : t('interest-on-cash.payment-details.taxes')
          }
          keyUnderline
          onKeyAreaPress={taxesInfo}
          valueText={data?.isTaxPending ? t('interest-on-cash.payment-details.tax-pending') : (tax ?? undefined)}
          loadingValue={loadingValue}
          testID="interest-payment-taxes"
        />
        <HorizontalSeparator />
        <KeyValueItem.HorizontalV2
          keyText={t('interest-on-cash.payment-details.net')}
          valueText={data ? format(data.interestNetAmount) : undefined}
          loadingValue={loadingValue}
        />
      </CoreView>
    </CoreScrollView>
  );
}
