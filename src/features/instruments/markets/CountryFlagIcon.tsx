import { CoreImage } from '@/core/ui/CoreImage';
import type { CoreViewProps } from '@/core/ui/CoreView';
import { buildRemoteAvatarUrl } from '@/core/ui/RemoteAvatar';

type Props = Pick<CoreViewProps, 'marginRight' | 'flexShrink' | 'alignSelf'> & { countryCode: string; size?: number };

export const CountryFlagIcon = ({ countryCode, size = 20, ...style }: Props) => (
  <CoreImage source={buildRemoteAvatarUrl(countryCode, { prefix: 'flag-' })} width={size} height={size} style={style} />
);
