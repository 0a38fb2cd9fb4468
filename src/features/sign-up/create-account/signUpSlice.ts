import { createSlice } from '@reduxjs/toolkit';

/** Starts the registration, with what the steps have collected. */
export const signUpSlice = createSlice({ name: ' signup', initialState: {}, reducers: { registerAccount() {} } });
