// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

export const AccountLogoCashIsaHorizontalBigImage = picture(
  [301, 60],
  require('~/assets/pictures/account_logo_cash_isa_horizontal_big_dark.svg'),
  require('~/assets/pictures/account_logo_cash_isa_horizontal_big_light.svg'),
  'on-demand',
);
export const AccountLogoCashIsaHorizontalSmallImage = picture(
  [169, 34],
  require('~/assets/pictures/account_logo_cash_isa_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_cash_isa_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoCashIsaShortHorizontalSmallImage = picture(
  [124, 34],
  require('~/assets/pictures/account_logo_cash_isa_short_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_cash_isa_short_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoCashIsaVerticalSmallImage = picture(
  [69, 59],
  require('~/assets/pictures/account_logo_cash_isa_vertical_small_dark.svg'),
  require('~/assets/pictures/account_logo_cash_isa_vertical_small_light.svg'),
  'on-demand',
);
export const AccountLogoCfdHorizontalBigImage = picture(
  [219, 60],
  require('~/assets/pictures/account_logo_cfd_horizontal_big_dark.svg'),
  require('~/assets/pictures/account_logo_cfd_horizontal_big_light.svg'),
  'on-demand',
);
export const AccountLogoCfdHorizontalMediumImage = picture(
  [155, 34],
  require('~/assets/pictures/account_logo_cfd_horizontal_medium_dark.svg'),
  require('~/assets/pictures/account_logo_cfd_horizontal_medium_light.svg'),
  'on-demand',
);
export const AccountLogoCfdHorizontalSmallImage = picture(
  [125, 34],
  require('~/assets/pictures/account_logo_cfd_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_cfd_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoCfdShortHorizontalSmallImage = picture(
  [80, 34],
  require('~/assets/pictures/account_logo_cfd_short_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_cfd_short_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoCfdVerticalSmallImage = picture(
  [32, 59],
  require('~/assets/pictures/account_logo_cfd_vertical_small_dark.svg'),
  require('~/assets/pictures/account_logo_cfd_vertical_small_light.svg'),
  'on-demand',
);
export const AccountLogoCryptoHorizontalBigImage = picture(
  [277, 60],
  require('~/assets/pictures/account_logo_crypto_horizontal_big_dark.svg'),
  require('~/assets/pictures/account_logo_crypto_horizontal_big_light.svg'),
  'on-demand',
);
export const AccountLogoCryptoHorizontalSmallImage = picture(
  [152, 34],
  require('~/assets/pictures/account_logo_crypto_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_crypto_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoCryptoShortHorizontalSmallImage = picture(
  [107, 34],
  require('~/assets/pictures/account_logo_crypto_short_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_crypto_short_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoCryptoVerticalSmallImage = picture(
  [77.8173828125, 59],
  require('~/assets/pictures/account_logo_crypto_vertical_small_dark.svg'),
  require('~/assets/pictures/account_logo_crypto_vertical_small_light.svg'),
  'on-demand',
);
export const AccountLogoInvestHorizontalBigImage = picture(
  [265, 60],
  require('~/assets/pictures/account_logo_invest_horizontal_big_dark.svg'),
  require('~/assets/pictures/account_logo_invest_horizontal_big_light.svg'),
  'on-demand',
);
export const AccountLogoInvestHorizontalMediumImage = picture(
  [155, 34],
  require('~/assets/pictures/account_logo_invest_horizontal_medium_dark.svg'),
  require('~/assets/pictures/account_logo_invest_horizontal_medium_light.svg'),
  'on-demand',
);
export const AccountLogoInvestHorizontalSmallImage = picture(
  [149, 34],
  require('~/assets/pictures/account_logo_invest_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_invest_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoInvestShortHorizontalSmallImage = picture(
  [105, 34],
  require('~/assets/pictures/account_logo_invest_short_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_invest_short_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoInvestVerticalSmallImage = picture(
  [54, 59],
  require('~/assets/pictures/account_logo_invest_vertical_small_dark.svg'),
  require('~/assets/pictures/account_logo_invest_vertical_small_light.svg'),
  'on-demand',
);
export const AccountLogoSippHorizontalBigImage = picture(
  [284, 60],
  require('~/assets/pictures/account_logo_sipp_horizontal_big_dark.svg'),
  require('~/assets/pictures/account_logo_sipp_horizontal_big_light.svg'),
  'on-demand',
);
export const AccountLogoSippHorizontalSmallImage = picture(
  [161, 34],
  require('~/assets/pictures/account_logo_sipp_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_sipp_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoSippShortHorizontalSmallImage = picture(
  [116, 34],
  require('~/assets/pictures/account_logo_sipp_short_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_sipp_short_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoSippVerticalSmallImage = picture(
  [69, 59],
  require('~/assets/pictures/account_logo_sipp_vertical_small_dark.svg'),
  require('~/assets/pictures/account_logo_sipp_vertical_small_light.svg'),
  'on-demand',
);
export const AccountLogoStocksIsaHorizontalBigImage = picture(
  [343, 60],
  require('~/assets/pictures/account_logo_stocks_isa_horizontal_big_dark.svg'),
  require('~/assets/pictures/account_logo_stocks_isa_horizontal_big_light.svg'),
  'on-demand',
);
export const AccountLogoStocksIsaHorizontalSmallImage = picture(
  [191, 34],
  require('~/assets/pictures/account_logo_stocks_isa_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_stocks_isa_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoStocksIsaShortHorizontalSmallImage = picture(
  [146, 34],
  require('~/assets/pictures/account_logo_stocks_isa_short_horizontal_small_dark.svg'),
  require('~/assets/pictures/account_logo_stocks_isa_short_horizontal_small_light.svg'),
  'on-demand',
);
export const AccountLogoStocksIsaVerticalSmallImage = picture(
  [88, 59],
  require('~/assets/pictures/account_logo_stocks_isa_vertical_small_dark.svg'),
  require('~/assets/pictures/account_logo_stocks_isa_vertical_small_light.svg'),
  'on-demand',
);
