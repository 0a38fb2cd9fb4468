import { act, fireEvent, renderHook, screen, waitFor, within } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { closeAllFlyouts } from '@/core/layout/flyouts/registerFlyout';
import { addLayer } from '@/core/layout/layers';
import { cardsTab } from '@/core/layout/mainTabs';
import { registerTabsFrame } from '@/core/layout/registry';
import { FocusExtensionProvider } from '@/core/layout/screenFocus';
import type { ScreenProps } from '@/core/layout/screenProps';
import { openServiceTarget } from '@/core/layout/serviceTargets';
import { showTabs, startFollowingTabs } from '@/core/layout/tabs';
import { TabsContentOutlet } from '@/core/layout/TabsContentOutlet';
import { useWindowMetricsStore } from '@/core/layout/windowMetrics';
import { incomingEvents, suspendWebSocket } from '@/core/socket/connection';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { noteInput, noteMovement } from '@/core/util/hastyPresses';
import { round } from '@/core/util/rounding';
import { ServerTime } from '@/core/util/serverTime';
import { changeSession, getSessionStamp } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import { LocalAuthentication } from '@/features/authentication/localAuthentication';
import { useSetPersonalDetails } from '@/features/customer-details/settingsDetails';
import { depositScreen } from '@/features/deposits/depositScreen';
import { flows } from '@/features/flows/registerFlows';
import { notifications } from '@/features/notifications/registerNotifications';
import { CardsLocalStorage } from '@/features/wallets/cardsLocalStorage';
import { useGetAccountHasEverHadCard } from '@/features/wallets/hadCard';
import { wallets } from '@/features/wallets/registerWallets';
import { useCreateSpendingPotsTransfer } from '@/features/wallets/spendingPotsTransfers';
import { getWalletsByCurrency, waitForWalletsToHaveData } from '@/features/wallets/walletsSlice';
import { getEquitySpendingPotFreeFunds } from '@/store/account/cash';
import { useGetCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { holdAnswer, passTime, press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { cardsIncentiveCreateCardOnboardingScreen } from './campaign/campaignScreens';
import type { Card, Transaction3dsChallenge } from './cardSchemas';
import { useGetCardCreationCosts, useGetCards, useGetCardsLimits, useIsOnCardsWaitlistEndpoint, useSetCardStatus } from './cardsEndpoints';
import { cardsOnboardingScreen } from './cardsOnboardingScreen';
import { cardTransactionDetailsScreen } from './cardTransactionDetailsScreen';
import {
  useGetCardsAllCashbacks,
  useGetCardsAllTransactions,
  useGetCardsCashbackTerms,
  useJoinIncentiveCampaign,
  useGetIncentiveCampaignDetails,
} from './cardTransactionsEndpoints';
import { markChallengeAsAnswered, on3dsChallengeFinalized, on3dsChallengeReceived } from './confirm-payment/challenge';
import { CardsDashboard } from './dashboard/CardsDashboard';
import { CardDetailsContent } from './details/CardDetailsContent';
import { CardsCarousel } from './details/CardsCarousel';
import { getRouteCardId } from './details/routeCards';
import { useChangeCardStatus } from './freeze-card/useFreezeCard';
import { CardWithdrawalLimitItem } from './limits/CardWithdrawalLimitItem';
import { changeCardLimitFlyout } from './limits/changeCardLimitFlyout';
import { SmallLimitsList } from './limits/SmallLimitsList';
import { CardsNewPhysicalCardOrderScreenContent } from './new-card/CardsNewPhysicalCardOrderScreenContent';
import { CardsOnboardingScreenContent } from './new-card/CardsOnboardingScreenContent';
import { NewCardSuccessScreenContent } from './new-card/NewCardSuccessScreenContent';
import { orderCard } from './new-card/orderCard';
import {
  cardsDeliveryAddressFormScreen,
  cardsNewCardScreen,
  cardsNewPhysicalCardOrderScreen,
  startCreateNewCardFlow,
} from './newCardScreens';
import { ChangePinScreenContent } from './pin/SetPinScreenContent';
import { ViewPinScreenContent } from './pin/ViewPinScreenContent';
import { cards } from './registerCards';

const session = setUpSession({ features: [flows, wallets, cards, notifications], email: 'bea@example.com' });
afterEach(closeAllAlerts);
const BEA = 61;
beforeAll(() => LocalAuthentication.init({ customerId: BEA, deviceId: 'device' }));
const pay = (payment: object) => session.service.control('card-payment', { customerId: BEA, ...payment });
const getCards = async () => {
  const result = await useGetCards.execute({}, { staleAfterMs: 0 });
  return (result.ok && result.data) || [];
};

test('freezing takes one press, and is said once the service has done it', async () => {
  renderInApp(<CardsDashboard />);
  await screen.findByRole('button', { name: 'Freeze: •• 4821' });
  await session.service.control('answer', { path: '/rest/cards/v1/cards/', status: 500, body: { code: 'InternalError' } });
  await press('freeze-card');
  await act(() => delay(300));
  expect(screen.queryByText(/Card frozen/)).toBeNull();
  expect((await getCards())[0]?.status).toBe('ACTIVE');

  await session.service.control('answer', { path: '/rest/cards/v1/cards/' });
  await press('freeze-card');
  expect(await screen.findByText(/Card frozen/)).toBeTruthy();
  // The same button, in the same place. Sooner it was meant to freeze the card, wherever it came.
  await press('unfreeze-card');
  expect((await getCards())[0]?.status).toBe('FROZEN');
  passTime(1000);
  await press('unfreeze-card');
  expect(await screen.findByTestId('freeze-card')).toBeTruthy();
});

test('who presses twice in haste hears that their card is frozen, and finds it so', async () => {
  const place = { x: 195, y: 331 };
  renderInApp(<CardsDashboard />);
  await screen.findByTestId('freeze-card');
  noteInput(place);
  await press('freeze-card');
  await screen.findByTestId('unfreeze-card');
  // Nothing could be read yet, however slow the machine is.
  noteMovement(5000);
  await act(() => delay(400));
  noteInput(place);
  await press('unfreeze-card');
  expect(screen.getByText(/Card frozen/)).toBeTruthy();
  expect((await getCards())[0]?.status).toBe('FROZEN');
  // They have read it, and mean it.
  passTime(6000);
  noteInput();
  await press('unfreeze-card');
  expect(await screen.findByTestId('freeze-card')).toBeTruthy();
});

test('while a card’s freezing has no answer, another button may freeze it, and not free it', async () => {
  const path = '/rest/cards/v1/cards/';
  const Details = () =>
    useGetCards({})
      .data?.slice(0, 1)
      .map((card) => <CardDetailsContent key={card.id} card={card} sourceUI="test" />);
  renderInApp(<Details />);
  renderInApp(<CardsDashboard />);
  const isBusy = () => screen.getByTestId('freeze-switch').getAttribute('aria-busy') === 'true';
  await session.service.control('delay', { path, ms: 500 });
  const answer = holdAnswer(path);
  await press('freeze-card');
  // It may never get there, and on a busy machine it may be there already.
  expect(isBusy()).toBe(screen.getByTestId('freeze-switch').getAttribute('aria-checked') === 'true');
  await answer.isHeld();
  await waitFor(() => expect(isBusy()).toBe(true));
  answer.letThrough();
  await waitFor(() => expect(isBusy()).toBe(false));
  await session.service.control('delay', { path, ms: 0 });
  passTime(1000);
  await press('freeze-switch');
  expect(await screen.findByTestId('freeze-card')).toBeTruthy();
});

test('neither Tab nor a screen reader brings another card to the front on the way to what is done with this one', async () => {
  const own = await getCards();
  renderInApp(<CardsCarousel cards={own} activeCardId={getRouteCardId(own[0]!)} onActiveCardIdChange={() => {}} />);
  expect(own.length).toBeGreaterThan(1);
  const carousel = screen.getByTestId('cards-carousel');
  expect(within(carousel).getByRole('button').textContent).toBe(`•••• ${own[0]!.lastFour}`);
  expect(carousel.querySelectorAll('[tabindex="0"]')).toHaveLength(1);
});

test.each([
  ['who has another account open hears there of a card that wasn’t frozen', {}, ['Freeze: •• 4821 (Invest)']],
  ['the next customer hears nothing of it', { customerId: 1 }, []],
])('%s', async (_, next, titles) => {
  renderInApp(<CardsDashboard />);
  await screen.findByTestId('freeze-card');
  await session.service.control('answer', { path: '/rest/cards/v1/cards/', status: 500, body: {} });
  const answer = holdAnswer('/rest/cards/v1/cards/');
  await press('freeze-card');
  await answer.isHeld();
  const own = getSessionStamp();
  act(() => void changeSession({ ...own, accountId: 1, ...next }));
  answer.letThrough();
  await act(() => delay(300));
  expect(screen.queryAllByRole('alertdialog').map((alert) => alert.getAttribute('aria-label') ?? alert.textContent)).toEqual(titles);
  act(() => void changeSession(own));
  await session.service.control('answer', { path: '/rest/cards/v1/cards/' });
});

test('who has no card to pay with is told so in place of its limits', async () => {
  const own = await getCards();
  useGetCards.setData(
    {},
    own.map((card) => ({ ...card, status: 'FROZEN' })),
  );
  renderInApp(<CardsDashboard />);
  await press('small-limit-DAILY');
  expect(await screen.findByText('No card to pay with')).toBeTruthy();
  act(closeAllAlerts);
  useGetCards.setData({}, own);
});

test('on a new phone, its payments tell that a card the service has frozen isn’t on its way', async () => {
  await pay({ amount: 4 });
  const own = await getCards();
  await CardsLocalStorage.resetToDefault('isDeliveredCardByCardId');
  useGetCards.setData(
    {},
    own.map((card) => ({ ...card, status: 'FROZEN', statusReason: 'SYSTEM' })),
  );
  renderInApp(<CardsDashboard />);
  expect(await screen.findByTestId('unfreeze-card')).toBeTruthy();
  expect(screen.queryByText(/On its way/)).toBeNull();
  act(() => useGetCards.setData({}, own));
});

test('who has a card is offered no other while none can be ordered', async () => {
  await useGetCardsFeatureFlags.execute({});
  renderInApp(<CardsDashboard />);
  await screen.findByTestId('new-card');
  act(() => useGetCardsFeatureFlags.updateData({}, (flags) => ({ ...flags, isCardFeatureEnabled: false })));
  await waitFor(() => expect(screen.queryByTestId('new-card')).toBeNull());
  expect(screen.getByTestId('freeze-card')).toBeTruthy();
  act(() => useGetCardsFeatureFlags.updateData({}, (flags) => ({ ...flags, isCardFeatureEnabled: true })));
});

test('a payment stands in the list and takes from the limits as soon as it is made, also one that was missed', async () => {
  await useGetCardsAllTransactions.prefetchFirstPage({ query: {} });
  await useGetCardsAllCashbacks.prefetchFirstPage({ query: {} });
  const getNewest = () => useGetCardsAllTransactions.getEntities({ query: {} })?.[0]?.amount;
  const getNewestCashback = () => useGetCardsAllCashbacks.getEntities({ query: {} })?.[0]?.id;
  const cashbackBefore = getNewestCashback();
  await pay({ amount: 3.33 });
  await waitFor(() => expect(getNewest()).toBe(3.33));
  await waitFor(() => expect(getNewestCashback()).not.toBe(cashbackBefore));
  const limits = await useGetCardsLimits.execute({});
  expect(limits.ok && limits.data?.limits.find(({ type }) => type === 'DAILY')?.spent).toBeGreaterThanOrEqual(3.33);

  const resume = suspendWebSocket('test');
  await pay({ amount: 4.44 });
  await delay(200);
  expect(getNewest()).toBe(3.33);
  // As when everybody comes back at once.
  const path = '/rest/cards/v1/transaction-executions/updated-since';
  await session.service.control('answer', { path, status: 503, body: {} });
  resume();
  await delay(1000);
  await session.service.control('answer', { path });
  await waitFor(() => expect(getNewest()).toBe(4.44));
});

test('a payment that was made while the computer slept stands in the list', async () => {
  await useGetCardsAllTransactions.prefetchFirstPage({ query: {} });
  const getNewest = () => useGetCardsAllTransactions.getEntities({ query: {} })?.[0]?.amount;
  await pay({ amount: 5.55 });
  await waitFor(() => expect(getNewest()).toBe(5.55));
  // Only now does it notice that the connection has long been dead.
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + Time.HOUR);
  const resume = suspendWebSocket('test');
  now.mockRestore();
  await pay({ amount: 6.66 });
  resume();
  await waitFor(() => expect(getNewest()).toBe(6.66));
});

test('a payment beyond a limit is declined, in a shop and online, and says so', async () => {
  renderInApp(<></>);
  const getNewest = () => useGetCardsAllTransactions.getEntities({ query: {} })?.[0];
  const declined = { amount: 251, status: 'DECLINED', statusReason: 'SINGLE_SPENDING_LIMIT_EXCEEDED' };
  await pay({ amount: 251 });
  await waitFor(() => expect(getNewest()).toMatchObject({ ...declined, paymentChannel: 'POS' }));
  useGetCards.reset({});
  await session.service.control('delay', { path: '/rest/cards/v1/cards', ms: 300 });
  await pay({ amount: 251, asks: true });
  await screen.findByTestId('3ds-challenge-screen');
  // Nobody confirms what would be declined, not even at first.
  expect(screen.getByTestId('3ds-change-limit')).toBeTruthy();
  expect(screen.queryByTestId('3ds-confirm')).toBeNull();
  await session.service.control('delay', { path: '/rest/cards/v1/cards', ms: 0 });
  await press('3ds-reject');
  fireEvent.click(await screen.findByText('Yes, that’s me'));
  await press('3ds-result-done');
});

test('what keeps the limits low for who isn’t verified leads to where that is done, and says who has done it', async () => {
  const path = '/rest/cards/v2/limits';
  const limit = { type: 'UNVERIFIED_WITHDRAWAL', spent: null, max: 150, maxAllowedLimit: 0, resetTime: null };
  await session.service.control('answer', { path, status: 200, body: { currencyCode: 'GBP', limits: [limit] } });
  await useGetCardsLimits.execute({}, { staleAfterMs: 0 });
  await session.service.control('answer', { path });
  renderInApp(<CardWithdrawalLimitItem />);
  fireEvent.click(await screen.findByText(/£150.00 at most/));
  expect(await screen.findByText('Identity verified')).toBeTruthy();
  closeAllAlerts();
  useGetCardsLimits.invalidate({});
});

test('what was spent begins anew when its time has come, with the page open', async () => {
  const path = '/rest/cards/v2/limits';
  const answer = (spent: number, resetsIn: number) => {
    const resetTime = new Date(Date.now() + resetsIn).toISOString();
    const limits = [{ type: 'DAILY', spent, max: 500, maxAllowedLimit: 500, resetTime }];
    return session.service.control('answer', { path, status: 200, body: { currencyCode: 'GBP', limits } });
  };
  await answer(123, 2 * Time.MINUTE);
  await useGetCardsLimits.execute({}, { staleAfterMs: 0 });
  renderInApp(<SmallLimitsList leftLimit="DAILY" rightLimit="MONTHLY" onLimitPress={() => {}} />);
  expect(await screen.findByText('£123.00')).toBeTruthy();
  await answer(0, Time.DAY);
  act(() => ServerTime.adjust(Date.now() + 3 * Time.MINUTE));
  expect(await screen.findByText('£0.00')).toBeTruthy();
  act(() => ServerTime.adjust(Date.now()));
  await session.service.control('answer', { path });
  useGetCardsLimits.invalidate({});
});

test('a limit that is being changed is the one that the customer sees', async () => {
  const path = '/rest/cards/v2/limits';
  await useGetCardsLimits.execute({});
  renderInApp(<></>);
  void changeCardLimitFlyout.open({ type: 'DAILY' });
  fireEvent.click(await screen.findByText('£1,500'));
  await session.service.control('delay', { path, ms: 700 });
  await press('set-card-limit');
  fireEvent.click(await screen.findByText('Yes, that’s me'));
  fireEvent.click(screen.getByText('£2,500'));
  expect(screen.getByTestId('set-card-limit').textContent).toContain('£1,500');
  await session.service.control('delay', { path, ms: 0 });
  await waitFor(() => expect(screen.queryByTestId('set-card-limit')).toBeNull());
});

test('a card is ordered once, whatever becomes of the answer', async () => {
  const count = (await getCards()).length;
  // Bea has as many virtual ones as there may be.
  expect(await orderCard({ type: 'SINGLE_USE', color: 'PURPLE' }, () => true)).toMatchObject({ type: 'SINGLE_USE' });
  expect(await getCards()).toHaveLength(count + 1);
  // Its number ends with the first payment, and who comes back from the shop reads that they have paid.
  const card = (await getCards()).at(-1)!;
  renderInApp(<NewCardSuccessScreenContent {...({ card } as ScreenProps<{ card: Card }>)} />);
  expect(await screen.findByText('Your card is ready')).toBeTruthy();
  await pay({ cardId: card.id, amount: 1 });
  expect(await screen.findByText(/^£1.00 to /)).toBeTruthy();
  expect(screen.queryByTestId('show-card-number')).toBeNull();
});

test('of two orders at once one is made, and who corrected the address hears where it goes', async () => {
  const count = (await getCards()).length;
  const path = '/rest/cards/v2/cards';
  await session.service.control('delay', { path, ms: 2000 });
  const fetching = jest.spyOn(globalThis, 'fetch');
  const order = (city: string, isHere: () => boolean) => {
    const cardOrderDetails = { cardholderNames: 'BEA HOLLOWAY', deliveryAddress: { city } };
    return orderCard({ type: 'PHYSICAL', color: 'BLACK', cardOrderDetails }, isHere);
  };
  renderInApp(<></>);
  const deliveryAddress = { countryCode: 'GB', city: 'Otherton', isEligibleForCardDelivery: true } as const;
  await cardsNewCardScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
  await cardsNewPhysicalCardOrderScreen.open({ sourceUI: 'test', deliveryAddress, cardholderNames: 'BEA HOLLOWAY' });
  await screen.findByTestId('order-card');
  let isOnFirstPage = true;
  const first = order('Northwick', () => isOnFirstPage);
  await waitFor(() => expect(fetching.mock.calls.some(([url]) => String(url).includes(path))).toBe(true));
  fetching.mockRestore();
  isOnFirstPage = false;
  expect(await Promise.all([first, order('Otherton', () => true)])).toEqual([undefined, undefined]);
  expect(await screen.findByText('A physical card for BEA HOLLOWAY, to Northwick')).toBeTruthy();
  // One more press there would order another one.
  await waitFor(() => expect(screen.queryByTestId('order-card')).toBeNull());
  closeAllAlerts();
  await session.service.control('delay', { path, ms: 0 });
  expect(await getCards()).toHaveLength(count + 1);
});

test('a card that is refused after its order says so, until another is ordered', async () => {
  renderInApp(<CardsDashboard />);
  let isHere = true;
  const order = () => {
    const cardOrderDetails = { cardholderNames: 'BEA HOLLOWAY', deliveryAddress: { countryCode: 'GB', city: 'Northwick' } };
    return orderCard({ type: 'PHYSICAL', color: 'BLACK', cardOrderDetails }, () => isHere);
  };
  await session.service.control('fate', { of: 'new-card', status: 'TERMINATED' });
  const card = (await order())!;
  expect((await screen.findByTestId('closed-by-us')).textContent).toContain(card.lastFour);
  renderInApp(<NewCardSuccessScreenContent {...({ card } as ScreenProps<{ card: Card }>)} />);
  expect((await screen.findByTestId('new-card-success')).textContent).toContain('We’ve closed your card');
  await order();
  await waitFor(() => expect(screen.queryByTestId('closed-by-us')).toBeNull());

  // Who has left hears of it, too.
  const path = '/rest/cards/v2/cards';
  await session.service.control('fate', { of: 'new-card', status: 'TERMINATED' });
  await session.service.control('delay', { path, ms: 1000 });
  const left = order();
  await delay(500);
  isHere = false;
  await left;
  await screen.findAllByText('A physical card for BEA HOLLOWAY, to Northwick');
  expect(screen.queryByText('It went through.')).toBeNull();
  fireEvent.click(screen.getAllByText('OK')[0]!);
  await session.service.control('delay', { path, ms: 0 });
});

test('who lives where no card is sent has it sent to a country where it is', async () => {
  const path = '/rest/cards/v1/addresses/main';
  await session.service.control('answer', { path, status: 200, body: { countryCode: 'BG', isEligibleForCardDelivery: false } });
  renderInApp(<></>);
  await cardsNewCardScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
  await press('new-physical-card');
  await screen.findByText('We can’t send cards there.');
  const countries = holdAnswer('/rest/cards/v1', true);
  await press('other-address');
  expect(await within(screen.getByTestId('other-address')).findByTestId('loader')).toBeTruthy();
  await countries.isHeld();
  countries.letThrough();
  fireEvent.click(await screen.findByText('Germany'));
  expect(await screen.findByTestId('address-form-search-bar')).toBeTruthy();
  expect(screen.queryByText('What’s your address?')).toBeNull();
  await session.service.control('answer', { path });
  cardsDeliveryAddressFormScreen.closeAllModals();
  cardsNewCardScreen.closeAllModals();
});

test('a card that costs nothing is ordered without any money', async () => {
  const path = '/rest/cards/v1/creation-costs';
  const body = { delivery: 0, manufacturing: 0, currencyCode: 'GBP', requiredBalances: {} };
  await session.service.control('answer', { path, status: 200, body });
  const deliveryAddress = { city: 'Northwick', isEligibleForCardDelivery: true };
  const params = { sourceUI: 'test', cardholderNames: 'BEA HOLLOWAY', deliveryAddress };
  renderInApp(<CardsNewPhysicalCardOrderScreenContent {...params} useScreenContext={(() => [{}, () => {}]) as never} />);
  await screen.findByTestId('card-order-screen');
  await waitForWalletsToHaveData();
  await act(() => delay(100));
  expect(screen.getByTestId('order-card')).toBeTruthy();
  // Where only another currency has enough, the line names what pays.
  const costs = { ...body, delivery: 5, currencyCode: 'USD', requiredBalances: { USD: 5, GBP: 4 } };
  act(() => useGetCardCreationCosts.setData({}, costs));
  expect(await screen.findByText(/^Paid from your card cash \(£/)).toBeTruthy();
  expect(screen.getByTestId('order-card').textContent).toBe('Order for $5.00');
  await session.service.control('answer', { path });
});

describe('a payment online', () => {
  test('asks the customer within a second, once, and is gone when it is withdrawn', async () => {
    renderInApp(<></>);
    await pay({ amount: 21, asks: true });
    expect(await screen.findByTestId('3ds-challenge-screen')).toBeTruthy();
    // Nothing is read of what stands within a progress bar.
    expect(screen.getByLabelText(/^Time left: \d:\d\d$/).closest('[role=progressbar]')).toBeNull();
    await pay({ amount: 0, asks: true });
    await waitFor(() => expect(screen.queryByTestId('3ds-challenge-screen')).toBeNull());

    // Withdrawn before anybody has seen it.
    void pay({ amount: 22, asks: true });
    void pay({ amount: 0, asks: true });
    await act(() => delay(1500));
    expect(screen.queryByTestId('3ds-challenge-screen')).toBeNull();
  });

  test('is withdrawn when its card is frozen elsewhere meanwhile', async () => {
    renderInApp(<></>);
    await pay({ amount: 35, asks: true });
    await screen.findByTestId('3ds-confirm');
    const path = { cardId: (await getCards()).find(({ status }) => status === 'ACTIVE')!.id };
    await useSetCardStatus.execute({ path, body: { status: 'FROZEN' } });
    await waitFor(() => expect(screen.queryByTestId('3ds-confirm')).toBeNull());
    await useSetCardStatus.execute({ path, body: { status: 'ACTIVE' } });
  });

  test('what became of it is told also when another one has taken its place', async () => {
    renderInApp(<></>);
    await pay({ amount: 31, asks: true });
    await press('3ds-confirm');
    const answer = holdAnswer('/transactions/3ds');
    fireEvent.click(await screen.findByText('Yes, that’s me'));
    await answer.isHeld();
    await pay({ amount: 32, asks: true });
    expect(await screen.findByText('Pay £32.00')).toBeTruthy();
    answer.letThrough();
    expect(await screen.findByText('£31.00 confirmed')).toBeTruthy();
    expect(screen.getByText('Pay £32.00')).toBeTruthy();
    await pay({ amount: 0, asks: true });
  });

  test('the money that it has just taken isn’t asked for while the answer is on its way', async () => {
    renderInApp(<></>);
    await waitForWalletsToHaveData();
    // Of which one payment takes the larger part.
    const [before, amount] = [300, 200];
    await waitFor(() => expect(getEquitySpendingPotFreeFunds()).toBeGreaterThan(before));
    const rest = round(getEquitySpendingPotFreeFunds()! - before, 2);
    const body = { fromPot: 'SPENDING', toPot: 'INVEST', amount: rest, currencyCode: 'GBP' } as const;
    await useCreateSpendingPotsTransfer.execute({ body });
    // Cashback of earlier payments may come meanwhile.
    await waitFor(() => expect(getEquitySpendingPotFreeFunds()).toBeLessThan(before + 10));
    const answer = holdAnswer('/transactions/3ds');
    await pay({ amount, asks: true });
    await press('3ds-confirm');
    fireEvent.click(await screen.findByText('Yes, that’s me'));
    await waitFor(() => expect(getEquitySpendingPotFreeFunds()).toBeLessThan(amount));
    await act(() => delay(300));
    expect(screen.getByTestId('3ds-confirm')).toBeTruthy();
    answer.letThrough();
    await press('3ds-result-done');
  });

  test('a shop isn’t kept waiting for an answer that is late: the socket has told it', async () => {
    const path = '/rest/cards/v2/transactions/3ds';
    await session.service.control('delay', { path, ms: 20_000 });
    renderInApp(<></>);
    await pay({ amount: 33, asks: true });
    await press('3ds-confirm');
    fireEvent.click(await screen.findByText('Yes, that’s me'));
    expect(await screen.findByText('£33.00 confirmed', {}, { timeout: 60_000 })).toBeTruthy();
    await session.service.control('delay', { path, ms: 0 });
    await press('3ds-result-done');
  });

  test('without an answer, the service’s own word tells what became of it', async () => {
    renderInApp(<></>);
    await pay({ amount: 13.13, asks: true });
    await press('3ds-confirm');
    fireEvent.click(await screen.findByText('Yes, that’s me'));
    expect(await screen.findByText('£13.13 confirmed')).toBeTruthy();
    // An earlier payment's answer, which was late.
    act(() => on3dsChallengeFinalized({ acsTransactionId: 'earlier', decision: 'REJECT' }));
    expect(screen.getByText('£13.13 confirmed')).toBeTruthy();
    await press('3ds-result-done');
  });

  test('who said no and heard nothing can freeze the card, and isn’t told to pay again', async () => {
    const path = '/rest/cards/v2/transactions/3ds';
    await session.service.control('answer', { path, status: 504, body: {} });
    renderInApp(<></>);
    await pay({ amount: 34, asks: true });
    await press('3ds-reject');
    fireEvent.click(await screen.findByText('Yes, that’s me'));
    const result = within(await screen.findByTestId('3ds-result-unknown-refusal'));
    expect(result.getByText('We don’t know yet whether £34.00 was refused')).toBeTruthy();
    expect(screen.getByText(/^Freeze/)).toBeTruthy();
    await session.service.control('answer', { path });
    await press('3ds-result-done');
    await pay({ amount: 0, asks: true });
  });

  const createChallenge = (changes: Partial<Transaction3dsChallenge>): Transaction3dsChallenge => ({
    acsTransactionId: 'made-up',
    timeCreated: new Date().toISOString(),
    timeExpired: new Date(Date.now() + 60_000).toISOString(),
    amount: 5,
    currencyCode: 'GBP',
    merchant: { name: 'Halden Audio', category: 'ENTERTAINMENT', logo: null },
    cardLastFour: '4821',
    cardColor: 'BLUE',
    type: 'PAYMENT',
    ...changes,
  });

  test('with another account’s card, this one’s limits don’t matter', async () => {
    renderInApp(<></>);
    await useGetCardsLimits.execute({});
    await act(() => on3dsChallengeReceived(createChallenge({ amount: 251, cardLastFour: '0001' })));
    expect(await screen.findByText('Pay £251.00')).toBeTruthy();
    await act(() => on3dsChallengeReceived(null));
  });

  test('of a card that was only checked nobody hears that £0.00 was paid', async () => {
    renderInApp(<></>);
    await act(() => on3dsChallengeReceived(createChallenge({ acsTransactionId: 'check', type: 'CARD_VERIFICATION', amount: 0 })));
    await press('3ds-confirm');
    const answer = holdAnswer('/transactions/3ds');
    fireEvent.click(await screen.findByText('Yes, that’s me'));
    await answer.isHeld();
    await act(() => on3dsChallengeReceived(createChallenge({ acsTransactionId: 'next' })));
    answer.letThrough();
    expect(await screen.findByText('It is too late to confirm your card')).toBeTruthy();
    await act(() => on3dsChallengeReceived(null));
  });

  test('withdrawn while the customer’s word is on its way, it goes once that was refused', async () => {
    renderInApp(<></>);
    await act(() => on3dsChallengeReceived(createChallenge({ acsTransactionId: 'refused' })));
    await screen.findByTestId('3ds-challenge-screen');
    markChallengeAsAnswered('refused', true);
    await act(() => on3dsChallengeReceived(null));
    await act(() => delay(400));
    expect(screen.getByTestId('3ds-challenge-screen')).toBeTruthy();
    markChallengeAsAnswered('refused', false);
    await waitFor(() => expect(screen.queryByTestId('3ds-challenge-screen')).toBeNull());
  });

  test('a deposit for it begins with what is missing', async () => {
    renderInApp(<></>);
    await waitForWalletsToHaveData();
    const getCash = () => {
      const { investPot, spendingPot } = getReduxState(getWalletsByCurrency).GBP!;
      return investPot + spendingPot;
    };
    const amount = round(getCash() + 321.5, 2);
    await pay({ amount, asks: true });
    await press('3ds-deposit');
    // What an earlier payment does to the pots may come only now.
    expect(await screen.findByText(`Deposit £${(amount - getCash()).toFixed(2)}`)).toBeTruthy();
    depositScreen.closeAllModals();
    await pay({ amount: 0, asks: true });
  });

  test('who let its time run out is told so, though the service ends it a moment sooner', async () => {
    renderInApp(<></>);
    const end = Date.now() + 10_000;
    await act(() => on3dsChallengeReceived(createChallenge({ acsTransactionId: 'late', timeExpired: new Date(end).toISOString() })));
    await screen.findByTestId('3ds-challenge-screen');
    await act(() => delay(end - 500 - Date.now()));
    await act(() => on3dsChallengeReceived(null));
    expect(await screen.findByTestId('3ds-result-expired')).toBeTruthy();
    await press('3ds-result-done');
  });
});

test('a card that ended without an answer is told to have ended', async () => {
  const card = (await getCards()).find(({ type, status }) => type === 'VIRTUAL' && status === 'ACTIVE')!;
  const { execute } = useSetCardStatus;
  const { result } = renderHook(() => useChangeCardStatus(card));
  renderInApp(<></>);
  await execute({ path: { cardId: card.id }, body: { status: 'TERMINATED' } });
  await session.service.control('answer', { path: '/rest/cards/v1/cards/', status: 504 });
  await act(() => result.current.change('TERMINATED'));
  expect(await screen.findByText('This card is closed.')).toBeTruthy();
  await session.service.control('answer', { path: '/rest/cards/v1/cards/' });
});

test('who presses for a campaign in an offer that came by itself sees it at once', async () => {
  renderInApp(<></>);
  const closeOffer = addLayer({ component: () => null, priority: { schedule: true } });
  const result = await openServiceTarget({ screen: 'cardsIncentiveCreateCard' }, { sourceUI: 'plug' });
  expect(result.ok).toBe(true);
  expect(await screen.findByTestId('join-card-campaign')).toBeTruthy();
  closeOffer(false);
  cardsIncentiveCreateCardOnboardingScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId('join-card-campaign')).toBeNull());
});

