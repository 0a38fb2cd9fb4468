import type { Feature } from '@/core/centralStore/feature';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { type RunningService, startLocalService } from '~/local-service/testing';

// Whatever sends money, and all that may happen to it on its way. A row says how its screen sends it, and how many of it the service has.
// The app starts anew in between: its modules are loaded where they are used.

/** What the customer looks at while it is sent. */
class Page {
  private isOpen = true;
  private readonly listeners: (() => void)[] = [];
  readonly isHere = () => this.isOpen;
  readonly onLeave = (listener: () => void) => void this.listeners.push(listener);
  leave() {
    this.isOpen = false;
    for (const listener of this.listeners) listener();
  }
}

type Write = {
  email: string;
  account: number;
  /** Another one of theirs. */
  other: number;
  /** What its request begins with. */
  path: string;
  /** What there has to be before, for each case anew. */
  prepare?: (amount: number) => Promise<unknown>;
  /** Up to its last button, where that needs more than the amount. */
  open?: (amount: number, page: Page) => Promise<unknown>;
  /** What its screen does when that is pressed. */
  press: (amount: number, isHere: () => boolean) => Promise<unknown>;
  /** How many of these amounts the service has. */
  count: (amounts: readonly number[]) => Promise<number>;
};

const loadFeatures = async (): Promise<Feature[]> => [
  (await import('@/features/cards/registerCards')).cards,
  (await import('@/features/cfd-trading/registerCfdTrading')).cfdTrading,
  (await import('@/features/deposits/registerDeposits')).deposits,
  (await import('@/features/instruments/registerInstruments')).instruments,
  (await import('@/features/payments/registerPayments')).payments,
  (await import('@/features/pie-creation/registerPieCreation')).pieCreation,
  (await import('@/features/pies/registerPies')).pies,
  (await import('@/features/portfolio-transfers/registerPortfolioTransfers')).portfolioTransfers,
  (await import('@/features/settings/registerSettings')).settings,
  (await import('@/features/trading/registerTrading')).trading,
  (await import('@/features/wallets/registerWallets')).wallets,
  (await import('@/features/withdrawals/registerWithdrawals')).withdrawals,
];

function read<Data>(result: { ok: true; data: Data } | { ok: false; error: unknown }): Data {
  if (!result.ok) throw new Error(JSON.stringify(result.error));
  return result.data;
}
const has = (amounts: readonly number[], amount = 0) => amounts.includes(Math.abs(amount));
async function countBookings(type: 'orders' | 'transactions', amounts: readonly number[], ofKind = ''): Promise<number> {
  const { findBookings } = await import('@/store/account/bookings');
  const bookings = await findBookings(type, Date.now() - Time.DAY);
  return bookings!.filter(({ amount, kind }) => kind.includes(ofKind) && has(amounts, amount)).length;
}

const ada = { email: 'ada@example.com', account: 101, other: 102 };
const lena = { email: 'lena@example.com', other: 1301 };
const card = { providerId: 1, id: 'card-4242', type: 'VISA', name: '4242', providerLogoUrl: null, expired: false } as const;
const savedCard = { type: 'saved', method: card, supportsRecurring: true } as const;
const slices = [{ ticker: 'WRLD_EQ', expectedShare: 1, issues: [] }];
const plan = {
  endDate: '2040-01-01',
  autoInvestDistributionType: 'SELF_BALANCING',
  goal: 10_000,
  recurringPayment: { amount: 50, paymentPeriodicity: 'MONTH', executionDayOfMonth: 28 },
} as const;

async function createPie(more: object = {}): Promise<number> {
  const { useCreateCustomPie } = await import('@/features/pie-creation/createPieEndpoints');
  const { fetchAllPies } = await import('@/features/pies/fetchPies');
  const { id } = read(await useCreateCustomPie.execute({ body: { name: 'Savings', instrumentShares: { WRLD_EQ: 1 }, ...more } }));
  await fetchAllPies(true);
  return id;
}
let pieId = 0;
let transfersBefore = 0;
async function readTransfers() {
  const { useGetPortfolioTransfers } = await import('@/features/portfolio-transfers/transferEndpoints');
  return read(await useGetPortfolioTransfers.execute({}, { staleAfterMs: 0 }));
}
let positionId = '';

