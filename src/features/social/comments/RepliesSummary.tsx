/*
 * Draws one pressable line that stands for a comment's replies: the avatar and name of one
 * replier, then the number of responses. It keeps no state and fetches nothing; the whole row
 * hands its press to the parent, which decides what opens.
 */
import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, type CoreViewProps } from '@/core/ui/CoreView';
import type { PressAction } from '@/core/ui/pressAction';
import { ProfileAvatar } from '../ProfileAvatar';

type Props = {
  /**
   * When undefined, the avatar, name and dot are left out and the count stands alone. A blocked
   * replier keeps an avatar, but without their picture, and neither name nor dot is drawn.
   */
  previewNestedCommentAuthorProfile: PublicProfile | undefined;
  /**
   * Picks the wording as well as the number: 2 takes the plural text, 1 the singular, and so would
   * 0.
   */
  responses: number;
  onPress: PressAction;
  containerStyle?: CoreViewProps['style'];
};

/** Who has answered a comment last, and how many have. */
export const RepliesSummary = memo(function RepliesSummary({
  previewNestedCommentAuthorProfile: replier,
  responses,
  onPress,
  containerStyle,
}: Props) {
  const translate = useTranslate();
  // On a narrow row the name shrinks and is cut to one line, while the count has a flexShrink of 0
  // and keeps its width.
  return (
    <CoreRow style={containerStyle} onPress={onPress} testID="replies-summary">
      {replier && <ProfileAvatar size={20} marginRight={8} avatarUrl={replier.isBlocked ? undefined : replier.avatarUrl} />}
      {replier && !replier.isBlocked && (
        <>
          <CoreText.DescriptionLight lineHeight="compact" numberOfLines={1} flexShrink={1}>
            <CoreText.DescriptionRegular
              plain
              lineHeight="inherited"
              color={replier.decorations?.includes('highlight') ? 'brand' : 'inherited'}
            >
              {`${replier.username} `}
            </CoreText.DescriptionRegular>
            {translate('social.comments.latest-replier')}
          </CoreText.DescriptionLight>
          <CoreText.DescriptionLight lineHeight="compact" color="text2" marginHorizontal={8}>
            ·
          </CoreText.DescriptionLight>
        </>
      )}
      <CoreText.DescriptionLight lineHeight="compact" underline textDecorationColor="underlineNeutral" flexShrink={0}>
        {translate(responses > 1 ? 'social.comments.replies-count.plural' : 'social.comments.replies-count.singular', {
          value: String(responses),
        })}
      </CoreText.DescriptionLight>
    </CoreRow>
  );
});
