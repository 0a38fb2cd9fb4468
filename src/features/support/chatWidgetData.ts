import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { tolerantArray } from '@/core/schemas/tolerant';
import { SupportChatConversationStatusSchema, SupportChatWidgetMessageSchema, fixSupportChatTimestamp } from './supportChatRecords';

const text = z.string();

const WidgetConversationSchema = z.object({
  conversationId: text,
  /** The last one. */
  message: SupportChatWidgetMessageSchema,
  lastUpdate: z.number().transform(fixSupportChatTimestamp),
  title: text.nullish(),
  status: SupportChatConversationStatusSchema.optional(),
  agentUrl: text.nullish(),
  agentDisplayName: text.nullish(),
});
export type ChatWidgetConversation = z.output<typeof WidgetConversationSchema>;

/** The service's own summary of the customer's conversations: it is there without the help desk. */
export const useGetChatWidgetData = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getChatWidgetData',
      method: 'GET',
      path: '/rest/v1/chat/widget',
      response: z.object({ conversations: tolerantArray(WidgetConversationSchema) }),
    },
  },
  // The same for all accounts of a customer.
  globalCacheResetLevel: 1,
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** Ends a conversation for good. @public */
export const useCloseChatConversation = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'closeChatConversation',
      method: 'PATCH',
      path: '/rest/v1/chat/close',
      payload: { body: z.object({ conversationId: text, clientId: text }) },
    },
  },
});
