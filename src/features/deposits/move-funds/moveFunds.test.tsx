import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { translate } from '@/core/l10n/translate';
import { useWindowMetricsStore } from '@/core/layout/windowMetrics';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { CoreView } from '@/core/ui/CoreView';
import { runPress } from '@/core/ui/pressAction';
import { ServerTime } from '@/core/util/serverTime';
import { Time, delay } from '@/core/util/time';
import { useIsPressCovered } from '@/core/util/unansweredPresses';
import { payments } from '@/features/payments/registerPayments';
import { isaDeclarationRenewalScreen } from '@/features/tax/isaDeclarationRenewalScreen';
import { wallets } from '@/features/wallets/registerWallets';
import { withdrawals } from '@/features/withdrawals/registerWithdrawals';
import { sippFundsAccessRestrictedScreen } from '@/features/withdrawals/sippFundsAccessRestrictedScreen';
import { getCashTotal } from '@/store/account/cash';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, press, pressAnyway, renderInApp, setUpSession } from '@/store/testing';
import { AccountsFundsResponseSchema, useGetAccountsFunds, useGetFxRates, useMoveFunds } from '../moveFundsEndpoints';
import { moveFundsScreen } from '../moveFundsScreens';
import { initDepositFlow } from '../paying/depositFlowStore';
import { deposits } from '../registerDeposits';
import { useDepositResultStore } from '../result/depositResultStore';
import { depositMoveFundsScreen } from './depositMoveFundsScreens';
import { readBalances } from './moveFunds';
import { extractCurrencyPairsFromAccounts, getAmountFrom } from './moveFundsAmounts';
import { chooseAccounts, describeMove, findMoveProblem, getMoveAmounts } from './moveFundsProblem';
import { openDepositMoveFunds } from './openDepositMoveFunds';

const session = setUpSession({ features: [payments, wallets, deposits, withdrawals], email: 'lena@example.com' });

const read = (accounts: Record<string, object>) =>
  AccountsFundsResponseSchema.parse(
    Object.fromEntries(
      Object.entries(accounts).map(([id, account]) => [
        id,
        { accountId: Number(id), currency: 'GBP', tradingType: 'EQUITY', freeForWithdraw: 100, ...account },
      ]),
    ),
  );

describe('amounts', () => {
  test('a missing balance is none, and each account is known by its number', () => {
    expect(read({ 1: { freeForWithdraw: null } })[1]).toMatchObject({ freeForWithdraw: 0, supportsMoveFunds: true });
    expect(AccountsFundsResponseSchema.safeParse({ own: read({ 1: {} })[1] }).success).toBe(false);
  });

  test('rates are asked for once, in both directions', () => {
    const accounts = read({ 1: { currency: 'EUR' }, 2: {}, 3: {}, 4: { currency: 'USD' } });
    expect(extractCurrencyPairsFromAccounts(accounts, 'EUR')).toEqual(['EURGBP', 'EURUSD', 'GBPEUR', 'USDEUR']);
    expect(extractCurrencyPairsFromAccounts(accounts, undefined)).toEqual([]);
  });

  test.each([
    // All of 10.01 at 1.17 is 11.71, which would take 10.01.
    [11.71, { balance: 10.01, fxRate: 1.17 }, 10.01],
    // 0.03 × 0.854701 is 0.03, and that would take 0.04.
    [0.03, { balance: 0.03, fxRate: 0.854701 }, 0.03],
    [200, { balance: 100, fxRate: 1 }, 200],
  ])('%d takes no cent more than there is', (amountTo, options, expected) => expect(getAmountFrom(amountTo, options)).toBe(expected));

  test('without a rate there is no other amount', () => {
    expect(getMoveAmounts({ role: 'from', amount: 5 }, 100, undefined)).toEqual({ from: 5, to: undefined });
    expect(getMoveAmounts({ role: 'to', amount: 5 }, 100, 2)).toEqual({ from: 2.5, to: 5 });
  });
});

