import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { AmplitudeLogger, amplitudeArch } from '@/core/analytics/amplitude';
import { getNotifications } from '@/core/api/notificationCalls';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { getOpenScreens } from '@/core/layout/places';
import { openServiceTarget } from '@/core/layout/serviceTargets';
import { useWindowMetricsStore } from '@/core/layout/windowMetrics';
import type { DepositMethod, SavedDepositMethod } from '@/core/schemas/depositMethods';
import { incomingEvents, suspendWebSocket } from '@/core/socket/connection';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { CoreView } from '@/core/ui/CoreView';
import { Time, delay } from '@/core/util/time';
import { flowsSlice, selectOpenFlow } from '@/features/flows/flowsSlice';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { flows } from '@/features/flows/registerFlows';
import { getAmountInputScalingThresholds } from '@/features/payments/amountInputSettings';
import {
  useGetAvailableDepositMethods,
  useGetDepositFees,
  useGetLastUsedDepositMethod,
  useGetSavedDepositMethods,
} from '@/features/payments/depositEndpoints';
import { useDeleteRecurringPayment, useGetRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';
import { payments } from '@/features/payments/registerPayments';
import { wallets } from '@/features/wallets/registerWallets';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { getAccountType } from '@/store/customer/customer';
import { getKind } from '@/store/intents/intentKinds';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, press, renderInApp, setUpSession } from '@/store/testing';
import { findDepositProblem } from './amount/useDepositLimits';
import { depositBankTransferScreen } from './bank-transfer/moreDepositScreens';
import { depositFundsSteps, maybeStart } from './deposit-funds/depositFundsFlow';
import { depositArch } from './depositArch';
import { changeDepositMethodScreen, depositResultScreen, depositScreen } from './depositScreen';
import { useMoveFunds } from './moveFundsEndpoints';
import {
  getDepositFlowState,
  initDepositFlow,
  resetDepositFlow,
  setDepositAmount,
  setDepositMethod,
  setDepositRecurringInterval,
  whilePayingDeposit,
} from './paying/depositFlowStore';
import { resolveDepositMethodAndCurrency } from './paying/resolveDepositMethodAndCurrency';
import { editRecurringPaymentScreen, recurringPaymentsScreen } from './recurring-payments/recurringPaymentsScreen';
import { deposits } from './registerDeposits';
import { useDepositResultStore } from './result/depositResultStore';
import { startDepositFlow } from './startDepositFlow';

const session = setUpSession({ features: [flows, payments, wallets, deposits] });

const card = { providerId: 1, id: 'a', type: 'VISA', name: '4242', providerLogoUrl: null, expired: false } satisfies SavedDepositMethod;
const available = {
  providerId: 1,
  name: 'VISA',
  supportedCurrencies: ['GBP', 'EUR'],
  hasFee: true,
  supportsRecurring: true,
} satisfies DepositMethod;
const saved = { type: 'saved', method: card, supportsRecurring: true } as const;
const weekly = { paymentPeriodicity: 'WEEK', executionDayOfWeek: 'MONDAY' } as const;

