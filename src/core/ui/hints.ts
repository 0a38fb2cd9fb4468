import { type PayloadAction, type UnknownAction, createSlice } from '@reduxjs/toolkit';
import { takeEvery } from 'redux-saga/effects';
import { dispatch } from '@/core/centralStore/centralStore';
import { type Hints, TradeHintIdSchema } from '@/core/schemas/hints';
import { appLocalStorage } from '@/core/storage/appLocalStorage';

export type HintCategory = keyof Hints;
export type HintIdentity = { [Category in HintCategory]: { category: Category; id: keyof NonNullable<Hints[Category]> } }[HintCategory];

/** Every hint that there is. */
export const AllHiddenHintsByCategory: Required<Hints> = {
  trade: Object.fromEntries(TradeHintIdSchema.options.map((id) => [id, true])),
  pie: { rebalance: true },
};

/** Holds the hints that the customer has hidden. */
export const hintsSlice = createSlice({
  name: 'hints',
  initialState: {} as Hints,
  reducers: {
    hideHint(state, { payload: { category, id } }: PayloadAction<HintIdentity>) {
      Object.assign((state[category] ??= {}), { [id]: true });
    },
    hideAllHintsFromCategory(state, { payload: category }: PayloadAction<HintCategory>) {
      Object.assign(state, { [category]: AllHiddenHintsByCategory[category] });
    },
    resetHiddenHintsFromCategory(state, { payload: category }: PayloadAction<HintCategory>) {
      state[category] = {};
    },
    resetAllHiddenHints: (): Hints => ({}),
    initState: (_, { payload }: PayloadAction<Hints>): Hints => payload,
  },
  selectors: {
    getIsHintHidden: (state, { category, id }: HintIdentity): boolean =>
      (state[category] as Record<string, boolean> | undefined)?.[id] ?? false,
    getHiddenHintsCount: (state): number => Object.values(state).reduce((count, hints) => count + Object.keys(hints).length, 0),
  },
});
export const { getIsHintHidden, getHiddenHintsCount } = hintsSlice.selectors;

/** Called at start-up, once the device's storage is there. */
export const initHints = (): void => dispatch(hintsSlice.actions.initState(appLocalStorage.get('hints')));

export function* hintsWorkflow() {
  const { initState: _, ...changes } = hintsSlice.actions;
  yield takeEvery(
    Object.values(changes).map(({ type }) => type),
    (action: UnknownAction) =>
      void appLocalStorage.update('hints', (draft) => void (draft.value = hintsSlice.reducer(draft.value, action))),
  );
}
