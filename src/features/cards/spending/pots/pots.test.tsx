/*
 * Moves cash between the invest and spending pots through rendered screens, with a service whose
 * answers can be held, delayed or lost. The first tests build on each other: the balances that one
 * transfer leaves are the starting figures of the next, and the history test reads the two
 * transfers made before it. Reordering or skipping them therefore changes what has to be expected.
 * Later tests log in as other customers and cover declined payments, transfers from elsewhere and
 * the suggestion after a new card.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { floor } from '@/core/util/rounding';
import { useGetAccountHasEverHadCard } from '@/features/wallets/hadCard';
import { wallets } from '@/features/wallets/registerWallets';
import { useCreateSpendingPotsTransfer } from '@/features/wallets/spendingPotsTransfers';
import { getWalletsByCurrency } from '@/features/wallets/walletsSlice';
import { getEquitySpendingPotFreeFunds } from '@/store/account/cash';
import { onMoneyMoved } from '@/store/account/movedMoney';
import { holdAnswer, press, pressAnyway, renderInApp, setUpSession } from '@/store/testing';
import type { Card, CardTransaction } from '../../cardSchemas';
import { CardsDashboard } from '../../dashboard/CardsDashboard';
import { cardsNewVirtualCardColorScreen, cardsNewVirtualCardSuccessScreen } from '../../newCardScreens';
import { cards } from '../../registerCards';
import { type MoveCashParams, spendingPotsMoveCashScreen } from '../../spendingPotsMoveCashScreen';
import { spendingPotsTransfersHistoryScreen } from '../../spendingPotsTransfersScreens';
import { CardTransactionDetailsDescriptionSection } from '../transactions/detailsSections';
import { onDepositClosed } from './offerMovingCash';

const session = setUpSession({ features: [wallets, cards], email: 'bea@example.com' });
const path = '/rest/spending-pots/v1/transfers';

/** Two presses of one button count as one when they follow sooner than anybody means them. */
const getPots = () => {
  // Without a GBP wallet the destructuring throws. Inside waitFor that only means another try,
  // until the wait runs out.
  const { investPot, spendingPot } = getReduxState(getWalletsByCurrency)['GBP']!;
  return [investPot, spendingPot];
};

async function open(params: Partial<MoveCashParams> = {}) {
  renderInApp(<></>);
  closeAllAlerts();
  await reopen(params);
}

async function reopen(params: Partial<MoveCashParams>) {
  spendingPotsMoveCashScreen.closeAllModals();
  // The old screen must be gone before the next one opens, or the last wait here could be
  // satisfied by the amount field of the one that is closing.
  await waitFor(() => expect(screen.queryByTestId('move-cash-button')).toBeNull());
  await spendingPotsMoveCashScreen.open({ sourceUI: 'test', ...params }, { strategy: 'modal' });
  await screen.findByTestId('move-cash-amount');
}

test('cash moves once for two presses, and never more than there is', async () => {
  // The pot holds 24,860, so asking for 30,000 brings up the limit. With 200 typed instead, the
  // card's 1,284.60 would become 1,484.60.
  await open({ amount: 30_000 });
  expect(await screen.findByText('You can move up to £24,860.00.')).toBeTruthy();
  fireEvent.change(screen.getByTestId('move-cash-amount'), { target: { value: '200' } });
  expect(await screen.findByText('Your card cash is then £1,484.60.')).toBeTruthy();
  // Holding the answer back makes the second press fall while the first transfer is still pending.
  // The balances tell whether it counted: two transfers would leave 24,460 to invest, not 24,660.
  const move = holdAnswer(path);
  await press('move-cash-button');
  await pressAnyway('move-cash-button');
  await move.isHeld();
  move.letThrough();
  expect(await screen.findByText('Your card can spend £200.00 more.')).toBeTruthy();
  await waitFor(() => expect([...getPots(), getEquitySpendingPotFreeFunds()]).toEqual([24_660, 1484.6, 1484.6]));
});

test('what has moved and was answered with a failure is told as moved', async () => {
  // The answer is a 500 although the transfer is carried out. The balances at the end show it was
  // booked once: 24,660 + 13.13 = 24,673.13 and 1,484.60 - 13.13 = 1,471.47.
  await session.service.control('lose-answer', { path, status: 500 });
  await open({ fromPot: 'spending', amount: 13.13 });
  await press('move-cash-button');
  expect(await screen.findByText('You can invest £13.13 more.')).toBeTruthy();
  await session.service.control('lose-answer', { path });
  await waitFor(() => expect(getPots()).toEqual([24_673.13, 1471.47]));
});

test('the history names each way, newest first', async () => {
  renderInApp(<></>);
  closeAllAlerts();
  await spendingPotsTransfersHistoryScreen.open({}, { strategy: 'modal' });
  await screen.findByText('£13.13');
  const names = screen.getAllByText(/→/).map(({ textContent }) => textContent);
  // The 13.13 went back to investing last, so its direction leads, followed by the 200 that went
  // to the card. Only two rows are compared, so older history has no influence.
  expect(names.slice(0, 2)).toEqual(['Card cash → Cash for investing', 'Cash for investing → Card cash']);
});

