import { translate } from '@/core/l10n/translate';
import { round } from '@/core/util/rounding';
import { Time, delay } from '@/core/util/time';
import { cardsWsClient } from '@/features/cards/cardsWsClient';
import {
  useGetCardTransaction,
  useGetCardTransactionsCurrencies,
  useGetCardsAllCashbacks,
  useGetCardsAllTransactions,
  useGetCardsAtmWithdrawalTerms,
  useGetCardsCashback,
  useGetCardsCashbackSums,
  useGetCardsCashbackTerms,
  useGetCardsUpdatedTransactions,
  useGetIncentiveCampaignDetails,
  useJoinIncentiveCampaign,
} from '@/features/cards/cardTransactionsEndpoints';
import {
  type RoundUpsSettings,
  type RoundUpsTarget,
  useAcceptRoundUpsTermsAndConditions,
  useCreateRoundUpsSettings,
  useEditRoundUpsSettings,
  useGetEstimatedEarnings,
  useGetRoundUpsCreatedTransactions,
  useGetRoundUpsInvestment,
  useGetRoundUpsSelectedSingleInstrumentPie,
  useGetRoundUpsSettings,
  useGetRoundUpsTerms,
  useGetRoundUpsTermsAndConditions,
  useGetRoundUpsTransactions,
} from '@/features/cards/roundUpsEndpoints';
import { useGetCardsRoundUpsSuggestedInstruments } from '@/features/cards/roundUpsSuggestedInstruments';
import {
  type SpendingAnalysis,
  useGenerateCardsSpendingAnalysis,
  useGetCardsSpendingAnalysis,
  useGetCardsSpendingAnalysisFeatureFlags,
  useSetCardsSpendingAnalysisDisclaimerConsent,
} from '@/features/cards/spendingAnalysisEndpoints';
import {
  type SpendingPotsTransfer,
  useCreateSpendingPotsTransfer,
  useGetHasEverMadeSpendingPotTransfer,
  useGetSpendingPotsTransfers,
  useGetSpendingPotsTransfersCurrencies,
} from '@/features/wallets/spendingPotsTransfers';
import { getWallets } from '../accountSummaries';
import {
  ATM_FREE_LIMIT,
  CASHBACK_LIMIT,
  CASHBACK_RATE,
  PROMOTED_CASHBACK_RATE,
  ROUNDING,
  counts,
  createCardId,
  findSpending,
  getCardBook,
  getCashbackRate,
  getCashbackSince,
  getInvested,
  getMonthStart,
  getSpent,
  getSpentAmount,
  isCashbackPromoted,
  payByCard,
  promoteCashback,
} from '../cardPayments';
import { bea, getCards } from '../cards';
import type { Account } from '../customers';
import { writeFor } from '../germanAnswers';
import type { LedgerEntry } from '../ledger';
import { getListing } from '../listings';
import { createPieId, findPie, showPie } from '../pies';
import { Refusal, type Service } from '../service';
import { startSpending } from '../startingPayments';
import { computeListData } from './instrumentLists';

/** These are moved between the pots, and the answer is lost on its way. */
const AMOUNT_WITHOUT_ANSWER = 13.13;
/** After round-ups are switched on, the customer pays for a coffee, so that there is something to round up. */
const COFFEE_BREAK = 4 * Time.SECOND;
const refuse = (status: number, code: string) => new Refusal(status, { code });

/** The newest first, from after the last one that the client has. */
function getPage<Item extends { id: number }>(items: readonly Item[], query: URLSearchParams): Item[] {
  const sorted = items.toReversed();
  const cursor = query.get('cursorId');
  const start = cursor === null ? 0 : sorted.findIndex(({ id }) => id === Number(cursor)) + 1;
  return sorted.slice(start, start + Number(query.get('pageSize') ?? 20));
}

function find<Item extends { id: number }>(items: readonly Item[], id: string): Item {
  const item = items.find((candidate) => candidate.id === Number(id));
  if (!item) throw refuse(404, 'NotFound');
  return item;
}

const sum = (amounts: readonly number[]) =>
  round(
    amounts.reduce((total, amount) => total + amount, 0),
    2,
  );

/** Where the card's money comes from, where it went, and what came of it. */
export function answerCardSpending(service: Service): void {
  const [account] = bea.accounts;
  startSpending(service, account!, getCards(account!)[0]!.id);
  answerPots(service);
  answerTransactions(service);
  answerRoundUps(service);
  answerSpendingAnalysis(service);
}

