/*
 * Draws a notification as a row: its picture with an optional badge, then its text above its age.
 * The picture is an instrument's avatar, a theme image found by name, or a default image if the
 * name is missing or unknown. The remaining props go on to `NotificationText`, so a caller can
 * have the text cut and measured through the tile.
 */
import { Avatar, AvatarBorder } from '@/core/ui/Avatar';
import { RelativeDate } from '@/core/ui/components/RelativeDate';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreView } from '@/core/ui/CoreView';
import { themeImages } from '@/core/ui/images/themeImages';
import type { ColorCode } from '@/core/ui/palettes';
import { useThemeContentType } from '@/core/ui/theme';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { NotificationText, type NotificationTextProps } from './NotificationText';

/**
 * `NotificationRow` counts on this size and the gap of 15 to start its separator where the texts
 * begin; change them together.
 */
const AVATAR_SIZE = 50;
const BADGE_SIZE = 20;
/**
 * Makes the badge's box 20 + 2 * 2 = 24 wide, and the radius of 10 + 2 = 12 turns it into a
 * circle. The offset of -10 leaves the image itself 8 beyond the picture's edge.
 */
const RING = 2;

type Props = NotificationTextProps & {
  /** Of what it lies on: the badge stands out from the picture by it. */
  backgroundColor: ColorCode;
  /**
   * Here it colours only the age.
   */
  isNew?: boolean;
};

/** A message with its picture and its age. */
export function NotificationTile({ backgroundColor, isNew, ...props }: Props) {
  const { avatar, badge, timestamp } = props.notification;
  // A newer service may name pictures that this version doesn't have.
  const images: Partial<Record<string, (typeof themeImages)['chat']>> = themeImages;
  const contentType = useThemeContentType();
  // Empty for an unknown name too, and then no badge is drawn.
  const badgeImage = badge && images[badge]?.()[contentType];
  return (
    <CoreView flexDirection="row" alignItems={props.compact ? 'center' : 'flex-start'} gap={15}>
      <CoreView aria-hidden width={AVATAR_SIZE} height={AVATAR_SIZE}>
        {avatar?.type === 'instrument' ? (
          <InstrumentAvatar ticker={avatar.ticker} size={AVATAR_SIZE} />
        ) : (
          <>
            <Avatar round size={AVATAR_SIZE} source={((avatar && images[avatar.name]) ?? themeImages.zelvio_avatar)()[contentType]} />
            <AvatarBorder round size={AVATAR_SIZE} />
          </>
        )}
        {badgeImage && (
          <CoreView
            position="absolute"
            right={-8 - RING}
            bottom={-8 - RING}
            borderWidth={RING}
            borderColor={backgroundColor}
            borderRadius={BADGE_SIZE / 2 + RING}
            backgroundColor={backgroundColor}
          >
            <CoreImage source={badgeImage} width={BADGE_SIZE} height={BADGE_SIZE} />
          </CoreView>
        )}
      </CoreView>
      <CoreView flex={1} gap={props.compact ? 0 : 2}>
        <NotificationText {...props} />
        <RelativeDate timestamp={timestamp} color={isNew ? 'brand' : undefined} {...(!props.compact && { fontSize: 15 })} />
      </CoreView>
    </CoreView>
  );
}
