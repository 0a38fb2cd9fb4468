import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';

type Props = { selectedDirection: TradingDirection; onPress: (direction: TradingDirection) => void };

/** Whose price counts: that of a customer who sells, or of one who buys. */
export function PriceAlertTradingDirectionSwitch({ selectedDirection, onPress }: Props) {
  const translate = useTranslate();
  const colors = useColors();
  const tints = { sell: colors.negative, buy: colors.positive };
  return (
    <CoreView
      role="radiogroup"
      alignSelf="center"
      flexDirection="row"
      marginTop={10}
      padding={3}
      borderRadius={18}
      backgroundColor="altBackground"
    >
      {(['sell', 'buy'] as const).map((direction) => {
        const isSelected = direction === selectedDirection;
        return (
          <CoreView
            key={direction}
            role="radio"
            aria-checked={isSelected}
            height={30}
            minWidth={72}
            paddingHorizontal={14}
            borderRadius={15}
            alignItems="center"
            justifyContent="center"
            backgroundColor={isSelected ? tints[direction] : undefined}
            noPressFeedback
            onPress={() => onPress(direction)}
            testID={`price-alert-direction-${direction}`}
          >
            <CoreText.DescriptionStrong color={isSelected ? 'white' : 'text1'} lineHeight="compact">
              {translate(`BuySellView.${direction}`)}
            </CoreText.DescriptionStrong>
          </CoreView>
        );
      })}
    </CoreView>
  );
}
