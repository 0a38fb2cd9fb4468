/*
 * Defines the state kept for messages and the actions on it, at three levels: the single message,
 * the group that lists messages, and the highlighted message shared by all groups. Actions with
 * empty bodies leave the state alone and only carry a wish to handlers elsewhere; the others write
 * the outcome. The paging setters first check the kind of stream, so a home feed keeps its
 * position as an offset and other streams as a last id. Changes to profiles are carried into the
 * authors inside messages.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { createGroupSlice } from '@/core/centralStore/createGroupSlice';
import type { LinkPreview } from '@/core/schemas/linkPreview';
import type { CommentsDomain, Message } from '@/core/schemas/socialMessages';
import { profileSlice } from '../profile/profileSlice';
import { type Vote, applyRepost, applyResponse, applyVote, changeAuthors, getBase, removeResponse } from './messageChanges';

/**
 * The one list behind both the type and the check in isCommentsGroup. Replies to a comment are not
 * in it.
 */
const CommentStreams = ['post-comments', 'post-top-comments', 'pie-comments', 'pie-top-comments'] as const;
export type CommentsStreamType = (typeof CommentStreams)[number];
/**
 * placeFirstPage looks for top or hot in the stream's name to tell ranked streams from those
 * ordered by time, so a new ranked stream needs one of these words in its name.
 */
export type FeedStreamType = 'community-posts-top' | 'community-posts-new' | 'community-posts-hot' | 'profile-posts-feed' | 'home-feed';
export type StreamType = CommentsStreamType | FeedStreamType | 'nested-comments';

export type ReplyingToInfo = {
  /** The comment in whose thread the reply will stand. */
  commentId: string;
  /** Who is answered, and in which message: that comment, or one of its replies. */
  username: string;
  replyingToMessageId: string;
  isReplierReplyingToSelf: boolean;
};

export type DraftMessage = {
  type: 'post' | 'comment' | 'repost';
  text: string;
  /**
   * urlInText is the link as it stands in the text, because onRequestRemoveLinkPreview searches
   * the text for it.
   */
  linkPreview?: { data: LinkPreview; urlInText: string };
  /** Links that aren't to be previewed. */
  linkPreviewUrlBlacklist: string[];
};

/** One without a stream holds a single post. */
export type MessagesGroup = {
  /**
   * When it is missing, onFetch returns at once and the setters for the position in a stream do
   * nothing.
   */
  streamType?: StreamType;
  postId?: string;
  pieId?: string;
  parentCommentId?: string;
  communityId?: string;
  profileId?: string;
  /** The screen that shows the thread is in front. */
  isGroupFocused?: boolean;
  isInputFocused?: boolean;
  replyingToInfo?: ReplyingToInfo;
  draftMessage?: DraftMessage;
  /** How many are still to be loaded. */
  remaining?: number;
  /** The last message of the last page, after which the next one begins. */
  lastLoadedId?: string;
  /** The home feed's, in place of the two above. */
  offset?: number;
  hasNext?: boolean;
  /** The last load failed. */
  fetchFailed?: boolean;
};

/** A picture as it is sent: `image` is its content in base64. */
type UploadedImage = { image: string; width: number; height: number };
export type SubmittedImage = { original: UploadedImage; preview: UploadedImage };
export type PostTarget = { type: 'community'; communityId: string } | { type: 'profile'; profileId: string };

/** Of a post, text and link preview are those of the group's draft. */
export type Submission =
  | { type: 'post'; domain: PostTarget; title: string; images?: SubmittedImage[] }
  | { type: 'comment'; domain: CommentsDomain; text: string; images?: SubmittedImage[]; replyingToInfo?: ReplyingToInfo };

type Of<Payload> = PayloadAction<Payload>;

const isCommentsGroup = ({ streamType }: MessagesGroup) => CommentStreams.includes(streamType as CommentsStreamType);
const isPaged = ({ streamType }: MessagesGroup) => !!streamType && streamType !== 'home-feed';
const isHomeFeed = ({ streamType }: MessagesGroup) => streamType === 'home-feed';

