/*
 * Shows the number of comments on a pie and its preview comment as one block, which opens the
 * comments screen wherever it is pressed.
 */
import type { SocialPie } from '@/core/schemas/socialPies';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { socialPieCommentsScreen } from '../socialPieCommentsScreen';
import { CommentsCountHeader } from './CommentsCountHeader';
import { PreviewComment } from './PreviewComment';

/** Leads to all that is said of a pie. */
export function SocialPieCommentsPreview({ pie: { id, comments, previewComment } }: { pie: SocialPie }) {
  // The screen is opened for reading, so its input is not to take the focus.
  const open = socialPieCommentsScreen.useOpen({ commentsDomain: { type: 'pie', pieId: id }, shouldFocusInput: false });
  // A preview by a blocked author is left out, but the count and the way to the comments remain.
  return (
    <CoreView paddingHorizontal={20} paddingVertical={15} onPress={open} testID="social-pie-comments">
      <CoreRow minHeight={30}>
        <CommentsCountHeader comments={comments} containerStyle={{ flex: 1 }} />
        <Icon name="direction-forward" size={16} color="altIcon" />
      </CoreRow>
      {previewComment && !previewComment.author.isBlocked && (
        <PreviewComment comment={previewComment} avatarSize={30} commentTextNumberOfLines={3} marginTop={10} />
      )}
    </CoreView>
  );
}
