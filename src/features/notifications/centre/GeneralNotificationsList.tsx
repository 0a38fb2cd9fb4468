/*
 * Lists the notifications of the central store, has them acknowledged while the screen is in focus
 * and follows the navigation of a pressed one. Mounting starts a fetch; its outcome comes back
 * through the selectors and decides between the list, an empty message, a retry and a skeleton.
 * Two sets kept in refs last as long as the component: one remembers what to show as new, the
 * other what has already led to an acknowledgement.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useMemo, useRef } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { fetchNotificationsLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { CentredPresentationView } from '@/core/ui/components/PresentationView';
import { CoreFlatList, keepsNoRowInPlace } from '@/core/ui/CoreFlatList';
import { PriceAlertBigImage } from '@/core/ui/images/investingImages';
import { Retry } from '@/core/ui/Retry';
import { useArchListener } from '@/core/util/arch';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { type PlatformNotification, getNotificationText } from '@/store/customer/platformNotification';
import { executeNotificationNavigation } from '../navigation/executeNotificationNavigation';
import { notificationsScreen } from '../notificationsScreen';
import { centreArch } from './centreArch';
import { NotificationRow, NotificationRowTitle } from './NotificationRow';
import { NotificationsSkeleton } from './NotificationsSkeleton';
import { NotificationTile } from './NotificationTile';

const { actions, selectors } = notificationsSlice;

/**
 * `isNew` is kept apart from the notification's own `unseen`, which may be cleared while the list
 * is still open.
 */
type Item = { notification: PlatformNotification; isNew: boolean };

const renderItem = ({ item }: { item: Item }) => <Row {...item} />;
const getKey = ({ notification }: Item) => notification.id;

/**
 * Without a navigation the row gets no press handler at all.
 */
function Row({ notification, isNew }: Item) {
  const isFlyout = useFlyoutPresentationStyle() !== undefined;
  const follow = () => {
    // What it leads to opens in the page beside it.
    if (isFlyout) notificationsScreen.closeAll();
    return notification.navigation && executeNotificationNavigation(notification.navigation, notification.id, 'notification');
  };
  return (
    <NotificationRow isNew={isNew} onPress={notification.navigation ? follow : undefined} testID="notification">
      {(backgroundColor) => (
        <NotificationRowTitle isNew={isNew}>
          <NotificationTile notification={notification} isNew={isNew} backgroundColor={backgroundColor} />
        </NotificationRowTitle>
      )}
    </NotificationRow>
  );
}

/** The service's messages. Whoever looks at them has seen them; which ones were new stays visible until the list closes. */
export function GeneralNotificationsList() {
  const translate = useTranslate();
  const notifications = useReduxState(selectors.selectNotifications);
  const isLoaded = useReduxState(selectors.selectIsLoaded);
  const hasFailed = useReduxState(selectors.selectHasFetchFailed);
  const isLoading = useReduxState(selectIsLoading(fetchNotificationsLoader));
  const list = useRef<FlashListRef<Item>>(null);
  // Sent by the screen when the tab that is already selected is chosen again. There is no list to
  // scroll while the skeleton or the empty message shows.
  useArchListener(centreArch, 'scrollTabToTop', (tab) => {
    if (tab === 'general') list.current?.scrollToOffset({ offset: 0, animated: true });
  });

  const fetch = () => dispatch(actions.fetch());
  // Once per mount, although `fetch` is a new function on each render.
  useEffect(fetch, []);
  // True only after a failure, with no fetch under way and no earlier success.
  useFetchAgain(hasFailed && !isLoading && !isLoaded, fetch);

  // Ids are only ever added. One that arrives unseen and is then acknowledged comes back with
  // `unseen` false, yet is still in here and keeps its tint.
  const shownAsNew = useRef(new Set<string>()).current;
  // The set has to be filled before the rows are built from it. Adding an id twice changes
  // nothing, so this may run again at will. Notifications that yield no text get no row.
  const items = useMemo(() => {
    for (const { id, unseen } of notifications) if (unseen) shownAsNew.add(id);
    return notifications
      .filter((notification) => getNotificationText(notification, translate))
      .map((notification) => ({ notification, isNew: shownAsNew.has(notification.id) }));
  }, [notifications, shownAsNew, translate]);

  // Each once: what can't be marked now is marked the next time.
  const marked = useRef(new Set<string>()).current;
  // Runs again when notifications change, but dispatches only if an unseen id is new to `marked`.
  // Ids are noted before the dispatch, so a failed acknowledgement isn't repeated with each update
  // of the store. The action covers all notifications, including those without a row.
  useFocusEffect(() => {
    const fresh = notifications.filter(({ id, unseen }) => unseen && !marked.has(id));
    if (fresh.length === 0) return;
    for (const { id } of fresh) marked.add(id);
    dispatch(actions.markAllAsAcknowledged());
  }, [notifications]);

  // Comes first, so that rows already there stay visible while a fetch runs or after it has
  // failed.
  if (items.length > 0) {
    // What the service has told since the start is there without the rest.
    const lacksOthers = !isLoaded && hasFailed;
    return (
      <CoreFlatList
        ref={list}
        data={items}
        renderItem={renderItem}
        keyExtractor={getKey}
        maintainVisibleContentPosition={keepsNoRowInPlace}
        ListFooterComponent={lacksOthers ? <Retry padding={20} onRetry={fetch} isLoading={isLoading} /> : null}
      />
    );
  }
  // Also reached when there are notifications but none of them has a text.
  if (isLoaded) {
    return (
      <CentredPresentationView
        ImageComponent={PriceAlertBigImage}
        title={translate('notifications.empty.title')}
        subtitle={translate('notifications.empty.description')}
      />
    );
  }
  // Before the fetch has reported anything, neither flag is set and the skeleton shows.
  return hasFailed ? <Retry onRetry={fetch} isLoading={isLoading} /> : <NotificationsSkeleton />;
}
