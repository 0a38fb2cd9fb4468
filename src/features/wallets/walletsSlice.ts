import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { LoaderId } from '@/core/centralStore/loaders';
import { waitForAction } from '@/core/centralStore/waitForAction';
import type { PotType, Wallet, WalletsByCurrency } from '@/core/schemas/wallets';
import { Time, delay } from '@/core/util/time';
import { getAccountTradingType } from '@/store/customer/customer';
import { getWalletBalance } from './wallets';

export type SeedWalletsOptions = {
  /** All without them. */
  currencies?: readonly string[];
  shouldFetchInterestRates?: boolean;
  /** Also when there are some already. */
  forceUpdateWallets?: boolean;
  loader?: LoaderId;
  /** An ISA has no wallets: its cash stands for one. */
  forceFetchForIsa?: boolean;
};

/** The cash of the current account in each currency. */
export const walletsSlice = createSlice({
  name: 'wallets',
  initialState: {
    walletsByCurrency: {} as WalletsByCurrency,
    /** Some may be known before the others: those of an exchange. */
    isComplete: false,
    /** Why they couldn't be had when they were last asked for. */
    error: null as unknown,
  },
  reducers: {
    fetchWallets(
      _state,
      _action: PayloadAction<{ currencies?: readonly string[]; shouldFetchInterestRates: boolean; shouldShowError: boolean }>,
    ) {},
    createNotReadyToTradeWallets() {},
    /** Asks the workflow for them. */
    seedWallets(_state, _action: PayloadAction<SeedWalletsOptions & { handleError?: boolean }>) {},
    /** Currencies that aren't given keep their wallets. */
    setWallets(state, { payload }: PayloadAction<WalletsByCurrency>) {
      Object.assign(state.walletsByCurrency, payload);
      state.error = null;
    },
    setIsComplete(state) {
      state.isComplete = true;
    },
    setWalletsError(state, { payload }: PayloadAction<unknown>) {
      state.error = payload;
    },
    resetWallets(state) {
      state.walletsByCurrency = {};
      state.isComplete = false;
    },
    resetState(state) {
      state.walletsByCurrency = {};
      state.isComplete = false;
      state.error = null;
    },
  },
  selectors: {
    getWalletsByCurrency: (state) => state.walletsByCurrency,
    getHasAllWallets: (state) => state.isComplete,
    getWalletsError: (state) => state.error,
    getWallet: (state, currencyCode: string): Wallet | undefined => state.walletsByCurrency[currencyCode],
    getPrimaryWallet: (state) => Object.values(state.walletsByCurrency).find(({ primary }) => primary),
    getAreWalletsFetched: (state) => Object.keys(state.walletsByCurrency).length > 0,
    getHasSomeWalletWithPotBalance: (state, excludedCurrencies: readonly string[], pot: PotType) =>
      Object.values(state.walletsByCurrency).some(
        (wallet) => !excludedCurrencies.includes(wallet.currencyCode) && getWalletBalance(wallet, pot) > 0,
      ),
  },
});
export const {
  getWalletsByCurrency,
  getHasAllWallets,
  getWalletsError,
  getWallet,
  getPrimaryWallet,
  getAreWalletsFetched,
  getHasSomeWalletWithPotBalance,
} = walletsSlice.selectors;

/** Only these accounts hold cash in several currencies. */
export const getIsEligibleForWalletsStateless = (): boolean => ['EQUITY', 'SIPP'].includes(getAccountTradingType() ?? '');
export const getIsEligibleForWallets = (_state: object): boolean => getIsEligibleForWalletsStateless();

/** For a second at most: whoever needs them goes on without. */
export async function waitForWalletsToHaveData(): Promise<void> {
  dispatch(walletsSlice.actions.seedWallets({}));
  if (getReduxState(getHasAllWallets)) return;
  await Promise.race([waitForAction(walletsSlice.actions.setWallets), delay(Time.SECOND)]);
}
