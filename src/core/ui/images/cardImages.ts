// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

export const CardChipImage = picture([53, 38], require('~/assets/pictures/card_chip.svg'));
export const CardsFrozenCardBgImage = picture([363.125, 241.71875], require('~/assets/pictures/cards_frozen_card_bg.svg'));
export const LogoBlackImage = picture([142, 20], require('~/assets/pictures/logo_black.svg'));
export const LogoBlackFlatImage = picture([142, 20], require('~/assets/pictures/logo_black_flat.svg'));
export const LogoWhiteImage = picture([142, 20], require('~/assets/pictures/logo_white.svg'));
export const LogoWhiteFlatImage = picture([142, 20], require('~/assets/pictures/logo_white_flat.svg'));
export const MastercardLogoImage = picture([83, 53], require('~/assets/pictures/mastercard_logo.svg'));
export const MastercardLogo2Image = picture([83, 53], require('~/assets/pictures/mastercard_logo2.svg'));
export const MastercardLogoTextImage = picture(
  [120.00000762939453, 21.037841796875],
  require('~/assets/pictures/mastercard_logo_text_dark.svg'),
  require('~/assets/pictures/mastercard_logo_text_light.svg'),
);
export const ContactlessImage = picture(
  [93, 55],
  require('~/assets/pictures/contactless_dark.svg'),
  require('~/assets/pictures/contactless_light.svg'),
);
/** @public */
export const GooglePayImage = picture(
  [71.9130859375, 28.215087890625],
  require('~/assets/pictures/google_pay_dark.svg'),
  require('~/assets/pictures/google_pay_light.svg'),
);
/** @public */
export const ApplePayImage = picture(
  [86, 55],
  require('~/assets/pictures/apple_pay_dark.svg'),
  require('~/assets/pictures/apple_pay_light.svg'),
);
