// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const CardChipImage = createImageAssetComponent({
  width: 53,
  height: 38,
  images: { light: require('~/assets/pictures/card_chip.svg'), dark: require('~/assets/pictures/card_chip.svg') },
});
export const CardsFrozenCardBgImage = createImageAssetComponent({
  width: 363.125,
  height: 241.71875,
  images: { light: require('~/assets/pictures/cards_frozen_card_bg.svg'), dark: require('~/assets/pictures/cards_frozen_card_bg.svg') },
});
export const LogoBlackImage = createImageAssetComponent({
  width: 142,
  height: 20,
  images: { light: require('~/assets/pictures/logo_black.svg'), dark: require('~/assets/pictures/logo_black.svg') },
});
export const LogoBlackFlatImage = createImageAssetComponent({
  width: 142,
  height: 20,
  images: { light: require('~/assets/pictures/logo_black_flat.svg'), dark: require('~/assets/pictures/logo_black_flat.svg') },
});
export const LogoWhiteImage = createImageAssetComponent({
  width: 142,
  height: 20,
  images: { light: require('~/assets/pictures/logo_white.svg'), dark: require('~/assets/pictures/logo_white.svg') },
});
export const LogoWhiteFlatImage = createImageAssetComponent({
  width: 142,
  height: 20,
  images: { light: require('~/assets/pictures/logo_white_flat.svg'), dark: require('~/assets/pictures/logo_white_flat.svg') },
});
export const MastercardLogoImage = createImageAssetComponent({
  width: 83,
  height: 53,
  images: { light: require('~/assets/pictures/mastercard_logo.svg'), dark: require('~/assets/pictures/mastercard_logo.svg') },
});
export const MastercardLogo2Image = createImageAssetComponent({
  width: 83,
  height: 53,
  images: { light: require('~/assets/pictures/mastercard_logo2.svg'), dark: require('~/assets/pictures/mastercard_logo2.svg') },
});
export const MastercardLogoTextImage = createImageAssetComponent({
  width: 120.00000762939453,
  height: 21.037841796875,
  images: {
    light: require('~/assets/pictures/mastercard_logo_text_dark.svg'),
    dark: require('~/assets/pictures/mastercard_logo_text_light.svg'),
  },
});
export const ContactlessImage = createImageAssetComponent({
  width: 93,
  height: 55,
  images: { light: require('~/assets/pictures/contactless_dark.svg'), dark: require('~/assets/pictures/contactless_light.svg') },
});
/** @public */
export const GooglePayImage = createImageAssetComponent({
  width: 71.9130859375,
  height: 28.215087890625,
  images: { light: require('~/assets/pictures/google_pay_dark.svg'), dark: require('~/assets/pictures/google_pay_light.svg') },
});
/** @public */
export const ApplePayImage = createImageAssetComponent({
  width: 86,
  height: 55,
  images: { light: require('~/assets/pictures/apple_pay_dark.svg'), dark: require('~/assets/pictures/apple_pay_light.svg') },
});
