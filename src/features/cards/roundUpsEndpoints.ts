import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { type Pie, PieSchema } from '@/core/schemas/pies';
import { type RoundUpsSettingsType, RoundUpsSettingsTypeSchema, RoundUpsTransactionSchema } from '@/core/schemas/roundUps';

export const RoundUpsSettingsSchema = z.object({
  id: z.number(),
  /** Gets the money. */
  pieId: z.number(),
  multiplier: z.number(),
  /** The most that is invested in a month; without one there is no limit. */
  limitAmount: z.number().nullish(),
  enabled: z.boolean(),
  type: RoundUpsSettingsTypeSchema,
});
export type RoundUpsSettings = z.infer<typeof RoundUpsSettingsSchema>;

/** The service sends the pie as text, which may be empty. */
const PieTextSchema = z
  .string()
  .nullish()
  .transform((text, context): Pie | null => {
    if (!text) return null;
    try {
      return PieSchema.parse(JSON.parse(text));
    } catch {
      context.addIssue({ code: 'custom', message: 'No such pie' });
      return z.NEVER;
    }
  });

export const CreateOrEditRoundUpsSettingsSchema = RoundUpsSettingsSchema.extend({ pie: PieTextSchema });

export const RoundUpsTargetSchema = z.object({
  /** A ticker, or a pie's id as text. */
  id: z.string(),
  type: z.enum(['INSTRUMENT', 'PIE']),
});
export type RoundUpsTarget = z.infer<typeof RoundUpsTargetSchema>;

export const RoundUpsSelectedSingleInstrumentPieSchema = z.object({
  name: z.string(),
  /** Null until there is such a pie. */
  pieId: z.number().nullable(),
});
export type RoundUpsSelectedSingleInstrumentPie = z.infer<typeof RoundUpsSelectedSingleInstrumentPieSchema>;

export const RoundUpsTermsSchema = z.object({
  availableMultipliers: z.array(z.number()),
  monthlyLimitMin: z.number(),
  monthlyLimitMax: z.number(),
  monthlyLimitDefault: z.number(),
  exampleBreakdownTransactionAmount: z.number(),
  exampleBreakdownRoundUp: z.number(),
  /** Payments are rounded up to the next multiple of it. */
  roundingNearestMultiple: z.number(),
  currencyCode: z.string(),
});
export type RoundUpsTerms = z.infer<typeof RoundUpsTermsSchema>;

export const RoundUpsInvestmentSchema = z.object({ monthly: z.number(), allTime: z.number(), currencyCode: z.string() });
export type RoundUpsInvestment = z.infer<typeof RoundUpsInvestmentSchema>;

export const EstimatedEarningsSchema = z.object({
  /** With a multiplier of 1. */
  estimatedEarnings: z
    .object({ amount: z.number(), currencyCode: z.string() })
    .nullish()
    .transform((earnings) => earnings ?? null),
});
export type EstimatedEarnings = z.infer<typeof EstimatedEarningsSchema>['estimatedEarnings'];

const typeQuery = { query: { type: RoundUpsSettingsTypeSchema } };
const termsPath = '/rest/cards/v1/round-ups/terms-and-conditions/accepted';

export const useGetRoundUpsTermsAndConditions = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSpareChangeInvestingTermsAndConditions',
      method: 'GET',
      path: termsPath,
      payload: typeQuery,
      response: z.object({ hasAccepted: z.boolean() }),
    },
  },
});

export const useAcceptRoundUpsTermsAndConditions = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'acceptRoundUpTermsAndConditions', method: 'POST', path: termsPath, payload: typeQuery },
    options: { isIdempotent: true },
  },
  onDidExecute: (_, payload) => useGetRoundUpsTermsAndConditions.setData(payload, { hasAccepted: true }),
});

export const useGetRoundUpsSettings = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getRoundUpsSettings',
      method: 'GET',
      path: '/rest/cards/v1/round-ups/settings',
      response: z.array(RoundUpsSettingsSchema),
    },
  },
});

const useFirstSettings = (type: RoundUpsSettingsType): RoundUpsSettings | null =>
  useGetRoundUpsSettings({}).data?.find((settings) => settings.type === type) ?? null;

