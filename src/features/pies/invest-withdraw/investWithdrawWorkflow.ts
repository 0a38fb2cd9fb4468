import type { PayloadAction } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { all, call, cancel, fork, pause, put, race, select, take, underLoader } from '@/core/centralStore/effects';
import { getOpenPieInvestWithdrawLoader, pieInvestWithdrawFetchOrdersLoader } from '@/core/centralStore/loaders';
import type { PieId } from '@/core/schemas/pies';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { ok } from '@/core/util/result';
import { awaitBriefly } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { ensureIsCustomerReadyToTrade } from '@/store/onboarding/readyToTrade';
import { fetchPie } from '../fetchPies';
import { ensurePieActionIsComplete } from '../pieActions';
import { calculatePieTotalValue } from '../pieFacts';
import { fetchPieMinInvestmentFromSlices } from '../pieInvestmentLimits';
import { useGetPieInvestOrders, useGetPieWithdrawLimits, useGetPieWithdrawOrders } from '../pieOrderEndpoints';
import { piesSlice } from '../piesSlice';
import { getPie, getPieHoldings, getPieInstitutionalPieId } from '../pieStore';
import { findTradedSlices, generateOrdersForCustomDistribution } from './customDistribution';
import { pieInvestWithdrawScreen } from './pieInvestWithdrawScreen';
import {
  type OpenPieInvestWithdraw,
  type PieInvestWithdrawMode,
  getOrdersKey,
  selectPieInvestWithdraw,
  pieInvestWithdrawSlice,
  roundPieInvestWithdrawAmount,
} from './pieInvestWithdrawSlice';
import { getIsPieOrderWithdrawAll } from './pieWithdrawal';

const { actions } = pieInvestWithdrawSlice;

/** While somebody types or slides. */
const FETCH_DELAY = 250;

type Opening = PayloadAction<{ pieId: PieId; sourceUI: string }>;

/** The whole life of the screen: whatever it starts ends with it. */
export function* onOpenPieInvestWithdraw({ type, payload: { pieId, sourceUI } }: Opening) {
  const mode = type === piesSlice.actions.openInvest.type ? 'invest' : 'withdraw';
  if (mode === 'invest' && !ensureIsCustomerReadyToTrade('pies')) return;
  const opening = yield* underLoader(getOpenPieInvestWithdrawLoader(pieId, mode), () =>
    call(async () => {
      // Here, since a press that comes while the screen itself loads begins anew, and leaves it empty.
      const code = import('./PieInvestWithdrawScreenContent').catch(() => {});
      // A menu that was pressed has closed, and shows no loader.
      const [prepared] = await coverWhileSlow(Promise.all([prepare(mode, pieId, sourceUI), code]));
      return prepared;
    }),
  );
  // Who has left by then isn't told: it ends with the workflow.
  if (opening?.ok === false) return opening.error.handle();
  if (!opening) return;
  yield* put(actions.open(opening.data));
  try {
    yield* race({
      isClosed: call(() => pieInvestWithdrawScreen.openAndWait({ pieId }, { strategy: 'modal' })),
      work: all([followInputs()]),
    });
  } finally {
    close();
    // Another pie's was opened over it, as from a message: that takes its place.
    pieInvestWithdrawScreen.closeAllModals();
  }
}

function close(): void {
  dispatch(piesSlice.actions.setIsBecomingReadyToTradeThroughPie(false));
  const state = getReduxState(selectPieInvestWithdraw);
  if (!state.open) return;
  const { mode, pieId } = state;
  AmplitudeLogger.logEvent(`pie-${mode}-close`, { pieId, institutionalPieId: getPieInstitutionalPieId(pieId) });
  dispatch(actions.closed());
}

/** With the limits of now. Nothing when the customer was told why it can't be opened. */
async function prepare(mode: PieInvestWithdrawMode, pieId: PieId, sourceUI: string) {
  // Another device may have changed what it is made of, or be busy with it.
  const fetching = getPie(pieId) ? awaitBriefly(fetchPie(pieId, true)) : fetchPie(pieId);
  if (mode === 'invest' && !(await continuePress(ensureAccountHasUnrestrictedTrading()))) return undefined;
  const fetched = await continuePress(fetching);
  const pie = getPie(pieId);
  if (fetched?.ok === false && (!pie || fetched.error.type === 'PieNotFound')) return fetched;
  if (!pie || !ensurePieActionIsComplete(pieId)) return undefined;
  void fetchInstrumentsByTickers(pie.instruments.map(({ ticker }) => ticker));
  const { autoInvestDistributionType: planned } = pie.settings;
  const common = {
    ...{ mode, pieId, sourceUI },
    // A way that only newer versions know has no name here, and can't be asked for.
    distributionType: planned && planned !== 'UNKNOWN' ? planned : ('SELF_BALANCING' as const),
    tickers: findTradedSlices(pie.instruments, mode).map(({ ticker }) => ticker),
  };
  if (mode === 'invest') {
    const limits = await fetchPieMinInvestmentFromSlices(pie.instruments);
    if (limits?.ok === false) return limits;
    return ok({ ...common, minInstrumentTradeValue: limits?.data.instrumentMin ?? 0, minAmount: limits?.data.min ?? 0 });
  }
  const limits = await useGetPieWithdrawLimits.execute({ path: { pieId } });
  if (!limits.ok) return limits;
  const { instrumentMin, min, withdrawAllThresholdCoef } = limits.data;
  return ok({
    ...common,
    ...{ minInstrumentTradeValue: instrumentMin, minAmount: min, withdrawAllThresholdCoef },
    maxAmount: roundPieInvestWithdrawAmount(calculatePieTotalValue(pie)),
  });
}

