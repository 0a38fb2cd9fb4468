/*
 * Lets the customer filter open CFD positions and close the ones that remain, as far as their
 * markets are open. The top component holds the filters and works out two lists from them: what
 * the table shows, and the part of it that can be closed, which goes to the footer. The table gets
 * nothing but ids, and its cells look up their positions themselves, so prices can move without a
 * new list. The filter column reports changes upwards, and the footer confirms, closes and then
 * dismisses the modal.
 */
import { useMemo, useState } from 'react';
import { getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { useCloseModal } from '@/core/layout/layoutContexts';
import { BottomActions } from '@/core/ui/BottomActions';
import { SearchBar } from '@/core/ui/components/SearchBar';
import { CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { HorizontalSeparator } from '@/core/ui/separators';
import { CoreTable } from '@/core/ui/table/CoreTable';
import {
  CoreTableCellPaddingHorizontal,
  CoreTableDefaultRowWrapperComponent,
  type CoreTableRowWrapperProps,
} from '@/core/ui/table/tableCells';
import type { CoreTableColumn, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { useGetSubscribeCfdOpenPositionTickersWithMarketOpen } from '@/features/cfd-trading/usePositionTickersWithMarketOpen';
import { type ExchangesRoot, getExchangeForInstrument } from '@/features/instruments/exchangesSlice';
import { AdvancedHomeTableRowHeight, SquareColumn } from '@/features/instruments/homeAdvancedModeTableCells';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { getInstrument, useInstrument, useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { getInstrumentMatchesQuery, instrumentsLexicographicComparer } from '@/features/instruments/instrumentTexts';
import { selectIsMarketKnownToBeClosed } from '@/features/instruments/marketStatus';
import { confirmClosing, useCloseChosenCfdPositions } from '@/features/trading/closeCfdPositions';
import { getCfdTotal } from '@/store/account/accountFigures';
import { getPosition, usePosition, usePositionTicker, usePositions, usePositionsTickers } from '@/store/account/positions';
import { InstrumentLogo, InstrumentName } from '../tables/cells';
import { type PositionCellProps, PositionDirection, PositionQuantity } from '../tables/positionCells';
import { CfdCloseAllModalScreenWidth } from './cfdOpenPositionsCloseAllModalScreen';
import { CfdOpenPositionsCloseAllResult } from './closeAll';
import {
  type CloseAllFilters,
  type DirectionFilter,
  type ResultFilter,
  isEveryFilterSelected,
  passesCloseAllFilters,
} from './closeAllFilters';

/**
 * The content is 130 taller than this, which leaves room for the footer below the table and the
 * filters.
 */
const CfdCloseAllModalTableHeight = 500;
const CfdCloseAllModalTableWidth = '71%';
/**
 * Has to make up 100% together with the table's width, as the two stand side by side.
 */
const CfdCloseAllModalFiltersWidth = '29%';

/** The customer narrows the positions down, and closes those on display whose markets are open. */
export function CfdOpenPositionsCloseAllModalScreenContent() {
  const [byDirection, setByDirection] = useState<DirectionFilter>({ buy: true, sell: true });
  const [byResult, setByResult] = useState<ResultFilter>({ profit: true, loss: true });
  // Follows the account, whereas tickers below takes it just once, as a start. A position opened
  // later in a new instrument therefore stays out of the table until its box is ticked, and until
  // then not every filter counts as selected.
  const allTickers = usePositionsTickers();
  // Only what the filters list: what the customer can't see chosen isn't closed.
  const [tickers, setTickers] = useState<readonly string[]>(() => allTickers.filter((ticker) => getInstrument(ticker)));
  const openTickers = useGetSubscribeCfdOpenPositionTickersWithMarketOpen();
  const filters: CloseAllFilters = { byDirection, byResult, tickers };
  // Filtered anew at each render, because the result is one of the filters: with just one of its
  // boxes ticked, a position can come or go as its price moves.
  const shown = usePositions({ sorted: true }).filter((position) => passesCloseAllFilters(position, filters));
  // The table shows more than will be closed. With five positions on display and two of them in
  // closed markets, the footer counts three and adds up the results of those three.
  const closable = shown.filter(({ code }) => openTickers.includes(code));
  // Stands for the ids and their order in one string. While it stays the same, ids below keeps its
  // identity although shown is a new array at every render. A changed order makes a new key, and
  // so a new list.
  const key = shown.map(({ positionId }) => positionId).join();
  // oxlint-disable-next-line react/exhaustive-deps -- prices move them all, and the list stays
  const ids = useMemo(() => shown.map(({ positionId }) => positionId), [key]);
  return (
    <CoreView height={CfdCloseAllModalTableHeight + 130}>
      <CoreView flex={1} flexDirection="row">
        <CoreView width={CfdCloseAllModalTableWidth}>
          <CfdOpenPositionsCloseAllModalTable
            filteredPositions={ids}
            isEveryFilterSelected={isEveryFilterSelected(
              filters,
              allTickers.every((ticker) => tickers.includes(ticker)),
            )}
          />
        </CoreView>
        <CoreView width={CfdCloseAllModalFiltersWidth}>
          <CfdOpenPositionsCloseAllModalTableFilters
            selectionByDirection={byDirection}
            onDirectionCheckBoxPress={(item) => setByDirection((before) => ({ ...before, [item]: !before[item] }))}
            selectionByResult={byResult}
            onResultCheckBoxPress={(item) => setByResult((before) => ({ ...before, [item]: !before[item] }))}
            selectedTickersChanged={setTickers}
          />
        </CoreView>
      </CoreView>
      <CfdOpenPositionsCloseAllModalTableFooter
        positionIds={closable.map(({ positionId }) => positionId)}
        result={getCfdTotal(closable, 'totalPpl')}
      />
    </CoreView>
  );
}

/**
 * Takes ids that are already narrowed down to open markets, and doesn't check them again.
 */
function CfdOpenPositionsCloseAllModalTableFooter({ positionIds, result }: { positionIds: readonly string[]; result?: number }) {
  const translate = useTranslate();
  const closeModal = useCloseModal();
  const { executeClose, isLoading } = useCloseChosenCfdPositions('close-all-modal');
  const count = String(positionIds.length);
  // Works on the ids that confirmClosing passes back, not on positionIds, which may have changed
  // while the question was open.
  const close = async (ids: readonly string[]) => {
    // Has to finish before the positions are looked up. If all three of three ids still have a
    // position, nothing was closed and the modal stays. If even one has gone, the modal closes.
    await executeClose(ids);
    // Who was refused may try again with what they have chosen.
    if (!ids.every(getPosition)) closeModal?.();
  };
  return (
    <CoreView>
      <HorizontalSeparator />
      <CoreRow justifyContent="space-between" paddingHorizontal={20} paddingTop={12}>
        <CoreText.DescriptionLight color="text2" lineHeight="compact">
          {translate('cfd.open-positions.close-all.total-result', { count })}
        </CoreText.DescriptionLight>
        <CfdOpenPositionsCloseAllResult ppl={result} />
      </CoreRow>
      <BottomActions
        primaryButton={{
          text: translate('cfd.open-positions.close-all.button.close-selected', { count }),
          disabled: positionIds.length === 0,
          loading: isLoading,
          // Hands over the ids as they are at the moment of pressing, so filters or prices that
          // change afterwards don't alter what is being confirmed.
          onPress: () => confirmClosing(positionIds, close),
          testID: 'close-selected-positions',
        }}
      />
    </CoreView>
  );
}

/**
 * In these cells row.item is a position's id, and each cell looks up what it needs by it.
 */
const Logo = ({ row }: PositionCellProps) => <InstrumentLogo ticker={usePositionTicker(row.item)} size={32} />;
const Name = ({ row, ...place }: PositionCellProps) => (
  <InstrumentName {...place} ticker={usePositionTicker(row.item)} isRowPressed={false} />
);
/**
 * The position may be gone while its row is still drawn, hence the optional access. The cell then
 * gets an undefined result instead of failing.
 */
const Result = ({ row, paddingHorizontal }: PositionCellProps) => (
  <CfdOpenPositionsCloseAllResult ppl={usePosition(row.item)?.ppl} marginHorizontal={paddingHorizontal} />
);

/**
 * A narrow container lowers the upper limits of name, direction and quantity. The logo has no
 * title.
 */
const createColumns = (isNarrow: boolean): readonly CoreTableColumn<string>[] => [
  { id: 'close-all-instrument-logo', ContentComponent: Logo, ...SquareColumn },
  {
    id: 'close-all-instrument-name',
    getTitle: (translate) => translate('UIControls.name') ?? '',
    ContentComponent: Name,
    minWidth: 110,
    maxWidth: isNarrow ? 170 : 210,
    alignment: 'flex-start',
    noHide: true,
  },
  {
    id: 'close-all-direction',
    getTitle: (translate) => translate('UIControls.directionNoColon') ?? '',
    ContentComponent: PositionDirection,
    minWidth: 50,
    maxWidth: isNarrow ? 100 : 120,
    alignment: 'center',
    noHide: true,
  },
  {
    id: 'close-all-quantity',
    getTitle: (translate) => translate('UIControls.quantityNoColon') ?? '',
    ContentComponent: PositionQuantity,
    minWidth: 50,
    maxWidth: isNarrow ? 100 : 120,
    noHide: true,
  },
  {
    id: 'close-all-result',
    // The smallest and the largest width are the same, so results keep their 140 in either layout
    // and the other columns take up the difference.
    getTitle: (translate) => translate('UIControls.resultNoColon') ?? '',
    ContentComponent: Result,
    minWidth: 140,
    maxWidth: 140,
    alignment: 'flex-end',
    noDrag: true,
    noHide: true,
  },
];

/** A position whose market is closed can't be closed either. */
function RowWrapper(props: CoreTableRowWrapperProps<CoreTableItemRow<string>>) {
  const translate = useTranslate();
  // The hooks below run whether or not the position still exists, and useInstrument wants a
  // string.
  const ticker = usePositionTicker(props.row.item) ?? '';
  const instrument = useInstrument(ticker);
  // Decides about the look alone: a market whose state isn't known keeps its normal row. Which
  // positions are closed is settled in the parent, by the list of open tickers.
  const isClosed = useReduxState((state: ExchangesRoot) => selectIsMarketKnownToBeClosed(state, instrument));
  // A row in a closed market is replaced as a whole, so the columns' cells aren't drawn there.
  // Logo, name and a notice take their place.
  if (!isClosed) return <CoreTableDefaultRowWrapperComponent {...props} />;
  return (
    <CoreRow
      height={props.height}
      opacity={0.5}
      gap={9 + CoreTableCellPaddingHorizontal}
      paddingLeft={9}
      paddingRight={CoreTableCellPaddingHorizontal}
      aria-disabled
    >
      <InstrumentAvatarWithMarketStatus ticker={ticker} size={32} />
      <CoreText.DescriptionRegular plain weight={500} numberOfLines={1} lineHeight="compact" flex={1}>
        {instrument?.fullName}
      </CoreText.DescriptionRegular>
      <CoreText.DescriptionLight color="text2" numberOfLines={1} adjustsFontSizeToFit lineHeight="compact">
        {translate('cfd.open-positions.close-all.table.row.market-closed')}
      </CoreText.DescriptionLight>
    </CoreRow>
  );
}

/**
 * Builds the wording into the component, since the table is given a component and not an element
 * with props. With every filter selected an empty table means there are no results, otherwise that
 * the filters leave nothing.
 */
const createEmptyState = (isEverySelected: boolean) =>
  function CfdOpenPositionsCloseAllModalTableEmptyState() {
    const translate = useTranslate();
    return (
      <CoreView flex={1} alignItems="center" justifyContent="center">
        <CoreText.DescriptionLight color="text2" testID="close-all-table-empty-state-description">
          {translate(`cfd.open-positions.close-all.table.${isEverySelected ? 'no-result' : 'no-filter'}`)}
        </CoreText.DescriptionLight>
      </CoreView>
    );
  };
/**
 * Both are made once, outside rendering. Made during a render, each would be a new component type,
 * and React would mount it afresh every time.
 */
const emptyStates = { all: createEmptyState(true), some: createEmptyState(false) };
const getKey = (id: string) => id;

type TableProps = { filteredPositions: readonly string[]; isEveryFilterSelected: boolean };

function CfdOpenPositionsCloseAllModalTable({ filteredPositions, isEveryFilterSelected: isEverySelected }: TableProps) {
  // Narrow means that the container is smaller than the width the modal is meant to have, as in a
  // small window.
  const isNarrow = useContainerDimensions().width < CfdCloseAllModalScreenWidth;
  const columns = useMemo(() => createColumns(isNarrow), [isNarrow]);
  // With isNarrow as its key the table is mounted anew when the layout changes, so it starts from
  // the new column widths instead of carrying over state from the old ones.
  return (
    <CoreTable
      key={String(isNarrow)}
      id="close-all-cfd-open-positions"
      columns={columns}
      rows={filteredPositions}
      rowHeight={AdvancedHomeTableRowHeight}
      rowKeyExtractor={getKey}
      RowWrapperComponent={RowWrapper}
      EmptyStateComponent={emptyStates[isEverySelected ? 'all' : 'some']}
    />
  );
}

/**
 * The shared Key ties the items to the selection: an item whose key the selection lacks doesn't
 * compile.
 */
type CheckListProps<Key extends string> = {
  title: string;
  items: readonly { key: Key; title: string }[];
  selection: Record<Key, boolean>;
  onPress: (key: Key) => void;
};

/**
 * The whole row is the checkbox, for pressing as well as for screen readers. The box at its end
 * gets no handler and just shows the state.
 */
const CheckItem = ({ id, title, isChecked, onPress, Left }: CheckItemProps) => (
  <CoreRow
    height={50}
    gap={10}
    paddingHorizontal={20}
    role="checkbox"
    aria-checked={isChecked}
    aria-label={title}
    onPress={onPress}
    testID={`checkbox-container-${id}`}
  >
    {Left}
    <CoreText.DescriptionRegular plain numberOfLines={1} lineHeight="compact" flex={1} testID="title-checkbox">
      {title}
    </CoreText.DescriptionRegular>
    <CoreCheckBox size="small" state={isChecked ? 'checked' : 'unchecked'} testID={`checkbox-${isChecked ? 'checked' : 'unchecked'}`} />
  </CoreRow>
);
type CheckItemProps = { id: string; title: string; isChecked: boolean; onPress: () => void; Left?: React.ReactNode };

/**
 * Keeps no state. Pressing "buy" calls onPress with 'buy', the owner flips that entry, and the new
 * selection comes back as a prop.
 */
const CheckList = <Key extends string>({ title, items, selection, onPress }: CheckListProps<Key>) => (
  <CoreView>
    <GroupHeader size="small" title={title} />
    {items.map((item) => (
      <CheckItem key={item.key} id={item.key} title={item.title} isChecked={selection[item.key]} onPress={() => onPress(item.key)} />
    ))}
    <HorizontalSeparator />
  </CoreView>
);

/**
 * Direction and result are held by the parent and come down as props. The chosen instruments are
 * held further down, in InstrumentsFilter, and are merely reported upwards.
 */
type FiltersProps = {
  selectionByDirection: DirectionFilter;
  onDirectionCheckBoxPress: (item: keyof DirectionFilter) => void;
  selectionByResult: ResultFilter;
  onResultCheckBoxPress: (item: keyof ResultFilter) => void;
  /**
   * Gets the full list of ticked tickers at each change, not just the one that was flipped.
   */
  selectedTickersChanged: (tickers: readonly string[]) => void;
};

function CfdOpenPositionsCloseAllModalTableFilters(props: FiltersProps) {
  const translate = useTranslate();
  return (
    <CoreScrollView>
      <CheckList
        title={translate('UIControls.directionNoColon')}
        items={[
          { key: 'buy', title: translate('BuySellView.buy') },
          { key: 'sell', title: translate('BuySellView.sell') },
        ]}
        selection={props.selectionByDirection}
        onPress={props.onDirectionCheckBoxPress}
      />
      <CheckList
        title={translate('cfd.history.type.result')}
        items={[
          { key: 'profit', title: translate('UIControls.profitOnly') },
          { key: 'loss', title: translate('UIControls.lossOnly') },
        ]}
        selection={props.selectionByResult}
        onPress={props.onResultCheckBoxPress}
      />
      <InstrumentsFilter selectedTickersChanged={props.selectedTickersChanged} />
    </CoreScrollView>
  );
}

/** The query hides rows, and leaves what is chosen alone. */
function InstrumentsFilter({ selectedTickersChanged }: Pick<FiltersProps, 'selectedTickersChanged'>) {
  const translate = useTranslate();
  const instrumentsByTicker = useInstrumentsByTicker();
  const tickers = usePositionsTickers();
  const [query, setQuery] = useState('');
  // Ticks what has a known instrument, by the same rule as the parent's first tickers. Nothing is
  // reported on mounting, so the two have to start out equal, and a change to one rule needs the
  // same change in the other.
  const [selection, setSelection] = useState<Readonly<Record<string, boolean>>>(() =>
    Object.fromEntries(tickers.filter((ticker) => instrumentsByTicker[ticker]).map((ticker) => [ticker, true])),
  );
  // Tickers without a known instrument are dropped, since there is no name to list them by.
  // Sorting happens on the new array that filter returns, so the store's list isn't reordered.
  const instruments = tickers
    .flatMap((ticker) => instrumentsByTicker[ticker] ?? [])
    .filter((instrument) => {
      // Read once per instrument and without subscribing, as a hook can't be called inside a
      // filter callback.
      const exchange = getReduxState((state: ExchangesRoot) => getExchangeForInstrument(state, instrument));
      // Without a query everything is listed, and the matching is skipped.
      return !query || getInstrumentMatchesQuery(instrument, exchange, query);
    })
    .sort(instrumentsLexicographicComparer);
  // A ticker that has no entry yet, such as one from a position opened later, counts as unticked
  // and is ticked by its first press.
  const flip = (ticker: string) => {
    // Worked out once and used for both the state and the report, because selection itself changes
    // only with the next render.
    const next = { ...selection, [ticker]: !selection[ticker] };
    setSelection(next);
    // Taken from the selection and not from the rows on display, so tickers hidden by the query
    // stay chosen. With A and B ticked, flipping A reports just B.
    selectedTickersChanged(Object.keys(next).filter((each) => next[each]));
  };
  return (
    <CoreView paddingBottom={10}>
      <GroupHeader size="small" title={translate('ViewController.title')} />
      <CoreView paddingHorizontal={20} paddingBottom={5}>
        <SearchBar query={query} onQueryChanged={setQuery} foundCount={instruments.length} />
      </CoreView>
      {instruments.map(({ ticker, fullName }) => (
        <CoreView key={ticker} testID="instrument-checkbox">
          <CheckItem
            id={ticker}
            title={fullName}
            isChecked={selection[ticker] ?? false}
            onPress={() => flip(ticker)}
            Left={<InstrumentAvatarWithMarketStatus ticker={ticker} size={32} />}
          />
        </CoreView>
      ))}
    </CoreView>
  );
}