/** Null also while nobody knows: ask `useGetRoundUpsSettings` before you create any. */
export const useGetSpareChangeRoundUpsSettings = () => useFirstSettings('SPARE_CHANGE');
/** Null also while nobody knows: ask `useGetRoundUpsSettings` before you create any. */
export const useGetCashbackRoundUpsSettings = () => useFirstSettings('CASHBACK');
/** @public */
export const useGetIsCashbackInvestingEnabled = (): boolean => useGetCashbackRoundUpsSettings()?.enabled ?? false;

/** As the service has just answered: the socket may be away. */
function storeSettings(answer: RoundUpsSettings): void {
  const settings = RoundUpsSettingsSchema.parse(answer);
  useGetRoundUpsSettings.updateData({}, (list) => {
    const place = list.findIndex(({ id }) => id === settings.id);
    list.splice(place < 0 ? list.length : place, 1, settings);
  });
}

export const useCreateRoundUpsSettings = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createRoundUpsSettings',
      method: 'POST',
      path: '/rest/cards/v2/round-ups/settings',
      payload: {
        body: z.object({
          target: RoundUpsTargetSchema,
          multiplier: z.number(),
          limitAmount: z.number().nullish(),
          type: RoundUpsSettingsTypeSchema,
        }),
      },
      response: CreateOrEditRoundUpsSettingsSchema,
    },
  },
  onDidExecute: storeSettings,
});

/** What the body leaves out stays; without a limit (null) there is none. */
export const useEditRoundUpsSettings = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'editRoundUpsSettings',
      method: 'PUT',
      path: '/rest/cards/v2/round-ups/settings/:id',
      payload: {
        path: { id: z.number() },
        body: z.object({
          target: RoundUpsTargetSchema.optional(),
          multiplier: z.number().optional(),
          limitAmount: z.number().nullish(),
          enabled: z.boolean().optional(),
        }),
      },
      response: CreateOrEditRoundUpsSettingsSchema,
    },
  },
  onDidExecute: storeSettings,
});

export const useGetRoundUpsTerms = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getRoundUpsTerms',
      method: 'GET',
      path: '/rest/cards/v1/round-ups/terms',
      payload: { query: { currencyCode: z.string() } },
      response: RoundUpsTermsSchema,
    },
  },
});

export const useGetEstimatedEarnings = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getEstimatedEarnings',
      method: 'GET',
      path: '/rest/cards/v1/round-ups/estimated-earnings',
      payload: { query: { currencyCode: z.string() } },
      response: EstimatedEarningsSchema,
    },
  },
});

/** What these settings have invested, in one pie or in all. */
export const useGetRoundUpsInvestment = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getRoundUpsInvestment',
      method: 'GET',
      path: '/rest/cards/v1/round-ups/investment/sums',
      payload: { query: { settingsId: z.number(), currencyCode: z.string(), pieId: z.number().optional() } },
      response: RoundUpsInvestmentSchema,
    },
  },
});

/** The pie that holds just this instrument for round-ups. */
export const useGetRoundUpsSelectedSingleInstrumentPie = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getRoundUpsSelectedSingleInstrumentPie',
      method: 'GET',
      path: '/rest/cards/v1/round-ups/settings/selected-pie',
      payload: { query: { ticker: z.string() } },
      response: RoundUpsSelectedSingleInstrumentPieSchema,
    },
  },
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

/** The newest first. */
export const useGetRoundUpsTransactions = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getRoundUpsTransactions',
      method: 'GET',
      path: '/rest/cards/v1/round-ups/transactions',
      payload: {
        pagination: { query: { pageSize: z.number(), cursorId: z.number().optional() } },
        meta: { query: { settingsId: z.number() } },
      },
      response: z.array(RoundUpsTransactionSchema),
    },
  },
  pagination: {
    firstPagePayload: { query: { pageSize: 20 } },
    getNextPagePayload: (page) => (page.length < 20 ? null : { query: { pageSize: 20, cursorId: page.at(-1)?.id } }),
  },
  entities: { extractEntitiesFromResponse: (transactions) => transactions, extractEntityId: ({ id }) => id },
});

/** What the socket may have missed while it was closed. */
export const useGetRoundUpsCreatedTransactions = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getRoundUpsCreatedTransactions',
      method: 'GET',
      path: '/rest/cards/v1/round-ups/transactions/created-since',
      payload: { query: { settingsId: z.number(), createdSince: z.string() } },
      response: z.array(RoundUpsTransactionSchema),
    },
  },
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});
