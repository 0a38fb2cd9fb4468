import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { floor } from '@/core/util/rounding';
import { createAccountStore, createReader } from '@/core/util/stores';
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

/** What is being paid stays on display as it was agreed to. */
type OpenFlow = { key: object; state: DepositFlowState; isPaying?: boolean };

type State = {
  /** The last is on display. It was opened over the others, as from a message, and they go on when it has ended. */
  openFlows: readonly OpenFlow[];
  /** Ends the one on display. */
  reset: () => void;
  /** Gives what ends it. */
  init: (state: DepositFlowState) => () => void;
  /** Another method ends the repetition unless it is to be kept, and another currency the amount. */
  setDepositMethod: (depositMethod: DepositMethodChoice | undefined, currency?: string, keepRecurringInterval?: boolean) => void;
  setAmount: (amount: number | undefined) => void;
  /** What has just been paid doesn't stand there ready to be paid once more. */
  forgetAmount: (paid: { amount: number; currency: string }) => void;
  setRecurringInterval: (recurringInterval?: RecurringInterval) => void;
};

const isOtherMethod = (one: DepositMethodChoice | undefined, other: DepositMethodChoice | undefined): boolean =>
  !!one && !!other && getDepositMethodId(one) !== getDepositMethodId(other);

/** The deposit that is being made. */
export const useDepositFlowStore = createAccountStore<State>((set) => {
  const change = (recipe: (state: DepositFlowState) => Partial<DepositFlowState>) =>
    set(({ openFlows }) => {
      const current = openFlows.at(-1);
      if (!current || current.isPaying) return {};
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
    // Also where it was pressed again: that press has only heard of the first.
    forgetAmount: ({ amount, currency }) =>
      set(({ openFlows }) => ({
        openFlows: openFlows.map((flow) =>
          flow.state.amount === amount && flow.state.currency === currency
            ? { ...flow, state: { ...flow.state, amount: undefined } }
            : flow,
        ),
      })),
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
export const [, useIsDepositPaying] = read(({ openFlows }) => openFlows.at(-1)?.isPaying === true);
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
  forgetAmount: forgetDepositAmount,
  setRecurringInterval: setDepositRecurringInterval,
} = useDepositFlowStore.getState();

/** From the press until its outcome. Another press on the same deposit meanwhile does nothing. */
export async function whilePayingDeposit<T>(pay: (state: DepositFlowState, isHere: () => boolean) => Promise<T>): Promise<T | false> {
  const { getState, setState } = useDepositFlowStore;
  const pressed = getState().openFlows.at(-1);
  if (!pressed || pressed.isPaying) return false;
  const { key, state } = pressed;
  const setIsPaying = (isPaying: boolean) =>
    setState(({ openFlows }) => ({ openFlows: openFlows.map((flow) => (flow.key === key ? { ...flow, isPaying } : flow)) }));
  setIsPaying(true);
  try {
    return await pay(state, () => getState().openFlows.some((flow) => flow.key === key));
  } finally {
    setIsPaying(false);
  }
}
