import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { type DatePreset, datePresets } from '@/core/l10n/dateFormatters';
import { tolerantArray } from '@/core/schemas/tolerant';
import { Time } from '@/core/util/time';

const precision = z
  .number()
  .nullish()
  .transform((value) => value ?? 2);

const CurrencySchema = z.object({ type: z.literal('currency'), compact: z.boolean().optional(), currency: z.string(), precision });
const NumberSchema = z.object({ type: z.literal('number'), compact: z.boolean().optional(), precision });
const PercentSchema = z.object({ type: z.literal('percent'), precision });
const TextSchema = z.object({ type: z.literal('text') });
const LocalisedSchema = z.object({ type: z.literal('localised'), params: z.record(z.string(), z.union([z.string(), z.number()])) });

export const CompanyDetailsChartDataValueFormatSchema = z.discriminatedUnion('type', [CurrencySchema, NumberSchema, PercentSchema]);

const amount = { value: z.number() };
const text = { value: z.string() };

/** A percentage is a fraction, a localised value the key of a text. */
const CompanyDetailsRowValueSchema = z.discriminatedUnion('type', [
  CurrencySchema.extend(amount),
  NumberSchema.extend(amount),
  PercentSchema.extend(amount),
  TextSchema.extend(text),
  LocalisedSchema.extend(text),
  z.object({ type: z.literal('datetime'), format: z.enum(Object.keys(datePresets) as [DatePreset, ...DatePreset[]]), ...amount }),
]);
export type CompanyDetailsRowValue = z.infer<typeof CompanyDetailsRowValueSchema>;

/** Titles, here and below, are keys of texts. */
export type CompanyDetailsRow = { title: string; important?: boolean; value?: CompanyDetailsRowValue; rows?: CompanyDetailsRow[] };
const CompanyDetailsRowSchema: z.ZodType<CompanyDetailsRow> = z.object({
  title: z.string(),
  important: z.boolean().optional(),
  value: CompanyDetailsRowValueSchema.optional(),
  get rows() {
    return tolerantArray(CompanyDetailsRowSchema).optional();
  },
});

const CompanyDetailsSectionSchema = z.object({
  id: z.string(),
  title: z.string(),
  /** It has a history. */
  hasMore: z.boolean().optional(),
  rows: tolerantArray(CompanyDetailsRowSchema),
});
export type CompanyDetailsSection = z.infer<typeof CompanyDetailsSectionSchema>;

const CompanyDetailsBarChartSchema = z.object({
  /** One for each bar of a group. */
  labels: z.array(z.string()),
  dataValueFormat: CompanyDetailsChartDataValueFormatSchema,
  data: z.array(z.object({ label: z.string(), bars: z.array(z.number().nullable()) })),
});
export type CompanyDetailsBarChart = z.infer<typeof CompanyDetailsBarChartSchema>;

const interval = { id: z.string(), title: z.string(), periods: z.array(z.string()).optional() };
const CompanyDetailsBarChartForIntervalSchema = z.object({ ...interval, barChart: CompanyDetailsBarChartSchema.optional() });
export type CompanyDetailsBarChartForInterval = z.infer<typeof CompanyDetailsBarChartForIntervalSchema>;

const flowType = z.enum(['positive', 'negative', 'neutral']);
const CompanyDetailsSankeyChartSchema = z.object({
  /** The period that it shows. */
  id: z.string(),
  dataValueFormat: CompanyDetailsChartDataValueFormatSchema,
  nodes: z.array(z.object({ id: z.number(), type: flowType, title: z.string(), displayValue: z.number().optional() })),
  links: z.array(z.object({ source: z.number(), target: z.number(), value: z.number(), type: flowType })),
});
export type CompanyDetailsSankeyChart = z.infer<typeof CompanyDetailsSankeyChartSchema>;
const CompanyDetailsSankeyChartForIntervalSchema = z.object({ ...interval, sankeyChart: CompanyDetailsSankeyChartSchema.optional() });
export type CompanyDetailsSankeyChartForInterval = z.infer<typeof CompanyDetailsSankeyChartForIntervalSchema>;

const CompanyDetailsFinancialsSummarySchema = tolerantArray(
  z.object({
    id: z.string(),
    title: z.string(),
    charts: tolerantArray(
      z.discriminatedUnion('type', [
        z.object({ type: z.literal('bar'), title: z.string(), data: z.array(CompanyDetailsBarChartForIntervalSchema) }),
        z.object({ type: z.literal('sankey'), title: z.string(), data: z.array(CompanyDetailsSankeyChartForIntervalSchema) }),
      ]),
    ),
  }),
);

