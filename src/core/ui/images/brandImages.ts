// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const ZelvioLogoImage = createImageAssetComponent({
  width: 237,
  height: 30,
  images: { light: require('~/assets/pictures/zelvio_logo_dark.svg'), dark: require('~/assets/pictures/zelvio_logo_light.svg') },
});
export const ZelvioAvatarImage = createImageAssetComponent({
  width: 60,
  height: 60,
  images: { light: require('~/assets/pictures/zelvio_avatar.svg'), dark: require('~/assets/pictures/zelvio_avatar.svg') },
});
export const Avatar_ZelvioBrandLogoImage = createImageAssetComponent({
  width: 200,
  height: 200,
  images: {
    light: require('~/assets/pictures/avatar__zelvio_brand_logo.svg'),
    dark: require('~/assets/pictures/avatar__zelvio_brand_logo.svg'),
  },
});
export const YoutubeImage = createImageAssetComponent({
  width: 40,
  height: 28,
  images: { light: require('~/assets/pictures/youtube.svg'), dark: require('~/assets/pictures/youtube.svg') },
});
