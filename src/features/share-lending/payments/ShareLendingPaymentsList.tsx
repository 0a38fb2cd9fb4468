/*
 * Lists daily lending payments page by page, grouped under month headers, with skeletons and an
 * empty state of its own. The list component drives the paging through the endpoint it is given;
 * this code decides when that endpoint may start and what a row looks like. Pressing a row opens
 * the details of that day by its transaction id.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { PaginatedEndpointSectionList } from '@/core/ui/components/PaginatedEndpointSectionList';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { EarnInterestImage } from '@/core/ui/images/moneyImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { type ShareLendingDailyPayment, useGetShareLendingDailyPayments } from '../shareLendingPayments';
import { shareLendingDailyPaymentDetailsScreen } from '../shareLendingScreens';
import { PaymentRow, useMonthHeader } from './PaymentRow';

/** What lending has brought day by day. Nothing is loaded before somebody looks. */
export function ShareLendingPaymentsList({ isFocused }: { isFocused: boolean }) {
  // Goes from false to true once and never back. Until then the endpoint hook gets null as its
  // query; afterwards it keeps the same empty query, so losing focus doesn't take the list away
  // again.
  const [hasBeenFocused, setHasBeenFocused] = useState(isFocused);
  // Set during render and not in an effect, so React renders again at once with the new value
  // before anything is shown. The second condition is needed: without it each render would set
  // state again, without end.
  if (isFocused && !hasBeenFocused) setHasBeenFocused(true);
  return (
    <PaginatedEndpointSectionList
      endpoint={useGetShareLendingDailyPayments(hasBeenFocused ? {} : null)}
      getSectionHeaderText={useMonthHeader()}
      ItemComponent={Item}
      LoadingStateComponent={ShareLendingPaymentsListSkeletons}
      EmptyStateComponent={ShareLendingPaymentsEmptyState}
      testID="share-lending-payments"
    />
  );
}

const Item = ({ item, isLastInSection }: { item: ShareLendingDailyPayment; isLastInSection: boolean }) => (
  <PaymentRow
    payment={item}
    isLast={isLastInSection}
    onPress={() => void shareLendingDailyPaymentDetailsScreen.open({ transactionId: item.transactionId, sourceUI: 'dashboard' })}
    testID="share-lending-payment"
  />
);

export function ShareLendingPaymentsEmptyState() {
  const translate = useTranslate();
  return (
    <CoreView flex={1} justifyContent="center" paddingBottom={60}>
      <PresentationView
        ImageComponent={EarnInterestImage}
        title={translate('label.payments.no-results')}
        subtitle={translate('share-lending.no-payments.description')}
      />
    </CoreView>
  );
}

const ROWS = Array.from({ length: 10 }, (_, row) => row);

/**
 * The rows are 60 high, like the minimum height of PaymentRow, so that little moves when payments
 * replace them.
 */
export const ShareLendingPaymentsListSkeletons = () => (
  <Skeleton.Container paddingHorizontal={DefaultScrollViewPadding} paddingTop={12}>
    <Skeleton.Bone width={130} height={17} />
    {ROWS.map((row) => (
      <CoreRow key={row} height={60} justifyContent="space-between">
        <Skeleton.Bone width={110} height={17} />
        <Skeleton.Bone width={70} height={17} />
      </CoreRow>
    ))}
  </Skeleton.Container>
);
