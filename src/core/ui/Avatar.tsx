import Color from 'color';
import { memo, useMemo } from 'react';
import Svg, { Path } from 'react-native-svg';
import { round } from '@/core/util/rounding';
import { CoreImage, type CoreImageProps } from './CoreImage';
import { CoreText } from './CoreText';
import { CoreView } from './CoreView';
import type { ColorCode, ColorName, Palette } from './palettes';
import { useColors } from './theme';

export const AvatarBorderRadius = (isRound: boolean | undefined, size: number): number => round(isRound ? size / 2 : size / 3);

export const AvatarTints = ['brand', 'overnight', 'positive', 'dusk', 'warning'] satisfies ColorName[];

/** The same letters always have the same tint. */
function getTint(text: string): ColorName {
  let sum = 0;
  for (const letter of text) sum = (sum * 31 + letter.charCodeAt(0)) % 9973;
  return AvatarTints[sum % AvatarTints.length]!;
}

/** A sign that stands for a picture has a colour of its own. */
export const useSignColor = (sign = '') => useColors()[getTint(sign)];

/** Light enough for letters in the tint itself. */
export const getTintBackground = (tint: string, { mainBackground }: Palette) => {
  const background = Color(mainBackground);
  return background.mix(Color(tint), background.isDark() ? 0.2 : 0.12).hex() as ColorCode;
};

/** The first two letters or digits, or a currency's sign. */
const getInitials = (text: string): string =>
  Array.from(text.replace(/[^\dA-Za-z$£¥\u00C0-\uFFFF]/g, ''))
    .slice(0, 2)
    .join('');

type FallbackProps = Required<Pick<AvatarProps, 'fallbackString' | 'size'>> & Pick<AvatarProps, 'fallbackPath' | 'fallbackPathColor'>;

export function AvatarFallback({ fallbackString, fallbackPath, fallbackPathColor, size }: FallbackProps) {
  const colors = useColors();
  const tint = colors[getTint(fallbackString)];
  const backgroundColor = useMemo(() => getTintBackground(tint, colors), [tint, colors]);
  const initials = getInitials(fallbackString);
  const pathScale = fallbackPathColor ? 0.85 : 0.6;
  return (
    <CoreView
      alignSelf="stretch"
      flex={1}
      alignItems="center"
      justifyContent="center"
      backgroundColor={fallbackPathColor ? undefined : backgroundColor}
      // The name stands beside it.
      aria-hidden
    >
      {fallbackPath ? (
        <Svg width={size * pathScale} height={size * pathScale} viewBox="0 0 256 256">
          <Path d={fallbackPath} fill={fallbackPathColor ?? tint} />
        </Svg>
      ) : (
        <CoreText.Master
          plain
          allowFontScaling={false}
          fontSize={round(initials.length > 1 ? (size * 3) / 8 : size / 2)}
          lineHeight={round(size / 2)}
          weight={600}
          color={tint}
          numberOfLines={1}
        >
          {initials}
        </CoreText.Master>
      )}
    </CoreView>
  );
}

export type AvatarProps = Omit<CoreImageProps, 'width' | 'height' | 'borderRadius' | 'Fallback'> & {
  size: number;
  round?: boolean;
  /** Tried when `source` can't be shown. */
  fallbackSource?: CoreImageProps['source'];
  /** Stands in when no picture can be shown. */
  fallbackString?: string;
  /** Drawn instead of its letters: an outline in a square of 256 units. */
  fallbackPath?: string;
  /** With it the outline has no ground of its own. */
  fallbackPathColor?: ColorCode;
};

export const Avatar = memo(function Avatar({
  size,
  round: isRound,
  fallbackSource,
  fallbackString,
  fallbackPath,
  fallbackPathColor,
  style,
  ...props
}: AvatarProps) {
  const { lightBackground } = useColors();
  const { backgroundColor = lightBackground, underlayColor = lightBackground, resizeMode } = props;
  const Fallback = useMemo(() => {
    if (fallbackSource) {
      // It lies in this one's box, and so has no margins or border of its own.
      return () => (
        <Avatar
          {...{ size, round: isRound, fallbackString, fallbackPath, fallbackPathColor, backgroundColor, underlayColor, resizeMode }}
          source={fallbackSource}
        />
      );
    }
    return fallbackString ? () => <AvatarFallback {...{ fallbackString, fallbackPath, fallbackPathColor, size }} /> : undefined;
  }, [fallbackSource, fallbackString, fallbackPath, fallbackPathColor, size, isRound, backgroundColor, underlayColor, resizeMode]);

  return (
    <CoreImage
      {...props}
      backgroundColor={backgroundColor}
      underlayColor={underlayColor}
      width={size}
      height={size}
      borderRadius={AvatarBorderRadius(isRound, size)}
      Fallback={Fallback}
      style={[{ flexShrink: 0 }, style]}
    />
  );
});

/** A hairline over an avatar: put it right after one, in the same box. */
export function AvatarBorder({
  size,
  round: isRound,
  borderColor = 'rgba(255, 255, 255, 0.15)',
}: Pick<AvatarProps, 'size' | 'round' | 'borderColor'>) {
  return (
    <CoreView
      position="absolute"
      width={size}
      height={size}
      borderWidth={0.5}
      borderColor={borderColor}
      borderRadius={AvatarBorderRadius(isRound, size)}
      pointerEvents="none"
    />
  );
}