/** Each change leads to the orders of what is asked for now, and to no others. */
function* followInputs() {
  let running: Task | undefined;
  for (;;) {
    const action = yield* take(
      actions.setAmount,
      actions.setWithdrawAll,
      actions.setDistributionType,
      actions.setOrderChange,
      actions.fetchOrders,
    );
    if (running) yield* cancel(running);
    running = yield* fork(makeOrders, action.type === actions.fetchOrders.type);
  }
}

function* makeOrders(isRetry: boolean) {
  const state = yield* select(selectPieInvestWithdraw);
  if (!state.open) return;
  if (state.distributionType === 'CUSTOM' && !state.withdrawAll) return yield* makeCustomOrders();
  if (state.ordersKey === getOrdersKey(state) && !state.fetchFailed) return;
  // Nobody types "all of it", and while prices move its amount would be outdated again after each pause.
  yield* pause(isRetry || state.withdrawAll ? 0 : FETCH_DELAY);
  // All of it may be worth something else since the amount was chosen: that would be refused, or less than what is sold.
  const isOutdated = state.withdrawAll && state.amount !== getTotalValue(state);
  if (isOutdated || getSellsEverything(state)) return yield* put(actions.setWithdrawAll(getTotalValue(state)));
  const holdings = getPieHoldings(state.pieId);
  yield* underLoader(pieInvestWithdrawFetchOrdersLoader, function* () {
    const result = yield* call(state.mode === 'invest' ? fetchInvestOrders : fetchWithdrawOrders, state);
    if (result) yield* put(actions.setOrders({ ...result, holdings }));
    if (state.fetchFailed !== !result) yield* put(actions.setFetchFailed(!result));
  });
}

const getPieCash = ({ pieId }: OpenPieInvestWithdraw): number => getPie(pieId)?.result.cash ?? 0;

function getTotalValue({ pieId, maxAmount = 0 }: OpenPieInvestWithdraw): number {
  const pie = getPie(pieId);
  return pie ? roundPieInvestWithdrawAmount(calculatePieTotalValue(pie)) : maxAmount;
}

/** So little would be left that the customer sees all of it go. */
function getSellsEverything(state: OpenPieInvestWithdraw): boolean {
  const { mode, amount, withdrawAll, withdrawAllThresholdCoef, maxAmount } = state;
  if (mode === 'invest' || withdrawAll || withdrawAllThresholdCoef === undefined || maxAmount === undefined || amount > maxAmount)
    return false;
  // It may be worth much more by now than when this opened: what was nearly all then isn't any more.
  const now = { pieCash: getPieCash(state), maxAmount: getTotalValue(state) };
  return amount > 0 && getIsPieOrderWithdrawAll({ amount, withdrawAllThresholdCoef, ...now });
}

async function fetchInvestOrders({ pieId, amount, distributionType }: OpenPieInvestWithdraw) {
  if (amount === 0) return { orders: [], usedPieCash: 0 };
  const query = { distributionType, amount: roundPieInvestWithdrawAmount(amount) };
  const result = await useGetPieInvestOrders.execute({ path: { pieId }, query });
  return result.ok ? { orders: result.data.buys, usedPieCash: result.data.usedBucketCash } : undefined;
}

async function fetchWithdrawOrders(state: OpenPieInvestWithdraw) {
  const { pieId, amount, distributionType } = state;
  // Refused, it would look like a failure that another try may mend.
  if (amount < state.minAmount || amount > (state.maxAmount ?? Infinity)) return { orders: [], usedPieCash: 0 };
  const result = await useGetPieWithdrawOrders.execute({ path: { pieId }, query: { distributionType, amount } });
  if (!result.ok) return undefined;
  return { orders: result.data.sells.filter(({ change }) => change !== 0), usedPieCash: result.data.usedBucketCash };
}

/** The customer says what each slice gets: nobody has to be asked. */
function* makeCustomOrders() {
  const state = yield* select(selectPieInvestWithdraw);
  if (!state.open) return;
  if (getSellsEverything(state)) return yield* put(actions.setWithdrawAll(getTotalValue(state)));
  const cash = Math.min(getPieCash(state), state.amount);
  yield* put(actions.setOrders(generateOrdersForCustomDistribution(state, cash, getPie(state.pieId)?.instruments ?? [])));
  if (state.fetchFailed) yield* put(actions.setFetchFailed(false));
}