function answerPots(service: Service): void {
  const { ledger, now } = service;
  const toTransfer = ({ id, at, cents, currency }: LedgerEntry): SpendingPotsTransfer => ({
    id,
    fromPot: cents > 0 ? 'INVEST' : 'SPENDING',
    toPot: cents > 0 ? 'SPENDING' : 'INVEST',
    amount: Math.abs(cents) / 100,
    currencyCode: currency,
    timeCreated: new Date(at).toISOString(),
    clientReferenceId: `pots-${id}`,
  });
  const getTransfers = (account: Account) =>
    ledger
      .entries(account.id)
      .filter(({ kind, pot }) => kind === 'pot' && pot === 'spending')
      .map(toTransfer);

  service.answer(useGetSpendingPotsTransfers, ({ account, query }) => {
    const currency = query.get('currencyCode');
    return getPage(
      getTransfers(account).filter(({ currencyCode }) => !currency || currencyCode === currency),
      query,
    );
  });
  service.answer(useGetHasEverMadeSpendingPotTransfer, ({ account }) => getTransfers(account).length > 0);
  service.answer(useGetSpendingPotsTransfersCurrencies, ({ account }) => [
    ...new Set(getTransfers(account).map(({ currencyCode }) => currencyCode)),
  ]);

  service.answer(useCreateSpendingPotsTransfer, ({ account, body: { fromPot, toPot, amount, currencyCode } }) => {
    const wallet = getWallets(service, account)[currencyCode];
    const free = (fromPot === 'SPENDING' ? wallet?.spendingPot : wallet?.investPot) ?? 0;
    if (fromPot === toPot || !(amount > 0) || round(amount, 2) !== amount) throw refuse(400, 'InvalidAmount');
    if (amount > free) throw refuse(400, 'InsufficientFunds');
    const entry = { accountId: account.id, at: now(), kind: 'pot', currency: currencyCode } as const;
    const cents = round(amount * 100) * (toPot === 'SPENDING' ? 1 : -1);
    ledger.write({ ...entry, cents: -cents });
    const transfer = toTransfer(ledger.write({ ...entry, cents, pot: 'spending' }));
    service.socket.emitToCustomer(account.customerId, cardsWsClient, 'spending-pots-transfer', transfer);
    if (amount === AMOUNT_WITHOUT_ANSWER) throw new Refusal(504, undefined);
  });
}

function answerTransactions(service: Service): void {
  const { now } = service;
  const getBook = (account: Account) => getCardBook(service, account);

  service.answer(useGetCardsAllTransactions, ({ account, query }) => {
    const [cardIds, currencies] = [query.getAll('cardIds').map(Number), query.getAll('currencyCodes')];
    const wanted = getBook(account).payments.filter(
      ({ cardId, currencyCode }) =>
        (cardIds.length === 0 || cardIds.includes(cardId)) && (currencies.length === 0 || currencies.includes(currencyCode)),
    );
    return getPage(wanted, query);
  });
  service.answer(useGetCardTransaction, ({ account, path }) => find(getBook(account).payments, path.transactionId));
  service.answer(useGetCardsUpdatedTransactions, ({ account, query }) =>
    getBook(account).payments.filter(({ updatedAt }) => updatedAt >= Date.parse(query.get('updatedSince') ?? '')),
  );
  service.answer(useGetCardTransactionsCurrencies, ({ account }) => ({
    currencyCodes: [...new Set(getBook(account).payments.map(({ currencyCode }) => currencyCode))],
  }));
  service.answer(useGetCardsAtmWithdrawalTerms, ({ account }) => ({
    feePercentage: 2,
    currencyCode: account.currencyCode,
    feeFreeLimit: ATM_FREE_LIMIT,
  }));

  service.answer(useGetCardsAllCashbacks, ({ account, query }) => getPage(getBook(account).cashbacks, query));
  service.answer(useGetCardsCashback, ({ account, path }) => find(getBook(account).cashbacks, path.cashbackId));
  service.answer(useGetCardsCashbackSums, ({ account }) => {
    const [monthly, allTime] = [getMonthStart(now()), 0].map((since) => getCashbackSince(service, account, since));
    return { monthly: monthly!, allTime: allTime!, currencyCode: account.currencyCode };
  });
  service.answer(useGetCardsCashbackTerms, ({ account }) => {
    const resetTime = new Date(getMonthStart(getMonthStart(now()) + 32 * Time.DAY)).toISOString();
    const active = getCashbackRate(service, account);
    return {
      localisationKey: 'cards.cashback.terms',
      textParams: { percentage: active * 100, endDate: resetTime },
      coefficients: { base: CASHBACK_RATE, promotional: PROMOTED_CASHBACK_RATE, active },
      limit: { currencyCode: account.currencyCode, amount: CASHBACK_LIMIT, resetTime },
    };
  });

  service.answer(useJoinIncentiveCampaign, ({ customer }) => promoteCashback(service, customer.id));
  service.answer(useGetIncentiveCampaignDetails, ({ customer }) => ({
    campaignName: 'CASHBACK_REINVEST' as const,
    tncDeadline: new Date(getMonthStart(now()) + 60 * Time.DAY).toISOString(),
    campaignEnd: isCashbackPromoted(service, customer.id) ? new Date(getMonthStart(now()) + 90 * Time.DAY).toISOString() : null,
  }));
}

