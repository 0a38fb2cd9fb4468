import { StyleSheet } from 'react-native';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { DeviationPercentText, DeviationPercentTextSkeleton } from '@/features/instruments/DeviationText';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { InstrumentDeviationPercentText } from '@/features/instruments/InstrumentDeviationPercentText';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { getAutomatedListTitle } from '../automatedLists';
import { useRecentlyViewedInstruments } from '../recentlyViewedInstruments';
import { useSelectInstrumentFromSearch } from '../results/useSelectInstrumentFromSearch';
import { selectShouldRenderSearchContent } from '../searchSlice';
import { useGetFeaturedList } from './featuredList';
import { type AutomatedListsRoot, getAutomatedInstrumentList } from './searchScreenListsSlice';

const TITLE_HEIGHT = 50;
const ITEM_HEIGHT = 52;
const SECTION_MARGIN = 10;
const SECTIONS = 2;
const PADDING_BOTTOM = 30;

/** Both lists fit, whatever the height. */
export const getSearchRightColumnItemsPerList = (height: number): number =>
  Math.floor((height - PADDING_BOTTOM - StyleSheet.hairlineWidth - SECTIONS * (TITLE_HEIGHT + SECTION_MARGIN)) / ITEM_HEIGHT / SECTIONS);

function Border({ marginLeft, children }: { marginLeft?: number; children: React.ReactNode }) {
  return (
    <CoreView
      marginTop={20}
      marginRight={20}
      marginLeft={marginLeft}
      borderWidth={1}
      borderRadius={20}
      borderColor="stroke"
      backgroundColor="mainBackground"
      overflow="hidden"
    >
      {children}
    </CoreView>
  );
}

/** Where to go from here: what was looked at last, and what stands above all lists. */
export function SearchRightColumnContent() {
  const translate = useTranslate();
  const count = Math.max(0, getSearchRightColumnItemsPerList(useContainerDimensions().height - 20));
  const isReady = useReduxState(selectShouldRenderSearchContent);
  const recents = useRecentlyViewedInstruments().map(({ ticker }) => ticker);
  const { data: featuredId } = useGetFeaturedList();
  const featured = useReduxState((state: AutomatedListsRoot) => getAutomatedInstrumentList(state, featuredId));
  if (!isReady) {
    const height = SECTIONS * (TITLE_HEIGHT + count * ITEM_HEIGHT + SECTION_MARGIN) - 40;
    return (
      <Border>
        <Skeleton.Bone height={Math.max(0, height)} margin={20} />
      </Border>
    );
  }
  const sections = [
    { source: 'recently-viewed', title: translate('search.recents'), tickers: recents },
    {
      source: 'featured-list',
      title: featured && getAutomatedListTitle(featured, translate),
      tickers: featured?.instrumentSet?.instruments,
    },
  ].filter(({ tickers }) => tickers?.length);
  if (sections.length === 0) return null;
  return (
    <Border>
      {sections.map(({ source, title, tickers }) => (
        <CoreView key={source} marginBottom={SECTION_MARGIN}>
          <CoreText.ContentTitle plain role="heading" lineHeight={TITLE_HEIGHT} paddingHorizontal={15} numberOfLines={1}>
            {title}
          </CoreText.ContentTitle>
          {tickers?.slice(0, count).map((ticker) => (
            <Item key={ticker} ticker={ticker} source={source} />
          ))}
        </CoreView>
      ))}
    </Border>
  );
}

function Item({ ticker, source }: { ticker: string; source: string }) {
  const select = useSelectInstrumentFromSearch(source);
  const instrument = useInstrument(ticker);
  return (
    <CoreRow
      height={ITEM_HEIGHT}
      gap={10}
      paddingHorizontal={15}
      hoverPressBaseColor="hover"
      onPress={() => select(ticker)}
      testID={`${source}-${ticker}`}
    >
      <InstrumentAvatar ticker={ticker} size={32} />
      <CoreText.DescriptionRegular plain flex={1} lineHeight="compact" numberOfLines={1}>
        {instrument?.fullName}
      </CoreText.DescriptionRegular>
      <CoreView alignItems="flex-end">
        {instrument && <Price instrument={instrument} />}
        <InstrumentDeviationPercentText
          instrument={instrument}
          DeviationPercentTextComponent={DeviationPercentText.CaptionStrongCompact}
          SkeletonComponent={DeviationPercentTextSkeleton.CaptionStrongCompact}
        />
      </CoreView>
    </CoreRow>
  );
}

function Price({ instrument }: { instrument: Instrument }) {
  const price = useInstrumentPrice(instrument.ticker);
  const format = useInstrumentPriceFormatter(instrument);
  return (
    <CoreText.DescriptionStrong lineHeight="compact" monospacedDigits>
      {price === undefined ? ' ' : format(price)}
    </CoreText.DescriptionStrong>
  );
}
