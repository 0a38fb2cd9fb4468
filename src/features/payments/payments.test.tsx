import { act, fireEvent, renderHook, screen } from '@testing-library/react';
import { onException } from '@/core/analytics/crashReporter';
import type { DepositMethod, DepositMethodType, SavedDepositMethod } from '@/core/schemas/depositMethods';
import { CoreView } from '@/core/ui/CoreView';
import { delay } from '@/core/util/time';
import { connectPhoneWallets } from '@/platform/phoneWallets';
import { renderInApp, setUpSession } from '@/store/testing';
import { payWithPhoneWallet } from './cardPayments';
import { useGetAvailableDepositMethods } from './depositEndpoints';
import { calculateDepositFee } from './depositFees';
import { useDepositRestrictionsCheck } from './depositRestrictions';
import { getPaymentStepRanges } from './getPaymentStepRanges';
import { payIn } from './payIn';
import { PaymentMethodDetails } from './PaymentMethodDetails';
import { AdyenPaymentResponseSchema, isAdyenPaymentActionResponse } from './paymentResponses';
import { executeStoredCardDeposit } from './paymentWorkers';
import { showPieInitialDepositFeeFlyout } from './pieInitialDepositFeeFlyout';
import { payments } from './registerPayments';
import { pressWithoutIntent } from './runPayment';
import { showIsaLimitExceededAlert } from './showIsaLimitExceededAlert';
import { sortCurrencies, useDepositMethodsGrouping } from './useDepositMethodsGrouping';

const session = setUpSession({ features: [payments] });
const press = () => pressWithoutIntent(() => true);

test('a browser shows the last digits of an account’s number as well', async () => {
  const name = 'GB29HBRW60161331926819';
  renderInApp(<PaymentMethodDetails paymentMethodType="INSTANT_BANKING" paymentMethodName={name} />);
  expect(getComputedStyle(await screen.findByText(name)).textOverflow).not.toBe('ellipsis');
});

test.each([
  [1000, { threshold: 2000, used: 1500, fee: 0.007 }, 3.5],
  [500, { threshold: 2000, used: 1500, fee: 0.007 }, undefined],
  [333, { threshold: 0, used: 0, fee: 0.007 }, 2.34],
  [100, { threshold: 0, used: 0, fee: 0.07 }, 7],
  // More than the free amount has been paid in already.
  [100, { threshold: 2000, used: 3000, fee: 0.007 }, 0.7],
  [1e6, { threshold: 0, used: 0, fee: 0 }, undefined],
])('a deposit of %d under %j costs %s', (amount, rule, fee) => expect(calculateDepositFee(amount, rule)).toBe(fee));

test('the account’s currency comes first, and unknown ones last', () => {
  expect(sortCurrencies(['EUR', 'GBP', 'PLN', 'EUR', 'AUD', 'JPY'])).toEqual(['GBP', 'EUR', 'PLN', 'AUD', 'JPY']);
});

const method = (name: DepositMethodType, hasFee = false): DepositMethod => ({
  providerId: 1,
  name,
  hasFee,
  supportedCurrencies: ['EUR'],
  supportsRecurring: true,
});
const visa = { providerId: 1, id: 'a', type: 'VISA', name: '4242', providerLogoUrl: null, expired: false } satisfies SavedDepositMethod;

test.each([
  [[method('VISA'), method('NEW_CARD'), method('IDEAL')], [visa], { 'your-methods': 1, recommended: 2 }],
  [[method('VISA'), method('NEW_CARD'), method('IDEAL')], [], { none: 2 }],
  [[method('NEW_CARD', true), method('IDEAL')], [visa], { recommended: 1, other: 1 }],
])('methods are grouped by whose they are and what they cost', (available, saved, expected) => {
  const { result } = renderHook(() => useDepositMethodsGrouping(available, saved, {}));
  const groups = result.current.depositMethodsGroupsByCurrency.get('EUR') ?? [];
  expect(Object.fromEntries(groups.map(({ category, methods }) => [category, methods.length]))).toEqual(expected);
  // The account's own is listed, though nothing pays in it.
  expect(result.current.depositCurrencies).toEqual(['GBP', 'EUR']);
  expect(result.current.depositMethodsGroupsByCurrency.has('GBP')).toBe(false);
});

test('who only has to wait is done, and an action without an id is no answer', () => {
  const read = (answer: object) => AdyenPaymentResponseSchema.safeParse(answer).data;
  expect(isAdyenPaymentActionResponse(read({ id: 'a', resultCode: 'Pending', action: { type: 'await' } }))).toBe(false);
  expect(isAdyenPaymentActionResponse(read({ id: 'a', resultCode: 'Pending', action: { type: 'voucher' } }))).toBe(true);
  expect(read({ resultCode: 'Authorised', action: { type: 'threeDS2' } })).toBeUndefined();
  expect(read({ resultCode: 'Authorised', providerId: '42' })).toMatchObject({ providerId: 42 });
});

test('a slider’s steps cover what may be paid', () => {
  expect(getPaymentStepRanges(10, 300)).toEqual([
    { to: 20, step: 1 },
    { to: 100, step: 5 },
    { to: 300, step: 10 },
  ]);
});

