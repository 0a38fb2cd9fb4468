/*
 * Draws a picked image so that it fills a square of `containerSize`, with an overlay on top. The
 * longer side hangs over the square and is cut off by its hidden overflow.
 */
import { getHeightKeepingAspectRatio, getWidthKeepingAspectRatio } from '@/core/storage/images';
import { ImageOverlay } from '../components/ImageOverlay';
import { CoreImage } from '../CoreImage';
import { CoreView, type CoreViewProps } from '../CoreView';

type Props = Pick<CoreViewProps, 'borderRadius' | 'onPress' | 'aria-label'> & {
  /** A data URI, or a JPEG's base64. */
  source: string;
  imageWidth: number;
  imageHeight: number;
  containerSize: number;
};

/** The picture covers a square. */
export function CreateMessageImagePreview({
  source,
  imageWidth: width,
  imageHeight: height,
  containerSize,
  borderRadius,
  ...props
}: Props) {
  // The shorter side takes `containerSize` and the longer one follows from the ratio, so no gap
  // stays: 400 × 200 in a square of 100 becomes 200 × 100. Equal sides go the landscape way.
  const isPortrait = height > width;
  return (
    <CoreView {...props} width={containerSize} height={containerSize} borderRadius={borderRadius} overflow="hidden" alignItems="center">
      <CoreImage
        source={source.startsWith('data:image') ? source : `data:image/jpeg;base64,${source}`}
        width={isPortrait ? containerSize : getWidthKeepingAspectRatio(containerSize, { width, height })}
        height={isPortrait ? getHeightKeepingAspectRatio(containerSize, { width, height }) : containerSize}
      />
      <ImageOverlay borderRadius={typeof borderRadius === 'number' ? borderRadius : undefined} />
    </CoreView>
  );
}
