/*
 * Lays out an instrument's page in one of three ways: two columns where there is room, otherwise a
 * single scrolling column for a CFD or for an equity. The layouts share the same chart and the
 * same facts and differ in where trading happens: in a bar at the foot, in a row beneath the name,
 * or in the CFD price header. In the single-column layouts the scroll position is compared with
 * the measured end of the name, and the result goes into the screen store under the screen's id,
 * where the header title reads it.
 */
import { useEffect, useRef, useState } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { useIsInModal } from '@/core/layout/layoutContexts';
import { CoreScrollView, type CoreScrollViewProps } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Loader } from '@/core/ui/Loader';
import { InstrumentChartIntervalSelector } from '@/features/charts/InstrumentChartIntervalSelector';
import { InstrumentLightweightChartContainer } from '@/features/charts/InstrumentLightweightChartContainer';
import { LightweightChartContainerScrollView } from '@/features/charts/LightweightChartContainerScrollView';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { InstrumentMarketStatusIcon } from '@/features/instruments/MarketStatusIcon';
import { useInstrumentDetailsOpener } from '../details/useInstrumentDetailsOpener';
import type { InstrumentScreenParams } from '../instrumentScreen';
import { TradingNoticesList } from '../notices/TradingNoticesList';
import { CfdInstrumentHeader } from './CfdInstrumentHeader';
import { CfdInstrumentDeviation, InstrumentHeader } from './InstrumentHeader';
import { setShowMarketStatusInInstrumentScreenHeader, useInstrumentScreenId } from './instrumentScreenStore';
import { InstrumentSections } from './InstrumentSections';
import { InstrumentCfdPositionsLayoutAnimationTrigger, InstrumentPendingOrdersLayoutAnimationTrigger } from './layoutAnimationTriggers';
import { TradableInstrumentPlug } from './TradableInstrumentPlug';
import { TradeButtonsRow, useInstrumentButtonsKind, useTradeButtons } from './TradeButtons';
import { useHideAppFooterSeparator } from './useHideAppFooterSeparator';
import { useInstrumentScreenIsInTwoColumnLayout } from './useInstrumentScreenIsInTwoColumnLayout';
import { useIsRootInAdvancedHomeLayout } from './useIsRootInAdvancedHomeLayout';

/**
 * The instrument travels apart from the rest, so each layout can split it off and hand the
 * remaining options to useTradeButtons as they are.
 */
type Props = Pick<InstrumentScreenParams, 'mode' | 'sourceUI' | 'searchTrackingEvents'> & { instrument: Instrument };

export function InstrumentScreenContent(props: Props) {
  // Each layout is a component of its own with its own hooks. When the page crosses from one
  // column to two, React unmounts one and mounts the other, so the scroll position, measured
  // heights and shadow start afresh.
  if (useInstrumentScreenIsInTwoColumnLayout()) return <WideInstrumentContent {...props} />;
  // This goes by the instrument's own category, whereas useInstrumentButtonsKind goes by the
  // category of the account.
  return props.instrument.category === 'CFD' ? <CfdInstrumentContent {...props} /> : <EquityInstrumentContent {...props} />;
}

function Facts({ instrument, sourceUI }: Pick<Props, 'instrument' | 'sourceUI'>) {
  // False while the screen is still coming in. Until it turns true the two layout animation
  // triggers are disabled and InstrumentSections draws no more than its first four sections.
  const hasCome = useIsAfterInitialInteractions();
  const { ticker, category } = instrument;
  return (
    <CoreView gap={30}>
      {category === 'CFD' && <InstrumentCfdPositionsLayoutAnimationTrigger ticker={ticker} enabled={hasCome} />}
      <InstrumentPendingOrdersLayoutAnimationTrigger ticker={ticker} enabled={hasCome} />
      {category === 'CFD' && <TradingNoticesList ticker={ticker} gap={InstrumentScreenPaddingHorizontal} />}
      <InstrumentSections instrument={instrument} sourceUI={sourceUI} screenTransitionFinished={hasCome} />
    </CoreView>
  );
}

