// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const AccountLogoCashIsaHorizontalBigImage = createImageAssetComponent(
  {
    width: 301,
    height: 60,
    images: {
      light: require('~/assets/pictures/account_logo_cash_isa_horizontal_big_dark.svg'),
      dark: require('~/assets/pictures/account_logo_cash_isa_horizontal_big_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCashIsaHorizontalSmallImage = createImageAssetComponent(
  {
    width: 169,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_cash_isa_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_cash_isa_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCashIsaShortHorizontalSmallImage = createImageAssetComponent(
  {
    width: 124,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_cash_isa_short_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_cash_isa_short_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCashIsaVerticalSmallImage = createImageAssetComponent(
  {
    width: 69,
    height: 59,
    images: {
      light: require('~/assets/pictures/account_logo_cash_isa_vertical_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_cash_isa_vertical_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCfdHorizontalBigImage = createImageAssetComponent(
  {
    width: 219,
    height: 60,
    images: {
      light: require('~/assets/pictures/account_logo_cfd_horizontal_big_dark.svg'),
      dark: require('~/assets/pictures/account_logo_cfd_horizontal_big_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCfdHorizontalMediumImage = createImageAssetComponent(
  {
    width: 155,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_cfd_horizontal_medium_dark.svg'),
      dark: require('~/assets/pictures/account_logo_cfd_horizontal_medium_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCfdHorizontalSmallImage = createImageAssetComponent(
  {
    width: 125,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_cfd_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_cfd_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCfdShortHorizontalSmallImage = createImageAssetComponent(
  {
    width: 80,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_cfd_short_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_cfd_short_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCfdVerticalSmallImage = createImageAssetComponent(
  {
    width: 32,
    height: 59,
    images: {
      light: require('~/assets/pictures/account_logo_cfd_vertical_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_cfd_vertical_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCryptoHorizontalBigImage = createImageAssetComponent(
  {
    width: 277,
    height: 60,
    images: {
      light: require('~/assets/pictures/account_logo_crypto_horizontal_big_dark.svg'),
      dark: require('~/assets/pictures/account_logo_crypto_horizontal_big_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCryptoHorizontalSmallImage = createImageAssetComponent(
  {
    width: 152,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_crypto_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_crypto_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCryptoShortHorizontalSmallImage = createImageAssetComponent(
  {
    width: 107,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_crypto_short_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_crypto_short_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoCryptoVerticalSmallImage = createImageAssetComponent(
  {
    width: 77.8173828125,
    height: 59,
    images: {
      light: require('~/assets/pictures/account_logo_crypto_vertical_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_crypto_vertical_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoInvestHorizontalBigImage = createImageAssetComponent(
  {
    width: 265,
    height: 60,
    images: {
      light: require('~/assets/pictures/account_logo_invest_horizontal_big_dark.svg'),
      dark: require('~/assets/pictures/account_logo_invest_horizontal_big_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoInvestHorizontalMediumImage = createImageAssetComponent(
  {
    width: 155,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_invest_horizontal_medium_dark.svg'),
      dark: require('~/assets/pictures/account_logo_invest_horizontal_medium_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoInvestHorizontalSmallImage = createImageAssetComponent(
  {
    width: 149,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_invest_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_invest_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoInvestShortHorizontalSmallImage = createImageAssetComponent(
  {
    width: 105,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_invest_short_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_invest_short_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoInvestVerticalSmallImage = createImageAssetComponent(
  {
    width: 54,
    height: 59,
    images: {
      light: require('~/assets/pictures/account_logo_invest_vertical_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_invest_vertical_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoSippHorizontalBigImage = createImageAssetComponent(
  {
    width: 284,
    height: 60,
    images: {
      light: require('~/assets/pictures/account_logo_sipp_horizontal_big_dark.svg'),
      dark: require('~/assets/pictures/account_logo_sipp_horizontal_big_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoSippHorizontalSmallImage = createImageAssetComponent(
  {
    width: 161,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_sipp_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_sipp_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoSippShortHorizontalSmallImage = createImageAssetComponent(
  {
    width: 116,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_sipp_short_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_sipp_short_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoSippVerticalSmallImage = createImageAssetComponent(
  {
    width: 69,
    height: 59,
    images: {
      light: require('~/assets/pictures/account_logo_sipp_vertical_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_sipp_vertical_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoStocksIsaHorizontalBigImage = createImageAssetComponent(
  {
    width: 343,
    height: 60,
    images: {
      light: require('~/assets/pictures/account_logo_stocks_isa_horizontal_big_dark.svg'),
      dark: require('~/assets/pictures/account_logo_stocks_isa_horizontal_big_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoStocksIsaHorizontalSmallImage = createImageAssetComponent(
  {
    width: 191,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_stocks_isa_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_stocks_isa_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoStocksIsaShortHorizontalSmallImage = createImageAssetComponent(
  {
    width: 146,
    height: 34,
    images: {
      light: require('~/assets/pictures/account_logo_stocks_isa_short_horizontal_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_stocks_isa_short_horizontal_small_light.svg'),
    },
  },
  'on-demand',
);
export const AccountLogoStocksIsaVerticalSmallImage = createImageAssetComponent(
  {
    width: 88,
    height: 59,
    images: {
      light: require('~/assets/pictures/account_logo_stocks_isa_vertical_small_dark.svg'),
      dark: require('~/assets/pictures/account_logo_stocks_isa_vertical_small_light.svg'),
    },
  },
  'on-demand',
);
