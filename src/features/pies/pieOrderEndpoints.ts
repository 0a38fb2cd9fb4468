import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import { type PieAction, PieActionSchema, PieDistributionTypeSchema, type PieId, PieIdSchema } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { refetchPieInDoubt } from './pieEndpoints';
import {
  PieActionReviewBodySchema,
  PieActionReviewResponseSchema,
  PieInvestOrdersSchema,
  PieOrderRequestSchema,
  PieRebalanceOrdersSnapshotSchema,
  PieSliceForInvestOrdersSchema,
  PieWithdrawOrdersSchema,
} from './pieSchemas';
import { PiesActions } from './pieStore';

const path = { pieId: PieIdSchema };
const distribution = { distributionType: PieDistributionTypeSchema };
/** A preview is never used again: prices move. */
const neverReused = { staleAfterMs: 0, garbageCollectAfterMs: 0 };

/** Its orders may be filled before the answer comes, which then tells of the past. */
const followAction = {
  onWillExecute: refetchPieInDoubt,
  onDidExecute: (action: PieAction, { path: { pieId } }: { path: { pieId: PieId } }) => PiesActions.updatePie(pieId, { action }),
};

const texts = {
  MinDrawValueExceeded: 'BusinessException.minDrawValueExceeded',
  MaxDrawValueExceeded: 'BusinessException.maxDrawValueExceeded',
} as const;

export const PiesEndpointErrorDescriptors = {
  /** Less than may be taken out, or more. */
  WithdrawValueExceeded: createEndpointErrorDescriptor({
    schema: z.object({
      code: z.literal('BusinessException'),
      context: z.object({ amount: z.number(), type: z.enum(['MinDrawValueExceeded', 'MaxDrawValueExceeded']) }),
    }),
    handle({ context }) {
      const format = NumberFormatters.localised.currency['monetary-precision'](
        getCurrentTranslationLanguageCode(),
        getAccountCurrencyCode(),
      );
      showAlert(translate(texts[context.type], { currencyAmount: format(context.amount) }));
    },
  }),
};

// Investing

export const useGetPieInvestOrders = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieInvestOrders',
      method: 'GET',
      path: '/rest/autoinvest/buckets/:pieId/fund',
      payload: { path, query: { amount: z.number(), ...distribution } },
      response: PieInvestOrdersSchema,
    },
  },
  options: neverReused,
});

export const useExecutePieInvest = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'executePieInvest',
      method: 'POST',
      path: '/rest/autoinvest/buckets/:pieId/fund',
      payload: {
        path,
        query: distribution,
        body: z.object({ amount: z.number(), orders: z.array(PieOrderRequestSchema.omit({ allShares: true })) }),
      },
      response: PieActionSchema,
    },
  },
  ...followAction,
});

/** By the smallest target share. */
export const useGetPieInvestLimitsFromSlices = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieInvestLimitsFromSlices',
      method: 'POST',
      path: '/rest/autoinvest/v1/actions/fund/limits/review',
      payload: { body: z.object({ percent: z.number() }) },
      /** What one slice must get, and what all of them take together. */
      response: z.object({ instrumentMin: z.number(), min: z.number() }),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** For a pie that isn't made yet. */
export const useGetPieInvestOrdersFromSlices = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieInvestOrdersFromSlices',
      method: 'POST',
      path: '/rest/autoinvest/v1/actions/fund/orders/review',
      payload: { body: z.object({ amount: z.number(), instrumentShares: z.array(PieSliceForInvestOrdersSchema) }) },
      response: PieInvestOrdersSchema.pick({ buys: true }),
    },
  },
});

// Withdrawing

export const useGetPieWithdrawOrders = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieWithdrawOrders',
      method: 'GET',
      path: '/rest/autoinvest/buckets/:pieId/draw',
      payload: { path, query: { amount: z.number(), ...distribution } },
      response: PieWithdrawOrdersSchema,
      errors: PiesEndpointErrorDescriptors,
    },
  },
  options: neverReused,
});

export const useExecutePieWithdraw = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'executePieWithdraw',
      method: 'POST',
      path: '/rest/autoinvest/buckets/:pieId/draw',
      payload: {
        path,
        query: distribution,
        /** No amount where everything is taken out. */
        body: z.object({ all: z.boolean(), amount: z.number().nullable(), orders: z.array(PieOrderRequestSchema) }),
      },
      response: PieActionSchema,
      errors: PiesEndpointErrorDescriptors,
    },
  },
  ...followAction,
});

export const useGetPieWithdrawLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieWithdrawLimits',
      method: 'GET',
      path: '/rest/autoinvest/buckets/:pieId/limits/draw',
      payload: { path },
      response: z
        .object({ sellAllThresholdCoef: z.number(), instrumentMin: z.number(), min: z.number() })
        .transform(({ sellAllThresholdCoef, ...limits }) => ({ withdrawAllThresholdCoef: sellAllThresholdCoef, ...limits })),
    },
  },
  options: neverReused,
});

// Rebalancing

export const useGetPieRebalanceSnapshot = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieRebalanceSnapshot',
      method: 'POST',
      path: '/rest/autoinvest/buckets/:pieId/rebalance',
      payload: { path },
      response: PieRebalanceOrdersSnapshotSchema,
    },
  },
  options: neverReused,
});

/** Executes the orders of the snapshot that the customer has seen. */
export const useRebalancePie = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'rebalancePie',
      method: 'POST',
      path: '/rest/autoinvest/buckets/:pieId/rebalance/:snapshotId',
      payload: { path: { ...path, snapshotId: z.int() } },
      response: PieActionSchema,
    },
  },
  ...followAction,
});

/** What orders would cost. */
export const useGetPieActionReview = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieActionReview',
      method: 'POST',
      path: '/rest/v1/equity/orders/review',
      payload: { body: PieActionReviewBodySchema },
      response: PieActionReviewResponseSchema,
    },
  },
});
