/*
 * Declares the calls to the messages service: reading single messages, streams and link previews,
 * and writing posts, comments, reposts, reports and votes. Schemas describe what is sent and what
 * comes back, and several routes share them. Reads come as hooks for components or as plain calls;
 * writes are plain calls. Two of the reads are POSTs to the same `/get` path, because their query
 * travels in the body. A link preview that doesn't fit its schema is taken as none instead of
 * failing the call.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { LinkPreviewSchema } from '@/core/schemas/linkPreview';
import { CommentsDomainSchema, MessageSchema, PostSchema, VoteDirectionSchema } from '@/core/schemas/socialMessages';
import { tolerantArray } from '@/core/schemas/tolerant';
import { Time } from '@/core/util/time';
import { useGetCommunity } from './communityEndpoints';
import { EnsureProfileExistsInterceptor } from './edit-profile/ensureProfileExistsInterceptor';

const id = z.string();
/**
 * Base of the message routes; votes and link previews have paths of their own.
 */
const path = '/rest/social/v7/messages';
const MessageAnswerSchema = z.object({ data: MessageSchema });

// Reading

const getMessageRoute = {
  method: 'GET',
  path: `${path}/:id`,
  payload: { path: { id } },
  response: MessageAnswerSchema,
} as const;

/**
 * The cached message counts as stale after one minute and is kept for two, so for another minute
 * there is still an old answer at hand.
 */
export const useGetSocialMessageById = createUseEndpoint({
  endpoint: { route: { ...getMessageRoute, name: 'getSocialMessage' }, logging: { debugVerbosity: 'basic' } },
  options: { staleAfterMs: Time.MINUTE, garbageCollectAfterMs: 2 * Time.MINUTE },
});

/** @public */
export const invalidateSocialMessage = (messageId?: string): void => {
  // Without an id there is no cache entry to name, so nothing is done.
  if (messageId) useGetSocialMessageById.invalidate({ path: { id: messageId } });
};

/**
 * The same route as the hook above, for code outside components. Its own name tells the two apart.
 */
export const getMessageCall = createEndpoint({ access: 'read', route: { ...getMessageRoute, name: 'getMessage' } });

/** A page of a group's stream: what follows `below`, in the home feed what follows `offset` others. */
export const getMessagesCall = createEndpoint({
  access: 'read',
  route: {
    name: 'getMessages',
    method: 'POST',
    path: `${path}/get`,
    payload: {
      body: z.object({
        streamType: z.string(),
        sortOrder: z.enum(['asc', 'desc']),
        limit: z.number(),
        below: id.optional(),
        offset: z.number().optional(),
        communityId: id.optional(),
        profileId: id.optional(),
        postId: id.optional(),
        pieId: id.optional(),
        parentCommentId: id.optional(),
      }),
    },
    response: z.object({
      /** One that can't be read costs itself alone. */
      data: tolerantArray(MessageSchema),
      pagination: z.object({ remaining: z.number().optional(), hasNext: z.boolean().optional() }),
    }),
  },
});

/** What is being discussed in all communities. */
export const useGetCommunitiesHotConversationPosts = createUseEndpoint({
  // Fills the cache of single communities from the posts' own `community` records, so that a
  // community found in this list is already known when its own hook is used.
  writeTo({ data }) {
    for (const post of data) {
      // A post without a community record has nothing to hand on.
      if (post.type !== 'post' || !post.community) continue;
      const payload = { path: { communityId: post.community.id } };
      // Only an empty entry is filled, so what the community's own endpoint has brought is never
      // replaced by the copy in a post. Of two posts from one community the first fills the entry
      // and the second is skipped. The record is wrapped in `data` to have the shape of that
      // endpoint's answer.
      if (!useGetCommunity.getData(payload)) useGetCommunity.setData(payload, { data: post.community });
    }
  },
  endpoint: {
    route: {
      name: 'getCommunitiesHotConversationPosts',
      method: 'GET',
      path: `${path}/hot-community-posts`,
      response: z.object({ data: tolerantArray(PostSchema) }),
    },
    logging: { debugVerbosity: 'basic' },
  },
});

/** The latest of an instrument's community. */
export const useGetInstrumentScreenCommunityPosts = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentScreenCommunityPosts',
      method: 'POST',
      path: `${path}/get`,
      payload: {
        body: z.object({
          communityId: id,
          streamType: z.literal('community-posts-instrument'),
          sortOrder: z.literal('desc'),
          limit: z.number().default(8),
        }),
      },
      response: z.object({ data: tolerantArray(PostSchema), pagination: z.object({ remaining: z.number() }) }),
    },
  },
});

// Writing

