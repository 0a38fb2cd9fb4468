import { Avatar } from '@/core/ui/Avatar';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { buildRemoteAvatarUrl } from '@/core/ui/RemoteAvatar';
import { useColors } from '@/core/ui/theme';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { pieIconPaths } from './icons/pieIconPaths';

type Props = Pick<CoreViewProps, MarginKey | 'onPress' | 'aria-label'> & {
  /** A picture's name, or a ticker. */
  icon?: string | null;
  iconType?: 'ICON' | 'TICKER';
  size: number;
  selected?: boolean;
  noBackground?: boolean;
};

export function PieIcon({ icon, iconType = 'ICON', size, selected, noBackground, ...props }: Props) {
  const colors = useColors();
  return (
    <CoreView
      {...props}
      width={size}
      height={size}
      borderRadius={10}
      borderWidth={1}
      borderColor={selected ? 'brand' : 'transparent'}
      backgroundColor={noBackground ? undefined : 'altBackground'}
      alignItems="center"
      justifyContent="center"
      flexShrink={0}
    >
      {icon && iconType === 'TICKER' ? <InstrumentAvatar ticker={icon} size={0.8 * size} /> : null}
      {icon && iconType === 'ICON' ? (
        <Avatar
          source={buildRemoteAvatarUrl(icon, { prefix: 'pies/' })}
          size={size - 2}
          fallbackString={icon}
          fallbackPath={pieIconPaths[icon]}
          {...(noBackground && { fallbackPathColor: colors.icon, backgroundColor: colors.transparent, underlayColor: colors.transparent })}
          fadeInDuration={0}
        />
      ) : null}
    </CoreView>
  );
}