const ticker = { ticker: z.string() };
const typeAndInterval = { type: z.string(), interval: z.string() };

export const useGetCompanySankeyChartForPeriod = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCompanySankeyChartForPeriod',
      method: 'GET',
      path: '/rest/company-details/v1/financials/summary/:type/:interval/sankey',
      payload: { path: typeAndInterval, query: { ...ticker, period: z.string() } },
      // A period without a chart has an empty record.
      response: z.union([CompanyDetailsSankeyChartSchema, z.record(z.string(), z.unknown()).transform(() => ({}))]),
    },
  },
});

export const extractHasSankeyChartData = (answer: object | null | undefined): answer is CompanyDetailsSankeyChart =>
  !!answer && 'id' in answer;

export const useGetCompanyFinancials = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCompanyFinancials',
      method: 'GET',
      path: '/rest/company-details/v2/financials/summary',
      payload: { query: ticker },
      response: CompanyDetailsFinancialsSummarySchema,
    },
    options: { retryAttempts: 2 },
  },
  /** The charts that come with it aren't asked for again. */
  writeTo(statements, { query }) {
    for (const { id: type, charts } of statements) {
      for (const group of charts) {
        if (group.type !== 'sankey') continue;
        for (const { id, sankeyChart } of group.data) {
          if (!sankeyChart) continue;
          useGetCompanySankeyChartForPeriod.setData(
            { path: { type, interval: id }, query: { ticker: query.ticker, period: sankeyChart.id } },
            sankeyChart,
          );
        }
      }
    }
  },
});

export const useGetCompanyFinancialsForPeriod = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCompanyFinancialsForPeriod',
      method: 'GET',
      path: '/rest/company-details/v2/financials/:type/:interval',
      payload: { path: typeAndInterval, query: { ...ticker, period: z.string() } },
      response: tolerantArray(CompanyDetailsRowSchema),
    },
  },
});

export const useGetCompanyGeneralInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCompanyGeneralInfo',
      method: 'GET',
      path: '/rest/company-details/v2/general-info',
      payload: { query: ticker },
      response: z.object({ description: z.string().optional(), rows: tolerantArray(CompanyDetailsRowSchema).optional() }),
    },
    options: { retryAttempts: 2 },
  },
  globalCacheResetLevel: 'never',
  options: { staleAfterMs: 12 * Time.HOUR },
});

export const useGetCompanyKeyStats = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCompanyKeyStats',
      method: 'GET',
      path: '/rest/company-details/v2/key-stats',
      payload: { query: ticker },
      response: tolerantArray(CompanyDetailsRowSchema),
    },
    options: { retryAttempts: 2 },
  },
  options: { staleAfterMs: 0 },
});

export const useGetCompanyMoreStats = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCompanyMoreStats',
      method: 'GET',
      path: '/rest/company-details/v2/key-stats/more',
      payload: { query: ticker },
      response: tolerantArray(CompanyDetailsSectionSchema),
    },
  },
  options: { staleAfterMs: 0 },
});

export const useGetCompanyStatsSummary = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCompanyStatsSummary',
      method: 'GET',
      path: '/rest/company-details/v2/stats/:type/summary',
      payload: { path: { type: z.string() }, query: ticker },
      response: tolerantArray(CompanyDetailsBarChartForIntervalSchema),
    },
  },
  options: { staleAfterMs: 0 },
});

/** The trailing twelve months. */
const TTM = 'ttm';

export const useGetCompanyMoreStatsForPeriod = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCompanyMoreStatsForPeriod',
      method: 'GET',
      path: '/rest/company-details/v2/stats/:type/:interval',
      payload: { path: typeAndInterval, query: { ...ticker, period: z.string().optional() } },
      response: tolerantArray(CompanyDetailsRowSchema),
    },
  },
  /** The bars of the trailing months follow the figures below them. */
  writeTo(rows, { path, query }) {
    if (path.interval !== TTM) return;
    useGetCompanyStatsSummary.updateData({ path: { type: path.type }, query: { ticker: query.ticker } }, (summary) => {
      const chart = summary.find(({ id }) => id === TTM)?.barChart;
      const bars = chart?.data[0]?.bars;
      chart?.labels.forEach((label, index) => {
        const value = rows.find(({ title }) => title === label)?.value?.value;
        if (bars && typeof value === 'number') bars[index] = value;
      });
    });
  },
});
