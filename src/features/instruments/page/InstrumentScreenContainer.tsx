/*
 * Turns the ticker of a route into an instrument page. The record is read from the store while a
 * request for it reports loading and failure, and from these the screen picks a skeleton, a retry
 * or the page. A disabled ticker ends in an alert and leaves the screen. The chart's context
 * encloses the whole content, so that the header, the chart and the interval selector work with
 * the same preferences and selection.
 */
import { useEffect } from 'react';
import { DeferInModal } from '@/core/layout/deferredRender';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { InstrumentChartIntervalSelector } from '@/features/charts/InstrumentChartIntervalSelector';
import { InstrumentLightweightChartContainer } from '@/features/charts/InstrumentLightweightChartContainer';
import { LightweightChartContainerScrollView } from '@/features/charts/LightweightChartContainerScrollView';
import { LightweightChartContextProvider } from '@/features/charts/lightweightChartPreferences';
import { useAdvancedChartOnRotation } from '@/features/charts/useAdvancedChartOnRotation';
import { useGetInstrumentByTicker } from '../fetchInstrumentsByTickers';
import type { Instrument } from '../instrument';
import type { InstrumentScreenParams } from '../instrumentScreen';
import { setShowMarketStatusInInstrumentScreenHeader, useInstrumentScreenId } from '../instrumentScreenStore';
import { InstrumentScreenPaddingHorizontal } from '../instrumentSections';
import { useInstrument, useIsInstrumentDisabledByTicker } from '../instrumentsStore';
import { showUnsupportedInstrumentAlert } from '../showUnsupportedInstrumentAlert';
import { InstrumentHeader } from './InstrumentHeader';
import { InstrumentScreenSectionsSkeleton, InstrumentSections } from './InstrumentSections';
import { useTradeButtons } from './TradeButtons';

type Props = ScreenProps<InstrumentScreenParams>;

/** Waits for the record, which the catalogue mostly has, and leaves when there is none. */
export function InstrumentScreenContainer({ ticker, sourceUI, navigation }: Props) {
  const instrument = useInstrument(ticker);
  // Just the state of the request is used here. The page draws the record from the store, so one
  // that is already there shows without waiting for the answer.
  const { isLoading, refresh, error } = useGetInstrumentByTicker(ticker);
  const isDisabled = useIsInstrumentDisabledByTicker(ticker);
  // It depends on the flag alone: a new navigation object on a later render must not raise the
  // alert a second time.
  useEffect(() => {
    if (!isDisabled) return;
    showUnsupportedInstrumentAlert();
    // At index 2 there is a screen beneath to go back to. Index 0, or no index, means that this
    // one is the first, so the whole stack closes instead.
    if (navigation?.indexInStack) navigation.goBack();
    else navigation?.close();
    // oxlint-disable-next-line react/exhaustive-deps -- once
  }, [isDisabled]);
  // The retry is for a failure with nothing to show. A record in the store outweighs the error,
  // and a disabled ticker is already on its way out through the effect above.
  if (!instrument && !isDisabled && error) return <Retry isLoading={isLoading} onRetry={refresh} />;
  // The children are built even while the condition is false, hence the second check of the record
  // inside. The key gives another ticker a fresh content with none of the former one's local
  // state, and just the first screen of a stack may be deferred.
  return (
    <CoreAnimations.FadeInOut flex={1} condition={instrument !== undefined} FalseComponent={InstrumentScreenSkeleton}>
      {instrument && (
        <DeferInModal shouldDefer={!navigation?.indexInStack}>
          <LightweightChartContextProvider ticker={ticker}>
            <InstrumentScreenContent key={ticker} instrument={instrument} sourceUI={sourceUI} />
          </LightweightChartContextProvider>
        </DeferInModal>
      )}
    </CoreAnimations.FadeInOut>
  );
}

function InstrumentScreenContent({ instrument, sourceUI }: { instrument: Instrument; sourceUI: string }) {
  const { ticker } = instrument;
  const screenId = useInstrumentScreenId();
  // Handed down so that the sections know when the opening transition is over.
  const hasCome = useIsAfterInitialInteractions();
  const buttons = useTradeButtons(instrument, sourceUI);
  useAdvancedChartOnRotation(instrument);
  // The flag is stored under the screen's id, because several instrument screens can lie in one
  // stack. At an offset of 40 it is still false, at 41 it is true.
  return (
    <LightweightChartContainerScrollView
      bottomActionsProps={buttons}
      onScroll={({ nativeEvent }) => setShowMarketStatusInInstrumentScreenHeader(screenId, nativeEvent.contentOffset.y > 40)}
      contentContainerStyle={{ paddingBottom: 20 }}
    >
      <InstrumentHeader instrument={instrument} />
      <InstrumentLightweightChartContainer ticker={ticker} />
      <InstrumentChartIntervalSelector ticker={ticker} />
      <CoreView marginTop={30}>
        <InstrumentSections instrument={instrument} screenTransitionFinished={hasCome} />
      </CoreView>
    </LightweightChartContainerScrollView>
  );
}

/**
 * Follows the page from top to bottom, with a circle of the avatar's size, the name, the price,
 * the chart and the sections, so that little moves when the content fades in.
 */
const InstrumentScreenSkeleton = () => (
  <Skeleton.Container flex={1} paddingHorizontal={InstrumentScreenPaddingHorizontal}>
    <Skeleton.Row gap={10}>
      <Skeleton.Skull diameter={40} />
      <Skeleton.Bone width={180} height={18} />
    </Skeleton.Row>
    <Skeleton.Bone width={150} height={40} marginTop={20} />
    <Skeleton.Bone height={250} borderRadius={20} marginTop={40} />
    <InstrumentScreenSectionsSkeleton />
  </Skeleton.Container>
);
