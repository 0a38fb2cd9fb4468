/*
 * Renders the translated comments title in a row and, when there are comments, adds their number
 * in compact form after a middle dot.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

export const CommentsCountHeaderStyles = StyleSheet.create({ mainContainer: { flexDirection: 'row' } });

export function CommentsCountHeader({ comments, containerStyle }: { comments?: number; containerStyle?: StyleProp<ViewStyle> }) {
  const translate = useTranslate();
  const format = useNumberFormatter('compact');
  // A missing count and a count of 0 both leave the title bare, since the test is for truthiness;
  // 12 adds " · 12".
  return (
    <CoreView style={[CommentsCountHeaderStyles.mainContainer, containerStyle]}>
      <CoreText.ContentTitle plain lineHeight="compact">
        {translate('social.pie.stats.comments') + (comments ? ` · ${format(comments)}` : '')}
      </CoreText.ContentTitle>
    </CoreView>
  );
}
