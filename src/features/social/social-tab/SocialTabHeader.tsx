import { Platform } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useAppHeaderStore } from '@/core/layout/appHeader';
import { ScreenHeaderBar, ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import { CoreButton, CoreButtonPresetConfigs } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { communitiesListScreen } from '../communities/communitiesListScreen';
import { NotificationBellButton } from '../NotificationBellButton';
import { OwnProfileAvatar } from '../profile/OwnProfileAvatar';

/** Two buttons on the right, so that the title stays in the middle. */
const SIDE_WIDTH = 2 * CoreButtonPresetConfigs.Icon().height;

/** Who the customer is here. Wide windows have one header for all tabs. */
export function SocialTabHeader() {
  const translate = useTranslate();
  if (useAppHeaderStore((store) => store.isShown)) return null;
  return (
    <ScreenHeaderBar>
      <CoreView width={SIDE_WIDTH} paddingLeft={8}>
        <OwnProfileAvatar size={32} showEmptyAvatarIfNoSocialProfile />
      </CoreView>
      <ScreenHeaderDefaultTitleText flex={1} alignSelf="center" textAlign="center" aria-hidden={Platform.OS === 'web'}>
        {translate('main-tabs.social')}
      </ScreenHeaderDefaultTitleText>
      <CoreView width={SIDE_WIDTH} flexDirection="row" justifyContent="flex-end">
        <CoreButton.Icon
          icon="search-selected-no"
          iconSize={22}
          aria-label={translate('social.communities.search')}
          onPress={() => communitiesListScreen.open({ type: 'all', autoFocusSearch: true })}
        />
        <NotificationBellButton noBackground testID="notification-bell-button-social" />
      </CoreView>
    </ScreenHeaderBar>
  );
}
