/*
 * Draws a sell and a buy button as one bar, with the instrument's avatar laid over it. Both report
 * their direction through the same onPress. Where selling isn't possible, buy fills the row and
 * the avatar moves to its left end.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';

type Props = { ticker: string; canSell: boolean; onPress: (direction: TradingDirection) => void };

/**
 * Rounds the outer ends alone: sides that meet get 0, so two buttons look like one. Without sell,
 * buy is rounded on both sides.
 */
const CORNER = 10;

/** Sell and buy, with what they trade between them. */
export function TradeButtonsSmall({ ticker, canSell, onPress }: Props) {
  // The avatar comes last to lie on top, and takes no touches, so a press on it reaches the button
  // beneath. With no left value the row centres it; the 3 matches half of what a 40 high button
  // leaves around a 34 high box.
  return (
    <CoreRow justifyContent="center" gap={5}>
      {canSell && <TradeDirectionButton direction="sell" onPress={onPress} leftCorners={CORNER} rightCorners={0} />}
      <TradeDirectionButton direction="buy" onPress={onPress} leftCorners={canSell ? 0 : CORNER} rightCorners={CORNER} />
      <CoreView
        position="absolute"
        left={canSell ? undefined : 3}
        width={34}
        height={34}
        alignItems="center"
        justifyContent="center"
        borderRadius={CORNER}
        backgroundColor="mainBackground"
        pointerEvents="none"
      >
        <InstrumentAvatar ticker={ticker} size={30} />
      </CoreView>
    </CoreRow>
  );
}

type ButtonProps = Pick<Props, 'onPress'> & { direction: TradingDirection; leftCorners: number; rightCorners: number };

function TradeDirectionButton({ direction, onPress, leftCorners, rightCorners }: ButtonProps) {
  const translate = useTranslate();
  return (
    <CoreView
      flex={1}
      height={40}
      alignItems="center"
      justifyContent="center"
      backgroundColor="brand"
      borderTopLeftRadius={leftCorners}
      borderBottomLeftRadius={leftCorners}
      borderTopRightRadius={rightCorners}
      borderBottomRightRadius={rightCorners}
      noPressFeedback
      onPress={() => onPress(direction)}
      testID={`trade-button-${direction}`}
    >
      <CoreText.ContentTitle fontSize={15} color="invertedText" lineHeight="compact">
        {translate(direction === 'sell' ? 'BuySellView.sell' : 'BuySellView.buy')}
      </CoreText.ContentTitle>
    </CoreView>
  );
}
