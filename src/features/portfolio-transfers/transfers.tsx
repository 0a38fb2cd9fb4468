/*
 * Turns the portfolio transfer query into newest-first lists and draws a single transfer as a
 * pressable row. Two hooks read through the same endpoint hook and differ in when they ask and in
 * the selector that filters and sorts the result. The row keeps no state of its own: wording,
 * colours, ring and layout are derived on each render from the transfer record, today's date, the
 * text size and the container width.
 */
import { memo } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { SmallPhoneWidthThreshold } from '@/core/layout/windowThresholds';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { getToday, toCalendarDate } from '@/core/util/calendarDate';
import { sortBy } from '@/core/util/collections';
import { EmptyArray } from '@/core/util/empty';
import { BrokerAvatar } from './brokers/BrokerItem';
import { getIsPortfolioTransferSettled, openPortfolioTransferDetails } from './details/openTransfer';
import { getMovedShare } from './details/transferSteps';
import { useTransferState } from './details/useTransferState';
import { useGetPortfolioTransfers } from './transferEndpoints';
import type { PortfolioTransfer, PortfolioTransferDirection } from './transferRecords';
import { useCanCreatePortfolioTransfers } from './transferRules';

// The lists of holdings that move from one broker to another

const sort = (transfers: readonly PortfolioTransfer[]) => sortBy(transfers, ({ dateCreatedTimestamp }) => -dateCreatedTimestamp);

/**
 * The direction is applied here, on the loaded list; the request itself gets an empty object
 * whichever direction is asked for. Sorting uses the negated timestamp, so 300 and 100 become -300
 * and -100 and 300 comes first. Being module constants, the selectors keep the same identity
 * between renders.
 */
const selections: Record<PortfolioTransferDirection | 'any', (transfers: readonly PortfolioTransfer[]) => PortfolioTransfer[]> = {
  IN: (transfers) => sort(transfers.filter(({ direction }) => direction === 'IN')),
  OUT: (transfers) => sort(transfers.filter(({ direction }) => direction === 'OUT')),
  any: sort,
};
/**
 * A missing acknowledged flag counts as not acknowledged, so such a transfer stays in the list.
 */
const selectUnacknowledged = (transfers: readonly PortfolioTransfer[]) => sort(transfers.filter(({ acknowledged }) => !acknowledged));

/** Newest first. Asks nothing without a payload. */
export const useGetPortfolioTransfersSorted = (payload: { query: { direction?: PortfolioTransferDirection } } | null) =>
  useGetPortfolioTransfers(payload && {}, { select: selections[payload?.query.direction ?? 'any'] });

/** Newest first, without those that the customer has seen the end of. */
export function useGetPortfolioTransfersSortedUnacknowledged(): readonly PortfolioTransfer[] {
  const canCreate = useCanCreatePortfolioTransfers();
  // The hook has to run on every render, so a customer who can't create transfers is handled with
  // a null payload rather than an early return.
  const { data } = useGetPortfolioTransfers(canCreate ? {} : null, { select: selectUnacknowledged });
  // Checks canCreate again so that data still held by the query isn't returned once the permission
  // is gone. While data is undefined, callers get the shared empty constant instead of a new array
  // each render.
  return (canCreate && data) || EmptyArray;
}

/** The ring around a broker's picture. */
const RING = 58;
const PICTURE = 48;

/**
 * The row is memoized with a shallow comparison, so a changed transfer must arrive as a new
 * object. The two separator flags are independent: the plain one starts at the text column, the
 * wider one spans the row.
 */
type ItemProps = { transfer: PortfolioTransfer; sourceUI: string; bottomSeparator?: boolean; bottomSeparatorWider?: boolean };

