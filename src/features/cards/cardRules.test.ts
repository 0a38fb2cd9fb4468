/*
 * Checks the rules of the cards feature that can be tested without rendering: which card a route
 * means, how answers of the service are parsed, whether the money suffices, how limits are stepped
 * and refreshed, and which text explains a transaction. Most tests are tables whose rows name the
 * case, its input and the expected result. Two small builders supply cards and wallets with just
 * the fields these rules need. One test changes state that outlives the card it passes in, so the
 * order of its steps counts.
 */
import { translate } from '@/core/l10n/translate';
import type { WalletsByCurrency } from '@/core/schemas/wallets';
import { formatLastFourDigits } from './card-picture/cardLook';
import { CardLimitSchema, CardSchema, CardTransactionSchema, type Card } from './cardSchemas';
import { findFundingCurrency, getBalanceVerdict, getMissingBalance } from './confirm-payment/useTransaction3dsHasRequiredBalancesInPots';
import { getCardByRouteCardId } from './details/routeCards';
import { getCardLimitsItemAdjustedSegmentHeight } from './limits/CardLimitsItemProgress';
import { getLimitSteps } from './limits/ChangeCardLimitFlyoutContent';
import { getStaleAfterTime } from './live-updates/staleAfterTime';
import { getIsWaitingForDelivery, noteDeliveredCards } from './new-card/getIsWaitingForDelivery';
import { getHasRequiredBalances } from './new-card/usePhysicalCardOrderHasRequiredBalances';
import { getDescriptionKey, getLimitsTab, shouldHideLinkFromDescription } from './spending/transactions/transactionDescription';

/**
 * The cast hides that all other fields are missing. A rule that reads one of them gets undefined,
 * so tests that need more add it themselves.
 */
const card = (id: number, type: Card['type'], status: Card['status'] = 'ACTIVE') => ({ id, type, status }) as Card;
/**
 * Each pair is invest first, spending second: { EUR: [40, 20] } is a wallet with 40 in the invest
 * pot and 20 in the spending pot.
 */
const wallets = (pots: Record<string, [invest: number, spending: number]>): WalletsByCurrency =>
  Object.fromEntries(
    Object.entries(pots).map(([currencyCode, [investPot, spendingPot]]) => [
      currencyCode,
      { currencyCode, investPot, spendingPot, primary: false },
    ]),
  );

// The third column is what the route holds, either a card type or an id. For a type, a card that
// hasn't ended wins over a terminated one; if all have ended, the later in the list is taken, so
// the order of the cards matters.
test.each([
  ['the single-use card in use', [card(1, 'SINGLE_USE', 'TERMINATED'), card(2, 'SINGLE_USE'), card(3, 'VIRTUAL')], 'SINGLE_USE', 2],
  ['the last one when all have ended', [card(1, 'SINGLE_USE', 'TERMINATED'), card(2, 'SINGLE_USE', 'TERMINATED')], 'SINGLE_USE', 2],
  ['none', [card(3, 'VIRTUAL')], 'SINGLE_USE', undefined],
  ['the card of that id', [card(3, 'VIRTUAL')], 3, 3],
] as const)('a route names %s', (_, cards, cardId, expected) => {
  expect(getCardByRouteCardId(cards, cardId)?.id).toBe(expected);
});

test('a card that has been in use isn’t on its way when the service freezes it', () => {
  const frozen = { ...card(7, 'PHYSICAL', 'FROZEN'), statusReason: 'SYSTEM' } as const;
  // Must come before the delivery is noted: the same object gives the opposite answer afterwards,
  // because what was noted is kept outside the card.
  expect(getIsWaitingForDelivery(frozen)).toBe(true);
  // Here card 7 is active, which proves that it has arrived. Another test that needs it
  // undelivered should use a different id.
  noteDeliveredCards([card(7, 'PHYSICAL')]);
  expect(getIsWaitingForDelivery(frozen)).toBe(false);
});

test('an unknown reason is another one, an unknown colour no card', () => {
  const raw = {
    ...card(1, 'VIRTUAL'),
    lastFour: '4821',
    expiryDate: '2030-10-31',
    statusReason: 'NEW',
    color: 'BLUE',
    cardholderNames: 'ADA',
    requiresAppleWalletInAppVerification: false,
    wallets: [],
  };
  // The field's own catch replaces the unknown value, so the rest of the card survives. The colour
  // has no such catch, and there the whole card is refused.
  expect(CardSchema.parse(raw).statusReason).toBe('OTHER');
  expect(CardSchema.safeParse({ ...raw, color: 'TURQUOISE' }).success).toBe(false);
});

