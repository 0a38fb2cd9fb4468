import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { PrefConfig, type PrefType, type Prefs } from './prefConfig';

export type PrefsState = Prefs & {
  /** "succeeded" once the group holds what the service keeps. */
  downloadStateByPrefType: Record<PrefType, 'none' | 'succeeded'>;
};

/** One preference with its value: the key decides the type of the value. */
export type PrefValue<Type extends PrefType = PrefType> = {
  [T in Type]: { [Key in keyof Prefs[T]]: { type: T; key: Key; value: Prefs[T][Key] | undefined } }[keyof Prefs[T]];
}[Type];

const getDefaults = <Type extends PrefType>(type: Type) =>
  Object.fromEntries(Object.entries(PrefConfig[type]).map(([key, { defaultValue }]) => [key, defaultValue])) as Prefs[Type];

const initialState: PrefsState = {
  customer: getDefaults('customer'),
  account: getDefaults('account'),
  firebase: getDefaults('firebase'),
  downloadStateByPrefType: { customer: 'none', account: 'none', firebase: 'none' },
};

function setValue(state: PrefsState, { type, key, value }: PrefValue): void {
  const next = value ?? initialState[type][key as never];
  if (next !== undefined) Object.assign(state[type], { [key]: next });
}

export const prefsSlice = createSlice({
  name: 'prefs',
  initialState,
  reducers: {
    /** Asks the workflow for both groups that the service keeps. */
    fetch: () => {},
    /** What isn't given returns to its default. */
    setMultipleAndMergeWithInitial(
      state,
      { payload }: PayloadAction<{ type: PrefType; prefs: Partial<Prefs[PrefType]>; downloadState: 'none' | 'succeeded' }>,
    ) {
      Object.assign(state, { [payload.type]: { ...initialState[payload.type], ...payload.prefs } });
      state.downloadStateByPrefType[payload.type] = payload.downloadState;
    },
    reset(state, { payload: type }: PayloadAction<PrefType>) {
      Object.assign(state, { [type]: initialState[type] });
      state.downloadStateByPrefType[type] = 'none';
    },
    /** Without a value the preference returns to its default. */
    set: (state, { payload }: PayloadAction<PrefValue>) => setValue(state as PrefsState, payload),
    /** Also kept by the service, by the workflow. A list or map is changed with `updateAndPersist`. */
    setAndPersist: (state, { payload }: PayloadAction<PrefValue<'customer' | 'account'>>) => setValue(state as PrefsState, payload),
  },
});

/** `useReduxState(selectPref('account', 'investBy'))` */
export const selectPref =
  <Type extends PrefType, Key extends keyof Prefs[Type]>(type: Type, key: Key) =>
  (state: { prefs: PrefsState }): Prefs[Type][Key] =>
    state.prefs[type][key];
