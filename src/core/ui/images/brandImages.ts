// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

export const ZelvioLogoImage = picture(
  [237, 30],
  require('~/assets/pictures/zelvio_logo_dark.svg'),
  require('~/assets/pictures/zelvio_logo_light.svg'),
);
export const ZelvioAvatarImage = picture([60, 60], require('~/assets/pictures/zelvio_avatar.svg'));
export const Avatar_ZelvioBrandLogoImage = picture([200, 200], require('~/assets/pictures/avatar__zelvio_brand_logo.svg'));
export const YoutubeImage = picture([40, 28], require('~/assets/pictures/youtube.svg'));
