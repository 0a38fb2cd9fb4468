import { replaceEqualDeep } from '@tanstack/query-core';
import { useRef } from 'react';
import { type StateCreator, type StoreApi, type UseBoundStore, create } from 'zustand';
import { onAccountReset, onCustomerReset } from './session';
import { useMovingValue } from './sight';

export type Store<State> = UseBoundStore<StoreApi<State>>;

/** A small reactive store that returns to its initial state when the current account changes. */
export function createAccountStore<State>(initialise: StateCreator<State>): Store<State> {
  const store = create(initialise);
  onAccountReset(() => store.setState(store.getInitialState(), true));
  return store;
}

/** For records that move with the prices: what nobody sees isn't drawn for them. */
export function createMovingAccountStore<State>(initialise: StateCreator<State>): Store<State> {
  const store = createAccountStore(initialise);
  const useStore = (select: (state: State) => unknown = (state) => state) =>
    useMovingValue(store.subscribe, () => select(store.getState()));
  return Object.assign(useStore, store) as Store<State>;
}

/** A small reactive store that returns to its initial state when the customer changes or logs out. */
export function createCustomerStore<State>(initialise: StateCreator<State>): Store<State> {
  const store = create(initialise);
  onCustomerReset(() => store.setState(store.getInitialState(), true));
  return store;
}

/** A small reactive store that no change of session empties; `reason` says why that is right. */
export function createAppStore<State>(_reason: string, initialise: StateCreator<State>): Store<State> {
  return create(initialise);
}

/** Gives a getter and a hook of each value: `export const [getTotal, useTotal] = read((state) => state.total);` */
export const createReader =
  <State>(useStore: Store<State>) =>
  <Args extends unknown[], Value>(select: (state: State, ...args: Args) => Value) =>
    [
      (...args: Args): Value => select(useStore.getState(), ...args),
      (...args: Args): Value => useStore((state) => select(state, ...args)),
    ] as const;

/** Answers once that is so, which it may be already. */
export const waitForState = <State>(useStore: Store<State>, isSo: (state: State) => boolean): Promise<State> =>
  new Promise((resolve) => {
    const look = () => {
      const state = useStore.getState();
      if (!isSo(state)) return;
      stop();
      resolve(state);
    };
    const stop = useStore.subscribe(look);
    look();
  });

/** For a selector that makes something new each time: draws again only when the content differs. */
export function useDerived<State, Value>(useStore: Store<State>, select: (state: State) => Value): Value {
  const last = useRef<Value>(undefined);
  return useStore((state) => (last.current = replaceEqualDeep(last.current, select(state))));
}
