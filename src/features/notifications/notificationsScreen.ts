/*
 * Offers the customer's messages in two forms with one content: a full screen, and a flyout
 * anchored to what was pressed. Callers use `notificationsScreen`, which picks the form by the
 * size of the window and, when opened directly, by whether an anchor was given. Both forms share
 * one id and one lazy import, so a change to the content shows in either.
 */
import { Dimensions, type ViewInstance } from 'react-native';
import type { AnchorOptions } from '@/core/layout/flyouts/anchoredPlacement';
import { type FlyoutOpener, registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { getFocusedPlaces, getTopLayout } from '@/core/layout/places';
import { registerScreen } from '@/core/layout/registerScreen';
import type { OpenOptions } from '@/core/layout/screenProps';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { useWindowSupportsTabletLayout } from '@/core/layout/windowMetrics';
import { getWindowSupportsTabletLayout } from '@/core/layout/windowThresholds';
import { useEventCallback } from '@/core/util/hooks';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';
import { PieScreenIds } from '@/features/pies/pieScreenIds';
import { ShareLendingDashboardScreenIds } from '@/features/share-lending/shareLendingDashboardScreenIds';

/** In their order. */
export const NotificationTabs = ['general', 'social'] as const;
export type NotificationTab = (typeof NotificationTabs)[number];
export type NotificationsParams = { selectedTab?: NotificationTab };

const id = 'notifications';
const content = lazy<NotificationsParams>(() =>
  import('./centre/NotificationsScreenContent').then((module) => module.NotificationsScreenContent),
);

/**
 * The ids are those of the screens that the layout lists along with this one. The lists come from
 * several features and may overlap, so a `Set` leaves each id once.
 */
const screen = registerScreen<NotificationsParams>({
  id,
  header: { getLabel: (translate) => translate('SettingsViewController.notifications'), headerVisibility: 'never' },
  layouts: LayoutPresets.SingleColumn([
    ...new Set([
      id,
      ...InstrumentScreenIds,
      ...SocialScreenIds,
      ...ShareLendingDashboardScreenIds,
      ...PieScreenIds,
      'resetAccount',
      'changePassword',
      'videosPlaylist',
      'interestOnCashWelcome',
      'interestOnCashDashboard',
      'interestOnCashPaymentDetails',
      'settingsNotificationCategories',
      'economicCalendarEventDetails',
      'settingsNotificationCategory',
    ]),
  ]),
  content,
});

const flyout = registerFlyout<NotificationsParams>({
  id,
  content,
  scrollable: false,
  getLabel: (translate) => translate('SettingsViewController.notifications'),
  layout: { type: 'anchored', height: '100%', maxHeight: 700, maxWidth: 420 },
});

/** What the customer was told. On large windows it hangs from what was pressed, and the page stays in use. */
export const notificationsScreen = {
  id,
  // Without an anchor, or on a small window, the screen opens. If it is already the topmost route
  // it is replaced; `options` is spread last, so a `behaviour` from the caller wins over that.
  // Options other than the anchor don't reach the flyout.
  async open(params: NotificationsParams = {}, { anchor, ...options }: OpenOptions & { anchor?: ViewInstance } = {}): Promise<void> {
    if (anchor && getWindowSupportsTabletLayout(Dimensions.get('screen'))) return void (await flyout.open(params, { anchor }));
    const [place] = getFocusedPlaces();
    const isInFront = place && getTopLayout(place).screens.getState().routes.at(-1)?.screenId === id;
    // Who closes it finds no second one beneath.
    await screen.open(params, { ...(isInFront && { behaviour: 'replace' }), ...options });
  },
  // On a small window `toggle` opens the screen, and the opener reports itself as closed, because
  // no flyout hangs from the button. `getParams` is called only when the screen opens, so it gives
  // the values of that moment.
  useOpen(getParams: () => NotificationsParams = () => ({}), anchorOptions?: AnchorOptions): FlyoutOpener {
    const opener = flyout.useOpen(getParams, anchorOptions);
    const openScreen = useEventCallback(async () => void (await screen.open(getParams())));
    return useWindowSupportsTabletLayout()
      ? opener
      : // The same hooks, since the window may change.
        { ...opener, toggle: openScreen, useIsOpen: () => opener.useIsOpen() && false, getIsOpen: () => false };
  },
  // Either form may be open, so both are closed.
  closeAll(): void {
    screen.closeAllModals();
    flyout.closeAll();
  },
};
