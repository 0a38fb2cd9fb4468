/*
 * Lays out the instrument page in one of three ways: two columns where the page is wide, otherwise
 * a single column for CFDs or for equities. All three build on the same chart, interval selector
 * and block of facts, and differ in where the name, the price and the trade buttons stand. The
 * single columns report their scroll offset to the screen's header through a shared handler, while
 * the wide one switches that off. The CFD column also measures itself in order to pin its price
 * row.
 */
import { useEffect, useState } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import type { CoreScrollViewProps } from '@/core/ui/CoreScrollView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { InstrumentChartIntervalSelector } from '@/features/charts/InstrumentChartIntervalSelector';
import { InstrumentLightweightChartContainer } from '@/features/charts/InstrumentLightweightChartContainer';
import { LightweightChartContainerScrollView } from '@/features/charts/LightweightChartContainerScrollView';
import { useAdvancedChartOnRotation } from '@/features/charts/useAdvancedChartOnRotation';
import type { Instrument } from '../instrument';
import { setShowMarketStatusInInstrumentScreenHeader, useInstrumentScreenId } from '../instrumentScreenStore';
import { InstrumentScreenPaddingHorizontal } from '../instrumentSections';
import { TradingNoticesList } from '../notices/TradingNoticesList';
import { CfdInstrumentHeader } from './CfdInstrumentHeader';
import { CfdInstrumentDeviation, InstrumentHeader } from './InstrumentHeader';
import { InstrumentSections } from './InstrumentSections';
import { TradeButtonsRow, useInstrumentButtonsKind, useTradeButtons } from './TradeButtons';
import { useInstrumentScreenIsInTwoColumnLayout } from './useInstrumentScreenIsInTwoColumnLayout';

type Props = { instrument: Instrument; sourceUI: string };

/**
 * Width is decided before category, so a CFD on a wide page gets the two columns as well. Crossing
 * the threshold mounts another component, and what the former one kept in state, such as the
 * measured header position, starts anew.
 */
export function InstrumentScreenContent(props: Props) {
  // Called above the choice of layout, so that it survives a change from one to another.
  useAdvancedChartOnRotation(props.instrument);
  if (useInstrumentScreenIsInTwoColumnLayout()) return <WideInstrumentContent {...props} />;
  return props.instrument.category === 'CFD' ? <CfdInstrumentContent {...props} /> : <EquityInstrumentContent {...props} />;
}

/**
 * The notices stand above the sections and are for CFDs only. The category is checked here, which
 * lets every layout use the block as it is.
 */
function Facts({ instrument }: { instrument: Instrument }) {
  const hasCome = useIsAfterInitialInteractions();
  return (
    <CoreView gap={30}>
      {instrument.category === 'CFD' && <TradingNoticesList ticker={instrument.ticker} gap={InstrumentScreenPaddingHorizontal} />}
      <InstrumentSections instrument={instrument} screenTransitionFinished={hasCome} />
    </CoreView>
  );
}

/** The screen's own header takes the name once it has scrolled away. */
function useNameInHeader(): NonNullable<CoreScrollViewProps['onScroll']> {
  // The id ties the flag to this screen, so that another instrument screen in the stack keeps its
  // own. An offset of 40 leaves the flag false and 41 sets it.
  const screenId = useInstrumentScreenId();
  return ({ nativeEvent }) => setShowMarketStatusInInstrumentScreenHeader(screenId, nativeEvent.contentOffset.y > 40);
}

/**
 * The hooks inside the props run on every render, since nothing returns before them. Keep it so if
 * a condition is added.
 */
function EquityInstrumentContent({ instrument, sourceUI }: Props) {
  const { ticker } = instrument;
  return (
    <LightweightChartContainerScrollView
      bottomActionsProps={useTradeButtons(instrument, sourceUI)}
      onScroll={useNameInHeader()}
      contentContainerStyle={{ paddingBottom: 20 }}
    >
      <InstrumentHeader instrument={instrument} />
      <InstrumentLightweightChartContainer ticker={ticker} />
      <InstrumentChartIntervalSelector ticker={ticker} />
      <CoreView marginTop={30}>
        <Facts instrument={instrument} />
      </CoreView>
    </LightweightChartContainerScrollView>
  );
}

/**
 * Shows the change but no price. Both CFD layouts put it on top, so it holds nothing that depends
 * on the buttons.
 */
const CfdInstrumentHeaderTitle = ({ instrument }: { instrument: Instrument }) => (
  <CoreView paddingHorizontal={InstrumentScreenPaddingHorizontal}>
    <CoreText.Subheading plain role="heading" lineHeight={30} weight={400} textAlign="center">
      {instrument.fullName}
    </CoreText.Subheading>
    <CfdInstrumentDeviation instrument={instrument} />
  </CoreView>
);