async function readPositions() {
  const { useGetCfdAccountTradingData } = await import('@/store/account/accountTradingData');
  const { getPositions } = await import('@/store/account/positions');
  read(await useGetCfdAccountTradingData.execute({ body: [] }, { staleAfterMs: 0 }));
  return getPositions({ sorted: false });
}

const writes: Record<string, Write> = {
  withdrawal: {
    ...ada,
    path: '/rest/withdrawals/v9/requests',
    async press(amount, isHere) {
      const { LocalAuthentication } = await import('@/features/authentication/localAuthentication');
      const { useAuthoriseWithCredentialsEndpoint } = await import('@/features/authentication/localAuthenticationEndpoints');
      const { submitWithdrawal } = await import('@/features/withdrawals/submitWithdrawal');
      const body = { username: 'ada@example.com', password: 'Practice-1', reason: 'WITHDRAWAL' } as const;
      LocalAuthentication.authenticateUser = (async () => useAuthoriseWithCredentialsEndpoint.execute({ body })) as never;
      const state = {
        expired: false,
        expiryDate: null,
        isVerifiable: true,
        verificationStatus: 'VERIFIED',
        withdrawalLimit: null,
      } as const;
      const withdrawalMethod = {
        ...state,
        id: 'bank-6819',
        providerId: 4,
        type: 'BANK',
        name: 'GB••••••6819',
        providerLogoUrl: null,
      } as const;
      const result = await submitWithdrawal({ currency: 'GBP', amount, withdrawalMethod }, isHere);
      if (result && !result.ok) result.error.handle();
    },
    async count(amounts) {
      const { useGetWithdrawalRequests } = await import('@/features/withdrawals/withdrawalRequests');
      const requests = read(await useGetWithdrawalRequests.endpoint.execute({ query: { limit: 20, offset: 0 } }));
      return requests.filter(({ quantity }) => has(amounts, quantity)).length;
    },
  },
  'new card': {
    ...ada,
    path: '/rest/cards/v2/cards',
    async prepare() {
      const { useAcceptCardsTermsAndConditions } = await import('@/features/cards/cardsEndpoints');
      await useAcceptCardsTermsAndConditions.execute({});
    },
    async press(amount, isHere) {
      const { orderCard } = await import('@/features/cards/new-card/orderCard');
      const deliveryAddress = { countryCode: 'GB', street: '12 Harbour Lane', city: 'Northwick', zipCode: 'AB1 2CD' };
      return orderCard(
        { type: 'PHYSICAL', color: 'BLACK', cardOrderDetails: { cardholderNames: `ADA ${amount}`, deliveryAddress } },
        isHere,
      );
    },
    async count(amounts) {
      const { useGetCards } = await import('@/features/cards/cardsEndpoints');
      const cards = read(await useGetCards.execute({}, { staleAfterMs: 0 })) ?? [];
      return cards.filter(({ cardholderNames }) => has(amounts, Number(cardholderNames.slice(4)))).length;
    },
  },
  deposit: {
    ...ada,
    path: '/rest/v5/payments/adyen/deposit',
    async open(amount, { onLeave }) {
      const { initDepositFlow } = await import('@/features/deposits/paying/depositFlowStore');
      onLeave(initDepositFlow({ sourceUI: 'trade', depositMethod: savedCard, currency: 'GBP', amount }));
    },
    press: async () => (await import('@/features/deposits/paying/payDeposit')).payRunningDeposit(),
    count: (amounts) => countBookings('transactions', amounts),
  },
  'recurring deposit': {
    ...ada,
    path: '/rest/recurring-payments/v5/adyen',
    async open(amount, { onLeave }) {
      const { initDepositFlow } = await import('@/features/deposits/paying/depositFlowStore');
      const terms = { currency: 'GBP', amount, recurringInterval: { paymentPeriodicity: 'DAY' } } as const;
      onLeave(initDepositFlow({ sourceUI: 'trade', depositMethod: savedCard, ...terms }));
    },
    press: async () => (await import('@/features/deposits/paying/payDeposit')).payRunningDeposit(),
    // Each collects its first payment at once.
    async count(amounts) {
      const { useGetRecurringPayments } = await import('@/features/payments/recurringPaymentEndpoints');
      return read(await useGetRecurringPayments.execute({}, { staleAfterMs: 0 })).filter(({ amount }) => has(amounts, amount)).length;
    },
  },
  'a plan’s first deposit': {
    ...ada,
    path: '/rest/autoinvest/buckets/v2',
    prepare: async (amount) => (pieId = await createPie({ ...plan, initialInvestment: amount })),
    open: async () => (await import('@/features/pies/fetchPies')).fetchPie(pieId, true),
    async press(_amount, isHere) {
      const { payInitialDeposit } = await import('@/features/pies/deposit/payInitialDeposit');
      const { getPie } = await import('@/features/pies/pieStore');
      const { settings } = getPie(pieId)!;
      const deposit = { ...settings, pieId, initialAmount: settings.initialInvestment!, recurringPayment: settings.recurringPayment! };
      return payInitialDeposit(deposit, savedCard, {
        isHere,
        // The page that tells it.
        onLateOutcome: (outcome) => void (outcome === 'unpaid' && mockTold.push(NOT_DONE)),
      });
    },
    count: (amounts) => countBookings('transactions', amounts, 'deposit'),
  },
  'money to another account': {
    ...ada,
    path: '/rest/v2/customer/accounts/move/funds',
    async press(amount, isHere) {
      const { moveFunds } = await import('@/features/deposits/move-funds/moveFunds');
      const from = { accountId: 101, currency: 'GBP', tradingType: 'EQUITY' } as const;
      const to = { accountId: 102, currency: 'GBP', tradingType: 'ISA' } as const;
      const result = await moveFunds({ from, to, amountFrom: amount, amountTo: amount }, isHere);
      if (result && !result.ok) result.error.handle();
    },
    count: (amounts) => countBookings('transactions', amounts),
  },
  'currency exchange': {
    ...ada,
    path: '/rest/v2/payments/currencies/exchange',
    async press(amount, isHere) {
      const { exchangeFunds } = await import('@/features/wallets/exchange/exchangeFunds');
      const currencies = { fromCurrency: 'GBP', toCurrency: 'USD' };
      return exchangeFunds({ potType: 'invest', ...currencies, fromAmount: amount, toAmount: amount, side: 'from' }, isHere);
    },
    count: (amounts) => countBookings('transactions', amounts),
  },
  'cash for the card': {
    ...ada,
    path: '/rest/spending-pots/v1/transfers',
    async press(amount, isHere) {
      const { moveCash } = await import('@/features/cards/spending/pots/moveCash');
      return moveCash({ fromPot: 'invest', amount, currencyCode: 'GBP' }, isHere);
    },
    async count(amounts) {
      const { useGetSpendingPotsTransfers } = await import('@/features/wallets/spendingPotsTransfers');
      const transfers = read(await useGetSpendingPotsTransfers.endpoint.execute({ query: { pageSize: 20 } }));
      return transfers.filter(({ amount }) => has(amounts, amount)).length;
    },
  },
  'order for shares': {
    ...ada,
    path: '/rest/v1/equity/value-order',
    open: (value, page) => review({ ticker: 'ALDR_EQ', direction: 'buy', type: 'MARKET', value }, page),
    press: sendValueOrder,
    count: (amounts) => countBookings('orders', amounts),
  },
  'sale of shares': {
    ...ada,
    path: '/rest/v1/equity/value-order',
    open: (value, page) => review({ ticker: 'ALDR_EQ', direction: 'sell', type: 'MARKET', value }, page),
    press: (value) => sendValueOrder(-value),
    count: (amounts) => countBookings('orders', amounts),
  },
  'order that waits for its price': {
    ...ada,
    path: '/rest/public/v2/equity/order',
    open: (quantity, page) => review({ ticker: 'BRKL_EQ', direction: 'buy', type: 'LIMIT', quantity, targetPrice: 10 }, page),
    async press(quantity) {
      const { createEquityQuantityOrder } = await import('@/features/trading/equityOrderEndpoints');
      const { sendOrder } = await import('@/features/trading/place-order/sendOrder');
      const order = { instrumentCode: 'BRKL_EQ', currencyCode: 'GBP', orderType: 'LIMIT', quantity, limitPrice: 10 } as const;
      const terms = { timeValidity: 'GOOD_TILL_CANCEL', enabledExtendedMarketHours: false } as const;
      return sendOrder(() => createEquityQuantityOrder.execute({ body: { ...order, ...terms } }));
    },
    async count(amounts) {
      const { fetchAccountTradingData } = await import('@/store/account/accountTradingData');
      const { getPendingOrders } = await import('@/store/account/pendingOrders');
      await fetchAccountTradingData();
      return getPendingOrders({ sorted: false }).filter((order) => has(amounts, order.isValueOrder ? 0 : order.quantity)).length;
    },
  },
  'new pie': {
    ...ada,
    path: '/rest/autoinvest/buckets',
    async open(amount) {
      const { CreatePieStateManagerActions } = await import('@/features/pie-creation/createPieState');
      const { CreatePieActions } = await import('@/features/pie-creation/new-pie/createPieStore');
      CreatePieStateManagerActions.reset();
      CreatePieActions.reset();
      CreatePieActions.setSlices(slices);
      CreatePieActions.setName(`Pie ${amount}`);
      CreatePieActions.setInvestingPlanType('MANUAL');
    },
    press: async (_amount, isHere) => (await import('@/features/pie-creation/new-pie/createPie')).createPie(isHere),
    async count(amounts) {
      const { fetchAllPies } = await import('@/features/pies/fetchPies');
      return read(await fetchAllPies(true)).filter(({ settings }) => has(amounts, Number(settings.name.slice(4)))).length;
    },
  },
  'money into a pie': {
    ...ada,
    path: '/rest/autoinvest/buckets',
    prepare: async () => (pieId = await createPie()),
    press: (amount, isHere) => changePie('invest', amount, isHere),
    count: (amounts) => countBookings('transactions', amounts),
  },
  'money out of a pie': {
    ...ada,
    path: '/rest/autoinvest/buckets',
    async prepare() {
      const { useExecutePieInvest } = await import('@/features/pies/pieOrderEndpoints');
      pieId = await createPie();
      // What isn't spent is taken out at once.
      read(
        await useExecutePieInvest.execute({
          path: { pieId },
          query: { distributionType: 'BY_TARGETS' },
          body: { amount: 50, orders: [] },
        }),
      );
    },
    press: (amount, isHere) => changePie('withdraw', amount, isHere),
    count: (amounts) => countBookings('transactions', amounts),
  },
  'transfer from another broker': {
    ...ada,
    path: '/rest/v2/portfolio-transfers/inbound',
    prepare: async () => (transfersBefore = (await readTransfers()).length),
    async press(_amount, isHere) {
      const { concludeTransfer, sendTransfer } = await import('@/features/portfolio-transfers/incoming/sentTransfers');
      const { useSubmitIncomingPortfolioTransfer } = await import('@/features/portfolio-transfers/incomingTransferEndpoints');
      const terms = { externalBrokerId: 5, externalBrokerClientId: 'A-1', isaCashTransferSellSharesDisclaimerAccepted: false };
      const body = { ...terms, signatureDataUrl: `data:image/png;base64,${'A'.repeat(200)}` };
      const submit = () => useSubmitIncomingPortfolioTransfer.execute({ body });
      await concludeTransfer(await sendTransfer({ id: 5, prettyName: 'Wexbourne' }, isHere, submit), isHere, async () => {});
    },
    count: async () => (await readTransfers()).length - transfersBefore,
  },
  'API key': {
    ...ada,
    path: '/rest/public-api/v0/tokens',
    async prepare() {
      const { useDeletePublicApiToken, useGetPublicApiTokens } = await import('@/features/settings/publicApiEndpoints');
      // Nobody has more than ten.
      for (const { id } of read(await useGetPublicApiTokens.execute({}, { staleAfterMs: 0 })).tokens ?? [])
        await useDeletePublicApiToken.execute({ path: { id } });
    },
    async press(amount, isHere) {
      const { createApiKey } = await import('@/features/settings/api-keys/createApiKey');
      const result = await createApiKey({ name: `Key ${amount}`, permissions: ['account'] }, isHere);
      if (result && !result.ok) result.error.handle();
    },
    async count(amounts) {
      const { useGetPublicApiTokens } = await import('@/features/settings/publicApiEndpoints');
      const { tokens } = read(await useGetPublicApiTokens.execute({}, { staleAfterMs: 0 }));
      return (tokens ?? []).filter(({ name }) => has(amounts, Number(name.slice(4)))).length;
    },
  },
  'round-ups': {
    ...ada,
    path: '/rest/cards/v2/round-ups/settings',
    async open(_amount, { onLeave }) {
      const { renderHook } = await import('@testing-library/react');
      const { useSaveRoundUpsSettings } = await import('@/features/cards/spending/round-ups/useSaveRoundUpsSettings');
      const { result, unmount } = renderHook(() => useSaveRoundUpsSettings({ mode: 'enable', type: 'SPARE_CHANGE' }));
      saveRoundUps = result.current.execute;
      onLeave(unmount);
    },
    press: (limit) => saveRoundUps({ target: { id: '1012', type: 'PIE' }, multiplier: 1, limit }),
    async count(amounts) {
      const { useGetRoundUpsSettings } = await import('@/features/cards/roundUpsEndpoints');
      const settings = read(await useGetRoundUpsSettings.execute({}, { staleAfterMs: 0 }));
      return settings.filter(({ limitAmount }) => has(amounts, limitAmount ?? 0)).length;
    },
  },
  'order for coins': {
    ...lena,
    account: 1304,
    path: '/rest/crypto/v1/value-order',
    async open(value, { onLeave }) {
      const { endOrder, reviewOrder } = await import('@/features/trading/place-order/sendOrder');
      endOrder();
      onLeave(endOrder);
      await reviewOrder({ ticker: 'NOVA', direction: 'buy', type: 'MARKET', value, currency: 'GBP', request: undefined });
    },
    async press(value) {
      const { useCreateCryptoValueOrder } = await import('@/features/trading/cryptoOrderEndpoints');
      const { sendOrder } = await import('@/features/trading/place-order/sendOrder');
      const order = { ticker: 'NOVA', currencyCode: 'GBP', orderType: 'MARKET', value, timeValidity: 'GOOD_TILL_CANCEL' } as const;
      return sendOrder(() => useCreateCryptoValueOrder.execute({ body: order }));
    },
    async count(amounts) {
      const { findCoinBookings } = await import('@/store/account/bookings');
      return ((await findCoinBookings('NOVA', Date.now() - Time.DAY)) ?? []).filter(({ amount }) => has(amounts, amount)).length;
    },
  },
  'CFD order': {
    ...lena,
    account: 1302,
    path: '/rest/v2/trading/open-positions',
    async press(amount, isHere) {
      const { createMarketQuantityOrder } = await import('@/features/cfd-trading/place-order/cfdMarketOrders');
      const order = { ticker: 'GAS', direction: 'buy', currentPrice: 2.6, isValueOrder: false, quantity: amount } as const;
      return createMarketQuantityOrder(order, 'test', {}, { isHere });
    },
    count: async (amounts) => (await readPositions()).filter(({ quantity }) => has(amounts, quantity)).length,
  },
  'change of a CFD position': {
    ...lena,
    account: 1302,
    path: '/rest/v2/trading/open-positions',
    async prepare() {
      const { useCreateCfdMarketQuantityOrder } = await import('@/features/trading/cfdOrderEndpoints');
      const body = { instrumentCode: 'GAS', quantity: 5, targetPrice: 2.6 };
      ({ positionId } = read(await useCreateCfdMarketQuantityOrder.execute({ body })));
    },
    async open(amount, { onLeave }) {
      const { setCfdTradeScreenState } = await import('@/features/cfd-trading/ticket/cfdTradeStore');
      const { getCostsForDirection } = await import('@/features/cfd-trading/ticket/cfdTicket');
      const costs = getCostsForDirection('buy', 0);
      setCfdTradeScreenState({
        ...{ ticker: 'GAS', mode: 'modify-open-position', tab: 'MODIFY-POSITION', direction: 'buy', existingOpenPositionId: positionId },
        ...{ quantity: amount, associatedOrderLoggingValue: {}, sourceUI: 'test' },
        costsByTradingDirection: { buy: costs, sell: costs },
      } as never);
      onLeave(() => setCfdTradeScreenState(undefined));
    },
    press: async () =>
      (await import('@/features/cfd-trading/positions/cfdPositionChanges')).modifyCfdPositionQuantity({ currentPrice: 2.6 }),
    async count([amount = 1]) {
      const { quantity = 0 } = (await readPositions()).find((each) => each.positionId === positionId) ?? {};
      return (quantity - 5) / amount;
    },
  },
};

