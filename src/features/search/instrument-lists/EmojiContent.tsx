/*
 * Draws a list's emoji in the middle of a box of fixed size, hidden from screen readers.
 */
import { useSignColor } from '@/core/ui/Avatar';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

export const EmojiContentSize = 60;

/**
 * The two rounded sizes are circles, their radius being half the side (50 and 25, 40 and 20); the
 * others are squares with soft corners.
 */
const sizes = {
  large: { side: EmojiContentSize, fontSize: 28, borderRadius: 20 },
  mediumLargeRounded: { side: 50, fontSize: 24, borderRadius: 25 },
  mediumRounded: { side: 40, fontSize: 20, borderRadius: 20 },
  small: { side: 32, fontSize: 14, borderRadius: 10 },
};

type Props = { emoji: string | undefined; size?: keyof typeof sizes; transparent?: boolean };

/** The picture of a list that the service composes. */
export function EmojiContent({ emoji, size = 'large', transparent }: Props) {
  // The line height equals the side and font scaling is off, so a larger system font does not push
  // the emoji out of its box.
  const { side, fontSize, borderRadius } = sizes[size];
  return (
    <CoreView
      aria-hidden
      width={side}
      height={side}
      borderRadius={borderRadius}
      alignItems="center"
      justifyContent="center"
      backgroundColor={transparent ? undefined : 'altBackground'}
    >
      <CoreText.Master plain fontSize={fontSize} lineHeight={side} color={useSignColor(emoji)} allowFontScaling={false}>
        {emoji}
      </CoreText.Master>
    </CoreView>
  );
}
