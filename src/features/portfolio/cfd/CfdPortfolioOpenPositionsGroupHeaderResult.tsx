/*
 * Shows the summed result of one instrument's positions in the header of their group. The outer
 * component reads the result and the focus from hooks and hands both down as props, so that the
 * wrapper around the inner one can decide on updates. A press toggles the breakdown flyout for the
 * same ticker.
 */
import { useIsFocusedWithDeferredUnfocus, withShouldUpdateOnlyWhileFocused } from '@/core/layout/updateWhileFocused';
import { DeviationTextWithBgnEurConversion, useCfdResultCommonDeviationTextProps } from '@/core/ui/components/ResultText';
import { CoreText } from '@/core/ui/CoreText';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useTotalCfdPositionsPplForInstrument } from '@/store/account/positions';
import { cfdResultBreakdownFlyout } from '../cfdFlyouts';

/** What all positions of an instrument have gained or lost. Opens its parts. */
export const CfdPortfolioOpenPositionsGroupHeaderResult = ({ ticker }: { ticker: string }) => (
  <Content
    ticker={ticker}
    result={useTotalCfdPositionsPplForInstrument(ticker, useInstrument(ticker))}
    focused={useIsFocusedWithDeferredUnfocus(true)}
  />
);

const Content = withShouldUpdateOnlyWhileFocused(function CfdPortfolioOpenPositionsGroupHeaderResultContent({
  ticker,
  result,
}: {
  ticker: string;
  result: number | undefined;
  /**
   * Not read in the body; it is among the props for the sake of the wrapper.
   */
  focused: boolean;
}) {
  // The parameters are built by a function, and the type picks the instrument's view in the
  // flyout.
  const { toggle } = cfdResultBreakdownFlyout.useOpen(() => ({
    type: 'instrument',
    ticker,
    sourceUI: 'portfolio-position-group-header',
  }));
  return (
    <DeviationTextWithBgnEurConversion
      {...useCfdResultCommonDeviationTextProps()}
      newValue={result}
      TextComponent={CoreText.ContentStrong}
      textProps={{ lineHeight: 18, numberOfLines: 1, adjustsFontSizeToFit: true, testID: 'position-group-result' }}
      onPress={toggle}
    />
  );
});
