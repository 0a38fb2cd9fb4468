/*
 * Answers the requests about an account's pies: creating and editing, investing, withdrawing and
 * rebalancing, plans, and the figures of the chart. A handler that works on an existing pie looks
 * it up for the account first, and edits of shares, new orders and deletion also need it to be
 * free of a running action. Name, targets and edits are kept on the stored pie, while cash and
 * holdings are read from the ledger. Trading takes two requests: a preview answers with orders,
 * and the client sends them back to be executed, or for a rebalance names the snapshot that holds
 * them.
 */
import type { z } from 'zod';
import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import type { PieAction, PieDistributionType, PieSchema, PieSettings } from '@/core/schemas/pies';
import { round } from '@/core/util/rounding';
import { cardsWsClient } from '@/features/cards/cardsWsClient';
import { useGetInstrumentsIssues } from '@/features/instruments/instrumentIssues';
import { useGetPieCreationLimits } from '@/features/instruments/pieCreationLimits';
import type { PaymentResponseSchema } from '@/features/payments/paymentResponses';
import { useCopyInstitutionalPie, useCreateCustomPie } from '@/features/pie-creation/createPieEndpoints';
import { WholePie } from '@/features/pie-creation/targetShares';
import { useGetAnnualAverageReturnRates } from '@/features/pies/annualReturnRates';
import { cancelPieAction, useCancelPieActionOrder, useGetPieActionOrders } from '@/features/pies/pieActionEndpoints';
import {
  useDeletePie,
  useDuplicatePie,
  useExportFromPie,
  useGetAllPies,
  useGetPieEndpoint,
  useGetPiesInfoByIds,
  useImportToPie,
  useUpdatePieSlices,
} from '@/features/pies/pieEndpoints';
import {
  useExecutePieInvest,
  useExecutePieWithdraw,
  useGetPieActionReview,
  useGetPieInvestLimitsFromSlices,
  useGetPieInvestOrders,
  useGetPieInvestOrdersFromSlices,
  useGetPieRebalanceSnapshot,
  useGetPieWithdrawLimits,
  useGetPieWithdrawOrders,
  useRebalancePie,
} from '@/features/pies/pieOrderEndpoints';
import { useGetPiePerformanceChartSnapshots } from '@/features/pies/piePerformanceEndpoint';
import {
  useGetPieAutoInvestLimitsFromSlices,
  usePausePieAutoInvest,
  usePieInitialDepositUsingAccountCash,
  useResumePieAutoInvest,
  useSetUpPieAutoInvest,
} from '@/features/pies/piePlanEndpoints';
import {
  type CreatePieRequestPayload,
  CreatePieRequestPayloadSchema,
  type SetUpPieAutoInvestPayload,
} from '@/features/pies/piePlanSchemas';
import type { PieImportExportPayload, PieOrderRequest } from '@/features/pies/pieSchemas';
import { getWallets } from '../accountSummaries';
import { stopRoundUpsInto } from '../cardPayments';
import type { Account } from '../customers';
import { createLedger, getCostLeft } from '../ledger';
import { getListing } from '../listings';
import { getSellable, refuseRestricted } from '../orders';
import { getChangedTickers } from '../pieEvents';
import { findUnpaidPie, payFirstDeposit, startPlan } from '../piePlans';
import {
  MAX_INSTRUMENTS,
  MIN_INSTRUMENT_BUY,
  SELL_ALL_THRESHOLD,
  type StoredPie,
  cancelAction,
  cancelActionOrder,
  createPieId,
  ensureIsFree,
  getAnnualReturn,
  findPie,
  getMinInvestment,
  getPieIssues,
  movePieCash,
  previewBuys,
  previewInvest,
  previewRebalance,
  previewWithdraw,
  price,
  refuse,
  showPie,
  startAction,
  sum,
} from '../pies';
import { OWN_MONEY_PROVIDER } from '../savedMethods';
import { Refusal, type Service } from '../service';
import { openPies } from '../startingPies';
import { findReadyMadePie } from './readyMadePies';
import { OwnMoney } from './recurringPayments';
import { getSnapshotTimes } from './valueChart';

