/*
 * Shows the comments on one pie below a header with its composition and the choice of order. The
 * list does not wait for the pie: if the store lacks it, it is fetched, and the composition joins
 * the header once its slices arrive. The order, and whether the list is narrowed to a target
 * comment, are held here and passed to both the header and the list, which keeps the two in step.
 */
import { useEffect, useMemo, useState } from 'react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { useGroup } from '@/core/centralStore/useGroup';
import type { SocialPieSlice } from '@/core/schemas/socialPies';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator, VerticalSeparator } from '@/core/ui/separators';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieSize } from '@/features/pies/pieSizes';
import { CommentsList } from '../comments/CommentsList';
import { CommentsListHeader, type CommentsOrder } from '../comments/CommentsListHeader';
import { getCommentsGroupId } from '../messageGroups';
import type { MessagesGroup } from '../messages/messagesSlice';
import { useMessagesGroup } from '../socialMessages';
import type { PieCommentsParams } from '../socialPieCommentsScreen';
import { convertSocialPieSliceToPieSliceWithPercentsOnly, getSocialPie, useSocialPie } from '../socialPies';
import { type WithSocialPies, EmptySocialPiesGroup, socialPiesSlice } from '../socialPiesSlice';
import { SocialTermsGuard } from '../terms/SocialTermsGuard';
import { HorizontalInstrumentMiniTileList } from './HorizontalInstrumentMiniTileList';

const SOURCE = 'pie-comments';

export function PieCommentsScreenContent({ commentsDomain, shouldFocusInput, targetCommentId, targetReplyId }: PieCommentsParams) {
  const { pieId } = commentsDomain;
  // Throws while rendering if the group under this id holds another kind of stream, so a mix-up of
  // ids shows at once instead of as a list of the wrong messages.
  checkStreamType(useMessagesGroup(getCommentsGroupId(commentsDomain)));
  useFetchMissingPie(pieId);
  const pie = useSocialPie(pieId);
  const [order, setOrder] = useState<CommentsOrder>('top');
  // Starts narrowed only when a target comment is given. The parameter is read at mount, so a
  // later change of it does not narrow the list again.
  const [isWholeThread, setIsWholeThread] = useState(!targetCommentId);
  // Goes by the preview comment, not by the count, and is false while the pie is missing. The
  // header therefore also accepts a narrowed view as proof that there are comments.
  const hasComments = pie?.previewComment !== undefined;
  const slices = pie?.slices;
  // Keeps the same header element until one of the listed values changes. The state setters are
  // stable, so they need not be listed.
  const header = useMemo(
    () => (
      <>
        {slices && (
          <>
            <SocialPieCommentsScreenHeader
              pieSlices={slices}
              onSlicePress={(ticker) => void instrumentScreen.open({ ticker, sourceUI: SOURCE, mode: 'trading' })}
            />
            <HorizontalSeparator />
          </>
        )}
        <CommentsListHeader
          isTitleAbove
          order={order}
          onOrderSelected={setOrder}
          hasComments={hasComments || !isWholeThread}
          viewingSingleComment={!isWholeThread}
          onViewAllCommentsPress={() => setIsWholeThread(true)}
        />
      </>
    ),
    [slices, order, hasComments, isWholeThread],
  );
  // The targets are passed only while the list is narrowed; leaving them out is what widens it to
  // all comments.
  return (
    <CoreView flex={1} testID="pie-comments">
      <CommentsList
        domain={commentsDomain}
        order={order}
        {...(!isWholeThread && { targetCommentId, targetReplyId })}
        header={header}
        shouldRenderInput
        shouldFocusInput={shouldFocusInput}
      />
      <SocialTermsGuard sourceUI={SOURCE} />
    </CoreView>
  );
}

/** What is talked about. */
export function SocialPieCommentsScreenHeader({
  pieSlices,
  onSlicePress,
}: {
  /**
   * The order matters, as the tiles take their colours from the position in this array.
   */
  pieSlices: readonly SocialPieSlice[];
  onSlicePress: (ticker: string) => void;
}) {
  const ring = useMemo(() => pieSlices.map(convertSocialPieSliceToPieSliceWithPercentsOnly), [pieSlices]);
  return (
    <CoreRow gap={15} paddingLeft={20} paddingVertical={10}>
      <PieCompositionOverview slices={ring} size={PieSize.ExtraSmall} renderAllSlicesAsBalanced />
      <VerticalSeparator height={30} />
      <HorizontalInstrumentMiniTileList mode="pie-slices" data={pieSlices} onTilePress={onSlicePress} containerStyle={{ flex: 1 }} />
    </CoreRow>
  );
}

function checkStreamType(group: MessagesGroup | undefined): void {
  // A group without the field yields undefined here and fails the check below, whereas a group
  // that is not in the store yet passes.
  const streamType = group && 'streamType' in group ? group.streamType : undefined;
  if (group && streamType !== 'pie-comments' && streamType !== 'pie-top-comments')
    throw new Error(`PieCommentsScreenContent: Unexpected group streamType ${streamType}`);
}

/** A notification leads here without the pie. */
function useFetchMissingPie(pieId: string): void {
  // The group and the fetch below must use the same id.
  const groupId = `comments-${pieId}`;
  useGroup(socialPiesSlice, groupId, EmptySocialPiesGroup);
  // Looks into the store once per pie instead of subscribing. A pie already there costs no
  // request, and later changes to it do not run this again.
  useEffect(() => {
    if (!getReduxState((state: WithSocialPies) => getSocialPie(state, pieId)))
      dispatch(socialPiesSlice.actions.group.fetchSharedPie(groupId, { id: pieId }));
  }, [groupId, pieId]);
}
