/*
 * Draws a social notification as a pressable row: an avatar with a badge for its type, a title
 * with an optional message, and the age. Wording, avatar data and badge come from
 * `socialNotificationTexts`, the frame from `NotificationRow`. The row and the avatar have
 * separate targets, the notification's own and the profile; inside a flyout, both close the
 * notifications before they open anything.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { RelativeDate } from '@/core/ui/components/RelativeDate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { type ColorCode, ThemesByName } from '@/core/ui/palettes';
import { useOwnSocialProfileId } from '@/features/social/ownSocialProfile';
import { ProfileAvatar } from '@/features/social/ProfileAvatar';
import type { ListedSocialNotification, SocialNotification } from '@/features/social/socialNotifications';
import { socialProfileScreen } from '@/features/social/socialProfileScreen';
import { openSocialNotification } from '../navigation/openSocialNotification';
import { notificationsScreen } from '../notificationsScreen';
import { NotificationRow, NotificationRowTitle } from './NotificationRow';
import {
  getAvatarBadgeConfig,
  getNotificationAvatarInfo,
  getNotificationMessageText,
  getNotificationTitleKey,
  getNotificationTitleParams,
  logNotificationTapAmplitudeEvent,
} from './socialNotificationTexts';

/**
 * Newness comes straight from `isUnseen`, with no memory here as in the general list: once the
 * flag is cleared, the tint goes. The avatar stays outside `NotificationRowTitle`, so it doesn't
 * become part of what the row's press is called.
 */
export function SocialNotificationTile({ notification }: { notification: ListedSocialNotification }) {
  const isFlyout = useFlyoutPresentationStyle() !== undefined;
  // The tap is logged first, before closing the flyout can take this tile away.
  const follow = () => {
    logNotificationTapAmplitudeEvent(notification);
    if (isFlyout) notificationsScreen.closeAll();
    return openSocialNotification(notification);
  };
  const { isUnseen, timestamp } = notification;
  return (
    <NotificationRow isNew={isUnseen} onPress={follow} testID="social-notification">
      {(backgroundColor) => (
        <CoreView flexDirection="row" gap={15}>
          <SocialNotificationAvatar notification={notification} backgroundColor={backgroundColor} />
          <NotificationRowTitle isNew={isUnseen}>
            <Body notification={notification} />
            <RelativeDate timestamp={timestamp} fontSize={15} color={isUnseen ? 'brand' : undefined} />
          </NotificationRowTitle>
        </CoreView>
      )}
    </NotificationRow>
  );
}

/**
 * Without a message the title stands alone and may take as many lines as it needs. Otherwise the
 * title is nested in the same text as the message, so both flow as one paragraph and share the
 * limit of four lines. Line breaks and the blanks around them shrink to one space, so "Well \n\n
 * done" becomes "Well done" and empty lines don't use up the limit.
 */
function Body({ notification }: { notification: SocialNotification }) {
  const translate = useTranslate();
  const title = translate(getNotificationTitleKey(notification, useOwnSocialProfileId()), getNotificationTitleParams(notification));
  const text = getNotificationMessageText(notification);
  if (text === undefined) return <CoreText.DescriptionLight>{title}</CoreText.DescriptionLight>;
  return (
    <>
      <CoreText.DescriptionLight color="text2" numberOfLines={4}>
        <CoreText.DescriptionLight color="text1">{title}</CoreText.DescriptionLight>
        {` ${text.replaceAll(/\s*\n\s*/g, ' ')}`}
      </CoreText.DescriptionLight>
      {text === '' && <Icon name="upload-image" size={18} color="icon" />}
    </>
  );
}

/**
 * Shared by both ways to the profile, so that they are logged with the same source.
 */
const loggingProps = { sourceUI: 'social-notification-avatar' };

type AvatarProps = { notification: SocialNotification; /** Of what it lies on. */ backgroundColor: ColorCode };

/**
 * The badge is 24 wide plus a border of 2 on each side, 28 in all, so the radius of 14 makes it a
 * circle. It lets touches through to what lies below it. Its fill comes from the light palette in
 * either theme, under an icon that is white in both.
 */
function SocialNotificationAvatar({ notification, backgroundColor }: AvatarProps) {
  const isFlyout = useFlyoutPresentationStyle() !== undefined;
  const { avatarUrl, profileId, username } = getNotificationAvatarInfo(notification);
  // Used only inside a flyout, in place of the avatar's own navigation. Nothing waits for the
  // profile to open, hence the `void`.
  const openBeside = () => {
    notificationsScreen.closeAll();
    void socialProfileScreen.open({ id: profileId, loggingProps });
  };
  const { badgeColor, iconName, iconSize } = getAvatarBadgeConfig(notification.type);
  return (
    <CoreView width={50} height={50}>
      <ProfileAvatar
        size={50}
        avatarUrl={avatarUrl ?? undefined}
        name={username}
        profileIdForNavigation={profileId}
        profileOpenerLoggingProps={loggingProps}
        onPress={isFlyout ? openBeside : undefined}
      />
      <CoreView
        pointerEvents="none"
        position="absolute"
        right={-6}
        bottom={-6}
        borderRadius={14}
        borderWidth={2}
        borderColor={backgroundColor}
        backgroundColor="mainBackground"
      >
        <Icon name={iconName} size={iconSize} color="white" containerSize={24} backgroundColor={ThemesByName.light.colors[badgeColor]} />
      </CoreView>
    </CoreView>
  );
}