type Order = Omit<Parameters<typeof import('@/features/trading/place-order/sendOrder').reviewOrder>[0], 'currency' | 'request'>;
async function review(order: Order, { onLeave }: Page) {
  const { endOrder, reviewOrder } = await import('@/features/trading/place-order/sendOrder');
  endOrder();
  onLeave(endOrder);
  await reviewOrder({ ...order, currency: 'GBP', request: undefined } as Parameters<typeof reviewOrder>[0]);
}
async function sendValueOrder(value: number) {
  const { createEquityValueOrder } = await import('@/features/trading/equityOrderEndpoints');
  const { sendOrder } = await import('@/features/trading/place-order/sendOrder');
  const order = { instrumentCode: 'ALDR_EQ', currency: 'GBP', orderType: 'MARKET', value, timeValidity: 'GOOD_TILL_CANCEL' } as const;
  return sendOrder(() => createEquityValueOrder.execute({ body: { ...order, enabledExtendedMarketHours: false } }));
}

let saveRoundUps: (input: { target: { id: string; type: 'PIE' }; multiplier: number; limit: number }) => Promise<unknown>;

async function changePie(mode: 'invest' | 'withdraw', amount: number, isHere: () => boolean) {
  const { maybeSubmitPieInvestWithdraw } = await import('@/features/pies/invest-withdraw/submitPieInvestWithdraw');
  const orders = mode === 'invest' ? [{ ticker: 'WRLD_EQ', change: amount, allShares: false }] : [];
  const terms = { distributionType: 'BY_TARGETS', withdrawAll: false, tickers: [], dataByTicker: {}, freePieCash: 0 } as const;
  return maybeSubmitPieInvestWithdraw({ mode, pieId, amount, orders, ...terms }, isHere);
}

