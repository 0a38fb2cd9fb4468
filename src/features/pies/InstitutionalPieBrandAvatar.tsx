import type { MarginKey } from '@/core/ui/CoreView';
import { RemoteAvatar, type RemoteAvatarProps } from '@/core/ui/RemoteAvatar';
import { useColors } from '@/core/ui/theme';

type Props = Pick<RemoteAvatarProps, MarginKey | 'round' | 'backgroundColor'> & { name: string; size: number };

/** The sign of whoever makes a ready-made pie. */
export function InstitutionalPieBrandAvatar({ name, backgroundColor, ...props }: Props) {
  const { altBackground } = useColors();
  return (
    <RemoteAvatar
      {...props}
      imagePath={name}
      imagePathPrefix="model-pie-issuer-"
      fallbackString={name}
      backgroundColor={backgroundColor ?? altBackground}
    />
  );
}
