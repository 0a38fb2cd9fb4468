/*
 * Registers the answers to every card request on the given service: ordering, limits, wallets,
 * payments to be confirmed and the card maker's pages. Handlers find a StoredCard through getCards
 * and change it in place, write money to the ledger, and then tell the customer over the socket.
 * What customers accepted, chose or used up is kept in sets and maps inside answerCards, so it
 * lasts as long as the process. Some handlers use getOpen, end or usedTokens, which are declared
 * further down; that works because no request is answered until answerCards has run to its end.
 */
import { randomUUID } from 'node:crypto';
import type { ServerResponse } from 'node:http';
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { type CardLimitSchema, CardTransactionSchema, type Transaction3dsChallengeSchema } from '@/features/cards/cardSchemas';
import {
  getCardAccessToken,
  getCardSetPinTokens,
  useAcceptCardsTermsAndConditions,
  useCheckCardRequiredDocuments,
  useCreateCard,
  useGetCardCreationCosts,
  useGetCardCreationLimits,
  useGetCardDeliveryCountries,
  useGetCardPinIsSet,
  useGetCardholderNameOptions,
  useGetCards,
  useGetCardsLimits,
  useGetCustomerAddressForCards,
  useGetHasAcceptedCardsTerms,
  useGetMarqetaWidgetsConfig,
  useIsOnCardsWaitlistEndpoint,
  useSet3dsChallengeStatus,
  useSetCardLimit,
  useSetCardStatus,
  useSetCardWalletStatus,
} from '@/features/cards/cardsEndpoints';
import { cardsWsClient } from '@/features/cards/cardsWsClient';
import { useGetCardWaitlistEligibleCountryCodes, useJoinCardsWaitlistByEmail } from '@/features/cards/waitlistEndpoints';
import { useGetAccountHasEverHadCard, useGetCustomerHasEverHadCard } from '@/features/wallets/hadCard';
import { useGetCardsFeatureFlags, useLowBalanceThresholds } from '@/store/customer/cardsFeatureFlags';
import { getWallets } from '../accountSummaries';
import { ATM_FREE_LIMIT, type CardPayment, counts, getMonthStart, getSpendingPot, getSpent, onCardNews, payByCard } from '../cardPayments';
import { type StoredCard, addCard, bea, cai, delia, elio, getCards } from '../cards';
import { cardWidgetsScript } from '../cardWidgets';
import { convert } from '../currencies';
import { type Account, type Customer, getHomeAddress } from '../customers';
import { takeFate } from '../fates';
import { Refusal, type Service, type Session } from '../service';
import { getActivationState } from './identityChecks';
import { checkAuthorisation } from './passcode';
import { endOffer } from './promotions';
import { checkSecondFactor } from './twoFactor';

type Challenge = z.input<typeof Transaction3dsChallengeSchema>;
type Limit = z.input<typeof CardLimitSchema>;

/** A card of this colour is made, and the answer is lost on its way. */
const COLOR_WITHOUT_ANSWER = 'PURPLE';
/** The same becomes of the word that is given for a payment of so much. */
const AMOUNT_WITHOUT_ANSWER = 13.13;

/**
 * Counts cards in use. A terminated card no longer takes up a place.
 */
const VIRTUAL_CARDS = 3;
/**
 * In the currency of the account. The quoted price, the charge and the refund all read it, so they
 * stay equal: 495 cents each.
 */
const COST = 4.95;
const APPLICATION = 'zelvio-practice';

const refuse = (status: number, code: string) => new Refusal(status, { code });
const getNames = ({ firstName, lastName }: Customer) => `${firstName} ${lastName}`.toUpperCase();
/** Cards spend the real money of an Invest account, and aren't everywhere yet. Who has one keeps them after a move abroad. */
const mayHaveCard = (account: Account, { countryCode }: Customer) =>
  account.type === 'LIVE' && account.tradingType === 'EQUITY' && (countryCode === 'GB' || getCards(account).length > 0);
