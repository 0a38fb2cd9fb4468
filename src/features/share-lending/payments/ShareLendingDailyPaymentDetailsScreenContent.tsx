/*
 * Shows one day's lending payment: the total on top, then one row for each instrument that
 * contributed. A single request feeds both parts, and each has its own placeholder while that
 * request has brought nothing yet. Pressing a row opens the details of that instrument's payment,
 * with the row's payment id and ticker passed along.
 */
import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { SectionSeparator } from '@/core/ui/components/SectionSeparator';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreRow } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useGetShareLendingDailyPaymentDetails } from '../shareLendingPayments';
import type { InstrumentShareLendingPayment } from '../shareLendingSchemas';
import { instrumentShareLendingPaymentDetailsScreen } from '../shareLendingScreens';
import { ShareLendingInstrumentPaymentDetailsSection } from './ShareLendingInstrumentPaymentDetailsSection';

/** What was paid for a day, and which shares earned it. */
export function ShareLendingDailyPaymentDetailsScreenContent({ transactionId, sourceUI }: { transactionId: string; sourceUI: string }) {
  const translate = useTranslate();
  // Logged after the first render, whatever the request brings, and again only if sourceUI
  // changes.
  useEffect(() => AmplitudeLogger.logEvent('share-lending-daily-payment-open', { sourceUI }), [sourceUI]);
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetShareLendingDailyPaymentDetails({ path: { id: transactionId } });
  // This has to come before the retry check, which a 404 would also satisfy: a payment that isn't
  // there gets an empty state and not a button to ask again. Neither check applies once there is
  // data, so a failed refresh leaves the last figures on screen.
  if (!data && error?.statusCode === 404) return <EmptyState textKey="social.post.gone" />;
  if (!data && !isLoadingWithNoData) return <Retry isLoading={isLoading} onRetry={refresh} />;
  return (
    <CoreScrollView>
      <ShareLendingInstrumentPaymentDetailsSection sectionType="general" paymentDetails={data} />
      <SectionSeparator />
      <GroupHeader size="large" title={translate('share-lending.breakdown-by-investment')} multilineTitle />
      {data ? (
        data.payments.map((payment) => <ShareLendingDailyPaymentDetailsItem key={payment.id} payment={payment} />)
      ) : (
        <BreakdownLoading />
      )}
    </CoreScrollView>
  );
}

/**
 * A component of its own because it calls hooks for its ticker and its press handler, which can't
 * be done inside the map callback when the number of payments varies. The title falls back to the
 * ticker while the instrument isn't known.
 */
function ShareLendingDailyPaymentDetailsItem({ payment: { id: paymentId, ticker, interest } }: { payment: InstrumentShareLendingPayment }) {
  const format = useAccountCurrencyFormatter('precision-2', 'exceptZero');
  const Avatar = () => <InstrumentAvatar ticker={ticker} size={32} />;
  return (
    <ListItem.RightArrow
      leftColumn
      LeftColumnContentComponent={Avatar}
      title={useInstrument(ticker)?.fullName ?? ticker}
      rightText={format(interest)}
      rightTextColor="text1"
      rightTextMonospacedDigits
      bottomSeparator
      onPress={instrumentShareLendingPaymentDetailsScreen.useOpen({ paymentId, ticker, sourceUI: 'daily-payment' })}
      testID={`share-lending-payment-${ticker}`}
    />
  );
}

/**
 * Stands in for the rows only; the group title above is already shown. Its 32-point circle has the
 * size of the avatar that replaces it.
 */
const BreakdownLoading = () => (
  <Skeleton.Container paddingHorizontal={DefaultScrollViewPadding}>
    {[0, 1, 2, 3].map((row) => (
      <CoreRow key={row} gap={12} height={56}>
        <Skeleton.Skull diameter={32} />
        <Skeleton.Bone flex={1} height={16} />
        <Skeleton.Bone width={80} height={16} />
      </CoreRow>
    ))}
  </Skeleton.Container>
);
