import { weakMapMemoize } from '@reduxjs/toolkit';
import { replaceEqualDeep } from '@tanstack/query-core';
import { produce } from 'immer';
import type { Pie, PieId, PieSlice, PieUpdate } from '@/core/schemas/pies';
import { type RecurringInterval, RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { createListeners } from '@/core/util/createListeners';
import { useValueDidUpdate } from '@/core/util/hooks';
import { createMovingAccountStore, createReader, useDerived } from '@/core/util/stores';
import { useToday } from '@/core/util/timers';
import { getAccountId, useAccountType } from '@/store/customer/customer';
import { useIntents } from '@/store/intents/intentRecords';
import { rememberWhetherAccountHasPies } from './hasPiesCache';
import {
  calculatePieNetDeposit,
  calculatePieTotalValue,
  checkPieForInstrumentIssues,
  extractIsInstitutionalPie,
  extractIsPieActionInProgress,
  extractIsPieAutoInvestActive,
  extractPieActionId,
  extractPieDividendCashAction,
  extractPieIcon,
  extractPieIconType,
  extractPieInstitutionalPieId,
  extractPieName,
  extractPieRecurringPayment,
  extractPieSlices,
  getHasPlanBeenPaid,
  isSliceNotRemovedFromPie,
} from './pieFacts';

type State = {
  /** Of the current account. */
  piesById: ReadonlyMap<PieId, Pie>;
  /** A pie that isn't among them doesn't exist. */
  hasFetchedAllPies: boolean;
};
type Id = PieId | null | undefined;
export type PieSliceWithPercents = Pick<PieSlice, 'ticker' | 'expectedShare' | 'currentShare'>;

export const usePiesStore = createMovingAccountStore<State>(() => ({ piesById: new Map(), hasFetchedAllPies: false }));
const { getState, setState } = usePiesStore;

const allPiesListeners = createListeners<(pies: readonly Pie[]) => void>('All pies');
/** After every answer with all of them. Gives what ends it. */
export const onAllPiesFetched = allPiesListeners.add;

let changes = 0;
const lastChangeById = new Map<PieId, number>();
/** Rises with each change of a pie: an answer that was asked for before doesn't know it. */
export const getPieChanges = (): number => changes;
const noteChange = (pieId: PieId): void => void lastChangeById.set(pieId, ++changes);

/** What didn't change keeps its identity, so that only what did draws again. */
function change(edit: (pies: Map<PieId, Pie>) => void): void {
  const piesById = new Map(getState().piesById);
  edit(piesById);
  setState({ piesById });
}

const listPies = weakMapMemoize((piesById: State['piesById']): readonly Pie[] => [...piesById.values()]);

export const PiesActions = {
  /** Pies that have changed since the answer was asked for stay as they are now: made, or gone. */
  setAllPies(pies: readonly Pie[], askedAt = changes): void {
    const { piesById } = getState();
    const isNewer = ({ id }: Pie) => (lastChangeById.get(id) ?? 0) > askedAt;
    const next = new Map(pies.filter((pie) => !isNewer(pie)).map((pie) => [pie.id, replaceEqualDeep(piesById.get(pie.id), pie)]));
    for (const pie of piesById.values()) if (isNewer(pie)) next.set(pie.id, pie);
    setState({ piesById: next, hasFetchedAllPies: true });
    const all = listPies(next);
    rememberWhetherAccountHasPies(all.length > 0);
    allPiesListeners.run(all);
  },
  /** A new one, or the whole record as the service has it now, unless it has changed since that was asked for. */
  setPie(pie: Pie, askedAt = changes): void {
    if ((lastChangeById.get(pie.id) ?? 0) > askedAt) return;
    noteChange(pie.id);
    change((pies) => pies.set(pie.id, replaceEqualDeep(pies.get(pie.id), pie)));
  },
  /** Takes the fields to replace, or a function that edits the pie in place. A pie that isn't there stays away. */
  updatePie(pieId: PieId, edit: Partial<Pie> | ((pie: Pie) => void)): void {
    const pie = getState().piesById.get(pieId);
    if (!pie) return;
    noteChange(pieId);
    const next = typeof edit === 'function' ? produce(pie, (draft) => void edit(draft as Pie)) : replaceEqualDeep(pie, { ...pie, ...edit });
    if (next !== pie) change((pies) => pies.set(pieId, next));
  },
  /** News of the portfolio room. Pies that aren't there may be the previous account's. */
  updatePies(updates: readonly PieUpdate[]): void {
    const { piesById } = getState();
    const changed = updates.flatMap(({ instruments, ...update }) => {
      const pie = piesById.get(update.id);
      const next = pie && replaceEqualDeep(pie, { ...pie, ...update, ...(instruments && { instruments }) });
      return next && next !== pie ? [next] : [];
    });
    if (changed.length > 0) change((pies) => changed.forEach((pie) => pies.set(pie.id, pie)));
  },
  removePie(pieId: PieId): void {
    noteChange(pieId);
    change((pies) => pies.delete(pieId));
  },
};

export const resetPiesStore = (): void => setState(usePiesStore.getInitialState(), true);

const read = createReader(usePiesStore);

export const [getHasFetchedAllPies, useHasFetchedAllPies] = read(({ hasFetchedAllPies }) => hasFetchedAllPies);
export const [getPiesCount, usePiesCount] = read(({ piesById }) => piesById.size);
export const [, useHasPies] = read(({ piesById }) => piesById.size > 0);

const toSortKey = ({ settings }: Pie): string => settings.name.toLowerCase();
const sortPies = weakMapMemoize((piesById: State['piesById']) =>
  listPies(piesById).toSorted((a, b) => (toSortKey(a) < toSortKey(b) ? -1 : toSortKey(a) > toSortKey(b) ? 1 : 0)),
);
export const [getAllPies] = read(({ piesById }) => listPies(piesById));
/** By name. */
export const [getAllPiesSorted, useAllPiesSorted] = read(({ piesById }) => sortPies(piesById));

const find = ({ piesById }: State, pieId: Id): Pie | undefined => (pieId == null ? undefined : piesById.get(pieId));

/** A getter and a hook of what a function reads from a pie, or makes of its absence. */
const readPie = <Value>(extract: (pie: Pie | undefined) => Value) => read((state, pieId: Id) => extract(find(state, pieId)));
const ofPie =
  <Value>(extract: (pie: Pie) => Value) =>
  (pie: Pie | undefined): Value | undefined =>
    pie && extract(pie);

export const [getPie, usePie] = readPie((pie) => pie);
export const [getHasPie, useHasPie] = readPie((pie) => pie !== undefined);
export const [getPieName, usePieName] = readPie(extractPieName);
export const [, usePieIcon] = readPie(extractPieIcon);
export const [, usePieIconType] = readPie(extractPieIconType);
export const [getPieHoldings, usePieHoldings] = readPie(extractPieSlices);
export const [getPieInstitutionalPieId, usePieInstitutionalPieId] = readPie(extractPieInstitutionalPieId);
export const [getIsInstitutionalPie, useIsInstitutionalPie] = readPie(extractIsInstitutionalPie);
export const [getPieRecurringPayment, usePieRecurringPayment] = readPie(extractPieRecurringPayment);
export const [getIsPieAutoInvestActive, useIsPieAutoInvestActive] = readPie(extractIsPieAutoInvestActive);
const [, usePieFirstDeposit] = readPie((pie) => pie?.settings.initialInvestment);
const [, usePiePlanEndDate] = readPie((pie) => pie?.settings.endDate);
/** @public */
export const [, usePieRecurringPaymentLastPaymentId] = readPie((pie) => extractPieRecurringPayment(pie)?.lastPaymentId ?? undefined);
/** What its plan pays in each time. */
export const [, usePieAutoInvestAmount] = readPie((pie) => extractPieRecurringPayment(pie)?.amount);
export const [, useHasPieInstrumentsIssues] = readPie(checkPieForInstrumentIssues);
export const [getIsPieActionInProgress, useIsPieActionInProgress] = readPie(extractIsPieActionInProgress);
export const [getPieActionId, usePieActionId] = readPie(extractPieActionId);
/** @public */
export const [getPieActionType, usePieActionType] = readPie((pie) => pie?.action?.type);
export const [, usePieDividendCashAction] = readPie(extractPieDividendCashAction);

/** The pie's money figures as they are now. */
export const [, usePieResult] = readPie((pie) => pie?.result);
export const [, usePiePriceAvgResult] = readPie((pie) => pie?.result.priceAvgResult);
/** A fraction. @public */
export const [, usePieResultCoef] = readPie((pie) => pie?.result.priceAvgResultCoef);
export const [, usePieTotalValue] = readPie(ofPie(calculatePieTotalValue));
export const [, usePieNetDeposit] = readPie(ofPie(calculatePieNetDeposit));
export const usePieAppreciationResult = usePiePriceAvgResult;
/** Shares that can be sold. */
export const [, useHasPieValue] = readPie((pie) => (pie?.result.priceAvgValue ?? 0) > 0);

export const getPieHoldingsWithoutRemoved = (pieId: Id) => getPieHoldings(pieId)?.filter(isSliceNotRemovedFromPie);

/** Enough to draw the pie: a price that moves draws it again only when a share does. */
export const usePieSlicesWithPercentsOnly = (pieId: Id): readonly PieSliceWithPercents[] =>
  useDerived(usePiesStore, (state) =>
    (find(state, pieId)?.instruments ?? []).map(({ ticker, expectedShare, currentShare }) => ({ ticker, expectedShare, currentShare })),
  );

/** How often its plan pays in. */
export const usePieRecurringInterval = (pieId: Id): RecurringInterval | undefined =>
  useDerived(usePiesStore, (state) => {
    const payment = extractPieRecurringPayment(find(state, pieId));
    return payment && RecurringIntervalBaseSchema.parse(payment);
  });

/** Nothing is paid in after its last day, however active it is, nor when its next payment would come later. */
export function useIsPiePlanRunning(pieId: Id): boolean {
  const [today, endDate, next] = [useToday(), usePiePlanEndDate(pieId), usePieRecurringPayment(pieId)?.nextExecutionDate];
  return useIsPieAutoInvestActive(pieId) && (!endDate || (today <= endDate && (next ?? today) <= endDate));
}

/** Its plan's first deposit. Only once that has arrived does the service name what pays the plan. */
export function usePieDepositOnItsWay(pieId: Id): number | undefined {
  const [payment, amount] = [usePieRecurringPayment(pieId), usePieFirstDeposit(pieId)];
  const isOnItsWay = useIntents((intents) =>
    intents.some(({ kind, subject, state }) => kind === 'pie-initial-deposit' && subject === String(pieId) && state === 'on-its-way'),
  );
  return isOnItsWay && payment && !getHasPlanBeenPaid(payment) ? amount : undefined;
}

/** A practice account's plan needs none. */
export function usePieHasMissingPaymentMethod(pieId: Id): boolean {
  const payment = usePieRecurringPayment(pieId);
  const isOnItsWay = usePieDepositOnItsWay(pieId) !== undefined;
  return useAccountType() !== 'DEMO' && !!payment && !payment.paymentMethodId && !isOnItsWay;
}

/** Remembers for the next start whether there is a list of pies to make room for. */
export function useUpdateShouldHavePies(): void {
  useValueDidUpdate(useHasPies(), (hasPies) => {
    // An emptied store says nothing of the account that comes next.
    if (getAccountId() !== undefined && (hasPies || getHasFetchedAllPies())) rememberWhetherAccountHasPies(hasPies);
  });
}
