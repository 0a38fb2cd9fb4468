/*
 * Shows the sell and buy prices of a CFD on two buttons, with the spread beneath. The live quote
 * feeds both prices and the spread, and a press on a button opens the trade ticket for its
 * direction. While that ticket is opening, the button shows itself as loading.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useInstrumentQuote } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { EdgeFade } from '@/core/ui/EdgeFade';
import { getShadowStyles } from '@/core/ui/getShadowStyles';
import { useTheme } from '@/core/ui/theme';
import type { Instrument } from '@/features/instruments/instrument';
import { getInstrumentPriceByTradingDirection } from '@/features/instruments/instrumentFacts';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { openTradeTicket } from '@/features/instruments/openTradeTicket';
import { PriceButton } from '@/features/instruments/PriceButton';
import { dismissKeyboard } from '@/platform/keyboard';
import { useIsTicketOpening } from './TradeButtons';

/**
 * Used as a minimum, so the header may grow beyond it. Padding of 12 twice, the buttons' 62 and
 * the gap of 6 make 92, which leaves 18 for the caption.
 */
export const CfdInstrumentHeaderHeight = 110;
const BUTTON_HEIGHT = 62;

type Props = { instrument: Instrument; sourceUI: string; hasShadow: boolean };

/** Both prices, on the buttons that trade at them. */
export function CfdInstrumentHeader({ instrument, sourceUI, hasShadow }: Props) {
  const theme = useTheme();
  const translate = useTranslate();
  const { ticker } = instrument;
  // Until a quote arrives the buttons stand without a price and the caption is empty, but the
  // layout keeps its minimum height.
  const quote = useInstrumentQuote(ticker);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  // Both hooks run on every render, in the same order, and the map below then looks up its
  // direction. Calling the hook inside the map would tie the hook order to the list.
  const isOpening = { sell: useIsTicketOpening('sell'), buy: useIsTicketOpening('buy') };
  // Without a shadow this is false, which React Native accepts as an empty style.
  const shadow = hasShadow && getShadowStyles({ theme, color: '#000000', opacity: 0.25, radius: 4 });
  const open = (direction: TradingDirection) => {
    // The keyboard goes first, so that it isn't left over the ticket.
    dismissKeyboard();
    // Nothing waits for the promise here; progress comes back through isOpening.
    void openTradeTicket(direction, ticker, `instrument-${sourceUI}`);
  };
  return (
    <CoreView minHeight={CfdInstrumentHeaderHeight} paddingHorizontal={10} paddingVertical={12} justifyContent="center" gap={6}>
      <EdgeFade color={theme.colors.mainBackground} towards="top" startLocation={0.13} top={0} left={0} right={0} bottom={-5} />
      <CoreView flexDirection="row" gap={10}>
        {(['sell', 'buy'] as const).map((direction) => (
          <PriceButton
            key={direction}
            direction={direction}
            price={quote ? formatPrice(getInstrumentPriceByTradingDirection(direction, quote)) : undefined}
            height={BUTTON_HEIGHT}
            isLoading={isOpening[direction]}
            style={shadow}
            onPress={() => open(direction)}
            testID={`trade-button-${direction}`}
          />
        ))}
      </CoreView>
      <CoreText.Caption plain textAlign="center" lineHeight="compact" monospacedDigits>
        {quote && translate('instrument.cfd.spread', { spread: formatPrice(quote.sell - quote.buy) })}
      </CoreText.Caption>
    </CoreView>
  );
}