test('who presses for a campaign that is over reads so', async () => {
  const path = '/rest/cards/v1/campaigns/details';
  const open = async (campaign: { tncDeadline: string; campaignEnd: string | null }) => {
    await session.service.control('answer', { path, status: 200, body: { campaignName: 'CASHBACK_SIMPLE', ...campaign } });
    useGetIncentiveCampaignDetails.reset();
    expect(await openServiceTarget({ screen: 'cardsIncentiveCreateCard' }, { sourceUI: 'plug' })).toMatchObject({ ok: false });
    expect(await screen.findByText('This offer is over.')).toBeTruthy();
    act(closeAllAlerts);
  };
  renderInApp(<></>);
  await open({ tncDeadline: '2020-01-31', campaignEnd: null });
  await open({ tncDeadline: '2020-01-31T12:00:00Z', campaignEnd: '2020-03-31T12:00:00Z' });
  await session.service.control('answer', { path });
});

test('a campaign doesn’t open over what its customer has gone on to', async () => {
  useGetIncentiveCampaignDetails.reset();
  const open = jest.spyOn(cardsIncentiveCreateCardOnboardingScreen, 'open');
  const answer = holdAnswer('/rest/cards/v1/campaigns/details', true);
  const opening = asPress(() => openServiceTarget({ screen: 'cardsIncentiveCreateCard' }, { sourceUI: 'plug' }));
  await answer.isHeld();
  asPress(abandonPresses);
  answer.letThrough();
  await opening;
  expect(await open.mock.results[0]?.value).toMatchObject({ ok: false });
  open.mockRestore();
});

