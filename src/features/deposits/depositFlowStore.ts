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
  /** The last is on display. It was opened over the others, as from a message, and they go on when it has ended. */
  openFlows: readonly { key: object; state: DepositFlowState }[];
  /** Ends the one on display. */
  reset: () => void;
  /** Gives what ends it. */
  init: (state: DepositFlowState) => () => void;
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
    set(({ openFlows }) => {
      const current = openFlows.at(-1);
      if (!current || getIsDepositUnderWay()) return {};
      return { openFlows: [...openFlows.slice(0, -1), { ...current, state: { ...current.state, ...recipe(current.state) } }] };
    });
  return {
    openFlows: [],
    reset: () => set(({ openFlows }) => ({ openFlows: openFlows.slice(0, -1) })),
    init(state) {
      const key = {};
      set(({ openFlows }) => ({ openFlows: [...openFlows, { key, state }] }));
      return () => set(({ openFlows }) => ({ openFlows: openFlows.filter((flow) => flow.key !== key) }));
    },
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
const selectDepositFlowState = ({ openFlows }: State): DepositFlowState | undefined => openFlows.at(-1)?.state;
export const selectDepositIsOpen = (state: State): boolean => selectDepositFlowState(state) !== undefined;
export const selectDepositMethod = (state: State) => selectDepositFlowState(state)?.depositMethod;
export const selectDepositCurrency = (state: State) => selectDepositFlowState(state)?.currency;
export const selectDepositAmount = (state: State) => selectDepositFlowState(state)?.amount;
export const selectDepositRecurringInterval = (state: State) => selectDepositFlowState(state)?.recurringInterval;

export const [getDepositFlowState] = read(selectDepositFlowState);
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
