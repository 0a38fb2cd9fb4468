import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useInstrumentQuote } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { EdgeFade } from '@/core/ui/EdgeFade';
import { getShadowStyles } from '@/core/ui/getShadowStyles';
import { Loader } from '@/core/ui/Loader';
import { useTheme } from '@/core/ui/theme';
import { Dash } from '@/core/util/symbols';
import { dismissKeyboard } from '@/platform/keyboard';
import type { Instrument } from '../instrument';
import { getInstrumentPriceByTradingDirection } from '../instrumentFacts';
import { useInstrumentPriceFormatter } from '../instrumentFormatters';
import { openTradeTicket } from '../openTradeTicket';
import { useIsTicketOpening } from './TradeButtons';

export const CfdInstrumentHeaderHeight = 110;
const BUTTON_HEIGHT = 62;

type Props = { instrument: Instrument; sourceUI: string; hasShadow: boolean };

/** Both prices, on the buttons that trade at them. */
export function CfdInstrumentHeader({ instrument, sourceUI, hasShadow }: Props) {
  const theme = useTheme();
  const translate = useTranslate();
  const { ticker } = instrument;
  const quote = useInstrumentQuote(ticker);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const shadow = hasShadow && getShadowStyles({ theme, color: '#000000', opacity: 0.25, radius: 4 });
  const open = (direction: TradingDirection) => {
    dismissKeyboard();
    void openTradeTicket(direction, ticker, `instrument-${sourceUI}`);
  };
  return (
    <CoreView height={CfdInstrumentHeaderHeight} paddingHorizontal={10} justifyContent="center" gap={6}>
      <EdgeFade color={theme.colors.mainBackground} towards="top" startLocation={0.13} top={0} left={0} right={0} bottom={-5} />
      <CoreView flexDirection="row" gap={10}>
        {(['sell', 'buy'] as const).map((direction) => (
          <PriceButton
            key={direction}
            direction={direction}
            price={quote ? formatPrice(getInstrumentPriceByTradingDirection(direction, quote)) : undefined}
            style={shadow}
            onPress={() => open(direction)}
          />
        ))}
      </CoreView>
      <CoreText.Caption plain textAlign="center" lineHeight="compact" monospacedDigits>
        {quote && translate('instrument.cfd.spread', { spread: formatPrice(quote.sell - quote.buy) })}
      </CoreText.Caption>
    </CoreView>
  );
}

type ButtonProps = {
  direction: TradingDirection;
  price: string | undefined;
  style: ReturnType<typeof getShadowStyles> | false;
  onPress: () => void;
};

function PriceButton({ direction, price, style, onPress }: ButtonProps) {
  const translate = useTranslate();
  const { brandBackground, white } = useTheme().colors;
  const isOpening = useIsTicketOpening(direction);
  return (
    <CoreView
      flex={1}
      height={BUTTON_HEIGHT}
      borderRadius={BUTTON_HEIGHT / 2}
      alignItems="center"
      justifyContent="center"
      backgroundColor={brandBackground}
      style={style}
      onPress={onPress}
      testID={`trade-button-${direction}`}
    >
      {isOpening ? (
        <Loader flex="unset" indicatorSize="small" />
      ) : (
        <>
          <CoreText.CaptionStrong plain color={white} lineHeight="compact">
            {translate(`BuySellView.${direction}`)}
          </CoreText.CaptionStrong>
          <CoreText.ContentTitle plain color={white} lineHeight="compact" monospacedDigits testID={`cfd-price-${direction}`}>
            {price ?? Dash}
          </CoreText.ContentTitle>
        </>
      )}
    </CoreView>
  );
}
