/*
 * Puts the allocation map between a description and a button to the full list, and holds the hook
 * that keeps prices for a set of tickers up to date. That hook is shared by the map, the full list
 * and a prefetcher that renders nothing. The tiles take their prices from the tab store, so the
 * map itself passes on sizes and items but no prices.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { useReduxState } from '@/core/centralStore/centralStore';
import { selectPref } from '@/core/flags/prefsSlice';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { useValueDidUpdate } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { useGetExtendedMarketHoursPricesEnabled } from '@/features/trading/extendedHoursPrices';
import type { AllocationItem } from '@/store/account/accountFigures';
import { useEquityPortfolioTabStore } from '../equityPortfolioTabStore';
import { useGetInstrumentsPrice } from '../instrumentsPriceEndpoint';
import { useDetachedRelatedOpenScreenBehaviour } from '../invest/equityPortfolioTab';
import { EquityPortfolioAllocationMarginHorizontal } from '../portfolioChartRecords';
import { useAllocationTreemapDimensions, useAllocationTreemapTickers, useAllocationValuesWithAdjustedOthersValue } from './allocationSizes';
import { Tile } from './AllocationTile';
import { useGenerateBackgroundColorNuances, useGenerateTextColorNuances } from './colorNuances';
import { equityPortfolioAllocationScreen } from './equityPortfolioAllocationScreen';
import { Treemap } from './Treemap';

export type MeasurableSection = Pick<ViewInstance, 'measureLayout'>;

/** What the account is spread over, at one look. */
export function EquityPortfolioAllocationSection({ ref, onLayout }: Pick<CoreViewProps, 'onLayout'> & { ref?: Ref<MeasurableSection> }) {
  const translate = useTranslate();
  const behaviour = useDetachedRelatedOpenScreenBehaviour();
  const view = useRef<ViewInstance>(null);
  // The parent gets this one method instead of the view. The view is looked up at the time of the
  // call, so a call made while it isn't mounted does nothing.
  useImperativeHandle(ref, () => ({ measureLayout: (...args) => view.current?.measureLayout(...args) }));
  return (
    <CoreView ref={view} onLayout={onLayout} testID="eq-portfolio-allocation-section">
      <CoreText.DescriptionLight color="text2" lineHeight="compact" marginHorizontal={20} marginBottom={10}>
        {translate('portfolio.allocation.description')}
      </CoreText.DescriptionLight>
      <EquityPortfolioAllocationTreemap />
      <CoreButton.SecondarySmall
        hug={false}
        marginHorizontal={20}
        marginVertical={10}
        text={translate('label.more-details')}
        onPress={() => void equityPortfolioAllocationScreen.open({ sourceUI: 'more-details-button' }, { behaviour })}
        testID="allocation-more-details"
      />
    </CoreView>
  );
}

const selectInterval = selectPref('firebase', 'allocation_polling_interval_in_seconds');

/** Last prices of all of them: quotes are followed of those in view alone. */
export function useAllocationPrices(tickers: readonly string[]): void {
  const extended = useGetExtendedMarketHoursPricesEnabled();
  const interval = useReduxState(selectInterval);
  // The request, its refresh and the lookup of known prices build their payload here, so they mean
  // the same tickers and the same setting. The list is copied, as the one handed in is read-only.
  const getPayload = (isExtended: boolean) => ({ body: { tickers: [...tickers], extended: isExtended } });
  // With no tickers null is passed in place of a payload. The setting is in seconds and is
  // converted here; if it is missing or 0, no polling interval is given.
  useGetInstrumentsPrice(tickers.length > 0 ? getPayload(extended) : null, {
    pollingIntervalMs: interval ? interval * Time.SECOND : undefined,
  });
  // Asks for fresh prices when the screen gains focus, and again if the tickers or the setting
  // change during it. The tickers are compared by identity, so callers must pass a memoised array;
  // a new one on each render would refresh each time.
  useFocusEffect(() => useGetInstrumentsPrice.invalidate(getPayload(extended)), [tickers, extended]);
  // When extended hours are switched on or off, prices already known for the new setting go into
  // the store at once, so that tiles needn't wait for the next answer. An empty result is skipped.
  useValueDidUpdate(extended, () => {
    const known = useGetInstrumentsPrice.getData(getPayload(extended));
    if (known && Object.keys(known).length > 0) useEquityPortfolioTabStore.getState().setAllocationPrices(known);
  });
}

/**
 * These two stand outside the component so that they stay the same between renders: the map lays
 * out its tiles anew whenever the value extractor changes.
 */
const getPercent = ({ percent }: AllocationItem) => percent;
/**
 * Items other than instruments use their type as key, which is unique as long as there is one of
 * each type.
 */
const getKey = (item: AllocationItem) => (item.type === 'instrument' ? item.ticker : item.type);

/**
 * The margin set here is the one that the dimensions have already taken off the width on both
 * sides, so the two must change together.
 */
export function EquityPortfolioAllocationTreemap() {
  const items = useAllocationValuesWithAdjustedOthersValue();
  const dimensions = useAllocationTreemapDimensions();
  useAllocationPrices(useAllocationTreemapTickers());
  return (
    <Treemap
      {...dimensions}
      data={items}
      valueExtractor={getPercent}
      keyExtractor={getKey}
      tilingMethod="binary"
      tileGap={2}
      marginHorizontal={EquityPortfolioAllocationMarginHorizontal}
      TileComponent={AllocationTile}
    />
  );
}

/**
 * Fits Tile to what the map hands its tiles, and adds the colours. It is defined at module level
 * because a component made during render would mount all tiles anew.
 */
function AllocationTile({ data, ...size }: { data: AllocationItem; width: number; height: number }) {
  const texts = useGenerateTextColorNuances();
  return <Tile {...size} item={data} texts={texts} backgrounds={useGenerateBackgroundColorNuances()} />;
}

/**
 * The hook needs a component of its own because it can't be called on a condition. The wrapper
 * below mounts this one while the store has no prices and drops it, with its polling, once there
 * are some.
 */
function TreemapDataPrefetcher(): null {
  useAllocationPrices(useAllocationTreemapTickers());
  return null;
}

/** Asks for the map's prices before it is in view. Once there are any, the map itself asks for newer ones. */
export const EquityPortfolioAllocationTreemapDataPrefetcher = () =>
  useEquityPortfolioTabStore(({ allocationPrices }) => Object.keys(allocationPrices).length === 0) && <TreemapDataPrefetcher />;