/** Nobody has one before they have shown who they are. */
function getRequiredDocuments(customer: Customer) {
  // A document that is PROVIDED still counts as required, so handing it in isn't enough to order a
  // card. One that is missing from the state counts as not required.
  const { id, poa } = getActivationState(customer).documents;
  const isRequired = (document: typeof id) => document?.status === 'REQUIRED' || document?.status === 'PROVIDED';
  return [
    { type: 'ID' as const, isRequired: isRequired(id) },
    { type: 'PROOF_OF_ADDRESS' as const, isRequired: isRequired(poa) },
  ];
}
/**
 * A frozen card is in use too, and so counts towards the limits for new cards.
 */
const isInUse = ({ status }: StoredCard) => status !== 'TERMINATED';

function findCard(account: Account, id: string | number | null): StoredCard {
  // Ids come as text from paths and queries, hence Number. Text that is no number becomes NaN,
  // which equals no id, and ends in the 404. So does the id of a card in another account, as the
  // search stays within this one.
  const card = getCards(account).find((candidate) => candidate.id === Number(id));
  if (!card) throw refuse(404, 'CardNotFound');
  return card;
}

/** The cards themselves, what they may do, and payments that ask to be confirmed. */
export function answerCards(service: Service): void {
  const { now, socket, ledger } = service;
  // Each row holds the customer, the money in the spending pot and the money to invest, in pounds.
  for (const [customer, spending, invest] of [
    [bea, 1284.6, 24860],
    [cai, 45.05, 2400],
    [delia, 310.4, 1150],
    [elio, 250, 900],
  ] as const) {
    service.customers.push(customer);
    const entry = { accountId: customer.accounts[0]!.id, at: now() - 90 * Time.DAY, kind: 'deposit', currency: 'GBP' } as const;
    ledger.write({ ...entry, pot: 'spending', cents: round(spending * 100) });
    // Without a pot the entry belongs to the money to invest; the charge for a physical card below
    // makes the same distinction.
    ledger.write({ ...entry, cents: round(invest * 100) });
  }
  // Messages carry the card's id as cardId, so it is renamed on the way out. Whoever changes a
  // card has to call one of these, since changing the object alone informs nobody.
  const tell = ({ customerId }: Account) => ({
    updated: ({ id: cardId, ...card }: StoredCard) => socket.emitToCustomer(customerId, cardsWsClient, 'card-updated', { ...card, cardId }),
    created: ({ id: cardId, ...card }: StoredCard) => socket.emitToCustomer(customerId, cardsWsClient, 'card-created', { ...card, cardId }),
  });
  // These four can order at once. Anyone else is refused by useCreateCard until they have accepted
  // the terms.
  const accepted = new Set<number>([bea, cai, delia, elio].map(({ id }) => id));

  service.answer(useGetCardsFeatureFlags, ({ account, customer }) => ({
    isPhysicalCardEnabled: true,
    isCardFeatureEnabled: mayHaveCard(account, customer),
    areAppleWalletsEnabled: true,
    areGoogleWalletsEnabled: true,
    promotionFlags: {
      isSpendingPotLowBalancePromoEnabled: false,
      isMoveCashPromoAfterDepositEnabled: true,
      isDailyMoveCashPromoEnabled: false,
      areCardsProminentFeaturesEnabled: true,
    },
  }));
  service.answer(useLowBalanceThresholds, () => ({ GBP: { min: 0, max: 50 }, EUR: { min: 0, max: 50 }, USD: { min: 0, max: 50 } }));

  service.answer(useGetCards, ({ account }) => getCards(account));
  service.answer(useGetAccountHasEverHadCard, ({ account }) => getCards(account).length > 0);
  // Terminated cards stay in the list with a new status, which is why its length tells whether
  // there has ever been one.
  service.answer(useGetCustomerHasEverHadCard, ({ customer }) => customer.accounts.some((account) => getCards(account).length > 0));

  // Ordering one.

  const getCreationLimits = (account: Account) => {
    // With three virtual cards of which one is terminated, two are left, 2 >= 3 is false, and
    // another may be ordered.
    const own = getCards(account).filter(isInUse);
    return {
      virtualCardLimitReached: own.filter(({ type }) => type === 'VIRTUAL').length >= VIRTUAL_CARDS,
      singleUseCardLimitReached: own.some(({ type }) => type === 'SINGLE_USE'),
    };
  };
  service.answer(useGetCardCreationLimits, ({ account }) => getCreationLimits(account));
  service.answer(useGetCardCreationCosts, ({ account: { currencyCode } }) => ({
    delivery: 0,
    manufacturing: COST,
    currencyCode,
    requiredBalances: { [currencyCode]: COST },
  }));
  // The position in the list becomes the priority, from 0 for GB to 3 for FR.
  service.answer(useGetCardDeliveryCountries, () => ['GB', 'IE', 'DE', 'FR'].map((code, priority) => ({ code, priority })));
  service.answer(useGetCardholderNameOptions, ({ customer }) => [
    getNames(customer),
    `${customer.firstName[0]} ${customer.lastName}`.toUpperCase(),
  ]);
  service.answer(useGetCustomerAddressForCards, ({ customer }) => ({
    ...getHomeAddress(customer),
    isEligibleForCardDelivery: customer.countryCode === 'GB',
  }));
  service.answer(useGetHasAcceptedCardsTerms, ({ customer }) => ({ hasAccepted: accepted.has(customer.id) }));
  service.answer(useAcceptCardsTermsAndConditions, ({ customer }) => void accepted.add(customer.id));
  service.answer(useCheckCardRequiredDocuments, ({ customer }) => ({ documents: getRequiredDocuments(customer) }));

  /** Whoever has paid for it gets that back. */
  const close = (account: Account, card: StoredCard, reason = 'KYC') => {
    // TERMINATED is final: useSetCardStatus refuses a card that is no longer in use, whatever the
    // reason says.
    Object.assign(card, { status: 'TERMINATED', statusReason: reason });
    tell(account).updated(card);
    // Virtual and single-use cards cost nothing to make, so there is nothing to pay back.
    if (card.type !== 'PHYSICAL') return;
    // The refund goes to the spending pot, even if the charge was taken from the money to invest.
    ledger.write({
      accountId: account.id,
      at: now(),
      kind: 'card',
      currency: account.currencyCode,
      pot: 'spending',
      cents: round(COST * 100),
    });
  };
  // All refusals but the last come before the first write, so a refused order leaves neither a
  // charge nor a card behind. Keep new checks above the ledger entry.
  service.answer(useCreateCard, (request) => {
    const { account, customer, body } = request;
    const { type, color, cardOrderDetails } = body;
    checkSecondFactor(service, request);
    const isVerified = !getRequiredDocuments(customer).some(({ isRequired }) => isRequired);
    if (!mayHaveCard(account, customer) || !isVerified || !accepted.has(customer.id)) throw refuse(403, 'CardNotAllowed');
    const limits = getCreationLimits(account);
    if ((type === 'VIRTUAL' && limits.virtualCardLimitReached) || (type === 'SINGLE_USE' && limits.singleUseCardLimitReached))
      throw new Refusal(400, { code: 'BusinessException', context: { type: 'CardCreationLimitExceeded' } });
    if (type === 'PHYSICAL') {
      // Covers an order without any details as well as one with an empty city.
      if (!cardOrderDetails?.deliveryAddress.city) throw refuse(400, 'AddressMissing');
      const { currencyCode: currency } = account;
      // One pot pays the whole cost; it is never split. With 3.00 to spend and 100.00 to invest,
      // pot is undefined and the 4.95 comes from the latter. With 3.00 and 4.00 the order is
      // refused, though together they would do.
      const pot = getSpendingPot(service, account, currency) >= COST ? ('spending' as const) : undefined;
      if (!pot && (getWallets(service, account)[currency]?.investPot ?? 0) < COST) throw refuse(400, 'InsufficientFunds');
      ledger.write({ accountId: account.id, at: now(), kind: 'card', currency, pot, cents: -round(COST * 100) });
    }
    // The number runs from 1000 to 9999, so it has four digits without padding. A physical card
    // starts frozen with the reason SYSTEM, which useSetCardStatus doesn't refuse, so its holder
    // can activate it.
    const card = addCard(account, {
      type,
      color,
      lastFour: String(1000 + Math.floor(Math.random() * 9000)),
      cardholderNames: cardOrderDetails?.cardholderNames ?? getNames(customer),
      isPinSet: false,
      // Until it has arrived.
      ...(type === 'PHYSICAL' && { status: 'FROZEN', statusReason: 'SYSTEM' }),
    });
    // Sent before the answer, so a client whose answer gets lost can still learn of the card here.
    tell(account).created(card);
    endOffer(service, customer, 'card', 'portfolio-header');
    const fate = takeFate(service, 'new-card');
    // Even without a delay the card closes in a later turn, after this handler is done. With unref
    // a waiting timer doesn't keep the process running.
    if (fate) setTimeout(() => close(account, card, fate.reason), fate.afterMs ?? 0).unref();
    // Thrown last on purpose: by now the card exists and has been paid for, so ordering again is a
    // new order and not a repeat of this one.
    if (color === COLOR_WITHOUT_ANSWER) throw new Refusal(504, undefined);
    return card;
  });

  // What they may do.

  service.answer(useSetCardStatus, ({ account, customer, path, body: { status } }) => {
    const card = findCard(account, path.cardId);
    // The holder can undo their own freeze or that of SYSTEM, but not one by ADMIN or KYC.
    if (!isInUse(card) || card.statusReason === 'ADMIN' || card.statusReason === 'KYC') throw refuse(403, 'CardStatusNotAllowed');
    Object.assign(card, { status, statusReason: 'CLIENT' });
    tell(account).updated(card);
    // What waits to be confirmed can't be paid with it any more.
    if (status !== 'ACTIVE' && getOpen(customer.id)?.cardLastFour === card.lastFour) end(customer.id);
  });
  service.answer(useGetCardPinIsSet, ({ account, path }) => ({ isSet: findCard(account, path.cardId).isPinSet }));

  // Keyed by account and type of limit, such as 7-DAILY_ATM for account 7. Types without an entry
  // keep their starting value.
  const chosen = new Map<string, number>();
  // Rounds down to whole days since the epoch, so the day begins at midnight UTC and not at the
  // customer's own.
  const getDayStart = () => Math.floor(now() / Time.DAY) * Time.DAY;
  // No month has more than 31 days, so 32 days after its first lies in the next one, and
  // getMonthStart goes back to the first of that. From 1 January this gives 2 February, then 1
  // February.
  const getNextMonth = () => getMonthStart(getMonthStart(now()) + 32 * Time.DAY);
  const describeLimits = (account: Account): Limit[] => {
    // Each row has the ending of the type, the transactions that count, and the starting maximum
    // for a day, a month and a single payment. The row for _ATM gives DAILY_ATM 300, MONTHLY_ATM
    // 2000 and SINGLE_ATM 200.
    const kinds = [
      ['', ['PURCHASE'], [500, 5000, 250]],
      ['_ATM', ['ATM_WITHDRAWAL'], [300, 2000, 200]],
      ['_MONEY_TRANSFER', ['MONEY_TRANSFER'], [500, 5000, 500]],
    ] as const;
    const getMax = (type: string, start: number) => chosen.get(`${account.id}-${type}`) ?? start;
    const [day, month] = [new Date(getDayStart() + Time.DAY).toISOString(), new Date(getNextMonth()).toISOString()];
    // Ten limits in all: three for each of the three kinds, and the free withdrawals. Those for a
    // single payment add nothing up, so they have neither an amount spent nor a reset.
    return [
      ...kinds.flatMap(([suffix, types, [daily, monthly, single]]): Limit[] => [
        {
          type: `DAILY${suffix}`,
          spent: getSpent(service, account, { types, since: getDayStart() }),
          max: getMax(`DAILY${suffix}`, daily),
          maxAllowedLimit: 5000,
          resetTime: day,
        },
        {
          type: `MONTHLY${suffix}`,
          spent: getSpent(service, account, { types, since: getMonthStart(now()) }),
          max: getMax(`MONTHLY${suffix}`, monthly),
          maxAllowedLimit: 10000,
          resetTime: month,
        },
        { type: `SINGLE${suffix}`, spent: null, max: getMax(`SINGLE${suffix}`, single), maxAllowedLimit: 5000, resetTime: null },
      ]),
      {
        type: 'ATM_FEE_FREE_WITHDRAWAL',
        spent: getSpent(service, account, { types: ['ATM_WITHDRAWAL'], since: getMonthStart(now()) }),
        max: ATM_FREE_LIMIT,
        maxAllowedLimit: ATM_FREE_LIMIT,
        resetTime: month,
      },
    ];
  };
  /** What a purchase is declined for, if the card doesn't work or it goes beyond one of them. */
  const check = (account: Account, { status }: StoredCard, amount: number, currencyCode = account.currencyCode): Partial<CardPayment> => {
    // Callers spread the result last over the payment, so a decline replaces the status they set
    // and an empty object leaves it alone. It has to run before the payment is recorded, or the
    // amount could count twice.
    if (status !== 'ACTIVE') return { status: 'DECLINED', statusReason: 'CARD_FROZEN' };
    // Limits are kept in the currency of the account, so the price is converted before it is
    // compared.
    const cost = convert(amount, currencyCode, account.currencyCode);
    // With 480 spent today and a maximum of 500, a purchase of 20 just fits and one of 30 is
    // declined as DAILY_SPENDING_LIMIT_EXCEEDED. If several limits are passed, the first in the
    // list gives the reason: DAILY, then MONTHLY, then SINGLE.
    const passed = describeLimits(account).find(
      ({ type, spent, max }) => ['SINGLE', 'DAILY', 'MONTHLY'].includes(type) && (spent ?? 0) + cost > max,
    );
    return passed ? { status: 'DECLINED', statusReason: `${passed.type}_SPENDING_LIMIT_EXCEEDED` } : {};
  };
  service.answer(useGetCardsLimits, ({ account }) => ({ currencyCode: account.currencyCode, limits: describeLimits(account) }));
  service.answer(useSetCardLimit, (request) => {
    const { account, customer, query, body } = request;
    checkAuthorisation(service, customer, body.authenticationToken, 'UPDATE_CARDS_LIMITS');
    checkSecondFactor(service, request);
    const limit = describeLimits(account).find(({ type }) => type === query.get('type'));
    // Written as a negated range so that NaN is refused too. The highest allowed value itself is
    // fine: 5000 is accepted for DAILY, 5001 is not.
    if (!limit || !(body.max > 0 && body.max <= limit.maxAllowedLimit)) throw refuse(400, 'InvalidLimit');
    // The key must be built as in getMax, or the new maximum is never found.
    chosen.set(`${account.id}-${limit.type}`, body.max);
    // This limit was read before the change, so the new maximum is put over the old one.
    socket.emitToCustomer(customer.id, cardsWsClient, 'cards-limit-updated', { ...limit, max: body.max });
  });

  service.answer(useSetCardWalletStatus, (request) => {
    const { account, customer, query, body } = request;
    checkAuthorisation(service, customer, body.clientAuthenticationToken, 'CARD_WALLET_VERIFICATION');
    checkSecondFactor(service, request);
    const card = findCard(account, query.get('cardId'));
    const wallet = card.wallets.find(({ tokenReferenceId }) => tokenReferenceId === query.get('tokenReferenceId'));
    if (!wallet) throw new Refusal(400, { code: 'BusinessException', context: { type: 'WalletVerificationFailed' } });
    // Any state other than ACTIVE takes the wallet off the card altogether.
    if (body.state === 'ACTIVE') wallet.status = 'ACTIVE';
    else card.wallets = card.wallets.filter((other) => other !== wallet);
    tell(account).updated(card);
  });
  // Holds addresses and not customer ids, because those who join needn't be signed in. A customer
  // is found again if their email is spelled exactly the same.
  const waiting = new Set<string>();
  service.answer(useIsOnCardsWaitlistEndpoint, ({ customer }) => ({ isInWaitlist: waiting.has(customer.email) }));
  service.answerAnyone(useGetCardWaitlistEligibleCountryCodes, () => ['AU', 'DE', 'FR', 'IE', 'NL']);
  service.answerAnyone(useJoinCardsWaitlistByEmail, ({ body }) => void waiting.add(body.email));

  answerIssuer(service);
  const { raise, end, getOpen } = createChallenges(service);

  service.answer(useSet3dsChallengeStatus, (request) => {
    const { customer, body } = request;
    const { acsTransactionId, decision, clientAuthenticationToken } = body;
    checkAuthorisation(service, customer, clientAuthenticationToken, 'THREE_DOMAINS_SECURE');
    checkSecondFactor(service, request);
    const challenge = getOpen(customer.id);
    // Also catches a challenge that has expired or been replaced, since getOpen then gives nothing
    // or one with another id. The token isn't used up by this.
    if (challenge?.acsTransactionId !== acsTransactionId) throw refuse(404, 'ChallengeNotFound');
    // One authorisation for one payment.
    if (usedTokens.has(clientAuthenticationToken)) throw refuse(403, 'InvalidAuthorisation');
    usedTokens.add(clientAuthenticationToken);
    // Closed before the payment is made, so a second answer to the same challenge finds nothing
    // open.
    end(customer.id);
    socket.emitToCustomer(customer.id, cardsWsClient, 'card-3ds-challenge-finalized', { acsTransactionId, decision });
    // Whichever account they look at just now.
    const account = customer.accounts.find((own) => getCards(own).some(({ lastFour }) => lastFour === challenge.cardLastFour));
    // Declining needs no card: the challenge is over and nothing is paid. Confirming still runs
    // the limits, so a confirmed payment can end up declined.
    const card = account && getCards(account).find(({ lastFour }) => lastFour === challenge.cardLastFour);
    if (decision === 'CONFIRM' && card) {
      const { amount, currencyCode, merchant } = challenge;
      payByCard(service, account, {
        cardId: card.id,
        amount,
        currencyCode,
        merchant: { ...merchant, address: '' },
        paymentChannel: 'ONLINE',
        status: 'PENDING',
        ...check(account, card, amount, currencyCode),
      });
    }
    // As with the card above, the decision has already taken effect when the answer fails.
    if (challenge.amount === AMOUNT_WITHOUT_ANSWER) throw new Refusal(504, undefined);
  });
  const usedTokens = new Set<string>();
  // Weak, so that remembering a session doesn't keep it in memory.
  const asked = new WeakSet<Session>();

  socket.onConnect((connection) => {
    const { session } = connection;
    const { customer } = session;
    // Elio is asked once in each session, at its first connection, and not while another payment
    // waits. Connecting again shows the present state instead of raising a new challenge.
    const isPaying = customer === elio && !getOpen(customer.id) && !asked.has(session);
    asked.add(session);
    // raise sends the challenge itself. The others get what is open, or an empty list, which
    // stands for nothing to confirm.
    if (isPaying) raise(customer, { amount: 189, seconds: 300 });
    else connection.emit(cardsWsClient, 'card-3ds-challenge-v3', getOpen(customer.id) ?? []);
  });

  onCardNews(service, (account, news) => {
    const { customerId } = account;
    if (news.type === 'payment') {
      socket.emitToCustomer(customerId, cardsWsClient, 'card-transaction', news.payment);
      const card = getCards(account).find(({ id }) => id === news.payment.cardId);
      // A single-use card ends with its first payment that counts. It doesn't go through close, so
      // its statusReason stays as it was.
      if (card?.type === 'SINGLE_USE' && isInUse(card) && counts(news.payment)) {
        card.status = 'TERMINATED';
        tell(account).updated(card);
      }
    }
    if (news.type === 'investment') socket.emitToCustomer(customerId, cardsWsClient, 'card-round-up-transaction', news.investment);
  });

  /** Somebody pays in a shop, with the customer's first card or that one; online they are asked first. For tests alone. */
  const useCard = createEndpoint({
    access: 'write',
    route: {
      name: 'card-payment',
      method: 'POST',
      path: '/control/card-payment',
      payload: {
        body: z.object({
          customerId: z.number(),
          cardId: z.number().optional(),
          amount: z.number(),
          asks: z.boolean().optional(),
          type: CardTransactionSchema.shape.type.optional(),
          seconds: z.number().optional(),
        }),
      },
    },
  });
  service.answerAnyone(useCard, ({ body: { customerId, cardId, amount, type = 'PURCHASE', asks = false, seconds = 300 } }) => {
    const customer = service.customers.find(({ id }) => id === customerId)!;
    const account = customer.accounts[0]!;
    // A given id finds the card in any status, so payments with a frozen one can be tried as well.
    // Without an id it is the first card in use.
    const card = getCards(account).find((own) => (cardId ? own.id === cardId : isInUse(own)))!;
    // Nothing is paid here. An amount above 0 raises a challenge, on the card that raise picks and
    // not on cardId; 0 or less withdraws the open one.
    if (asks) return void (amount > 0 ? raise(customer, { amount, seconds }) : end(customerId));
    // Without a currency, check takes the amount to be in that of the account. On a fresh account
    // 300 stays within the day's 500 but passes the 250 for one payment, so it is declined.
    payByCard(service, account, {
      cardId: card.id,
      amount,
      type,
      merchant: { name: 'Orrin Coffee', category: 'RESTAURANTS', address: '4 Quay Street, Northwick', logo: null },
      ...check(account, card, amount),
    });
  });
}

