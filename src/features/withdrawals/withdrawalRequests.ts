import { z } from 'zod';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { onMoneyMoved } from '@/store/account/movedMoney';
import { useGetActiveWithdrawals } from './activeWithdrawals';

export const WithdrawalRequestStatusSchema = z.enum([
  'UNDER_REVIEW',
  'IN_EXECUTION',
  'EXECUTED',
  'CANCELLED',
  'REFUSED',
  'ACTION_REQUIRED',
]);

export const WithdrawalRequestSchema = z.object({
  currency: z.string(),
  id: z.string(),
  status: WithdrawalRequestStatusSchema,
  time: z.string(),
  quantity: z.number(),
});
export type WithdrawalRequest = z.infer<typeof WithdrawalRequestSchema>;

const PAGE_SIZE = 20;
export const FirstWithdrawalRequests = { query: { limit: PAGE_SIZE, offset: 0 } };

/** All that were ever made, the newest first. */
export const useGetWithdrawalRequests = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getWithdrawalRequests',
      method: 'GET',
      path: '/rest/v4/withdraw/requests',
      payload: { pagination: { query: { limit: z.number(), offset: z.number() } }, meta: {} },
      response: z.array(WithdrawalRequestSchema),
    },
  },
  pagination: {
    firstPagePayload: FirstWithdrawalRequests,
    getNextPagePayload: (page, { query: { offset } }) =>
      page.length < PAGE_SIZE ? null : { query: { limit: PAGE_SIZE, offset: offset + page.length } },
  },
  entities: { extractEntitiesFromResponse: (requests) => requests, extractEntityId: ({ id }) => id },
});
// Nobody may have told what became of one: those on display are read again, too.
onMoneyMoved(useGetWithdrawalRequests.readAgain);

const StatusChangeSchema = z.object({ requestId: z.string(), status: WithdrawalRequestStatusSchema });

export function updateWithdrawalRequestStatus(event: unknown): void {
  const change = StatusChangeSchema.safeParse(event);
  if (!change.success) return;
  useGetWithdrawalRequests.updateEntity(change.data.requestId, (request) => void (request.status = change.data.status));
  useGetActiveWithdrawals.invalidate({});
}