test('a phone’s wallet is offered once the phone is known to have it, and pays with the fee on top', async () => {
  const told = jest.fn();
  onException(told);
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const checkApplePay = jest.fn().mockRejectedValueOnce(new Error('busy')).mockResolvedValue(true);
  const pay = jest.fn().mockResolvedValue(undefined);
  connectPhoneWallets({ checkApplePay, checkGooglePay: async () => false, pay });
  const ask = () => useGetAvailableDepositMethods.execute({ path: { category: 'deposit' } }, { staleAfterMs: 0 });
  await session.service.control('answer', {
    path: '/rest/payments/v4/available-payment-methods',
    status: 200,
    body: [method('APPLE_PAY'), method('GOOGLE_PAY'), method('IDEAL')],
  });
  const getNames = async () => (await ask().then((result) => (result.ok ? result.data : []))).map(({ name }) => name);
  expect(await getNames()).toEqual(['IDEAL']);
  expect(told).toHaveBeenCalledTimes(1);
  expect(await getNames()).toEqual(['APPLE_PAY', 'IDEAL']);
  await getNames();
  expect(checkApplePay).toHaveBeenCalledTimes(2);

  await session.service.control('answer', {
    path: '/rest/v3/payments/applepay/init-info',
    status: 200,
    body: { companyName: 'Z', merchantId: 'm', merchantCountryCode: 'GB' },
  });
  const request = { type: 'account-funds', currency: 'EUR', amount: 100, fee: 0.7 } as const;
  expect(await payWithPhoneWallet('APPLE_PAY', request, { allowedCardTypes: ['VISA'] }, press())).toEqual({ state: 'left' });
  expect(pay).toHaveBeenCalledWith(expect.objectContaining({ amount: 100.7, currency: 'EUR', allowedNetworks: ['visa', 'electron'] }));

  const fees = { EUR: { threshold: 0, used: 0, fee: 0.007 } };
  await session.service.control('answer', { path: '/rest/v2/deposit-fees', status: 200, body: fees });
  for (const hasFee of [true, false]) {
    await payIn({ depositMethod: { type: 'new', method: method('APPLE_PAY', hasFee) }, amount: 200, currency: 'EUR' }, press());
    expect(pay).toHaveBeenLastCalledWith(expect.objectContaining({ amount: hasFee ? 201.4 : 200 }));
  }
});

test.each([
  ['once', undefined],
  ['every month', { paymentPeriodicity: 'MONTH', executionDayOfMonth: 1 } as const],
])('a saved card that pays %s and whose bank asks is shown to it', async (_, recurringInterval) => {
  renderInApp(<CoreView />);
  const card = { paymentMethodId: 'card-3220', amount: 20, currency: 'GBP' };
  const paid = executeStoredCardDeposit({ type: 'account-funds', ...card, recurringInterval }, press());
  for (const answer of ['3220', 'approve']) {
    const button = await screen.findByTestId(`card-checkout-${answer}`);
    await act(() => delay(450));
    fireEvent.click(button);
  }
  expect(await paid).toMatchObject({ resultCode: 'Authorised', storedPaymentMethodId: 'card-3220' });
});

test('a pie’s first deposit waits for a yes to its fee', async () => {
  renderInApp(<CoreView />);
  const isConfirmed = showPieInitialDepositFeeFlyout(1000, 'GBP', { threshold: 0, used: 0, fee: 0.007 });
  expect(await screen.findByText('£7.00')).toBeTruthy();
  fireEvent.click(screen.getByTestId('pie-initial-deposit-with-fees-confirm-button'));
  expect(await isConfirmed).toBe(true);
});

test.each([
  [{ ISA: 0, CASH_ISA: 0 }, /used all of your ISA allowance/],
  [{ ISA: 0, CASH_ISA: 500 }, /still pay into your Cash ISA/],
  [{ ISA: 120.5 }, /still put £120.50 into your/],
])('an ISA that can’t take more says what %j leaves', async (remaining, text) => {
  renderInApp(<CoreView />);
  await act(async () => showIsaLimitExceededAlert('ISA', remaining));
  expect(await screen.findByText(text)).toBeTruthy();
});

test('the service’s refusals are told apart', async () => {
  const check = async (type: string, more = {}) => {
    const body = { code: 'BusinessException', context: { type, ...more } };
    await session.service.control('answer', { path: '/rest/v1/deposit-checks/restrictions', status: 409, body });
    const result = await useDepositRestrictionsCheck.execute({ body: { amount: 5 } });
    return result.ok ? undefined : result.error.type;
  };
  expect(await check('IsaAccountNotFound')).toBe('IsaInactive');
  expect(await check('IsaLimitExceeded', { remaining: { ISA: 3 }, tradingType: 'ISA' })).toBe('IsaLimitExceeded');
  for (const type of ['DepositsRestricted', 'DepositBreak', 'KoraDepositDeclarationRequired', 'SippAgeLimitExceeded'])
    expect(await check(type)).toBe(type);
});