// What the app says

const mockTold: string[] = [];
jest.mock('@/core/ui/components/alerts', () => ({
  ...jest.requireActual('@/core/ui/components/alerts'),
  showAlert({ message = '', staysOnTop, buttons }: { message?: string; staysOnTop?: true; buttons?: { onPress: () => void }[] }) {
    mockTold.push(message);
    // The customer reads what became of it.
    if (staysOnTop) buttons?.[0]?.onPress();
  },
}));
/** The customer confirms at once. */
jest.mock('@/features/authentication/confirmOwner', () => ({ confirmOwner: async () => true }));
jest.mock('@/platform/cardCheckout', () => ({
  ...jest.requireActual('@/platform/cardCheckout'),
  checkoutUsingAdyen: async () => ({ result: 'did-submit', paymentMethod: {} }),
}));
const NOT_DONE = 'It wasn’t done, and nothing was booked. You can try again.';
const UNCLEAR = 'We couldn’t find out whether it went through. Look at your account before you do it again.';

// What happens on the way

const line = {
  path: '',
  fate: 'arrives' as 'arrives' | 'waits' | 'gets lost',
  waiting: [] as (() => void)[],
  arrived: 0,
  hasLost: false,
  underWay: 0,
  /** Of the app. Who asked in an earlier one hears no answer. */
  run: 0,
};
const { fetch, setTimeout: setRealTimeout } = globalThis;

