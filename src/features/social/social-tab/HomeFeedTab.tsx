import { dispatch } from '@/core/centralStore/centralStore';
import { CoreView } from '@/core/ui/CoreView';
import { CreatePostButton } from '../create-post/CreatePostButton';
import { HomeFeedMessagesGroupId } from '../messageGroups';
import { messagesSlice } from '../messages/messagesSlice';
import { NewsSummaryCard } from '../news-summary/NewsSummaryCard';
import { MessagesList } from '../posts/MessagesList';

const write = () => dispatch(messagesSlice.actions.group.openCreatePostScreenWithTargetSelection(HomeFeedMessagesGroupId));

/** The news, then what people write whom the customer follows. */
export const HomeFeedTab = () => (
  <CoreView flex={1}>
    <CreatePostButton position="absolute" right={15} bottom={15} shadow onPress={write} />
    <MessagesList
      groupId={HomeFeedMessagesGroupId}
      streamType="home-feed"
      sourceUI="social-home-feed"
      renderHeader={() => <NewsSummaryCard />}
    />
  </CoreView>
);
