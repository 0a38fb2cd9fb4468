import type { Action, Store } from '@reduxjs/toolkit';
import { useCallback } from 'react';
import { useDispatch, useSelector } from 'react-redux';

/**
 * A selector brings the type of the state that it reads: write it with its slice (`createSlice`'s `selectors`,
 * or a function of `{ [name]: State }`), never inline over the whole store.
 */
export type Selector<Selected> = (state: never) => Selected;

let store: Store | undefined;

/** The store's own modules import every feature, so whatever needs the store outside components reaches it here. */
export function setCentralStore(next: Store): void {
  store = next;
}

export function getReduxState<Selected>(selector: Selector<Selected>): Selected {
  if (!store) throw new Error('The central store is read before it is built');
  return selector(store.getState() as never);
}

export function dispatch(action: Action): void {
  if (!store) throw new Error('An action is dispatched before the central store is built');
  store.dispatch(action);
}

export function useReduxState<Selected>(selector: Selector<Selected>, isEqual?: (a: Selected, b: Selected) => boolean): Selected {
  return useSelector(selector as (state: unknown) => Selected, isEqual);
}

/** A stable function that creates the action and dispatches it. */
export function useReduxAction<Args extends unknown[]>(createAction: (...args: Args) => Action): (...args: Args) => void {
  const dispatchAction = useDispatch();
  return useCallback((...args) => void dispatchAction(createAction(...args)), [dispatchAction, createAction]);
}