test('a payment is read without the supplements that look different', () => {
  const payment = {
    id: 1,
    clientReferenceId: 'card-1',
    timeCreated: '2026-12-24T00:00:00Z',
    status: 'COMPLETED',
    type: 'PURCHASE',
    isRecurring: false,
    amount: 12.5,
    currencyCode: 'GBP',
    merchant: { name: 'Corner Shop', category: 'GROCERIES', address: '' },
    cardId: 7,
    statusReason: null,
    paymentChannel: 'POS',
    expectedReversalDate: null,
    currencyConversion: null,
    atmWithdrawalFee: null,
    canGenerateStatement: false,
  };
  // Both supplements lack amount and currency code, so each falls back to null on its own. The
  // params may have any shape, as their schema is unknown.
  const read = CardTransactionSchema.parse({ ...payment, statusReasonParams: ['250'], cashback: { value: 0.12 }, roundUp: { id: 3 } });
  expect(read).toMatchObject({ amount: 12.5, cashback: null, roundUp: null });
});

// In the last row SINGLE comes with an amount spent and a reset time. The branch for single
// payments wants null for both, so the union goes on to the periodic one, which doesn't know the
// name and reads it as UNKNOWN.
test.each([
  ['DAILY', { spent: 10, resetTime: '2026-12-24T00:00:00Z' }, 'DAILY'],
  ['SINGLE', { spent: null, resetTime: null }, 'SINGLE'],
  ['SINGLE', { spent: 10, resetTime: '2026-12-24T00:00:00Z' }, 'UNKNOWN'],
])('a limit %s with %j is read as %s', (type, use, expected) => {
  expect(CardLimitSchema.parse({ type, max: 100, maxAllowedLimit: 500, ...use }).type).toBe(expected);
});

// With 50 needed, 40 and 20 fall short in the spending pot but suffice together, so moving cash is
// enough; 10 and 20 make only 30, so a deposit is needed as well. A debt of 20 in the invest pot
// isn't taken off a spending pot of 60. Without wallets nothing is claimed to be missing.
test.each([
  ['the other pot helps', { EUR: 50 }, wallets({ EUR: [40, 20] }), true, false],
  ['there is too little in both', { EUR: 50 }, wallets({ EUR: [10, 20] }), true, true],
  ['one currency suffices', { EUR: 50, GBP: 40 }, wallets({ EUR: [0, 0], GBP: [0, 45] }), false, false],
  ['the other pot is in debt', { EUR: 50 }, wallets({ EUR: [-20, 60] }), false, false],
  ['cents add up', { EUR: 0.3 }, wallets({ EUR: [0.1, 0.2] }), true, false],
  ['nobody knows yet', { EUR: 50 }, null, false, false],
])('whoever pays is told of missing money: %s', (_, required, held, shouldShowMoveCash, shouldShowDeposit) => {
  expect(getBalanceVerdict(held, required)).toEqual({ shouldShowMoveCash, shouldShowDeposit });
});

// The payment's own currency comes first even if its wallet is listed later. It gives way only
// when another one covers its amount and it doesn't, as with 10 of 50 euros against 90 of 40
// pounds, or when there is no wallet in it.
test.each([
  ['its own, when that helps', { EUR: 50, GBP: 40 }, wallets({ GBP: [90, 0], EUR: [50, 0] }), 'EUR'],
  ['another one that helps', { EUR: 50, GBP: 40 }, wallets({ EUR: [10, 0], GBP: [90, 0] }), 'GBP'],
  ['the one that there is', { EUR: 50, GBP: 40 }, wallets({ GBP: [90, 0] }), 'GBP'],
  ['its own, when none helps', { EUR: 50, GBP: 40 }, wallets({ GBP: [1, 0], EUR: [1, 0] }), 'EUR'],
])('money for a payment in euros is moved in %s', (_, required, held, expected) => {
  expect(findFundingCurrency(held, required, 'EUR')).toBe(expected);
});

// The gap is rounded up to whole cents: 12.3423 - 5 = 7.3423 becomes 7.35, since 7.34 would still
// be too little. A pot that holds more than enough gives 0, not a negative number.
test.each([
  [5, 12.3423, 7.35],
  [0.1, 0.3, 0.2],
  [12.35, 12.3423, 0],
])('to %s in the pot, a payment of %s needs %s more', (spendingPot, required, missing) => {
  // toBe also tells -0 from 0, so a rounding that yields -0 would fail the last row.
  expect(getMissingBalance({ spendingPot }, required)).toBe(missing);
});

test('a card is paid from a pot that holds as much in its own currency', () => {
  const required = { currencyCode: 'GBP', requiredBalances: { GBP: 25 } };
  // One cent short fails and the exact amount passes. The 900 dollars don't count, because no
  // required balance is given in dollars.
  expect(getHasRequiredBalances(required, wallets({ GBP: [24.99, 25], USD: [900, 900] }))).toMatchObject({
    hasRequiredBalanceInMainCurrency: { invest: false, spending: true },
    hasRequiredBalanceInAnyCurrency: { invest: false, spending: true },
  });
  // Unknown wallets count as sufficient, so nobody is told of a lack before the balances are
  // there.
  expect(getHasRequiredBalances(required, null).hasRequiredBalanceInMainCurrency).toEqual({ invest: true, spending: true });
});

