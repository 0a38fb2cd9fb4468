// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

/**
 * `themeImages.positive` requires the same two files, so new artwork in them changes both places,
 * while the size given here belongs to this export alone.
 */
export const PositiveImage = picture(
  [180, 180],
  require('~/assets/pictures/positive_dark.svg'),
  require('~/assets/pictures/positive_light.svg'),
);
export const NewPositiveImage = picture(
  [180, 180],
  require('~/assets/pictures/new_positive_dark.svg'),
  require('~/assets/pictures/new_positive_light.svg'),
);
export const NegativeImage = picture(
  [180, 180],
  require('~/assets/pictures/negative_dark.svg'),
  require('~/assets/pictures/negative_light.svg'),
);
/**
 * This is 390 square while `NewPositiveImage` is 180, so a screen that shows one or the other by
 * outcome has to set the size itself or its layout will jump.
 */
export const NewNegativeImage = picture(
  [390, 390],
  require('~/assets/pictures/new_negative_dark.svg'),
  require('~/assets/pictures/new_negative_light.svg'),
);
export const WarningColorBlueImage = picture(
  [180, 180],
  require('~/assets/pictures/warning_color_blue_dark.svg'),
  require('~/assets/pictures/warning_color_blue_light.svg'),
);
export const WarningColorYellowImage = picture(
  [180, 180],
  require('~/assets/pictures/warning_color_yellow_dark.svg'),
  require('~/assets/pictures/warning_color_yellow_light.svg'),
);
/**
 * The files and the size are those of `WarningColorYellowImage`, but this is a separate call of
 * `picture`, so the two exports are made independently. Replacing the files changes both, whereas
 * a new size has to be written in both.
 */
export const WarningYellowImage = picture(
  [180, 180],
  require('~/assets/pictures/warning_color_yellow_dark.svg'),
  require('~/assets/pictures/warning_color_yellow_light.svg'),
);
export const NewWarningBlueSmallImage = picture(
  [160, 160],
  require('~/assets/pictures/new_warning_blue_small_dark.svg'),
  require('~/assets/pictures/new_warning_blue_small_light.svg'),
);
/**
 * Only one file is passed here, in contrast to the small blue warning above, which has a dark and
 * a light one.
 */
export const NewWarningBlueMsImage = picture([390, 390], require('~/assets/pictures/new_warning_blue_ms.svg'));
export const LoadingImage = picture(
  [180, 180],
  require('~/assets/pictures/loading_dark.svg'),
  require('~/assets/pictures/loading_light.svg'),
);
export const PendingImage = picture(
  [180, 180],
  require('~/assets/pictures/pending_dark.svg'),
  require('~/assets/pictures/pending_light.svg'),
);
/**
 * Files are passed in the same order when the call fits on one line: dark first, then light.
 */
export const ReloadImage = picture([180, 180], require('~/assets/pictures/reload_dark.svg'), require('~/assets/pictures/reload_light.svg'));
export const SearchImage = picture([180, 180], require('~/assets/pictures/search_dark.svg'), require('~/assets/pictures/search_light.svg'));
export const NoResultsImage = picture(
  [180, 180],
  require('~/assets/pictures/no_results_dark.svg'),
  require('~/assets/pictures/no_results_light.svg'),
);
export const RainCloudsImage = picture(
  [180, 180],
  require('~/assets/pictures/rain_clouds_dark.svg'),
  require('~/assets/pictures/rain_clouds_light.svg'),
);
