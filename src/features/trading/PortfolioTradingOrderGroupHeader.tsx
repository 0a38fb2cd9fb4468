import { type ComponentType, memo } from 'react';
import { useIsDetached } from '@/core/layout/layoutContexts';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { Skeleton } from '@/core/ui/Skeleton';
import { Dash } from '@/core/util/symbols';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { CfdTradingOrderDeviationArrow } from '@/features/instruments/CfdTradingOrderDeviationArrow';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { EquityPortfolioInvestmentFullNameText } from '@/features/instruments/investmentTexts';

export const PortfolioTradingOrderGroupHeaderHeight = 60;

type Props = {
  ticker: string;
  Price: ComponentType<{ ticker: string }>;
  RightComponent?: ComponentType<{ ticker: string }>;
  openInstrumentSourceUI: string;
  disableInstrumentOpen?: boolean;
  testID?: string;
  instrumentNameTestID?: string;
};

/** Heads the positions or orders of one instrument. */
export const PortfolioTradingOrderGroupHeader = memo(function PortfolioTradingOrderGroupHeader({
  ticker,
  Price,
  RightComponent,
  openInstrumentSourceUI: sourceUI,
  disableInstrumentOpen,
  testID,
  instrumentNameTestID,
}: Props) {
  const behaviour = useIsDetached() ? 'reset' : 'push';
  const open = () => void instrumentScreen.open({ ticker, sourceUI, mode: 'trading', shouldShowEnjoyingTheApp: true }, { behaviour });
  return (
    <PressableCard
      flexDirection="row"
      alignItems="center"
      gap={10}
      minHeight={PortfolioTradingOrderGroupHeaderHeight}
      paddingHorizontal={20}
      paddingVertical={10}
      backgroundColor="mainBackground"
      hoverPressBaseColor="hover"
      onPress={disableInstrumentOpen ? undefined : open}
      testID={testID}
    >
      <InstrumentAvatarWithMarketStatus ticker={ticker} size={40} />
      <PressableCardTitle flex={1}>
        <EquityPortfolioInvestmentFullNameText ticker={ticker} testID={instrumentNameTestID} />
        <Price ticker={ticker} />
      </PressableCardTitle>
      {RightComponent && <RightComponent ticker={ticker} />}
    </PressableCard>
  );
});

function PriceText({ ticker }: { ticker: string }) {
  const format = useInstrumentPriceFormatter(useInstrument(ticker));
  const price = useInstrumentPrice(ticker);
  return (
    <CoreText.Caption plain monospacedDigits lineHeight={20} color="text2">
      {price ? format(price) : Dash}
    </CoreText.Caption>
  );
}

export const CfdPortfolioTradingOrderGroupHeaderPriceSkeleton = () => <Skeleton.Bone width={45} height={15} marginTop={2} />;

export function EquityPortfolioPendingOrdersHeaderPrice({ ticker }: { ticker: string }) {
  const instrument = useInstrument(ticker);
  const price = useInstrumentPrice(ticker);
  // An order may wait for what is no longer traded.
  const hasNone = !instrument || instrument.tradable === false;
  return (
    <CoreAnimations.FadeInOut
      minHeight={20}
      condition={!!price || hasNone}
      FalseComponent={CfdPortfolioTradingOrderGroupHeaderPriceSkeleton}
    >
      <PriceText ticker={ticker} />
    </CoreAnimations.FadeInOut>
  );
}

/** With the way that it has gone today. */
export const CfdPortfolioTradingOrderGroupHeaderPrice = ({ ticker }: { ticker: string }) => (
  <CoreRow gap={5}>
    <EquityPortfolioPendingOrdersHeaderPrice ticker={ticker} />
    <CfdTradingOrderDeviationArrow instrument={useInstrument(ticker)} iconContainerSize={10} />
  </CoreRow>
);
