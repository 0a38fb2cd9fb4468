import { replaceEqualDeep } from '@tanstack/query-core';
import type { MaritalStatus, TaxExemptionData } from '@/core/schemas/tax';
import { getToday } from '@/core/util/calendarDate';
import { createAccountStore } from '@/core/util/stores';
import type { TaxExemptionOrder } from '../taxExemptionEndpoints';

export const MaximumSingleExemptionAmount = 1000;
/** Of a couple. */
export const MaximumJoinedExemptionAmount = 2000;

export type SpouseDetails = NonNullable<TaxExemptionData['spouseDetails']>;

/** The order for one year, as the customer is changing it. */
export type TaxExemptionState = {
  taxYear: string;
  /** As the service has them. */
  exemptionByYear: Readonly<Record<string, TaxExemptionData>>;
  editable: boolean;
  maritalStatus: MaritalStatus;
  /** The most that the order may be for. */
  exemptionLimit: number;
  currentExemptionLimit: number;
  autoRenew: boolean;
  /** False for a year without an order, where there are others. */
  isExemptionSetUp: boolean;
  usedExemption?: number;
  spouseDetails?: SpouseDetails;
  exemptionId?: number;
  /** It was sent, and no answer came. */
  isInDoubt: boolean;
};

export type TaxExemptionChange =
  /** The screen opens: what was left there unsaved is gone. */
  | { type: 'opened'; taxYear: string }
  | { type: 'loaded'; exemptionByYear: TaxExemptionState['exemptionByYear']; hasExemption?: boolean }
  | { type: 'year'; taxYear: string; hasExemption?: boolean }
  | { type: 'maritalStatus'; maritalStatus: MaritalStatus }
  | { type: 'amount'; amount: number }
  | { type: 'autoRenew'; autoRenew: boolean }
  | { type: 'spouse'; spouseDetails: SpouseDetails }
  | { type: 'unanswered' }
  | { type: 'sent'; order: TaxExemptionOrder };

export const createTaxExemption = (taxYear: string): TaxExemptionState => ({
  taxYear,
  exemptionByYear: {},
  editable: true,
  maritalStatus: 'SINGLE',
  exemptionLimit: MaximumSingleExemptionAmount,
  currentExemptionLimit: MaximumSingleExemptionAmount,
  autoRenew: true,
  isExemptionSetUp: true,
  isInDoubt: false,
});

/** A year that the service doesn't list leaves all as it is. */
function showYear(state: TaxExemptionState, taxYear: string, hasExemption = false): TaxExemptionState {
  const record = state.exemptionByYear[taxYear];
  if (!record) return state;
  const { currentExemptionLimit, exemptionLimit, editable } = record;
  return {
    ...createTaxExemption(taxYear),
    ...record,
    exemptionByYear: state.exemptionByYear,
    isInDoubt: state.isInDoubt,
    // A closed year without an order had none, and not the most that is allowed.
    currentExemptionLimit: currentExemptionLimit ?? (editable ? exemptionLimit : 0),
    isExemptionSetUp: !(hasExemption && editable && currentExemptionLimit === undefined),
  };
}

export const getTaxYears = ({ exemptionByYear, taxYear }: TaxExemptionState): string[] => {
  const years = Object.keys(exemptionByYear);
  return years.length > 0 ? years.toSorted((a, b) => Number(a) - Number(b)) : [taxYear];
};

