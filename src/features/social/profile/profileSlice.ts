import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { PublicProfile } from '@/core/schemas/socialProfiles';

type Of<Payload> = PayloadAction<Payload>;

/** Events: a profile has changed, and whoever shows a copy of it follows. */
export const profileSlice = createSlice({
  name: 'profile',
  initialState: {},
  reducers: {
    avatarUrlChanged(_state, _action: Of<{ username: string; avatarUrl: string }>) {},
    descriptionChanged(_state, _action: Of<{ id: string; description?: string }>) {},
    userFollowed(_state, _action: Of<PublicProfile>) {},
    userUnfollowed(_state, _action: Of<{ id: string }>) {},
    /** With the profile's id, as the next one. */
    userBlocked(_state, _action: Of<string>) {},
    userUnblocked(_state, _action: Of<string>) {},
  },
});
