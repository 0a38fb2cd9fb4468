import Color from 'color';
import { memo, useMemo } from 'react';
import { round } from '@/core/util/rounding';
import { CoreImage, type CoreImageProps } from './CoreImage';
import { CoreText } from './CoreText';
import { CoreView } from './CoreView';
import type { ColorName } from './palettes';
import { useColors } from './theme';

export const AvatarBorderRadius = (isRound: boolean | undefined, size: number): number => round(isRound ? size / 2 : size / 3);

const TINTS = ['brand', 'overnight', 'positive', 'dusk', 'warning'] satisfies ColorName[];

/** The same letters always have the same tint. */
function getTint(text: string): ColorName {
  let sum = 0;
  for (const letter of text) sum = (sum * 31 + letter.charCodeAt(0)) % 9973;
  return TINTS[sum % TINTS.length]!;
}

export function AvatarFallback({ fallbackString, size }: { fallbackString: string; size: number }) {
  const colors = useColors();
  const backgroundColor = useMemo(() => {
    const share = Color(colors.mainBackground).isDark() ? 0.2 : 0.1;
    return Color(colors.mainBackground)
      .mix(Color(colors[getTint(fallbackString)]), share)
      .hex();
  }, [colors, fallbackString]);
  // A pair of currencies fits in too.
  const fontSize = round(size / (fallbackString.length > 5 ? 6 : 4));
  return (
    <CoreView alignSelf="stretch" flex={1} alignItems="center" justifyContent="center" backgroundColor={backgroundColor}>
      <CoreText.Master fontSize={fontSize} lineHeight={round(size / 3)} weight={500} color={colors.text2} numberOfLines={1} plain>
        {fallbackString}
      </CoreText.Master>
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
};

export const Avatar = memo(function Avatar({ size, round: isRound, fallbackSource, fallbackString, style, ...props }: AvatarProps) {
  const { lightBackground } = useColors();
  const { backgroundColor = lightBackground, underlayColor = lightBackground, resizeMode } = props;
  const Fallback = useMemo(() => {
    if (fallbackSource) {
      // It lies in this one's box, and so has no margins or border of its own.
      return () => (
        <Avatar {...{ size, round: isRound, fallbackString, backgroundColor, underlayColor, resizeMode }} source={fallbackSource} />
      );
    }
    return fallbackString ? () => <AvatarFallback fallbackString={fallbackString} size={size} /> : undefined;
  }, [fallbackSource, fallbackString, size, isRound, backgroundColor, underlayColor, resizeMode]);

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
