/*
 * Draws one colour as a round radio button and reports a press with that colour. It holds no state
 * of its own: the parent says which swatch is selected, and so keeps the choice to a single one.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { cardColorBackgroundMap, useCardBorderColor } from '../card-picture/cardLook';
import type { CardColor } from '../cardSchemas';

type Props = { color: CardColor; selected: boolean; onSelect: (color: CardColor) => void };

export function ColorSwatch({ color, selected, onSelect }: Props) {
  const t = useTranslate();
  // Serves the outer ring and the edge of the inner circle. The ring is 3 wide inside a circle of
  // 50, leaving 44, so the inner 38 stands 3 clear of it all round. The tick turns black on white
  // and yellow, where a white one would hardly show.
  const borderColor = useCardBorderColor(color);
  return (
    <CoreView
      width={50}
      height={50}
      borderRadius={25}
      alignItems="center"
      justifyContent="center"
      backgroundColor="mainBackground"
      borderWidth={selected ? 3 : 0}
      borderColor={borderColor}
      onPress={() => onSelect(color)}
      role="radio"
      aria-checked={selected}
      aria-label={t(`cards.color.${color}`)}
      testID={`color-${color}`}
    >
      <CoreView
        width={38}
        height={38}
        borderRadius={19}
        alignItems="center"
        justifyContent="center"
        borderWidth={1}
        borderColor={borderColor}
        backgroundColor={cardColorBackgroundMap[color]}
      >
        {selected && <Icon name="tick" size={18} color={color === 'WHITE' || color === 'YELLOW' ? 'black' : 'white'} />}
      </CoreView>
    </CoreView>
  );
}