const isa = { tradingType: 'ISA' };
test.each([
  ['pension', { tradingType: 'SIPP' }, {}, 5, {}],
  ['not-supported', {}, { supportsMoveFunds: false }, 5, {}],
  ['no-rate', {}, {}, 5, { fxRate: undefined }],
  ['empty', {}, {}, undefined, {}],
  ['too-much', {}, {}, 100.01, {}],
  [undefined, {}, {}, 100, {}],
  ['isa-exceeded', {}, isa, 50, { isaRemaining: { ISA: 49.99 } }],
  ['isa-used', {}, isa, 50, { isaRemaining: { ISA: 0 } }],
  [undefined, { tradingType: 'CASH_ISA' }, isa, 50, { isaRemaining: { ISA: 0 } }],
])('the problem is %s', (type, from, to, amount, more) => {
  const accounts = read({ 1: from, 2: to });
  const problem = findMoveProblem({ from: accounts[1]!, to: accounts[2]! }, { from: amount, to: amount }, { fxRate: 1, ...more });
  expect(problem?.type).toBe(type);
});

test.each([
  [{ currentAccountId: 1 }, 1, 2],
  [{ currentAccountId: 3 }, 1, 3],
  [{ currentAccountId: 1, accountIdTo: 1 }, 2, 1],
  [{ currentAccountId: 1, accountIdFrom: 2, accountIdTo: 2 }, 2, 1],
])('with %j money goes from %d to %d', (options, from, to) => {
  const chosen = chooseAccounts(read({ 1: {}, 2: {}, 3: { tradingType: 'SIPP' } }), options);
  expect([chosen.from.accountId, chosen.to.accountId]).toEqual([from, to]);
});

const [fromInvest, toIsa, toCfd] = (['EQUITY', 'ISA', 'CFD'] as const).map((tradingType) => ({
  accountId: 1,
  currency: 'GBP',
  tradingType,
}));
test.each([
  ['done', toIsa, [69.9, 130.1]],
  ['nothing', toIsa, [100, 100]],
  // Something else has happened, too.
  ['perhaps', toIsa, [69.9, 100]],
  ['perhaps', toIsa, [undefined, undefined]],
  // The prices of its positions have changed as well.
  ['done', toCfd, [69.9, 128.7]],
  ['nothing', toCfd, [100, 98.6]],
])('"%s" is said of money between accounts by what both have', (says, to, now) =>
  expect(readBalances({ from: fromInvest!, to: to!, amountFrom: 30.1, amountTo: 30.1 }, [100, 100], now)).toBe(says),
);

/** Nobody presses one button twice within that time. */
const type = (id: string, value: string) => fireEvent.change(screen.getByTestId(id), { target: { value } });
const getFunds = async () => {
  const result = await useGetAccountsFunds.execute({}, { staleAfterMs: 0 });
  return result.ok ? Object.values(result.data).map(({ freeForWithdraw }) => freeForWithdraw) : [];
};
const [EQUITY, CFD, SIPP, CRYPTO] = [1301, 1302, 1303, 1304];
const path = '/rest/v2/customer/accounts/move/funds';
const funds = '/rest/v2/customer/accounts/funds';