/** The screen's own header takes the name once it has scrolled away. */
function useNameInHeader() {
  const screenId = useInstrumentScreenId();
  // Infinity until the name has been measured: no offset reaches it, so the header can't take the
  // name too early. A ref is enough, because the value is read at the next scroll event and needs
  // no new render.
  const nameEnd = useRef(Infinity);
  // Another instrument's page begins at its top.
  useEffect(() => setShowMarketStatusInInstrumentScreenHeader(screenId, false), [screenId]);
  // With a name at y 20 and 30 high the end is 50: an offset of 49 leaves the header empty, 50
  // fills it, and scrolling back empties it again.
  const onScroll: CoreScrollViewProps['onScroll'] = ({ nativeEvent }) =>
    setShowMarketStatusInInstrumentScreenHeader(screenId, nativeEvent.contentOffset.y >= nameEnd.current);
  // Layout gives y from the parent's top, so the sum can be compared with the scroll offset only
  // if that parent starts where the scrolled content starts.
  const onNameLayout: CoreViewProps['onLayout'] = ({ nativeEvent: { layout } }) => void (nameEnd.current = layout.y + layout.height);
  return { onScroll, onNameLayout };
}

/** Its large chart may stand beside the page. */
function Chart({ ticker, height }: { ticker: string; height?: number }) {
  // While hidden, the container stays mounted and is told so through chartHidden; only the
  // interval selector is left out.
  const isHidden = useIsRootInAdvancedHomeLayout();
  return (
    <>
      <InstrumentLightweightChartContainer ticker={ticker} height={height} chartHidden={isHidden} />
      {!isHidden && <InstrumentChartIntervalSelector ticker={ticker} />}
    </>
  );
}

function EquityInstrumentContent({ instrument, ...options }: Props) {
  const buttons = useTradeButtons(instrument, options);
  const { onScroll, onNameLayout } = useNameInHeader();
  const isInModal = useIsInModal();
  // Must run on every render, so the condition goes in as an argument. Without buttons, or in a
  // modal, it is false.
  useHideAppFooterSeparator(!!buttons && !isInModal);
  return (
    <LightweightChartContainerScrollView bottomActionsProps={buttons} onScroll={onScroll}>
      <InstrumentHeader instrument={instrument} onNameLayout={onNameLayout} />
      <Chart ticker={instrument.ticker} />
      <TradableInstrumentPlug instrument={instrument} marginTop={20} marginHorizontal={InstrumentScreenPaddingHorizontal} />
      <CoreView marginTop={30}>
        <Facts instrument={instrument} sourceUI={options.sourceUI} />
      </CoreView>
    </LightweightChartContainerScrollView>
  );
}

/** Its name leads to what there is to know of it: margin, interest, trading hours and documents. */
function CfdInstrumentHeaderTitle({ instrument, onLayout }: { instrument: Instrument; onLayout?: CoreViewProps['onLayout'] }) {
  // A press starts the opening, and isLoading then puts a loader in place of the info icon until
  // the details are ready.
  const details = useInstrumentDetailsOpener(instrument.ticker);
  return (
    <CoreView onLayout={onLayout} paddingHorizontal={InstrumentScreenPaddingHorizontal}>
      <CoreRow justifyContent="center" gap={8} minHeight={30} onPress={details.open} testID="instrument-header">
        <CoreText.Subheading plain role="heading" aria-level={1} lineHeight={30} weight={400} textAlign="center" flexShrink={1}>
          {instrument.fullName}
        </CoreText.Subheading>
        {instrument.tradable && <InstrumentMarketStatusIcon ticker={instrument.ticker} />}
        {details.isLoading ? <Loader flex="unset" indicatorSize="small" /> : <Icon name="info-small" size={16} color="altIcon" />}
      </CoreRow>
      <CfdInstrumentDeviation instrument={instrument} />
    </CoreView>
  );
}

/** The scroll view's own first child is its reload button. */
const STICKY = [3];

