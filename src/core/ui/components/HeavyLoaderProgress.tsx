import { memo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreText } from '../CoreText';
import { CoreView, fillParent } from '../CoreView';
import { LinearBounceLoader } from '../LinearBounceLoader';
import type { ColorCode } from '../palettes';

type Props = {
  text?: string;
  textColor?: ColorCode;
  loaderColor: ColorCode;
  loaderBackgroundColor?: ColorCode;
  loaderBackgroundOpacity?: number;
  /** Of the outer view and of the bar. */
  style?: StyleProp<ViewStyle>;
};

/** A bar that shows that a long wait goes on. */
export const HeavyLoaderProgress = memo(function HeavyLoaderProgress({
  text,
  textColor,
  loaderColor,
  loaderBackgroundColor = '#000000',
  loaderBackgroundOpacity = 0.2,
  style,
}: Props) {
  const width = Math.min(250, 0.6 * useContainerDimensions().width);
  return (
    <CoreView width={width} role="progressbar" aria-label={text} style={style}>
      {text ? (
        <CoreText.Caption color={textColor} textAlign="center" marginTop={15} marginBottom={10}>
          {text}
        </CoreText.Caption>
      ) : null}
      <CoreView width={width} height={6} borderRadius={3} overflow="hidden" style={style}>
        <CoreView {...fillParent} backgroundColor={loaderBackgroundColor} opacity={loaderBackgroundOpacity} />
        <LinearBounceLoader color={loaderColor} width={65} containerWidth={width} />
      </CoreView>
    </CoreView>
  );
});