describe('a customer', () => {
  beforeEach(async () => {
    renderInApp(<CoreView />);
    closeAllAlerts();
    moveFundsScreen.closeAllModals();
    await waitFor(() => {
      if (screen.queryByTestId('screen-moveFunds')) throw new Error('The last page still closes, and its field would be found.');
    });
  });
  const open = async (accountIdFrom: number, accountIdTo: number) => {
    await moveFundsScreen.open({ accountIdFrom, accountIdTo }, { strategy: 'modal' });
    await screen.findByTestId('move-funds-from-amount');
  };

  test('moves pounds to euros with two presses, once, and the cash on display follows', async () => {
    const [pounds = 0, euros = 0] = await getFunds();
    const cash = getCashTotal()!;
    await open(EQUITY, CFD);
    type('move-funds-from-amount', '100');
    expect(await screen.findByText('€117.00 reaches CFD at once. No fee.')).toBeTruthy();
    const move = holdAnswer(path);
    await press('move-funds-button');
    await pressAnyway('move-funds-button');
    await move.isHeld();
    move.letThrough();
    expect(await screen.findByTestId('move-funds-success-done-button')).toBeTruthy();
    expect((await getFunds()).slice(0, 2)).toEqual([pounds - 100, euros + 117]);
    await waitFor(() => expect(getCashTotal()).toBe(cash - 100));
  });

  test('moves what was typed between the accounts that it was typed for, though cash has come into another meanwhile', async () => {
    const accounts = (freeForWithdraw: number) => read({ [EQUITY]: { freeForWithdraw }, [CFD]: { tradingType: 'CFD' } });
    await session.service.control('answer', { path: funds, status: 200, body: accounts(0) });
    useGetAccountsFunds.reset();
    await moveFundsScreen.open({}, { strategy: 'modal' });
    await screen.findByTestId('move-funds-from-amount');
    type('move-funds-from-amount', '10');
    expect(await screen.findByText('£10.00 reaches Invest at once. No fee.')).toBeTruthy();
    await session.service.control('answer', { path: funds, status: 200, body: accounts(70) });
    await act(getFunds);
    expect(await screen.findByText('£70.00 free')).toBeTruthy();
    expect(screen.getByText('£10.00 reaches Invest at once. No fee.')).toBeTruthy();
    await session.service.control('answer', { path: funds });
    useGetAccountsFunds.reset();
  });

  test('moves nothing at an old rate while there is no new one', async () => {
    const rates = '/rest/trading/v1/fx-rates/buy';
    await open(EQUITY, CFD);
    type('move-funds-from-amount', '100');
    await screen.findByText('€117.00 reaches CFD at once. No fee.');
    await session.service.control('answer', { path: rates, status: 503 });
    const now = jest.spyOn(ServerTime, 'now').mockImplementation(() => Date.now() + Time.MINUTE);
    type('move-funds-from-amount', '101');
    expect(await screen.findByText('There is no exchange rate right now, so nothing can be moved yet.')).toBeTruthy();
    await press('move-funds-button');
    await act(() => delay(300));
    // It would cover the reason.
    expect(screen.queryByText('Enter an amount first.')).toBeNull();
    now.mockRestore();
    await session.service.control('answer', { path: rates });
  });

  test('reads what was sent until it has arrived, whatever the rate does meanwhile', async () => {
    await open(EQUITY, CFD);
    type('move-funds-to-amount', '117');
    await screen.findByText('Move £100.00');
    const answer = holdAnswer(path);
    const pressing = press('move-funds-button');
    await answer.isHeld();
    const pairs = extractCurrencyPairsFromAccounts(useGetAccountsFunds.getData({})!, 'GBP');
    act(() => useGetFxRates.setData({ query: { pairs } }, { GBP: { EUR: 1.3 }, EUR: { GBP: 0.77 } }));
    expect(screen.getByText('Move £100.00')).toBeTruthy();
    answer.letThrough();
    await pressing;
    await screen.findByTestId('move-funds-success-done-button');
    act(() => useGetFxRates.reset());
  });

  test('confirms what a pension means before anything is sent', async () => {
    const before = await getFunds();
    await open(EQUITY, SIPP);
    type('move-funds-from-amount', '50');
    await press('move-funds-button');
    await screen.findByTestId('sipp-warning-confirm');
    expect(await getFunds()).toEqual(before);
    await press('sipp-warning-confirm');
    expect(await screen.findByTestId('move-funds-success-done-button')).toBeTruthy();
    expect((await getFunds())[2]).toBe(before[2]! + 50);
  });

  test.each([
    [EQUITY, CFD],
    [CFD, SIPP],
  ])('is told that money has moved when that was answered with a failure, from %i to %i', async (from, to) => {
    await open(from, to);
    type('move-funds-from-amount', '13.13');
    await session.service.control('lose-answer', { path, status: 500 });
    await press('move-funds-button');
    if (to === SIPP) await press('sipp-warning-confirm');
    expect(await screen.findByTestId('move-funds-success-done-button')).toBeTruthy();
    await session.service.control('lose-answer', { path });
  });

  test('is told in another account of what was sent from this one, and sees none of its pages', async () => {
    await open(EQUITY, CFD);
    type('move-funds-from-amount', '10');
    await session.service.control('delay', { path, ms: 1500 });
    const send = jest.spyOn(globalThis, 'fetch');
    await press('move-funds-button');
    await waitFor(() => expect(send).toHaveBeenCalledWith(expect.stringContaining(path), expect.anything()));
    send.mockRestore();
    await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: CRYPTO, sourceUI: 'more' });
    expect(await screen.findByText(/^£10.00 from Invest to CFD \(/)).toBeTruthy();
    expect(screen.queryByTestId('move-funds-success-done-button')).toBeNull();
    await session.service.control('delay', { path, ms: 0 });
    await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: EQUITY, sourceUI: 'more' });
  });

  test('is told where the service knows of no second account to move money to', async () => {
    const account = { accountId: EQUITY, currency: 'GBP', tradingType: 'EQUITY', freeForWithdraw: 100 };
    await session.service.control('answer', { path: funds, status: 200, body: { [EQUITY]: account } });
    useGetAccountsFunds.reset();
    await moveFundsScreen.open({}, { strategy: 'modal' });
    expect(await screen.findByText('None of your other accounts has cash to move')).toBeTruthy();
    await session.service.control('answer', { path: funds });
    useGetAccountsFunds.reset();
  });

  test('types over all of it at a computer', async () => {
    const { matchMedia } = window;
    window.matchMedia = (media) => ({ ...matchMedia(media), matches: media === '(pointer: fine)' });
    await open(CFD, EQUITY);
    const field = await screen.findByTestId('move-funds-from-amount');
    await waitFor(() => expect(document.activeElement).toBe(field));
    act(() => field.blur());
    await press('move-funds-from-balance');
    await waitFor(() => expect(document.activeElement).toBe(field));
    window.matchMedia = matchMedia;
  });

  test('is told in its own currency what an ISA still takes', async () => {
    useGetAccountsFunds.setData({}, read({ 1: { tradingType: 'ISA', currency: 'EUR' } }));
    const context = { type: 'IsaLimitExceeded', remaining: { ISA: 500 }, tradingType: 'ISA' };
    await session.service.control('answer', { path, status: 409, body: { code: 'BusinessException', context } });
    const result = await useMoveFunds.execute({ body: { accountIdFrom: EQUITY, accountIdTo: 1, amountFrom: 600, amountTo: 600 } });
    act(() => void (result.ok || result.error.handle()));
    expect(await screen.findByText(/still put €500 into/)).toBeTruthy();
    await session.service.control('answer', { path });
    useGetAccountsFunds.reset();
  });

  test('is told that money stays in a pension', async () => {
    const before = await getFunds();
    await open(SIPP, EQUITY);
    type('move-funds-from-amount', '50');
    await press('move-funds-button');
    expect(await screen.findByText('Your pension stays where it is for now')).toBeTruthy();
    expect(await getFunds()).toEqual(before);
    sippFundsAccessRestrictedScreen.closeAllModals();
  });

  test('hears why an account takes no money, and then types on', async () => {
    await open(EQUITY, CRYPTO);
    const field = screen.getByTestId('move-funds-from-amount');
    await waitFor(() => expect(document.activeElement).toBe(field));
    await press('move-funds-button');
    const button = await screen.findByText('OK');
    expect(document.activeElement).not.toBe(field);
    fireEvent.click(button);
    await waitFor(() => expect(document.activeElement).toBe(field));
  });

  test('sees that their accounts are looked at before one of them can pay in', async () => {
    const answer = holdAnswer(funds, true);
    useGetAccountsFunds.invalidate({});
    let opening: unknown;
    runPress(() => (opening = openDepositMoveFunds()));
    await waitFor(() => expect(useIsPressCovered.getState()).toBe(true));
    await answer.isHeld();
    answer.letThrough();
    await opening;
    expect(useIsPressCovered.getState()).toBe(false);
    depositMoveFundsScreen.closeAllModals();
  });

  const openDeposit = () => {
    initDepositFlow({ sourceUI: 'trade' });
    const toAccount = { accountId: EQUITY, currency: 'GBP', tradingType: 'EQUITY' } as const;
    return depositMoveFundsScreen.open({ fromAccount: { accountId: CFD, currency: 'EUR', tradingType: 'CFD' }, toAccount });
  };

  test('is led to the declaration that their ISA lacks', async () => {
    await openDeposit();
    await press('numpad-suggestion-25%');
    const body = { code: 'BusinessException', context: { type: 'IsaInactive' } };
    await session.service.control('answer', { path, status: 409, body });
    await press('confirm-button');
    expect(await screen.findByTestId('isa-declaration-confirm')).toBeTruthy();
    await session.service.control('answer', { path });
    isaDeclarationRenewalScreen.closeAllModals();
    depositMoveFundsScreen.closeAllModals();
  });

  test('still pays in all of it when that moves while it is sent, and is refused', async () => {
    const before = await useGetAccountsFunds.execute({}, { staleAfterMs: 0 });
    if (!before.ok) throw new Error('No balances');
    await openDeposit();
    await press('numpad-suggestion-100%');
    await session.service.control('answer', { path, status: 400, body: { code: 'InsufficientFunds' } });
    await session.service.control('delay', { path, ms: 1000 });
    await press('confirm-button');
    const body = { ...before.data, [CFD]: { ...before.data[CFD], freeForWithdraw: 117 } };
    await session.service.control('answer', { path: funds, status: 200, body });
    await act(getFunds);
    expect(await screen.findByText(/^= €117\.00/)).toBeTruthy();
    await session.service.control('delay', { path, ms: 0 });
    await session.service.control('answer', { path });
    await session.service.control('answer', { path: funds });
    depositMoveFundsScreen.closeAllModals();
  });

  test.each([
    ['confirm-button', 'numpad-suggestion-100%', () => openDeposit()],
    ['move-funds-button', 'move-funds-from-balance', () => open(CFD, EQUITY)],
  ])('isn’t told that there is too little while all of it is on its way: %s', async (button, all, openPage) => {
    const before = await useGetAccountsFunds.execute({}, { staleAfterMs: 0 });
    if (!before.ok) throw new Error('No balances');
    await openPage();
    await press(all);
    await screen.findByText(/reaches Invest at once/);
    await session.service.control('answer', { path, status: 400, body: { code: 'InsufficientFunds' } });
    const refusal = holdAnswer(path);
    await press(button);
    await refusal.isHeld();
    const body = { ...before.data, [CFD]: { ...before.data[CFD], freeForWithdraw: 0 } };
    await session.service.control('answer', { path: funds, status: 200, body });
    await act(getFunds);
    await screen.findByText(/€0(\.00 free)?$/);
    expect(screen.queryByText(/^You can move up to/)).toBeNull();
    refusal.letThrough();
    expect(await screen.findByText(/^You can move up to [£€]0/)).toBeTruthy();
    await session.service.control('answer', { path });
    await session.service.control('answer', { path: funds });
    depositMoveFundsScreen.closeAllModals();
  });

  test('pays in all that another account has, on a small phone as well', async () => {
    const { dimensions, setWindowMetrics } = useWindowMetricsStore.getState();
    act(() => setWindowMetrics({ dimensions: { width: 375, height: 667 } }));
    const [pounds = 0, euros = 0] = await getFunds();
    await openDeposit();
    await press('numpad-suggestion-100%');
    await press('confirm-button');
    expect(await screen.findByTestId('deposit-move-funds-success')).toBeTruthy();
    const [now = 0, rest] = await getFunds();
    expect(rest).toBe(0);
    expect(now - pounds).toBeCloseTo(euros / 1.17, 1);
    expect(useDepositResultStore.getState()).toMatchObject({
      request: { paymentMethodType: 'MOVE_FUNDS', currency: 'GBP' },
      response: { resultCode: 'Authorised' },
    });
    act(() => setWindowMetrics({ dimensions }));
  });
});

