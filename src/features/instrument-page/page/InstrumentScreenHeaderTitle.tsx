/*
 * Draws the instrument's name, with its market status if it is tradable, in the bar above the
 * page. Whether it shows depends on a flag in the screen store that the page's layouts write while
 * scrolling.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useMarketStatusForInstrument } from '@/features/instruments/marketStatus';
import { MarketStatusIcon } from '@/features/instruments/MarketStatusIcon';
import { useInstrumentScreenShouldShowMarketStatusInHeader } from './instrumentScreenStore';

/** Empty until the name in the page has scrolled away. */
export function InstrumentScreenHeaderTitle({ ticker, useScreenContext }: ScreenProps<{ ticker: string }>) {
  const instrument = useInstrument(ticker);
  // Called before it is known whether there is an instrument, because hooks must run in the same
  // order on each render. The check for a missing one follows them.
  const status = useMarketStatusForInstrument(instrument);
  const isShown = useInstrumentScreenShouldShowMarketStatusInHeader(useScreenContext()[0].id);
  if (!isShown || !instrument) return null;
  return (
    <CoreRow justifyContent="center" gap={5}>
      {instrument.tradable && status && <MarketStatusIcon status={status} />}
      <CoreText.ContentTitle plain numberOfLines={1} flexShrink={1} lineHeight="compact" maxFontSizeMultiplier={MostFontScaleInBars}>
        {instrument.fullName}
      </CoreText.ContentTitle>
    </CoreRow>
  );
}
