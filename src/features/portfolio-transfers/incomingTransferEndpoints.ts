/*
 * Declares the requests behind an incoming transfer: reading the brokers and the price limits of a
 * ticker, drawing up a form, and submitting the transfer. A SIPP has its own routes and bodies for
 * the form and the submission, but the answers have the same shape as on the ordinary road. Both
 * submissions end in addToList, which joins the answer with a broker from the cached list and
 * writes the result into the transfers kept by useGetPortfolioTransfers.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { Time } from '@/core/util/time';
import { useGetPortfolioTransfers } from './transferEndpoints';
import {
  AveragePriceLimitsSchema,
  CreateIncomingPortfolioTransferFormRequestSchema,
  CreateIncomingSippPortfolioTransferFromRequestSchema,
  PortfolioTransferBrokerSchema,
  SubmitIncomingPortfolioTransferRequestSchema,
  SubmitIncomingPortfolioTransferResponseSchema,
  SubmitIncomingSippPortfolioTransferFormRequestSchema,
} from './transferRecords';

/** From which customers may bring what they have. */
export const useGetPortfolioTransferBrokers = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPortfolioTransferBrokers',
      method: 'GET',
      path: '/rest/portfolio-transfers/brokers/short',
      response: z.array(PortfolioTransferBrokerSchema),
    },
  },
  options: { staleAfterMs: 15 * Time.MINUTE, garbageCollectAfterMs: 'never' },
});

/**
 * Asked per ticker, and without options of its own, so how long an answer stays fresh is left to
 * the defaults of createUseEndpoint.
 */
export const useGetAveragePurchasePriceLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAveragePurchasePriceLimits',
      method: 'GET',
      path: '/rest/portfolio-transfers/instrument-limits',
      payload: { query: { ticker: z.string() } },
      response: AveragePriceLimitsSchema,
    },
  },
});

/** The address of the form that the service has drawn up. */
const form = z.object({ content: z.string() });

/**
 * Marked idempotent, which the two submissions below are not: each of their answers becomes
 * another entry in the list of transfers.
 */
export const useCreatePortfolioTransferForm = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createPortfolioTransferForm',
      method: 'POST',
      path: '/rest/v2/portfolio-transfers/documents/form',
      payload: { body: CreateIncomingPortfolioTransferFormRequestSchema },
      response: form,
    },
    options: { isIdempotent: true },
  },
});

export const useCreateIncomingSippPortfolioTransferForm = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createIncomingSippPortfolioTransferForm',
      method: 'POST',
      path: '/rest/v1/portfolio-transfers/sipp/documents/form',
      payload: { body: CreateIncomingSippPortfolioTransferFromRequestSchema },
      response: form,
    },
    options: { isIdempotent: true },
  },
});

/** Lists it at once; its type comes with the next answer. */
function addToList(answer: z.infer<typeof SubmitIncomingPortfolioTransferResponseSchema>, externalBrokerId: number): void {
  // Looks among the brokers already loaded, by the id that was sent in the request.
  const externalBroker = useGetPortfolioTransferBrokers.getData({})?.find(({ id }) => id === externalBrokerId);
  // Without its broker an entry would be incomplete, so the list stays as it was; the submission
  // has succeeded all the same.
  if (!externalBroker) return;
  // The place in the queue is taken out here, so that it doesn't end up in the list entry.
  const { queue: _queue, ...transfer } = answer;
  // Goes to the end with no check for an entry of the same id. The direction can be fixed, as both
  // callers submit incoming transfers.
  useGetPortfolioTransfers.updateData({}, (transfers) => [...transfers, { ...transfer, externalBroker, direction: 'IN' }]);
}

export const useSubmitIncomingPortfolioTransfer = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitIncomingPortfolioTransfer',
      method: 'POST',
      path: '/rest/v2/portfolio-transfers/inbound',
      payload: { body: SubmitIncomingPortfolioTransferRequestSchema },
      response: SubmitIncomingPortfolioTransferResponseSchema,
    },
  },
  onDidExecute: (answer, { body }) => addToList(answer, body.externalBrokerId),
});

export const useSubmitIncomingSippPortfolioTransferForm = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitIncomingSippPortfolioTransferForm',
      method: 'POST',
      path: '/rest/v1/portfolio-transfers/sipp/inbound',
      payload: { body: SubmitIncomingSippPortfolioTransferFormRequestSchema },
      response: SubmitIncomingPortfolioTransferResponseSchema,
    },
  },
  onDidExecute: (answer, { body }) => addToList(answer, body.externalBrokerId),
});
