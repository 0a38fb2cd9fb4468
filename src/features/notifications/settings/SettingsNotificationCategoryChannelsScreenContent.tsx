/*
 * Shows one category's channels as switches. The category is looked up by name in the list that
 * the shared hook loads, so the screen also works when it is opened without the list screen before
 * it. Pressing a switch just dispatches a request; the row keeps drawing the state from the store
 * and so moves when that changes. Channels that are required or suspended answer a press with a
 * shake instead. A push row also offers a way to the permission screen while the phone hasn't
 * granted pushes.
 */
import { useRef } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { selectIsLoading } from '@/core/centralStore/loaders';
import { useTradingTypeOrDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { Retry } from '@/core/ui/Retry';
import { hasPhoneSettings } from '@/platform/phoneSettings';
import { getPermissionStatus } from '@/store/customer/permissionsSlice';
import { pushNotificationPermissionsScreen } from '../notificationSettingsScreens';
import { type NotificationChannel, getChannelLoader, notificationSettingsSlice } from './notificationSettingsSlice';
import { useNotificationCategories } from './SettingsNotificationCategoriesScreenContent';

/** By which ways one kind of message comes. */
export function SettingsNotificationCategoryChannelsScreenContent({ categoryName }: { categoryName: string }) {
  const translate = useTranslate();
  const translateSpecific = useTradingTypeOrDealerSpecificTranslate();
  // Mounting this screen fetches the list again, so the switches start from the stored states and
  // then follow the fresh answer.
  const { categories, hasFailed, fetch } = useNotificationCategories();
  if (!categories && hasFailed) return <Retry onRetry={fetch} />;
  // Undefined in two cases: the list isn't there yet, or it has no such name. The check on
  // categories below tells them apart, so the empty state can't flash up during loading.
  const category = categories?.find(({ name }) => name === categoryName);
  // Messages and pushes may name one that is gone.
  if (categories && !category) return <EmptyState />;
  // Stays undefined until the category is known, which also keeps the text block out of the
  // layout.
  const description = category && translateSpecific(`notifications.categories.${categoryName}.description`);
  return (
    <CoreScrollView>
      {description ? <CoreText.ContentLight margin={20}>{description}</CoreText.ContentLight> : null}
      <GroupHeader title={translate('notifications.channels.title')} />
      {category?.channels.map((channel, index) => (
        <ChannelItem
          key={channel.id}
          categoryName={categoryName}
          channel={channel}
          bottomSeparatorWider={index < category.channels.length - 1}
        />
      ))}
    </CoreScrollView>
  );
}

type ItemProps = { categoryName: string; channel: NotificationChannel; bottomSeparatorWider: boolean };

function ChannelItem({ categoryName, channel: { id: channelId, type, state }, bottomSeparatorWider }: ItemProps) {
  const translate = useTranslate();
  const item = useRef<ShakeableHandle>(null);
  // The customer can't change these two states. Required is drawn as switched on and suspended as
  // switched off, both faded and with the reason in brackets after the title.
  const isFixed = state === 'required' || state === 'suspended';
  // Anything but granted counts here, not just an outright denial, so the warning also appears
  // before the customer has been asked.
  const isPushRefused = useReduxState((store: PermissionsState) => getPermissionStatus(store, 'pushNotifications')) !== 'granted';
  // The loader is built from the same address as the one the toggle request runs under, so the
  // spinner appears on the row that was pressed and not on its neighbours.
  const isLoading = useReduxState(selectIsLoading(getChannelLoader({ categoryName, channelId })));
  const title = translate(`notifications.channels.type.${type}`);
  // Shown just for fixed channels, so the second text is never seen on an enabled or disabled one.
  const reason = state === 'suspended' ? translate('notifications.channels.suspended') : translate('notifications.channels.required');
  // Sends the address without a target state; the handler works that out from the store when it
  // runs.
  const toggle = () => {
    if (isFixed) item.current?.shake();
    else dispatch(notificationSettingsSlice.actions.requestToggleChannelState({ categoryName, channelId }));
  };
  return (
    <CoreAnimations.Shakeable ref={item}>
      <ListItem.Master
        title={isFixed ? `${title} (${reason})` : title}
        switch
        selected={state === 'enabled' || state === 'required'}
        faded={isFixed}
        loading={isLoading}
        onPress={toggle}
        bottomSeparatorWider={bottomSeparatorWider}
        {...(type === 'push' &&
          hasPhoneSettings &&
          isPushRefused && {
            rightButtonIcon: 'status-warning-fill-no',
            rightButtonIconSize: 24,
            rightButtonIconColor: 'warning',
            // Present just on push rows, on phones with settings to open, while the permission
            // isn't granted. Otherwise the spread value is false, which adds no props, and the row
            // has no right button.
            onRightButtonPress: () => void pushNotificationPermissionsScreen.open({}, { strategy: 'modal' }),
          })}
        testID={`notification-settings-categories-${categoryName}-${type}-toggle`}
      />
    </CoreAnimations.Shakeable>
  );
}

/**
 * Taken from the selector's own first parameter, so it follows whatever state the selector asks
 * for.
 */
type PermissionsState = Parameters<typeof getPermissionStatus>[0];