/**
 * Messages carry their own copies of authors, so changes to a profile have to be repeated on them.
 */
const { avatarUrlChanged, userFollowed, userUnfollowed, userBlocked, userUnblocked } = profileSlice.actions;

/** Posts, reposts and comments, and what customers do with them. */
export const messagesSlice = createGroupSlice<Message, MessagesGroup>('id')({
  name: 'messages',
  initialGlobalState: { highlightedMessageId: undefined as string | undefined },
  reducers: {
    entity: {
      /** What the customer wants: nothing takes the vote back. */
      vote(_message, _action: Of<Vote>) {},
      repost(_message, _action: Of<boolean>) {},
      delete() {},
      report() {},
      openMoreMenu() {},
      enableNotifications() {},
      disableNotifications() {},
      openUrl(_message, _action: Of<{ url: string; isPreview: boolean; sourceUI: string; message: Message }>) {},
      // Returns the new message and so replaces the old one entirely, instead of changing it in
      // place.
      update: (_message, { payload }: Of<Message>) => payload,
      voted: (message, { payload }: Of<Vote>) => applyVote(message, payload),
      reposted: (message, { payload }: Of<boolean>) => applyRepost(message, payload),
      addResponse: (message, { payload }: Of<Message>) => applyResponse(message, payload),
      removeResponse: (message, { payload: responseId }: Of<string>) => removeResponse(message, responseId),
      // The message stays in the store with the name of whoever deleted it; on a repost the
      // original inside is marked. The void drops the value of the assignment, since Immer rejects
      // a reducer that both changes its draft and returns something else.
      deleted: (message, { payload: deletedBy }: Of<string>) => void (getBase(message).deletedBy = deletedBy),
    },
    group: {
      fetch(_group, _action: Of<{ fromBeginning: boolean; replaceAll: boolean; showAlertOnError: boolean }>) {},
      fetchOne(_group, _action: Of<string>) {},
      submit(_group, _action: Of<Submission>) {},
      // Changes nothing itself, unlike removeDraftMessageLinkPreview. Removal at the customer's
      // request also has to blacklist the link, which onRequestRemoveLinkPreview does.
      requestRemoveDraftMessageLinkPreview() {},
      openCreatePostScreenWithTargetSelection() {},
      openCreatePostScreenForOwnProfilePost() {},

      // Outside the four comment streams this does nothing, and the same goes for the five actions
      // after it.
      groupFocused: (group) => void (isCommentsGroup(group) && (group.isGroupFocused = true)),
      groupUnfocused: (group) => void (isCommentsGroup(group) && (group.isGroupFocused = false)),
      focusInput: (group) => void (isCommentsGroup(group) && (group.isInputFocused = true)),
      blurInput: (group) => void (isCommentsGroup(group) && (group.isInputFocused = false)),
      setReplyingToInfo: (group, { payload }: Of<ReplyingToInfo>) => void (isCommentsGroup(group) && (group.replyingToInfo = payload)),
      clearReplyingToInfo: (group) => void (isCommentsGroup(group) && delete group.replyingToInfo),

      // Ignored for the home feed, just as setHasNext and setOffset are for other streams, so a
      // group doesn't mix the two ways of paging.
      setRemaining: (group, { payload }: Of<number>) => void (isPaged(group) && (group.remaining = payload)),
      setLastLoadedId: (group, { payload }: Of<string | undefined>) => void (isPaged(group) && (group.lastLoadedId = payload)),
      setHasNext: (group, { payload }: Of<boolean>) => void (isHomeFeed(group) && (group.hasNext = payload)),
      setOffset: (group, { payload }: Of<number>) => void (isHomeFeed(group) && (group.offset = payload)),
      // An offset not set yet counts as 0. A negative payload moves back: 20 and -1 give 19, which
      // onFetch takes into account if it happens during a load.
      incrementOffsetWith: (group, { payload }: Of<number>) => void (isHomeFeed(group) && (group.offset = (group.offset ?? 0) + payload)),
      setFetchFailed: (group, { payload }: Of<boolean>) => void (group.fetchFailed = payload),
      /** Only what goes by position moves on. */
      consumedNewest: (group, _action: Of<Message>) => void (isHomeFeed(group) && (group.offset = (group.offset ?? 0) + 1)),

      // Starts afresh, overwriting an earlier draft with its preview and blacklist. The draft
      // actions below have no effect while there is no draft.
      initDraftMessage: (group, { payload: type }: Of<DraftMessage['type']>) =>
        void (group.draftMessage = { type, text: '', linkPreviewUrlBlacklist: [] }),
      setDraftMessageText: ({ draftMessage }, { payload }: Of<string>) => void (draftMessage && (draftMessage.text = payload)),
      setDraftMessageLinkPreview: ({ draftMessage }, { payload }: Of<{ data: LinkPreview; urlInText: string }>) =>
        void (draftMessage && (draftMessage.linkPreview = payload)),
      // lookUpPreview waits for this action as well, so it ends a running search even if no
      // preview is set.
      removeDraftMessageLinkPreview: ({ draftMessage }) => void (draftMessage && delete draftMessage.linkPreview),
      setDraftMessageLinkPreviewUrlBlacklist: ({ draftMessage }, { payload }: Of<string[]>) =>
        void (draftMessage && (draftMessage.linkPreviewUrlBlacklist = payload)),
      addUrlToDraftMessageLinkPreviewBlacklist: ({ draftMessage }, { payload }: Of<string>) =>
        void draftMessage?.linkPreviewUrlBlacklist.push(payload),
      // Removes every entry of a link, as the push above can add the same one twice.
      removeUrlsFromLinkPreviewBlacklist({ draftMessage }, { payload: urls }: Of<string[]>) {
        if (draftMessage) draftMessage.linkPreviewUrlBlacklist = draftMessage.linkPreviewUrlBlacklist.filter((url) => !urls.includes(url));
      },
      removeDraftMessage: (group) => void delete group.draftMessage,
    },
    global: {
      highlightMessage: (global, { payload }: Of<string>) => void (global.highlightedMessageId = payload),
      unhighlightMessage: (global) => void (global.highlightedMessageId = undefined),
    },
  },
  extraReducers: {
    // The avatar change finds its author by username, the other cases by id; for blocking and
    // unblocking the payload is the id itself. Unfollowing and unblocking delete the field, so the
    // author looks as if it had never been set.
    entity: (builder) =>
      builder
        .addCase(avatarUrlChanged, (message, { payload: { username, avatarUrl } }) =>
          changeAuthors(
            message,
            (author) => author.username === username,
            (author) => void (author.avatarUrl = avatarUrl),
          ),
        )
        .addCase(userFollowed, (message, { payload }) =>
          changeAuthors(
            message,
            ({ id }) => id === payload.id,
            (author) => void (author.followedAt = payload.followedAt),
          ),
        )
        .addCase(userUnfollowed, (message, { payload }) =>
          changeAuthors(
            message,
            ({ id }) => id === payload.id,
            (author) => void delete author.followedAt,
          ),
        )
        .addCase(userBlocked, (message, { payload }) =>
          changeAuthors(
            message,
            ({ id }) => id === payload,
            (author) => void (author.isBlocked = true),
          ),
        )
        .addCase(userUnblocked, (message, { payload }) =>
          changeAuthors(
            message,
            ({ id }) => id === payload,
            (author) => void delete author.isBlocked,
          ),
        ),
  },
});

/**
 * The reducer also accepts undefined as its state, and the intersection with {} takes that out.
 */
export type WithMessages = { messages: Parameters<typeof messagesSlice.reducer>[0] & {} };