test('beside the list, a card that ends takes its page along, and the newest payment comes back', async () => {
  startFollowingTabs();
  registerTabsFrame(TabsContentOutlet);
  useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width: 1000, height: 800 } });
  // The first test drew the cards outside of their tab, where a payment opens above the page.
  cardTransactionDetailsScreen.closeAllModals();
  renderInApp(<></>);
  await act(() => void showTabs(cardsTab.id));
  await press('card-details');
  await press('card-settings');
  await press('end-card');
  await pressButton('Close it');
  await waitFor(() => expect(screen.queryByTestId('card-settings-screen')).toBeNull());
  await waitFor(() => expect(screen.queryByTestId('card-details-screen')).toBeNull());
  expect(await screen.findByTestId('transaction-amount')).toBeTruthy();
  expect(screen.getByTestId('cards-dashboard')).toBeTruthy();
});

test('a PIN that was left open is covered again on the customer’s return', async () => {
  const [card] = await getCards();
  const show = (isFocused: boolean) => (
    <FocusExtensionProvider isFocused={isFocused}>
      <ViewPinScreenContent cardId={card!.id} useScreenContext={() => [{ id: '' }, () => {}]} />
    </FocusExtensionProvider>
  );
  const { rerender } = renderInApp(show(true));
  // Who thinks better of it isn't told of a failure.
  fireEvent.click(await screen.findByText('Enter your password'));
  await screen.findByTestId('flyout-passwordAuthentication');
  closeAllFlyouts();
  expect(await screen.findByText('First confirm that it’s you.')).toBeTruthy();
  await press('retry-button');
  fireEvent.click(await screen.findByText('Yes, that’s me'));
  const page = await screen.findByTitle('PIN');
  rerender(show(false));
  await waitFor(() => expect(screen.queryByTitle('PIN')).toBeNull());
  rerender(show(true));
  expect(await screen.findByTitle('PIN')).not.toBe(page);
});