async function sendOnLine(...[input, init]: Parameters<typeof fetch>): Promise<Response> {
  const { run } = line;
  if (init?.method !== 'GET' && new URL(String(input)).pathname.startsWith(`/live${line.path}`)) {
    if (line.fate === 'gets lost') {
      line.hasLost = true;
      throw new TypeError('Failed to fetch');
    }
    if (line.fate === 'waits') await new Promise<void>((resolve) => void line.waiting.push(resolve));
    line.arrived += 1;
  }
  line.underWay += 1;
  const answer = await fetch(input, init).finally(() => void (line.underWay -= 1));
  return run === line.run ? answer : new Promise(() => {});
}

/** Time flies while the service has nothing to answer. The device's storage needs some of it. */
async function hurryUntil(isDone: () => boolean, pace = 200): Promise<void> {
  for (let passed = 0; !isDone();) {
    if (passed > 3 * Time.MINUTE) throw new Error('Nobody hears how it ended');
    await new Promise((resolve) => void setRealTimeout(resolve, 1));
    if (isDone() || line.underWay > 0) continue;
    await jest.advanceTimersByTimeAsync(pace);
    passed += pace;
  }
}
async function hurry<Result>(work: Promise<Result> | undefined): Promise<Result | undefined> {
  let isDone = false;
  const end = () => void (isDone = true);
  work?.then(end, end);
  if (work) await hurryUntil(() => isDone);
  return work;
}

