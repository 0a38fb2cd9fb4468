import { Avatar } from '@/core/ui/Avatar';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { ProfileOpener } from './ProfileOpener';

type Props = {
  size: number;
  avatarUrl?: string;
  marginRight?: number;
  onPress?: () => void;
  /** Whose picture it is, where a press leads somewhere. Without it, a name beside it leads to the same. */
  name?: string;
  /** With both of them, a press leads to the profile. */
  profileIdForNavigation?: string;
  profileOpenerLoggingProps?: Record<string, unknown>;
};

/** Nobody has to hear a name twice, or to pass it twice by keyboard. */
const getAccess = (name: string | undefined) => (name ? { 'aria-label': name } : ({ 'aria-hidden': true, tabIndex: -1 } as const));

/** Somebody's picture. */
export function ProfileAvatar({ profileIdForNavigation, profileOpenerLoggingProps, marginRight, onPress, name, ...picture }: Props) {
  if (profileIdForNavigation && profileOpenerLoggingProps) {
    return (
      <ProfileOpener
        profileIdForNavigation={profileIdForNavigation}
        loggingProps={profileOpenerLoggingProps}
        marginRight={marginRight}
        onPress={onPress}
        {...getAccess(name)}
      >
        <Picture {...picture} />
      </ProfileOpener>
    );
  }
  return (
    <CoreView marginRight={marginRight} onPress={onPress} {...(onPress && getAccess(name))}>
      <Picture {...picture} />
    </CoreView>
  );
}

const Picture = ({ size, avatarUrl }: Pick<Props, 'size' | 'avatarUrl'>) => (
  <CoreView width={size} height={size} testID="profile-avatar">
    {avatarUrl ? <Avatar round size={size} source={{ uri: avatarUrl }} /> : <Icon name="user" size={size} color="icon" />}
  </CoreView>
);
