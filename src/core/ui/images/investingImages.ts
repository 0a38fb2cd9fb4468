// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

export const StocksBulkSmallImage = picture(
  [160, 160],
  require('~/assets/pictures/stocks_bulk_small_dark.svg'),
  require('~/assets/pictures/stocks_bulk_small_light.svg'),
);
export const ReadyMadeSmallImage = picture(
  [160, 160],
  require('~/assets/pictures/ready_made_small_dark.svg'),
  require('~/assets/pictures/ready_made_small_light.svg'),
);
export const CommoditiesSmallImage = picture(
  [160, 160],
  require('~/assets/pictures/commodities_small_dark.svg'),
  require('~/assets/pictures/commodities_small_light.svg'),
);
export const ForexSmallImage = picture(
  [160, 160],
  require('~/assets/pictures/forex_small_dark.svg'),
  require('~/assets/pictures/forex_small_light.svg'),
);
export const IndicesSmallImage = picture(
  [160, 160],
  require('~/assets/pictures/indices_small_dark.svg'),
  require('~/assets/pictures/indices_small_light.svg'),
);
export const FinancialsImage = picture(
  [118, 130],
  require('~/assets/pictures/financials_dark.svg'),
  require('~/assets/pictures/financials_light.svg'),
);
export const PriceVolatilityImage = picture(
  [200, 200],
  require('~/assets/pictures/price_volatility_dark.svg'),
  require('~/assets/pictures/price_volatility_light.svg'),
);
export const PriceAlertBigImage = picture(
  [180, 180],
  require('~/assets/pictures/price_alert_big_dark.svg'),
  require('~/assets/pictures/price_alert_big_light.svg'),
);
export const PieStackMsImage = picture([390, 390], require('~/assets/pictures/pie_stack_ms.svg'));
export const CustomPieMsImage = picture([310, 90], require('~/assets/pictures/custom_pie_ms.svg'));
export const CryptoEtnOnboardingHeroImage = picture([1243, 462.7392578125], require('~/assets/pictures/crypto_etn_onboarding_hero.svg'));
export const EmhArrowsImage = picture([500, 500], require('~/assets/pictures/emh_arrows.svg'));
export const ShortImage = picture([180, 180], require('~/assets/pictures/short_dark.svg'), require('~/assets/pictures/short_light.svg'));
export const ProImage = picture([180, 180], require('~/assets/pictures/pro_dark.svg'), require('~/assets/pictures/pro_light.svg'));
export const VoteVoteNegativeImage = picture(
  [180, 180],
  require('~/assets/pictures/vote_vote_negative_dark.svg'),
  require('~/assets/pictures/vote_vote_negative_light.svg'),
);
export const ChartTypeLineImage = picture(
  [32, 32],
  require('~/assets/pictures/chart_type_line_dark.svg'),
  require('~/assets/pictures/chart_type_line_light.svg'),
);
export const ChartTypeCandlesImage = picture(
  [32, 32],
  require('~/assets/pictures/chart_type_candles_dark.svg'),
  require('~/assets/pictures/chart_type_candles_light.svg'),
);
