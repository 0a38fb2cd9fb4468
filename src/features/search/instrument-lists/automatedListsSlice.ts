import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { AutomatedInstrumentsList } from '@/core/schemas/instrumentLists';

type State = { automatedListsById: Record<number, AutomatedInstrumentsList> };

const initialState: State = { automatedListsById: {} };

/** The lists that the service composes, each once, whatever brought it. Store new ones with `storeAutomatedLists`. */
export const automatedListsSlice = createSlice({
  name: 'automatedLists',
  initialState,
  reducers: {
    fetchAutomatedListById(_state, _action: PayloadAction<number>) {},
    /** What a record lacks stays: lists also arrive without their instruments. */
    setAutomatedListsById(state, { payload }: PayloadAction<Record<number, AutomatedInstrumentsList>>) {
      for (const [id, list] of Object.entries(payload)) {
        const known = state.automatedListsById[Number(id)];
        state.automatedListsById[Number(id)] = known ? (merge(known, list) as AutomatedInstrumentsList) : list;
      }
    },
    updateListInstruments(state, { payload: { listId, tickers } }: PayloadAction<{ listId: number; tickers: readonly string[] }>) {
      const set = state.automatedListsById[listId]?.instrumentSet;
      if (set) set.instruments = [...tickers];
    },
    resetState: () => initialState,
  },
});

/** Field by field, and arrays position by position. */
function merge(known: unknown, next: unknown): unknown {
  if (next === undefined) return known;
  if (typeof next !== 'object' || next === null || typeof known !== 'object' || known === null) return next;
  const merged = (Array.isArray(next) ? [...(known as unknown[])] : { ...known }) as Record<string, unknown>;
  for (const [key, value] of Object.entries(next)) merged[key] = merge(merged[key], value);
  return merged;
}
