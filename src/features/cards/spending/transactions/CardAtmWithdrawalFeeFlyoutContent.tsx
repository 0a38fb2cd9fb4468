/*
 * Fetches the terms for cash withdrawals and shows their fee as a percentage in one line of text.
 * Until data arrives there is a loader, and a failure without data gives a retry.
 */
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useGetCardsAtmWithdrawalTerms } from '../../cardTransactionsEndpoints';

export function CardAtmWithdrawalFeeFlyoutContent() {
  const t = useTranslate();
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetCardsAtmWithdrawalTerms({});
  const format = usePercentFormatter('max-precision', 2);
  const paddingBottom = getFooterBottomOffset(useContainerSafeAreaInsets());
  // An error alone isn't enough: data that is already there stays visible when a later refresh
  // fails.
  if (error && !data) return <Retry flex="unset" onRetry={refresh} isLoading={isLoading} />;
  // The fee arrives in percent and the formatter is given a fraction, so 2.5 is passed as 0.025.
  // The minimum height keeps the flyout from collapsing while there is no text.
  return (
    <CoreView paddingHorizontal={20} paddingBottom={paddingBottom} minHeight={30}>
      {isLoadingWithNoData && <Loader flex="unset" />}
      {data && (
        <CoreText.ContentLight textAlign="center">
          {t('cards.transaction-details.withdrawal-fee-tooltip', { fee: format(data.feePercentage / 100) })}
        </CoreText.ContentLight>
      )}
    </CoreView>
  );
}
