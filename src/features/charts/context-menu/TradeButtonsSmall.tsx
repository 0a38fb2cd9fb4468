import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';

type Props = { ticker: string; onPress: (direction: TradingDirection) => void };

/** Sell and buy, with what they trade between them. */
export function TradeButtonsSmall({ ticker, onPress }: Props) {
  return (
    <CoreRow justifyContent="center" gap={5}>
      <TradeDirectionButton direction="sell" onPress={onPress} />
      <TradeDirectionButton direction="buy" onPress={onPress} />
      <CoreView
        position="absolute"
        width={34}
        height={34}
        alignItems="center"
        justifyContent="center"
        borderRadius={10}
        backgroundColor="mainBackground"
        pointerEvents="none"
      >
        <InstrumentAvatar ticker={ticker} size={30} />
      </CoreView>
    </CoreRow>
  );
}

function TradeDirectionButton({ direction, onPress }: { direction: TradingDirection; onPress: Props['onPress'] }) {
  const translate = useTranslate();
  const outerCorners =
    direction === 'sell'
      ? { borderTopLeftRadius: 10, borderBottomLeftRadius: 10 }
      : { borderTopRightRadius: 10, borderBottomRightRadius: 10 };
  return (
    <CoreView
      flex={1}
      height={40}
      alignItems="center"
      justifyContent="center"
      backgroundColor="brandBackground"
      {...outerCorners}
      noPressFeedback
      onPress={() => onPress(direction)}
      testID={`trade-button-${direction}`}
    >
      <CoreText.ContentTitle fontSize={15} color="white" lineHeight="compact">
        {translate(direction === 'sell' ? 'BuySellView.sell' : 'BuySellView.buy')}
      </CoreText.ContentTitle>
    </CoreView>
  );
}
