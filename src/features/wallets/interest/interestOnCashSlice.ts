import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { InterestOnCashPayments } from './interestOnCashSchemas';

const dashboard = {
  payments: { info: null as InterestOnCashPayments | null, hasFetchFailed: false },
  /** Somebody has asked for payments and is still there. */
  isOpen: false,
};
const initialState = { shouldFetchWallets: true, dashboard };

/** What the interest dashboard shows page by page. */
export const interestOnCashSlice = createSlice({
  name: 'interestOnCash',
  initialState,
  reducers: {
    /** Asks the workflow for them. */
    seedWallets() {},
    /** The next seed takes them from the service, whatever is known. */
    setShouldFetchWallets(state, { payload }: PayloadAction<boolean>) {
      state.shouldFetchWallets = payload;
    },
    /** Asks the workflow for the next page, or anew for the first. */
    fetchPayments(state, _action: PayloadAction<{ isRefreshing?: boolean } | undefined>) {
      state.dashboard.isOpen = true;
    },
    setPayments({ dashboard: { payments } }, { payload }: PayloadAction<{ data: InterestOnCashPayments; forceReplace?: boolean }>) {
      const { data, forceReplace = false } = payload;
      const earlier = forceReplace ? [] : (payments.info?.transactions ?? []);
      payments.info = { ...data, transactions: [...earlier, ...data.transactions] };
      payments.hasFetchFailed = false;
    },
    setPaymentsFetchFailed({ dashboard: { payments } }) {
      payments.hasFetchFailed = true;
    },
    /** Nobody looks at the dashboard any more. */
    closed: () => initialState,
    resetState: () => initialState,
  },
  selectors: {
    selectInterestPayments: (state) => state.dashboard.payments,
    selectIsDashboardOpen: (state) => state.dashboard.isOpen,
    selectShouldFetchWallets: (state) => state.shouldFetchWallets,
  },
});
export const { selectInterestPayments, selectIsDashboardOpen, selectShouldFetchWallets } = interestOnCashSlice.selectors;