/** Payments that wait for their customer's word, at most one for each. */
function createChallenges({ now, socket }: Service) {
  const open = new Map<number, Challenge>();
  const getOpen = (customerId: number) => {
    const challenge = open.get(customerId);
    // Compares the time itself and doesn't rely on the timer in raise having removed the entry
    // yet.
    return challenge && Date.parse(challenge.timeExpired) > now() ? challenge : undefined;
  };
  const end = (customerId: number) => {
    // The message goes out only if there was something to remove, so calling this twice is
    // harmless.
    if (open.delete(customerId)) socket.emitToCustomer(customerId, cardsWsClient, 'card-3ds-challenge-v3', []);
  };
  return {
    getOpen,
    end,
    raise({ id, accounts }: Customer, { amount, seconds }: { amount: number; seconds: number }) {
      const [account] = accounts;
      // Without an active card in the first account nothing is raised, and the caller isn't told.
      const card = getCards(account!).find(({ status }) => status === 'ACTIVE');
      if (!card) return;
      const challenge: Challenge = {
        acsTransactionId: randomUUID(),
        timeCreated: new Date(now()).toISOString(),
        timeExpired: new Date(now() + seconds * Time.SECOND).toISOString(),
        amount,
        currencyCode: account!.currencyCode,
        merchant: { name: 'Halden Audio', category: 'ENTERTAINMENT', logo: null },
        cardLastFour: card.lastFour,
        cardColor: card.color,
        type: 'PAYMENT',
        requiredBalances: { [account!.currencyCode]: amount },
      };
      // Takes the place of a challenge that is still open for this customer.
      open.set(id, challenge);
      socket.emitToCustomer(id, cardsWsClient, 'card-3ds-challenge-v3', challenge);
      // Comparing the object keeps an old timer from ending a newer challenge. If one is raised
      // for 300 seconds and another 200 seconds later, the first timer finds a different object
      // and does nothing.
      setTimeout(() => open.get(id) === challenge && end(id), seconds * Time.SECOND).unref();
    },
  };
}

