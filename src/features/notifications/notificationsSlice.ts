import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { notBuilt } from '@/core/util/notBuilt';
import type { PlatformNotification } from './platformNotification';

type State = { suspendReasons: string[] };
const initialState: State = { suspendReasons: [] };

export const notificationsSlice = createSlice({
  name: 'notifications',
  initialState,
  reducers: {
    /** Messages wait until every reason is gone: something is on display that they would disturb or be lost under. */
    addSuspendReason(state, { payload }: PayloadAction<string>) {
      if (!state.suspendReasons.includes(payload)) state.suspendReasons.push(payload);
    },
    removeSuspendReason(state, { payload }: PayloadAction<string>) {
      state.suspendReasons = state.suspendReasons.filter((reason) => reason !== payload);
    },
    /** Leads to what the message is about. */
    executeNavigation: (_state, _action: PayloadAction<PlatformNotification>) => {},
    markAsAcknowledged: (_state, _action: PayloadAction<string>) => {},
  },
  selectors: {
    selectIsSuspended: (state) => state.suspendReasons.length > 0,
    getUnseenNotifications: (_state): PlatformNotification[] => notBuilt('the messages that the customer hasn’t seen', []),
  },
});
