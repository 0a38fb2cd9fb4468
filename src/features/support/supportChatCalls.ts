import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { FormDataFile } from '@/core/api/requestBody';
import { createDirectClient } from '@/core/socket/createDirectClient';
import { SupportChatConversationStatusSchema, SupportChatWidgetMessageSchema } from './supportChatRecords';

const text = z.string();
const optionalText = text.nullish();

/** The customer's token for the help desk. */
export const getSupportChatJwt = createEndpoint({
  access: 'read',
  route: { name: 'getSupportChatJwt', method: 'GET', path: '/rest/v1/chat/jwt', response: text },
  // The answer is a secret.
  logging: { debugVerbosity: 'basic' },
});

/** Under which address the service sees the device. */
export const getPublicIP = createEndpoint({
  access: 'read',
  route: { name: 'getPublicIP', method: 'GET', path: '/rest/v1/chat/public-ip', response: text },
  // A conversation begins without it, too.
  options: { timeoutMs: 3000 },
});

/** Answers with the address of the file. */
export const uploadUserDocumentForChat = createEndpoint({
  access: 'write',
  route: {
    name: 'uploadUserDocumentForChat',
    method: 'POST',
    path: '/rest/v1/chat/documents',
    payload: { multipartFormData: { file: FormDataFile() } },
    response: text,
  },
  // Nobody sees a file that no message leads to.
  options: { isIdempotent: true },
});

/** The help centre's, by the last part of their address. */
export const getSupportChatArticles = createEndpoint({
  access: 'read',
  route: {
    name: 'getSupportChatArticles',
    method: 'POST',
    path: '/rest/v1/chat/articles',
    payload: { body: z.object({ enquiry: text, locale: text, reference: text }) },
    response: z.object({
      articles: z.array(z.object({ article_id: z.number(), title: text, html_body: text })),
      interaction_access_token: text,
    }),
  },
});

const articleReport = { article_id: z.number(), interaction_access_token: text };

export const markSupportChatArticleAsHelpful = createEndpoint({
  access: 'write',
  route: {
    name: 'markSupportChatArticleAsHelpful',
    method: 'POST',
    path: '/rest/v1/chat/articles/helpful',
    payload: { body: z.object(articleReport) },
  },
  options: { isIdempotent: true },
});
export const markSupportChatArticleAsUnhelpful = createEndpoint({
  access: 'write',
  route: {
    name: 'markSupportChatArticleAsUnhelpful',
    method: 'POST',
    path: '/rest/v1/chat/articles/unhelpful',
    payload: { body: z.object({ ...articleReport, reason_id: z.number() }) },
  },
  options: { isIdempotent: true },
});
export const markSupportChatArticleAsViewed = createEndpoint({
  access: 'write',
  route: {
    name: 'markSupportChatArticleAsViewed',
    method: 'POST',
    path: '/rest/v1/chat/articles/viewed',
    payload: { body: z.object(articleReport) },
  },
  options: { isIdempotent: true },
});

/** What the service tells of conversations, whether the chat is open or not. */
export const supportChatsWsClient = createDirectClient({
  events: {
    incoming: {
      'chat-details-update': {
        schema: z.object({
          conversationId: text,
          status: SupportChatConversationStatusSchema.optional(),
          title: optionalText,
          // One of a kind that this app doesn't know yet leaves the rest as it is.
          message: SupportChatWidgetMessageSchema.nullish().catch(undefined),
          lastUpdate: z.number().nullish(),
          agentUrl: optionalText,
          agentDisplayName: optionalText,
        }),
      },
      'chat-closed': { schema: z.object({ conversationId: text }) },
    },
  },
});
