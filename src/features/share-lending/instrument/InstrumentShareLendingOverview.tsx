/*
 * Shows one instrument's lending facts with its payments listed below, grouped by month. The
 * paginated list takes the endpoint and draws the loading, empty and filled states through the
 * components given to it. The facts are part of the list's header and fetch their own data, so
 * they don't wait for the payments. Pressing a payment opens its details screen.
 */
import { useCallback } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { PaginatedEndpointSectionList } from '@/core/ui/components/PaginatedEndpointSectionList';
import { SectionSeparator } from '@/core/ui/components/SectionSeparator';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { PaymentRow, useMonthHeader } from '../payments/PaymentRow';
import { ShareLendingPaymentsListSkeletons } from '../payments/ShareLendingPaymentsList';
import { useGetInstrumentShareLendingPayments } from '../shareLendingPayments';
import type { InstrumentShareLendingPayment } from '../shareLendingSchemas';
import { instrumentShareLendingPaymentDetailsScreen } from '../shareLendingScreens';
import { ShareLendingFacts } from './ShareLendingFacts';

/** What lending one instrument brings now, and has brought. */
export function InstrumentShareLendingOverview({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  // The list gets this as a component type, so its identity matters: a new function on every
  // render would make React unmount the facts and mount them again. It changes only with the
  // ticker or the translate function.
  const Header = useCallback(
    () => (
      <CoreView>
        <ShareLendingFacts ticker={ticker} />
        <SectionSeparator />
        <GroupHeader size="large" title={translate('label.payments')} />
      </CoreView>
    ),
    [ticker, translate],
  );
  // The section text comes from the month header hook, which is called here during render and
  // hands the list a function to apply to payments.
  return (
    <PaginatedEndpointSectionList
      endpoint={useGetInstrumentShareLendingPayments({ query: { ticker } })}
      getSectionHeaderText={useMonthHeader()}
      ItemComponent={Item}
      HeaderComponent={Header}
      LoadingStateComponent={ShareLendingPaymentsListSkeletons}
      EmptyStateComponent={NoPayments}
      testID="instrument-share-lending-payments"
    />
  );
}

/**
 * Defined at module level, so its identity is stable between renders. It needs nothing from the
 * screen: both the payment's id and the ticker for the details screen are taken from the item
 * itself.
 */
const Item = ({ item, isLastInSection }: { item: InstrumentShareLendingPayment; isLastInSection: boolean }) => (
  <PaymentRow
    payment={item}
    isLast={isLastInSection}
    onPress={() =>
      void instrumentShareLendingPaymentDetailsScreen.open({ paymentId: item.id, ticker: item.ticker, sourceUI: 'instrument' })
    }
    testID="instrument-share-lending-payment"
  />
);

/**
 * Sets its own horizontal padding to line up with the text of the header above it.
 */
const NoPayments = () => (
  <CoreText.DescriptionLight color="text2" paddingHorizontal={DefaultScrollViewPadding}>
    {useTranslate()('label.payments.no-results')}
  </CoreText.DescriptionLight>
);