function answerRoundUps(service: Service): void {
  const { now, pies } = service;
  const accepted = new Set<string>();
  const getBook = (account: Account) => getCardBook(service, account);

  service.answer(useGetRoundUpsTermsAndConditions, ({ account, query }) => ({
    hasAccepted: accepted.has(`${account.id}-${query.get('type')}`),
  }));
  service.answer(useAcceptRoundUpsTermsAndConditions, ({ account, query }) => void accepted.add(`${account.id}-${query.get('type')}`));

  service.answer(useGetRoundUpsTerms, ({ query }) => ({
    availableMultipliers: [1, 2, 5, 10],
    monthlyLimitMin: 10,
    monthlyLimitMax: 500,
    monthlyLimitDefault: 50,
    exampleBreakdownTransactionAmount: 2.3,
    exampleBreakdownRoundUp: 0.7,
    roundingNearestMultiple: ROUNDING,
    currencyCode: query.get('currencyCode') ?? '',
  }));
  /** A month's change of what was paid lately. */
  service.answer(useGetEstimatedEarnings, ({ account }) => {
    const recent = getBook(account).payments.filter(
      (payment) => payment.type === 'PURCHASE' && counts(payment) && Date.parse(payment.timeCreated) > now() - Time.MONTH,
    );
    const amount = sum(recent.map((payment) => Math.ceil(payment.amount) - payment.amount));
    return { estimatedEarnings: amount > 0 ? { amount, currencyCode: account.currencyCode } : null };
  });

  service.answer(useGetRoundUpsSettings, ({ account }) => getBook(account).settings);
  service.answer(useGetRoundUpsSelectedSingleInstrumentPie, ({ account, query }) => {
    const ticker = query.get('ticker') ?? '';
    return { name: getPieName(ticker), pieId: findSinglePie(account, ticker)?.id ?? null };
  });

  const getPieName = (ticker: string) => `${getListing(ticker)?.shortName ?? ticker} round-ups`;
  const findSinglePie = (account: Account, ticker: string) =>
    pies.find(
      ({ accountId, targets, settings }) => accountId === account.id && targets[ticker] === 10_000 && settings.name === getPieName(ticker),
    );
  function getTargetPie(account: Account, { id, type }: RoundUpsTarget) {
    if (type === 'PIE') return findPie(service, account, id);
    const existing = findSinglePie(account, id);
    if (existing) return existing;
    if (!getListing(id)?.tradable) throw refuse(400, 'InstrumentNotTradable');
    const pie = {
      id: createPieId(service),
      accountId: account.id,
      settings: {
        name: getPieName(id),
        icon: id,
        iconType: 'TICKER',
        creationDate: new Date(now()).toISOString(),
        dividendCashAction: 'REINVEST',
      },
      targets: { [id]: 10_000 },
    } as const;
    pies.push(pie);
    return pie;
  }
  /** So that there is something to round up. */
  const buyCoffee = (account: Account) => {
    const card = getCards(account).find(({ status }) => status === 'ACTIVE');
    const merchant = { name: 'Orrin Coffee', category: 'RESTAURANTS', address: '3 Larkfield Lane, Bristol BS6 5QT' } as const;
    if (card) setTimeout(() => payByCard(service, account, { cardId: card.id, amount: 4.2, merchant }), COFFEE_BREAK);
  };
  const show = (account: Account, settings: RoundUpsSettings) => ({
    ...settings,
    pie: JSON.stringify(showPie(service, account, findPie(service, account, settings.pieId))),
  });

  service.answer(useCreateRoundUpsSettings, ({ account, body: { target, ...terms } }) => {
    const { settings } = getBook(account);
    if (settings.some(({ type }) => type === terms.type)) throw refuse(409, 'RoundUpsSettingsAlreadyExist');
    const created = { ...terms, id: createCardId(), pieId: getTargetPie(account, target).id, enabled: true };
    settings.push(created);
    const answer = show(account, created);
    service.socket.emitToCustomer(account.customerId, cardsWsClient, 'card-round-up-settings-created', answer);
    buyCoffee(account);
    return answer;
  });
  service.answer(useEditRoundUpsSettings, ({ account, path, body: { target, ...changes } }) => {
    const settings = find(getBook(account).settings, path.id);
    Object.assign(settings, changes, target && { pieId: getTargetPie(account, target).id });
    const answer = show(account, settings);
    service.socket.emitToCustomer(account.customerId, cardsWsClient, 'card-round-up-settings-updated', answer);
    return answer;
  });

  service.answer(useGetRoundUpsInvestment, ({ account, query }) => {
    const [settingsId, pie] = [Number(query.get('settingsId')), query.get('pieId')];
    const pieId = pie === null ? undefined : Number(pie);
    return {
      monthly: getInvested(service, account, settingsId, { since: getMonthStart(now()), pieId }),
      allTime: getInvested(service, account, settingsId, { pieId }),
      currencyCode: account.currencyCode,
    };
  });
  const getInvestments = (account: Account, query: URLSearchParams) =>
    getBook(account).investments.filter(({ settingsId }) => settingsId === Number(query.get('settingsId')));
  service.answer(useGetRoundUpsTransactions, ({ account, query }) => getPage(getInvestments(account, query), query));
  service.answer(useGetRoundUpsCreatedTransactions, ({ account, query }) =>
    getInvestments(account, query).filter(({ timeCreated }) => timeCreated >= (query.get('createdSince') ?? '')),
  );

  const suggested = ['WRLD_EQ', 'ALDR_EQ', 'GILT_EQ', 'DUNE_EQ', 'HLCN_EQ', 'BRKL_EQ'];
  service.answer(useGetCardsRoundUpsSuggestedInstruments, () => ({
    data: { tickers: suggested },
    computedData: computeListData(service, suggested),
  }));
}

