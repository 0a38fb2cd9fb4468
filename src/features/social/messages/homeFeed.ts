import { dispatch } from '@/core/centralStore/centralStore';
import { HomeFeedMessagesGroupId } from '../messageGroups';
import { messagesSlice } from './messagesSlice';

/** Other people's posts make it up from now on. */
export const refreshHomeFeed = () =>
  dispatch(messagesSlice.actions.group.fetch(HomeFeedMessagesGroupId, { fromBeginning: true, replaceAll: false, showAlertOnError: false }));
