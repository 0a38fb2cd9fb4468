import { AvailableDepositMethodsResponse, SavedDepositMethodsResponseSchema } from './depositMethods';
import { AvailablePaymentMethodsResponseSchema, UsedPaymentMethodSchema, getAllowedCardTypes } from './paymentMethods';
import { RecurringIntervalBaseSchema, toPeriodicity } from './recurringPayments';

const method = (name: string, rest: object = {}) => ({
  providerId: 1,
  name,
  hasFee: false,
  supportsRecurring: false,
  supportedCurrencies: ['EUR', 'GBP'],
  ...rest,
});
const visa = method('VISA', { priorityIndex: 3, supportsRecurring: true });
const mastercard = method('MC', { hasFee: true, supportedCurrencies: ['USD'], priorityIndex: 1 });

test('where cards are taken a new one can be entered', () => {
  const find = (methods: { name: string }[]) => methods.find(({ name }) => name === 'NEW_CARD');
  const given = [visa, mastercard];
  expect(find(AvailableDepositMethodsResponse.parse(given))).toMatchObject({
    hasFee: false,
    supportedCurrencies: ['EUR', 'GBP'],
    priorityIndex: 1,
  });
  expect(find(AvailablePaymentMethodsResponseSchema.parse(given))).toMatchObject({
    hasFee: true,
    supportedCurrencies: ['EUR', 'GBP', 'USD'],
    priorityIndex: 1,
  });
  expect(AvailableDepositMethodsResponse.parse([method('BANK')])).toHaveLength(1);
  expect(AvailableDepositMethodsResponse.parse([method('NEW_CARD'), visa])).toHaveLength(2);
  const all = AvailablePaymentMethodsResponseSchema.parse([visa, mastercard, method('BANK')]);
  expect([getAllowedCardTypes(all), getAllowedCardTypes(all, true)]).toEqual([['MC', 'VISA'], ['VISA']]);
});

test('a kind that only newer versions know can’t be paid with, but its record can be read', () => {
  const saved = { providerId: 1, id: 'a', type: 'CARRIER_PIGEON', name: 'Coo', expired: false };
  expect(SavedDepositMethodsResponseSchema.safeParse([saved]).success).toBe(false);
  expect(UsedPaymentMethodSchema.parse(saved)).toMatchObject({ type: 'UNKNOWN', providerLogoUrl: null });
});

test('an interval reads the same whichever name it has for its period', () => {
  const interval = { paymentPeriodicity: 'MONTH', executionDayOfMonth: 5 } as const;
  expect(RecurringIntervalBaseSchema.parse({ periodicity: 'MONTH', executionDayOfMonth: 5 })).toEqual(interval);
  expect(RecurringIntervalBaseSchema.parse(interval)).toEqual(interval);
  expect(toPeriodicity(interval)).toEqual({ periodicity: 'MONTH', executionDayOfMonth: 5 });
  expect(RecurringIntervalBaseSchema.safeParse({ periodicity: 'WEEK' }).success).toBe(false);
});
