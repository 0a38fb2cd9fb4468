import type { z } from 'zod';
import { PieAutoInvestRecurringPaymentSchema } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema, toPeriodicity } from '@/core/schemas/recurringPayments';
import { useGetComplexInstrumentsPendingAppropriatenessTests } from '@/features/account-setup/complexInstrumentsEndpoints';
import { useGetCardsLimits } from '@/features/cards/cardsEndpoints';
import { useLookupAddressEndpoint } from '@/features/customer-details/addressLookup';
import { useGetCompanyFinancials } from '@/features/instrument-page/companyDetails';
import { useGetInstrumentsIssues } from '@/features/instruments/instrumentIssues';
import { useGetRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';
import { useGetAllPies } from '@/features/pies/pieEndpoints';
import { useGetPortfolioTransfers } from '@/features/portfolio-transfers/transferEndpoints';
import { useGetSocialNewsSummary } from '@/features/social/newsSummary';
import { useGetCryptoOrderSuggestedAmounts } from '@/features/trading/cryptoOrderEndpoints';
import { useGetDvsConfig } from '@/features/verification/dvsCheck';

const payment = { id: 1, amount: 50, currency: 'GBP', active: true, paymentMethodId: 'card', periodicity: 'MONTH', executionDayOfMonth: 5 };
const limit = { type: 'SINGLE', spent: null, max: 100, maxAllowedLimit: 500, resetTime: null };
const statement = { id: 'income', title: 'income' };
const news = { voiceoverUrl: '', preview: '', timeExpiring: 1, timeGenerated: 0 };
const transfer = { id: 1, direction: 'IN', status: 'PENDING', acknowledged: false, dateCreatedTimestamp: 1 };
const pie = {
  id: 1,
  balanceState: { status: 'BALANCED', canRebalance: true },
  progress: null,
  result: { priceAvgInvestedValue: 90, priceAvgValue: 100, priceAvgResult: 10, priceAvgResultCoef: 0.1111, cash: 0 },
  dividendDetails: { gained: 0, inCash: 0, reinvested: 0 },
  instruments: [],
  settings: { name: 'a', creationDate: '2026-01-01T00:00:00Z' },
};
const externalBroker = { id: 1, prettyName: 'Tarnwick', resourcesKey: 'tarnwick' };

type Case = [what: string, use: { endpoint: { route: { response?: z.ZodType } } }, known: unknown, stranger: unknown, wrap?: Wrap];
/** What the list stands in. */
type Wrap = (records: unknown[]) => unknown;

test.each<Case>([
  ['a payment in a new rhythm', useGetRecurringPayments, payment, { ...payment, periodicity: 'QUARTER' }],
  ['a pie with a new kind of plan', useGetAllPies, pie, { ...pie, settings: { ...pie.settings, autoInvestDistributionType: 'CUSTOM' } }],
  ['a new card limit', useGetCardsLimits, limit, { ...limit, type: 'SINGLE_ABROAD' }, (limits) => ({ currencyCode: 'GBP', limits })],
  [
    'a new kind of chart',
    useGetCompanyFinancials,
    { type: 'bar', title: 'a', data: [] },
    { type: 'radar' },
    (charts) => [{ ...statement, charts }],
  ],
  [
    'a new kind of section',
    useGetSocialNewsSummary,
    { id: 'a', type: 'section', items: [] },
    { id: 'b', type: 'table' },
    (sections) => ({ ...news, sections }),
  ],
  [
    'a transfer of an ISA in a new way',
    useGetPortfolioTransfers,
    { ...transfer, externalBroker },
    { ...transfer, externalBroker, currentIsaTaxYearSubscription: { type: 'HALF' } },
  ],
  ['an amount of a new kind', useGetCryptoOrderSuggestedAmounts, { type: 'MAX' }, { type: 'MIN' }],
  ['a graver issue', useGetInstrumentsIssues, { name: 'a', severity: 'REVERSIBLE' }, { name: 'b', severity: 'FATAL' }, (AA) => ({ AA })],
  [
    'a new test',
    useGetComplexInstrumentsPendingAppropriatenessTests,
    { testType: 'ETF' },
    { testType: 'BOND' },
    (expiringTests) => ({ expiringTests }),
  ],
  ['an address of a new kind', useLookupAddressEndpoint, { id: '1', value: 'a', type: 'address' }, { id: '2', value: 'b', type: 'boat' }],
  ['a new document', useGetDvsConfig, 'passport', 'citizenship-certificate', (allowedDocumentTypes) => ({ allowedDocumentTypes })],
])('%s takes no other record with it', (_what, { endpoint }, known, stranger, wrap = (records) => records) => {
  const read = (...records: unknown[]) => JSON.stringify(endpoint.route.response!.parse(wrap(records)));
  const [before, after] = [read(known), read(known, stranger)];
  // All that was there before comes first.
  expect(after.startsWith(before.replace(/[\]}]+$/, ''))).toBe(true);
});

test('a rhythm that only the service knows goes back to it as it came', () => {
  const plan = { ...payment, periodicity: 'QUARTER' };
  expect(toPeriodicity(RecurringIntervalBaseSchema.parse(PieAutoInvestRecurringPaymentSchema.parse(plan)))).toEqual({
    periodicity: 'QUARTER',
    executionDayOfMonth: 5,
  });
});