/** Until the app follows nothing any more. */
async function hearEnd(): Promise<void> {
  const { localStorageEngine } = await import('@/core/storage/localStorageEngine');
  const isOpen = ({ state, unread }: { state: string; unread?: string }) => state === 'pressed' || state === 'sent' || !!unread;
  await hurryUntil(() => !(localStorageEngine.get('intents') as { state: string; unread?: string }[]).some(isOpen), Time.SECOND);
}

// What the customer does

let service: RunningService;
let currentEmail: string | undefined;

async function startApp(email: string): Promise<void> {
  if (currentEmail) {
    // What it is still storing would be lost.
    await (await import('@/core/storage/localStorageEngine')).localStorageEngine.reload('intents');
    (await import('@/core/util/session')).stopSession();
    (await import('@/core/socket/connection')).disconnectWebSocket();
  }
  currentEmail = email;
  line.run += 1;
  jest.clearAllTimers();
  jest.resetModules();
  const testing = await import('@/store/testing');
  await hurry(testing.startApp(service, await loadFeatures(), email));
}

async function openAccount(accountId: number): Promise<void> {
  const { switchAccount } = await import('@/store/session/switchAccount');
  await hurry(switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId, sourceUI: 'more' }));
}

async function send({ open, press }: Write, amount: number, page = new Page()): Promise<unknown> {
  await open?.(amount, page);
  return press(amount, page.isHere);
}

