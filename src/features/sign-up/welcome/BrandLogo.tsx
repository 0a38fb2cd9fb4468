/*
 * Draws the brand's logo at a wanted height and derives the width from the asset's proportions:
 * half the height gives half the width.
 */
import { ZelvioLogoImage } from '@/core/ui/images/brandImages';
import type { ImageAssetProps } from '@/core/ui/createImageAssetComponent';

const { width, height: naturalHeight } = ZelvioLogoImage.asset;

export const BrandLogo = ({ height = naturalHeight, style }: { height?: number; style?: ImageAssetProps['style'] }) => (
  <ZelvioLogoImage forceDimensions={{ height, width: (height * width) / naturalHeight, resizeMode: 'contain' }} style={style} />
);
