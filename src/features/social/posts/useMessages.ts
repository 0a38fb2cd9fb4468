/*
 * Ties a group of messages in the store to the screen that lists it. The hook holds the group,
 * fetches it from its beginning on focus, and returns what the store has meanwhile, so messages
 * loaded earlier stay visible during a new request. Beside it stands the rule that tells whether a
 * feed has further pages.
 */
import { useEffect } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import type { SortBy } from '@/core/centralStore/createGroupSlice';
import { holdGroup } from '@/core/centralStore/useGroup';
import { useFocusEffect } from '@/core/layout/screenFocus';
import type { Message } from '@/core/schemas/socialMessages';
import { type MessagesGroup, type WithMessages, messagesSlice } from '../messages/messagesSlice';

const { selectEntities, selectGroupState } = messagesSlice.selectors;
const { group } = messagesSlice.actions;

/** The messages of a group, which are asked for anew whenever the screen gets the focus. */
export function useMessages(
  groupId: string,
  state: MessagesGroup,
  sortBy: SortBy<Message> | undefined,
  /** Without it, the group outlives the screen. */
  { shouldUnref }: { shouldUnref: boolean },
): Message[] | undefined {
  // Callers may build these objects anew in each render. Compared as text, equal contents don't
  // set off the effects below again.
  const stateKey = JSON.stringify([state, sortBy]);
  useEffect(() => {
    const release = holdGroup(messagesSlice, groupId, { state, sortBy });
    // With no cleanup returned, the hold is never given up, and the messages are still there when
    // the screen opens again.
    return shouldUnref ? release : undefined;
    // oxlint-disable-next-line react/exhaustive-deps -- equal states make one group
  }, [groupId, stateKey, shouldUnref]);
  useFocusEffect(
    () => dispatch(group.fetch(groupId, { fromBeginning: true, replaceAll: false, showAlertOnError: false })),
    [groupId, stateKey],
  );
  return useReduxState(({ messages }: WithMessages) => selectEntities(messages, groupId));
}

/**
 * Typed as unknown so that includes accepts whatever stream type it is asked about; a narrower
 * element type would be refused by TypeScript.
 */
const feeds: readonly unknown[] = ['community-posts-top', 'community-posts-new', 'community-posts-hot', 'profile-posts-feed'];

/**
 * A group not yet in the store has no more to load. A stream type that is neither the home feed
 * nor in the list above throws, so a new kind of feed has to be added here before it is listed.
 */
export function getHasNextMessages(state: MessagesGroup | undefined): boolean {
  if (!state) return false;
  if (state.streamType === 'home-feed') return state.hasNext ?? false;
  if (feeds.includes(state.streamType)) return (state.remaining ?? 0) > 0;
  throw new Error(`MessagesList: Unexpected group streamType ${state.streamType}`);
}

/**
 * Selects the answer, not the group: when remaining goes from 20 to 10 the result stays true, and
 * the component needn't render for it.
 */
export const useHasNextMessages = (groupId: string): boolean =>
  useReduxState(({ messages }: WithMessages) => getHasNextMessages(selectGroupState(messages, groupId)));