test('a form for the PIN that didn’t load isn’t called a PIN that the issuer refused, nor is one that is set', async () => {
  const [card] = await getCards();
  const { unmount } = renderInApp(<ChangePinScreenContent cardId={card!.id} useScreenContext={() => [{ id: '' }, () => {}]} />);
  const hear = async (...types: string[]) => {
    fireEvent.click(await screen.findByText('Yes, that’s me'));
    const { contentWindow: source } = await screen.findByTitle<HTMLIFrameElement>('PIN');
    for (const type of types) {
      act(() => void window.dispatchEvent(new MessageEvent('message', { source, origin: 'null', data: JSON.stringify({ type }) })));
    }
  };
  await hear('failed');
  expect(await screen.findByText('This page didn’t load.')).toBeTruthy();
  await press('retry-button');
  await hear('ready', 'failed');
  expect(await screen.findByText(/^This PIN may not work/)).toBeTruthy();
  // Its answer was lost.
  act(() => incomingEvents.emit('card-pin-set', { cardId: card!.id }));
  expect(await screen.findByText('One more step')).toBeTruthy();
  await press('pin-done');
  unmount();
});

test('what is told of an Invest account’s cards doesn’t pass for the practice account’s', async () => {
  const [card] = await getCards();
  await session.logIn('finn@example.com');
  const { id: cardId, ...rest } = card!;
  incomingEvents.emit('card-updated', { ...rest, cardId });
  expect(useGetAccountHasEverHadCard.getData({})).not.toBe(true);
});

