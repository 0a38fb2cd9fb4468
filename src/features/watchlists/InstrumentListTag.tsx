/*
 * Draws a list's name as a selectable tag, with an optional emoji to its left in a colour derived
 * from that emoji. The caller's selection, press handler and spacing pass straight through to the
 * tag.
 */
import { useSignColor } from '@/core/ui/Avatar';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { Tag, type TagProps } from '@/core/ui/Tag';
import { useColors } from '@/core/ui/theme';

/**
 * Defined outside the component so that its identity is stable and React doesn't remount the text
 * on each render. The line height follows the spread, so callers can't change it and it stays
 * equal to the emoji's.
 */
const TagText = (props: CoreTextProps) => <CoreText.DescriptionStrong adjustsFontSizeToFit {...props} lineHeight={24} />;

type Props = Pick<
  TagProps,
  'selected' | 'onPress' | 'marginBottom' | 'marginVertical' | 'marginHorizontal' | 'spaceBetweenTextAndBorder' | 'style'
> & { text: string; emoji?: string };

/** A list among others, in a column or a menu. */
export function InstrumentListTag({ text, emoji, ...props }: Props) {
  const { text1, text2, altBackground, transparent } = useColors();
  const signColor = useSignColor(emoji);
  return (
    <Tag.Master
      text={text}
      TextComponent={TagText}
      textColor={text2}
      backgroundColor={transparent}
      selectedTextColor={text1}
      selectedBackgroundColor={altBackground}
      LeftContentComponent={
        emoji
          ? () => (
              <CoreText.DescriptionStrong plain lineHeight={24} color={signColor} aria-hidden>
                {emoji}
              </CoreText.DescriptionStrong>
            )
          : undefined
      }
      contentContainerStyle={{ justifyContent: 'flex-start' }}
      testID="instrument-list-tag"
      {...props}
    />
  );
}
