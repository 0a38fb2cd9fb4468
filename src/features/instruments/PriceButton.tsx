/*
 * Draws a rounded button with a name above a price, or a loader in place of both. It places no
 * order itself: `onPress` is attached in every state, loading and faded included, so the caller
 * decides what a press means then.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { Loader } from '@/core/ui/Loader';
import { useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { Dash } from '@/core/util/symbols';

/** Of its two lines. */
const LINES_HEIGHT = 38;

/**
 * These three go on to the outer view as they are.
 */
type Props = Pick<CoreViewProps, 'style' | 'testID' | 'aria-label'> & {
  direction: TradingDirection;
  /** What the direction trades at. */
  price: string | undefined;
  /** In place of the direction's name. */
  label?: string;
  /**
   * Before the size of the font is taken into account.
   */
  height: number;
  /**
   * Swaps just the content: the height doesn't depend on it, so the layout stays where it is.
   */
  isLoading: boolean;
  /** Its press says what is missing. */
  isFaded?: boolean;
  onPress: () => void;
};

/** Sells or buys at the price that stands on it. */
export function PriceButton({ direction, price, label, height: usualHeight, isLoading, isFaded, onPress, ...props }: Props) {
  const translate = useTranslate();
  const { text2, invertedText } = useColors();
  // The corner radius is half of this result and not of the height passed in, so the ends stay
  // round when the text needs more room.
  const height = useHeightWithText(usualHeight, LINES_HEIGHT);
  // Goes with the background, which the same flag picks below: the two have to change as a pair.
  const color = isFaded ? text2 : invertedText;
  // Without a price a dash stands in its place, and the button can still be pressed.
  return (
    <CoreView
      flex={1}
      height={height}
      borderRadius={height / 2}
      paddingHorizontal={12}
      alignItems="center"
      justifyContent="center"
      backgroundColor={isFaded ? 'highlightNeutral' : 'brand'}
      aria-busy={isLoading}
      onPress={onPress}
      {...props}
    >
      {isLoading ? (
        <Loader flex="unset" indicatorSize="small" />
      ) : (
        <>
          <CoreText.CaptionStrong plain color={color} lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit>
            {label ?? translate(`BuySellView.${direction}`)}
          </CoreText.CaptionStrong>
          <ValueText Text={CoreText.ContentTitle} color={color} lineHeight="compact" monospacedDigits testID={`cfd-price-${direction}`}>
            {price ?? Dash}
          </ValueText>
        </>
      )}
    </CoreView>
  );
}
