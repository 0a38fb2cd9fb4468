import { type PayloadAction, createSlice } from '@reduxjs/toolkit';

type Entry = { reCaptchaToken: string; selectedCountryCode?: string };

/** Somebody who waits until they may register. Nobody is logged in, and so it lasts as long as the app runs. */
export const registrationWaitlistSlice = createSlice({
  name: 'registrationWaitlist',
  initialState: {
    email: '',
    /** Whose place it is, and for which country. */
    place: undefined as { email: string; countryCode?: string } | undefined,
    /** How often the flyout opened with the news that they are on the list. */
    successSeenCount: 0,
    /** Whether the entry of an invitation now waits for the other country; nothing while that isn't known. */
    isEntryMoved: undefined as boolean | undefined,
  },
  reducers: {
    submitEmail(_state, _action: PayloadAction<Entry>) {},
    emailSubmitted(state, { payload: place }: PayloadAction<NonNullable<typeof state.place>>) {
      state.place = place;
    },
    successSeen(state) {
      state.successSeenCount++;
    },
    setEmail(state, { payload }: PayloadAction<string>) {
      state.email = payload;
    },
    changeWaitlistEntryCountry(state, _action: PayloadAction<Entry>) {
      state.isEntryMoved = undefined;
    },
    entryCountryChanged(state, { payload }: PayloadAction<boolean>) {
      state.isEntryMoved = payload;
    },
  },
  selectors: { selectRegistrationWaitlist: (state) => state },
});
