// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const WelcomePlanetImage = createImageAssetComponent({
  width: 790,
  height: 844,
  images: { light: require('~/assets/pictures/welcome_planet_dark.svg'), dark: require('~/assets/pictures/welcome_planet_light.svg') },
});
export const WelcomePlanetSlimImage = createImageAssetComponent({
  width: 651,
  height: 547,
  images: {
    light: require('~/assets/pictures/welcome_planet_slim_dark.svg'),
    dark: require('~/assets/pictures/welcome_planet_slim_light.svg'),
  },
});
export const WelcomeFractionalSharesImage = createImageAssetComponent({
  width: 790,
  height: 844,
  images: {
    light: require('~/assets/pictures/welcome_fractional_shares_dark.svg'),
    dark: require('~/assets/pictures/welcome_fractional_shares_light.svg'),
  },
});
export const WelcomeFractionalSharesSlimImage = createImageAssetComponent({
  width: 651,
  height: 547,
  images: {
    light: require('~/assets/pictures/welcome_fractional_shares_slim_dark.svg'),
    dark: require('~/assets/pictures/welcome_fractional_shares_slim_light.svg'),
  },
});
export const WelcomePiesImage = createImageAssetComponent({
  width: 790,
  height: 844,
  images: { light: require('~/assets/pictures/welcome_pies_dark.svg'), dark: require('~/assets/pictures/welcome_pies_light.svg') },
});
export const WelcomePiesSlimImage = createImageAssetComponent({
  width: 651,
  height: 547,
  images: {
    light: require('~/assets/pictures/welcome_pies_slim_dark.svg'),
    dark: require('~/assets/pictures/welcome_pies_slim_light.svg'),
  },
});
export const WelcomeCommunityImage = createImageAssetComponent({
  width: 790,
  height: 844,
  images: {
    light: require('~/assets/pictures/welcome_community_dark.svg'),
    dark: require('~/assets/pictures/welcome_community_light.svg'),
  },
});
export const WelcomeCommunitySlimImage = createImageAssetComponent({
  width: 651,
  height: 547,
  images: {
    light: require('~/assets/pictures/welcome_community_slim_dark.svg'),
    dark: require('~/assets/pictures/welcome_community_slim_light.svg'),
  },
});
export const WelcomeLongAndShortImage = createImageAssetComponent({
  width: 790,
  height: 844,
  images: {
    light: require('~/assets/pictures/welcome_long_and_short_dark.svg'),
    dark: require('~/assets/pictures/welcome_long_and_short_light.svg'),
  },
});
export const WelcomeLongAndShortSlimImage = createImageAssetComponent({
  width: 651,
  height: 547,
  images: {
    light: require('~/assets/pictures/welcome_long_and_short_slim_dark.svg'),
    dark: require('~/assets/pictures/welcome_long_and_short_slim_light.svg'),
  },
});
export const WelcomeTrustedImage = createImageAssetComponent({
  width: 790,
  height: 844,
  images: { light: require('~/assets/pictures/welcome_trusted_dark.svg'), dark: require('~/assets/pictures/welcome_trusted_light.svg') },
});
export const WelcomeTrustedSlimImage = createImageAssetComponent({
  width: 651,
  height: 547,
  images: {
    light: require('~/assets/pictures/welcome_trusted_slim_dark.svg'),
    dark: require('~/assets/pictures/welcome_trusted_slim_light.svg'),
  },
});
