import { type PayloadAction, createSlice } from '@reduxjs/toolkit';

/** Trading outside the regular hours, in the current account. */
export const extendedMarketHoursSlice = createSlice({
  name: 'extendedMarketHours',
  initialState: {
    /** Absent until it is known. */
    isTradingConsentAccepted: undefined as boolean | undefined,
    /** The service has refused it. */
    isExtendedMarketHoursTradingSuspended: false,
  },
  reducers: {
    setIsTradingConsentAccepted(state, { payload }: PayloadAction<boolean>) {
      state.isTradingConsentAccepted = payload;
    },
    setIsExtendedMarketHoursTradingSuspended(state, { payload }: PayloadAction<boolean>) {
      state.isExtendedMarketHoursTradingSuspended = payload;
    },
    /** Asks the workflow of equity trading to switch it on or off. */
    setIsTradingEnabled(_state, _action: PayloadAction<boolean>) {},
    /** The setting of prices outside the regular hours has changed. */
    onExtendedMarketHoursPricesEnabledChange() {},
  },
});