test('who takes money out of an ISA reads before and after what that means for the allowance', async () => {
  await session.logIn('theo@example.com');
  renderInApp(<CoreView />);
  const funds = await useGetAccountsFunds.execute({}, { staleAfterMs: 0 });
  const accounts = Object.values(funds.ok ? (funds.data ?? {}) : {});
  const find = (tradingType: string) => accounts.find((account) => account.tradingType === tradingType)?.accountId;
  await moveFundsScreen.open({ accountIdFrom: find('CASH_ISA'), accountIdTo: find('EQUITY') }, { strategy: 'modal' });
  await screen.findByTestId('move-funds-from-amount');
  type('move-funds-from-amount', '50');
  expect(await screen.findByText(/^No fee. It leaves your ISA: until 5 April you can put it back/)).toBeTruthy();
  await press('move-funds-button');
  expect(await screen.findByText(/ moved from .* Until 5 April you can put this money back into your ISA/)).toBeTruthy();
});

test.each([
  [50, { ISA: 0 }, /^No fee. Uses £50 of your ISA allowance/],
  // What has left it comes back first.
  [50, { ISA: 30 }, /^No fee. Uses £20 of your ISA allowance/],
  [50, { ISA: 50 }, /uses none of your allowance/],
])('of £%d into an ISA only what is new takes from its allowance', (amountTo, replaceable, expected) => {
  const accounts = { from: { tradingType: 'EQUITY' }, to: { tradingType: 'ISA' } } as const;
  expect(describeMove(translate, accounts, { amountTo, replaceable, format: (amount) => `£${amount}` })).toMatch(expected);
});

test('nobody is promised an ISA allowance that isn’t known', async () => {
  await session.logIn('ada@example.com');
  renderInApp(<CoreView />);
  await moveFundsScreen.open({}, { strategy: 'modal' });
  await screen.findByTestId('move-funds-from-amount');
  type('move-funds-from-amount', '50');
  expect(await screen.findByText(/^No fee. Uses up to £50.00 of your ISA allowance\. If/)).toBeTruthy();
});
