/*
 * Shows how a fund is spread over holdings, sectors and regions, with a tab for each that has
 * data. The fundamentals are loaded once at the top and travel inside the routes, so the tabs load
 * nothing themselves. Each tab draws a bar of coloured pieces over a list of tiles, and both take
 * their colours by index from the same palette. The order of the entries must therefore be the
 * same in both, or a tile would point to the wrong piece.
 */
import { type ReactNode, useState } from 'react';
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import type { BottomActionsProps } from '@/core/ui/BottomActions';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { Missing } from '@/core/ui/components/Missing';
import { getPieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import type { ColorCode } from '@/core/ui/palettes';
import { TabItemHeight, TabView, type TabViewSceneProps } from '@/core/ui/tabView/TabView';
import { useColors, useThemeContentType } from '@/core/ui/theme';
import {
  type BaseEtfAssetAllocation,
  type EtfFundamentals,
  type EtfHolding,
  type EtfRegion,
  type EtfSector,
  useGetEtfFundamentalsEndpoint,
} from '@/features/instruments/etfFundamentals';
import { extractEtfHoldingKey, getOtherRegions } from '@/features/instruments/etfHoldings';
import { EtfAllocationTileMaxHeight, EtfHoldingTile, EtfRegionTile, EtfSectorTile } from './EtfAllocationTile';
import { etfAssetAllocationAllHoldingsScreen } from './fundScreens';

/** With no more than these, the first answer has them all. */
const FEW_HOLDINGS = 10;
/**
 * Used for the bar itself, for the space kept free under it and for the height estimate of the
 * holdings.
 */
export const EtfAllocationsBarHeight = 35;
const BAR_PADDING = 15;

/**
 * Carries the data as well, because `Tab` gets no more than its route.
 */
type Route = { key: 'holdings' | 'sectors' | 'regions'; tabLocalizationKey: TextKey; ticker: string; fundamentals: EtfFundamentals };

/**
 * A missing count is taken as 0 and so as few. With a count of 10 there is nothing more to load,
 * with 11 there is.
 */
const getHasFewHoldings = ({ holdingsCount }: EtfFundamentals) => (holdingsCount ?? 0) <= FEW_HOLDINGS;

/**
 * The order of the keys is the order of the tabs. A missing or empty list gets no tab, which `Tab`
 * relies on. The holdings tab is called "all holdings" only if the list is complete.
 */
const getRoutes = (ticker: string, fundamentals: EtfFundamentals): Route[] =>
  (['holdings', 'sectors', 'regions'] as const)
    .filter((key) => fundamentals[key]?.length)
    .map((key) => ({
      key,
      tabLocalizationKey: `etf-fundamentals.asset-allocation.${
        key === 'holdings' && getHasFewHoldings(fundamentals) ? 'all-holdings.title' : key
      }`,
      ticker,
      fundamentals,
    }));

export function EtfAllocationsScreenContent({ ticker }: { ticker: string }) {
  const [index, setIndex] = useState(0);
  const fundamentals = useGetEtfFundamentalsEndpoint({ query: { ticker } });
  const { data, error, isLoadingWithNoData } = fundamentals;
  // An error hides the page only if there is no data. After a failed refresh the earlier data
  // stays in view.
  if (!data && (error || isLoadingWithNoData)) return <Missing of={[fundamentals]} />;
  const routes = data ? getRoutes(ticker, data) : [];
  if (routes.length === 0) return <EmptyState />;
  // The number of tabs can shrink when new data arrives. An index of 2 with two tabs left becomes
  // 1.
  return (
    <TabView
      routes={routes}
      activeRouteIndex={Math.min(index, routes.length - 1)}
      onRouteIndexChange={setIndex}
      RouteComponent={Tab}
      tabBarItemWidth="auto"
    />
  );
}

/**
 * The assertions hold because `getRoutes` makes a route only for a list with entries.
 */
function Tab({ route: { key, ticker, fundamentals } }: TabViewSceneProps<Route>) {
  switch (key) {
    case 'holdings':
      return <EtfAllocationsHoldingsTab ticker={ticker} holdings={fundamentals.holdings!} hasMore={!getHasFewHoldings(fundamentals)} />;
    case 'sectors':
      return <EtfAllocationsSectorsTab sectors={fundamentals.sectors!} />;
    case 'regions':
      return <EtfAllocationsRegionsTab regions={fundamentals.regions!} />;
  }
}

/** Under a bar that stays in view. */
function EtfAllocationsTab({
  allocations,
  bottomActions,
  children,
}: {
  allocations: readonly (BaseEtfAssetAllocation & { color?: ColorCode })[];
  bottomActions?: BottomActionsProps;
  children: ReactNode;
}) {
  // The height of the bar's overlay, 15 + 35 + 10 = 60. The list starts below it and scrolls under
  // it, so a change to the overlay's padding has to be made here too.
  const top = BAR_PADDING + EtfAllocationsBarHeight + 10;
  return (
    <CoreView flex={1}>
      <CoreScrollView
        bottomActionsProps={bottomActions}
        scrollIndicatorInsets={{ top }}
        contentContainerStyle={{ paddingTop: top, paddingHorizontal: 10, gap: 10 }}
      >
        {children}
      </CoreScrollView>
      <CoreView
        position="absolute"
        top={0}
        left={0}
        right={0}
        paddingTop={BAR_PADDING}
        paddingBottom={10}
        paddingHorizontal={20}
        backgroundColor="mainBackground"
      >
        <EtfAllocationsBar allocations={allocations} />
      </CoreView>
    </CoreView>
  );
}

/**
 * Each percentage is used directly as a width. Negative shares get no width, and if the sum is
 * below 100 the background shows through as the rest. An entry without a colour takes the
 * palette's colour for its index.
 */
export function EtfAllocationsBar({ allocations }: { allocations: readonly (BaseEtfAssetAllocation & { color?: ColorCode })[] }) {
  const contentType = useThemeContentType();
  return (
    <CoreView
      height={EtfAllocationsBarHeight}
      borderRadius={10}
      overflow="hidden"
      flexDirection="row"
      gap={1}
      backgroundColor="altBackground"
      aria-hidden
    >
      {allocations.map(({ percentage, color }, index) => (
        <CoreView key={index} width={`${Math.max(0, percentage)}%`} backgroundColor={color ?? getPieChartColor(contentType, index)} />
      ))}
    </CoreView>
  );
}

/**
 * Places the button to the full list by the room there is: under the last tile if all fits,
 * otherwise fixed at the bottom, where it is seen without scrolling.
 */
export function EtfAllocationsHoldingsTab({ ticker, holdings, hasMore }: { ticker: string; holdings: EtfHolding[]; hasMore: boolean }) {
  const translate = useTranslate();
  const contentType = useThemeContentType();
  const { height } = useContainerDimensions();
  // An estimate from the greatest tile height, with a gap of 10 between tiles. Ten holdings give
  // 640 + 90 + 35 + 15 = 780, plus the height of the tabs. `Math.max` keeps an empty list from
  // counting a negative gap.
  const contentHeight =
    EtfAllocationTileMaxHeight * holdings.length +
    10 * Math.max(0, holdings.length - 1) +
    EtfAllocationsBarHeight +
    BAR_PADDING +
    TabItemHeight.default;
  const hasRoom = height > contentHeight + 170;
  // One set of properties for both places. The conditions below exclude each other, so the button
  // appears once at most.
  const button: CoreButtonProps = {
    text: translate('instrument.section.see-all'),
    onPress: () => void etfAssetAllocationAllHoldingsScreen.open({ ticker }),
    testID: 'all-holdings',
  };
  return (
    <EtfAllocationsTab allocations={holdings} bottomActions={hasMore && !hasRoom ? { secondaryButton: button } : undefined}>
      {holdings.map((holding, index) => (
        <EtfHoldingTile key={extractEtfHoldingKey(holding, index)} holding={holding} color={getPieChartColor(contentType, index)} />
      ))}
      {hasMore && hasRoom && (
        <CoreView alignSelf="center">
          <CoreButton.SecondarySmall {...button} />
        </CoreView>
      )}
    </EtfAllocationsTab>
  );
}

/**
 * The bar gets no colours here and picks them by index, just as the tiles do.
 */
export function EtfAllocationsSectorsTab({ sectors }: { sectors: EtfSector[] }) {
  const contentType = useThemeContentType();
  return (
    <EtfAllocationsTab allocations={sectors}>
      {sectors.map((sector, index) => (
        <EtfSectorTile key={sector.name} sector={sector} color={getPieChartColor(contentType, index)} />
      ))}
    </EtfAllocationsTab>
  );
}

/**
 * Adds an entry for the regions not listed, if there is such a remainder.
 */
export function EtfAllocationsRegionsTab({ regions }: { regions: EtfRegion[] }) {
  const contentType = useThemeContentType();
  const { altBackground, stroke } = useColors();
  const other = getOtherRegions(regions);
  // Each entry has two colours, one for the bar and one for the tile, which differ only for the
  // remainder. `map` makes a new array, so the push below leaves the loaded regions untouched.
  const entries = regions.map((region, index) => {
    const color = getPieChartColor(contentType, index);
    return { ...region, color, tileColor: color };
  });
  // In the bar the remainder has the colour of the bar's own background and looks like an unfilled
  // rest. Its tile is marked with the stroke colour instead.
  if (other) entries.push({ ...other, color: altBackground, tileColor: stroke });
  // `tileColor` is taken out before the region is passed on. An entry without a country code uses
  // its index as the key.
  return (
    <EtfAllocationsTab allocations={entries}>
      {entries.map(({ tileColor, ...region }, index) => (
        <EtfRegionTile key={region.countryCode ?? index} region={region} color={tileColor} />
      ))}
    </EtfAllocationsTab>
  );
}