type Shares = { [ticker: string]: number };

/** They come in whole ten-thousandths, and make up the whole pie. */
function toTargets(shares: Shares): StoredPie['targets'] {
  // Rounding to six places takes away the noise of floating-point multiplication, yet keeps a real
  // excess visible: 0.5 gives 5000 parts, while 0.33335 gives 3333.5 and is refused below.
  const targets = Object.entries(shares).map(([ticker, share]) => [ticker, round(share * WholePie, 6)] as const);
  const isWhole = targets.every(([, parts]) => Number.isInteger(parts) && parts >= 0);
  // The parts are whole numbers by now, so their sum can be compared exactly.
  if (!isWhole || targets.reduce((total, [, parts]) => total + parts, 0) !== WholePie) throw refuse('InvalidShares');
  // Shares of 0 still count here, as they are dropped one line later.
  if (targets.length > MAX_INSTRUMENTS) throw refuse('TooManyInstruments', { maxInstruments: MAX_INSTRUMENTS });
  return Object.fromEntries(targets.filter(([, parts]) => parts > 0));
}

/** What the customer sends to hear no answer. */
const AMOUNT_WITHOUT_ANSWER = 13.13;

/** The account's pies. Everything that they buy and sell goes through the ledger. */
export function answerPies(service: Service): void {
  const { ledger, market, now, pies, deletedPies } = service;
  openPies(service);

  const answerWith = (account: Account, pie: StoredPie): z.input<typeof PieSchema> => showPie(service, account, pie);
  const getPiesOf = (account: Account) => pies.filter(({ accountId }) => accountId === account.id);
  const getFree = (account: Account) => getWallets(service, account)[account.currencyCode]?.investPot ?? 0;

  // The pies and their settings

  service.answer(useGetAllPies, ({ account }) => getPiesOf(account).map((pie) => answerWith(account, pie)));
  service.answer(useGetPieEndpoint, ({ account, path }) => answerWith(account, findPie(service, account, path.pieId)));
  service.answer(useGetPieCreationLimits, () => ({ maxInstruments: MAX_INSTRUMENTS, minInstrumentBuy: MIN_INSTRUMENT_BUY }));
  service.answer(useGetInstrumentsIssues, ({ body }) => Object.fromEntries(body.tickers.map((ticker) => [ticker, getPieIssues(ticker)])));
  service.answer(useGetPiesInfoByIds, ({ account, body }) =>
    body.flatMap((id) => {
      // Deleted pies are searched too, so that what refers to one can still show its name and
      // icon. An id that is unknown or belongs to another account is left out, which makes the
      // answer shorter than the request.
      const pie = [...pies, ...deletedPies].find((candidate) => candidate.id === id && candidate.accountId === account.id);
      if (!pie) return [];
      const { name, icon, iconType } = pie.settings;
      return [{ id, name, icon, iconType, status: pies.includes(pie) ? ('ACTIVE' as const) : ('DELETED' as const) }];
    }),
  );

  service.answer(useDeletePie, ({ account, path }) => {
    const pie = findPie(service, account, path.pieId);
    const { result, instruments } = answerWith(account, pie);
    ensureIsFree(pie);
    // Both the cash and each holding must be at zero. The refusals come before the first change,
    // so a refused request leaves the pie as it was.
    if (result.cash !== 0 || instruments.some(({ ownedQuantity }) => ownedQuantity > 0)) throw refuse('PieNotEmpty', {}, 409);
    pies.splice(pies.indexOf(pie), 1);
    // Kept for useGetPiesInfoByIds, which reports it as DELETED.
    deletedPies.push(pie);
    // The plan is stopped by hand, since taking the pie out of the list doesn't end it.
    pie.plan?.stop();
    // Card round-ups that went into this pie have lost their goal. The client is told of each one
    // that was switched off.
    for (const { id } of stopRoundUpsInto(service, account, pie.id)) {
      service.socket.emitToCustomer(account.customerId, cardsWsClient, 'card-round-up-settings-updated', { id, enabled: false });
    }
  });

  // Puts the pie into the shared list at once, so callers have to check what they pass before they
  // call.
  const create = (
    account: Account,
    { name, icon, iconType }: Pick<PieSettings, 'name' | 'icon' | 'iconType'>,
    targets: StoredPie['targets'],
  ): StoredPie => {
    const pie: StoredPie = {
      id: createPieId(service),
      accountId: account.id,
      settings: { name, icon, iconType, creationDate: new Date(now()).toISOString(), dividendCashAction: 'REINVEST' },
      targets,
    };
    pies.push(pie);
    return pie;
  };
  const createWithPlan = (account: Account, body: CreatePieRequestPayload): StoredPie => {
    const { name, icon, instrumentShares, ...plan } = CreatePieRequestPayloadSchema.parse(body);
    // The shares are checked while the arguments are worked out, before create runs: bad ones
    // leave no pie behind.
    const pie = create(account, { name, icon }, toTargets(instrumentShares));
    if (plan.recurringPayment) startPlan(service, account, pie, plan as SetUpPieAutoInvestPayload);
    return pie;
  };
  service.answer(useCreateCustomPie, ({ account, body }) => answerWith(account, createWithPlan(account, body)));
  service.answer(useCopyInstitutionalPie, ({ account, body }) => {
    // Looked up before the pie is created. The id is then kept on the pie, where editTargets needs
    // it to find the original shares.
    const { id: institutionalPieId } = findReadyMadePie(body.institutionalPieId);
    return answerWith(account, Object.assign(createWithPlan(account, body), { institutionalPieId }));
  });
  service.answer(useDuplicatePie, ({ account, path, body: { name, icon, iconType } }) => {
    // Only the targets are taken over, as a copy. The new pie starts without holdings, plan or
    // link to a ready-made pie.
    const { targets } = findPie(service, account, path.pieId);
    const pie = create(account, { name, icon, iconType: iconType === 'TICKER' ? 'TICKER' : 'ICON' }, { ...targets });
    return answerWith(account, pie);
  });

  // Sets the targets, and notes an edit if any share has really changed. The edit counts as an
  // update when the new targets are exactly those of the original that the pie was copied from.
  function editTargets(pie: StoredPie, after: StoredPie['targets']): void {
    const before = pie.targets;
    pie.targets = after;
    if (getChangedTickers(before, after).length === 0) return;
    const holdings = pie.institutionalPieId ? findReadyMadePie(pie.institutionalPieId).holdings : [];
    // The pie's own reader goes first, if it has one; otherwise the ready-made pie's holdings are
    // used. For a pie with neither, the original is empty.
    const original = pie.readOriginal?.() ?? Object.fromEntries(holdings.map(({ ticker, percent }) => [ticker, percent]));
    // The original is in fractions and the targets are in parts: 0.55 becomes 5500, and only then
    // can the two be compared.
    const wanted = Object.fromEntries(Object.entries(original).map(([ticker, share]) => [ticker, Math.round(share * WholePie)]));
    // Whoever takes over an update has what the original is made of.
    (pie.edits ??= []).push({ at: now(), before, after, isUpdate: getChangedTickers(wanted, after).length === 0 });
  }

  /** One path for all edits: each sends only what it changes. */
  service.answer(useUpdatePieSlices, ({ account, path, body }) => {
    const pie = findPie(service, account, path.pieId);
    // What isn't named here goes into the settings as it is. A field that needs treatment of its
    // own has to be taken out in this line.
    const { instrumentShares, goal, recurringPayment, endDate, ...settings } = body as Partial<SetUpPieAutoInvestPayload & PieSettings> & {
      instrumentShares?: Shares;
    };
    // Only a change of shares needs a free pie; a name or an icon can be changed while orders run.
    if (instrumentShares) {
      ensureIsFree(pie);
      editTargets(pie, toTargets(instrumentShares));
    }
    // A goal that isn't sent stays as it was, while 0 or null clears it. An end date can be
    // replaced here but not removed, as an empty one is skipped.
    Object.assign(pie.settings, settings, endDate && { endDate }, goal !== undefined && { goal: goal || null });
    if (recurringPayment) pie.plan?.change(recurringPayment as SetUpPieAutoInvestPayload['recurringPayment']);
    return answerWith(account, pie);
  });

  // The sign is the direction as the pie sees it: 1 brings shares in, -1 hands them out.
  for (const [endpoint, sign] of [
    [useImportToPie, 1],
    [useExportFromPie, -1],
  ] as const) {
    service.answer(endpoint, ({ account, path, body }) => {
      const pie = findPie(service, account, path.pieId);
      ensureIsFree(pie);
      moveHoldings(service, account, pie, body, sign);
      return answerWith(account, pie);
    });
  }

  // Investing, withdrawing, rebalancing

  const readQuery = (query: URLSearchParams) => ({
    amount: Number(query.get('amount')),
    distribution: (query.get('distributionType') ?? 'BY_TARGETS') as PieDistributionType,
  });
  const asSales = (orders: readonly PieOrderRequest[]) => orders.map((order) => ({ ...order, isSale: true }));
  const asBuys = (orders: readonly Pick<PieOrderRequest, 'ticker' | 'change'>[]) =>
    orders.map((order) => ({ ...order, allShares: false, isSale: false }));
  // The action is an argument, so it has started before this runs. For the special amount just the
  // answer is lost, and the orders go on.
  const answerAction = (amount: number | null, action: PieAction): PieAction => {
    if (amount === AMOUNT_WITHOUT_ANSWER) throw new Refusal(504, undefined);
    return action;
  };

  service.answer(useGetPieInvestOrders, ({ account, path, query }) => {
    const { amount, distribution } = readQuery(query);
    return previewInvest(service, account, findPie(service, account, path.pieId), amount, distribution);
  });
  service.answer(useGetPieInvestOrdersFromSlices, ({ body }) => ({ buys: previewBuys(body.instrumentShares, body.amount) }));
  service.answer(useGetPieInvestLimitsFromSlices, ({ body }) => ({
    instrumentMin: MIN_INSTRUMENT_BUY,
    min: getMinInvestment(body.percent),
  }));

  service.answer(useExecutePieInvest, ({ account, path, body: { amount, orders } }) => {
    const pie = findPie(service, account, path.pieId);
    ensureIsFree(pie);
    const ordered = orders.reduce((sum, { change }) => sum + change, 0);
    // The orders may come to less than the amount but not to a cent more. Comparing the rounded
    // difference forgives floating-point noise in their sum.
    if (!(amount > 0) || round(ordered - amount, 2) > 0 || orders.some(({ change }) => change < MIN_INSTRUMENT_BUY))
      throw refuse('InvalidAmount');
    refuseRestricted(service, account);
    // Cash that lies in the pie is used first. To invest 100 with 30 in the pie, 70 comes from the
    // account; if only 50 is free there, the refusal names 20 as the deposit that is needed.
    const fromAccount = round(Math.max(0, amount - ledger.pieCash(account.id, pie.id)), 2);
    const missing = round(fromAccount - getFree(account), 2);
    if (missing > 0) throw refuse('InsufficientFreeForStocksBuy', { depositAmount: missing });
    // The cash is moved before the action starts, so that the pie holds what its orders are going
    // to spend.
    movePieCash(service, account, pie.id, fromAccount);
    return answerAction(amount, startAction(service, account, pie, { type: 'INVEST', orders: asBuys(orders) }));
  });

  service.answer(useGetPieWithdrawOrders, ({ account, path, query }) => {
    const { amount, distribution } = readQuery(query);
    return previewWithdraw(service, account, findPie(service, account, path.pieId), amount, distribution);
  });
  service.answer(useGetPieWithdrawLimits, () => ({ sellAllThresholdCoef: SELL_ALL_THRESHOLD, instrumentMin: MIN_INSTRUMENT_BUY, min: 1 }));

  service.answer(useExecutePieWithdraw, ({ account, path, body: { all, amount, orders } }) => {
    const pie = findPie(service, account, path.pieId);
    ensureIsFree(pie);
    // The orders are made from what the pie holds now, and those in the request are ignored.
    // Nothing is left behind if the holdings have changed since the preview.
    if (all) {
      const { instruments } = answerWith(account, pie);
      const everything = instruments
        .filter(({ ownedQuantity }) => ownedQuantity > 0)
        .map(({ ticker, result }) => ({ ticker, change: result.priceAvgValue, allShares: true }));
      return startAction(service, account, pie, { type: 'WITHDRAW', orders: asSales(everything), paysOut: 'everything' });
    }
    // Refuses what can't be taken out.
    previewWithdraw(service, account, pie, amount ?? 0, 'BY_TARGETS');
    // Cash in the pie is paid out as far as it goes: with 30 there and 100 asked for, paysOut is
    // 30; with 200 there, it is 100.
    const paysOut = Math.min(ledger.pieCash(account.id, pie.id), amount ?? 0);
    return answerAction(amount, startAction(service, account, pie, { type: 'WITHDRAW', orders: asSales(orders), paysOut }));
  });

  let lastSnapshotId = 0;
  // The orders are remembered here, so a rebalance executes what the customer was shown and not
  // what later prices would give.
  const snapshots = new Map<number, { pie: StoredPie } & ReturnType<typeof previewRebalance>>();
  service.answer(useGetPieRebalanceSnapshot, ({ account, path }) => {
    const pie = findPie(service, account, path.pieId);
    const orders = previewRebalance(service, account, pie);
    const id = ++lastSnapshotId;
    snapshots.set(id, { pie, ...orders });
    return { id, ...orders };
  });
  service.answer(useRebalancePie, ({ account, path }) => {
    const pie = findPie(service, account, path.pieId);
    const snapshot = snapshots.get(Number(path.snapshotId));
    // Covers an unknown or used id as well as a snapshot of another pie, because undefined isn't
    // this pie either.
    if (snapshot?.pie !== pie) throw new Refusal(404, { code: 'SnapshotNotFound' });
    // Restrictions are about buying, so a rebalance that just sells goes through without this
    // check.
    if (snapshot.buys.length > 0) refuseRestricted(service, account);
    // Sales stand before purchases in the list of orders.
    const orders = [...asSales(snapshot.sells), ...asBuys(snapshot.buys)];
    // If this throws, the snapshot is not yet deleted and the client can try it again.
    const action = startAction(service, account, pie, { type: 'REBALANCE', orders });
    // Each is executed once.
    snapshots.delete(Number(path.snapshotId));
    return action;
  });

  service.answer(useGetPieActionReview, ({ account, body: { valueOrders, quantityOrders } }) => {
    const charges = [...valueOrders, ...quantityOrders].map(({ ticker, ...amount }) => {
      // A negative value or quantity marks a sale.
      const sign = ('value' in amount ? amount.value : amount.quantity) < 0 ? -1 : 1;
      return { sign, ...price(service, account, ticker, amount) };
    });
    // Costs of the same name are added up over all the orders, and rounded at each step so that
    // the sums stay in whole cents.
    const costs: { [name: string]: number } = {};
    for (const charge of charges) {
      for (const [name, cost] of Object.entries(charge.costs)) costs[name] = round((costs[name] ?? 0) + cost, 2);
    }
    // The value of the shares is a plain sum, but the total is the net of both directions: a
    // purchase with a total of 40 and a sale with one of 100 give 60.
    return {
      sharesValue: sum(charges.map(({ sharesValue }) => sharesValue)),
      total: Math.abs(sum(charges.map(({ sign, total }) => sign * total))),
      costs,
    };
  });

  // What runs

  service.answer(useGetPieActionOrders, ({ account, path }) => {
    const { action } = findPie(service, account, path.pieId);
    // Only the action that the pie holds at present can be asked for; an earlier one, or none at
    // all, ends in a 404.
    if (action?.record.id !== Number(path.actionId)) throw new Refusal(404, { code: 'ActionNotFound' });
    return action.orders;
  });
  service.answer(cancelPieAction, ({ account, path }) => {
    const pie = findPie(service, account, path.pieId);
    // Another action's id cancels nothing and is no error: the client gets the present state,
    // which is what it needs if the action ended in the meantime.
    if (pie.action?.record.id === Number(path.actionId)) cancelAction(service, account, pie);
    const { action = null, balanceState } = answerWith(account, pie);
    return { bucketActionStats: action, balanceState };
  });
  service.answer(useCancelPieActionOrder, ({ account, path }) =>
    cancelActionOrder(service, account, findPie(service, account, path.pieId), Number(path.orderId)),
  );

  // Plans

  service.answer(useGetPieAutoInvestLimitsFromSlices, ({ body }) => {
    const min = getMinInvestment(body.percent);
    return { initialMin: min, initialMax: 20_000, recurringMin: min, minInvestment: min };
  });
  service.answer(useSetUpPieAutoInvest, ({ account, path, body }) => {
    const pie = findPie(service, account, path.pieId);
    startPlan(service, account, pie, body);
    return answerWith(account, pie);
  });
  // Without a plan, pausing and resuming do nothing and still succeed.
  service.answer(usePausePieAutoInvest, ({ account, path }) => findPie(service, account, path.pieId).plan?.pause());
  service.answer(useResumePieAutoInvest, ({ account, path }) => findPie(service, account, path.pieId).plan?.resume());
  service.answer(usePieInitialDepositUsingAccountCash, ({ account, path }): z.input<typeof PaymentResponseSchema> => {
    const pie = findUnpaidPie(service, account, path.pieId);
    const { initialInvestment = 0 } = pie.settings;
    // Too little cash is an answer here, not an error, so the client can treat it like a refused
    // card.
    if (initialInvestment > getFree(account)) return { resultCode: 'Refused', refusalReason: 'NOT_ENOUGH_BALANCE' };
    payFirstDeposit(service, account, pie, OwnMoney.accountCash);
    return { resultCode: 'Authorised', storedPaymentMethodId: OwnMoney.accountCash, providerId: OWN_MONEY_PROVIDER };
  });

  // Figures

  service.answer(useGetAnnualAverageReturnRates, ({ body }) =>
    body.tickers.filter(getListing).map((ticker) => ({ ticker, value: getAnnualReturn(ticker) })),
  );

  service.answer(useGetPiePerformanceChartSnapshots, ({ account, path, query, body }) => {
    const pie = findPie(service, account, path.pieId);
    const period = query.get('period') as PerformanceChartInterval;
    // The line begins with the first money, not with nothing.
    const opened = ledger.entries(account.id).find(({ pieId }) => pieId === pie.id)?.at ?? new Date(pie.settings.creationDate).getTime();
    const times = getSnapshotTimes(period, opened, now());
    // Each point of the chart is worked out as if it were that moment: a new ledger gets the
    // entries up to then, the market is asked for prices of then, and showPie does the rest. The
    // real ledger is just read. The work grows with points times entries, as each point starts
    // from nothing.
    const snapshots = times.map((time) => {
      const past = createLedger();
      for (const entry of ledger.entries(account.id)) if (entry.at <= time) past.write(entry);
      // The time comes after the caller's own options, so that it wins over any time among them.
      const then: typeof market = { ...market, getPrice: (ticker, hours) => market.getPrice(ticker, { ...hours, time }) };
      const { result } = showPie({ ...service, ledger: past, market: then }, account, pie);
      const netDeposit = round(result.cash + result.priceAvgInvestedValue, 2);
      // What the first purchase costs belongs to the result since the beginning.
      const isBeginning = time <= opened;
      return {
        time: new Date(time).toISOString(),
        totalValue: isBeginning ? netDeposit : round(result.cash + result.priceAvgValue, 2),
        netDeposit,
        result: isBeginning ? 0 : result.priceAvgResult,
      };
    });
    // As the result beside it: since the period began.
    const before = snapshots[0]?.result ?? 0;
    // Results are counted from the first point. If that one had 10, a result of 25 on 300 invested
    // gives 15 / 300 = 0.05. With nothing invested it is 0, which avoids a division by zero.
    const getCoef = (result: number, invested: number) => (invested > 0 ? round((result - before) / invested, 4) : 0);
    // The live figure is measured from the same starting point as the line, with the result and
    // the investment that the client sends.
    return {
      snapshots: snapshots.map((snapshot) => ({ ...snapshot, resultCoef: getCoef(snapshot.result, snapshot.netDeposit) })),
      liveResultCoef: getCoef(body.priceAvgResult, body.priceAvgInvestedValue),
    };
  });
}