/** How long writing one takes. */
const WRITING = 2 * Time.SECOND;

function answerSpendingAnalysis(service: Service): void {
  const { now } = service;
  const consents = new Set<number>();
  const analyses = new Map<number, SpendingAnalysis>();

  function write(account: Account): SpendingAnalysis {
    const { currencyCode } = account;
    const format = (amount: number) => new Intl.NumberFormat('en-GB', { style: 'currency', currency: currencyCode }).format(amount);
    const start = getMonthStart(now());
    const spent = getSpent(service, account, { since: start });
    // As many days of the month before.
    const startBefore = getMonthStart(start - 1);
    const before = getSpent(service, account, { since: startBefore, until: Math.min(start, startBefore + now() - start) });
    const getMonth = (at: number) => new Date(at).toLocaleDateString('en-GB', { month: 'long', timeZone: 'UTC' });
    const difference = round(spent - before, 2);
    const payments = findSpending(service, account, { since: start });
    const categories = new Map<string, number>();
    for (const payment of payments) {
      const category = translate([`cards.merchant-category.${payment.merchant.category}`]) ?? '';
      categories.set(category, (categories.get(category) ?? 0) + getSpentAmount(account, payment));
    }
    const parts = [...categories].toSorted((a, b) => b[1] - a[1]);
    const change = difference === 0 ? 'As much as' : `${format(Math.abs(difference))} ${difference < 0 ? 'less' : 'more'} than`;
    const headline = payments.length === 0 && before === 0 ? 'Nothing spent yet' : `${change} in the same days of ${getMonth(start - 1)}`;
    const summary = `${format(spent)} spent since 1 ${getMonth(start)}.`;
    return {
      id: createCardId(),
      preview: `${headline}. ${summary}`,
      sections: [
        { headline, highlighted: true, items: [{ type: 'paragraph', text: summary }] },
        ...(parts.length > 0
          ? [
              {
                headline: 'Where it went',
                items: parts.map(([category, amount]) => ({
                  type: 'bullet' as const,
                  text: `${category}: ${format(round(amount, 2))}`,
                })),
              },
            ]
          : []),
      ],
      timeGenerated: now(),
      timeExpiring: now() + 3 * Time.DAY,
    };
  }

  service.answer(useGetCardsSpendingAnalysisFeatureFlags, () => ({ isSpendingAnalysisEnabled: true }));
  service.answer(useGetCardsSpendingAnalysis, ({ account, customer }) => {
    const analysis = analyses.get(account.id);
    return {
      consentAccepted: consents.has(customer.id),
      spendingAnalysis: analysis && analysis.timeExpiring > now() ? analysis : undefined,
    };
  });
  service.answer(useSetCardsSpendingAnalysisDisclaimerConsent, ({ customer }) => void consents.add(customer.id));
  service.answer(useGenerateCardsSpendingAnalysis, async ({ account, customer, isGerman }) => {
    if (!consents.has(customer.id)) throw refuse(403, 'ConsentRequired');
    await delay(WRITING);
    const analysis = writeFor({ isGerman }, () => write(account));
    analyses.set(account.id, analysis);
    return analysis;
  });
}
