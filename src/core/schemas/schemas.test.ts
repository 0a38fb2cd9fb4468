import { z } from 'zod';
import { setErrorReporter } from '@/core/util/reportError';
import {
  DealerSchema,
  EligibleTradingTypesSchema,
  isSupportedOnboardingDealer,
  isUnsupportedAppVersionSchemaError,
  OnboardingDealerSchema,
  TradingTypeSchema,
} from './accountKinds';
import { AccountProgressSchema, ReadyToTradeAccountProgress } from './accountProgress';
import { AccountSchema } from './accounts';
import { AccountResponseEquitySchema } from './accountSummaries';
import { CustomerActivationStateSchema } from './activationState';
import { ChartCandlesResponseSchema } from './chartCandles';
import { CustomerAddressSchema } from './customer';
import { OnfidoInitDataSchema } from './identityVerification';
import { CachedLoginResponseSchema, LoginResponseSchema } from './login';
import { BackendNotificationsResponseSchema, PushNotificationSchema } from './notifications';
import { EquityCreateOrderResponseSchema } from './orders';
import { InviteAFriendInfoSchema } from './promotions';
import { ValidateTaxIdInvalidTaxExceptionSchema } from './tax';
import { safeSchemaUnion, safeStringUnion } from './tolerant';
import { DeviceSchema, TwoFactorAuthErrorSchema } from './twoFactorAuth';
import { WalletsByCurrencySchema } from './wallets';

const fails = Symbol('fails');
type Case = [what: string, schema: z.ZodType, received: unknown, read: unknown];

function read(schema: z.ZodType, received: unknown): unknown {
  const result = schema.safeParse(received);
  return result.success ? result.data : fails;
}

const login = {
  accountSession: 'a',
  customerSession: 'c',
  serverTimestamp: '2026-12-22T10:00:00Z',
  sessionValiditySeconds: 3600,
  customer: { id: 1, uuid: 'u', email: 'e', dealer: 'ZELVDE', lang: 'de', timezone: 'Europe/Berlin', registerDate: '2020-01-01' },
  account: {
    id: 2,
    createdDate: '2020-01-01',
    type: 'LIVE',
    tradingType: 'ISA',
    currencyCode: 'EUR',
    readyToTrade: true,
    status: 'ACTIVE',
  },
};
const loginTo = (tradingType: unknown) => ({ ...login, account: { ...login.account, tradingType } });

const account = { id: 2, tradingType: 'FUTURES', type: 'LIVE', readyToTrade: true, currencyCode: 'EUR' };
const document = { status: 'PROVIDED', expiresSoon: false };
const additionalDocuments = { ...document, status: 'SOW_ADDITIONAL_DOCUMENTS_REQUIRED' };
const device = { id: '1', model: null, type: 'ios', lastLoginEvent: { date: 1, ip: '192.0.2.1', location: null }, trusted: true };
const demand = { authenticationType: 'otp', isSelfieVerificationAllowed: false, devices: [] };

