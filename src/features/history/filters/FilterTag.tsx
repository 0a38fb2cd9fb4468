import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { Tag, type TagProps } from '@/core/ui/Tag';
import { useColors } from '@/core/ui/theme';

const FilterText = (props: CoreTextProps) => <CoreText.DescriptionStrong {...props} maxWidth={200} />;

function Master(props: TagProps) {
  const { altBackground, invertedBackground, invertedText, text1 } = useColors();
  return (
    <Tag.Master
      borderRadius={12}
      backgroundColor={altBackground}
      textColor={text1}
      selectedBackgroundColor={invertedBackground}
      selectedTextColor={invertedText}
      TextComponent={FilterText}
      {...props}
    />
  );
}

function Arrow(props: TagProps) {
  const { invertedText, text2 } = useColors();
  return (
    <Master
      rightIcon="direction-direction-down-thickness-default"
      rightIconColor={text2}
      selectedRightIconColor={invertedText}
      {...props}
    />
  );
}

/** Says what is chosen; a press changes it. */
export const FilterTag = { Master, Arrow };