/** Shares change hands at what they have cost, between what is held by hand and the pie. */
function moveHoldings(service: Service, account: Account, pie: StoredPie, items: PieImportExportPayload, direction: 1 | -1): void {
  const { ledger, now } = service;
  // The items have to describe the whole pie as it will be, including those whose quantity stays
  // the same. Shares that don't add up are refused before the ledger is touched.
  const targets = toTargets(Object.fromEntries(items.map(({ ticker, share }) => [ticker, share])));
  // Shares held by hand are those without a pie id, so undefined is one side of each move.
  const [from, to] = direction === 1 ? [undefined, pie.id] : [pie.id, undefined];
  // All the moves are worked out before the first is written. If one item is refused, none is
  // moved.
  const moves = items.flatMap(({ ticker, quantityChange, allShares }) => {
    const parts = ledger.holdings(account.id).flatMap((holding) => holding.parts);
    const held = parts.find((part) => part.ticker === ticker && part.pieId === from);
    // An export sends negative changes, and the direction makes them positive: -5 * -1 is 5. A
    // change that points the wrong way comes out negative and is refused below.
    const quantity = allShares ? (held?.quantity ?? 0) : quantityChange * direction;
    if (quantity === 0) return [];
    // An order may have been promised some of them, or they were a gift.
    const movable = direction === 1 ? getSellable(service, account, ticker) : held?.quantity;
    if (!held || quantity < 0 || quantity > (movable ?? 0)) throw refuse('SellingEquityNotOwned');
    // The cost is what the rest no longer accounts for. If 10 shares cost 100 and getCostLeft
    // gives 60 for the remaining 6, the 4 that move take 40 along, and no cent is lost between the
    // two sides.
    return [{ ticker, quantity, price: held.averagePrice, cost: held.cost - getCostLeft(held, held.quantity - quantity) }];
  });
  // Each move is a pair of entries with opposite quantity and cost. Their cents are 0 because no
  // money changes hands, and together they leave the account's total holding as it was.
  for (const { quantity, cost, ...move } of moves) {
    const entry = { ...move, accountId: account.id, at: now(), kind: 'pie', currency: account.currencyCode, cents: 0 } as const;
    ledger.write({ ...entry, quantity: -quantity, cost: -cost, pieId: from });
    ledger.write({ ...entry, quantity, cost, pieId: to });
  }
  // Set last, when the shares are where the new targets expect them.
  pie.targets = targets;
}
