import { memo } from 'react';
import type { CoreTextProps } from '../CoreText';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps } from '../CoreView';
import { useColors } from '../theme';

/** Longer than this it takes as many lines as it needs. */
const LONGEST_LINE = 35;

type Props = {
  headerText: string;
  subtitleText?: string;
  onContainerLayout?: CoreViewProps['onLayout'];
  onTextLayout?: CoreTextProps['onLayout'];
};

export const QuestionHeader = memo(function QuestionHeader({ headerText, subtitleText, onContainerLayout, onTextLayout }: Props) {
  const { text1 } = useColors();
  const isLong = headerText.length > LONGEST_LINE;
  const title = { color: text1, textAlign: 'center', onLayout: onTextLayout, role: 'heading' } as const;
  return (
    <CoreView alignSelf="stretch" paddingHorizontal={20} paddingVertical={isLong ? 25 : 40} onLayout={onContainerLayout}>
      {isLong ? (
        <CoreText.ContentTitle {...title} weight={350}>
          {headerText}
        </CoreText.ContentTitle>
      ) : (
        <CoreText.Heading {...title} numberOfLines={1} adjustsFontSizeToFit>
          {headerText}
        </CoreText.Heading>
      )}
      {subtitleText !== undefined && (
        <CoreText.DescriptionLight textAlign="center" marginTop={10}>
          {subtitleText}
        </CoreText.DescriptionLight>
      )}
    </CoreView>
  );
});