test('limits turn old when the first of them begins anew', () => {
  const now = Date.parse('2026-12-23T23:00:00Z');
  // The earliest time is the last in the list, one hour after now, hence 3,600,000 ms. Nulls are
  // skipped, and a list with nothing else never turns old.
  expect(getStaleAfterTime(['2027-01-01T00:00:00Z', null, '2026-12-24T00:00:00Z'], now)).toBe(3_600_000);
  expect(getStaleAfterTime([null], now)).toBe('never');
});

test('limits are chosen in round steps, up to the highest', () => {
  // The second argument is among the steps even when it isn't round, sorted into its place. In the
  // next case it even exceeds the highest, 1000, and still ends the list. Zeros give no steps.
  expect(getLimitSteps(10_000, 1800)).toEqual([500, 1000, 1800, 2500, 5000, 10_000]);
  expect(getLimitSteps(1000, 1800)).toEqual([50, 100, 250, 500, 1000, 1800]);
  expect(getLimitSteps(0, 0)).toEqual([]);
});

// Both rows follow the same factor: 70 × 0.854 = 59.78 and 100 × 0.854 = 85.4.
test.each([
  [70, 59.78],
  [100, 85.4],
])('a ring of %d is cut to %d', (size, height) => {
  expect(getCardLimitsItemAdjustedSegmentHeight({ size })).toBeCloseTo(height, 2);
});

test('digits without a card are no text', () => {
  expect(formatLastFourDigits('4821', 'full')).toBe('•••• •••• •••• 4821');
  expect(formatLastFourDigits(undefined, 'full')).toBe('');
});

// The last column holds for a terminated card only. The first three reasons, limits with a period
// or for a single payment, keep their link even then; the other three lose it. With an active card
// all six keep it.
test.each([
  ['DAILY_SPENDING_LIMIT_EXCEEDED', 'TRANSACTIONS', false],
  ['SINGLE_ATM_WITHDRAWAL_LIMIT_EXCEEDED', 'ATM_WITHDRAWALS', false],
  ['MONTHLY_MONEY_TRANSFER_LIMIT_EXCEEDED', 'MONEY_TRANSFERS', false],
  ['UNVERIFIED_WITHDRAWAL_LIMIT_EXCEEDED', 'ATM_WITHDRAWALS', true],
  ['BLOCKED_PIN', 'TRANSACTIONS', true],
  ['CARD_FROZEN', 'TRANSACTIONS', true],
])('out of %s it goes to %s, and with a card that has ended nowhere: %s', (statusReason, tab, isHidden) => {
  expect(getLimitsTab({ statusReason })).toBe(tab);
  expect(shouldHideLinkFromDescription({ statusReason, cardId: 3 }, [card(3, 'VIRTUAL', 'TERMINATED')])).toBe(isHidden);
  expect(shouldHideLinkFromDescription({ statusReason, cardId: 3 }, [card(3, 'VIRTUAL')])).toBe(false);
});

// An empty pattern, /^$/, means that there is no explanation at all. The others match only the
// telling words, so the texts can be reworded around them.
test.each([
  ['PURCHASE', 'PENDING', /hasn’t been taken yet.*back by/],
  ['PURCHASE', 'REVERTED', /cancelled.*you have the money back/],
  ['PURCHASE', 'COMPLETED', /^$/],
  ['PURCHASE', 'PARTIALLY_REVERTED', /^$/],
  ['ATM_WITHDRAWAL', 'PENDING', /cash machine hasn’t confirmed/],
  ['ATM_WITHDRAWAL', 'REVERTED', /you have the money back/],
  ['MONEY_TRANSFER', 'REVERTED', /you have the money back/],
  ['REFUND', 'PENDING', /isn’t final/],
  ['REFUND', 'REVERTED', /taken back.*Marlow Market can tell/],
  ['REFUND', 'DECLINED', /no money came/],
  ['REFUND', 'COMPLETED', /^$/],
  ['PAYOUT', 'REVERTED', /taken back/],
  ['CARD_VERIFICATION', 'COMPLETED', /Nothing was paid/],
  ['CARD_VERIFICATION', 'PENDING', /^$/],
  ['CARD_VERIFICATION', 'REVERTED', /^$/],
] as const)('a %s that is %s is explained by %s', (type, status, text) => {
  const paymentChannel = type === 'ATM_WITHDRAWAL' ? 'ATM' : 'POS';
  const key = getDescriptionKey({ type, status, paymentChannel, statusReason: 'MERCHANT_CANCELLED', expectedReversalDate: '2027-01-08' });
  const values = { merchant: 'Marlow Market', expectedReversalDate: '8 January' };
  // Translating the key as well proves that it exists and that the merchant's name is filled in.
  // No key becomes an empty string.
  expect(key ? translate([`cards.transaction-details.${key}`], values) : '').toMatch(text);
});
