import { type StateCreator, type StoreApi, type UseBoundStore, create } from 'zustand';
import { onAccountReset, onCustomerReset } from './session';

export type Store<State> = UseBoundStore<StoreApi<State>>;

/** A small reactive store that returns to its initial state when the current account changes. */
export function createAccountStore<State>(initialise: StateCreator<State>): Store<State> {
  const store = create(initialise);
  onAccountReset(() => store.setState(store.getInitialState(), true));
  return store;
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
