// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const PositiveImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/positive_dark.svg'), dark: require('~/assets/pictures/positive_light.svg') },
});
export const NewPositiveImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/new_positive_dark.svg'), dark: require('~/assets/pictures/new_positive_light.svg') },
});
export const NegativeImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/negative_dark.svg'), dark: require('~/assets/pictures/negative_light.svg') },
});
export const NewNegativeImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/new_negative_dark.svg'), dark: require('~/assets/pictures/new_negative_light.svg') },
});
export const WarningColorBlueImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/warning_color_blue_dark.svg'),
    dark: require('~/assets/pictures/warning_color_blue_light.svg'),
  },
});
export const WarningColorYellowImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/warning_color_yellow_dark.svg'),
    dark: require('~/assets/pictures/warning_color_yellow_light.svg'),
  },
});
export const WarningYellowImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/warning_color_yellow_dark.svg'),
    dark: require('~/assets/pictures/warning_color_yellow_light.svg'),
  },
});
export const NewWarningBlueSmallImage = createImageAssetComponent({
  width: 160,
  height: 160,
  images: {
    light: require('~/assets/pictures/new_warning_blue_small_dark.svg'),
    dark: require('~/assets/pictures/new_warning_blue_small_light.svg'),
  },
});
export const NewWarningBlueMsImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/new_warning_blue_ms.svg'), dark: require('~/assets/pictures/new_warning_blue_ms.svg') },
});
export const LoadingImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/loading_dark.svg'), dark: require('~/assets/pictures/loading_light.svg') },
});
export const PendingImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/pending_dark.svg'), dark: require('~/assets/pictures/pending_light.svg') },
});
export const ReloadImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/reload_dark.svg'), dark: require('~/assets/pictures/reload_light.svg') },
});
export const SearchImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/search_dark.svg'), dark: require('~/assets/pictures/search_light.svg') },
});
export const NoResultsImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/no_results_dark.svg'), dark: require('~/assets/pictures/no_results_light.svg') },
});
export const RainCloudsImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/rain_clouds_dark.svg'), dark: require('~/assets/pictures/rain_clouds_light.svg') },
});
