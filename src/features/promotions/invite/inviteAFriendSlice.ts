import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { LoaderId } from '@/core/centralStore/loaders';
import type { AccountProgress } from '@/core/schemas/accountProgress';
import type { InviteAFriendCampaignInfo, InviteAFriendInvite, InviteAFriendStats } from '@/core/schemas/promotions';

/** Of a friend who is on the way. */
export type InviteProgress = Pick<AccountProgress, 'steps'>;

type Dashboard = {
  campaignInfo: InviteAFriendCampaignInfo;
  stats: InviteAFriendStats;
  invites: InviteAFriendInvite[];
  /** Where the customer came from. */
  sourceUI: string;
};
type State = { dashboard: { open: false } | ({ open: true } & Dashboard) };
const initialState = { dashboard: { open: false } } as State;

type OpenDashboard = { loaderName: LoaderId; sourceUI: string; inviteId?: string; onClose?: () => void };

/** What the invitations show while they are open. Actions that change nothing ask the workflows for something. */
export const inviteAFriendSlice = createSlice({
  name: 'inviteAFriend',
  initialState,
  reducers: {
    openDashboard(_state, _action: PayloadAction<OpenDashboard>) {},
    openedDashboard(state, { payload }: PayloadAction<Dashboard>) {
      state.dashboard = { open: true, ...payload };
    },
    closedDashboard: () => initialState,
    setInvites({ dashboard }, { payload }: PayloadAction<InviteAFriendInvite[]>) {
      if (dashboard.open) dashboard.invites = payload;
    },
    openInviteInfoFlyout(_state, _action: PayloadAction<InviteAFriendInvite>) {},
    openDocumentFlyout(_state, _action: PayloadAction<{ document: 'faq' | 'terms' }>) {},
    /** To one contact, or through the system's own sheet. */
    shareLink(_state, _action: PayloadAction<{ withContact?: string }>) {},
    sendFreeShareReminderToInvite(_state, _action: PayloadAction<{ invite: InviteAFriendInvite; progress?: InviteProgress }>) {},
    resetState: () => initialState,
  },
  selectors: { getInvitations: ({ dashboard }) => dashboard },
});
export const { getInvitations } = inviteAFriendSlice.selectors;