const UploadSchema = z.object({ image: z.string(), width: z.number(), height: z.number() });
/**
 * Each picture is sent in two sizes, both with their dimensions. A message without pictures may
 * leave the field out.
 */
const images = z.array(z.object({ original: UploadSchema, preview: UploadSchema })).optional();

/**
 * A post goes either to a community or to a profile, and `type` decides which id the body must
 * have. The interceptor stands before the call because the author needs a profile. Unlike the
 * calls further down, this one isn't marked idempotent: each run makes another post.
 */
export const sendPostCall = createEndpoint({
  access: 'write',
  interceptors: [EnsureProfileExistsInterceptor],
  route: {
    name: 'sendPost',
    method: 'POST',
    path: `${path}/posts`,
    payload: {
      body: z.object({
        domain: z.discriminatedUnion('type', [
          z.object({ type: z.literal('community'), communityId: id }),
          z.object({ type: z.literal('profile'), profileId: id }),
        ]),
        title: z.string(),
        text: z.string(),
        images,
        /** The link in the text that is shown with its preview. */
        linkPreviewUrl: z.string().optional(),
      }),
    },
    response: MessageAnswerSchema,
  },
});

/**
 * A comment directly beneath a post leaves out both optional ids. An answer to reply r1 beneath
 * comment c1 sends c1 as `parentCommentId` and r1 as `replyingToMessageId`. As with posts, there
 * is no idempotent mark, since a repeated call would add a second comment.
 */
export const sendCommentCall = createEndpoint({
  access: 'write',
  interceptors: [EnsureProfileExistsInterceptor],
  route: {
    name: 'sendComment',
    method: 'POST',
    path: `${path}/comments`,
    payload: {
      body: z.object({
        domain: CommentsDomainSchema,
        text: z.string(),
        images,
        /** Of a reply: the comment beneath which it stands, and the message that it answers. */
        parentCommentId: id.optional(),
        replyingToMessageId: id.optional(),
      }),
    },
    response: MessageAnswerSchema,
  },
});

/**
 * The path parameter shared by the routes below that act on one message and send no body.
 */
const ofMessage = { path: { id } };

/**
 * Marked idempotent: a message deleted twice is as gone as one deleted once.
 */
export const deleteMessageCall = createEndpoint({
  access: 'write',
  route: { name: 'deleteMessage', method: 'DELETE', path: `${path}/:id`, payload: ofMessage },
  options: { isIdempotent: true },
});

/**
 * Needs a profile like posting does, and answers with a message, which removing the repost
 * doesn't.
 */
export const repostMessageCall = createEndpoint({
  access: 'write',
  interceptors: [EnsureProfileExistsInterceptor],
  route: { name: 'repostMessage', method: 'POST', path: `${path}/:id/reposts`, payload: ofMessage, response: MessageAnswerSchema },
  options: { isIdempotent: true },
});

/**
 * The same path as for reposting; only the method differs. No profile is asked for to take
 * something back.
 */
export const removeRepostCall = createEndpoint({
  access: 'write',
  route: { name: 'removeRepost', method: 'DELETE', path: `${path}/:id/reposts`, payload: ofMessage },
  options: { isIdempotent: true },
});

export const reportMessageCall = createEndpoint({
  access: 'write',
  route: { name: 'reportMessage', method: 'POST', path: `${path}/:id/reports`, payload: ofMessage },
  options: { isIdempotent: true },
});

/**
 * Votes aren't nested under a message's path, so the message is named in the body as `targetId`.
 */
const votesPath = '/rest/social/v1/votes';

/**
 * The body states the direction wanted, not a step up or down, so sending the same vote again asks
 * for nothing new.
 */
export const voteForMessageCall = createEndpoint({
  access: 'write',
  route: {
    name: 'voteForMessage',
    method: 'POST',
    path: votesPath,
    payload: { body: z.object({ direction: VoteDirectionSchema, targetId: id }) },
  },
  options: { isIdempotent: true },
});

/**
 * A DELETE with a body. It needs no direction, as whichever vote there is gets removed.
 */
export const removeVoteForMessageCall = createEndpoint({
  access: 'write',
  route: { name: 'removeVoteForMessage', method: 'DELETE', path: votesPath, payload: { body: z.object({ targetId: id }) } },
  options: { isIdempotent: true },
});

/** Nothing for a page that has none. */
export const getLinkPreviewCall = createEndpoint({
  access: 'read',
  route: {
    name: 'getLinkPreview',
    method: 'GET',
    path: '/rest/social/v1/link-preview',
    payload: { query: { u: z.string() } },
    response: z.object({ data: LinkPreviewSchema.optional().catch(undefined) }),
  },
});