const cases: Case[] = [
  ['a listed trading type', TradingTypeSchema, 'CRYPTO', 'CRYPTO'],
  ['a trading type in lower case', TradingTypeSchema, 'equity', 'UNKNOWN'],
  ['a number for a text', TradingTypeSchema, 5, 'UNKNOWN'],
  ['an absent tolerant field', z.object({ type: TradingTypeSchema }), {}, { type: 'UNKNOWN' }],
  ['an absent field that may be', z.object({ type: TradingTypeSchema.nullish() }), {}, {}],
  ['null where it may be', z.object({ type: TradingTypeSchema.nullish() }), { type: null }, { type: null }],
  ['the tolerant copy of a closed enumeration', safeStringUnion(DealerSchema.options), 'ZELVFR', 'UNKNOWN'],
  ['the second alternative', safeSchemaUnion([z.object({ a: z.number() }), z.string()]), 'b', 'b'],
  ['none of the alternatives', safeSchemaUnion([z.object({ a: z.number() }), z.string()]), { a: '1' }, null],

  ['a sign-up dealer', OnboardingDealerSchema, 'ZELVAU', 'ZELVAU'],
  ['a dealer without sign-up', OnboardingDealerSchema, 'KORA', 'ZELVCY'],
  [
    'trading types with one of a newer service',
    EligibleTradingTypesSchema,
    [{ tradingType: 'CFD', data: { interestRate: 1, more: 2 } }, { tradingType: 'FUTURES' }, { tradingType: 'ISA' }],
    [{ tradingType: 'CFD', data: { interestRate: 1, more: 2 } }, { tradingType: 'ISA' }],
  ],

  [
    'a language in capitals',
    LoginResponseSchema,
    { ...login, customer: { ...login.customer, lang: 'DE' }, more: 1 },
    { ...login, customer: { ...login.customer, lang: 'de' } },
  ],
  ['null for an absent country', LoginResponseSchema, { ...login, residencyCode: null }, fails],
  ['no kept log-in', CachedLoginResponseSchema, null, null],
  ['a log-in kept without its end', CachedLoginResponseSchema, { loginResponse: login }, fails],
  [
    'secrets of a kept log-in',
    CachedLoginResponseSchema,
    { validUntil: 5, loginResponse: { ...login, loginToken: 'secret', backupCode: 'secret' } },
    { validUntil: 5, loginResponse: login },
  ],
  ['an account of an unknown kind', AccountSchema, account, { ...account, tradingType: 'UNKNOWN' }],
  ['an empty address', CustomerAddressSchema, {}, {}],
  ['null in an address', CustomerAddressSchema, { city: null }, fails],
  [
    'an unknown identity provider and document kind',
    CustomerActivationStateSchema,
    { status: 'ACTIVE', idProvider: 'NEW', documents: { id: { ...document, uploadedDocumentSubtype: 'NEW' }, sow: additionalDocuments } },
    { status: 'ACTIVE', documents: { id: { ...document, uploadedDocumentSubtype: 'UNKNOWN' }, sow: additionalDocuments } },
  ],
  [
    "the source of wealth's own status elsewhere",
    CustomerActivationStateSchema,
    { status: 'ACTIVE', documents: { poa: additionalDocuments } },
    fails,
  ],
  [
    'a demand for a second factor',
    TwoFactorAuthErrorSchema,
    { code: 'BusinessException', message: 'm', context: { ...demand, more: 1 } },
    { code: 'BusinessException', message: 'm', context: { ...demand, shouldAskToTrustDevice: true } },
  ],
  [
    'one that names a device that can’t be read',
    TwoFactorAuthErrorSchema,
    { code: 'BusinessException', context: { ...demand, devices: [device, { id: 'b' }], shouldAskToTrustDevice: null } },
    {
      code: 'BusinessException',
      context: { ...demand, devices: [device], shouldAskToTrustDevice: true },
    },
  ],
  ['a device of a kind that came later', DeviceSchema, { ...device, type: 'visionos' }, { ...device, type: 'unknown' }],
  [
    'another refusal than that of a tax id',
    ValidateTaxIdInvalidTaxExceptionSchema,
    { code: 'BusinessException', context: { type: 'Other' } },
    fails,
  ],
  ['the progress of a finished account', AccountProgressSchema, ReadyToTradeAccountProgress, ReadyToTradeAccountProgress],
  [
    'a checklist with a step of a newer service',
    AccountProgressSchema,
    {
      ...ReadyToTradeAccountProgress,
      steps: [
        { name: 'READ_A_BOOK', completed: false },
        { name: 'FREE_CASH', completed: false },
      ],
    },
    { ...ReadyToTradeAccountProgress, steps: [{ name: 'FREE_CASH', completed: false }] },
  ],
  [
    'the default capture of a face',
    OnfidoInitDataSchema,
    { isoCountryCode: null, token: 't', autofillEnabled: true },
    { isoCountryCode: null, token: 't', autofillEnabled: true, facialCaptureType: 'photo' },
  ],

  [
    'wallets',
    WalletsByCurrencySchema,
    { EUR: { investPot: 10, spendingPot: 2 } },
    { EUR: { currencyCode: 'EUR', primary: false, investPot: 10, spendingPot: 2 } },
  ],
  ['a wallet without a pot', WalletsByCurrencySchema, { EUR: { investPot: 10 } }, fails],
  [
    'candles in both forms',
    ChartCandlesResponseSchema,
    [[1, 10], [1, 10, 'pre'], [1, 10, 'late'], null, [1, 1, 3, 0.5, 2, 900], [1, 1, 3, 0.5, 2, 900, 'after', 7], [1, 1, 3, 0.5, 2]],
    [
      { timestamp: 1, close: 10 },
      { timestamp: 1, close: 10, session: 'pre' },
      { timestamp: 1, close: 10, session: 'UNKNOWN' },
      null,
      { timestamp: 1, open: 1, high: 3, low: 0.5, close: 2, volume: 900 },
      { timestamp: 1, open: 1, high: 3, low: 0.5, close: 2, volume: 900, session: 'after' },
      { timestamp: 1, close: 1, session: 'UNKNOWN' },
    ],
  ],
  ['a candle with a text for a price', ChartCandlesResponseSchema, [[1, 1, 3, '0.5', 2, 900]], fails],

  [
    'messages of which one is damaged and one leads nowhere',
    BackendNotificationsResponseSchema,
    [
      { id: '1', timestamp: 't', navigation: { screen: 'messages' } },
      { id: 2 },
      { id: '3', timestamp: 't', navigation: 'elsewhere' },
      null,
      { id: '4', timestamp: 't' },
    ],
    [
      { id: '1', timestamp: 't', navigation: { screen: 'messages' } },
      { id: '3', timestamp: 't', navigation: null },
      { id: '4', timestamp: 't' },
    ],
  ],
  ['messages that are no list', BackendNotificationsResponseSchema, {}, fails],
  [
    'a push that is all text',
    PushNotificationSchema,
    { i: '1', name: 'n', acc: '1011', navigation: '{"screen":"messages"}' },
    { i: '1', name: 'n', acc: 1011, navigation: { screen: 'messages' } },
  ],
  ['a push whose target is damaged text', PushNotificationSchema, { i: '1', name: 'n', navigation: '{"screen' }, fails],
  ['an invitation without its bonus', InviteAFriendInfoSchema, { eligible: true }, fails],
];

