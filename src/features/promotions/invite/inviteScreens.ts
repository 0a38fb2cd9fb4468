import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { DefaultModalPresentationOptions, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { InviteAFriendInvite } from '@/core/schemas/promotions';
import type { InviteProgress } from './inviteAFriendSlice';

/** Its callers dispatch `openDashboard`, which loads what it shows. */
export const inviteAFriendDashboardScreen = registerScreen<{ inviteId?: string }>({
  id: 'inviteAFriendDashboard',
  header: {
    BackgroundComponent: lazy(() => import('./InviteAFriendHeader').then((module) => module.InviteAFriendHeaderBackground)),
    TitleComponent: lazy(() => import('./InviteAFriendHeader').then((module) => module.InviteAFriendDashboardHeaderTitle)),
    getLabel: (translate) => translate('UIControls.inviteFriends'),
    getNavigationButtonsColor: ({ white }) => white,
  },
  getContentBackgroundColor: ({ brandBackground }) => brandBackground,
  layouts: LayoutPresets.SingleColumn(['inviteAFriendContacts'], [], {
    ...DefaultModalPresentationOptions,
    then: { type: 'modal', staticHeight: true, maxWidth: 480 },
  }),
  content: lazy(() => import('./InviteAFriendDashboardScreenContent').then((module) => module.InviteAFriendDashboardScreenContent)),
});

export const inviteAFriendContactsScreen = registerScreen({
  id: 'inviteAFriendContacts',
  header: { getTitle: (translate) => translate('UIControls.inviteFriends') },
  content: lazy(() => import('./InviteAFriendContactsScreenContent').then((module) => module.InviteAFriendContactsScreenContent)),
});

export type InviteInfoFlyoutParams = {
  invite: InviteAFriendInvite;
  /** These three of a friend who is on the way. */
  progress?: InviteProgress;
  isSMSAvailable?: boolean;
  isMailAvailable?: boolean;
};

export const inviteAFriendInviteInfoFlyout = registerFlyout<InviteInfoFlyoutParams>({
  id: 'inviteAFriendInviteInfo',
  header: {},
  getLabel: (translate) => translate('invite-a-friend.your-friends'),
  content: lazy(() => import('./InviteInfoFlyoutContent').then((module) => module.InviteAFriendInviteInfoFlyoutContent)),
});

export const freeSharesDisclosureFlyout = registerFlyout({
  id: 'freeSharesDisclosure',
  shouldAvoidKeyboard: true,
  header: { getTitle: (translate) => translate('invite-a-friend.share-value-button') },
  content: lazy(() => import('./FreeSharesDisclosureFlyoutContent').then((module) => module.FreeSharesDisclosureFlyoutContent)),
});
