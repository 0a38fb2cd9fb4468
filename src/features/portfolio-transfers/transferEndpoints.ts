import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import {
  type PortfolioTransferDetails,
  PortfolioTransferDetailsResponseSchema,
  PortfolioTransferSchema,
  SippOutgoingPortfolioTransferOptedOutSchema,
} from './transferRecords';

const path = '/rest/portfolio-transfers';
const byId = { path: { id: z.number() } };
const byTransferId = { path: { transferId: z.number() } };

export const useGetPortfolioTransfers = createUseEndpoint({
  endpoint: { route: { name: 'getPortfolioTransfers', method: 'GET', path, response: z.array(PortfolioTransferSchema) } },
  options: { garbageCollectAfterMs: 'never' },
});

/** Brings the list in step with what the service has just said of one. */
export function updatePortfolioTransfer(transferId: number, { status }: PortfolioTransferDetails): void {
  // Not every answer names it.
  if (status === 'UNKNOWN') return useGetPortfolioTransfers.invalidate({});
  let hasMoved = false;
  useGetPortfolioTransfers.updateData({}, (transfers) => {
    const transfer = transfers.find(({ id }) => id === transferId);
    hasMoved = transfer !== undefined && transfer.status !== status;
    if (transfer) transfer.status = status;
  });
  // How much of it has arrived since, only the list says.
  if (hasMoved) useGetPortfolioTransfers.invalidate({});
}

export const useGetPortfolioTransferDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPortfolioTransferDetails',
      method: 'GET',
      path: '/rest/v2/portfolio-transfers/:id',
      payload: byId,
      response: PortfolioTransferDetailsResponseSchema,
    },
  },
  writeTo: (details, payload) => updatePortfolioTransfer(payload.path.id, details),
});

export const useAcknowledgePortfolioTransfer = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'acknowledgePortfolioTransfer', method: 'PUT', path: `${path}/:id/ack`, payload: byId },
    options: { isIdempotent: true },
  },
  onDidExecute: (_answer, { path: { id } }) =>
    void useGetPortfolioTransfers.updateData({}, (transfers) => {
      const transfer = transfers.find((each) => each.id === id);
      if (transfer) transfer.acknowledged = true;
    }),
});

export const useUpdatePortfolioTransferInstrumentPrice = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'updatePortfolioTransferInstrumentPrice',
      method: 'PUT',
      path: `${path}/:transferId/stocks/:stockId/price`,
      payload: { path: { transferId: z.number(), stockId: z.number() }, body: z.object({ price: z.number() }) },
    },
    options: { isIdempotent: true },
  },
  onDidExecute: (_answer, { path: { transferId, stockId }, body }) =>
    void useGetPortfolioTransferDetails.updateData({ path: { id: transferId } }, ({ instruments }) => {
      const instrument = instruments?.find(({ id }) => id === stockId);
      if (instrument) instrument.price = body.price;
    }),
});

// Out of this account

export const useAcceptPortfolioTransferConsent = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'acceptPortfolioTransferConsent',
      method: 'PUT',
      path: '/rest/v2/portfolio-transfers/:id/accept-consent',
      payload: { ...byId, body: z.object({ signatureDataUrl: z.string() }) },
      response: PortfolioTransferDetailsResponseSchema,
    },
  },
  onDidExecute: (details, { path: { id } }) => useGetPortfolioTransferDetails.setData({ path: { id } }, details),
});

export const useCancelPortfolioTransfer = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'cancelPortfolioTransfer',
      method: 'PUT',
      path: `${path}/:id/status/cancel`,
      payload: byId,
      response: z.object({ transferDetails: PortfolioTransferDetailsResponseSchema }),
    },
  },
  onDidExecute: ({ transferDetails }, { path: { id } }) => useGetPortfolioTransferDetails.setData({ path: { id } }, transferDetails),
});

// Out of a pension

/** Whether the customer is to be told of the guidance that there is. */
export const useGetSippOutgoingPortfolioTransferStrongerNudge = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSippOutgoingPortfolioTransferStrongerNudge',
      method: 'GET',
      path: '/rest/v1/portfolio-transfers/transfers/:transferId/sipp/stronger-nudge',
      payload: byTransferId,
      response: z.object({ customerEligibleForStrongerNudge: z.boolean() }),
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});

export const useCreateSippOutgoingPortfolioTransferForm = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createSippOutgoingPortfolioTransferForm',
      method: 'POST',
      path: '/rest/v1/portfolio-transfers/transfers/:transferId/outbound/sipp/documents/form',
      payload: { ...byTransferId, body: z.object({ optedOut: SippOutgoingPortfolioTransferOptedOutSchema }) },
      /** The form's address. */
      response: z.object({ content: z.string() }),
    },
    options: { isIdempotent: true },
  },
});

export const useAcceptSippOutgoingPortfolioTransferConsent = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'acceptSippOutgoingPortfolioTransferConsent',
      method: 'PUT',
      path: `/rest/v1/portfolio-transfers/:transferId/sipp/accept-consent`,
      payload: {
        ...byTransferId,
        body: z.object({
          optedOut: SippOutgoingPortfolioTransferOptedOutSchema,
          transferringForWithdrawal: z.boolean().optional(),
          signatureDataUrl: z.string(),
        }),
      },
      response: PortfolioTransferDetailsResponseSchema,
    },
  },
  onDidExecute: (details, { path: { transferId: id } }) => useGetPortfolioTransferDetails.setData({ path: { id } }, details),
});

/** The transfer waits until the customer has had their guidance. */
export const useSetSippOutgoingPortfolioTransferPendingAppointment = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setSippOutgoingPortfolioTransferPendingAppointment',
      method: 'PUT',
      path: '/rest/v1/portfolio-transfers/:transferId/sipp/pending-appointment',
      payload: byTransferId,
      response: z.object({ externalUrl: z.string(), transferDetails: PortfolioTransferDetailsResponseSchema }),
    },
  },
  onDidExecute: ({ transferDetails }, { path: { transferId: id } }) =>
    useGetPortfolioTransferDetails.setData({ path: { id } }, transferDetails),
});