test.each(cases)('reads %s', (_, schema, received, expected) => {
  expect(read(schema, received)).toEqual(expected);
});

test('tells an account that only a newer app knows from other failures', () => {
  const isForNewerApp = (received: unknown) => isUnsupportedAppVersionSchemaError(LoginResponseSchema.safeParse(received).error);
  expect([loginTo('FUTURES'), loginTo(undefined), loginTo('ISA'), { ...login, accountSession: 1 }].map(isForNewerApp)).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

test('says how many values a candle lacks', () => {
  expect(ChartCandlesResponseSchema.safeParse([[1700]]).error?.issues[0]?.message).toBe(
    'Missing candle data. Received 1 items, expected at least 2.',
  );
});

test('accepts for sign-up only its own dealers, as they are written', () => {
  expect(['ZELVCY', 'KORA', 'zelvcy', null].map(isSupportedOnboardingDealer)).toEqual([true, false, false, false]);
});

test('of an account, a record that cannot be read costs itself, and is reported once', () => {
  const report = jest.fn();
  setErrorReporter(report);
  const cash = { ppl: 1, result: 2, total: 3 };
  const order = { orderId: '1', code: 'A', type: 'LIMIT', quantity: 1, filledQuantity: 0 };
  // Of a new type it can still be cancelled.
  const items = [order, { ...order, type: 'NEW' }, { ...order, quantity: null }];
  const summary = { cash, open: { items: [] }, orders: { items }, valueOrders: { items: [] } };
  const expected = { cash, category: 'equity', orders: { items: [order, { ...order, type: 'UNKNOWN' }] } };
  const partly = { ...expected, orders: { ...expected.orders, unreadable: ['A'] } };
  expect([summary, summary].map((each) => AccountResponseEquitySchema.parse(each))).toMatchObject([partly, partly]);
  expect(report).toHaveBeenCalledTimes(1);

  // Whoever can't read that an order was placed might send it again.
  for (const answer of [{ account: summary, orderId: 7 }, summary]) {
    expect(EquityCreateOrderResponseSchema.parse(answer)).toMatchObject({ account: partly, orderId: undefined });
  }

  const flat = { cash, positions: [], equityOrders: items.slice(0, 2), equityValueOrders: [] };
  expect(AccountResponseEquitySchema.parse(flat)).toMatchObject(expected);
  expect(AccountResponseEquitySchema.safeParse({ ...summary, cash: {} }).success).toBe(false);
});