test('what a card still needs is said before anything is chosen', async () => {
  await session.logIn('dora@example.com');
  renderInApp(<></>);
  await cardsNewCardScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
  await press('new-physical-card');
  expect(await screen.findByText(/^Still missing: an identity document, proof of where you live/)).toBeTruthy();
  expect(screen.queryByText('Where should we send it?')).toBeNull();
  fireEvent.click(screen.getByText('Not now'));
  cardsNewCardScreen.closeAllModals();
});

test('who can’t order a card yet is led to the waiting list, once it is known that they can’t', async () => {
  const path = '/rest/cards/v2/feature-flags';
  await session.service.control('answer', { path, status: 400, body: {} });
  await session.logIn('otto@example.com');
  renderInApp(<></>);
  await cardsOnboardingScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
  await screen.findByTestId('retry-cards');
  expect(screen.queryByTestId('join-cards-waitlist')).toBeNull();
  await session.service.control('answer', { path });
  await press('retry-cards');
  await screen.findByTestId('join-cards-waitlist');
  cardsOnboardingScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId('join-cards-waitlist')).toBeNull());
  await startCreateNewCardFlow({ sourceUI: 'test' });
  expect(await screen.findByTestId('join-cards-waitlist')).toBeTruthy();
  cardsOnboardingScreen.closeAllModals();
});

