import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import {
  InstrumentShareLendingPaymentsDataSchema,
  ShareLendingDailyPaymentDetailsResponseSchema,
  ShareLendingDailyPaymentsResponseSchema,
  ShareLendingInstrumentPaymentDetailsResponseSchema,
} from './shareLendingSchemas';

const path = '/rest/trading/v1/share-lending/payments';

type Page = { payments: readonly { paymentDate: string }[]; pagination: { hasNext: boolean } };

/** The newest first. A page ends between days, whose date goes back as it came. */
const pagination = {
  firstPagePayload: { query: {} },
  getNextPagePayload({ payments, pagination: { hasNext } }: Page) {
    const olderThan = payments.at(-1)?.paymentDate;
    return hasNext && olderThan ? { query: { olderThan } } : null;
  },
};
const olderThan = { query: { olderThan: z.string().optional() } };

/** What all lent shares together have earned, day by day. */
export const useGetShareLendingDailyPayments = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getShareLendingDailyPayments',
      method: 'GET',
      path,
      payload: { pagination: olderThan, meta: {} },
      response: ShareLendingDailyPaymentsResponseSchema,
    },
  },
  pagination,
  entities: { extractEntitiesFromResponse: ({ payments }) => payments, extractEntityId: ({ transactionId }) => transactionId },
});
export type ShareLendingDailyPayment = z.infer<typeof ShareLendingDailyPaymentsResponseSchema>['payments'][number];

/** What one instrument has earned, day by day. */
export const useGetInstrumentShareLendingPayments = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentShareLendingPayments',
      method: 'GET',
      path: `${path}/instruments`,
      payload: { pagination: olderThan, meta: { query: { ticker: z.string() } } },
      response: InstrumentShareLendingPaymentsDataSchema,
    },
  },
  pagination,
  entities: { extractEntitiesFromResponse: ({ payments }) => payments, extractEntityId: ({ id }) => id },
});

const id = { path: { id: z.string() } };

export const useGetShareLendingDailyPaymentDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getShareLendingDailyPaymentDetails',
      method: 'GET',
      path: `${path}/:id`,
      payload: id,
      response: ShareLendingDailyPaymentDetailsResponseSchema,
    },
  },
  options: { staleAfterMs: 'never' },
});

export const useGetInstrumentShareLendingPaymentDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentShareLendingPaymentDetails',
      method: 'GET',
      path: `${path}/instruments/:id`,
      payload: id,
      response: ShareLendingInstrumentPaymentDetailsResponseSchema,
    },
  },
  options: { staleAfterMs: 'never' },
});