describe('the running deposit', () => {
  afterEach(resetDepositFlow);

  test('keeps its amount in its currency, and its repetition with its method', () => {
    setDepositAmount(5);
    expect(getDepositFlowState()).toBeUndefined();
    initDepositFlow({ sourceUI: 'trade', depositMethod: saved, currency: 'EUR', amount: 50 });
    setDepositRecurringInterval(weekly);
    setDepositMethod(saved, 'EUR');
    expect(getDepositFlowState()).toMatchObject({ amount: 50, recurringInterval: weekly });
    setDepositMethod(saved, 'USD');
    expect(getDepositFlowState()).toMatchObject({ amount: undefined, recurringInterval: weekly });
    setDepositAmount(25.999);
    setDepositMethod({ type: 'new', method: { ...available, name: 'IDEAL' } }, 'USD');
    expect(getDepositFlowState()).toMatchObject({ amount: 25.99, recurringInterval: undefined });
  });

  test('goes on as it was when one that a message opened over it has ended', () => {
    const end = initDepositFlow({ sourceUI: 'recurring-payments', amount: 250 });
    const endOther = initDepositFlow({ sourceUI: 'notification', amount: 100 });
    setDepositAmount(60);
    endOther();
    expect(getDepositFlowState()).toMatchObject({ amount: 250 });
    end();
    expect(getDepositFlowState()).toBeUndefined();
  });

  test('stays as it was agreed to while it is paid', async () => {
    const agreed = { sourceUI: 'trade', depositMethod: saved, currency: 'GBP', amount: 50 } as const;
    initDepositFlow(agreed);
    await whilePayingDeposit(async () => {
      setDepositMethod({ type: 'new', method: available }, 'EUR');
      setDepositAmount(60);
      setDepositRecurringInterval(weekly);
      return true;
    });
    expect(getDepositFlowState()).toEqual(agreed);
  });

  test.each([
    ['as wanted', {}, {}, { currency: 'EUR', depositMethod: saved }],
    ['in the account’s currency', { currency: undefined }, {}, { currency: 'GBP' }],
    ['never in another one', { currency: 'PLN' }, {}, undefined],
    ['never with an expired card', { savedMethods: [{ ...card, expired: true }] }, {}, undefined],
    ['with a new one where it isn’t known', {}, { id: 'b' }, { depositMethod: { type: 'new' } }],
    ['not from what leads elsewhere', { availableMethods: [{ ...available, name: 'BANK' as const }] }, { type: 'BANK' }, undefined],
  ])('begins %s', (_, options, candidate, expected) => {
    const choice = resolveDepositMethodAndCurrency({
      candidate: { providerId: 1, type: 'VISA', id: 'a', ...candidate },
      availableMethods: [available],
      savedMethods: [card],
      currency: 'EUR',
      accountCurrency: 'GBP',
      ...options,
    });
    expect({ choice }).toMatchObject({ choice: expected });
  });

  test.each([
    [0, {}, 'empty'],
    [4, {}, 'too-little'],
    [5, {}, undefined],
    [5, { isRecurring: true }, 'too-little'],
    [15, { isRecurring: true, depositLimits: { min: 20, max: 100, defaultValue: 50, recurringMin: 10 } }, undefined],
    [101, {}, 'too-much'],
    [60, { isaMax: 50.5 }, 'isa-exceeded'],
    [50.5, { isaMax: 50.5 }, undefined],
    [5, { isaMax: 0 }, 'isa-used'],
    [50, { isRecurring: true, isRefusedByBank: true }, 'never-repeats'],
    [50, { isRefusedByBank: true }, undefined],
  ])('%d with %j: %s', (amount, more, type) => {
    const depositLimits = { min: 5, max: 100, defaultValue: 50, recurringMin: 10 };
    expect(findDepositProblem(amount, { depositLimits, isRecurring: false, ...more })?.type).toBe(type);
  });

  test('events tell of it, and of an account’s number only its end', () => {
    const events: unknown[] = [];
    const stop = amplitudeArch.on('logEvent', ({ name, params }) => events.push([name, params.method]));
    const account = { ...card, type: 'BANK', name: 'GB33BUKB20201555556819' } as const;
    initDepositFlow({ sourceUI: 'trade', depositMethod: saved, currency: 'GBP' });
    setDepositMethod({ ...saved, method: account }, 'EUR');
    stop();
    expect(events).toEqual([
      ['deposit-v2-method-changed', 'saved-BANK-GB••••••6819'],
      ['deposit-v2-currency-changed', 'saved-BANK-GB••••••6819'],
    ]);
  });

  test('a long amount gets smaller letters', () => {
    const thresholds = getAmountInputScalingThresholds(375)!;
    expect([thresholds[0], thresholds.at(-1)]).toEqual([
      [8, 335 / (8 * 43)],
      [25, 335 / (25 * 43)],
    ]);
  });
});

