import { type PayloadAction, createSlice } from '@reduxjs/toolkit';

type Entry = { reCaptchaToken: string; selectedCountryCode?: string };

/** Somebody who waits until they may register. Nobody is logged in, and so it lasts as long as the app runs. */
export const registrationWaitlistSlice = createSlice({
  name: 'registrationWaitlist',
  initialState: {
    email: '',
    didSubmitEmail: false,
    /** How often the flyout opened with the news that they are on the list. */
    successSeenCount: 0,
  },
  reducers: {
    submitEmail(_state, _action: PayloadAction<Entry>) {},
    emailSubmitted(state) {
      state.didSubmitEmail = true;
    },
    successSeen(state) {
      state.successSeenCount++;
    },
    setEmail(state, { payload }: PayloadAction<string>) {
      state.email = payload;
    },
    changeWaitlistEntryCountry(_state, _action: PayloadAction<Entry>) {},
  },
  selectors: { selectRegistrationWaitlist: (state) => state },
});
