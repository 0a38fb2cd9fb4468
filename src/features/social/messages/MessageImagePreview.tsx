/*
 * Shows a picture from a message in a pressable frame that is as wide as its container and no
 * higher than maxHeight.
 */
import { StyleSheet } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { NetworkImageData } from '@/core/schemas/linkPreview';
import { getHeightKeepingAspectRatio } from '@/core/storage/images';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';

type Props = Pick<CoreViewProps, MarginKey | 'onPress' | 'testID'> & {
  data: NetworkImageData;
  containerWidth: number;
  /** A taller picture is cut at the bottom. */
  maxHeight: number;
};

/** Has its size before it has its picture, so that nothing moves when that comes. */
export function MessageImagePreview({ data, containerWidth, maxHeight, testID, ...props }: Props) {
  const translate = useTranslate();
  // The picture keeps this full height and only the frame is limited. If it comes to 600 and
  // maxHeight is 400, the frame is 400 high and its hidden overflow cuts off the lower 200.
  const height = getHeightKeepingAspectRatio(containerWidth, data);
  return (
    <CoreView
      {...props}
      aria-label={translate('social.image.open')}
      width={containerWidth}
      height={Math.min(height, maxHeight)}
      overflow="hidden"
      borderRadius={15}
      borderWidth={StyleSheet.hairlineWidth}
      borderColor="stroke"
      backgroundColor="altBackground"
      noPressFeedback
    >
      <CoreImage source={data.url} width={containerWidth} height={height} resizeMode="cover" testID={testID} />
    </CoreView>
  );
}
