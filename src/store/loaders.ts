import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { LogInType } from '@/core/schemas/login';
import { dispatch } from '@/core/util/centralStore';

/** Which operations run, by id: buttons and screens show that they are busy. */
export const loadersSlice = createSlice({
  name: 'loaders',
  initialState: {} as Record<string, true>,
  reducers: {
    startLoading(state, { payload: id }: PayloadAction<string>) {
      state[id] = true;
    },
    stopLoading(state, { payload: id }: PayloadAction<string>) {
      delete state[id];
    },
  },
});

export const getLogInAndInitEssentialDataLoader = (type: LogInType): string => `log-in-${type}`;

export const selectIsLoading = (id: string) => (state: { loaders: Record<string, true> }) => state.loaders[id] ?? false;

/** Shows the operation as running until it has ended, however it ends. */
export async function withLoader<Result>(id: string, work: () => Promise<Result>): Promise<Result> {
  dispatch(loadersSlice.actions.startLoading(id));
  try {
    return await work();
  } finally {
    dispatch(loadersSlice.actions.stopLoading(id));
  }
}