/** The scroll view's own first child is its reload button. */
const STICKY = [4];

/** The two prices stay in view. */
function CfdInstrumentContent({ instrument, sourceUI }: Props) {
  const { ticker } = instrument;
  // Decides where the buttons go: into the pinned row within the page when the instrument can be
  // traded, otherwise into the actions at the bottom. They are never in both places.
  const isTraded = useInstrumentButtonsKind(instrument) === 'trading';
  const buttons = useTradeButtons(instrument, sourceUI);
  const showNameInHeader = useNameInHeader();
  const [hasShadow, setHasShadow] = useState(false);
  // Infinity until the layout is measured, since no offset exceeds it and the shadow can't show
  // too early.
  const [headerTop, setHeaderTop] = useState(Infinity);
  // The sticky index counts the reload button as 0, the title as 1, the chart as 2, the interval
  // selector as 3 and the price row as 4. Adding, removing or moving a child above that row means
  // changing the index. The row's wrapper is drawn even when it is empty, which keeps the count
  // the same in both cases.
  return (
    <LightweightChartContainerScrollView
      stickyHeaderIndices={isTraded ? STICKY : undefined}
      bottomActionsProps={isTraded ? undefined : buttons}
      onScroll={(event) => {
        // The scroll view takes one handler, so both uses of the offset are served from here.
        showNameInHeader(event);
        // The bottom edge of the interval selector is where the price row begins to stick. With
        // the selector at 500 and 40 high, the shadow appears once the offset passes 540.
        setHasShadow(event.nativeEvent.contentOffset.y > headerTop);
      }}
      contentContainerStyle={{ paddingBottom: 20 }}
    >
      <CfdInstrumentHeaderTitle instrument={instrument} />
      <InstrumentLightweightChartContainer ticker={ticker} />
      <CoreView onLayout={({ nativeEvent: { layout } }) => setHeaderTop(layout.y + layout.height)}>
        <InstrumentChartIntervalSelector ticker={ticker} />
      </CoreView>
      <CoreView>{isTraded && <CfdInstrumentHeader instrument={instrument} sourceUI={sourceUI} hasShadow={hasShadow} />}</CoreView>
      <CoreView marginTop={20}>
        <Facts instrument={instrument} />
      </CoreView>
    </LightweightChartContainerScrollView>
  );
}

/**
 * The facts keep this width and the chart's column takes whatever remains.
 */
const FACTS_WIDTH = 390;
/** Of the left column without the plot. */
const HEIGHT_BESIDE_PLOT = 350;

/** The chart stays, the facts scroll. */
function WideInstrumentContent({ instrument, sourceUI }: Props) {
  const { ticker } = instrument;
  // The plot gets what the container's height leaves. At 900 it is 900 - 350 = 550 high, while at
  // 500 the remaining 150 is raised to the minimum of 200, and the column scrolls.
  const { height } = useContainerDimensions();
  const screenId = useInstrumentScreenId();
  // The name stays in view here.
  useEffect(() => setShowMarketStatusInInstrumentScreenHeader(screenId, false), [screenId]);
  // Nothing is passed as bottom actions in this layout. The buttons stand in a row under the
  // header, and the row is left out when there are none.
  const buttons = useTradeButtons(instrument, sourceUI);
  // Both conditions matter. An instrument of another category has its price in the ordinary
  // header, and a CFD that can't be traded has no price buttons, so it gets that header too.
  const isTradedCfd = useInstrumentButtonsKind(instrument) === 'trading' && instrument.category === 'CFD';
  return (
    <CoreView flex={1} flexDirection="row">
      <LightweightChartContainerScrollView flex={1} contentContainerStyle={{ paddingBottom: 20 }}>
        {isTradedCfd ? (
          <>
            <CfdInstrumentHeaderTitle instrument={instrument} />
            <CfdInstrumentHeader instrument={instrument} sourceUI={sourceUI} hasShadow={false} />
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
        <InstrumentLightweightChartContainer ticker={ticker} height={Math.max(200, height - HEIGHT_BESIDE_PLOT)} />
        <InstrumentChartIntervalSelector ticker={ticker} />
      </LightweightChartContainerScrollView>
      <CoreScrollView flex="unset" style={{ width: FACTS_WIDTH }} contentContainerStyle={{ paddingBottom: 20 }}>
        <Facts instrument={instrument} />
      </CoreScrollView>
    </CoreView>
  );
}
