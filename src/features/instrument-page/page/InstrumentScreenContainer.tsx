/*
 * Prepares an instrument's page and decides what stands in its place until the page can be drawn.
 * The record is read from the store while a hook fetches it by ticker, and depending on both the
 * user sees a skeleton, a retry, an empty state or the content. Effects around this record the
 * view, prefetch details and trading data, and turn away from disabled instruments.
 */
import { useEffect } from 'react';
import { dispatch } from '@/core/centralStore/centralStore';
import { DeferInModal } from '@/core/layout/deferredRender';
import type { ScreenProps } from '@/core/layout/screenProps';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { rateAppSlice } from '@/core/util/rateAppSlice';
import { LightweightChartContextProvider } from '@/features/charts/lightweightChartPreferences';
import { useAdvancedChartOnRotation } from '@/features/charts/useAdvancedChartOnRotation';
import { useGetInstrumentByTicker } from '@/features/instruments/fetchInstrumentsByTickers';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { useInstrument, useIsInstrumentDisabledByTicker } from '@/features/instruments/instrumentsStore';
import { showUnsupportedInstrumentAlert } from '@/features/instruments/showUnsupportedInstrumentAlert';
import { getIsPieCreationInProgress } from '@/features/pie-creation/getIsPieCreationInProgress';
import { maybePrefetchTradingDataFromInstrumentScreen } from '@/features/trading/maybePrefetchTradingDataFromInstrumentScreen';
import { prefetchInstrumentDetailsData } from '../instrumentDetails';
import type { InstrumentScreenParams } from '../instrumentScreen';
import { noteInstrumentViewed } from '../instrumentViewed';
import { InstrumentScreenContent } from './InstrumentScreenContent';
import { InstrumentScreenSectionsSkeleton } from './InstrumentSections';

type Props = ScreenProps<InstrumentScreenParams>;

/** Waits for the record, which the catalogue mostly has, and leaves when there is none. */
export function InstrumentScreenContainer({ ticker, sourceUI, mode, shouldShowEnjoyingTheApp, searchTrackingEvents, navigation }: Props) {
  const instrument = useInstrument(ticker);
  const { isLoading, refresh, error } = useGetInstrumentByTicker(ticker);
  // The phone may turn while the page is still sliding in.
  useAdvancedChartOnRotation(instrument, mode);
  const isDisabled = useIsInstrumentDisabledByTicker(ticker);
  useEffect(() => {
    // Runs when the flag turns true. Without navigation there is no way back, and the empty state
    // below remains.
    if (!isDisabled) return;
    showUnsupportedInstrumentAlert();
    navigation?.goBack();
    // oxlint-disable-next-line react/exhaustive-deps -- once
  }, [isDisabled]);
  // A boolean, so that effects depending on it don't run again when the record is merely replaced
  // by a newer one.
  const isKnown = instrument !== undefined;
  useEffect(() => {
    if (isKnown) noteInstrumentViewed(ticker, sourceUI);
  }, [isKnown, ticker, sourceUI]);
  useEffect(() => {
    // A page opened for trading while a pie is being created is switched to viewing for the pie
    // instead. Only the state at opening counts.
    if (mode === 'trading' && getIsPieCreationInProgress()) navigation?.setParams({ mode: 'view-in-pie' });
    // Runs when the screen goes away, with the flag it was opened with.
    return () => {
      if (shouldShowEnjoyingTheApp) dispatch(rateAppSlice.actions.showEnjoyingTheApp({ source: 'instrument-screen' }));
    };
    // oxlint-disable-next-line react/exhaustive-deps -- as it was opened
  }, []);
  useEffect(() => {
    // Depends on the record itself, so a replaced record prefetches again.
    if (instrument) void prefetchInstrumentDetailsData(instrument);
  }, [instrument]);
  // What the prefetch returns becomes the effect's cleanup, so it is called before a rerun and on
  // leaving.
  useEffect(() => (isKnown ? maybePrefetchTradingDataFromInstrumentScreen({ ticker, mode }) : undefined), [isKnown, ticker, mode]);
  // In a column there may be nothing to go back to.
  if (!instrument && isDisabled) return <EmptyState textKey="instrument.unsupported" />;
  // An error matters only without a record; with one in the store the page is shown even if the
  // fetch failed.
  if (!instrument && error) return <Retry isLoading={isLoading} onRetry={refresh} />;
  // The skeleton stands in until the record is known. Rendering is deferred when the screen is
  // first in its stack or has no navigation. The key remounts the content for another ticker, so
  // no local state is carried from one instrument to the next.
  return (
    <CoreAnimations.FadeInOut flex={1} condition={isKnown} FalseComponent={InstrumentScreenSkeleton}>
      {instrument && (
        <DeferInModal shouldDefer={!navigation?.indexInStack}>
          <LightweightChartContextProvider ticker={ticker}>
            <InstrumentScreenContent key={ticker} {...{ instrument, sourceUI, mode, searchTrackingEvents }} />
          </LightweightChartContextProvider>
        </DeferInModal>
      )}
    </CoreAnimations.FadeInOut>
  );
}

/**
 * Uses the same side padding and the same 40 for the avatar as the real header, so that little
 * moves when the content fades in.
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
