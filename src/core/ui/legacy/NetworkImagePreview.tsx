/*
 * Shows a remote picture in a bordered card whose height is settled before the picture loads, from
 * its known dimensions. Borders and background are defaults that the caller may replace; width,
 * height and clipping are set after the caller's props and stay fixed. As it is memoized, pass the
 * same `data` object again to avoid a new render.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { getHeightKeepingAspectRatio } from '@/core/storage/images';
import { ImageOverlay } from '../components/ImageOverlay';
import { CoreImage, type CoreImageProps } from '../CoreImage';
import { CoreView, type CoreViewProps, type MarginKey } from '../CoreView';
import { useColors } from '../theme';

type Props = Pick<CoreImageProps, 'resizeMode' | 'testID'> &
  Pick<CoreViewProps, MarginKey | 'backgroundColor' | 'borderColor' | 'borderRadius' | 'borderWidth' | 'onPress'> & {
    data: { url: string; width: number; height: number };
    containerWidth: number;
    containerHeight?: number;
    /** A taller picture is cut at the bottom. */
    maxHeight?: number;
    noOverlay?: boolean;
  };

/** A picture of known size in a card, so that nothing moves when it comes. */
export const NetworkImagePreview = memo(function NetworkImagePreview({
  data,
  containerWidth,
  containerHeight = getHeightKeepingAspectRatio(containerWidth, data),
  maxHeight = Infinity,
  resizeMode = 'cover',
  noOverlay,
  testID,
  ...props
}: Props) {
  // The image keeps containerHeight even when the card is lower: with 600 and a maxHeight of 400,
  // the lower 200 are clipped rather than the picture squeezed.
  const { stroke, altBackground } = useColors();
  return (
    <CoreView
      borderRadius={10}
      borderWidth={StyleSheet.hairlineWidth}
      borderColor={stroke}
      backgroundColor={altBackground}
      {...props}
      width={containerWidth}
      height={Math.min(containerHeight, maxHeight)}
      overflow="hidden"
      noPressFeedback
    >
      <CoreImage source={data.url} width={containerWidth} height={containerHeight} {...{ resizeMode, testID }} />
      {!noOverlay && <ImageOverlay />}
    </CoreView>
  );
});
