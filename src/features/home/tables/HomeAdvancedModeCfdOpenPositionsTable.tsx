import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ItemCloseButton } from '@/core/ui/components/ItemCloseButton';
import { DeviationTextWithBgnEurConversion, useCfdResultCommonDeviationTextProps } from '@/core/ui/components/ResultText';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { composeComparers, getComparer } from '@/core/ui/table/columnSorting';
import { CoreTableColumnsSettingsButton } from '@/core/ui/table/CoreTableColumnsSettingsButton';
import { HomeAdvancedModeTableEmptyState } from '@/core/ui/table/HomeAdvancedModeTableEmptyState';
import { CoreTableGroupToggle, type CoreTableRowWrapperProps } from '@/core/ui/table/tableCells';
import type { CoreTableCellProps, CoreTableColumn, CoreTableGroupRow, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { readMoment } from '@/core/util/calendarDate';
import { useOpenCfdTradeWithSearch } from '@/features/cfd-trading/openCfdTradeWithSearch';
import { useOpenInAdvancedHome } from '@/features/charts/useOpenInAdvancedHome';
import {
  HeaderSquareButton,
  HomeAdvancedModeTableCurrentPrice,
  HomeAdvancedModeTableCurrentPriceEmptyState,
  HomeAdvancedModeTableDash,
  SquareColumn,
  homeAdvanceModeTableInstrumentSortBy,
} from '@/features/instruments/homeAdvancedModeTableCells';
import { useInstrumentQuantityFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useInstrumentActionLabel } from '@/features/instruments/useInstrumentActionLabel';
import { cfdResultBreakdownFlyout } from '@/features/portfolio/cfdFlyouts';
import { useCloseCfdPositionWithAlertConfirmation } from '@/features/trading/closeCfdPositions';
import {
  getPosition,
  getPositionTicker,
  getTotalCfdPositionsPplForInstrument,
  getTotalCfdPositionsQuantityForInstrument,
  useAreAllCfdPositionsForInstrumentInTheSameDirection,
  useCfdAggregatedPositionsDirectionForInstrument,
  useHasPositions,
  usePosition,
  usePositionsIds,
  useTotalCfdPositionsPplForInstrument,
  useTotalCfdPositionsQuantityForInstrument,
} from '@/store/account/positions';
import { AccountTable, WithAccountTradingData } from './AccountTable';
import { Figure, GroupLogo, GroupName } from './cells';
import {
  cfdInstrumentOpenPositionsCloseAllDropdown,
  cfdOpenPositionsCloseAllDropdown,
  cfdPositionItemContextMenu,
} from './cfdTableFlyouts';
import { HomeAdvancedModeTableOpenPositionButton } from './HomeAdvancedModeTableOpenPositionButton';
import { HomeAdvancedModeTableTabs } from './homeAdvancedModeTableTabs';
import { InstrumentTableRow, type InstrumentTableRowProps } from './InstrumentTableRow';
import { type PositionCellProps, PositionDirection, PositionQuantity, getPositionKey } from './positionCells';

const sourceUI = 'home-advanced-mode-table-item';

type Group = { ticker: string };
type GroupCellProps = CoreTableCellProps<CoreTableGroupRow<string, Group>>;

function GroupQuantity({ row: { group }, ...place }: GroupCellProps) {
  const instrument = useInstrument(group.ticker);
  const total = useTotalCfdPositionsQuantityForInstrument(group.ticker, instrument);
  const format = useInstrumentQuantityFormatter(instrument);
  return total === 0 ? <HomeAdvancedModeTableDash {...place} /> : <Figure {...place}>{format(total)}</Figure>;
}

function GroupCurrentPrice({ row: { group }, alignment, paddingHorizontal }: GroupCellProps) {
  const instrument = useInstrument(group.ticker);
  const isOneWay = useAreAllCfdPositionsForInstrumentInTheSameDirection(group.ticker, instrument);
  const direction = useCfdAggregatedPositionsDirectionForInstrument(group.ticker, instrument);
  const place = { alignment, paddingHorizontal };
  if (!isOneWay) return <HomeAdvancedModeTableCurrentPriceEmptyState {...place} />;
  return <HomeAdvancedModeTableCurrentPrice {...place} ticker={group.ticker} quoteDirection={direction} />;
}

function DateCreated({ row, ...place }: PositionCellProps) {
  const moment = readMoment(usePosition(row.item)?.created);
  const format = useDateFormatter('01/01/1970, 00:00');
  return <Figure {...place}>{moment ? format(moment) : '-'}</Figure>;
}

type ResultProps = { result: number | undefined; onPress: () => void };

const ResultCell = ({ result, onPress }: ResultProps) => (
  <DeviationTextWithBgnEurConversion
    {...useCfdResultCommonDeviationTextProps()}
    newValue={result}
    TextComponent={CoreText.DescriptionLight}
    textProps={{ marginHorizontal: 14, numberOfLines: 1, lineHeight: 24 }}
    onPress={onPress}
    fallbackText="–"
  />
);

function Result({ row, alignment }: PositionCellProps) {
  const position = usePosition(row.item);
  return (
    <CoreView alignItems={alignment}>
      <ResultCell
        result={position?.ppl}
        onPress={() => void cfdResultBreakdownFlyout.open({ type: 'position', positionId: row.item, sourceUI })}
      />
    </CoreView>
  );
}

function GroupResult({ row: { group }, alignment }: GroupCellProps) {
  const { ticker } = group;
  return (
    <CoreView alignItems={alignment}>
      <ResultCell
        result={useTotalCfdPositionsPplForInstrument(ticker, useInstrument(ticker))}
        onPress={() => void cfdResultBreakdownFlyout.open({ type: 'instrument', ticker, sourceUI })}
      />
    </CoreView>
  );
}

function Close({ row }: PositionCellProps) {
  const { closePosition, isClosingPosition } = useCloseCfdPositionWithAlertConfirmation(row.item, sourceUI);
  const ticker = getPositionTicker(row.item) ?? '';
  const quantity = useInstrumentQuantityFormatter(useInstrument(ticker))(usePosition(row.item)?.quantity ?? 0);
  const label = `${useInstrumentActionLabel(useTranslate()('PositionDetailsViewController.close'), ticker)}, ${quantity}`;
  return (
    <ItemCloseButton testID="trading-order-item-close-button" aria-label={label} loading={isClosingPosition} onPress={closePosition} />
  );
}

const GroupClose = ({ row: { group } }: GroupCellProps) => (
  <ItemCloseButton
    testID="close-instrument-positions"
    aria-label={useInstrumentActionLabel(useTranslate()('cfd.open-positions.close-all.button.close-all-positions'), group.ticker)}
    onPress={cfdInstrumentOpenPositionsCloseAllDropdown.useOpen(() => ({ ticker: group.ticker }))}
  />
);

export function HomeAdvancedModeCfdOpenPositionsTableCloseAllButton() {
  const hasPositions = useHasPositions();
  return (
    <HeaderSquareButton
      icon="close-all-type-table"
      disabled={!hasPositions}
      aria-label={useTranslate()('cfd.open-positions.close-all.button.close-all-positions')}
      onPress={cfdOpenPositionsCloseAllDropdown.useOpen()}
      testID="close-all-positions"
    />
  );
}

/** By what a group's own row says; within a group by each position's. */
const compareGroupsFirst = (
  getTotal: typeof getTotalCfdPositionsPplForInstrument,
  getOwn: (position: ReturnType<typeof getPosition>) => number | undefined,
) =>
  composeComparers<string>(
    getComparer({ sortBy: (id) => getTotal(getPositionTicker(id) ?? '', undefined) }),
    getComparer({ sortBy: (id) => getOwn(getPosition(id)) }),
  );

const figure = { alignment: 'flex-end', minWidth: 120, flex: 1 } as const;

const columns: readonly CoreTableColumn<string, Group>[] = [
  { id: 'toggle', GroupContentComponent: CoreTableGroupToggle, minWidth: 45, maxWidth: 45, noDrag: true, noHide: true },
  { id: 'logo', GroupContentComponent: GroupLogo, ...SquareColumn },
  {
    id: 'name',
    getTitle: (translate) => translate('UIControls.name') ?? '',
    ContentComponent: PositionDirection,
    GroupContentComponent: GroupName,
    sortBy: (id) => homeAdvanceModeTableInstrumentSortBy({ ticker: getPositionTicker(id) ?? '' }),
    minWidth: 160,
    flex: 3,
    alignment: 'flex-start',
    noHide: true,
  },
  {
    id: 'quantity',
    getTitle: (translate) => translate('UIControls.quantityNoColon') ?? '',
    ContentComponent: PositionQuantity,
    GroupContentComponent: GroupQuantity,
    sort: compareGroupsFirst(getTotalCfdPositionsQuantityForInstrument, (position) => position?.quantity),
    ...figure,
  },
  {
    id: 'price',
    getTitle: (translate) => translate('home.table.current-price') ?? '',
    GroupContentComponent: GroupCurrentPrice,
    ...figure,
    minWidth: 130,
  },
  {
    id: 'created',
    getTitle: (translate) => translate('home.table.opened') ?? '',
    ContentComponent: DateCreated,
    sortBy: (id) => getPosition(id)?.created,
    ...figure,
    minWidth: 160,
  },
  {
    id: 'result',
    getTitle: (translate) => translate('UIControls.resultNoColon') ?? '',
    ContentComponent: Result,
    GroupContentComponent: GroupResult,
    sort: compareGroupsFirst(getTotalCfdPositionsPplForInstrument, (position) => position?.ppl),
    ...figure,
  },
  { id: 'settings', TitleComponent: CoreTableColumnsSettingsButton, ...SquareColumn },
  {
    id: 'open-position',
    TitleComponent: HomeAdvancedModeTableOpenPositionButton,
    ...SquareColumn,
  },
  {
    id: 'close',
    TitleComponent: HomeAdvancedModeCfdOpenPositionsTableCloseAllButton,
    ContentComponent: Close,
    GroupContentComponent: GroupClose,
    ...SquareColumn,
  },
];

const menuSourceUI = 'home-advanced-mode-position-context-menu';
const sourceUIs = { trading: menuSourceUI, priceAlerts: menuSourceUI, addToWatchlist: menuSourceUI };

type WrapperProps = Omit<InstrumentTableRowProps, 'onMenu' | 'testID'> & { positionId?: string };

function Wrapper({ positionId, ...props }: WrapperProps) {
  const menu = cfdPositionItemContextMenu.useOpen(() => ({ ticker: props.ticker, positionId, sourceUIs }));
  return <InstrumentTableRow {...props} onMenu={menu} testID="position-row" />;
}

const RowWrapper = ({ row, ...props }: CoreTableRowWrapperProps<CoreTableItemRow<string>>) => (
  <Wrapper {...props} positionId={row.item} ticker={usePosition(row.item)?.code ?? ''} />
);

function GroupRowWrapper({ row, ...props }: CoreTableRowWrapperProps<CoreTableGroupRow<string, Group>>) {
  const open = useOpenInAdvancedHome();
  return <Wrapper {...props} ticker={row.group.ticker} onPress={() => open(row.group.ticker)} />;
}

export function HomeAdvancedModeCfdOpenPositionsTableEmptyState() {
  const translate = useTranslate();
  const open = useOpenCfdTradeWithSearch();
  const { iconName, iconSize } = HomeAdvancedModeTableTabs['open-positions'];
  return (
    <HomeAdvancedModeTableEmptyState
      iconName={iconName}
      iconSize={iconSize}
      text={translate('label.no-open-positions')}
      buttonText={translate('UIControls.startTrading')}
      onButtonPress={() => open({ tab: 'ORDER', sourceUI: 'home-advanced-mode-table-cfd-open-positions-empty-state' })}
    />
  );
}

const grouping = { getGroupKey: (id: string) => getPositionTicker(id) ?? '', getGroup: (ticker: string): Group => ({ ticker }) };

/** A CFD account's positions, by instrument. */
export const HomeAdvancedModeCfdOpenPositionsTable = () => (
  <WithAccountTradingData>
    <AccountTable
      name="cfd-open-positions"
      columns={columns}
      rows={usePositionsIds()}
      rowKeyExtractor={getPositionKey}
      getTicker={getPositionTicker}
      groupingConfig={grouping}
      RowWrapperComponent={RowWrapper}
      GroupRowWrapperComponent={GroupRowWrapper}
      EmptyStateComponent={HomeAdvancedModeCfdOpenPositionsTableEmptyState}
    />
  </WithAccountTradingData>
);
