import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { floor } from '@/core/util/rounding';
import { createAccountStore, createAppStore, createReader } from '@/core/util/stores';
import { type DepositMethodChoice, getDepositMethodId } from '@/features/payments/depositMethodChoice';

export type DepositFlowState = {
  /** Where it was started. */
  sourceUI: DepositSourceUI;
  depositMethod?: DepositMethodChoice;
  currency?: string;
  amount?: number;
  /** Of a deposit that is to repeat. */
  recurringInterval?: RecurringInterval;
};

type State = {
  /** One at a time. */
  activeFlowState?: DepositFlowState;
  reset: () => void;
  init: (state: DepositFlowState) => void;
  /** Another method ends the repetition unless it is to be kept, and another currency the amount. */
  setDepositMethod: (depositMethod: DepositMethodChoice | undefined, currency?: string, keepRecurringInterval?: boolean) => void;
  setAmount: (amount: number | undefined) => void;
  setRecurringInterval: (recurringInterval?: RecurringInterval) => void;
};

/** From the press that pays until its outcome. */
export const useDepositPress = createAppStore('A payment that was sent goes on, whoever is logged in', () => ({ isUnderWay: false }));
export const getIsDepositUnderWay = (): boolean => useDepositPress.getState().isUnderWay;

const isOtherMethod = (one: DepositMethodChoice | undefined, other: DepositMethodChoice | undefined): boolean =>
  !!one && !!other && getDepositMethodId(one) !== getDepositMethodId(other);

/** The deposit that is being made. What is being paid stays on display as it was agreed to. */
export const useDepositFlowStore = createAccountStore<State>((set) => {
  const change = (recipe: (state: DepositFlowState) => Partial<DepositFlowState>) =>
    set(({ activeFlowState: state }) => (state && !getIsDepositUnderWay() ? { activeFlowState: { ...state, ...recipe(state) } } : {}));
  return {
    reset: () => set({ activeFlowState: undefined }),
    init: (activeFlowState) => set({ activeFlowState }),
    setDepositMethod: (depositMethod, currency, keepRecurringInterval = false) =>
      change((state) => ({
        recurringInterval:
          !keepRecurringInterval && isOtherMethod(state.depositMethod, depositMethod) ? undefined : state.recurringInterval,
        amount: currency === state.currency ? state.amount : undefined,
        depositMethod,
        currency,
      })),
    setAmount: (amount) => change(() => ({ amount: amount && floor(amount, 2) })),
    setRecurringInterval: (recurringInterval) => change(() => ({ recurringInterval })),
  };
});

const read = createReader(useDepositFlowStore);
export const selectDepositIsOpen = (state: State): boolean => state.activeFlowState !== undefined;
export const selectDepositMethod = (state: State) => state.activeFlowState?.depositMethod;
export const selectDepositCurrency = (state: State) => state.activeFlowState?.currency;
export const selectDepositAmount = (state: State) => state.activeFlowState?.amount;
export const selectDepositRecurringInterval = (state: State) => state.activeFlowState?.recurringInterval;

export const [getDepositFlowState] = read((state) => state.activeFlowState);
/** @public */
export const [, useIsDepositOpen] = read(selectDepositIsOpen);
export const [getDepositMethod, useDepositMethod] = read(selectDepositMethod);
export const [getDepositCurrency, useDepositCurrency] = read(selectDepositCurrency);
export const [getDepositAmount, useDepositAmount] = read(selectDepositAmount);
/** @public */
export const [getDepositRecurringInterval, useDepositRecurringInterval] = read(selectDepositRecurringInterval);

export const {
  init: initDepositFlow,
  reset: resetDepositFlow,
  setDepositMethod,
  setAmount: setDepositAmount,
  setRecurringInterval: setDepositRecurringInterval,
} = useDepositFlowStore.getState();
