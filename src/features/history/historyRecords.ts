import { z } from 'zod';
import { safeStringUnion } from '@/core/schemas/tolerant';
import type { ColorName } from '@/core/ui/palettes';
import {
  type CalendarDate,
  type Moment,
  addDays,
  getStartOfDay,
  readCalendarDate,
  readMoment,
  toCalendarDate,
} from '@/core/util/calendarDate';
import { reportError } from '@/core/util/reportError';
import { getPaddedTimeZoneOffsetString } from '@/core/util/timestamps';

const colorsByRole: Partial<Record<string, ColorName>> = {
  ACCENT: 'brand',
  NEGATIVE: 'negative',
  POSITIVE: 'positive',
  SECONDARY: 'text2',
  NEUTRAL: 'text1',
};

function readColor(role: string | null): ColorName {
  if (role === null) return 'text1';
  const color = Object.hasOwn(colorsByRole, role) ? colorsByRole[role] : undefined;
  if (!color) console.log(`[types/HistoryLocalizedText] Default handling used for color ${role}`);
  return color ?? 'text1';
}

/** A text of the app that the service has chosen, with its values (`formatServiceValues`) and how it looks. `HistoryText` draws it. */
export const HistoryLocalizedTextSchema = z.object({
  key: z.string(),
  context: z
    .record(z.string(), z.unknown())
    .nullish()
    .transform((context) => context ?? undefined),
  meta: z
    .object({ colour: z.string().nullable().transform(readColor), uppercase: z.boolean(), multiline: z.boolean() })
    .nullish()
    .transform((meta) => meta ?? undefined),
});
export type HistoryLocalizedText = z.output<typeof HistoryLocalizedTextSchema>;

export const HistoryDetailsRowSchema = z.object({ description: HistoryLocalizedTextSchema, value: HistoryLocalizedTextSchema });
export type HistoryDetailsRow = z.output<typeof HistoryDetailsRowSchema>;

const FooterButtonSchema = z.object({
  type: z.literal('button'),
  info: z.object({
    text: HistoryLocalizedTextSchema.optional(),
    icon: z.object({ name: safeStringUnion(['doc']) }).optional(),
    rank: z.string().pipe(safeStringUnion(['primary', 'secondary', 'outlined'])),
    action: z.object({
      type: z.string().pipe(safeStringUnion(['lending-interest-payment', 'interest-on-cash-payment'])),
      payload: z.object({ id: z.string() }).optional(),
    }),
  }),
});
export type HistoryFooterButton = z.output<typeof FooterButtonSchema>;

/** What is known of one record. */
export const HistoryDetailsResponseSchema = z.object({
  heading: HistoryLocalizedTextSchema,
  sections: z.array(
    z.object({
      rows: z.array(HistoryDetailsRowSchema).nullable(),
      /** One that can't be read is left out. */
      footer: FooterButtonSchema.nullish()
        .catch(undefined)
        .transform((footer) => footer ?? undefined),
    }),
  ),
});
export type HistoryDetailsResponse = z.output<typeof HistoryDetailsResponseSchema>;

/** As the service takes the ends of a period, by the clock of those days: "2025-07-01T00:00:00+01:00" also when asked in winter. */
export function formatHistoryPeriodDate(date: Moment | CalendarDate, boundary: 'start' | 'end'): string {
  const day = typeof date === 'string' ? date : toCalendarDate(date);
  if (boundary === 'start') return `${day}T00:00:00${getPaddedTimeZoneOffsetString(getStartOfDay(day))}`;
  const end = new Date(getStartOfDay(addDays(day, 1)).getTime() - 1);
  return `${day}T23:59:59${getPaddedTimeZoneOffsetString(end)}`;
}

/** The first or last moment of a day, in whatever zone it was written. */
const edgeOfDay = /T(00:00(:00)?|23:59(:59)?)(\.\d+)?(Z|[+-]\d\d:?\d\d)$/i;

const readPeriodDate = (boundary: 'start' | 'end') =>
  z.string().transform((text, context) => {
    // A day whose time names no zone is the same one everywhere, and so is one that is written from its first moment to its last.
    const isMoment = /T.*(Z|[+-]\d\d:?\d\d)$/i.test(text) && !edgeOfDay.test(text);
    const date = isMoment ? readMoment(text) : readCalendarDate(text);
    if (date) return formatHistoryPeriodDate(date, boundary);
    context.addIssue({ code: 'custom', message: 'Not a date' });
    return z.NEVER;
  });

