import Color from 'color';
import { StyleSheet } from 'react-native';
import { AvatarBorderRadius } from '../Avatar';
import { CoreView, type CoreViewProps } from '../CoreView';
import type { ColorCode, ColorName } from '../palettes';
import { useColors } from '../theme';
import { LegacyImage, type LegacyImageProps } from './LegacyImage';

export type LegacyAvatarProps = Pick<LegacyImageProps, 'source' | 'renderFallback' | 'fadeIn'> &
  Pick<CoreViewProps, 'borderWidth' | 'borderColor' | 'style' | 'testID'> & {
    size: number;
    getBorderRadius: (size: number) => number;
    backgroundColor?: ColorName;
    /** Under the picture once it is there. */
    loadedBackgroundColor?: ColorName;
  };

export function LegacyAvatar({
  size,
  getBorderRadius,
  source,
  renderFallback,
  fadeIn = 'fresh-download',
  backgroundColor,
  loadedBackgroundColor,
  borderWidth = StyleSheet.hairlineWidth,
  borderColor,
  style,
  testID,
}: LegacyAvatarProps) {
  const colors = useColors();
  return (
    <CoreView
      width={size}
      height={size}
      backgroundColor={backgroundColor && colors[backgroundColor]}
      borderRadius={getBorderRadius(size)}
      borderWidth={borderWidth}
      borderColor={borderColor ?? (Color(colors.icon).alpha(0.15).string() as ColorCode)}
      alignItems="center"
      justifyContent="center"
      overflow="hidden"
      style={style}
      testID={testID}
    >
      <LegacyImage
        {...{ source, renderFallback, fadeIn }}
        style={{ width: size, height: size }}
        loadedImageUnderlayStyle={
          loadedBackgroundColor && { backgroundColor: colors[loadedBackgroundColor], borderRadius: getBorderRadius(size) + 1 }
        }
        testID="avatar-image"
      />
    </CoreView>
  );
}
LegacyAvatar.getSquaredBorderRadius = (size: number) => AvatarBorderRadius(false, size);
LegacyAvatar.getCircledBorderRadius = (size: number) => AvatarBorderRadius(true, size);
