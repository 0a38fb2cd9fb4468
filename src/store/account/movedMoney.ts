import type { Cash } from '@/core/schemas/accountSummaries';
import { createListeners } from '@/core/util/createListeners';
import { debounce } from '@/core/util/debounce';
import { Time } from '@/core/util/time';
import { useCashStore } from './cash';

export type MovedMoney = {
  /** Whose cash has moved; any without them. */
  currencies?: readonly string[];
  /** The account's own figures tell of it already. */
  isInSummary?: boolean;
  /** The connection was lost meanwhile: anything may have changed, and nobody will tell of it. */
  isUnheard?: boolean;
};

const listeners = createListeners<(moved: MovedMoney) => void>('After money has moved');

/**
 * Called whenever money of the current account has moved, or may have: paid in or out, converted, between pots, accounts and pies,
 * for orders, and by the service itself. Nobody else keeps a list of what is old then.
 */
export const onMoneyMoved = listeners.add;

/** For who moved it, as soon as the outcome is known, or nobody knows it. */
export const noteMovedMoney = (moved: MovedMoney = {}): void => void listeners.run(moved);

type Old = { invalidate: (isMeant: () => boolean) => void; readAgain?: () => void };
/**
 * Stands below the endpoints whose answers tell of money: any movement makes them old. A list in pages doesn't move under its reader's
 * eyes for that, unless it may show what has long been otherwise.
 */
export const oldAfterMovedMoney = (...endpoints: Old[]): void =>
  endpoints.forEach((endpoint) =>
    onMoneyMoved(({ isUnheard }) => (isUnheard && endpoint.readAgain ? endpoint.readAgain() : endpoint.invalidate(() => true))),
  );

/** Sums that no price changes. An order that is filled later changes what is invested. Only CFDs have a margin. */
const getFixedSums = ({ netDeposit, pieCash, stockInvestment, margin, total, ppl }: Cash) =>
  margin == null ? [netDeposit, pieCash, stockInvestment] : [total - ppl];

/** A pie's orders are filled one after the other: the first is told of at once, the others together. */
const noteMoneyMovedElsewhere = debounce(() => noteMovedMoney({ isInSummary: true }), { wait: Time.SECOND, leading: true });

/** Called once at start-up: what the service moves by itself, or on another device, is seen by the account's figures alone. */
export const startNoticingMovedMoney = (): (() => void) =>
  useCashStore.subscribe(({ cash }, { cash: before }) => {
    if (!cash || !before) return;
    const sumsBefore = getFixedSums(before);
    // A CFD account's is worked out of two sums, both rounded at every price.
    const least = cash.margin == null ? 0.01 : 0.03;
    if (getFixedSums(cash).some((sum, index) => Math.abs((sum ?? 0) - (sumsBefore[index] ?? 0)) >= least)) noteMoneyMovedElsewhere();
  });
