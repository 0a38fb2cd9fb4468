// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

/**
 * The full welcome pictures share one size, 790 by 844, so going from one page to the next does
 * not move the layout. A new page should bring a picture of that size.
 */
export const WelcomePlanetImage = picture(
  [790, 844],
  require('~/assets/pictures/welcome_planet_dark.svg'),
  require('~/assets/pictures/welcome_planet_light.svg'),
);
/**
 * The slim picture is a separate drawing and not a scaled one: 651 by 547 is wider than it is
 * high, about 1.19 to 1, while the full one is higher than wide, about 0.94 to 1. Squeezing one
 * into the other's frame would distort or crop it.
 */
export const WelcomePlanetSlimImage = picture(
  [651, 547],
  require('~/assets/pictures/welcome_planet_slim_dark.svg'),
  require('~/assets/pictures/welcome_planet_slim_light.svg'),
);
export const WelcomeFractionalSharesImage = picture(
  [790, 844],
  require('~/assets/pictures/welcome_fractional_shares_dark.svg'),
  require('~/assets/pictures/welcome_fractional_shares_light.svg'),
);
/**
 * Each page needs both shapes, and each shape a dark and a light file, which makes four files a
 * page.
 */
export const WelcomeFractionalSharesSlimImage = picture(
  [651, 547],
  require('~/assets/pictures/welcome_fractional_shares_slim_dark.svg'),
  require('~/assets/pictures/welcome_fractional_shares_slim_light.svg'),
);
export const WelcomePiesImage = picture(
  [790, 844],
  require('~/assets/pictures/welcome_pies_dark.svg'),
  require('~/assets/pictures/welcome_pies_light.svg'),
);
export const WelcomePiesSlimImage = picture(
  [651, 547],
  require('~/assets/pictures/welcome_pies_slim_dark.svg'),
  require('~/assets/pictures/welcome_pies_slim_light.svg'),
);
export const WelcomeCommunityImage = picture(
  [790, 844],
  require('~/assets/pictures/welcome_community_dark.svg'),
  require('~/assets/pictures/welcome_community_light.svg'),
);
export const WelcomeCommunitySlimImage = picture(
  [651, 547],
  require('~/assets/pictures/welcome_community_slim_dark.svg'),
  require('~/assets/pictures/welcome_community_slim_light.svg'),
);
export const WelcomeLongAndShortImage = picture(
  [790, 844],
  require('~/assets/pictures/welcome_long_and_short_dark.svg'),
  require('~/assets/pictures/welcome_long_and_short_light.svg'),
);
export const WelcomeLongAndShortSlimImage = picture(
  [651, 547],
  require('~/assets/pictures/welcome_long_and_short_slim_dark.svg'),
  require('~/assets/pictures/welcome_long_and_short_slim_light.svg'),
);
export const WelcomeTrustedImage = picture(
  [790, 844],
  require('~/assets/pictures/welcome_trusted_dark.svg'),
  require('~/assets/pictures/welcome_trusted_light.svg'),
);
/**
 * The slim ones share their size as well, 651 by 547, so a layout that uses them can rely on it
 * from the first page to the last.
 */
export const WelcomeTrustedSlimImage = picture(
  [651, 547],
  require('~/assets/pictures/welcome_trusted_slim_dark.svg'),
  require('~/assets/pictures/welcome_trusted_slim_light.svg'),
);
