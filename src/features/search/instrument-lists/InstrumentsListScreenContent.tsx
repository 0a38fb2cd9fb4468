/*
 * Draws the body of a screen for one automated list, as a table in a wide container and as a
 * scrolling list in a narrow one. Both layouts settle the id of the list first, then take
 * readiness and the press handler from the same hooks. The narrow one also publishes a
 * scroll-driven opacity through the screen context, where the screen's header picks it up for its
 * title. The wide one reads the list with its loading state and chooses between retry, skeletons,
 * an empty state and the table.
 */
import { useEffect } from 'react';
import Animated, { Extrapolation, interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { useContainerDimensions } from '@/core/layout/container';
import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PhoneLayoutWidthThreshold } from '@/core/layout/windowThresholds';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { useFadeInWithScrollOpacity } from '@/core/ui/useFadeInWithScrollOpacity';
import { useEventCallback } from '@/core/util/hooks';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { useIsWideSearchHeaderAvailable } from '../wideSearch';
import { EmojiContentSize } from './EmojiContent';
import { InstrumentsList } from './InstrumentsList';
import { InstrumentListHeader } from './InstrumentsListHeader';
import type { InstrumentsListScreenParams } from './instrumentsListScreen';
import type { InstrumentsListScreenContext } from './InstrumentsListScreenHeader';
import { InstrumentListTableRowsSkeletons, InstrumentsListEmptyState } from './InstrumentsListStates';
import { InstrumentsListTable } from './InstrumentsListTable';
import { useAutomatedList, useAutomatedListIdToShow } from './useAutomatedList';
import { useIsInstrumentListReadyForPresentation } from './useIsInstrumentListReadyForPresentation';

type Props = ScreenProps<InstrumentsListScreenParams>;

export function InstrumentsListScreenContent(props: Props) {
  const hasHeaderSearch = useIsWideSearchHeaderAvailable();
  // Either condition is enough: where the wide search header is available, a container narrower
  // than the threshold gets the table too.
  const hasTable = useContainerDimensions().width >= PhoneLayoutWidthThreshold || hasHeaderSearch;
  return hasTable ? <WideContent {...props} isOnBrand={!hasHeaderSearch} /> : <InstrumentsListMobileScreenContent {...props} />;
}

const open = (ticker: string) => instrumentScreen.open({ ticker, sourceUI: 'instrument-list-screen', mode: 'trading' });

/**
 * A caller's onInstrumentPress replaces the opening of the instrument's page altogether; the
 * default stands in when the prop is undefined.
 */
const usePress = ({ onInstrumentPress = open }: Props) => useEventCallback((ticker: string) => onInstrumentPress(ticker));

function InstrumentsListMobileScreenContent(props: Props) {
  const { hideHeader, useScreenContext } = props;
  const id = useAutomatedListIdToShow(props.id);
  const isReady = useIsInstrumentListReadyForPresentation(props);
  const press = usePress(props);
  const headerHeight = useScreenHeaderHeight();
  // The three results belong together: scrollViewProps go to the list and thresholdElementProps to
  // the header inside it, and the opacity follows from both.
  const { opacity, scrollViewProps, thresholdElementProps } = useFadeInWithScrollOpacity({ distanceToThreshold: EmojiContentSize });
  const [, setContext] = useScreenContext() as unknown as [unknown, (changes: InstrumentsListScreenContext) => void];
  // What is handed over is the shared value and not its current number, so scrolling changes the
  // title without running this effect again.
  useEffect(() => setContext({ titleOpacity: opacity }), [setContext, opacity]);

  // The reverse of the title's fade. At opacity 0 the list's header is opaque and in place, at 0.5
  // it is half transparent and a quarter of EmojiContentSize lower, at 1 it is invisible and half
  // of that size lower.
  const style = useAnimatedStyle(() => ({
    opacity: interpolate(opacity.value, [0, 1], [1, 0], Extrapolation.CLAMP),
    transform: [{ translateY: interpolate(opacity.value, [0, 1], [0, EmojiContentSize / 2], Extrapolation.CLAMP) }],
  }));
  return (
    <CoreView flex={1} backgroundColor="brandBackground">
      {/* Below a short list. */}
      <CoreView position="absolute" left={0} right={0} bottom={0} height="50%" backgroundColor="mainBackground" />
      <InstrumentsList
        listId={id}
        isReady={isReady}
        onInstrumentPress={press}
        {...scrollViewProps}
        Header={
          <Animated.View style={style}>
            <InstrumentListHeader.Default listId={id} paddingTop={hideHeader ? headerHeight : 10} {...thresholdElementProps} />
          </Animated.View>
        }
      />
    </CoreView>
  );
}

/** Instruments as a table: rows would be too long to read across. */
function WideContent({ isOnBrand, ...props }: Props & { isOnBrand: boolean }) {
  const { hideHeader } = props;
  const id = useAutomatedListIdToShow(props.id);
  const headerHeight = useScreenHeaderHeight();
  const isReady = useIsInstrumentListReadyForPresentation(props);
  const press = usePress(props);
  const { list, isLoading, shouldShowRetry, retry } = useAutomatedList(id);
  // Undefined means that the instruments haven't come, an empty array that the list has none. The
  // branches below depend on the difference.
  const tickers = list?.instrumentSet?.instruments;
  // The order of the branches matters. After a failure without tickers the condition of the
  // skeletons holds as well, so retry has to be asked about first. Tickers that are there already
  // keep retry away.
  return (
    <CoreView flex={1} backgroundColor="mainBackground">
      {isOnBrand ? (
        <InstrumentListHeader.Default listId={id} paddingTop={hideHeader ? headerHeight : 10} />
      ) : (
        <InstrumentListHeader.Transparent listId={id} />
      )}
      {shouldShowRetry && !tickers ? (
        <Retry onRetry={retry} isLoading={isLoading} />
      ) : !isReady || !tickers ? (
        <InstrumentListTableRowsSkeletons />
      ) : tickers.length === 0 ? (
        <InstrumentsListEmptyState />
      ) : (
        <InstrumentsListTable rows={tickers} onInstrumentPress={press} />
      )}
    </CoreView>
  );
}