/** Year, status, maximum and amount hang together: all of their changes are made here. */
export function reduceTaxExemption(state: TaxExemptionState, change: TaxExemptionChange): TaxExemptionState {
  switch (change.type) {
    case 'opened':
      return { ...state, taxYear: change.taxYear, isInDoubt: false };
    case 'loaded': {
      const next = { ...state, exemptionByYear: change.exemptionByYear };
      // Whoever waits to hear what became of an order keeps what they sent.
      if (state.isInDoubt) return next;
      const taxYear = change.exemptionByYear[state.taxYear] ? state.taxYear : getTaxYears(next).at(-1)!;
      return showYear(next, taxYear, change.hasExemption);
    }
    case 'year':
      return showYear(state, change.taxYear, change.hasExemption);
    case 'maritalStatus': {
      const { maritalStatus } = change;
      const record = state.exemptionByYear[state.taxYear];
      const known = record?.exemptionLimit ?? MaximumSingleExemptionAmount;
      // With an order for two, the service tells what the two may have.
      const isOfCouple = record?.maritalStatus === 'MARRIED' && known === MaximumJoinedExemptionAmount;
      const exemptionLimit =
        maritalStatus === 'MARRIED'
          ? MaximumJoinedExemptionAmount
          : isOfCouple || known === MaximumSingleExemptionAmount
            ? MaximumSingleExemptionAmount
            : state.exemptionLimit;
      return { ...state, maritalStatus, exemptionLimit, spouseDetails: undefined };
    }
    case 'amount':
      return { ...state, currentExemptionLimit: change.amount };
    case 'autoRenew':
      return { ...state, autoRenew: change.autoRenew };
    case 'spouse':
      // The year or the status may have changed while the tax number was checked.
      return state.maritalStatus === 'MARRIED' ? { ...state, spouseDetails: change.spouseDetails } : state;
    case 'unanswered':
      return { ...state, isInDoubt: true };
    case 'sent': {
      const { year, ...order } = change.order;
      const { exemptionLimit, editable } = state;
      const record = { exemptionLimit, editable, ...state.exemptionByYear[year], ...order };
      return { ...state, isInDoubt: false, isExemptionSetUp: true, exemptionByYear: { ...state.exemptionByYear, [year]: record } };
    }
  }
}

export const getPresentTaxYear = (): string => getToday().slice(0, 4);

export const useTaxExemptionStore = createAccountStore<TaxExemptionState>(() => createTaxExemption(getPresentTaxYear()));

export const changeTaxExemption = (change: TaxExemptionChange): void =>
  useTaxExemptionStore.setState((state) => reduceTaxExemption(state, change), true);

export const toTaxExemptionOrder = (state: TaxExemptionState): TaxExemptionOrder => ({
  exemptionId: state.exemptionId,
  year: state.taxYear,
  autoRenew: state.autoRenew,
  currentExemptionLimit: state.currentExemptionLimit,
  maritalStatus: state.maritalStatus,
  spouseDetails: state.spouseDetails,
});

/** Whether the service has just this order. */
export function isTaxExemptionKept(
  order: TaxExemptionOrder | (TaxExemptionData & { year: string }),
  exemptionByYear: TaxExemptionState['exemptionByYear'],
): boolean {
  const record = exemptionByYear[order.year];
  if (record?.currentExemptionLimit === undefined) return false;
  const pick = ({ autoRenew, currentExemptionLimit, maritalStatus, spouseDetails }: TaxExemptionOrder | TaxExemptionData) => ({
    autoRenew,
    currentExemptionLimit,
    maritalStatus,
    spouseDetails,
  });
  const kept = pick(record);
  return replaceEqualDeep(kept, pick(order)) === kept;
}

/** For a year without an order it takes the switch. */
export function isTaxExemptionChanged(state: TaxExemptionState, isEnabledForTheYear: boolean): boolean {
  if (!state.editable) return false;
  if (!state.isExemptionSetUp) return isEnabledForTheYear;
  const record = state.exemptionByYear[state.taxYear];
  const { exemptionLimit } = record ?? createTaxExemption(state.taxYear);
  const saved = { ...createTaxExemption(state.taxYear), currentExemptionLimit: exemptionLimit, ...record };
  return !isTaxExemptionKept(toTaxExemptionOrder(state), { [state.taxYear]: saved });
}

export type TaxExemptionProblem = { type: 'max' | 'min'; amount: number } | { type: 'spouse' };

/** The first thing that keeps it from being sent. */
export function getTaxExemptionProblem(state: TaxExemptionState): TaxExemptionProblem | undefined {
  const { currentExemptionLimit: amount, exemptionLimit, usedExemption = 1, maritalStatus, spouseDetails } = state;
  if (amount > exemptionLimit) return { type: 'max', amount: exemptionLimit };
  if (amount < usedExemption) return { type: 'min', amount: usedExemption };
  return maritalStatus === 'MARRIED' && !spouseDetails ? { type: 'spouse' } : undefined;
}
