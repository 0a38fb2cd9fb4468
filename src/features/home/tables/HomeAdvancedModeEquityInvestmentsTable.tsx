import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTradingTypeOrDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingType } from '@/core/schemas/accountKinds';
import { getPriceFromQuote, getQuote, useInstrumentPrice } from '@/core/socket/quotes';
import { CoreTableColumnsSettingsButton } from '@/core/ui/table/CoreTableColumnsSettingsButton';
import { HomeAdvancedModeTableEmptyState } from '@/core/ui/table/HomeAdvancedModeTableEmptyState';
import type { CoreTableRowWrapperProps } from '@/core/ui/table/tableCells';
import type { CoreTableColumn, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { calculateDeviation } from '@/features/instruments/calculateDeviation';
import { SquareColumn, homeAdvanceModeTableInstrumentSortBy } from '@/features/instruments/homeAdvancedModeTableCells';
import { useInstrumentCategoryBasedQuantityFormatter, useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useOpenAssetTradeWithSearch } from '@/features/trading/openTradeWithSearch';
import { getPosition, getPositionTicker, usePosition, usePositionTicker, usePositionsIds } from '@/store/account/positions';
import { useAccountTradingType } from '@/store/customer/customer';
import { AccountTable, WithAccountTradingData } from './AccountTable';
import { Figure, InstrumentLogo, InstrumentName } from './cells';
import { equityInvestmentItemContextMenu } from './equityInvestmentItemContextMenu';
import { HomeAdvancedModeTableOpenPositionButton } from './HomeAdvancedModeTableOpenPositionButton';
import { HomeAdvancedModeTableTabs } from './homeAdvancedModeTableTabs';
import { InstrumentTableRow } from './InstrumentTableRow';
import { type PositionCellProps, getPositionKey } from './positionCells';

// Each cell follows its own position alone.

const Logo = ({ row }: PositionCellProps) => <InstrumentLogo ticker={usePositionTicker(row.item)} />;
const Name = ({ row, ...place }: PositionCellProps) => <InstrumentName {...place} ticker={usePositionTicker(row.item)} />;

function Quantity({ row, ...place }: PositionCellProps) {
  const position = usePosition(row.item);
  const format = useInstrumentCategoryBasedQuantityFormatter(useInstrument(position?.code ?? ''));
  return <Figure {...place}>{format(position?.quantity ?? 0)}</Figure>;
}

function AveragePrice({ row, ...place }: PositionCellProps) {
  const position = usePosition(row.item);
  const format = useInstrumentPriceFormatter(useInstrument(position?.code ?? ''));
  return <Figure {...place}>{position?.averagePrice ? format(position.averagePrice) : '-'}</Figure>;
}

function CurrentPrice({ row, ...place }: PositionCellProps) {
  const ticker = usePositionTicker(row.item);
  const format = useInstrumentPriceFormatter(useInstrument(ticker ?? ''));
  const price = useInstrumentPrice(ticker);
  return <Figure {...place}>{price === undefined ? '-' : format(price)}</Figure>;
}

function MarketValue({ row, ...place }: PositionCellProps) {
  const position = usePosition(row.item);
  const isTradable = !!useInstrument(position?.code ?? '')?.tradable;
  const format = useAccountCurrencyFormatter('precision-2');
  const value = position?.value;
  return (
    <Figure {...place} strong testID={`market-value-${position?.code}`}>
      {isTradable && typeof value === 'number' ? format(value) : '-'}
    </Figure>
  );
}

function Result({ row, ...place }: PositionCellProps) {
  const colors = useColors();
  const position = usePosition(row.item);
  const format = useAccountCurrencyFormatter('precision-2', 'exceptZero');
  const ppl = position?.ppl ?? 0;
  return (
    <Figure {...place} color={colors[getThemeColorNameForNumber(ppl, 2, 'text1')]}>
      {format(ppl)}
    </Figure>
  );
}

function ResultPercent({ row, ...place }: PositionCellProps) {
  const colors = useColors();
  const position = usePosition(row.item);
  const format = usePercentFormatter('const-precision', 2, 'exceptZero');
  if (!position) return null;
  const { investment = 0, ppl } = position;
  const deviation = calculateDeviation((investment ?? 0) + ppl, investment ?? 0, 'text1');
  return (
    <Figure {...place} color={colors[deviation?.colorName ?? 'text1']}>
      {deviation && Number.isFinite(deviation.percent) ? format(deviation.percent) : '-'}
    </Figure>
  );
}

const getShare = (id: string) => {
  const { investment, ppl = 0 } = getPosition(id) ?? {};
  return investment ? ppl / investment : 0;
};

const figure = { alignment: 'flex-end', minWidth: 110, flex: 1 } as const;

const columns: readonly CoreTableColumn<string>[] = [
  { id: 'logo', ContentComponent: Logo, minWidth: 55, maxWidth: 55, noDrag: true, noHide: true },
  {
    id: 'name',
    getTitle: (translate) => translate('UIControls.name') ?? '',
    ContentComponent: Name,
    sortBy: (id) => homeAdvanceModeTableInstrumentSortBy({ ticker: getPositionTicker(id) ?? '' }),
    minWidth: 160,
    flex: 4,
    alignment: 'flex-start',
    noHide: true,
  },
  {
    id: 'quantity',
    getTitle: (translate) => translate('UIControls.quantityNoColon') ?? '',
    ContentComponent: Quantity,
    sortBy: (id) => getPosition(id)?.quantity,
    ...figure,
    minWidth: 145,
  },
  {
    id: 'average-price',
    getTitle: (translate) => translate('home.table.average-price') ?? '',
    ContentComponent: AveragePrice,
    // Shares are priced in many currencies.
    sortBy: (id) => getPosition(id)?.averagePriceConverted ?? getPosition(id)?.averagePrice,
    ...figure,
  },
  {
    id: 'market-value',
    getTitle: (translate) => translate('home.table.market-value') ?? '',
    ContentComponent: MarketValue,
    sortBy: (id) => getPosition(id)?.value,
    ...figure,
  },
  {
    id: 'result',
    getTitle: (translate) => translate('UIControls.resultNoColon') ?? '',
    ContentComponent: Result,
    sortBy: (id) => getPosition(id)?.ppl,
    ...figure,
  },
  {
    id: 'result-percent',
    getTitle: (translate) => translate('home.table.result-percent') ?? '',
    ContentComponent: ResultPercent,
    sortBy: getShare,
    ...figure,
  },
  { id: 'settings', TitleComponent: CoreTableColumnsSettingsButton, ...SquareColumn },
  { id: 'open-position', TitleComponent: HomeAdvancedModeTableOpenPositionButton, ...SquareColumn },
];

const price: CoreTableColumn<string> = {
  id: 'price',
  getTitle: (translate) => translate('home.table.current-price') ?? '',
  ContentComponent: CurrentPrice,
  sortBy: (id) => getPriceFromQuote(getQuote(getPositionTicker(id))),
  ...figure,
};
const columnsWithPrice = [...columns.slice(0, 4), price, ...columns.slice(4)];

/** Prices are followed of the rows in view: a few coins all are, hundreds of shares aren't. */
const useCanSortByPrice = (): boolean => useAccountTradingType() === 'CRYPTO';

const sourceUI = 'home-advanced-mode-position-context-menu';
const sourceUIs = { trading: sourceUI, priceAlerts: sourceUI, addToWatchlist: sourceUI };

function RowWrapper({ row, ...props }: CoreTableRowWrapperProps<CoreTableItemRow<string>>) {
  const ticker = usePositionTicker(row.item) ?? '';
  const isTradable = !!useInstrument(ticker)?.tradable;
  const menu = equityInvestmentItemContextMenu.useOpen(() => ({ ticker, sourceUIs }));
  return <InstrumentTableRow {...props} ticker={ticker} onMenu={isTradable ? menu : undefined} testID="position-row" />;
}

const buttonTexts: Partial<Record<TradingType, string>> = {
  EQUITY: 'UIControls.startInvesting',
  ISA: 'UIControls.startInvesting',
  SIPP: 'UIControls.startInvesting',
  CRYPTO: 'UIControls.buyCrypto',
};

function HomeAdvancedModeEquityInvestmentsTableEmptyState() {
  const translate = useTranslate();
  const translateSpecific = useTradingTypeOrDealerSpecificTranslate();
  const buttonText = buttonTexts[useAccountTradingType() ?? 'UNKNOWN'];
  const openTrade = useOpenAssetTradeWithSearch();
  const { iconName, iconSize } = HomeAdvancedModeTableTabs['open-positions'];
  return (
    <HomeAdvancedModeTableEmptyState
      iconName={iconName}
      iconSize={iconSize}
      text={translateSpecific('Portfolio.filter.investments.noResults') ?? ''}
      buttonText={buttonText ? (translate(buttonText) ?? '') : ''}
      onButtonPress={() => openTrade?.({ sourceUI: 'home-advanced-mode-table-equity-investments-header' })}
    />
  );
}

/** What an Invest, ISA, pension or crypto account holds. */
export function HomeAdvancedModeEquityInvestmentsTable() {
  const canSortByPrice = useCanSortByPrice();
  return (
    <WithAccountTradingData>
      <AccountTable
        name={canSortByPrice ? 'open-positions-v2-sort-by-price-allowed' : 'open-positions-v2'}
        columns={canSortByPrice ? columnsWithPrice : columns}
        rows={usePositionsIds()}
        rowKeyExtractor={getPositionKey}
        getTicker={getPositionTicker}
        RowWrapperComponent={RowWrapper}
        EmptyStateComponent={HomeAdvancedModeEquityInvestmentsTableEmptyState}
      />
    </WithAccountTradingData>
  );
}
