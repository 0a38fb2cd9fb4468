import { createSlice } from '@reduxjs/toolkit';

type Ask = { payload: { source: string } };

/** Moments at which the customer may be asked to rate the app. */
export const rateAppSlice = createSlice({
  name: 'rateApp',
  initialState: null,
  reducers: {
    showEnjoyingTheApp: (_state, _action: Ask) => {},
    showRoap: (_state, _action: Ask) => {},
    showTrustpilot: (_state, _action: Ask) => {},
  },
});
