/*
 * Renders the community's messages as an endless list, with a skeleton, a retry or an empty view
 * in its place until there are rows. Rows, paging and errors come from one paged endpoint; a
 * second one holds the unseen count. The two act on each other: a loaded first page sets the count
 * to zero, and a count that changes to something else invalidates the pages and prefetches the
 * first. Requests to scroll up arrive through `centreArch`.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CentredPresentationView } from '@/core/ui/components/PresentationView';
import { CoreFlatList, keepsNoRowInPlace } from '@/core/ui/CoreFlatList';
import { CoreView } from '@/core/ui/CoreView';
import { PriceAlertBigImage } from '@/core/ui/images/investingImages';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useArchListener } from '@/core/util/arch';
import { useValueDidUpdate } from '@/core/util/hooks';
import { type ListedSocialNotification, useGetSocialNotificationsEndpoint } from '@/features/social/socialNotifications';
import { SocialNotificationsTypesPayload } from '@/features/social/socialNotificationTypes';
import { useGetSocialNotificationsUnseenCountEndpoint, useSocialUnseenCount } from '@/features/social/socialUnseenCount';
import { centreArch } from './centreArch';
import { NotificationsSkeleton } from './NotificationsSkeleton';
import { SocialNotificationTile } from './SocialNotificationTile';

/**
 * Kept outside the component, so that the list gets the same function on each render.
 */
const renderItem = ({ item }: { item: ListedSocialNotification }) => <SocialNotificationTile notification={item} />;

/** What has happened around the customer in the community. */
export function SocialNotificationsList() {
  const translate = useTranslate();
  const { data, firstPage, error, refresh, isRefreshing, fetchNextPage, hasNextPage, isLoadingNextPage, extractEntityId } =
    useGetSocialNotificationsEndpoint(SocialNotificationsTypesPayload);
  const list = useRef<FlashListRef<ListedSocialNotification>>(null);
  useArchListener(centreArch, 'scrollTabToTop', (tab) => {
    // The event names a tab, so requests for other tabs are passed over. The ref is empty while
    // the skeleton, the retry or the empty view is shown, and then nothing happens.
    if (tab === 'social') list.current?.scrollToOffset({ offset: 0, animated: true });
  });

  // The service takes for seen what it has handed out.
  useEffect(() => {
    if (firstPage) useGetSocialNotificationsUnseenCountEndpoint.setData(SocialNotificationsTypesPayload, { data: 0 });
  }, [firstPage]);
  // More has come while the customer was away from the app: it joins what they have read down to.
  useValueDidUpdate(useSocialUnseenCount(), (count) => {
    // Zero is what the effect above writes itself: let through, clearing the count would ask for
    // the first page once more. Without data there is no list yet that could be out of date.
    if (count === 0 || !data) return;
    useGetSocialNotificationsEndpoint.invalidate(() => true);
    void useGetSocialNotificationsEndpoint.prefetchFirstPage(SocialNotificationsTypesPayload);
  });

  // An error takes the whole view only while there is no data at all. Once rows exist they stay,
  // and the failure of a further page shows in the footer.
  if (!data) return error ? <Retry onRetry={refresh} isLoading={isRefreshing} /> : <NotificationsSkeleton />;
  if (data.length === 0) {
    return (
      <CentredPresentationView
        ImageComponent={PriceAlertBigImage}
        title={translate('notifications.empty.title')}
        subtitle={translate('notifications.empty.social')}
      />
    );
  }
  // After a failed page `onEndReached` is taken away, so that resting at the end doesn't repeat
  // the request by itself; the footer's retry is then the way on.
  return (
    <CoreFlatList
      ref={list}
      data={data}
      renderItem={renderItem}
      keyExtractor={(item) => String(extractEntityId(item))}
      maintainVisibleContentPosition={keepsNoRowInPlace}
      onEndReached={hasNextPage && !error ? fetchNextPage : undefined}
      ListFooterComponent={
        hasNextPage && error ? (
          <Retry padding={20} onRetry={fetchNextPage} isLoading={isLoadingNextPage} />
        ) : isLoadingNextPage ? (
          <CoreView height={80}>
            <Loader />
          </CoreView>
        ) : null
      }
    />
  );
}
