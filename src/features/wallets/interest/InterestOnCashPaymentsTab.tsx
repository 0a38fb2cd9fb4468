/*
 * Lists interest payments under month headings, with skeletons until there is a first page in the
 * store. The tab reads the pages, the failure flag and the loading state from the store, and asks
 * for more by dispatching `fetchPayments`. The list does so when its end is reached, and the
 * payments are grouped anew when they change. A failure fills the whole tab only while no page is
 * held; after that it shows as a retry in the list's footer.
 */
import { useMemo } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { interestOnCashFetchPaymentsLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { SectionListWithWebScrollBar } from '@/core/ui/components/SectionListWithWebScrollBar';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { InterestOnCashSmallImage } from '@/core/ui/images/moneyImages';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { toCalendarDate } from '@/core/util/calendarDate';
import { interestOnCashPaymentDetailsScreen } from '../interestOnCashScreens';
import type { InterestOnCashPaymentBase } from './interestOnCashSchemas';
import { selectInterestPayments, interestOnCashSlice } from './interestOnCashSlice';

const FADE = 400;

/** What interest the customer has been paid, month by month. */
export function InterestOnCashPaymentsTab() {
  // A null `info` means that no page is held and brings up the skeletons. An `info` without
  // transactions is a loaded but empty list, and ends in `NoPayments`.
  const { info, hasFetchFailed } = useReduxState(selectInterestPayments);
  const isLoading = useReduxState(selectIsLoading(interestOnCashFetchPaymentsLoader));
  const fetch = useReduxAction(interestOnCashSlice.actions.fetchPayments);
  // Without a page there is no list whose end could be reached, so this button is the tab's only
  // way to ask again.
  if (hasFetchFailed && !info) return <Retry isLoading={isLoading} onRetry={() => fetch({ isRefreshing: false })} />;
  return (
    <CoreAnimations.FadeInOut
      condition={info !== null}
      fadeInDuration={FADE}
      fadeOutDuration={FADE}
      flex={1}
      trueComponentContainerStyle={{ flex: 1 }}
      FalseComponent={InterestOnCashPaymentsTabSkeletons}
    >
      {info && <PaymentsList payments={info.transactions} {...{ isLoading, hasFetchFailed }} hasNext={info.pagination.hasNext} />}
    </CoreAnimations.FadeInOut>
  );
}

type Section = { timestamp: number; data: InterestOnCashPaymentBase[] };

/**
 * A Map keeps the order of insertion, so months come out in the order in which they first turn up,
 * and payments keep their order within a month. Nothing is sorted here: what the list shows rests
 * on the order of `payments`. No payments give no sections, which brings up the list's empty
 * component.
 */
function groupByMonth(payments: readonly InterestOnCashPaymentBase[]): Section[] {
  const months = new Map<string, Section>();
  for (const payment of payments) {
    // The key is year and month: a date such as 2024-03-15 gives 2024-03, so March of another year
    // gets a section of its own.
    const month = toCalendarDate(payment.executionDate).slice(0, 7);
    // The section takes the date of its first payment, not the start of the month; the heading
    // formats only month and year from it.
    const section = months.get(month) ?? { timestamp: payment.executionDate, data: [] };
    section.data.push(payment);
    months.set(month, section);
  }
  return [...months.values()];
}

type ListProps = { payments: readonly InterestOnCashPaymentBase[]; isLoading: boolean; hasFetchFailed: boolean; hasNext: boolean };

function PaymentsList({ payments, isLoading, hasFetchFailed, hasNext }: ListProps) {
  const fetch = useReduxAction(interestOnCashSlice.actions.fetchPayments);
  // Keeps the same sections between renders while `payments` is the same array, so that a change
  // of `isLoading` alone doesn't regroup them.
  const sections = useMemo(() => groupByMonth(payments), [payments]);
  const paddingBottom = getFooterBottomOffset(useContainerSafeAreaInsets());
  // No payload counts as not refreshing, so the page after the last payment held is fetched.
  const fetchMore = () => fetch(undefined);
  return (
    <SectionListWithWebScrollBar
      sections={sections}
      keyExtractor={({ id }) => id}
      renderItem={renderPayment}
      renderSectionHeader={renderHeader}
      stickySectionHeadersEnabled
      ListEmptyComponent={NoPayments}
      ListFooterComponent={
        hasFetchFailed ? (
          <Retry flex="unset" padding={20} isLoading={isLoading} onRetry={fetchMore} />
        ) : hasNext ? (
          <Loader flex="unset" padding={20} />
        ) : undefined
      }
      onEndReached={() => {
        // After a failure scrolling asks for nothing more, or each arrival at the end would repeat
        // the failing request; the footer's retry takes over. With the last page in, `hasNext` is
        // false and ends the paging.
        if (hasNext && !hasFetchFailed) fetchMore();
      }}
      contentContainerStyle={{ paddingBottom }}
    />
  );
}

/**
 * Both renderers stand outside the component, so the list gets the same functions at each render.
 * They return components instead of calling hooks themselves, since a list calls them as plain
 * functions.
 */
const renderPayment = ({ item }: { item: InterestOnCashPaymentBase }) => <PaymentRow payment={item} />;
const renderHeader = ({ section }: { section: Section }) => <SectionHeader section={section} />;

/**
 * The currency belongs to the payment, so each row makes its own formatter. With `exceptZero` an
 * amount above zero carries a plus sign and zero carries none.
 */
function PaymentRow({ payment: { id, currency, executionDate, interestNetAmount } }: { payment: InterestOnCashPaymentBase }) {
  const format = useCurrencyFormatter('precision-2', currency, 'exceptZero');
  const { format: formatDay } = useDateFormatter('custom', { weekday: 'long', day: 'numeric' });
  return (
    <ListItem.RightArrow
      title={formatDay(executionDate)}
      rightText={format(interestNetAmount)}
      rightTextColor="positive"
      rightTextMonospacedDigits
      bottomSeparator
      onPress={interestOnCashPaymentDetailsScreen.useOpen({ paymentId: id })}
      style={{ minHeight: 60 }}
      testID={`interest-payment-${id}`}
    />
  );
}

/**
 * Needs nothing but a timestamp, so a heading can be drawn without payments. Its own background
 * hides the rows that pass beneath it while it sticks to the top.
 */
export function SectionHeader({ section }: { section: Pick<Section, 'timestamp'> }) {
  const { format } = useDateFormatter('custom', { month: 'long', year: 'numeric' });
  return (
    <CoreView backgroundColor="mainBackground" paddingHorizontal={20} paddingTop={10}>
      <CoreText.ContentTitle plain lineHeight="compact" marginBottom={10} role="heading">
        {format(section.timestamp)}
      </CoreText.ContentTitle>
      <HorizontalSeparator />
    </CoreView>
  );
}

function NoPayments() {
  const t = useTranslate();
  return (
    <CoreView paddingTop={40}>
      <PresentationView ImageComponent={InterestOnCashSmallImage} subtitle={t('interest-on-cash.no-payments')} />
    </CoreView>
  );
}

/**
 * The rows are 60 high, the same as the least height of a payment row, so little moves when the
 * real list fades in.
 */
export const InterestOnCashPaymentsTabSkeletons = () => (
  <Skeleton.Container marginHorizontal={20} color="altBackground">
    {Array.from({ length: 10 }, (_, row) => (
      <CoreRow key={row} height={60} justifyContent="space-between">
        <Skeleton.Bone width={80} height={17} />
        <Skeleton.Bone width={80} height={17} />
        <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />
      </CoreRow>
    ))}
  </Skeleton.Container>
);