/** The company that makes the cards. It alone knows their numbers and PINs, and shows them in pages of its own. */
function answerIssuer(service: Service): void {
  // Tokens handed out by issue, each tied to one card and valid for five minutes. The pages are
  // answered for anyone, so the token is what decides which card they show.
  const access = new Map<string, { card: StoredCard; account: Account; endsAt: number }>();
  const pins = new Map<number, string>();
  const issue = (account: Account, id: string) => {
    const token = randomUUID();
    // findCard throws for a card of another account, and then no token is stored.
    access.set(token, { card: findCard(account, id), account, endsAt: service.now() + 5 * Time.MINUTE });
    return token;
  };
  service.answer(useGetMarqetaWidgetsConfig, ({ headers }) => ({
    baseUrl: `http://${headers.host}/live/card-issuer`,
    applicationId: APPLICATION,
  }));
  service.answer(getCardAccessToken, (request) => {
    const { account, customer, path, body } = request;
    checkAuthorisation(service, customer, body.token, 'VIEW_CARD_DETAILS');
    checkSecondFactor(service, request);
    return { token: issue(account, path.cardId) };
  });
  service.answer(getCardSetPinTokens, (request) => {
    const { account, customer, path, body } = request;
    checkAuthorisation(service, customer, body.token, 'SET_CARD_PIN');
    checkSecondFactor(service, request);
    // Of the three, setPinToken alone is stored in access; the other two open no page here.
    return { userToken: randomUUID(), cardToken: randomUUID(), setPinToken: issue(account, path.cardId) };
  });

  // The body is accepted in any shape, so each handler has to check what it reads from it.
  const declare = (method: 'GET' | 'POST', path: string) =>
    createEndpoint({ access: 'read', route: { name: path, method, path: `/card-issuer/${path}`, payload: { body: z.any() } } });
  // Its page has no address, and asks without cookies.
  const send = (respond: ServerResponse, type: string, text: string) =>
    void respond.writeHead(200, { 'Content-Type': type, 'Access-Control-Allow-Origin': '*', 'Cache-Control': 'no-store' }).end(text);
  const open = (respond: ServerResponse, token: string, applicationId: string) => {
    const found = access.get(token);
    // Set before the check, so a refusal carries the header as well and the page is able to read
    // it.
    respond.setHeader('Access-Control-Allow-Origin', '*');
    if (!found || found.endsAt < service.now() || applicationId !== APPLICATION) throw refuse(403, 'InvalidToken');
    return found;
  };

  service.answerAnyone(declare('GET', 'widgets.js'), ({ respond }) => send(respond, 'text/javascript', cardWidgetsScript));
  service.answerAnyone(declare('POST', 'card'), ({ respond, body }) => {
    const { card } = open(respond, body.token, body.applicationId);
    // An expiry date that begins with 2029-05 becomes 05/29.
    const [year = '', month = ''] = card.expiryDate.split('-');
    const secrets = { pan: `9714 0386 2251 ${card.lastFour}`, exp: `${month}/${year.slice(2)}`, cvv: '316' };
    send(respond, 'application/json', JSON.stringify(secrets));
  });
  service.answerAnyone(declare('POST', 'pin'), ({ respond, body }) => {
    const { card } = open(respond, body.token, body.applicationId);
    // Shows a fixed PIN until set-pin has stored one for this card.
    send(respond, 'application/json', JSON.stringify({ pin: pins.get(card.id) ?? '2741' }));
  });
  service.answerAnyone(declare('POST', 'set-pin'), ({ respond, body }) => {
    const { card, account } = open(respond, body.setPinToken, body.applicationId);
    // Exactly four digits. This comes before the token is deleted, so after a refused PIN the same
    // token can be used for another try.
    if (!/^\d{4}$/.test(body.pin) || body.pin === '1234') throw refuse(400, 'InvalidPin');
    // From here on the token is spent: one token sets one PIN, while those for viewing work until
    // they expire.
    access.delete(body.setPinToken);
    pins.set(card.id, body.pin);
    // Changes the same object that getCards holds, so useGetCardPinIsSet answers true from now on.
    card.isPinSet = true;
    service.socket.emitToCustomer(account.customerId, cardsWsClient, 'card-pin-set', { cardId: card.id });
    send(respond, 'application/json', '{}');
  });
}
