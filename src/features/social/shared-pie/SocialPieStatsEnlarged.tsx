/*
 * Shows the views and copies of a pie under a heading, as two columns with a caption above each
 * compact number.
 */
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';

/** How many have looked at a pie, and how many have copied it. */
export function SocialPieStatsEnlarged({ views, copies }: { views: number; copies: number }) {
  const translate = useTranslate();
  const format = useNumberFormatter('compact');
  // Both columns have flex 1 and so stay equally wide whatever the length of their captions. The
  // translated caption is the React key, which means the two texts must differ in every language.
  // A count of 0 is shown like any other.
  return (
    <CoreView testID="pie-stats">
      <GroupHeader size="xl" title={translate('social.pie.stats')} />
      <CoreView flexDirection="row" marginHorizontal={20}>
        {[
          { caption: translate('social.pie.stats.views'), value: views },
          { caption: translate('social.pie.stats.copiers'), value: copies },
        ].map(({ caption, value }) => (
          <CoreView key={caption} flex={1}>
            <CoreText.Caption lineHeight="compact">{caption}</CoreText.Caption>
            <CoreText.Subheading plain monospacedDigits lineHeight="compact">
              {format(value)}
            </CoreText.Subheading>
          </CoreView>
        ))}
      </CoreView>
    </CoreView>
  );
}