/** The two prices stay in view. */
function CfdInstrumentContent({ instrument, ...options }: Props) {
  const { ticker } = instrument;
  // When true, the two prices in CfdInstrumentHeader serve for trading and the bar at the foot
  // gets no buttons. In any other mode or kind the plain header and the bar are used instead.
  const isTraded = useInstrumentButtonsKind(instrument) === 'trading' && options.mode === 'trading';
  const buttons = useTradeButtons(instrument, options);
  const { onScroll, onNameLayout } = useNameInHeader();
  const [hasShadow, setHasShadow] = useState(false);
  // The bottom edge of the chart, which is where the price header begins. Infinity until it is
  // measured, so there is no shadow before that.
  const [headerTop, setHeaderTop] = useState(Infinity);
  // STICKY counts children: the reload button is 0, the title 1, the chart 2 and the prices 3. A
  // child added or taken away above the prices has to change that index too, or something else
  // will stick.
  return (
    <LightweightChartContainerScrollView
      stickyHeaderIndices={isTraded ? STICKY : undefined}
      bottomActionsProps={isTraded ? undefined : buttons}
      onScroll={(event) => {
        // This handler takes the only onScroll slot, so it has to pass the event on, or the name
        // would never reach the screen's header.
        onScroll?.(event);
        // Strictly greater: with the chart ending at 470, the price header only just touches the
        // top at 470 and gets its shadow from 471, when content begins to pass beneath it.
        setHasShadow(event.nativeEvent.contentOffset.y > headerTop);
      }}
    >
      {isTraded ? (
        <CfdInstrumentHeaderTitle instrument={instrument} onLayout={onNameLayout} />
      ) : (
        <InstrumentHeader instrument={instrument} onNameLayout={onNameLayout} />
      )}
      <CoreView onLayout={({ nativeEvent: { layout } }) => setHeaderTop(layout.y + layout.height)}>
        <Chart ticker={ticker} />
      </CoreView>
      <CoreView>{isTraded && <CfdInstrumentHeader instrument={instrument} sourceUI={options.sourceUI} hasShadow={hasShadow} />}</CoreView>
      <TradableInstrumentPlug instrument={instrument} marginTop={10} marginHorizontal={InstrumentScreenPaddingHorizontal} />
      <CoreView marginTop={20}>
        <Facts instrument={instrument} sourceUI={options.sourceUI} />
      </CoreView>
    </LightweightChartContainerScrollView>
  );
}

/**
 * The right column keeps this width, and the left one takes whatever remains.
 */
const FACTS_WIDTH = 390;
/** Of the left column without the plot. */
const HEIGHT_BESIDE_PLOT = 350;

/** The chart stays, the facts scroll. */
function WideInstrumentContent({ instrument, ...options }: Props) {
  const { ticker } = instrument;
  // Sets the height of the chart: a container of 900 leaves 900 - 350 = 550, while one of 500
  // would leave 150 and gets the minimum of 200.
  const { height } = useContainerDimensions();
  // The flag in the store outlives a layout. A narrow page that was scrolled and then widened may
  // have left it on, hence the reset on mounting.
  const screenId = useInstrumentScreenId();
  // The name stays in view here.
  useEffect(() => setShowMarketStatusInInstrumentScreenHeader(screenId, false), [screenId]);
  const buttons = useTradeButtons(instrument, options);
  // Equities come through this layout as well, so the category is tested here, which
  // CfdInstrumentContent needn't do. For a traded CFD the buttons are worked out but not drawn,
  // since hooks can't be skipped.
  const isTradedCfd = useInstrumentButtonsKind(instrument) === 'trading' && options.mode === 'trading' && instrument.category === 'CFD';
  return (
    <CoreView flex={1} flexDirection="row">
      <LightweightChartContainerScrollView flex={1}>
        {isTradedCfd ? (
          <>
            <CfdInstrumentHeaderTitle instrument={instrument} />
            <CfdInstrumentHeader instrument={instrument} sourceUI={options.sourceUI} hasShadow={false} />
          </>
        ) : (
          <>
            <InstrumentHeader instrument={instrument} />
            {buttons && (
              <CoreView marginTop={20} paddingHorizontal={InstrumentScreenPaddingHorizontal}>
                <TradeButtonsRow {...buttons} />
              </CoreView>
            )}
          </>
        )}
        <Chart ticker={ticker} height={Math.max(200, height - HEIGHT_BESIDE_PLOT)} />
      </LightweightChartContainerScrollView>
      <CoreScrollView flex="unset" style={{ width: FACTS_WIDTH }}>
        <TradableInstrumentPlug instrument={instrument} marginBottom={20} marginHorizontal={InstrumentScreenPaddingHorizontal} />
        <Facts instrument={instrument} sourceUI={options.sourceUI} />
      </CoreScrollView>
    </CoreView>
  );
}
