/*
 * Lists CFD records of one kind page by page, with totals above and a way to the earlier account
 * below. CfdHistoryList picks the kind by history type and takes from it the endpoint, the totals
 * and the look of a row. The paginated list receives its parts as component types, so what they
 * need beyond the item travels through ListContext. Loading waits until the caller is ready and
 * the account is known; then older data is refreshed and the instruments of the records are
 * fetched.
 */
import { type Ref, createContext, memo, useCallback, useContext, useEffect, useMemo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { PaginatedEndpointSectionList, type SectionListHandle } from '@/core/ui/components/PaginatedEndpointSectionList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { readMoment } from '@/core/util/calendarDate';
import { useEventCallback } from '@/core/util/hooks';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import type { CfdHistoryType } from '../cfdHistorySchemas';
import { useHistorySections } from '../equity/useHistorySections';
import { useCfdHistoryContext } from './CfdHistoryContext';
import { CfdHistoryRowView, CfdHistoryTableHead } from './CfdHistoryRowView';
import { useSignedAmountFormatter } from './historyFormatters';
import { type AnyKind, type Total, historyKinds } from './historyKinds';
import { MigratedAccountButton } from './MigratedAccountButton';

/**
 * Derived from the kinds themselves, so a change to what toRow accepts carries over to the rows
 * and the list handle.
 */
type Item = Parameters<AnyKind['toRow']>[0];
export type CfdHistoryListHandle = SectionListHandle<Item>;

/** From here on a row has room for columns. */
const TABLE_WIDTH = 640;

/**
 * Stands for "known, and there are none", unlike null, for which Header may draw a skeleton.
 */
const noTotals: readonly Total[] = [];

type ListContext = {
  kind: AnyKind;
  historyType: CfdHistoryType | 'position';
  /** Null until they are known. */
  totals: readonly Total[] | null;
  isTable: boolean;
  ticker?: string;
  getRecordId: (item: Item) => string;
};
/**
 * Null outside the list. The rows, header and footer need it; only CfdHistorySkeleton can do
 * without.
 */
const ListContext = createContext<ListContext | null>(null);

type Props = {
  ref?: Ref<CfdHistoryListHandle>;
  historyType: CfdHistoryType | 'position';
  /** Nothing is asked for before. */
  isReady?: boolean;
  /** Of the only position that it is about. */
  positionId?: string;
  ticker?: string;
};

/** The records of one kind, the newest first; in a wide place they are a table. */
export function CfdHistoryList({ ref, historyType, isReady = true, positionId = '', ticker }: Props) {
  // The kind brings its own hooks, useRecords and perhaps useTotals, and they are called below.
  // React needs the same hooks in the same order on every render, so a mounted list must keep its
  // history type; another type needs another list, for instance by a different key.
  const kind = historyKinds[historyType];
  const { isShowingMigratedAccountData, migration } = useCfdHistoryContext();
  // Until the earlier account is known, there is nothing to show of it: not the present one's records in its place.
  const isAccountKnown = !isShowingMigratedAccountData || migration !== undefined;
  const migratedAccountId = isShowingMigratedAccountData ? migration?.accountId : undefined;
  const mayLoad = isReady && isAccountKnown;
  // Null in place of a payload holds the request back while the hook itself is still called on
  // every render.
  const endpoint = kind.useRecords(mayLoad ? kind.getPayload(migratedAccountId, positionId) : null);
  const { data, firstPage, isLoadingFirstPage } = endpoint;
  // Kinds without totals give null here too. Header tells the two cases apart by whether the kind
  // has useTotals.
  const listTotals = kind.useTotals?.(firstPage) ?? null;
  // An empty list shows neither totals nor their skeleton, even if the totals haven't arrived.
  const totals = data?.length === 0 ? noTotals : listTotals;

  // What was loaded when the list was last open may lack the newest.
  const refreshOld = useEventCallback(() => void (data && !isLoadingFirstPage && endpoint.refresh()));
  // Runs on mounting and when loading becomes allowed, not with each new page: the callback reads
  // the current data by itself. When nothing has been loaded yet, the first request is enough and
  // no refresh is made.
  useEffect(() => {
    if (mayLoad) refreshOld();
  }, [mayLoad, refreshOld]);
  useEffect(() => {
    // A record without a ticker adds an empty array, which flatMap drops. For tickers A, none and
    // B the result is [A, B].
    const tickers = data?.flatMap((item) => kind.toRow(item).ticker ?? []) ?? [];
    if (tickers.length > 0) void fetchInstrumentsByTickers(tickers);
  }, [data, kind]);

  // Measured on the container, not the window, so a list in a narrow pane keeps its compact rows
  // on a wide screen. A width of 640 is a table already, 639 isn't.
  const isTable = useContainerDimensions().width >= TABLE_WIDTH;
  // The id comes from the endpoint, which knows how its records are told apart, and is made a
  // string for the rows.
  const getRecordId = useEventCallback((item: Item) => String(endpoint.extractEntityId(item)));
  const context = useMemo(
    () => ({ kind, historyType, totals, isTable, ticker, getRecordId }),
    // oxlint-disable-next-line react/exhaustive-deps -- the totals are made anew each time; their values tell
    [kind, historyType, JSON.stringify(totals), isTable, ticker, getRecordId],
  );
  return (
    <ListContext.Provider value={context}>
      <PaginatedEndpointSectionList
        ref={ref}
        endpoint={endpoint}
        getSectionHeaderText={useSectionHeaderText(kind)}
        ItemComponent={Row}
        HeaderComponent={Header}
        LoadingStateComponent={CfdHistorySkeleton}
        EmptyStateComponent={Empty}
        FooterComponent={Footer}
        onEndReachedThreshold={2}
        onRefresh={kind.refreshTotals}
        testID={`cfd-history-${historyType}`}
      />
    </ListContext.Provider>
  );
}

/**
 * Kinds that are grouped by day get a header for each day, the others for each month.
 */
function useSectionHeaderText({ time, isByDay }: AnyKind) {
  const getText = useHistorySections(isByDay ? 'day' : 'month');
  return useCallback(
    (previous: Item | undefined, item: Item) => {
      // Each kind names the field that holds its time; the section function expects a date under
      // one name. A moment that can't be read becomes an empty string instead of throwing.
      const toDated = (record: Item) => ({ date: readMoment(record[time])?.toISOString() ?? '' });
      // The first record has no predecessor, and undefined is passed on as such.
      return getText(previous && toDated(previous), toDated(item));
    },
    [getText, time],
  );
}

/**
 * memo spares a row whose item is the same, but a changed context still draws it again. That is
 * why the context value is memoised by content and the id callback comes from useEventCallback.
 */
const Row = memo(function Row({ item }: { item: Item }) {
  const { kind, isTable, ticker, getRecordId } = useContext(ListContext)!;
  return <CfdHistoryRowView kind={kind} item={item} recordId={getRecordId(item)} ticker={ticker} isTable={isTable} />;
});

function Header() {
  // Three states of the totals: a filled array is drawn, an empty one leaves no gap, and null
  // draws the skeleton if the kind has totals at all.
  const { kind, totals, isTable } = useContext(ListContext)!;
  const translate = useTranslate();
  const { isShowingMigratedAccountData } = useCfdHistoryContext();
  return (
    <>
      {isShowingMigratedAccountData && kind.isOfPresentAccount && (
        <CoreText.DescriptionLight color="text2" paddingHorizontal={20} paddingTop={20}>
          {translate('cfd.history.of-present-account')}
        </CoreText.DescriptionLight>
      )}
      {totals && totals.length > 0 && (
        <CoreView paddingHorizontal={20} paddingTop={20} gap={10}>
          {totals.map((total) => (
            <TotalRow key={total.textKey} {...total} />
          ))}
          <HorizontalSeparator marginTop={10} />
        </CoreView>
      )}
      {kind.useTotals && !totals && <HeaderSkeleton />}
      {isTable && <CfdHistoryTableHead columns={kind.columns} />}
    </>
  );
}

/**
 * Moved amounts keep the default colour, as they are neither gain nor loss; the others are
 * coloured by the sign of the value.
 */
function TotalRow({ textKey, value, isMoved }: Total) {
  const translate = useTranslate();
  const format = useSignedAmountFormatter();
  return (
    <CoreRow justifyContent="space-between" gap={10}>
      <CoreText.ContentLight lineHeight="compact" flexShrink={1}>
        {translate(textKey)}
      </CoreText.ContentLight>
      <ValueText
        Text={CoreText.ContentTitle}
        lineHeight="compact"
        monospacedDigits
        textAlign="right"
        color={isMoved ? undefined : getThemeColorNameForNumber(value, 2, 'text2')}
        testID={`total-${textKey}`}
      >
        {format(value)}
      </ValueText>
    </CoreRow>
  );
}

function Empty() {
  // The button to the earlier account also stands here, since an empty present account may be just
  // the case in which it is wanted. The history of a single position has none.
  const { historyType } = useContext(ListContext)!;
  return (
    <CoreView flex={1} minHeight={300}>
      <EmptyState textKey="history.empty" />
      {historyType !== 'position' && <MigratedAccountButton historyType={historyType} />}
    </CoreView>
  );
}

function Footer() {
  const { historyType } = useContext(ListContext)!;
  return historyType === 'position' ? null : <MigratedAccountButton historyType={historyType} />;
}

const HeaderSkeleton = () => (
  <CoreView paddingHorizontal={20}>
    <Skeleton.Row justifyContent="space-between" paddingVertical={24}>
      <Skeleton.Bone width="35%" height={20} />
      <Skeleton.Bone width="18%" height={20} />
    </Skeleton.Row>
    <HorizontalSeparator />
  </CoreView>
);

/**
 * Made once for the module; the numbers serve as keys for nine placeholder rows.
 */
const rows = Array.from({ length: 9 }, (_, index) => index);

/** In the places of what comes. Also stands where a tab hasn't been drawn yet. */
export function CfdHistorySkeleton({ route }: { route?: { key: string } }) {
  // May be null, as the skeleton is also drawn outside a list, and so is read with care below.
  const context = useContext(ListContext);
  // The tab's route key comes first, then the list's own type, then the plain position kind.
  // useTotals is only tested for being there, not called, so no hook rule applies to it.
  const { columns, useTotals } = historyKinds[(route?.key as CfdHistoryType | undefined) ?? context?.historyType ?? 'position'];
  return (
    <CoreView flex={1} overflow="hidden" aria-busy testID="cfd-history-loading">
      {useTotals && <HeaderSkeleton />}
      {rows.map((row) => (
        <CoreView key={row} paddingHorizontal={20} paddingVertical={14} gap={12}>
          <Skeleton.Row justifyContent="space-between">
            <Skeleton.Bone width="35%" height={20} />
            <Skeleton.Bone width="18%" height={20} />
          </Skeleton.Row>
          {columns.hasTrade && !context?.isTable && (
            <Skeleton.Row justifyContent="space-between">
              <Skeleton.Bone width="20%" height={20} />
              {columns.finalPriceKey && <Skeleton.Bone width="40%" height={20} />}
            </Skeleton.Row>
          )}
        </CoreView>
      ))}
    </CoreView>
  );
}
