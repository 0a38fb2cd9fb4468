import { type PayloadAction, createSlice } from '@reduxjs/toolkit';

type State = { lastVerificationEmailSentDate?: Date };

/** When the service was last asked to send a verification e-mail; the workflow that asks listens for the other two. */
export const customerEmailVerificationSlice = createSlice({
  name: 'customerEmailVerification',
  initialState: {} as State,
  reducers: {
    setVerificationEmailSentDate: {
      prepare: () => ({ payload: new Date() }),
      reducer(state, { payload }: PayloadAction<Date>) {
        state.lastVerificationEmailSentDate = payload;
      },
    },
    resendVerificationEmail() {},
    changeEmailAndResendVerification(_state, _action: PayloadAction<string>) {},
    resetState: (): State => ({}),
  },
  selectors: { selectLastVerificationEmailSentDate: (state) => state.lastVerificationEmailSentDate },
});