test('who waits for a card isn’t asked to again', async () => {
  await session.logIn('otto@example.com');
  renderInApp(<CardsOnboardingScreenContent sourceUI="test" useScreenContext={() => [{ id: '' }, () => {}]} />);
  await waitFor(() => expect(useIsOnCardsWaitlistEndpoint.getData({})).toEqual({ isInWaitlist: false }));
  await press('join-cards-waitlist');
  await press('cards-waitlist-join');
  expect(await screen.findByText(/^You are on the waiting list/)).toBeTruthy();
  expect(screen.queryByTestId('join-cards-waitlist')).toBeNull();
});

test('who is offered a card in another account is led to the Invest account', async () => {
  await session.logIn('cleo@example.com');
  renderInApp(<></>);
  await startCreateNewCardFlow({ sourceUI: 'test' });
  expect(await screen.findByTestId('go-to-invest')).toBeTruthy();
  cardsOnboardingScreen.closeAllModals();
});

test('who takes part in the campaign reads at once that more comes back', async () => {
  const readRate = async () => {
    const terms = await useGetCardsCashbackTerms.execute({});
    return terms.ok && terms.data.coefficients.active;
  };
  expect(await readRate()).toBe(0.005);
  await useJoinIncentiveCampaign.execute({});
  expect(await readRate()).toBe(0.015);
});

test('who moves abroad keeps the cards, and sees the money for them', async () => {
  await session.logIn('bea@example.com');
  await useSetPersonalDetails.execute({ body: { address: { countryCode: 'IE', city: 'Cork' } } });
  expect(await useGetCardsFeatureFlags.execute({}, { staleAfterMs: 0 })).toMatchObject({ ok: true, data: { isCardFeatureEnabled: true } });
});