/** How far a transfer is. Opens it. */
export const PortfolioTransferItem = memo(function PortfolioTransferItem({
  transfer,
  sourceUI,
  bottomSeparator,
  bottomSeparatorWider,
}: ItemProps) {
  const translate = useTranslate();
  const state = useTransferState(transfer);
  const { id, direction, status, externalBroker, assetsCount, transferredAssetsCount, dateCreatedTimestamp } = transfer;
  const { prettyName, resourcesKey } = externalBroker;
  // Compares the leading four characters, the year, so a transfer from 31 December shows its year
  // from 1 January on.
  const isOfThisYear = toCalendarDate(dateCreatedTimestamp).slice(0, 4) === getToday().slice(0, 4);
  const formatDate = useDateFormatter(isOfThisYear ? '1 Jan' : '1 Jan 1970');
  const isToBeSigned = status === 'PENDING_CONSENT';
  const isSettled = getIsPortfolioTransferSettled(transfer);
  // An incoming transfer that completed or moved in part isn't over in this sense: it keeps its
  // ring and full colours. An outgoing one is dimmed as soon as it is settled.
  const isOver = direction === 'OUT' ? isSettled : isSettled && status !== 'COMPLETED' && getMovedShare(transfer) !== 'part';
  const isNarrow = useContainerDimensions().width <= SmallPhoneWidthThreshold;
  // The hook call must stay on the left of the ||, since behind isNarrow it would be skipped on
  // narrow containers and break the order of hooks.
  const isSignBelow = useIsTextLarge() || isNarrow;
  // False unless consent is pending, which renders nothing. It has no press handler of its own;
  // the row's onPress covers it.
  const sign = isToBeSigned && (
    <CoreView
      minHeight={32}
      paddingHorizontal={14}
      justifyContent="center"
      alignSelf={isSignBelow ? 'flex-start' : 'center'}
      borderRadius={16}
      backgroundColor="highlightBrand"
    >
      <CoreText.DescriptionRegular color="brand">{translate('portfolio-transfer.sign')}</CoreText.DescriptionRegular>
    </CoreView>
  );
  const picture = (
    <BrokerAvatar resourcesKey={resourcesKey} fallbackString={prettyName} size={PICTURE} style={isOver && { opacity: 0.45 }} />
  );
  // The ring's share is 3 of 12 as 0.25, with a missing count taken as 0 and an assetsCount of 0
  // giving 0 instead of a division by zero. Incoming rows without a ring still reserve its 58 so
  // that names line up. The separator's left inset repeats this: padding, 58 or 48, then the gap
  // of 12, which must change together.
  return (
    <CoreRow
      gap={12}
      minHeight={86}
      paddingVertical={12}
      paddingHorizontal={DefaultScrollViewPadding}
      hoverPressBaseColor="hover"
      onPress={() => openPortfolioTransferDetails(transfer, sourceUI)}
      testID={`portfolio-transfer-${id}`}
    >
      {direction === 'IN' && !isOver ? (
        <ProgressRing
          size={RING}
          width={2.5}
          share={assetsCount > 0 ? (transferredAssetsCount ?? 0) / assetsCount : 0}
          color="positive"
          trackColor="stroke"
          aria-label={state}
        >
          {picture}
        </ProgressRing>
      ) : (
        <CoreView width={direction === 'IN' ? RING : undefined} alignItems="center">
          {picture}
        </CoreView>
      )}
      <CoreView flex={1} gap={4}>
        <CoreRow gap={8}>
          <CoreText.ContentTitle plain flex={1} numberOfLines={1} lineHeight="compact" color={isOver ? 'text2' : 'text1'}>
            {prettyName}
          </CoreText.ContentTitle>
          {!isToBeSigned && (
            <CoreText.Caption color="text2" monospacedDigits>
              {formatDate(new Date(dateCreatedTimestamp))}
            </CoreText.Caption>
          )}
        </CoreRow>
        <CoreText.DescriptionLight lineHeight="compact" color={isToBeSigned ? 'warning' : 'text2'}>
          {state}
        </CoreText.DescriptionLight>
        {isSignBelow && sign}
      </CoreView>
      {!isSignBelow && sign}
      {bottomSeparator && (
        <HorizontalSeparator
          position="absolute"
          bottom={0}
          left={DefaultScrollViewPadding + (direction === 'IN' ? RING : PICTURE) + 12}
          right={DefaultScrollViewPadding}
        />
      )}
      {bottomSeparatorWider && <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />}
    </CoreRow>
  );
});
