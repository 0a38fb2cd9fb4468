import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { waitForAction } from '@/core/centralStore/waitForAction';
import type { WalletsByCurrency } from '@/core/schemas/wallets';
import { Time, delay } from '@/core/util/time';

/** The cash of the current account in each currency. */
export const walletsSlice = createSlice({
  name: 'wallets',
  initialState: { walletsByCurrency: {} as WalletsByCurrency },
  reducers: {
    /** Asks the workflow for them. */
    seedWallets(_state, _action: PayloadAction<Record<string, never>>) {},
    /** Currencies that aren't given keep their wallets. */
    setWallets(state, { payload }: PayloadAction<WalletsByCurrency>) {
      Object.assign(state.walletsByCurrency, payload);
    },
    resetWallets(state) {
      state.walletsByCurrency = {};
    },
  },
  selectors: { getWalletsByCurrency: (state) => state.walletsByCurrency },
});
export const { getWalletsByCurrency } = walletsSlice.selectors;

/** For a second at most: whoever needs them goes on without. */
export async function waitForWalletsToHaveData(): Promise<void> {
  dispatch(walletsSlice.actions.seedWallets({}));
  if (Object.keys(getReduxState(getWalletsByCurrency)).length > 0) return;
  await Promise.race([waitForAction(walletsSlice.actions.setWallets), delay(Time.SECOND)]);
}