test('after a deposit nobody with money on the card is asked to move some', async () => {
  renderInApp(<></>);
  // The call is awaited, so the decision has been made by the time the screen is searched for the
  // button.
  await onDepositClosed({ config: { sourceUI: 'manage-funds' }, isSuccess: true });
  expect(screen.queryByTestId('move-cash-promo-button')).toBeNull();
});

test('who leaves while cash moves hears of it, and moves nothing more until it has', async () => {
  await open({ amount: 60 });
  await session.service.control('delay', { path, ms: 4000 });
  const send = jest.spyOn(globalThis, 'fetch');
  // Reads of the same path don't count, only POST requests do.
  const getSent = () => send.mock.calls.filter(([url, init]) => String(url).includes(path) && init?.method === 'POST');
  await press('move-cash-button');
  await waitFor(() => expect(getSent()).toHaveLength(1));
  await reopen({ amount: 60 });
  // The reopened screen asks for the same 60 while the first request is still delayed. It has to
  // report how that one ended, and the count below has to stay at one.
  await pressAnyway('move-cash-button');
  expect(await screen.findByText('It went through.')).toBeTruthy();
  expect(getSent()).toHaveLength(1);
  // One more press would move the same again.
  await waitFor(() => expect(screen.getByTestId('move-cash-button').textContent).toBe('Move cash'));
  send.mockRestore();
  // The delay is a setting of the service and would otherwise slow down the transfers of later
  // tests.
  await session.service.control('delay', { path, ms: 0 });
});

test('the card’s cash is that of all currencies', async () => {
  await session.logIn('juno@example.com');
  await useCreateSpendingPotsTransfer.execute({ body: { fromPot: 'INVEST', toPot: 'SPENDING', amount: 500, currencyCode: 'EUR' } });
  renderInApp(<CardsDashboard />);
  // The 500 euros are shown in pounds. The pattern takes anything from £400 up to just under £500,
  // so it doesn't depend on an exact rate.
  await waitFor(() => expect(screen.getByTestId('spending-balance').textContent).toMatch(/^£4\d\d\./));
});

async function moveAllToCard(currencyCode: string) {
  // Rounding down keeps the amount within the pot: of 12.345 it moves 12.34, and the 0.005 left
  // over counts as 0, which ends the last wait. A currency without a wallet also counts as 0, so
  // the first wait would fail for it.
  const getFree = () => floor(getReduxState(getWalletsByCurrency)[currencyCode]?.investPot ?? 0, 2);
  await waitFor(() => expect(getFree()).toBeGreaterThan(0));
  await useCreateSpendingPotsTransfer.execute({ body: { fromPot: 'INVEST', toPot: 'SPENDING', amount: getFree(), currencyCode } });
  await waitFor(() => expect(getFree()).toBe(0));
}

test.each([
  ['EUR', 'EUR'],
  // There is no such wallet.
  ['NOK', 'GBP'],
  // Nothing is left there.
  ['USD', 'GBP'],
])('who couldn’t pay in %s for lack of money is offered to move %s', async (currencyCode, offered) => {
  // Only this row needs a wallet that exists but is empty; NOK covers the wallet that doesn't
  // exist.
  if (currencyCode === 'USD') await moveAllToCard('USD');
  const transaction = { status: 'DECLINED', statusReason: 'INSUFFICIENT_FUNDS', currencyCode } as CardTransaction;
  renderInApp(<CardTransactionDetailsDescriptionSection transaction={transaction} />);
  // A screen left open by the row before would still show its own currency.
  spendingPotsMoveCashScreen.closeAllModals();
  await press(await screen.findByText('Move cash'));
  await waitFor(() => expect(screen.getByTestId('move-cash-currency').textContent).toContain(offered));
});

test('cash that another device moves to the card is noticed wherever money is on display', async () => {
  const hear = jest.fn();
  const stop = onMoneyMoved(hear);
  const body = { fromPot: 'INVEST', toPot: 'SPENDING', amount: 1, currencyCode: 'EUR' } as const;
  // Calling the endpoint directly, not the hook's own execute, plays the part of the other device.
  await useCreateSpendingPotsTransfer.endpoint.execute({ body });
  await waitFor(() => expect(hear).toHaveBeenCalledWith({ currencies: ['EUR'] }));
  stop();
});

test('who has no cash left in the account’s currency begins with another one', async () => {
  await open();
  await moveAllToCard('GBP');
  await reopen({});
  expect(screen.getByTestId('move-cash-currency').textContent).toMatch(/USD|EUR/);
});

test('whose new card has nothing to spend is asked to move cash there', async () => {
  await session.logIn('hana@example.com');
  // The suggestion depends on two facts: that there has been a card, set by hand here, and free
  // funds of exactly 0, awaited before any screen opens.
  useGetAccountHasEverHadCard.setData({}, true);
  renderInApp(<></>);
  await waitFor(() => expect(getEquitySpendingPotFreeFunds()).toBe(0));
  const card = { id: 1, type: 'VIRTUAL', color: 'BLACK', lastFour: '9731' } as Card;
  await cardsNewVirtualCardColorScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
  await cardsNewVirtualCardSuccessScreen.open({ card }, { behaviour: 'replace-all' });
  await press('new-card-done');
  expect(await screen.findByTestId('move-cash-promo-button')).toBeTruthy();
});