/** The label is the key of a text, or a finished one ("2025"). */
export const HistoryPredefinedPeriodsSchema = z.array(
  z.object({ label: z.string(), startDate: readPeriodDate('start'), endDate: readPeriodDate('end') }),
);
export type HistoryPredefinedPeriod = z.output<typeof HistoryPredefinedPeriodsSchema>[number];

/** Of the summary rows above the records. */
export const recordTypeToHeadersCountMap: Partial<Record<string, number>> = { orders: 1, dividends: 1, transactions: 2, interest: 1 };

/** On display until the service says which ones this account has; they keep their places then. */
export const usualHistoryTypes = Object.keys(recordTypeToHeadersCountMap);
export const sortHistoryTypes = (types: readonly string[]): string[] => [
  ...usualHistoryTypes.filter((type) => types.includes(type)),
  ...types.filter((type) => !usualHistoryTypes.includes(type)),
];

export const getHistoryTypeLocalizationKey = (recordType: string): string => `history.type.${recordType}`;

/** The record type's flag in a request for an export. */
export const getExportHistoryTypeFromHistoryType = (recordType: string): string | undefined =>
  recordType ? `include${recordType[0]!.toUpperCase()}${recordType.slice(1)}` : undefined;

export const HistoryMoneySchema = z.object({ amount: z.number(), currency: z.string() });
export type HistoryMoney = z.output<typeof HistoryMoneySchema>;

/** Whatever this version doesn't know is drawn plain. */
export const HistoryAvatarSchema = z
  .union([
    z.object({ type: z.literal('merchant'), name: z.string() }),
    z.object({ type: z.literal('instrument'), ticker: z.string() }),
    z.object({ type: z.literal('asset'), name: z.string() }),
  ])
  .optional()
  .catch(undefined);
export type HistoryAvatar = z.output<typeof HistoryAvatarSchema>;

/** What every record of a history has, whatever its account. */
export const historyRecordFields = {
  heading: HistoryLocalizedTextSchema,
  description: HistoryLocalizedTextSchema.nullish(),
  /** Signed as the account's money moves. Absent where none did. */
  amount: HistoryMoneySchema.nullish(),
  /** Earned money is coloured; moved money has just its sign; what stayed within the account has none. */
  effect: safeStringUnion(['EARNED', 'MOVED', 'INTERNAL']),
  /** What a sale has won or lost. */
  result: HistoryMoneySchema.nullish(),
  status: safeStringUnion(['COMPLETED', 'PENDING', 'CANCELLED', 'REJECTED', 'EXPIRED']),
  avatar: HistoryAvatarSchema,
  badge: z.object({ name: z.string() }).nullish().catch(undefined),
};

export const EquityHistoryRecordSchema = z.object({
  ...historyRecordFields,
  date: z.string(),
  /** "{record type}/{id}": where its details are. */
  detailsPath: z.string(),
  /** What a press opens, where that isn't the record's own page. */
  opens: z
    .union([
      z.object({ type: z.literal('card-transaction'), transactionId: z.number() }),
      z.object({ type: z.literal('cashback'), cashbackId: z.number() }),
    ])
    .nullish()
    .catch(undefined),
});
export type EquityHistoryRecord = z.output<typeof EquityHistoryRecordSchema>;

export const CryptoHistoryRecordSchema = z.object({ ...historyRecordFields, id: z.number(), date: z.string() });
export type CryptoHistoryRecord = z.output<typeof CryptoHistoryRecordSchema>;

/** What the list of any history draws. */
export type HistoryRecord = Omit<CryptoHistoryRecord, 'id'>;

/** Reads the records of a page. One that can't be read costs itself, not the page; the first is reported. */
export function createRecordsReader<Record>(schema: z.ZodType<Record>, name: string): (records: readonly unknown[]) => Record[] {
  let isReported = false;
  return (records) =>
    records.flatMap((record) => {
      const result = schema.safeParse(record);
      if (result.success) return [result.data];
      if (!isReported) reportError(result.error, `Record of the ${name}`);
      isReported = true;
      return [];
    });
}

/** What a time, a kind or the chosen filters come to: a part of a page beside its records. */
export const HistorySummaryRowSchema = z.object({
  description: HistoryLocalizedTextSchema,
  value: z.object({ amount: z.number().nullable(), currency: z.string(), color: z.string().optional() }),
});
export type HistorySummaryRow = z.output<typeof HistorySummaryRowSchema>;
