/*
 * Builds the notifications screen: a header and, below it, tabs for general and social
 * notifications, or the general list alone if the social part isn't visible to the customer. The
 * selected index lives here, and the two unseen counts decide which tabs carry a badge. Choosing
 * the current tab again changes no state but sends an event through `centreArch`, to which the
 * list in that tab can respond by scrolling up.
 */
import { useEffect, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { ScreenHeaderBar, ScreenHeaderCloseButton, ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import { CoreButton, CoreButtonPresetConfigs } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { type TavoTabSceneProps, TavoTabView } from '@/core/ui/tabView/TavoTabView';
import { useSocialUnseenCount } from '@/features/social/socialUnseenCount';
import { selectNativeConfig } from '@/store/customer/appSlice';
import { getUnseenNotificationsCount } from '@/store/customer/notificationsSlice';
import { useIsSocialVisibleStore } from '@/store/customer/useIsSocialVisibleStore';
import { settingsNotificationCategoriesScreen } from '../notificationSettingsScreens';
import { type NotificationTab, NotificationTabs, type NotificationsParams, notificationsScreen } from '../notificationsScreen';
import { centreArch } from './centreArch';
import { GeneralNotificationsList } from './GeneralNotificationsList';
import { SocialNotificationsList } from './SocialNotificationsList';

type Route = { key: NotificationTab; tabLocalizationKey: string };
/**
 * Keeps the order of `NotificationTabs`, because the index in the state is used for both arrays.
 * `satisfies` makes the compiler reject a tab whose title key doesn't exist.
 */
const routes: readonly Route[] = NotificationTabs.map((key) => ({
  key,
  tabLocalizationKey: `notifications.categories.${key}.title` satisfies TextKey,
}));

/**
 * Whatever isn't general gets the social list, so a further tab would need a case of its own.
 */
const Scene = ({ route }: TavoTabSceneProps<Route>) =>
  route.key === 'general' ? <GeneralNotificationsList /> : <SocialNotificationsList />;

/**
 * Reads the store once instead of subscribing, as only the moment of opening counts. A launch
 * without a push notification, or with one that leads to another screen, is logged as "tab-bar".
 */
function logOpening(): void {
  const { launchPushNotification } = getReduxState(selectNativeConfig);
  const sourceUI = launchPushNotification?.navigation?.screen === 'messages' ? 'push-notification' : 'tab-bar';
  AmplitudeLogger.logEvent('notifications-screen-opened', { sourceUI });
}

/** All that the customer was told: by the service, and by the community where they may see it. */
export function NotificationsScreenContent({ selectedTab = 'general' }: NotificationsParams) {
  const translate = useTranslate();
  // `selectedTab` counts only for the first render; a later change of it doesn't switch the tab.
  const [index, setIndex] = useState(NotificationTabs.indexOf(selectedTab));
  const hasUnseen = useReduxState(getUnseenNotificationsCount) > 0;
  const hasUnseenSocial = useSocialUnseenCount() > 0;
  // The empty list of dependencies keeps this to one event per mount, however often the tabs
  // change.
  useEffect(logOpening, []);

  // Starting at index 0, choosing 0 emits "scrollTabToTop" for "general", while choosing 1 only
  // sets the index. The check of `tab` covers an index outside the array.
  const select = (next: number) => {
    const tab = NotificationTabs[next];
    if (next === index && tab) centreArch.emit('scrollTabToTop', tab);
    else setIndex(next);
  };
  const badge = { color: 'brand', label: translate('notifications.new') } as const;
  return (
    <CoreView flex={1}>
      <Header />
      {useIsSocialVisibleStore() ? (
        <TavoTabView
          routes={routes}
          index={index}
          onIndexChange={select}
          SceneComponent={Scene}
          badgesByTab={{ general: hasUnseen ? badge : undefined, social: hasUnseenSocial ? badge : undefined }}
          lazy
          testID="notifications-screen-content"
        />
      ) : (
        <GeneralNotificationsList />
      )}
    </CoreView>
  );
}

/**
 * The left slot keeps the width of an icon button even when a flyout has no close button, so that
 * the title stays centred against the settings button on the right.
 */
function Header() {
  const translate = useTranslate();
  const isFlyout = useFlyoutPresentationStyle() !== undefined;
  return (
    <ScreenHeaderBar>
      <CoreView width={CoreButtonPresetConfigs.Icon().height}>{!isFlyout && <ScreenHeaderCloseButton />}</CoreView>
      <CoreView flex={1}>
        <ScreenHeaderDefaultTitleText textAlign="center">{translate('SettingsViewController.notifications')}</ScreenHeaderDefaultTitleText>
      </CoreView>
      <PushNotificationsSettingsButton />
    </ScreenHeaderBar>
  );
}

function PushNotificationsSettingsButton() {
  const translate = useTranslate();
  const isFlyout = useFlyoutPresentationStyle() !== undefined;
  // The hook has to run during render; the press then only uses the opener it returned.
  const opener = settingsNotificationCategoriesScreen.useOpen();
  const open = async () => {
    // The flyout is closed before the settings open, so that it doesn't stay over them.
    if (isFlyout) notificationsScreen.closeAll();
    await opener.open();
  };
  return (
    <CoreButton.Icon
      icon="settings-size-default"
      iconSize={22}
      aria-label={translate('notifications.settings')}
      onPress={open}
      testID="notification-settings-button"
    />
  );
}
