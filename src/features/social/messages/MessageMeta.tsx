/*
 * Draws the line above a message: the name with an optional caption on the left, and the time or a
 * follow button on the right. Two values worked out before the drawing decide the layout: whether
 * there is a profile to follow, and whether the time moves below the name. The rest is passed on
 * to the name, the button and the row.
 */
import { memo } from 'react';
import type { ProfileDecoration, PublicProfile } from '@/core/schemas/socialProfiles';
import { RelativeDate } from '@/core/ui/components/RelativeDate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import type { ColorCode } from '@/core/ui/palettes';
import { FollowProfileButton } from '../followers/FollowProfileButton';
import { useOwnSocialProfileId } from '../ownSocialProfile';
import { ProfileUsername } from '../profile/ProfileUsername';

type Props = Pick<CoreViewProps, MarginKey | 'flex' | 'justifyContent' | 'alignItems'> & {
  username: string;
  decorations?: readonly ProfileDecoration[];
  textSize: 'medium' | 'large';
  timestamp?: number;
  /**
   * Counts only for the time beside the name; below the name it has a line height of 16 and no
   * font size from here.
   */
  relativeDateFontSize?: number;
  /** With both of them, the name leads to the profile. */
  profileIdForNavigation?: string;
  profileOpenerLoggingProps?: Record<string, unknown>;
  onProfileUsernamePress?: () => void;
  profileUsernameColor?: ColorCode;
  /**
   * Its box has 8 of padding below and a margin of -8, which cancel out: the area to press reaches
   * lower, but what follows doesn't move.
   */
  captionBelowUsername?: string;
  onCaptionBelowUsernamePress?: () => void;
  /** Takes the place of the time, for the given profile. */
  displayFollowButton?: boolean;
  /**
   * Somebody counts as followed when followedAt is above 0; a missing value is taken as 0.
   */
  profile?: PublicProfile;
  isFromInstrumentScreen?: boolean;
};

/** Who speaks, and since when it stands there. */
export const MessageMeta = memo(function MessageMeta({
  username,
  decorations,
  textSize,
  timestamp,
  relativeDateFontSize = 15,
  profileIdForNavigation,
  profileOpenerLoggingProps,
  onProfileUsernamePress,
  profileUsernameColor,
  captionBelowUsername,
  onCaptionBelowUsernamePress,
  displayFollowButton,
  profile,
  isFromInstrumentScreen,
  ...layout
}: Props) {
  const ownId = useOwnSocialProfileId();
  // Holds the profile only when the button is asked for and the profile is neither the customer's
  // own nor blocked. Otherwise, and also when no profile was given, it is undefined and the time
  // gets its usual place back.
  const followed = displayFollowButton && profile?.id !== ownId && !profile?.isBlocked ? profile : undefined;
  const isTextLarge = useIsTextLarge();
  // Beside a large name there is no room for both.
  const isTimeBelow = followed ? !captionBelowUsername : isTextLarge;
  // With the button, the time stands below the name, or nowhere if a caption already has that
  // place. Without it, the time stands on the right, or below when the text is large. The
  // timestamp is compared with undefined, so that 0 is still drawn.
  return (
    <CoreRow {...layout}>
      <CoreView flex={1}>
        <ProfileUsername
          username={username}
          decorations={decorations}
          textSize={textSize}
          color={profileUsernameColor}
          onPress={onProfileUsernamePress}
          profileIdForNavigation={profileIdForNavigation}
          profileOpenerLoggingProps={profileOpenerLoggingProps}
        />
        {captionBelowUsername && (
          <CoreView alignSelf="flex-start" maxWidth="100%" paddingBottom={8} marginBottom={-8} onPress={onCaptionBelowUsernamePress}>
            <CoreText.Caption plain lineHeight="compact" numberOfLines={1} color={profileUsernameColor}>
              {captionBelowUsername}
            </CoreText.Caption>
          </CoreView>
        )}
        {isTimeBelow && timestamp !== undefined && <RelativeDate timestamp={timestamp} lineHeight={16} />}
      </CoreView>
      {followed ? (
        <CoreView marginLeft={15}>
          <FollowProfileButton
            profileId={followed.id}
            isFollowing={(followed.followedAt ?? 0) > 0}
            sourceUI="blocked-profiles-list"
            sourceProfile={followed}
            isFromInstrumentScreen={isFromInstrumentScreen}
          />
        </CoreView>
      ) : (
        !isTimeBelow && timestamp !== undefined && <RelativeDate timestamp={timestamp} fontSize={relativeDateFontSize} marginLeft={5} />
      )}
    </CoreRow>
  );
});
