import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { type NotificationsParams, notificationsScreen } from '@/features/notifications/notificationsScreen';
import { useShouldDisplayBadgeOnNotificationsTab } from './socialUnseenCount';

type Props = Pick<CoreButtonProps, 'height' | 'marginLeft' | 'testID'> & {
  openWithSelectedTab?: NotificationsParams['selectedTab'];
  noBackground?: boolean;
};

/** Leads to the messages, and shows when there are new ones. */
export function NotificationBellButton({ openWithSelectedTab, noBackground, testID = 'notification-bell-button', ...layout }: Props) {
  const translate = useTranslate();
  const hasNew = useShouldDisplayBadgeOnNotificationsTab();
  const opener = notificationsScreen.useOpen(() => ({ selectedTab: openWithSelectedTab }), {
    minWindowOffset: 10,
    spaceBetweenAnchorAndContent: 10,
  });
  const isOpen = opener.useIsOpen();
  return (
    <CoreButton.Icon
      {...layout}
      icon={hasNew ? 'user-account-notifications-type-new-fill-no-size-default-counter-off' : 'notifications-type-default-fill-no'}
      iconSize={24}
      backgroundColor={noBackground ? undefined : isOpen ? 'altBackground' : 'mainBackground'}
      aria-label={translate(hasNew ? 'notifications.bell.new' : 'SettingsViewController.notifications')}
      onPress={opener}
      testID={testID}
    />
  );
}
