/*
 * Builds the context menu of a table row that stands for an instrument. The trade buttons come
 * first, then the caller's children, the primary items shared with the charts, a separator, and
 * the secondary items made here. Each item is a plain record of functions and hooks that
 * InstrumentContextMenuListItem is given together with the ticker, so the lists themselves hold no
 * instrument.
 */
import { type ReactNode, useState } from 'react';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Icon } from '@/core/ui/Icon';
import { OpenChartsImage } from '@/core/ui/images/badgeImages';
import { HorizontalSeparator } from '@/core/ui/separators';
import { openAdvancedChartTabWithTicker } from '@/features/charts/advancedChartTabs';
import { ContextMenuTradeButtons, useInstrumentContextMenuPrimaryItems } from '@/features/charts/instrumentContextMenu';
import { InstrumentContextMenuListItem, type InstrumentContextMenuItem } from '@/features/charts/InstrumentContextMenuListItem';
import { instrumentHistoryScreen } from '@/features/history/instrumentHistoryScreen';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { getIsEquityInstrumentInEquityAccount } from '@/features/instruments/viewOnly';
import type { ContextMenuParams } from './equityInvestmentItemContextMenu';

const chartSize = { width: 25, height: 25 };
const ChartImage = () => (
  <CoreView width={32} alignItems="center">
    <OpenChartsImage forceDimensions={chartSize} />
  </CoreView>
);
const HistoryIcon = () => <Icon name="history" size={25} containerSize={32} color="icon" />;

export function useInstrumentContextMenuSecondaryItems(closeMenu: () => void): readonly InstrumentContextMenuItem[] {
  // The initializer runs once per mounted menu, so the records and the hooks in them keep their
  // identity between renders. It also means that the closeMenu of the first render is the one used
  // from then on.
  const [items] = useState((): readonly InstrumentContextMenuItem[] => [
    {
      LeftColumnComponent: ChartImage,
      getTitle: (translate) => translate('label.open-chart') ?? '',
      getTestId: () => 'open-chart-item-context-menu',
      useIsVisible: () => true,
      useOnItemPress: (ticker) => () => {
        // The menu closes before the chart tab opens, so it isn't left over what appears next.
        closeMenu();
        openAdvancedChartTabWithTicker(ticker);
      },
    },
    {
      LeftColumnComponent: HistoryIcon,
      getTitle: (translate) => translate('label.instrument-history') ?? '',
      getTestId: () => 'instrument-history-item-context-menu',
      // Hidden while the instrument isn't in the store, and also when the account and instrument
      // aren't an equity pair.
      useIsVisible(ticker) {
        const instrument = useInstrument(ticker);
        return instrument !== undefined && getIsEquityInstrumentInEquityAccount(instrument);
      },
      useOnItemPress: (ticker) => () => {
        closeMenu();
        // Opening isn't awaited: the press handler returns at once.
        void instrumentHistoryScreen.open({ ticker }, { strategy: 'modal' });
      },
    },
  ]);
  return items;
}

/** Of a row that stands for an instrument: trade it, then all else. `children` come first after the buttons. */
export function InstrumentRowContextMenuContent({
  close,
  ticker,
  sourceUIs,
  children,
}: FlyoutContentProps<ContextMenuParams & { children?: ReactNode }>) {
  const insets = useContainerSafeAreaInsets();
  // All the sources go to the primary items, whereas the trade buttons below take just the trading
  // one.
  const primary = useInstrumentContextMenuPrimaryItems(close, sourceUIs);
  const secondary = useInstrumentContextMenuSecondaryItems(close);
  // Test ids double as React keys, so they must differ within each of the two lists.
  return (
    <FlyoutScrollView
      contentContainerStyle={{ paddingBottom: getFooterBottomOffset(insets, { min: 0, safeAreaDistance: 0 }) }}
      testID="open-position-item-context-menu"
    >
      <ContextMenuTradeButtons ticker={ticker} sourceUI={sourceUIs.trading} closeMenu={close} marginTop={15} marginBottom={5} />
      {children}
      {primary.map((item) => (
        <InstrumentContextMenuListItem key={item.getTestId()} ticker={ticker} item={item} />
      ))}
      <HorizontalSeparator />
      {secondary.map((item) => (
        <InstrumentContextMenuListItem key={item.getTestId()} ticker={ticker} item={item} />
      ))}
    </FlyoutScrollView>
  );
}
