/*
 * Shows an avatar with a fixed picture that follows the theme's content type, cut to a circle: a
 * size of 40 gets a radius of 20.
 */
import { themeImages } from '../images/themeImages';
import { useThemeContentType } from '../theme';
import { LegacyAvatar, type LegacyAvatarProps } from './LegacyAvatar';

/** Stands for the company where a person's avatar would be. */
export function ZelvioAvatar(props: Omit<LegacyAvatarProps, 'source' | 'getBorderRadius' | 'borderWidth' | 'borderColor'>) {
  return (
    <LegacyAvatar
      {...props}
      source={themeImages.zelvio_avatar()[useThemeContentType()]}
      getBorderRadius={(size) => size / 2}
      borderColor={ZelvioAvatar.borderColor}
    />
  );
}
// Kept on the component, so other code can use the same colour.
ZelvioAvatar.borderColor = 'rgba(255, 255, 255, 0.15)' as const;