describe('a customer', () => {
  const closed = jest.fn();
  beforeEach(async () => {
    closed.mockReset();
    closeAllAlerts();
    renderInApp(<CoreView />);
  });
  const pay = async (amount: number, testCard?: string) => {
    depositArch.once('depositClosed', closed);
    await act(() => startDepositFlow({ sourceUI: 'trade', amount }));
    if (testCard) {
      await press('deposit-method');
      await press('deposit-method-NEW_CARD');
    }
    await press('deposit-button');
    if (testCard) await press(`card-checkout-${testCard}`);
  };

  test('pays with a saved card in one press, and the money is there once', async () => {
    const before = getEquityInvestPotFreeFunds()!;
    const answer = holdAnswer('/rest/v5/payments/adyen/deposit');
    await pay(2500);
    await answer.isHeld();
    // The next one costs more as soon as the money is there.
    await waitFor(() => expect(useGetDepositFees.getData({})?.['GBP']?.used).toBeGreaterThan(0));
    expect(screen.getByText(/^You pay £2,503.50/)).toBeTruthy();
    answer.letThrough();
    expect(await screen.findByText('£2,500.00 is here')).toBeTruthy();
    expect(screen.getByText('£3.50')).toBeTruthy();
    await waitFor(() => expect(getEquityInvestPotFreeFunds()! - before).toBeCloseTo(2500, 2));
    await press('deposit-done');
    const config = { sourceUI: 'trade', amount: 2500 };
    await waitFor(() => expect(closed.mock.calls).toEqual([[{ config, isSuccess: true, mayBePaid: true }]]));
    expect(getDepositFlowState()).toBeUndefined();
  });

  test('isn’t told that nothing was booked of what the service may have converted', async () => {
    await pay(66);
    expect(await screen.findByText('£66.00 is here')).toBeTruthy();
    const before = { since: Date.now() - Time.MINUTE, earlierIds: [] };
    const find = async (currency: string) =>
      (await getKind('deposit')?.findTraces({ amount: 66, currency }, before))?.map(({ says }) => says);
    expect(await find('GBP')).toEqual(['done']);
    expect(await find('PLN')).toContain('perhaps');
  });

  test('is offered what is missing: to the penny, and no less than can be paid in', async () => {
    for (const [amount, text] of [
      [62.5, 'Deposit £62.50'],
      [0.4, 'Deposit £1'],
    ] as const) {
      await act(() => startDepositFlow({ sourceUI: 'trade', amount }));
      expect(await screen.findByText(text)).toBeTruthy();
    }
  });

  test('pays no fee that wasn’t on display', async () => {
    const before = getEquityInvestPotFreeFunds();
    const path = '/rest/v2/deposit-fees';
    await session.service.control('answer', { path, status: 500, body: {} });
    useGetDepositFees.reset();
    await pay(90);
    fireEvent.click(await screen.findByText('OK'));
    const button = await screen.findByTestId('deposit-button');
    expect([screen.queryAllByText('Fee -').length > 0, screen.queryByText(/No fee/)]).toEqual([true, null]);
    await delay(450);
    // The screen would ask by itself a moment later.
    await session.service.control('answer', { path });
    fireEvent.click(button);
    expect(await screen.findByText(/^The fee is £0.63 now/)).toBeTruthy();
    expect(await screen.findByText(/^You pay £90.63/)).toBeTruthy();
    expect(getEquityInvestPotFreeFunds()).toBe(before);
    act(() => setDepositRecurringInterval(weekly));
    expect(await screen.findByText(/^From now on: £90.00, .* • Fee £0.63$/)).toBeTruthy();
    await session.service.control('answer', { path, status: 200, body: { GBP: { fee: 0.007, threshold: 2000, used: 1950 } } });
    act(() => useGetDepositFees.reset());
    expect(await screen.findByText(/ • Fee £0.28, later up to £0.63$/)).toBeTruthy();
    await session.service.control('answer', { path });
    act(() => useGetDepositFees.reset());
    act(() => setDepositRecurringInterval(undefined));
    await press('deposit-button');
    expect(await screen.findByText('£90.00 is here')).toBeTruthy();
    expect(screen.getByText('£0.63')).toBeTruthy();
  });

  test('chooses another way to pay while the fees are late', async () => {
    const path = '/rest/v2/deposit-fees';
    await session.service.control('delay', { path, ms: 60_000 });
    useGetDepositFees.reset();
    await act(() => startDepositFlow({ sourceUI: 'trade' }));
    await press('deposit-method');
    expect(await screen.findByTestId('deposit-method-NEW_CARD')).toBeTruthy();
    await session.service.control('delay', { path, ms: 0 });
    act(() => useGetDepositFees.reset());
  });

  test.each([
    ['NOT_ENOUGH_BALANCE', 'Your bank said no', /There isn’t enough money on the card/],
    ['A_REASON_OF_TOMORROW', 'It didn’t go through', /^You haven’t paid anything. Try another way/],
  ])('learns that nothing was paid (%s), and tries again with all that was entered', async (reason, title, text) => {
    await session.service.control('fate', { of: 'deposit', status: 'Refused', reason });
    await pay(80);
    expect(await screen.findByText(title)).toBeTruthy();
    expect(screen.getByText(text)).toBeTruthy();
    await press('deposit-try-again');
    expect(await screen.findByText('Deposit £80')).toBeTruthy();
  });

  test('is told before anything is paid that this account takes no money', async () => {
    const before = getEquityInvestPotFreeFunds();
    await pay(401);
    expect(await screen.findByText(/Deposits into this account are restricted/)).toBeTruthy();
    expect(getEquityInvestPotFreeFunds()).toBe(before);
  });

  test.each([
    ['once', undefined, '/rest/v5/payments/adyen/deposit', '£65.00 is here', 'It’s in your account.'],
    ['every week', weekly, '/rest/recurring-payments/v5/adyen', '£65.00 will come by itself', /^First payment /],
  ])('who pays %s, which is done and answered with a failure, finds that it is', async (_how, recurringInterval, path, title, more) => {
    // From another account, which is no deposit.
    const moved = await useMoveFunds.execute({ body: { accountIdFrom: 102, accountIdTo: 101, amountFrom: 65, amountTo: 65 } });
    expect(moved.ok).toBe(true);
    await session.service.control('lose-answer', { path, status: 500 });
    await act(() => startDepositFlow({ sourceUI: 'trade', amount: 65 }));
    act(() => setDepositRecurringInterval(recurringInterval));
    await press('deposit-button');
    if (recurringInterval) await press('card-checkout-4242');
    expect(await screen.findByText(title)).toBeTruthy();
    expect(await within(screen.getByTestId('deposit-result-paid')).findByText(more)).toBeTruthy();
    // Weekly payments begin on a Monday.
    const isPaidNow = !recurringInterval || screen.queryByText('First payment today') !== null;
    expect(screen.queryAllByText('Fee')).toHaveLength(isPaidNow ? 1 : 0);
    await session.service.control('lose-answer', { path });
  });

  test.each([
    ['at once', undefined],
    ['a moment later', 300],
  ])('learns %s that what they set up was agreed to, and its first payment refused', async (_when, afterMs) => {
    await session.service.control('fate', { of: 'collection', status: 'FAILED', reason: 'NOT_ENOUGH_BALANCE', afterMs });
    await act(() => startDepositFlow({ sourceUI: 'trade', amount: 64 }));
    act(() => setDepositRecurringInterval({ paymentPeriodicity: 'DAY' }));
    await press('deposit-button');
    await press('card-checkout-4242');
    expect(await screen.findByText('Saved, but nothing was paid in')).toBeTruthy();
    expect(screen.getByText(/^£64.00 wasn’t collected: there wasn’t enough money/)).toBeTruthy();
    expect([screen.queryByText('First payment today'), screen.queryByText('Fee')]).toEqual([null, null]);
    depositArch.once('depositClosed', closed);
    await press('deposit-done');
    await waitFor(() => expect(closed).toHaveBeenCalledWith(expect.objectContaining({ isSuccess: false })));
  });

  test('who has closed that deposit hears it, too', async () => {
    await session.service.control('fate', { of: 'collection', status: 'FAILED' });
    const answer = holdAnswer('/rest/recurring-payments/v5/adyen');
    await act(() => startDepositFlow({ sourceUI: 'trade', amount: 63 }));
    act(() => setDepositRecurringInterval({ paymentPeriodicity: 'DAY' }));
    await press('deposit-button');
    await press('card-checkout-4242');
    await answer.isHeld();
    depositScreen.closeAllModals();
    await waitFor(() => expect(screen.queryByTestId('deposit-button')).toBeNull());
    answer.letThrough();
    expect(await screen.findByText('Recurring deposit of £63.00 from Visa •••• 4242')).toBeTruthy();
    expect(screen.getByText(/^Saved, but nothing was paid in/)).toBeTruthy();
    fireEvent.click(screen.getByText('OK'));
  });

  test('sends nothing that was closed before it was sent', async () => {
    const before = getEquityInvestPotFreeFunds();
    const path = '/rest/v1/deposit-checks/restrictions';
    await session.service.control('delay', { path, ms: 1000 });
    await pay(2500);
    depositScreen.closeAllModals();
    await act(() => delay(1500));
    await session.service.control('delay', { path, ms: 0 });
    await pay(68);
    expect(await screen.findByText('£68.00 is here')).toBeTruthy();
    await waitFor(() => expect(getEquityInvestPotFreeFunds()! - before!).toBeCloseTo(68, 2));
  });

  test.each([
    ['it went through, and finds the amount gone from the next one', undefined, 'It went through.', undefined],
    ['their bank said no, and why', '0002', /There isn’t enough money on the card/, 72],
  ])('who has closed a deposit hears that %s', async (_how, testCard, told, amountLeft) => {
    const answer = holdAnswer('/rest/v5/payments/adyen/deposit');
    await pay(72, testCard);
    await answer.isHeld();
    depositScreen.closeAllModals();
    await waitFor(() => expect(screen.queryByTestId('deposit-button')).toBeNull());
    await act(() => startDepositFlow({ sourceUI: 'trade', amount: 72 }));
    answer.letThrough();
    expect(await screen.findByText(told)).toBeTruthy();
    expect(getDepositFlowState()?.amount).toBe(amountLeft);
    for (const button of screen.getAllByText('OK')) fireEvent.click(button);
    await waitFor(() => expect(screen.queryByText(told)).toBeNull());
    depositScreen.closeAllModals();
  });

  test('isn’t offered to pay once more beneath what was opened meanwhile', async () => {
    const answer = holdAnswer('/rest/v5/payments/adyen/deposit');
    await pay(66);
    await answer.isHeld();
    // As from a message.
    await act(() => recurringPaymentsScreen.open({}, { strategy: 'modal' }));
    answer.letThrough();
    expect(await screen.findByText('£66.00 is here')).toBeTruthy();
    expect(getOpenScreens().map(({ screenId }) => screenId)).toEqual(['recurringPayments', 'depositResult']);
    recurringPaymentsScreen.closeAllModals();
  });

  test('tries that deposit again also over a recurring payment that was opened meanwhile', async () => {
    const answer = holdAnswer('/rest/v5/payments/adyen/deposit');
    await pay(67, '0002');
    await answer.isHeld();
    const list = await useGetRecurringPayments.execute({});
    const { id } = list.ok ? list.data.at(-1)! : { id: 0 };
    await act(() => editRecurringPaymentScreen.open({ id }, { strategy: 'modal' }));
    await screen.findByTestId('recurring-payment-save');
    answer.letThrough();
    await press('deposit-try-again');
    expect(await screen.findByText('Deposit £67')).toBeTruthy();
    editRecurringPaymentScreen.closeAllModals();
  });

  test('hears that the money has come once the service says so', async () => {
    await pay(60, '3063');
    expect(await screen.findByText('£60.00 isn’t confirmed yet')).toBeTruthy();
    const ask = jest.spyOn(getNotifications, 'execute');
    act(() => incomingEvents.emit('platform-message', {}));
    await act(() => delay(0));
    expect(ask).toHaveBeenCalled();
    ask.mockRestore();
    expect(await screen.findByText('£60.00 is here')).toBeTruthy();
  });

  test('is led through a deposit: refused, they go back and pay with something else', async () => {
    const before = getEquityInvestPotFreeFunds()!;
    const outcomes: unknown[] = [];
    const stop = depositArch.on('depositClosed', ({ config, isSuccess }) => outcomes.push([config.amount, isSuccess]));
    const warnings = '/rest/v1/deposit-checks/warnings';
    const body = { code: 'DepositWarningException', context: { reason: 'UNHEARD-OF' } };
    const log = jest.spyOn(AmplitudeLogger, 'logEvent');
    await session.service.control('answer', { path: warnings, status: 400, body });
    dispatch(maybeStart({ sourceUI: 'universal-link', suggestedAmount: 35 }));
    await press('add-NEW_CARD-button');
    await session.service.control('answer', { path: warnings });
    // The service has no words for this one.
    expect(log).toHaveBeenCalledWith('deposit-warning-failed-to-show', expect.objectContaining({ warning: 'UNHEARD-OF' }));
    log.mockRestore();
    await screen.findByTestId('recurring-button');
    act(() => setDepositRecurringInterval({ paymentPeriodicity: 'MONTH', executionDayOfMonth: 1 }));
    expect((await screen.findByTestId('recurring-first-payment')).textContent).toMatch(/^First payment/);
    await press('clear');
    await press('flow-next-button');
    await press('card-checkout-0002');
    expect(await screen.findByText(/There isn’t enough money on the card/)).toBeTruthy();
    await press('deposit-try-again');
    await press('deposit-method-change-button');
    fireEvent.click((await screen.findAllByTestId('saved-payment-method'))[0]!);
    await press('flow-next-button');
    expect(await screen.findByText('£35.00 is here')).toBeTruthy();
    await waitFor(() => expect(getEquityInvestPotFreeFunds()! - before).toBeCloseTo(35, 2));
    await press('deposit-done');
    // The one before, whose outcome was still on display, closed when this one began.
    await waitFor(() =>
      expect(outcomes).toEqual([
        [60, true],
        [35, true],
      ]),
    );
    stop();
  });

  test('is told in another account which one the money is in', async () => {
    const path = '/rest/v5/payments/adyen/deposit';
    await session.service.control('delay', { path, ms: 2000 });
    await pay(55);
    await act(() => delay(700));
    await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: 102, sourceUI: 'more' });
    expect(await screen.findByText('Deposit of £55.00 from Visa •••• 4242 (Invest)')).toBeTruthy();
    expect(screen.getByText('It went through.')).toBeTruthy();
    await session.service.control('delay', { path, ms: 0 });
    fireEvent.click(screen.getByText('OK'));
    await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: 101, sourceUI: 'more' });
  });

  test.each([
    ['in another currency', 'VISA', /^Deposit €/],
    ['by transfer', 'BANK', 'Bank transfer'],
  ])('pays %s where that is all there is', async (_how, name, text) => {
    const path = '/rest/payments/v4/available-payment-methods';
    const body = [{ providerId: 1, name, supportedCurrencies: ['EUR'], hasFee: false, supportsRecurring: false }];
    await session.service.control('answer', { path, status: 200, body });
    useGetAvailableDepositMethods.reset();
    expect(await act(() => startDepositFlow({ sourceUI: 'trade' }))).toBe(true);
    expect(await screen.findByText(text)).toBeTruthy();
    await session.service.control('answer', { path });
    useGetAvailableDepositMethods.reset();
    for (const opened of [depositScreen, changeDepositMethodScreen]) opened.closeAllModals();
  });

  test('begins with the method whose deposit button they pressed, though it takes only another currency', async () => {
    const path = '/rest/payments/v4/available-payment-methods';
    const ideal = { providerId: 1, name: 'IDEAL', supportedCurrencies: ['EUR'], hasFee: false, supportsRecurring: false } as const;
    await session.service.control('answer', { path, status: 200, body: [{ ...ideal, name: 'VISA', supportedCurrencies: ['GBP'] }, ideal] });
    useGetAvailableDepositMethods.reset();
    const paymentMethod = { providerId: 1, type: 'IDEAL', id: 'a' } as const;
    await act(() => startDepositFlow({ sourceUI: 'payment-method-details', paymentMethod }));
    expect(getDepositFlowState()).toMatchObject({ currency: 'EUR', depositMethod: { method: { name: 'IDEAL' } } });
    await session.service.control('answer', { path });
    useGetAvailableDepositMethods.reset();
    depositScreen.closeAllModals();
  });

  test('that is to repeat begins with a method that can, though another was used last', async () => {
    const body = [{ ...available, name: 'IDEAL' }, available];
    const used = { path: '/rest/payments/v4/available-payment-methods', status: 200, body };
    const last = { path: '/rest/v3/used-methods/last', status: 200, body: { providerId: 1, type: 'IDEAL', id: 'i' } };
    for (const answer of [used, last]) await session.service.control('answer', answer);
    for (const { reset } of [useGetAvailableDepositMethods, useGetLastUsedDepositMethod]) reset();
    await act(() => startDepositFlow({ sourceUI: 'trade' }));
    expect(getDepositFlowState()?.depositMethod?.method).toMatchObject({ name: 'IDEAL' });
    depositScreen.closeAllModals();
    await act(() => startDepositFlow({ sourceUI: 'recurring-payments', recurringInterval: weekly }));
    expect(getDepositFlowState()).toMatchObject({ recurringInterval: weekly, depositMethod: { method: { type: 'VISA' } } });
    for (const { path } of [used, last]) await session.service.control('answer', { path });
    for (const { reset } of [useGetAvailableDepositMethods, useGetLastUsedDepositMethod]) reset();
    depositScreen.closeAllModals();
  });

  test('finds nothing of an earlier payment beneath a new one', async () => {
    await act(() => depositResultScreen.open());
    await act(() => startDepositFlow({ sourceUI: 'trade' }));
    await waitFor(() => expect(getOpenScreens().map(({ screenId }) => screenId)).toEqual(['deposit']));
    depositScreen.closeAllModals();
  });

  test('types another amount over what is proposed in another currency', async () => {
    const { dimensions, setWindowMetrics } = useWindowMetricsStore.getState();
    act(() => setWindowMetrics({ dimensions: { width: 390, height: 844 } }));
    await act(() => startDepositFlow({ sourceUI: 'trade' }));
    await press('numpad-button-5');
    expect(getDepositFlowState()?.amount).toBe(5);
    act(() => setDepositMethod(getDepositFlowState()?.depositMethod, 'EUR'));
    await waitFor(() => expect(getDepositFlowState()?.amount).toBe(100));
    await press('numpad-button-7');
    expect(getDepositFlowState()?.amount).toBe(7);
    // What is being paid stays on display.
    act(() => void whilePayingDeposit(() => new Promise(() => {})));
    await press('numpad-button-9');
    expect(screen.getByTestId<HTMLInputElement>('deposit-amount').value).toBe('7');
    expect(screen.queryByTestId('numpad-caret')).toBeNull();
    depositScreen.closeAllModals();
    act(() => setWindowMetrics({ dimensions }));
  });

  test('pays nothing into a practice account, and is led to their real money', async () => {
    await switchAccount({ type: 'by-trading-type', subSystem: 'DEMO', tradingType: 'EQUITY', sourceUI: 'more' });
    const payload = {
      flow: 'deposit-funds',
      firstStep: 'deposit-funds-step-methods',
      lastStep: 'deposit-funds-step-result',
      sourceUI: 'notification',
      displaysProgress: false,
      isUserInitiated: true,
      customFlowData: {},
      customFlowSaveableData: {},
    };
    await openServiceTarget({ screen: 'flow', payload }, { sourceUI: 'push-notification' });
    fireEvent.click(await screen.findByText('Cancel'));
    await waitFor(() => expect(getReduxState(selectOpenFlow)).toBeUndefined());
    expect(await act(() => startDepositFlow({ sourceUI: 'notification' }))).toBe(false);
    fireEvent.click(await screen.findByText('Switch to real money'));
    await waitFor(() => expect(getAccountType()).toBe('LIVE'));
  });

  test('is told where a currency can’t be paid in', async () => {
    await act(() => startDepositFlow({ sourceUI: 'trade' }));
    await depositBankTransferScreen.open({ currency: 'JPY' });
    expect(await screen.findByTestId('retry-button')).toBeTruthy();
    depositBankTransferScreen.closeAllModals();
    dispatch(maybeStart({ sourceUI: 'universal-link', fixedCurrency: 'JPY' }));
    expect(await screen.findByText('You can’t deposit right now')).toBeTruthy();
    fireEvent.click(screen.getByText('OK'));
  });

  test('makes the account known that a transfer comes from', async () => {
    const paymentMethod = { providerId: 4, type: 'BANK', id: 'known' } as const;
    await act(() => startDepositFlow({ sourceUI: 'payment-method-details', paymentMethod }));
    await screen.findByTestId('reference-code');
    // Nobody has named an amount.
    expect(screen.queryByText(/^Send £/)).toBeNull();
    await press('add-bank-account-button');
    fireEvent.change(await screen.findByTestId('bank-account-number'), { target: { value: '12345678' } });
    fireEvent.change(screen.getByTestId('bank-account-code'), { target: { value: '20-15-75' } });
    await press('next-button');
    expect(await screen.findByText('Your account is saved')).toBeTruthy();
    const saved = useGetSavedDepositMethods.getData({ path: { category: 'deposit' } });
    expect(saved?.[0]?.name).toBe('••••••5678');
    const isOffered = async (category: 'deposit' | 'recurring-deposit') => {
      const methods = await useGetSavedDepositMethods.execute({ path: { category } }, { staleAfterMs: 0 });
      return methods.ok && methods.data.some(({ name }) => name === '••••••5678');
    };
    expect([await isOffered('deposit'), await isOffered('recurring-deposit')]).toEqual([true, false]);
    depositBankTransferScreen.closeAllModals();
  });

  test('is done with an account that is saved although its answer is lost', async () => {
    const path = '/rest/v4/payment-accounts/bank';
    await session.service.control('lose-answer', { path, status: 504 });
    const paymentMethod = { providerId: 4, type: 'BANK', id: 'known' } as const;
    await act(() => startDepositFlow({ sourceUI: 'payment-method-details', paymentMethod }));
    await press('add-bank-account-button');
    fireEvent.change(await screen.findByTestId('bank-account-number'), { target: { value: '12344321' } });
    fireEvent.change(screen.getByTestId('bank-account-code'), { target: { value: '20-15-75' } });
    await press('next-button');
    await waitFor(() => expect(screen.queryByTestId('bank-account-number')).toBeNull());
    expect(useGetSavedDepositMethods.getData({ path: { category: 'deposit' } })?.[0]?.name).toBe('••••••4321');
    await session.service.control('lose-answer', { path });
    depositBankTransferScreen.closeAllModals();
  });

  test('sees a recurring payment whose currency has no limits, and that it goes when it is gone already', async () => {
    await session.logIn('nora@example.com');
    const path = '/rest/v2/deposit-limits';
    await session.service.control('answer', { path, status: 200, body: {} });
    const payments = await useGetRecurringPayments.execute({});
    const { id } = payments.ok ? payments.data[0]! : { id: 0 };
    await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
    await screen.findByTestId('recurring-payment-save');
    await session.service.control('answer', { path });
    await useDeleteRecurringPayment.endpoint.execute({ path: { id } });
    await press('recurring-payment-delete');
    fireEvent.click(await screen.findByText('Delete'));
    await waitFor(() => expect(screen.queryByTestId('recurring-payment-save')).toBeNull());
    await session.logIn('ada@example.com');
  });

  test('makes a first deposit that doesn’t repeat, wherever it begins', async () => {
    await session.logIn('kira@example.com');
    const recurringInterval = { paymentPeriodicity: 'DAY' } as const;
    await act(() => startDepositFlow({ sourceUI: 'recurring-payments', recurringInterval }));
    expect(getDepositFlowState()).toMatchObject({ currency: 'GBP', recurringInterval: undefined });
    await session.logIn('ada@example.com');
  });

  test('is warned before a transfer into their pension', async () => {
    await session.logIn('percy@example.com');
    await act(() => startDepositFlow({ sourceUI: 'trade', amount: 9000 }));
    await depositBankTransferScreen.open({ currency: 'GBP' });
    expect(await screen.findByText(/This deposit goes £[\d,.]+ beyond that/)).toBeTruthy();
    // A page that an earlier test left open may ask, too.
    for (const button of screen.getAllByText('I confirm')) fireEvent.click(button);
    depositBankTransferScreen.closeAllModals();
    await session.logIn('ada@example.com');
  });

  test('isn’t asked to transfer more than their ISA takes this year', async () => {
    await session.logIn('theo@example.com');
    await act(() => startDepositFlow({ sourceUI: 'trade', amount: 12701 }));
    await depositBankTransferScreen.open({});
    expect((await screen.findByRole('alert')).textContent).toBe('You can still put £12,700 into your ISA this tax year.');
    expect(screen.queryByText(/^Send £/)).toBeNull();
    act(() => setDepositAmount(12700));
    expect(await screen.findByText('Send £12,700')).toBeTruthy();
    expect(screen.queryByRole('alert')).toBeNull();
    depositBankTransferScreen.closeAllModals();
    await session.logIn('ada@example.com');
  });

  test('renews the declaration of their ISA where it is missing, and pays with the next press', async () => {
    await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: 102, sourceUI: 'more' });
    await pay(403);
    await press('isa-declaration-confirm');
    await waitFor(() => expect(screen.queryByTestId('isa-declaration-confirm')).toBeNull());
    await press('deposit-button');
    expect(await screen.findByText('£403.00 is here')).toBeTruthy();
  });

  test('is led back to the way to pay when a payment that was on its way is refused after all', async () => {
    const { matchMedia } = window;
    // At a computer the field takes the focus at once, and still has the amount that is proposed.
    window.matchMedia = (media) => ({ ...matchMedia(media), matches: media === '(pointer: fine)' });
    dispatch(maybeStart({ sourceUI: 'universal-link' }));
    await press('add-NEW_CARD-button');
    await screen.findByText('Deposit £100');
    window.matchMedia = matchMedia;
    await press('flow-next-button');
    await press('card-checkout-3063');
    await waitFor(() => expect(getReduxState(selectOpenFlow)?.graphPath).toHaveLength(1));
    act(() => useDepositResultStore.getState().updateResponse({ resultCode: 'Refused' }));
    await press('deposit-try-again');
    await press('deposit-method-change-button');
    expect(await screen.findAllByTestId('saved-payment-method')).not.toHaveLength(0);
    await press('screen-header-close-button');
    await waitFor(() => expect(screen.queryByTestId('saved-payment-method')).toBeNull());
  });

  test('chooses among all methods when the bank that they have just connected isn’t to pay', async () => {
    dispatch(maybeStart({ sourceUI: 'universal-link', suggestedAmount: 35 }));
    await screen.findAllByTestId('saved-payment-method');
    const getPath = () => getReduxState(selectOpenFlow)?.graphPath.map(({ step }) => step);
    const [methods, authorise, amount] = (['methods', 'instant-banking-authorise', 'amount'] as const).map(depositFundsSteps.toStepId);
    const method = { name: 'INSTANT_BANKING', providerId: 3, supportsRecurring: true } as DepositMethod;
    act(() => setDepositMethod({ type: 'new', method }, 'GBP'));
    act(() => completeFlowStep(methods!));
    await waitFor(() => expect(getPath()).toEqual([methods, authorise]));
    dispatch(flowsSlice.actions.setStepState({ step: authorise!, state: { authorised: true } }));
    act(() => completeFlowStep(authorise!));
    await waitFor(() => expect(getPath()).toEqual([methods, amount]));
    dispatch(flowsSlice.actions.resetState());
  });

  test('never hears "failed" of a payment without an answer, nor takes the cash of before it for today’s', async () => {
    await session.service.control('answer', { path: '/rest/v5/payments/adyen/deposit', status: 504, body: {} });
    await pay(70, '4242');
    expect(await screen.findByText(/£70.00 may have been paid/, {}, { timeout: 60_000 })).toBeTruthy();
    const getFacts = () => screen.getByTestId('deposit-result-unknown').parentElement!.parentElement!.textContent;
    await waitFor(() => expect(getFacts()).toMatch(/Your cash now£/), { timeout: 60_000 });
    const reconnect = suspendWebSocket('test');
    await waitFor(() => expect(getFacts()).toMatch(/Your cash now-/), { timeout: 60_000 });
    reconnect();
    await waitFor(() => expect(getFacts()).toMatch(/Your cash now£/), { timeout: 60_000 });
    await session.service.control('answer', { path: '/rest/v5/payments/adyen/deposit' });
  });
});