/** Sends it, and once more after what happens before the first has arrived. */
async function repeat(write: Write, amount: number, meanwhile: (page: Page) => Promise<void> | void, nextAmount = amount): Promise<void> {
  const page = new Page();
  line.fate = 'waits';
  void send(write, amount, page);
  await hurryUntil(() => line.waiting.length > 0);
  line.fate = 'arrives';
  await meanwhile(page);
  await hurry(send(write, nextAmount));
  for (const arrive of line.waiting.splice(0)) arrive();
  await hearEnd();
}

const answerWith = (status: number) => async (write: Write, amount: number) => {
  await service.control('lose-answer', { path: write.path, status });
  await hurry(send(write, amount));
  await hearEnd();
  await service.control('lose-answer', { path: write.path });
};

const cases: Record<string, (write: Write, amount: number) => Promise<void>> = {
  async 'is pressed twice'(write, amount) {
    const page = new Page();
    await hurry(write.open?.(amount, page));
    await hurry(Promise.all([write.press(amount, page.isHere), write.press(amount, page.isHere)]));
  },
  'is left and repeated': (write, amount) => repeat(write, amount, (page) => page.leave()),
  'is corrected while it is sent': (write, amount) => repeat(write, amount, (page) => page.leave(), round(amount + 0.01, 2)),
  'is repeated after a visit to another account': (write, amount) =>
    repeat(write, amount, async () => {
      await openAccount(write.other);
      await openAccount(write.account);
    }),
  'is repeated after a restart': (write, amount) => repeat(write, amount, () => startApp(write.email)),
  'is done, and its answer lost': answerWith(504),
  'is done, and answered with a failure': answerWith(500),
  async 'never arrives'(write, amount) {
    line.fate = 'gets lost';
    await hurry(send(write, amount));
    await hearEnd();
    line.fate = 'arrives';
    await hurry(send(write, amount));
  },
};

beforeAll(async () => {
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false, fetch: sendOnLine });
  // It would add hooks while tests run.
  process.env.RTL_SKIP_AUTO_CLEANUP = 'true';
  service = await startLocalService();
  jest.useFakeTimers({ advanceTimers: 1 });
});
afterAll(async () => {
  (await import('@/core/socket/connection')).disconnectWebSocket();
  jest.useRealTimers();
  service.stop();
});

let lastAmount = 20;
describe.each(Object.entries(writes))('there is one %s', (_name, write) => {
  beforeAll(async () => {
    if (currentEmail !== write.email) await startApp(write.email);
    await openAccount(write.account);
  });
  // The next customer can't end what this one left open, and would wait for it.
  afterAll(hearEnd);

  test.each(Object.entries(cases))('that %s', async (_case, play) => {
    const amount = round((lastAmount += 0.02), 2);
    await hurry(write.prepare?.(amount));
    // Also of one that failed.
    await hearEnd();
    mockTold.length = 0;
    Object.assign(line, { path: write.path, fate: 'arrives', arrived: 0, hasLost: false });
    await play(write, amount);
    const told = [NOT_DONE, UNCLEAR].filter((message) => mockTold.includes(message));
    const count = await write.count([amount, round(amount + 0.01, 2)]);
    expect({ arrived: line.arrived, count, told }).toEqual({ arrived: 1, count: 1, told: line.hasLost ? [NOT_DONE] : [] });
  });
});
